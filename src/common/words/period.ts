// The year, month, week or day that a screen of figures shows: stepping, writing, handing on.
import type { PeriodContext } from '../keys'
import { dateFormat, readDate } from './dates'

export type PeriodKind = 'year' | 'month' | 'week' | 'day'

export interface Period {
  kind: PeriodKind
  year: number
  /** 1 to 12. A whole year keeps its month, so that a change to months shows it again. */
  month: number
  /** The Monday of a week; 1 for months and years. */
  day: number
}

const dateOf = ({ year, month, day }: Period) => new Date(year, month - 1, day)

/** The period of a kind that contains a date. */
export function periodAt(kind: PeriodKind, date: Date | string = new Date()): Period {
  const found = date ? readDate(date) : new Date()
  const d = isNaN(+found) ? new Date() : found
  // Weeks begin on Monday; a Sunday is their seventh day.
  const day = { year: 1, month: 1, week: d.getDate() - ((d.getDay() + 6) % 7), day: d.getDate() }
  const start = new Date(d.getFullYear(), d.getMonth(), day[kind])
  return { kind, year: start.getFullYear(), month: start.getMonth() + 1, day: start.getDate() }
}

/** Its first and last day as yyyy-MM-dd. */
export function daysOf({ kind, year, month, day }: Period): [first: string, last: string] {
  const [first, last] = {
    year: [new Date(year, 0, 1), new Date(year, 12, 0)],
    month: [new Date(year, month - 1, 1), new Date(year, month, 0)],
    week: [new Date(year, month - 1, day), new Date(year, month - 1, day + 6)],
    day: [new Date(year, month - 1, day), new Date(year, month - 1, day)],
  }[kind]
  return [dateFormat(first, 'yyyy-MM-dd'), dateFormat(last, 'yyyy-MM-dd')]
}

export interface Limits {
  /** The first year that can be shown. */
  since?: number
  /** Whether periods after today can be shown. */
  future?: boolean
  /** The last day that can be shown, where that isn't today. */
  until?: Date
}

/** The period before (-1) or after (1); nothing where the limits end. */
export function step(
  period: Period,
  by: 1 | -1,
  { since = 2015, future = false, until }: Limits = {},
  today = new Date(),
): Period | undefined {
  const { kind, year, month, day } = period
  const next =
    kind === 'year'
      ? { ...period, year: year + by }
      : periodAt(
          kind,
          kind === 'month'
            ? new Date(year, month - 1 + by, 1)
            : new Date(year, month - 1, day + by * (kind === 'week' ? 7 : 1)),
        )
  const allowed =
    by < 0
      ? next.year >= since
      : future || daysOf(next)[0] <= dateFormat(until ?? today, 'yyyy-MM-dd')
  return allowed ? next : undefined
}

/** 2024, 2024.03 (2024.3 without `pad`), 12.27 ~ 01.02, 2024.03.09 */
export function periodLabel(period: Period, pad = true): string {
  if (period.kind === 'week')
    return daysOf(period)
      .map((day) => dateFormat(day, 'MM.dd'))
      .join(' ~ ')
  const pattern = { year: 'yyyy', month: pad ? 'yyyy.MM' : 'yyyy.M', day: 'yyyy.MM.dd' }
  return dateFormat(dateOf(period), pattern[period.kind])
}

/** Year and month as requests name them; a whole year has no month. */
export const yearAndMonth = ({ kind, year, month }: Period) => ({
  year,
  month: kind === 'year' ? undefined : month,
})

// --- Handing on ---

/** The period that another screen of figures has left. */
export function fromContext(found?: Partial<PeriodContext>, today = new Date()): Period {
  return {
    kind: Number(found?.timeType) === 2 ? 'month' : 'year',
    year: Number(found?.years) || today.getFullYear(),
    month: Number(found?.year) || today.getMonth() + 1,
    day: 1,
  }
}

export const toContext = ({ kind, year, month }: Period): PeriodContext => ({
  timeType: kind === 'year' ? 1 : 2,
  years: year,
  year: month,
})

/** The date by which the publicity lists know a period: 2024-00-01 is a whole year. */
export const periodDate = (period: Period) =>
  period.kind === 'year' ? `${period.year}-00-01` : daysOf(period)[0]

const routeKinds: PeriodKind[] = ['month', 'week', 'day', 'year']

/** The period in a route's query; its numbering differs from that of the context. */
export const fromRoute = (query: { timeType?: unknown; dateTime_time?: unknown }): Period =>
  periodAt(routeKinds[Number(query.timeType) - 1] ?? 'month', String(query.dateTime_time ?? ''))

export const toRoute = (period: Period) => ({
  timeType: routeKinds.indexOf(period.kind) + 1,
  dateTime_time: daysOf(period)[0].replaceAll('-', '/'),
})
