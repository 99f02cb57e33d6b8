// A stretch of days or months between two dates, and what may be chosen as its ends.
import { dateFormat } from './dates'

/** yyyy-MM-dd, or yyyy-MM for months; an end that is not set is empty. */
export interface Range {
  from?: string
  to?: string
}

/** Tells why a date can't be an end of the range; nothing when it can. */
export type RangeRule = (end: keyof Range, date: string, range: Range) => string | undefined

/** Both ends may be the same day; one that is not set takes no part. */
export const inOrder =
  (late = '起始日期必须小于截止日期', early = '截止日期必须大于起始日期'): RangeRule =>
  (end, date, { from, to }) => {
    if (end === 'from') return to && date > to ? late : undefined
    return from && date < from ? early : undefined
  }

/** From the first day of this year to today: where searches begin. */
export const thisYear = (today = new Date()): Required<Range> => ({
  from: `${today.getFullYear()}-01-01`,
  to: dateFormat(today, 'yyyy-MM-dd'),
})
