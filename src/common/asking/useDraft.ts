// Keeps what a form holds until it was saved: a phone that runs short of memory ends the page behind
// its camera, and a screen that is not kept alive is built anew when the user steps back to it.
import { watch } from 'vue'
import { edition } from '../edition'
import * as keys from '../keys'
import { currentVisit, useEntry, visitGoesOn, type Entry } from '../moving/navigation'
import { launch } from '../store'
import { user } from '../user'

const ofVisits: typeof keys.drafts = launch.json('drafts')

const month = 30 * 24 * 3600_000

function store(drafts: typeof keys.drafts, name: string, content?: unknown) {
  const now = Date.now()
  const others = Object.entries(drafts.get() ?? {}).filter(
    ([other, { time }]) => other !== name && time > now - month,
  )
  const all = content ? [...others, [name, { content, time: now }]] : others
  drafts.set(all.length ? Object.fromEntries(all) : undefined)
}

/**
 * `read` answers what must not get lost, or nothing while there is nothing yet. The draft ends with
 * the visit, unless `record` names what is written: then it waits for the next time that this user
 * opens it, even if the phone was switched off.
 */
export function useDraft<Content>(read: () => Content | undefined, record?: string) {
  const drafts = record ? keys.drafts : ofVisits
  let visit: number | undefined
  /** What happens to the form while the user is elsewhere is not their doing. */
  let away = true
  let done = false
  const name = () => (record ? `${edition.number} ${user.id} ${record}` : String(visit))

  useEntry({
    enter() {
      visit = currentVisit()
      away = false
    },
    leave() {
      away = true
      if (!record && !visitGoesOn(visit)) store(drafts, name())
    },
  })
  watch(
    () => JSON.stringify(read()),
    (text) => {
      if (!done && !away) store(drafts, name(), text && JSON.parse(text))
    },
  )

  return {
    /** What an earlier life of the screen left. */
    take({ from, stepBack }: Entry): Content | undefined {
      visit = currentVisit()
      // Opened anew: the number of a visit that has ended can be given again.
      if (!record && !stepBack && from !== '/') store(drafts, name())
      return drafts.get()?.[name()]?.content as Content | undefined
    },
    /** The form was saved, so nothing is left to lose. */
    drop() {
      done = true
      store(drafts, name())
    },
  }
}

/** A draft that no form holds: something that goes on over several screens. */
export function sharedDraft<Content>(record: string) {
  const name = () => `${edition.number} ${user.id} ${record}`
  return {
    get: () => keys.drafts.get()?.[name()]?.content as Content | undefined,
    set: (content?: Content) => store(keys.drafts, name(), content),
  }
}
