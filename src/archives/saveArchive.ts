// Saves the record of an archive form; asks first when there is such an object already.
import { ask, refusalOf } from '@/common/asking/ask'
import { confirm, notice } from '@/common/showing/notices'
import { saved } from '@/common/store'
import { findArrived, knownFiles } from './arrived'
import { noteChange } from './changes'
import type { FormDefinition, Id } from './definitions/definition'
import type { Saving } from './definitions/requests'
import type { SavedArchive } from './replies'

/** Kinds of which a record was sent, and nobody knows whether it has arrived; a phone can die meanwhile. */
const unanswered = saved.list<string>('unansweredArchives')

/** Answers the record with the id that it has now, or nothing when the user has been told why not. */
export async function saveArchive<Archive extends { id: Id }>(
  definition: FormDefinition<Archive>,
  saving: Saving<Archive>,
): Promise<Archive | undefined> {
  const { kind } = definition
  const { record, isNew } = saving
  let { files } = saving
  const others = (unanswered.get() ?? []).filter((one) => one !== kind)
  const inDoubt = unanswered.get()?.includes(kind)
  const answered = () => unanswered.set(others.length ? others : undefined)
  const done = (id: Id = '') => {
    answered()
    noteChange()
    return { ...record, id }
  }

  if (inDoubt) {
    const arrived = isNew && (await findArrived(definition, saving))
    if (arrived) return done(arrived)
    if (!isNew) files = await knownFiles(definition, saving)
  }

  const { path, ...options } = definition.request({ ...saving, files })
  unanswered.set([...others, kind])
  let repeats = false
  const reply = await ask<SavedArchive | null>(path, {
    ok: 0,
    // What was saved counts, wherever the user has gone meanwhile.
    always: true,
    other(refused) {
      if (!inDoubt) answered()
      repeats = Boolean(definition.mayRepeat && refused.msg?.includes('档案已存在'))
      if (!repeats) void notice(refusalOf(refused))
    },
    ...options,
  })
  if (reply) return done(reply.rows?.id ?? record.id)
  if (repeats && (await confirm({ message: '该档案名称或地址已有，是否新增？' })))
    return saveArchive(definition, { ...saving, anyway: true })
}
