// Archives of converted residences.
import { ok0, type Controller } from './http/controller'
import { readArchive } from './world/archiveRecords'

export default {
  findZgfinfoById: ({ world, number }) => ok0(readArchive(world, 'zgf', number('id'))),
} satisfies Controller
