// Saves the record of an archive form; asks first when there is such an object already.
import { ask, refusalOf } from '@/common/asking/ask'
import { sendOnce } from '@/common/asking/sendOnce'
import { triesOf } from '@/common/asking/useDraft'
import { confirm, notice } from '@/common/showing/notices'
import { findArrived, knownFiles } from './arrived'
import { noteChange } from './changes'
import type { FormDefinition, Id } from './definitions/definition'
import type { Saving } from './definitions/requests'
import type { SavedArchive } from './replies'

/** Answers the record with the id that it has now, or nothing when the user has been told why not. */
export async function saveArchive<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  saving: Saving<Archive>,
): Promise<Archive | undefined> {
  const { kind } = definition
  const { record, isNew } = saving
  let { files } = saving
  let repeats = false

  async function send(): Promise<SavedArchive | undefined> {
    const { path, ...options } = definition.request({ ...saving, files })
    const reply = await ask<SavedArchive | null>(path, {
      ok: 0,
      // What was saved counts, wherever the user has gone meanwhile.
      always: true,
      other(refused) {
        repeats = Boolean(definition.mayRepeat && refused.msg?.includes('档案已存在'))
        if (!repeats) void notice(refusalOf(refused))
      },
      ...options,
    })
    return reply && (reply.rows ?? {})
  }
  async function arrived() {
    if (isNew) {
      const id = await findArrived(definition, saving)
      return id ? { id } : (id as false | undefined)
    }
    // A new photo would stand there twice.
    files = await knownFiles(definition, saving)
    return 'replaced' as const
  }

  const sending = triesOf(`archive ${kind} ${isNew ? 'new' : record.id}`)
  const saved = await sendOnce(sending, send, { arrived })
  if (saved) {
    noteChange()
    return { ...record, id: saved.id ?? record.id ?? '' }
  }
  if (repeats && (await confirm({ message: '该档案名称或地址已有，是否新增？' })))
    return saveArchive(definition, { ...saving, anyway: true })
}
