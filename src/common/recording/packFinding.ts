// A finding as a draft holds it: JSON, with what has not been sent yet in the browser's database.
import { notice } from '../showing/notices'
import type { Finding, StoredFile } from './finding'
import { fileOfForm, keepFile } from './keptFiles'
import { resumeUploads, uploadTargets, type UploadTarget } from './uploads'

const recordings = new WeakMap<Blob, string>()
function keepRecording(file: Blob) {
  const address = recordings.get(file) ?? `recording:${Date.now()}`
  if (!recordings.has(file)) keepFile(address, file)
  recordings.set(file, address)
  return address
}

/** The address of a recording stands in its place. */
export function packFinding<Form extends Finding>(form: Form): Form {
  const { file, ...voice } = form.voice
  const packed = { ...form, voice: { ...voice, kept: file && keepRecording(file) } }
  return form.further ? { ...packed, further: packFinding(form.further) } : packed
}

/** Photos and videos that have not arrived are sent again. */
export async function unpackFinding<Form extends Finding>(
  packed: Form,
  target: UploadTarget = uploadTargets.patrol(),
): Promise<Form> {
  const { kept, ...voice } = packed.voice
  const file = kept ? await fileOfForm<Blob>(kept) : undefined
  if (file) recordings.set(file, kept!)

  let lost = kept && !file ? 1 : 0
  async function resume<File extends StoredFile>(files: File[], video = false) {
    const found = await resumeUploads(files, video, target)
    lost += files.length - found.length
    return found
  }
  const form = {
    ...packed,
    ...(packed.further && {
      further: await unpackFinding(packed.further, target),
    }),
    voice: { ...voice, file },
    photos: await resume(packed.photos),
    videos: await resume(packed.videos, true),
  }
  if (lost) void notice(`${lost}个文件没能恢复，请重新添加`)
  return form
}
