// The day of the tests: client, district and tests stand at noon of one day, whatever the calendar says,
// and their clock goes on from there. `DAY=2027-03-31 npm test` tries another one.
process.env.TZ = 'Asia/Shanghai'

export const { DAY: day = '2027-04-14' } = process.env

/** Moves the clock of this process, or of the page that runs this alone, ahead of the real one. */
export function setClock(ahead) {
  const Real = Date.real ?? Date
  const now = () => Real.now() + ahead
  globalThis.Date = new Proxy(Real, {
    construct: (_, given, made) => Reflect.construct(Real, given.length ? given : [now()], made),
    apply: () => String(new Date()),
    get: (_, name) => ({ now, real: Real })[name] ?? Real[name],
  })
  // A page learns the time from its positions too.
  const fix = globalThis.GeolocationPosition?.prototype
  const time = fix && Object.getOwnPropertyDescriptor(fix, 'timestamp')
  if (time)
    Object.defineProperty(fix, 'timestamp', {
      get() {
        return time.get.call(this) + ahead
      },
    })
}

/** Goes to noon of a day, and answers how far that is ahead. */
export function goTo(day) {
  const ahead = Date.parse(`${day}T12:00`) - (Date.real ?? Date).now()
  if (Number.isNaN(ahead)) throw new Error(`DAY is no day like 2027-03-31: ${day}`)
  setClock(ahead)
  return ahead
}

export const ahead = goTo(day)
