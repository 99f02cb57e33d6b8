// Whether the user is still there when something comes that a screen has sent for: an answer, a position, the
// code of a sheet. What comes too late reaches nobody: it ends the function that waits for it.
import type { App } from 'vue'

/** Counts the stays: from one arrival at a screen to the next, or until the user gives up waiting. */
let stay = 0
/** Counts the arrivals alone. */
let arrivals = 0
/** Who comes back is in the same visit again. */
let visit = 0
/** Whether the user can still come back to what a visit showed. */
let lasts: (visit: number) => boolean
const held: (() => void)[] = []

export function beginStay(of: number, visitLasts: typeof lasts) {
  stay++
  arrivals++
  visit = of
  lasts = visitLasts
  // The screen goes first: what it does at an arrival is newer.
  setTimeout(() => held.splice(0).forEach((go) => go()))
}

/** Whoever gives up waiting is led nowhere by what still comes. */
export const moveOn = () => void stay++

/** Thrown in place of an answer when the user has moved on. It is no fault, and nobody is told. */
export const movedOn = new Error('The user has moved on')

/** Nobody hears of that; whatever else nobody has caught is seen in one place. */
export function hearFaults(app: App) {
  app.config.errorHandler = (cause) => void Promise.reject(cause as Error)
  addEventListener('unhandledrejection', (event) => {
    if (event.reason === movedOn) event.preventDefault()
  })
}

/** For what the user waits for: the answered function ends whoever goes on after the user has left. */
export function thisStay() {
  const mine = stay
  return () => {
    if (mine !== stay) throw movedOn
  }
}

/** For what fills a screen: the answered function waits until that shows again, and ends with it. */
export function thisVisit() {
  const mine = visit
  return async () => {
    while (mine !== visit) {
      if (!lasts(mine)) throw movedOn
      await new Promise<void>((resolve) => held.push(resolve))
    }
  }
}

/** For what a screen must not miss: asks again once it shows, where the answer came to nobody since the user had left. */
export async function orOnReturn<Answer>(ask: () => Promise<Answer>): Promise<Answer> {
  const before = arrivals
  const shows = thisVisit()
  try {
    return await ask()
  } catch (cause) {
    if (cause !== movedOn || before === arrivals) throw cause
    await shows()
    return orOnReturn(ask)
  }
}
