// Sends what would be stored twice if it went out again. It goes out at once; only where its answer gets lost, or the
// page ends while the backend is at work, the client looks for it: for a moment by itself, and before the next try.
import { Failure } from '@/platform/transfer'
import { thisStay, thisVisit } from '../moving/stay'
import { confirm, notice } from '../showing/notices'
import { inTime } from './inTime'
import type { Known } from './newSince'
import { Lost, type Fate } from './submit'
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
  /** Where an earlier record may read the same: those that there were before, as far as that is known by now. */
  known?: () => Known | undefined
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

/** Until when tries of this page may arrive, by the `until` that they went out with: a draft knows no other. */
const tries = new Map<number, number>()
export const isUnderWay = ({ until }: Try) => Date.now() < Math.max(until, tries.get(until) ?? 0)
export const mayArrive = () => [...tries.values()].some((until) => Date.now() < until)

/**
 * Answers whether there was no network from now until it is asked: then nothing has gone out. The phone is late to
 * say that there is one.
 */
export function isOffline() {
  const before = !navigator.onLine
  return () => before && !navigator.onLine
}

/** Answers 'unreached' where the connection broke, and nothing where the backend doesn't tell, or not in time. */
export const look = <Found>(search: () => Promise<Found>) =>
  inTime<Found | 'unreached' | undefined>(
    search().catch((cause) =>
      cause instanceof Failure && cause.kind === 'network' ? 'unreached' : undefined,
    ),
    20 * second,
  )

const isFound = <Found>(answer: Told<Found> | 'unreached'): answer is Found =>
  !!answer && answer !== 'replaced' && answer !== 'unreached'

/** Looks for a try, and again while it may still come in a moment; at most until then. */
export async function seek<Found>(
  tried: Try,
  { arrived, known }: Search<never, Found>,
  end = tried.until > Date.now() + moment ? 0 : tried.until,
) {
  for (;;) {
    const found = await look(async () => arrived?.(tried.sent as never, tried.known))
    // It may be an older one that reads the same.
    if (isFound(found) && known && !tried.known) return
    if (found !== false || Date.now() >= end) return found
    await pause(1)
  }
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** For a form that is back from a draft: the record where it has arrived just as it is. Then the user is told. */
export async function foundAgain<What, Found>(
  { tried }: Sending,
  what: What,
  search: Search<What, Found>,
  tell: (found: Found) => unknown = () => notice('上次提交的内容已经保存'),
) {
  if (!tried) return
  tried.left = true
  if (!isSame(tried.sent, what)) return
  const stillThere = thisVisit()
  // A look may take three answers, one after the other.
  const found = await inTime(seek(tried, search, 0), 12 * second).finally(cover())
  await stillThere()
  if (!isFound(found)) return
  await search.found?.(found, false)
  void tell(found)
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
  const before = sending.tried
  const same = !!before && isSame(before.sent, what)
  let [agreed, further] = [false, false]
  if (before) {
    const stillHere = thisStay()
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
      agreed = true
      // What was written over the one in doubt must not take its place.
      further = stored || (!!before.left && !same)
    }
  }

  // What is typed from here on is none of it.
  const sent = JSON.parse(JSON.stringify(what)) as What
  // What was there before, the earlier one may have joined since.
  const known = same ? before!.known : agreed ? undefined : search.known?.()
  const { until } = (sending.tried = { sent, known, until: untilEnded() })
  const offline = isOffline()
  tries.set(until, Infinity)
  let fate: Fate<Taken> | undefined
  try {
    fate = await send(further)
  } finally {
    tries.set(until, fate instanceof Lost ? untilEnded(fate.slow) : 0)
  }
  // That is no proof that an earlier try did not arrive.
  if (fate === 'refused') return void (sending.tried = before)
  if (!(fate instanceof Lost)) {
    sending.tried = undefined
    return fate
  }
  if (offline()) sending.tried = before
  else if (search.arrived) {
    const lost = (sending.tried = { sent, known, until: untilEnded(fate.slow) })
    // A phone that changes its network needs a moment.
    const looks = pause(1).then(() => seek(lost, search, Date.now() + 4 * second))
    const found = await inTime(looks, 5 * second).finally(coverSave('正在确认是否已经送达...'))
    if (isFound(found)) {
      tries.delete(until)
      await search.found?.(found, false)
      sending.tried = undefined
      return found
    }
  }
  fate.tell()
}
