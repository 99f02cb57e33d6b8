// Archives of enterprises.
import { ok0, type Controller } from './http/controller'
import { selectNoweInfo } from './patrol/objectRecords'
import { readArchive } from './world/archiveRecords'

export default {
  Details: ({ world, number }) => ok0(readArchive(world, 'zdqy', number('akId'))),

  selectNoweInfo,
} satisfies Controller
