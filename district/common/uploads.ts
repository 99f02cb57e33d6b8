// Uploads of photos, videos and recordings; `services/uploads.ts` serves them again.
import { ok, type Operations } from '../http/operations'
import { keepFile } from '../world/uploads'

export default {
  'partroInspection/uploadImg': (call) => ok(keepFile(call, 'image')),
  'partroInspection/uploadMV': (call) => ok(keepFile(call, 'video')),
  'partroInspection/uploadVoice': (call) => ok(keepFile(call, 'audio')),
  'queryFile/uploadImg': (call) => ok(keepFile(call, 'image')),
  'queryFile/uploadMV': (call) => ok(keepFile(call, 'video')),
} satisfies Operations
