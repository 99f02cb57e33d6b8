// Deletes an archive record: asks for the reason, then whether it is meant.
import type { Id } from '@/common/store'
import { ref } from 'vue'
import { ask, quietly, type AskOptions } from '@/common/asking/ask'
import { useSave } from '@/common/asking/useSave'
import { askText } from '@/common/choosing/sheets'
import { back } from '@/common/moving/navigation'
import { confirmDeletion, notice } from '@/common/showing/notices'
import { noteRecorded } from '@/common/showing/recorded'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { deletedHousing } from '@/housing/keys'
import type { ArchiveDefinition } from './definitions/definition'
import { deletedArchive } from './keys'
import { loadArchive } from './load'

/** Answers a function that does it, and steps back from the record. The reason outlives a change of mind. */
export function useDeletion<Archive extends { id: Id }>(definition: ArchiveDefinition<Archive>) {
  const { kind, remove } = definition
  const reason = ref('')

  /** An answer did not come: only then a record that the backend doesn't give may be one that is gone. */
  let inDoubt = false
  function doubt(text: string) {
    inDoubt = true
    // The user may take a record for gone that is still there, or the other way round: the list asks anew.
    noteRecorded('perhaps')
    void notice(text)
  }
  const options: AskOptions = {
    empty: () => doubt('查询失败'),
    broken: ({ message }) => doubt(message),
  }

  async function send(id: Id) {
    if (remove) return remove(id, reason.value, options)
    return !!(await ask('/SearchScreen/deleteTheArchives', {
      query: {
        userId: user.id,
        deleteType: kindAs(kind, 'deletion'),
        archivesId: id,
        deletecount: reason.value,
      },
      ok: 0,
      ...options,
    }))
  }

  /** Whether the backend has no such record to show any more: some refuse what is gone, others answer nothing. */
  async function isGone(id: Id) {
    let told = true
    const lost = () => (told = false)
    const options = { ...quietly, wait: true, empty: lost, broken: lost }
    return !(await loadArchive(definition, id, options)) && told
  }

  async function confirmed(id: Id): Promise<boolean> {
    if (!(await confirmDeletion())) return false
    if (!reason.value) {
      void notice('请输入删除原因')
      return deleteArchive(id)
    }
    if ((await send(id)) || (inDoubt && (await isGone(id)))) {
      // The lists of dangerous houses load anew.
      if (kind !== 'wf') (kind === 'nzf' ? deletedHousing : deletedArchive).set(2)
      return true
    }
    // After a refusal the question stays.
    return confirmed(id)
  }

  const deleteArchive = async (id: Id): Promise<boolean> =>
    (await askText(reason, { title: '删除原因:', long: true })) && confirmed(id)

  return useSave(deleteArchive, () => back()).save
}
