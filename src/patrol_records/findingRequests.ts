// What the forms of a patrol ask of the backend: the stored finding, the end of its recording, the save.
import { ask, askBare, type Fields } from '@/common/asking/ask'
import { type Finding } from '@/common/recording/finding'
import { findingNames, writeFinding } from '@/common/recording/findingFields'

/** The record that a form changes: null when there is none, undefined when nobody can tell. */
export async function loadStored<Stored>(
  path: string,
  query: Fields,
): Promise<Stored | null | undefined> {
  const reply = await ask<Stored | null>(path, { query, wait: false })
  return reply && (reply.rows ?? null)
}

/** Nothing describes the reply; without one the recording may still be there. */
export const deleteVoice = (query: Fields) =>
  askBare('/partroInspection/deleteVoice', { query, wait: false })

/** Sends a finding with the other fields of its request; no answer means that the user has been told. */
export function saveFinding(request: keyof typeof findingNames, finding: Finding, fields: Fields) {
  const { form, files } = writeFinding(finding, findingNames[request])
  const failed = '上传失败！'
  return ask(`/partroInspection/${request}`, {
    form: { ...fields, ...form },
    files,
    wait: '正在加载',
    other: failed,
    empty: failed,
    broken: failed,
  })
}
