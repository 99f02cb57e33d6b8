// Keeps what a form holds while its visit lasts: a phone that runs short of memory ends the page behind
// its camera, and a screen that is not kept alive is built anew when the user steps back to it.
import { watch } from 'vue'
import { currentVisit, useEntry, visitGoesOn, type Entry } from './navigation'
import { launch } from './store'

const drafts = launch.json<Record<number, unknown>>('drafts')

function store(visit: number | undefined, content?: unknown) {
  if (visit === undefined) return
  // Absent contents don't reach the store.
  const all = { ...drafts.get(), [visit]: content }
  drafts.set(Object.values(all).some(Boolean) ? all : undefined)
}

/** `read` answers what must not get lost, or nothing while there is nothing yet. */
export function useDraft<Content>(read: () => Content | undefined) {
  let visit: number | undefined
  let done = false

  useEntry({
    enter: () => (visit = currentVisit()),
    leave: () => visitGoesOn(visit) || store(visit),
  })
  watch(
    () => JSON.stringify(read()),
    (text) => done || store(visit, text && JSON.parse(text)),
  )

  return {
    /** What an earlier life of the screen left, if this is the same visit. */
    take({ from, stepBack }: Entry): Content | undefined {
      // Opened anew: the number of a visit that has ended can be given again.
      if (!stepBack && from !== '/') return store(currentVisit()) as undefined
      return drafts.get()?.[currentVisit()!] as Content | undefined
    },
    /** The form was saved, so nothing is left to lose. */
    drop() {
      done = true
      store(visit)
    },
  }
}
