// Uploads of photos, videos and recordings; `services/uploads.ts` serves them again.
import { ok, type Operations } from '../http/operations'
import { keepFile } from '../world/uploads'

export default {
  'partroInspection/uploadImg': (call) => ok<unknown>(keepFile(call, 'image')),
  'partroInspection/uploadMV': (call) => ok<unknown>(keepFile(call, 'video')),
  'partroInspection/uploadVoice': (call) => ok<unknown>(keepFile(call, 'audio')),
  'queryFile/uploadImg': (call) => ok<unknown>(keepFile(call, 'image')),
  'queryFile/uploadMV': (call) => ok<unknown>(keepFile(call, 'video')),
} satisfies Operations
