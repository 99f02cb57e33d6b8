// What the backend answers about the three-year action.
import { dateFormat, readDate } from '@/common/words/dates'

/**
 * How far a task is. Its number in a list differs from that in the task itself, and lists are asked for by a
 * third one, where what is open includes what is overdue.
 */
export const taskStates = {
  open: { name: '未落实', tag: 'open', inList: 1, inTask: 0, asked: [2] },
  overdue: { name: '已超期', tag: 'late', inList: 2, inTask: 1, asked: [2, 3] },
  doneLate: { name: '超期落实', tag: 'done', inList: 3, inTask: 2, asked: [1] },
  done: { name: '已落实', tag: 'done', inList: 4, inTask: 2, asked: [1] },
}

/** What lists can be asked for. */
export const askedStates = [
  { id: 1, name: '已落实' },
  { id: 2, name: '未落实' },
  { id: 3, name: '已超期' },
]

/** How far a unit is: done, open, overdue among the open ones, all. */
export interface Progress {
  already?: number | null
  Noimplementation?: number | null
  Overdue?: number | null
  counts?: number | null
  /** Share of what is done, in percent. */
  percentage?: number | string | null
}

export interface UnitProgress extends Progress {
  jc: string
  dwId: number
}

export interface ProgressOfUnits {
  mapOne?: Progress | null
  mapList?: UnitProgress[] | null
}

export interface ThreeYearRow {
  id: number
  /** `inList` of its state. */
  states?: number | null
  title?: string | null
  serialNumber?: string | null
  endTimes?: string | null
  workMeasures?: string | null
}

/** The tasks of a unit, or those that a search found, page by page. */
export interface ThreeYearRows {
  mapOne?: (Progress & { jc?: string | null }) | null
  mapList?: ThreeYearRow[] | null
}

interface ThreeYearTask {
  logId: number
  serialNumber?: string | null
  name?: string | null
  /** What is to be reached, and by which means. */
  title?: string | null
  workMeasures?: string | null
  responsibleDepartment?: string | null
  endTime?: string | null
  /** `inTask` of its state. */
  state?: number | null
  /** How many reports and other records show that it was done. */
  commitCounts?: number | null
  detailCounts?: number | null
  /** What can be recorded for it: a text with 1 for a patrol, 2 for publicity. */
  relationType?: string | number | null
}
/** The task, and the day on which it was done. */
export type ThreeYearDetail = [ThreeYearTask, ({ workable?: string | null } | null)?]

/** A task may be done at any time of its last day; one that has only a month is never done late. */
export function stateOf([task, done]: ThreeYearDetail) {
  const dayOf = (time?: string | null) => readDate(dateFormat(time, 'yyyy-MM-dd'))
  const isLate = dayOf(done?.workable) > dayOf(task.endTime)
  const [late, inTime = late] = Object.values(taskStates).filter(
    ({ inTask }) => inTask === task.state,
  )
  return isLate ? late : inTime
}

/** The state that a row takes over from its task, which doesn't know whether it was done late. */
export function stateInList({ states }: ThreeYearRow, before: ThreeYearRow) {
  const { done, doneLate } = taskStates
  const isDone = (state?: number | null) => [done.inList, doneLate.inList].includes(state!)
  return isDone(states) && isDone(before.states) ? before.states : states
}

/** A year, or a unit, to search in. */
export interface SearchedIn {
  id: number
  mc: string
}
