/**
 * A time zone in which it is about noon now. Client, district and tests count their days by it: a
 * record of "this morning" lies before now, and no day ends under a test, whenever the tests run.
 */
export function daytime(now = new Date()) {
  const ahead = 12 - now.getUTCHours()
  // These names count the other way round.
  return `Etc/GMT${ahead < 0 ? '+' : '-'}${Math.abs(ahead)}`
}
