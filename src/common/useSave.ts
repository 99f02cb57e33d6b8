// Sending what the user wrote: once at a time, after the last upload, and "saved" only when it is.
import { ref } from 'vue'
import { notice, wait } from './notices'

/** Uploads that are on their way, from whichever field of the screen. */
const uploads = new Set<Promise<unknown>>()

/** Registers an upload, so that a save waits for it. */
export function trackUpload<Result>(upload: Promise<Result>): Promise<Result> {
  uploads.add(upload)
  const ended = () => uploads.delete(upload)
  upload.then(ended, ended)
  return upload
}

async function uploadsEnded() {
  while (uploads.size) await Promise.allSettled(uploads)
}

/**
 * `send` checks and sends the form; a further tap does nothing until it has ended.
 * What was typed stays, whatever the reply.
 */
export function useSave(send: () => Promise<unknown> | unknown) {
  const saving = ref(false)

  async function save() {
    if (saving.value) return
    saving.value = true
    const done = uploads.size ? wait('正在上传...') : undefined
    try {
      await uploadsEnded()
      done?.()
      await send()
    } catch (cause) {
      void notice('操作失败，请重试')
      throw cause
    } finally {
      done?.()
      saving.value = false
    }
  }

  return { save, saving }
}
