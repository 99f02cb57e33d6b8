// What the forms of a patrol ask of the backend: the stored finding, the end of its recording, the save.
import {
  accepted,
  ask,
  askBare,
  refusalOf,
  type AskOptions,
  type Fields,
  type Outcome,
} from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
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

/** Answers whether the recording is gone; nothing while nobody knows. The user has been told otherwise. */
export async function deleteVoice(query: Fields): Promise<boolean | undefined> {
  const path = '/partroInspection/deleteVoice'
  const reply = await askBare<Partial<Outcome> | ''>(path, { query, wait: false })
  if (reply === undefined) return
  if (accepted(reply)) return true
  void notice(refusalOf(reply as Outcome))
  return false
}

function optionsFor(
  path: keyof typeof findingNames & `/${string}`,
  finding: Finding,
  fields: Fields,
  further?: AskOptions['files'],
): AskOptions {
  const { form, files } = writeFinding(finding, findingNames[path])
  const failed = '上传失败！'
  return {
    form: { ...fields, ...form },
    files: { ...files, ...further },
    // The inspection of a leader is answered without a success code.
    ok: path === '/partroInspection/saveLdlz' ? 'saved' : 200,
    wait: '正在加载',
    // What was saved is saved, wherever the user has gone meanwhile.
    always: true,
    other: ({ msg }) => notice(failed + (msg ?? '')),
    empty: failed,
    broken: failed,
  }
}

/** Sends a finding with the other fields of its request; no answer means that the user has been told. */
export const saveFinding = (...[path, ...written]: Parameters<typeof optionsFor>) =>
  ask(path, optionsFor(path, ...written))

/** The same for one that would be stored twice if it went out again. */
export const submitFinding = <Rows>(...[path, ...written]: Parameters<typeof optionsFor>) =>
  submit<Rows>(path, optionsFor(path, ...written))
