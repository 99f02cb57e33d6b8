// The list of assigned tasks: its rows, and the filter that it is narrowed by.
import type { Range, RangeRule } from '@/common/words/range'
import type { TaskKind } from './keys'

export interface TaskRow {
  id: number
  taskName?: string | null
  taskType: TaskKind
  /** 1: done. */
  isFinished: number
  /** A figure that the issuing side sees. */
  num?: number | null
  postUnit: string
  createTime: string
  /** The approval that waits for the user. */
  approvalRecordId?: number
}

export interface TaskRows {
  list?: TaskRow[] | null
  approvalNum?: number | null
  num?: number | null
  unfinishNum?: number | null
}

// --- The filter ---

export interface TaskFilter {
  kinds: TaskKind[]
  /** The days on which a task was sent, and those on which it is due. */
  sent: Range
  due: Range
}

/** As it is kept; other programs read it too. */
export type StoredFilter = Partial<
  Record<(typeof kindFields)[number][0], boolean> & Record<TimeField, string | null>
>
type TimeField = 'time1' | 'time2' | 'time3' | 'time4'

const kindFields = [
  ['lb_hytz', '会议通知'],
  ['lb_zxrw', '专项任务'],
  ['lb_qktb', '情况通报'],
  ['lb_yjtz', '预警通知'],
] as const satisfies [string, TaskKind][]

export const taskKinds: TaskKind[] = kindFields.map(([, kind]) => kind)

export function readFilter(stored: StoredFilter = {}): TaskFilter {
  const range = (from: TimeField, to: TimeField): Range => ({
    from: stored[from] ?? undefined,
    to: stored[to] ?? undefined,
  })
  return {
    kinds: kindFields.filter(([field]) => stored[field]).map(([, kind]) => kind),
    sent: range('time1', 'time2'),
    due: range('time3', 'time4'),
  }
}

export const writeFilter = ({ kinds, sent, due }: TaskFilter): StoredFilter => ({
  ...Object.fromEntries(kindFields.map(([field, kind]) => [field, kinds.includes(kind)])),
  time1: sent.from ?? null,
  time2: sent.to ?? null,
  time3: due.from ?? null,
  time4: due.to ?? null,
})

export const isFiltered = ({ kinds, sent, due }: TaskFilter) =>
  !!(kinds.length || sent.from || sent.to || due.from || due.to)

export const filterQuery = ({ kinds, sent, due }: TaskFilter) => ({
  taskDictionaryNames: taskKinds.filter((kind) => kinds.includes(kind)).join() || undefined,
  addTime1: sent.from,
  addTime2: sent.to,
  endTime1: due.from,
  endTime2: due.to,
})

/** A task is sent before it is due; nothing of that is checked against days that aren't set. */
export const sentRule =
  (due: Range): RangeRule =>
  (end, date, { from, to }) => {
    if (end === 'from' && to && to < date) return '不能大于下发日期的结束时间'
    if (end === 'to' && from && from > date) return '不能小于下发日期的起始时间'
    return [due.from, due.to].some((day) => day && day < date) ? '不能大于截至日期' : undefined
  }

export const dueRule =
  (sent: Range): RangeRule =>
  (end, date, { from, to }) => {
    if ([sent.from, sent.to].some((day) => day && day > date)) return '不能小于下发日期'
    if (end === 'from' && to && to < date) return '不能大于截至日期的终止时间'
    if (end === 'to' && from && from > date) return '不能小于截至日期的起始时间'
  }
