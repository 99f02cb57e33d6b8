// Serves what was uploaded, under the path that the upload answered.
import type { Operations } from '../http/operations'
import { Content, forever } from '../http/send'

export default {
  'upload/{folder}/{day}/{name}'({ world, sent }) {
    const file = world.files.get(sent.path)
    return new Content(
      file
        ? { type: file.type, body: file.data, cache: forever }
        : { type: 'text/plain', body: 'Not found', status: 404 },
    )
  },
} satisfies Operations
