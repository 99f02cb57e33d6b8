// Dates as the screens and the backend write them.

const weekdays = '日一二三四五六'
const two = (value: number) => String(value).padStart(2, '0')

/** Reads a date, a time in milliseconds or a text like "2024-03-05 08:07:09". */
export function readDate(date: Date | number | string): Date {
  // Some browsers read a date with "-" as a moment in UTC, others not at all.
  return new Date(
    typeof date === 'string' && /^\d+-\d+/.test(date) && !date.includes('T')
      ? date.replaceAll('-', '/')
      : date,
  )
}

/**
 * Writes a date by a pattern: yyyy yy MM M dd d w (weekday) hh h mm m ss s.
 * Month and minute differ by case, the others accept both.
 */
export function dateFormat(
  date: Date | number | string | null | undefined,
  pattern: string,
): string {
  const d = readDate(date ?? '')
  if (Number.isNaN(d.getTime())) return ''
  const year = String(d.getFullYear()).padStart(4, '0')
  return pattern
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
