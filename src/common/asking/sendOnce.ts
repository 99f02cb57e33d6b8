// Sends what would be stored twice if it went out again: an answer gets lost, or the page ends while the backend
// is still at work. Whoever saves says how to look for what has arrived; the mark of a try lives with the draft.
import { thisStay } from '../moving/stay'
import { confirm } from '../showing/notices'
import { lastFailure } from './ask'
import { inTime } from './inTime'
import type { Known } from './newSince'
import { cover } from './waitFor'

/** It went out, and nobody has heard what became of it. */
export interface Try {
  /** Since when the backend may be at work on it; nothing where that has surely ended. */
  begun?: number
  known?: Known
  content?: string
}

/** What is sent, or whatever is kept with it: a phone can die before the answer comes. */
export interface Sending {
  tried?: Try
}

export interface Search<Found> {
  /**
   * Whether an earlier try has arrived; nothing where nobody can tell. 'replaced': it has, and a further save takes
   * its place.
   */
  arrived?: (known?: Known) => Promise<Found | 'replaced' | false | undefined>
  /** For records without a mark of their own: those that there are before the first try, for `newSince`. */
  known?: () => Promise<Known | undefined>
  /** All that is sent: once it was changed, what has arrived is something else, and only the user can decide. */
  content?: string
  /** Nobody is there to be asked: it waits as long as an earlier one may be under way. */
  waits?: boolean
}

/** No gateway waits longer for the backend behind it. */
const longest = 60_000
function isUnderWay({ begun = 0 }: Try) {
  const age = Date.now() - begun
  // The clock may have been set back since.
  return age >= 0 && age < longest
}

/** A phone that changes its network ends a request that has just gone out, and the backend goes on with it. */
const atOnce = 500

/** When the page was left last: it still hears that its requests have failed, which tells nothing of them. */
let left = -Infinity
globalThis.addEventListener?.('beforeunload', () => (left = performance.now()))

/** Answers what `send` does, or what `arrived` has found; nothing where it was not accepted or has to wait. */
export async function sendOnce<Sent>(
  sending: Sending,
  send: () => Promise<Sent | undefined>,
  { arrived, known, content, waits = false }: Search<Sent>,
): Promise<Sent | undefined> {
  /** What can't be told, or not soon, is not known: no record waits for that. */
  async function look<Result>(work: Promise<Result>, within?: number) {
    const done = waits ? undefined : cover()
    return inTime(work, within)
      .catch(() => undefined)
      .finally(done)
  }

  const stillHere = thisStay()
  const before = sending.tried
  if (before) {
    const found = arrived && (await look(arrived(before.known), 20_000))
    const changed = before.content !== content
    if (found && found !== 'replaced' && !changed) {
      sending.tried = undefined
      return found
    }
    const underWay = !found && isUnderWay(before)
    if (waits && underWay) return
    const another = changed && (found ? found !== 'replaced' : before.begun !== undefined)
    if (!waits && (underWay || another || found === undefined)) {
      stillHere()
      const message = '上次提交没有收到答复，可能已经送达。确定再次提交？'
      if (!(await confirm({ message, yes: '再次提交' }))) return
    }
  }

  const there = before ? before.known : known && (await look(known()))
  // Without a network nothing goes out.
  if (navigator.onLine) sending.tried = { begun: Date.now(), known: there, content }
  const [failure, begun] = [lastFailure, performance.now()]
  const sent = await send()
  // Without a connection a request fails at once; one that lasts has reached somebody.
  const hasEnded = () =>
    left < begun && (lastFailure!.kind === 'status' || performance.now() - begun < atOnce)
  if (sent) sending.tried = undefined
  // This one was refused. An earlier one may still have arrived.
  else if (lastFailure === failure) sending.tried = before
  else if (sending.tried && hasEnded()) sending.tried = { ...before, known: there, content }
  return sent
}
