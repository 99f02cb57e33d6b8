// The app's own list of visited screens: what "a step back" means, also after a reload.

export interface Visit {
  /** One visit of one screen; coming back to it later is the same visit. No number is given twice. */
  id: number
  /** Route path with its query. */
  path: string
  /** How far its content was scrolled when the user left. */
  offset?: number
  /** What it was opened for, where the keys may name something else by the time of a return. */
  subject?: unknown
}

export interface Move {
  trail: Visit[]
  /** The user came back to a visit that was in the list before. */
  stepBack: boolean
}

let youngest = 0
/** By the clock, since the page forgets what it has counted: an answer or a draft may be older than it. */
const newId = () => (youngest = Math.max(youngest + 1, Date.now()))

/**
 * The list after the browser's history moved to `position`, where `path` is shown now.
 * `last` is the position before; nothing at the start of the page.
 */
export function move(
  trail: Visit[],
  last: number | undefined,
  position: number,
  path: string,
): Move {
  const known = trail[position]
  const stepBack = last !== undefined && position < last && known?.path === path
  const reloaded = last === undefined && known?.path === path
  if (stepBack || reloaded) return { trail: trail.slice(0, position + 1), stepBack }
  const next = trail.slice(0, position)
  next[position] = { id: newId(), path }
  return { trail: next, stepBack: false }
}

/** How many steps lead back to the nearest earlier visit of a route path; 0 when there is none. */
export function stepsTo(trail: Visit[], path: string): number {
  for (let steps = 1; steps < trail.length; steps++) {
    if (trail[trail.length - 1 - steps]?.path.split('?')[0] === path) return steps
  }
  return 0
}
