// Months of plans: in words, as they have passed, and as a search may name them.
import { inOrder, type RangeRule } from '@/common/words/range'

/** A month in words already stays as it is. */
export const monthLabel = (month: string | number | null | undefined) => {
  const text = String(month ?? '').trim()
  return /^[\d到 ]+$/.test(text) ? `${Number(text) || text}月` : text
}

/** "3,09" is 3月、9月; "1到6", for some time within these, 1到6月. */
export const monthsLabel = (months: string | number | null | undefined) =>
  String(months ?? '')
    .split(',')
    .map(monthLabel)
    .filter(Boolean)
    .join('、')

/** Whether a month of the calendar is over; of which year nobody asks, and a stretch never is. */
export const isOver = (month: string | number | null | undefined, today = new Date()) =>
  Number(month ?? 0) < today.getMonth() + 1

const yearOf = (month: string) => Number(month.slice(0, 4)) || undefined

/** The year of a plan that a search over some months has found: the last one in which it fits. */
export function yearFound(
  months: string | number | null | undefined,
  { startTime = '', endTime = '' }: { startTime?: string; endTime?: string } = {},
): number {
  const [first, last = new Date().getFullYear()] = [startTime, endTime].map(yearOf)
  const planned = (String(months ?? '').match(/\d+/g) ?? []).map((month) => month.padStart(2, '0'))
  const fits = (year: number) =>
    planned.some((month) => startTime <= `${year}-${month}` && `${year}-${month}` <= endTime)
  for (let year = last; first && year >= first; year--) if (fits(year)) return year
  return last
}

const ordered = inOrder()
/** A search ends in the year in which it begins; only its end is held to that. */
export const withinYear: RangeRule = (end, month, range) => {
  const faraway = end === 'to' && range.from && range.from.slice(0, 4) !== month.slice(0, 4)
  return ordered(end, month, range) ?? (faraway ? '不能跨年选择月份' : undefined)
}
