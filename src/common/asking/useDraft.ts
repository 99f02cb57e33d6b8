// Keeps what a form holds until it was saved: a phone that runs short of memory ends the page behind
// its camera, and a screen that is not kept alive is built anew when the user steps back to it.
import { watch } from 'vue'
import { edition } from '../edition'
import * as keys from '../keys'
import { currentVisit, useEntry, visitGoesOn } from '../moving/navigation'
import { filesLast } from '../recording/keptFiles'
import { launch } from '../store'
import { user } from '../user'
import type { Sending, Try } from './sendOnce'

const ofVisits: typeof keys.drafts = launch.json('drafts')

/** More than anybody leaves unfinished. The oldest go first: no clock tells when, since it may be wrong. */
const most = 100

function store(drafts: typeof keys.drafts, name: string, content?: unknown) {
  const others = Object.entries(drafts.get() ?? {}).filter(([other]) => other !== name)
  const all = content ? [...others, [name, { content }]] : others
  drafts.set(all.length ? Object.fromEntries(all.slice(-most)) : undefined)
}

/** Drafts whose forms are on their way to the backend. */
const onTheirWay = new Set<string>()

/** The draft of a record that was written last; a new one while the only one is on its way. */
function draftOf(record: string) {
  const names = Object.keys(keys.drafts.get() ?? {}).filter((name) => name.split('#')[0] === record)
  const last = names.filter((name) => !onTheirWay.has(name)).at(-1)
  return last ?? (onTheirWay.has(record) ? `${record}#${Date.now()}` : record)
}

/**
 * `read` answers what must not get lost, or nothing while there is nothing yet. The draft ends with
 * the visit, unless `record` names what is written: then it waits for the next time that this user
 * opens it, even if the phone was switched off. One that ends when the form is `left` waits only if the
 * user could not choose to leave, or if the form was on its way and not accepted.
 */
export function useDraft<Content>(
  read: () => Content | undefined,
  record?: string,
  ends: 'saved' | 'left' = record ? 'saved' : 'left',
) {
  const drafts = record ? keys.drafts : ofVisits
  /** Whoever signs in before a late reply comes has drafts of their own. */
  const owner = `${edition.number} ${user.id}`
  let mine = `${owner} ${record}`
  let name = mine
  let visit: number | undefined
  /** What happens to the form while the user is elsewhere is not their doing. */
  let away = true
  /** What this form has read or written last, as JSON. */
  let written: string | undefined
  /** The draft that was sent: when that is accepted, a kept form may have begun another one. */
  let sent: string | undefined

  function arrive() {
    visit = currentVisit()
    if (!record) name = String(visit)
  }
  useEntry({
    enter() {
      arrive()
      away = false
    },
    leave({ below }) {
      away = !below
      if (ends === 'left' && !visitGoesOn(visit) && !onTheirWay.has(name)) store(drafts, name)
    },
  })
  watch(
    () => JSON.stringify(read()),
    (text) => {
      if (away) return
      written = text
      store(drafts, name, text && JSON.parse(text))
    },
  )

  return {
    /** What an earlier life of the screen left, unless it has lost its sense since. */
    take(holds?: (content: Content) => boolean): Content | undefined {
      arrive()
      if (record) name = draftOf(mine)
      const content = drafts.get()?.[name]?.content as Content | undefined
      written = content && JSON.stringify(content)
      if (!content || !holds || holds(content)) return content
      store(drafts, name)
    },
    /** Whether the draft and its files are still there after a restart. */
    lasts: async () =>
      (await drafts.lasts()) && filesLast(JSON.stringify(drafts.get()?.[name] ?? '')),
    /** The form is on its way: who opens another one meanwhile begins anew. */
    async sending<Result>(work: Promise<Result>): Promise<Result> {
      const going = (sent = name)
      onTheirWay.add(going)
      try {
        return await work
      } finally {
        onTheirWay.delete(going)
      }
    },
    /**
     * The form was saved. What a later visit has written in its place stays. A new record goes on under
     * the name that it has got.
     */
    drop(record?: string) {
      if (sent !== undefined && sent !== name) return store(drafts, sent)
      if (JSON.stringify(drafts.get()?.[name]?.content) === written) store(drafts, name)
      if (record) name = mine = `${owner} ${record}`
    },
  }
}

/** A draft that no form holds: something that goes on over several screens, or that waits for a form. */
export function sharedDraft<Content>(record: string, of?: { edition: number; userId: string }) {
  const name = () => `${of?.edition ?? edition.number} ${of?.userId ?? user.id} ${record}`
  return {
    get: () => keys.drafts.get()?.[name()]?.content as Content | undefined,
    set: (content?: Content) => store(keys.drafts, name(), content),
  }
}

/** The mark of a save whose form keeps nothing else, or not all that it sends. */
export function triesOf(record: string): Sending {
  const mark = sharedDraft<Try>(`sent ${record}`)
  return {
    get tried() {
      return mark.get()
    },
    set tried(tried) {
      mark.set(tried)
    },
  }
}
