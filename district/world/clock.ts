// Moments of the records: texts "2024-03-05 09:30:00" in local time, counted back from today.

export function stamp(date = new Date()): string {
  const two = (value: number) => String(value).padStart(2, '0')
  const day = [date.getFullYear(), two(date.getMonth() + 1), two(date.getDate())].join('-')
  return `${day} ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`
}

/** A moment as somebody reads it: "2024年5月7日 08:07". */
export function inWords(time: string) {
  const [year, month, day] = time.slice(0, 10).split('-').map(Number)
  return `${year}年${month}月${day}日 ${time.slice(11, 16)}`
}

export const readStamp = (text: string) => new Date(text.replace(' ', 'T'))

const minutesOfDay = 24 * 60

/**
 * A moment some days ago at an hour of that day. Those of today, with all their order, lie between the
 * early morning and now.
 */
export function daysAgo(days: number, hour = 10, minute = 0): string {
  const date = new Date()
  const now = date.getHours() * 60 + date.getMinutes()
  const early = Math.min(7 * 60, now / 2)
  date.setDate(date.getDate() - days)
  let at = hour * 60 + minute
  if (days <= 0 && at > early)
    at = early + ((at - early) * (now - 1 - early)) / (minutesOfDay - early)
  date.setHours(0, 0, Math.max(at, 0) * 60, 0)
  return stamp(date)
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
