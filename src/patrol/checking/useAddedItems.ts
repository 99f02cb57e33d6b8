// The items that inspectors add to a check list: spoken, renamed, deleted.
import type { Ref, ShallowRef } from 'vue'
import { accepted, ask, refusalOf, type AskOptions } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { notice } from '@/common/showing/notices'
import { deletionText } from '@/common/words/tokens'
import type { CheckItem } from '../keys'
import { tell, type Delivery } from './delivery'

/** Such an item is deleted where another one is not applicable. */
export const isAdded = ({ standardId }: CheckItem) => standardId === 2 || standardId === 3

export function useAddedItems(
  items: Ref<CheckItem[]>,
  delivery: ShallowRef<Delivery>,
  /** Kinds whose text can be changed. */
  editable: number[],
) {
  const isEditable = ({ standardId }: CheckItem) => editable.includes(standardId)

  /** The last one travels with other requests, which store its text. */
  function lastAdded() {
    const last = items.value.filter((item) => isEditable(item) && item.isok !== 4).at(-1)
    return { lastId: last?.id ?? 0, lastInfo: last?.name ?? '' }
  }

  return {
    isEditable,
    lastAdded,

    /** What became of it, the list tells when it is loaded again. */
    add: (info: string) =>
      submit('/Xx/insertPatrolTroubleshootInfo', {
        query: { ...lastAdded(), info, patrolTroubleshootId: delivery.value.inspection },
        ok: 'any',
      }),

    async remove(added: CheckItem[]) {
      const { shown, forget } = delivery.value
      const ids = added.map(({ id }) => id)
      const reply = await tell('/Xx/updateSearchInformationByDel', {
        patrolCheckTheDictionaryVo: deletionText(ids),
      })
      if (reply && !accepted(reply)) void notice(refusalOf(reply))
      else if (reply) {
        // They are gone, whether the list can be loaded again or not.
        items.value = items.value.filter(({ id }) => !ids.includes(id))
        if (shown) shown.items = items.value
        forget(ids)
      }
      return reply
    },

    rename(item: CheckItem, name: string) {
      item.name = name
      delivery.value.names.set(item.id, name)
      delivery.value.keep()
    },

    /** Stores the texts of all of them. */
    async storeNames(options?: AskOptions) {
      const { names, keep } = delivery.value
      const sent = [...names]
      const added = items.value.filter(isAdded)
      const reply = await ask('/Xx/updateNameById', {
        form: {
          id: added.map(({ id }) => id).join(),
          // Commas separate the texts on their way.
          name: added.map(({ name }) => name.replaceAll(',', '，')).join(),
        },
        ...options,
      })
      if (!reply) return false
      for (const [id, name] of sent) if (names.get(id) === name) names.delete(id)
      keep()
      return true
    },
  }
}
