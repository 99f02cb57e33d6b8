// What belongs to a route beside its points: its name, its category, and when it is walked.
import { listIn } from '@/common/asking/listIn'
import type { Fault } from '@/common/choosing/useCheck'
import type { Id } from '@/common/store'
import type { RouteChoices } from './replies'

/** A patrol begins between the first two and ends between the others; all are "HH:mm". */
const timeFields = ['beginTime', 'endTime', 'beginTime1', 'endTime1'] as const
export type TimeField = (typeof timeFields)[number]
export type Times = Partial<Record<TimeField, string>>

export interface Schedule extends Times {
  title: string
  /** Its category. */
  lxid?: Id
  lxmc?: string
  /** Ids of weekdays. */
  days: Id[]
}

/** With which others a time has to keep the order, and what the user hears where it doesn't. */
const rules: Record<TimeField, [others: TimeField[], text: string][]> = {
  beginTime: [
    [['endTime'], '不能大于开始时间的结束时间'],
    [['beginTime1', 'endTime1'], '不能大于结束时间'],
  ],
  endTime: [
    [['beginTime'], '不能小于开始时间的起始时间'],
    [['beginTime1', 'endTime1'], '不能大于结束时间'],
  ],
  beginTime1: [
    [['beginTime', 'endTime'], '不能小于开始时间'],
    [['endTime1'], '不能大于结束时间终止时间'],
  ],
  endTime1: [
    [['beginTime', 'endTime'], '不能小于开始时间'],
    [['beginTime1'], '不能小于结束时间起始时间'],
  ],
}

/** Why a time doesn't fit the others; those that are not set yet fit any. */
export function checkWindow(field: TimeField, value: string, times: Times): string | undefined {
  const isBefore = (other: TimeField) => timeFields.indexOf(other) < timeFields.indexOf(field)
  const breaks = (other: TimeField) => {
    const time = times[other]
    return !!time && (isBefore(other) ? value < time : value > time)
  }
  return rules[field].find(([others]) => others.some(breaks))?.[1]
}

/** What keeps a route from being saved; only those of enterprises can be walked `anytime`. */
export function scheduleFaults(schedule: Schedule, anytime = false): Fault[] {
  const { title, lxid, days } = schedule
  const misses = (...fields: TimeField[]) => !anytime && fields.some((field) => !schedule[field])
  return [
    { wrong: !title, field: 'title', text: '请输入名称' },
    { wrong: title.length > 10, field: 'title', text: '名称长度不能超过10个字符' },
    { wrong: lxid === undefined, field: 'category', text: '请选择类别' },
    { wrong: !anytime && !days.length, field: 'days', text: '请选择日期' },
    { wrong: misses('beginTime', 'endTime'), field: 'beginTime', text: '请选择开始时间' },
    { wrong: misses('beginTime1', 'endTime1'), field: 'beginTime1', text: '请选择结束时间' },
  ].filter(({ wrong }) => wrong)
}

/** What requests carry of the times: weekdays in the order of the week. */
export function writeTimes({ days, ...schedule }: Schedule, week: RouteChoices['day'] | undefined) {
  const { beginTime, endTime, beginTime1, endTime1 } = schedule
  const chosen = listIn(week).filter(({ dataid }) => days.includes(dataid))
  const spotInspectionDayDataid = chosen.map(({ dataid }) => dataid).join('|')
  return { spotInspectionDayDataid, beginTime, endTime, beginTime1, endTime1 }
}
