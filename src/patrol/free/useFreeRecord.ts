// The record of an ordinary patrol, which its own screen and that of camera alerts show.
import { computed } from 'vue'
import { useRoute } from 'vue-router'
import { ask } from '@/common/asking/ask'
import { openedRecord } from '@/common/keys'
import { back } from '@/common/moving/navigation'
import type { HeadLine } from '@/common/showing/InspectionHead.vue'
import { recordTitle } from '@/common/showing/recordTitle'
import { useLoaded } from '@/common/showing/useLoaded'
import { user } from '@/common/user'
import { isCameraAlert } from '@/common/words/cameras'
import { openHandling, openOrdinaryPatrol } from '../open/ordinary'
import { peopleLines, taskLines } from '../records/inspection'
import type { FreeRecord } from './ordinary'

/**
 * A right that is missing, as before the record has loaded, refuses.
 */
const may = (right?: number | string) => right === 1

/**
 * Loads the record named by the route's id and derives lines and actions from it, so both follow
 * when a load replaces it.
 */
export function useFreeRecord() {
  const title = recordTitle('巡查排查')
  const { query } = useRoute()
  // Without an id in the route this is empty text, not the word "undefined".
  const id = String(query.id ?? '')

  const [record, failed, load] = useLoaded(async () => {
    // Hides the route's query inside this function only; the outer one is what openHandling and
    // the caller get.
    const query = { userId: user.id, noweInfoId: id }
    const reply = await ask<FreeRecord | null>('/partroInspection/generyDec', { query })
    return reply?.rows
  })

  async function remove() {
    const reply = await ask('/partroInspection/deletePatrolById', {
      method: 'POST',
      query: { userId: user.id, noweInfoId: id },
    })
    // Without a reply the user stays on the screen, and false tells the caller that nothing was
    // left.
    if (!reply) return false
    // Set before back(), so the mark is already there when the earlier screen shows again.
    openedRecord.set(2)
    back()
    return true
  }

  return {
    title,
    record,
    failed,
    load,
    /** The tasks that it served, and who took part. */
    lines: computed((): HeadLine[] => [
      ...taskLines(record.value?.taskName),
      ...peopleLines(record.value?.person),
    ]),
    /** What the user may do with it; what a camera saw stays as it is. */
    actions: computed(() => {
      const { typeA, isDelete, isRightC, isRightA, isRightb } = record.value ?? {}
      // A camera's record loses remove and change whatever its rights say, while follows and
      // handle still depend on theirs.
      const byCamera = isCameraAlert(typeA)
      return {
        remove: !byCamera && may(isDelete) ? remove : undefined,
        change: !byCamera && may(isRightC) ? () => openOrdinaryPatrol(id) : undefined,
        follows: may(isRightA),
        handle: may(isRightb) ? () => openHandling(id, typeA ?? undefined, query) : undefined,
      }
    }),
    query,
  }
}
