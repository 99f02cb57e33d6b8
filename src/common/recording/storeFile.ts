// Stores one file by itself, ahead of the record that will name it.
import { ask, refusalOf, type AskOptions } from '../asking/ask'
import { notice } from '../showing/notices'

/** Answers the stored path. Nothing means that there is none, whatever the reply says, and that the user knows. */
export async function storeFile(
  path: string,
  multipartFile: Blob,
  options?: AskOptions,
): Promise<string | undefined> {
  const reply = await ask<string>(path, { files: { multipartFile }, ...options })
  if (reply && !reply.rows) void notice(refusalOf(reply, '上传失败！'))
  return reply?.rows || undefined
}
