// Figures by month or day as the backend lists them, made into the points of a chart.
import { listIn } from '../asking/listIn'
import type { Period } from '../words/period'

/** One entry: its month or day, and its figure. Each route has its own spelling. */
export interface Dated {
  time?: number | string
  month?: number | string
  momth?: number | string
  day?: number | string
  num?: number | string
  count?: number | string
  xcbsyzs?: number | string
}

type Points = (number | null)[]

export const monthLabels = Array.from({ length: 12 }, (_, month) => `${month + 1}月`)

/** Puts each entry at its place; the last of several counts, and `empty` stands where none is. */
function place(entries: Dated[] | null | undefined, length: number, empty: 0 | null): Points {
  const points: Points = Array(length).fill(empty)
  for (const { time, month, momth, day, num, count, xcbsyzs } of listIn(entries)) {
    const index = Number(time ?? month ?? momth ?? day) - 1
    if (index in points) points[index] = Number(num ?? count ?? xcbsyzs ?? 0)
  }
  return points
}

/** The twelve months of a year. `untilNow` ends a line with the current month. */
export function months(
  entries: Dated[] | null | undefined,
  { empty = 0, untilNow = false }: { empty?: 0 | null; untilNow?: boolean } = {},
  today = new Date(),
): Points {
  const points = place(entries, 12, empty)
  return untilNow ? points.fill(null, today.getMonth() + 1) : points
}

/** The fields of a record that has one for each month. */
export const monthNames =
  'january february march april may june july august september october november december'.split(' ')

/** The entries of such a record. */
export const monthFields = (record: Record<string, number> | null | undefined): Dated[] =>
  record ? monthNames.map((name, index) => ({ month: index + 1, num: record[name] ?? 0 })) : []

/** Ends the line of a period with today: what has not come yet is no 0. */
export function untilToday(points: Points, { kind, year, month }: Period, today = new Date()) {
  const ofYear = kind === 'year'
  const runs = year === today.getFullYear() && (ofYear || month === today.getMonth() + 1)
  return runs ? [...points].fill(null, ofYear ? today.getMonth() + 1 : today.getDate()) : points
}

/** A point for each month of a year, or for each day of a month. */
export function trend(entries: Dated[] | null | undefined, period: Period) {
  const days = new Date(period.year, period.month, 0).getDate()
  const labels =
    period.kind === 'year' ? monthLabels : Array.from({ length: days }, (_, day) => `${day + 1}日`)
  return { labels, values: untilToday(place(entries, labels.length, 0), period) }
}

/**
 * Where the trend of a period opens, in percent of its axis: on the `months` up to this one, or on the days
 * from `days[0]` to `days[1]` around today. One that is over opens on as much of its end, and one that has
 * just begun on as much of its beginning.
 */
export function recent(
  { kind, year, month }: Period,
  { months = 3, days = [-6, 1] }: { months?: number; days?: [number, number] } = {},
  today = new Date(),
): [from: number, to: number] {
  const ofYear = kind === 'year'
  const [from, to] = ofYear ? [-months, 0] : days
  const unit = 100 / (ofYear ? 12 : 30)
  const isOver =
    year < today.getFullYear() ||
    (year === today.getFullYear() && !ofYear && month <= today.getMonth())
  if (isOver) return [100 - unit * (to - from), 100]
  const now = ofYear ? today.getMonth() + 1 : today.getDate()
  const start = Math.max(0, now + from)
  return [unit * start, unit * (start + to - from)]
}
