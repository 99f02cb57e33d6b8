// Uploads of photos, videos and recordings; `services/uploads.ts` serves them again.
import { ok, type Operations } from '../http/operations'
import { keepFile } from '../world/uploads'

export default {
  'partroInspection/uploadImg': (call) => ok<string>(keepFile(call, 'image')),
  'partroInspection/uploadMV': (call) => ok<string>(keepFile(call, 'video')),
  'partroInspection/uploadVoice': (call) => ok<string>(keepFile(call, 'audio')),
  'queryFile/uploadImg': (call) => ok<string>(keepFile(call, 'image')),
  'queryFile/uploadMV': (call) => ok<string>(keepFile(call, 'video')),
} satisfies Operations
