// Uploads of photos, videos and recordings; `services/uploads.ts` serves them again.
import { ok, type Operations } from '../http/operations'
import { keepFile } from '../world/uploads'

/**
 * The second argument tells `keepFile` the kind of file, and the string it returns is the whole
 * answer. Images and videos can arrive by two routes each, voice recordings by one.
 */
export default {
  'POST form partroInspection/uploadImg': (call) => ok<string>(keepFile(call, 'image')),
  'POST form partroInspection/uploadMV': (call) => ok<string>(keepFile(call, 'video')),
  'POST form partroInspection/uploadVoice': (call) => ok<string>(keepFile(call, 'audio')),
  'POST form queryFile/uploadImg': (call) => ok<string>(keepFile(call, 'image')),
  'POST form queryFile/uploadMV': (call) => ok<string>(keepFile(call, 'video')),
} satisfies Operations
