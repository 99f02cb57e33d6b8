// Sends what would be stored twice if it went out again. Where its answer gets lost, or the page ends while the
// backend is at work, the client looks for it: by itself, and before the next try.
import { Failure } from '@/platform/transfer'
import { thisStay, thisVisit } from '../moving/stay'
import { confirm, notice } from '../showing/notices'
import { Lost, type Fate } from './submit'
import { inTime, reach } from './inTime'
import type { Known } from './newSince'
import { cover, coverSave } from './waitFor'

/** It went out, and nobody has heard what became of it. */
export interface Try {
  /** What it was: by the next try it may be changed. */
  sent?: unknown
  /** The records that there were before, for `newSince`. */
  known?: Known
  /** By then the backend has surely ended its work on it. */
  until: number
  /** The form was left since, and may be about something else by now. */
  left?: boolean
}

/** What is sent, or whatever is kept with it: a phone can die before the answer comes. */
export interface Sending {
  tried?: Try
}

/** Nothing where nobody can tell; 'replaced' where a further one takes its place, and does no harm. */
type Told<Found> = Found | 'replaced' | false | null | undefined

export interface Search<What, Found> {
  /** Whether what was sent has arrived. */
  arrived?: (sent: What, known?: Known) => Promise<Told<Found>>
  /** For records without a mark of their own: those that there are before the first try. */
  known?: () => Promise<Known | undefined>
  /**
   * From here on a save changes the record that was found, or replaces it: otherwise a change needs a further one.
   * `changed`: such a save follows, unless this answers false; then the user has been told.
   */
  found?: (found: Found, changed: boolean) => unknown
}

const second = 1000
const pause = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * second))

/** A backend goes on for a moment after the connection broke, and longer behind a gateway that gave up first. */
const moment = 15 * second
export const untilEnded = (behindGateway?: boolean) =>
  Date.now() + (behindGateway ? 60 * second : moment)

/** Tries of this page, by their `until`: who opens the form again knows no more than when it went out. */
const running = new Set<number>()
export const isUnderWay = ({ until }: Try) => running.has(until) || Date.now() < until

/**
 * Answers whether there was no network from now until it is asked: then nothing has gone out. The phone is late to
 * say that there is one.
 */
export function isOffline() {
  const before = !navigator.onLine
  return () => before && !navigator.onLine
}

/** Answers 'unreached' where nobody is there to tell, and nothing where the backend doesn't. */
export const look = <Found>(search: () => Promise<Found>, within?: number) =>
  reach<Found | undefined>(
    (broken) =>
      search().catch((cause) => void (cause instanceof Failure && !cause.status && broken())),
    within,
  )

/** The same for a try, as often as it may still come in a moment. */
export async function seek<Found>(tried: Try, { arrived, known }: Search<never, Found>) {
  const search = async () => arrived?.(tried.sent as never, tried.known)
  let found = await look(search, 20 * second)
  const soon = () => Date.now() < tried.until && tried.until <= Date.now() + moment
  while (found === false && soon()) {
    await pause(3)
    found = await look(search)
  }
  // What is new can't be told where nobody said what there was.
  return found === false && known && !tried.known ? undefined : found
}

const isFound = <Found>(answer: Told<Found> | 'unreached'): answer is Found =>
  !!answer && answer !== 'replaced' && answer !== 'unreached'

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** For a form that is back from a draft: whether it has arrived just as it is. Then the user is told. */
export async function hasArrived<What>(
  { tried }: Sending,
  what: What,
  { arrived }: Search<What, unknown>,
) {
  if (!tried || !arrived) return false
  tried.left = true
  if (!isSame(tried.sent, what)) return false
  const stillThere = thisVisit()
  const found = isFound(await look(() => arrived(what, tried.known)).finally(cover()))
  await stillThere()
  if (found) void notice('上次提交的内容已经保存')
  return found
}

/**
 * Sends `what`, unless it has arrived by an earlier try. Answers what `send` does, or what `arrived` has found;
 * nothing where it was refused or got lost: then the user has been told.
 */
export async function sendOnce<What, Taken extends object | number | true, Found = Taken>(
  sending: Sending,
  what: What,
  /** `further`: beside one that has arrived, or may have, as the user wants it. */
  send: (further: boolean) => Promise<Fate<Taken>>,
  search: Search<What, Found> = {},
): Promise<Taken | Found | undefined> {
  const stillHere = thisStay()
  const before = sending.tried
  const same = isSame(before?.sent, what)
  let further = false
  if (before) {
    const found = await seek(before, search).finally(coverSave())
    if (found === 'unreached') return void notice('网络异常!')
    const stored = isFound(found)
    const changes = stored && !!search.found && (same || !before.left)
    if (changes && (await search.found!(found, !same)) === false) return
    if (stored && same) {
      sending.tried = undefined
      return found
    }
    if (found === false ? isUnderWay(before) : stored ? !changes : !found) {
      stillHere()
      const message = stored
        ? '上次提交的内容已经保存。确定把修改后的内容再提交一次？'
        : '上次提交没有收到答复，可能已经送达。确定再次提交？'
      if (!(await confirm({ message, yes: '再次提交' }))) return
      // What was written over the one in doubt must not take its place.
      further = stored || (!!before.left && !same)
    }
  }

  const repeats = same && !before!.left
  const knownNow = () => inTime(search.known!().catch(() => undefined)).finally(coverSave())
  const known = repeats ? before!.known : search.known && (await knownNow())
  // What is typed from here on is none of it.
  const sent = JSON.parse(JSON.stringify(what)) as What

  const { until } = (sending.tried = { sent, known, until: untilEnded() })
  const offline = isOffline()
  running.add(until)
  let fate: Fate<Taken> | undefined
  try {
    fate = await send(further)
  } finally {
    const mayGoOn = fate instanceof Lost ? untilEnded(fate.slow) - Date.now() : 0
    setTimeout(() => running.delete(until), mayGoOn)
  }
  // That is no proof that an earlier try did not arrive.
  if (fate === 'refused') return void (sending.tried = before)
  if (!(fate instanceof Lost)) {
    sending.tried = undefined
    return fate
  }
  if (offline()) sending.tried = before
  else if (search.arrived) {
    const lost = (sending.tried = { sent, known, until: untilEnded() })
    const done = coverSave('正在确认是否已经送达...')
    // A phone that changes its network needs a moment.
    const found = await pause(1)
      .then(() => seek(lost, search))
      .finally(done)
    if (found === false && fate.slow) sending.tried = { ...lost, until: untilEnded(true) }
    else if (found === false || isFound(found)) sending.tried = undefined
    if (isFound(found)) {
      await search.found?.(found, false)
      return found
    }
  }
  fate.tell()
}
