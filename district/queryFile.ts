// Archives of converted residences, and the files of every archive.
import { ok, ok0, type Controller } from './http/controller'
import { readArchive } from './world/archiveRecords'
import { keepFile } from './world/uploads'

export default {
  findZgfinfoById: ({ world, number }) => ok0(readArchive(world, 'zgf', number('id'))),

  uploadImg: (call) => ok(keepFile(call, 'image')),
  uploadMV: (call) => ok(keepFile(call, 'video')),
} satisfies Controller
