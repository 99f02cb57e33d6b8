// The table that shows how far the units are with one task: which task it is, and its streets or departments.
import { ref, shallowRef } from 'vue'
import type { Reply } from '@/common/asking/ask'
import { subjectOfVisit, useEntry } from '@/common/moving/navigation'
import { useDeepLink } from '@/common/moving/useDeepLink'
import { noticeTitle, taskId, taskName, taskSide, type TaskKind } from './keys'
import { openTask, taskTableLinks, type Side } from './open'

export type TaskTable = ReturnType<typeof useTaskTable>

interface Task {
  id: number | string
  name: string
  side: Side
}

interface Options<Found> {
  /** What the task is called on the way to it. */
  kind: TaskKind
  load: (task: Task, ofStreets: boolean) => Promise<Reply<Found | null> | undefined>
  /** Screens that change nothing here: whoever comes back from them finds it as it was. */
  stays?: string[]
}

export function useTaskTable<Found extends { flag?: number }>(options: Options<Found>) {
  const { kind, load, stays = [] } = options
  const passing = useDeepLink(taskTableLinks(kind))

  const task = shallowRef<Task>()
  /** Stays as it is for the next task. */
  const ofStreets = ref(false)
  const switches = ref(false)
  const found = shallowRef<Found>()
  const failed = ref(false)

  let asked: symbol
  async function show() {
    const mine = (asked = Symbol())
    failed.value = false
    const reply = await load(task.value!, ofStreets.value)
    if (mine !== asked) return
    failed.value = !reply?.rows
    if (!reply?.rows) return
    found.value = reply.rows
    switches.value = task.value!.side === 1 && reply.rows.flag === 0
  }

  useEntry({
    enter({ returning, from }) {
      if (returning && stays.includes(from)) return
      task.value = subjectOfVisit(() => ({
        id: taskId.get() ?? '',
        name: (kind === '专项任务' ? taskName : noticeTitle).get() ?? '',
        side: taskSide.get() === 1 ? 1 : 0,
      }))
      if (!returning) {
        found.value = undefined
        switches.value = false
      }
      void show()
    },
  })

  return {
    passing,
    task,
    ofStreets,
    switches,
    found,
    failed,
    show,
    regroup() {
      ofStreets.value = !ofStreets.value
      found.value = undefined
      void show()
    },
    /** The task itself, with the receipt of a unit or of the user's own. */
    openTask: (unit?: number) => openTask({ ...task.value!, unit, kind }),
  }
}
