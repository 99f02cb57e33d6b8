// What a unit has done for a part of a special task: the part and the unit are those that were opened.
import { ref } from 'vue'
import { ask } from '@/common/asking/ask'
import { subjectOfVisit } from '@/common/moving/navigation'
import { useLoaded } from '@/common/showing/useLoaded'
import type { StoreKey } from '@/common/store'
import { shownPart } from './keys'
import type { WorkSummary } from './progress'

export function useWorkSummary(task: StoreKey<number | string>, ok?: 'any') {
  /** Name of the part, where it was handed over. */
  const name = ref('')

  const read = () => ({
    taskSpecialId: shownPart.id.get(),
    theNewTaskAssignId: task.get(),
    dwId: shownPart.unit.get(),
    name: shownPart.name.get() ?? '',
  })
  const [work, failed, load] = useLoaded(
    async () => {
      const { name: handed, ...query } = subjectOfVisit(read)
      name.value = handed
      const options = { query, ok, latest: 'work' }
      return (await ask<WorkSummary | null>('/taskSpecific/workSummary', options))?.rows
    },
    { once: true },
  )

  return { work, name, failed, load }
}
