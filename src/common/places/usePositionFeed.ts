// Where the user is, again and again while a screen is open; asks to switch location on when it is off.
import { onScopeDispose, ref, shallowRef, type Ref, type ShallowRef } from 'vue'
import { host } from '@/platform/host'
import type { Position } from '@/platform/host/position'
import { cover } from '../asking/waitFor'
import { useEntry } from '../moving/navigation'
import { thisStay, thisVisit } from '../moving/stay'
import { useTimers } from '../moving/useTimers'
import { notice } from '../showing/notices'
import { askForLocation } from './askForLocation'

export interface PositionFeed {
  /** The last position; nothing before the first fix. */
  position: Readonly<ShallowRef<Position | undefined>>
  /** The phone may not tell where it is; the user has been asked to change that. */
  off: Readonly<Ref<boolean>>
  /** Begins anew. A screen's arrival does that unless the feed is `manual`. */
  start(period?: number): void
  stop(): void
  /**
   * The position as soon as there is one; nothing when none came in time or location is off.
   * Leaving the screen drops the question. `text` covers the screen until the answer.
   */
  fix(within?: number, text?: string): Promise<Position | undefined>
}

/** What a phone needs to find out where it is after a rest. */
const warmUp = 10_000

export function usePositionFeed({
  period = 1000,
  manual = false,
  insist = false,
  awake = false,
  prompt,
  onFix,
}: {
  /** Milliseconds from one `onFix` to the next, also while the user stands still. */
  period?: number
  /** The screen starts it: when its record has come, say. */
  manual?: boolean
  /** Asks again and again while location is off; else the next arrival or `start` does. */
  insist?: boolean
  /** For walks: the screen stays on while positions are wanted. */
  awake?: boolean
  prompt?: string
  onFix?: (position: Position) => void
} = {}): PositionFeed {
  const position = shallowRef<Position>()
  const off = ref(false)
  const timers = useTimers()
  const questions = new Set<(answer?: Position) => void>()
  let latest: Position | undefined
  let endWatch: (() => void) | undefined
  let letSleep: (() => void) | undefined
  let pace = period
  let left = false
  /** Whoever has said no comes back to a kept screen without another question. */
  let asked = false

  function tick() {
    if (!latest) return
    position.value = latest
    questions.forEach((answer) => answer(latest))
    onFix?.(latest)
    if (pace > 2 * warmUp) rest()
  }

  function listen() {
    endWatch = host.watchPosition((found, refused) => {
      latest = found
      if (refused) void askToSwitchOn()
      else if (!position.value) tick()
    })
  }

  /** Between two positions that lie far apart nothing drains the battery. */
  function rest() {
    if (!endWatch) return
    endWatch()
    endWatch = latest = undefined
    timers.after(pace - warmUp, listen)
  }

  function start(every = pace) {
    stop()
    pace = every
    off.value = false
    position.value = undefined
    listen()
    timers.every(every, tick)
    if (awake) letSleep = host.keepAwake()
  }

  function stop() {
    endWatch?.()
    letSleep?.()
    endWatch = letSleep = undefined
    latest = undefined
    timers.stop()
  }

  async function askToSwitchOn() {
    stop()
    off.value = true
    questions.forEach((answer) => answer())
    if (asked && !insist) return
    asked = true
    await askForLocation(prompt)
    if (insist && !left) timers.after(pace, () => start())
  }

  function enter() {
    left = false
    if (!manual) start()
  }

  function leave() {
    left = true
    stop()
    questions.forEach((answer) => answer())
  }

  useEntry({ enter, leave })
  onScopeDispose(leave)

  return {
    position,
    off,
    start(every) {
      asked = false
      start(every)
    },
    stop,
    async fix(within = 10_000, text) {
      if (position.value || off.value) return position.value
      const arrive = text === undefined ? thisVisit() : thisStay()
      const done = text === undefined ? undefined : cover(text)
      const found = await new Promise<Position | undefined>((resolve) => {
        const answer = (found?: Position) => {
          clearTimeout(timer)
          questions.delete(answer)
          resolve(found)
        }
        const timer = setTimeout(answer, within)
        questions.add(answer)
      })
      done?.()
      await arrive()
      return found
    },
  }
}

/**
 * Where the user stands, for what can't be done without: nothing when they have been told that nobody
 * knows. `within` is how long they wait for it.
 */
export async function placeNow(feed: PositionFeed, within = 0): Promise<Position | undefined> {
  // Whoever has switched location on meanwhile needn't open the screen again.
  if (feed.off.value) feed.start()
  const here = await feed.fix(within, within ? '正在获取定位...' : undefined)
  if (!here && !feed.off.value) void notice('没有获取到定位，请稍等')
  return here
}
