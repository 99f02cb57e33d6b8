// Whether the user is still there when something comes that a screen has sent for: an answer, a position, the
// code of a sheet. What comes too late reaches nobody: it ends the function that waits for it.
import type { App } from 'vue'

/** From one arrival at a screen to the next, or until the user gives up waiting. */
interface Stay {
  visit: number
}

let now: Stay | undefined
/** Whether the user can still come back to what a visit showed. */
let lasts: (visit: number) => boolean
let held: (() => void)[] = []

export function beginStay(visit: number, visitLasts: typeof lasts) {
  now = { visit }
  lasts = visitLasts
  const ready = held
  held = []
  // The screen goes first: what it does at an arrival is newer.
  if (ready.length) setTimeout(() => ready.forEach((go) => go()))
}

/** Whoever gives up waiting is led nowhere by what still comes. */
export const moveOn = () => void (now = now && { ...now })

/** What is thrown in place of an answer that comes too late. It is no fault, and nobody is told. */
export const movedOn = new DOMException('The user has moved on', 'AbortError')

/** Nobody hears of that; whatever else nobody has caught is seen in one place. */
export function hearFaults(app: App) {
  app.config.errorHandler = (cause) => void Promise.reject(cause as Error)
  addEventListener('unhandledrejection', (event) => {
    if (event.reason === movedOn) event.preventDefault()
  })
}

/** For what the user waits for: the answered function ends whoever goes on after the user has left. */
export function thisStay() {
  const mine = now
  return () => {
    // Before the first screen nobody can leave.
    if (mine && mine !== now) throw movedOn
  }
}

/** For what fills a screen: the answered function waits until that shows again, and ends with it. */
export function thisVisit() {
  const mine = now?.visit
  return async () => {
    while (mine && mine !== now!.visit) {
      if (!lasts(mine)) throw movedOn
      await new Promise<void>((resolve) => held.push(resolve))
    }
  }
}
