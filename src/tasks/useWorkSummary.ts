// What a unit has done for a part of a special task: the part and the unit are those that were opened.
import { ref, shallowRef } from 'vue'
import { ask } from '@/common/asking/ask'
import { currentVisit, subjectOfVisit, useEntry } from '@/common/moving/navigation'
import type { StoreKey } from '@/common/store'
import { shownPart } from './keys'
import type { WorkSummary } from './progress'

export function useWorkSummary(task: StoreKey<number | string>, ok?: 'any') {
  const work = shallowRef<WorkSummary>()
  /** Name of the part, where it was handed over. */
  const name = ref('')
  const failed = ref(false)

  const read = () => ({
    taskSpecialId: shownPart.id.get(),
    theNewTaskAssignId: task.get(),
    dwId: shownPart.unit.get(),
    name: shownPart.name.get() ?? '',
  })
  async function load() {
    const { name: handed, ...query } = subjectOfVisit(read)
    name.value = handed
    const visit = currentVisit()
    const reply = await ask<WorkSummary | null>('/taskSpecific/workSummary', {
      query,
      ok,
      latest: 'work',
    })
    // What comes late belongs to another part.
    if (visit !== currentVisit()) return
    work.value = reply?.rows ?? undefined
    failed.value = !work.value
  }
  useEntry({
    enter({ returning }) {
      if (returning) return
      work.value = undefined
      void load()
    },
  })

  return { work, name, failed, load }
}
