// Saves the record of an archive form; asks first when there is such an object already.
import { ask, refusalOf } from '@/common/asking/ask'
import { confirm, notice } from '@/common/showing/notices'
import { findArrived, knownFiles } from './arrived'
import { noteChange } from './changes'
import type { FormDefinition, Id } from './definitions/definition'
import type { Saving } from './definitions/requests'
import type { SavedArchive } from './replies'

/** Kinds of which a record was sent, and nobody knows whether it has arrived. */
const unanswered = new Set<string>()

/** Answers the record with the id that it has now, or nothing when the user has been told why not. */
export async function saveArchive<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  saving: Saving<Archive>,
): Promise<Archive | undefined> {
  const { kind } = definition
  const { record, isNew } = saving
  let { files } = saving
  const saved = (id: Id = '') => {
    unanswered.delete(kind)
    noteChange()
    return { ...record, id }
  }

  if (unanswered.has(kind)) {
    const arrived = isNew && (await findArrived(definition, saving))
    if (arrived) return saved(arrived)
    if (!isNew) files = await knownFiles(definition, saving)
  }

  const { path, ...options } = definition.request({ ...saving, files })
  let repeats = false
  const reply = await ask<SavedArchive | null>(path, {
    ok: 0,
    // What was saved counts, wherever the user has gone meanwhile.
    always: true,
    other(refused) {
      repeats = Boolean(definition.mayRepeat && refused.msg?.includes('档案已存在'))
      if (!repeats) void notice(refusalOf(refused))
    },
    broken({ message }) {
      unanswered.add(kind)
      void notice(message)
    },
    ...options,
  })
  if (reply) return saved(reply.rows?.id ?? record.id)
  if (repeats && (await confirm({ message: '该档案名称或地址已有，是否新增？' })))
    return saveArchive(definition, { ...saving, anyway: true })
}
