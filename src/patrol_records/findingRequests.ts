// What the forms of a patrol ask of the backend: the stored finding, the end of its recording, the save.
import { ask, askBare, refusalOf, type Fields } from '@/common/asking/ask'
import { type Finding } from '@/common/recording/finding'
import { findingNames, writeFinding } from '@/common/recording/findingFields'
import { notice } from '@/common/showing/notices'

/** The record that a form changes: null when there is none, nothing without a network. */
export async function loadStored<Stored extends object>(
  path: string,
  query: Fields,
): Promise<Stored | null | undefined | 'refused'> {
  const reply = await ask<Stored | null>(path, { query, ok: 'any', wait: false })
  if (!reply || reply.code === 200) return reply && (reply.rows ?? null)
  void notice(refusalOf(reply))
  return 'refused'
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
