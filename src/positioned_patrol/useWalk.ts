// The walk along a patrol's route: each position registers the points that it reaches and draws the track. All
// of it goes through a queue on the phone, so that neither a cellar nor a reload loses anything.
import type { Id } from '@/common/store'
import { computed, onScopeDispose, ref, watch } from 'vue'
import { inTime } from '@/common/asking/inTime'
import { enqueue, giveUp, replay, useRefusals, useTaken, waitingIn } from '@/common/asking/outbox'
import { waitFor } from '@/common/asking/waitFor'
import { back, subjectOfVisit } from '@/common/moving/navigation'
import { useTimers } from '@/common/moving/useTimers'
import { usePositionFeed } from '@/common/places/usePositionFeed'
import { confirm, notice, say } from '@/common/showing/notices'
import { dateFormat, readDate } from '@/common/words/dates'
import { formatJwd, type Point } from '@/platform/map'
import { endsWithout, isTyping, keptNotes, keptPositions, lastFix, loadedPatrol } from './kept'
import { isReached, judge, sameId } from './stops'
import type { Patrol } from './usePatrol'

export type Walk = ReturnType<typeof useWalk>

export function useWalk(of: Patrol) {
  const { record, title, patrol, points } = of

  const kept = computed(() =>
    waitingIn(keptPositions).filter(({ entry }) => sameId(entry.record, record)),
  )
  /** The points among them as a text, which only changes when they do: the map is drawn from them. */
  const unsent = computed(() => {
    const reached = kept.value.filter(({ entry, refused }) => entry.reached && !refused)
    return JSON.stringify(reached.map(({ entry }) => String(entry.point)))
  })
  const stops = computed(() => {
    const ids: string[] = JSON.parse(unsent.value)
    return points.value.map((point) => ({
      ...point,
      unsent: !isReached(point) && ids.includes(String(point.dataid)),
    }))
  })
  const open = computed(() => stops.value.filter((stop) => !isReached(stop) && !stop.unsent))
  /** The last points wait for a network, and nothing more belongs to the patrol. */
  const ending = computed(() => !open.value.length && unsent.value !== '[]')
  const refusals = computed(() => kept.value.filter(({ refused }) => refused).length)

  // --- On the way ---

  /** A phone that slept past midnight, or began the page anew, must not add the next morning to it. */
  const lastMoment = subjectOfVisit(() => dateFormat(new Date(), 'yyyy-MM-dd 23:59:30'))
  const isOver = () => dateFormat(new Date(), 'yyyy-MM-dd HH:mm:ss') > lastMoment

  let number = -1
  /** From when to when there was no position. */
  const gap = ref('')

  function noteGap() {
    const [last, time] = [lastFix.get(), Date.now()]
    if (
      last &&
      sameId(last.record, record) &&
      time - last.time > Math.max(60_000, 3 * period.value)
    )
      gap.value = `${dateFormat(last.time, 'HH:mm')}-${dateFormat(time, 'HH:mm')}`
    lastFix.set({ record, time })
  }

  /** When a point that was refused was tried again last. */
  let retried = 0

  /** While the user ends the patrol, nothing is added to it: it would come too late. */
  let held: Point[] | undefined
  async function pausedFor(act: () => Promise<unknown>) {
    held = []
    try {
      await act()
    } finally {
      goOn()
    }
  }

  /** The patrol may go on all the same. */
  function goOn() {
    const missed = held ?? []
    held = undefined
    missed.forEach(onFix)
  }

  function onFix(at: Point) {
    if (!patrol.value || ended.value || isOver()) return
    noteGap()
    if (held) return void held.push(at)
    number++
    const { reached, inTrack, point } = judge(patrol.value, at, number)
    const time = Date.now()
    const position = { record, jwd: formatJwd(at), time }
    const waits = kept.value.filter(({ entry }) => entry.reached)
    const news = reached.filter(({ dataid }) => !waits.some(({ entry }) => entry.point === dataid))
    for (const { dataid, address } of news) {
      const entry = { ...position, point: dataid, reached: true, last: open.value.length === 1 }
      void enqueue(keptPositions, entry, `${title}的点位：${address}`)
    }
    if (inTrack && !ending.value) {
      const entry = { ...position, point, reached: false, last: false }
      void enqueue(keptPositions, entry, `${title}的轨迹`)
    }
    const again = !!refusals.value && reached.length > news.length && time - retried > 30_000
    if (again) retried = time
    if (news.length || inTrack || again) void replay(again, keptPositions)
  }

  const feed = usePositionFeed({ manual: true, awake: true, insist: true, onFix })

  // --- Its end ---

  const ended = ref(false)
  /** Nobody needs to be asked any more whether to end it. */
  const decided = new AbortController()
  onScopeDispose(() => decided.abort())

  /** Who looks at the patrol of another unit has not walked it. */
  const over = '本次巡查已结束'
  async function close(message = of.unit ? over : '您已完成本次点位巡查!') {
    // What the backend doesn't have of the track by now belongs to no patrol.
    kept.value.forEach(giveUp)
    if (ended.value) return
    ended.value = true
    // Another one may have begun since.
    for (const key of [loadedPatrol, lastFix])
      if (sameId(key.get()?.record ?? '', record)) key.drop()
    // Whoever has left is led nowhere.
    if (decided.signal.aborted) return
    decided.abort()
    await say(message)
    back(2)
  }

  const sendAll = () => Promise.all([replay(false, keptNotes), replay(false, keptPositions)])

  /** Before the patrol is ended, brings what still belongs to it; answers whether it can be. */
  async function deliver() {
    const ofPatrol = () =>
      [...waitingIn(keptNotes), ...waitingIn(keptPositions)].filter(
        ({ entry, refused }) => sameId(entry.record, record) && !refused,
      ).length
    const send = () => waitFor(inTime(sendAll()), '正在上传...')
    if (ofPatrol()) await send()
    if (ended.value) return false
    const left = ofPatrol()
    const missing = [
      ...(open.value.length ? [`还有${open.value.length}个点位没有到达。`] : []),
      ...(left ? [`还有${left}条没有上传，结束后不能再上传。`] : []),
      ...(isTyping(record) ? ['输入的内容还没有发送。'] : []),
    ]
    if (!missing.length) return true
    // Whoever forgets the question and walks on still reaches points.
    goOn()
    const question = { message: missing.join('\n'), yes: '仍要结束' }
    const sure = await confirm(question, decided.signal)
    held = []
    if (sure && ofPatrol()) {
      endsWithout.add(record)
      await send()
      endsWithout.delete(record)
    }
    return sure && !ended.value
  }

  function register(id: Id) {
    const addtime = dateFormat(new Date(), 'HH:mm')
    of.change({
      isEnd: points.value.map((one) => (sameId(one.dataid, id) ? { ...one, addtime } : one)),
    })
  }

  /** Points after which it was asked how far the others are: they walk too, and may have been here before. */
  const asked = new Set<Id>()
  useTaken(keptPositions, ({ record: walked, point, reached }, reply) => {
    if (!sameId(walked, record) || !patrol.value) return
    if (reply?.code === 200) {
      if (reached) register(point)
      return close()
    }
    // Without an answer: an earlier one got lost, and the point is registered.
    if (reply ? reply.code === 201 && point !== '' : reached) register(point)
    if (!reached || asked.has(point)) return of.renew()
    asked.add(point)
    void of.refresh()
  })

  /** Nothing is open any more, or the backend takes no more: is that the end? */
  const whole = computed(() => !!points.value.length && points.value.every(isReached))
  async function lookForEnd() {
    if (ended.value || (!whole.value && !refusals.value) || !(await of.hasEnded())) return
    void close(whole.value ? undefined : over)
  }
  watch([whole, refusals], lookForEnd)
  // Of the end the user hears once.
  useRefusals(keptPositions, lookForEnd)

  // --- The tick ---

  const now = ref(Date.now())
  const timers = useTimers()
  const period = computed(() =>
    ended.value ? 0 : (patrol.value?.spotInspectionRecordSix[0]?.RunSecond ?? 0),
  )
  watch([period, ending], () => {
    feed.stop()
    timers.stop()
    if (!(period.value > 0)) return
    if (!ending.value) feed.start(period.value)
    timers.every(period.value, () => {
      now.value = Date.now()
      if (ending.value) void sendAll()
      if (!isOver()) return
      void notice('当天已结束，巡查不再记录')
      back(2)
    })
  })

  /** The last point waits for what is typed; looked at with every tick. */
  const typing = computed(() => now.value > 0 && ending.value && isTyping(record))

  /** When the patrol begins, if that is still to come: no point counts before. */
  const begins = computed(() => {
    const time = patrol.value?.spotInspectionRecordTime.BeginDateTime ?? ''
    return readDate(time).getTime() > now.value + 60_000 ? dateFormat(time, 'HH:mm') : ''
  })

  return { feed, stops, open, kept, ending, typing, gap, now, begins, pausedFor, deliver, close }
}
