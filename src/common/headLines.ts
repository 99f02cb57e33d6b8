// What a record says about its tasks and people, as lines of an `InspectionHead`.
import type { HeadLine } from './InspectionHead.vue'

/** Special tasks and people, as records of inspections carry them. */
export interface Attended {
  taskName?: { taskName: string; child?: { concretenessName: string }[] }[] | null
  person?: { level: number; name: string }[] | null
}

const levels = ['参加领导', '街道部门', '社区']

/** Records differ in the sign after a label, and in the parts of each task that they name. */
export function recordLines(
  { taskName, person }: Attended,
  {
    dash = '-',
    parts = 'numbered',
  }: { dash?: '-' | '一'; parts?: 'numbered' | 'all' | 'first' } = {},
): HeadLine[] {
  const tasks = (taskName ?? []).flatMap((task): HeadLine[] => [
    [`专项任务${dash}`, task.taskName],
    ...(task.child ?? [])
      .slice(0, parts === 'first' ? 1 : undefined)
      .map(({ concretenessName }, place): HeadLine => {
        const number = parts === 'numbered' ? place + 1 : ''
        return [`具体任务${number}${dash}`, concretenessName]
      }),
  ])
  const people = levels.map((label, level): HeadLine => {
    const names = (person ?? []).filter((one) => one.level === level).map(({ name }) => name)
    return [`${label}${dash}`, names.join('、')]
  })
  return [...tasks, ...people]
}
