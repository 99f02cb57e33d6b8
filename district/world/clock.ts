// Moments of the records: texts "2024-03-05 09:30:00" in local time, counted back from today.

export function stamp(date = new Date()): string {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}

export const readStamp = (text: string) => new Date(text.replace(' ', 'T'))

/** A moment some days ago at an hour of that day, never later than now. */
export function daysAgo(days: number, hour = 10, minute = 0): string {
  const date = new Date()
  date.setDate(date.getDate() - days)
  date.setHours(hour, minute, 0, 0)
  return stamp(new Date(Math.min(date.getTime(), Date.now() - 60_000)))
}

/** The date some days from today, or before it: "2024-03-05". */
export function day(fromToday: number): string {
  const date = new Date()
  date.setDate(date.getDate() + fromToday)
  return stamp(date).slice(0, 10)
}

/** The beginning of every moment in a year or a month: "2024-", "2024-03-". */
export const periodOf = (year: number | undefined, month?: number) =>
  [year, ...(month ? [String(month).padStart(2, '0')] : []), ''].join('-')

export const minutesAgo = (minutes: number) => stamp(new Date(Date.now() - minutes * 60_000))
