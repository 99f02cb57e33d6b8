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

/**
 * Puts each entry at its place; the last of several counts, and 0 stands where none is. Without any list
 * nothing is known.
 */
function place(
  entries: Dated[] | null | undefined,
  length: number,
  placeOf: (entry: Dated) => number | string | undefined,
): Points {
  const points: Points = Array(length).fill(entries ? 0 : null)
  for (const entry of listIn(entries)) {
    const index = Number(placeOf(entry)) - 1
    if (index in points) points[index] = Number(entry.num ?? entry.count ?? entry.xcbsyzs ?? 0)
  }
  return points
}

const monthOf = ({ time, month, momth }: Dated) => time ?? month ?? momth

/** The twelve months of a year. */
export const months = (entries: Dated[] | null | undefined) => place(entries, 12, monthOf)

/** The same as a line, which ends with the current month. */
export const monthsSoFar = (entries: Dated[] | null | undefined, today = new Date()) =>
  months(entries).fill(null, today.getMonth() + 1)

/** The fields of a record that has one for each month. */
export const monthNames =
  'january february march april may june july august september october november december'.split(' ')

/** The entries of such a record. */
export const monthFields = (record: Record<string, number> | null | undefined) =>
  record && monthNames.map((name, index): Dated => ({ month: index + 1, num: record[name] ?? 0 }))

/** Ends the line of a period with today: what has not come yet is no 0. */
export function untilToday(points: Points, { kind, year, month }: Period, today = new Date()) {
  const ofYear = kind === 'year'
  const runs = year === today.getFullYear() && (ofYear || month === today.getMonth() + 1)
  return runs ? [...points].fill(null, ofYear ? today.getMonth() + 1 : today.getDate()) : points
}

/** A point for each month of a year, or for each day of a month. */
export function trend(found: Dated[] | null | undefined, period: Period) {
  const entries = listIn(found)
  if (period.kind === 'year')
    return { labels: monthLabels, values: untilToday(months(entries), period) }
  const days = new Date(period.year, period.month, 0).getDate()
  const labels = Array.from({ length: days }, (_, day) => `${day + 1}日`)
  // Some entries say beside their day which month it lies in.
  const values = place(entries, days, (entry) => entry.day ?? monthOf(entry))
  return { labels, values: untilToday(values, period) }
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
