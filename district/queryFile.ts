// Converted residences: their records, and the files of every archive.
import { ok, type Controller } from './http/controller'
import { keepFile } from './world/uploads'

export default {
  uploadImg: (call) => ok(keepFile(call, 'image')),
  uploadMV: (call) => ok(keepFile(call, 'video')),
} satisfies Controller
