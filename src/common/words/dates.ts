// Dates as the screens and the backend write them.

const weekdays = '日一二三四五六'
const two = (value: number) => String(value).padStart(2, '0')

/** Begins with a whole day, or is what a date of this client says of itself: "Tue Mar 05 2024 …". */
const whole = /^(\d{4}[-/.]\d{1,2}[-/.]\d|[A-Z][a-z]{2} [A-Z])/

/** A time in milliseconds, as a backend writes it that has texts for numbers. */
const milliseconds = /^\d{13}$/

/**
 * Reads a date, a time in milliseconds or a text like "2024-03-05 08:07:09". Any other text is an invalid
 * date: browsers would make a day of 2001 out of "05-07 08:07".
 */
export function readDate(date: Date | number | string): Date {
  if (typeof date !== 'string') return new Date(date)
  if (milliseconds.test(date)) return new Date(Number(date))
  if (!whole.test(date)) return new Date(NaN)
  // Some browsers read a date with "-" as a moment in UTC, others not at all.
  return new Date(date.includes('T') ? date : date.replaceAll('-', '/'))
}

const dayAlone = /^\d{4}[-/.]\d{1,2}[-/.]\d{1,2}$/

/**
 * Writes a date by a pattern: yyyy yy MM M dd d w (weekday) hh h mm m ss s.
 * Month and minute differ by case, the others accept both. A text that is no whole date stays as it came,
 * and a day without a time of day gets none.
 */
export function dateFormat(
  date: Date | number | string | null | undefined,
  pattern: string,
): string {
  // Where no day was set some write 0.
  if (!date || date === '0') return ''
  const d = readDate(date)
  if (Number.isNaN(d.getTime())) return typeof date === 'string' ? date : ''
  const year = String(d.getFullYear()).padStart(4, '0')
  return (dayAlone.test(String(date)) ? pattern.replace(/\s*hh?:.*/i, '') : pattern)
    .replace(/yyyy|YYYY/, year)
    .replace(/yy|YY/, year.slice(-2))
    .replace(/MM/, two(d.getMonth() + 1))
    .replace(/M/g, String(d.getMonth() + 1))
    .replace(/dd|DD/, two(d.getDate()))
    .replace(/[dD]/g, String(d.getDate()))
    .replace(/[wW]/g, weekdays[d.getDay()]!)
    .replace(/hh|HH/, two(d.getHours()))
    .replace(/[hH]/g, String(d.getHours()))
    .replace(/mm/, two(d.getMinutes()))
    .replace(/m/g, String(d.getMinutes()))
    .replace(/ss|SS/, two(d.getSeconds()))
    .replace(/[sS]/g, String(d.getSeconds()))
}

/** 2021-03-05 08:04:09 */
export const datatime = (date: Date | number | string) => dateFormat(date, 'yyyy-MM-dd hh:mm:ss')
