// Serves what was uploaded, under the path that the upload answered.
import type { Operations } from '../http/operations'
import { Content, forever, notFound } from '../http/send'

export default {
  'upload/{folder}/{day}/{name}'({ world, sent }) {
    const file = world.files.get(sent.path)
    return file ? new Content({ type: file.type, body: file.data, cache: forever }) : notFound
  },
} satisfies Operations
