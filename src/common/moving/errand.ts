// What a screen sends out for: the answer to a request, a position, the code of a sheet. It may come when
// the user has moved on. Then it still belongs to its screen, and leads nowhere any more.

/** The time from one arrival at a screen to the next. */
interface Stay {
  visit: { id: number }
}

let now: Stay | undefined
/** Whether the user can still come back to what a visit showed. */
let lasts: (visit: number) => boolean
let held: (() => void)[] = []

export function beginStay(stay: Stay, visitLasts: typeof lasts) {
  now = stay
  lasts = visitLasts
  const ready = held
  held = []
  // The screen goes first: what it does at an arrival must not be taken for something late.
  if (ready.length) setTimeout(() => ready.forEach((go) => go()))
}

/** Whoever gives up waiting is led nowhere by what still comes. */
export const moveOn = () => void (now = now && { ...now })

/** The stay that sent for what is being dealt with, once that has ended. */
let past: Stay | undefined

/** Whether what happens at this moment follows from something that came too late. */
export const tooLate = () => past !== undefined

/** The visit that sends for something at this moment. */
export const sender = () => (past ?? now)?.visit.id

/** All that follows from an answer happens before the next event, in steps like these. */
async function mark(stay: Stay) {
  past = stay
  for (let step = 0; step < 200; step++) await null
  past = undefined
}

/**
 * Sends for something. The answered function is called when it has come: it waits until the screen
 * shows again, and tells whether it ever will. What counts `anywhere` doesn't wait.
 */
export function sendFor() {
  const mine = past ?? now
  return async (anywhere = false): Promise<boolean> => {
    // Before the first screen.
    if (!mine) return true
    const here = () => mine.visit.id === now!.visit.id
    while (!anywhere && !here() && lasts(mine.visit.id))
      await new Promise<void>((resolve) => held.push(resolve))
    if (mine !== now) void mark(mine)
    return anywhere || here()
  }
}
