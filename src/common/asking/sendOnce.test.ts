/*
 * Runs `sendOnce` through the real `submit`, with only `exchange` replaced by scripted replies and
 * the clock faked. A `Sending` object carries the doubt from one save to the next, so the tests
 * save twice with the same object, or with a clone that stands for a draft. The `Search` given
 * along decides what the client finds when it looks for a lost try. What counts is whether the
 * save ended well, what the user was told and how often a request went out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { exchange, Failure } from '@/platform/transfer'
import { shown } from '../showing/notices'
import { submit } from './submit'
import { sendOnce, type Search, type Sending } from './sendOnce'
import { leftSaves } from './waitFor'

vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  exchange: vi.fn(),
}))

beforeEach(() => {
  vi.useFakeTimers()
  // With the phone online, `isOffline` can't take a failed try for one that never left, so the try
  // stays in `sending.tried`.
  vi.stubGlobal('navigator', { onLine: true })
  vi.mocked(exchange).mockReset()
})
afterEach(() => void vi.useRealTimers())

type Looks = Search<string, object>
type Reply = () => Promise<never>
const answers = (text: string) => (() => Promise.resolve(text)) as Reply
const accepts = answers('{"code":200}')
const refuses = answers('{"code":500,"msg":"不行"}')
const fails =
  (kind: Failure['kind'], status = 0): Reply =>
  () =>
    Promise.reject(new Failure(kind, '没有收到', status))
const breaks = fails('network')

function send(sending: Sending, what: string, reply: Reply, search: Looks) {
  // The reset also clears the recorded calls, so `save` counts the requests of its own save alone.
  vi.mocked(exchange).mockReset().mockImplementation(reply)
  return sendOnce(sending, what, () => submit('/save', { root: '', wait: false }), search)
}

/** Saves once: what the user hears of it, and how often it went out. */
async function save(sending: Sending, what: string, reply: Reply, search: Looks) {
  shown.notices.length = 0
  let question: string | undefined
  const saved = send(sending, what, reply, search)
  // A save that was refused or lost answers undefined, so a mark of its own tells that it still
  // runs.
  let ended: object | undefined | 'runs' = 'runs'
  void saved.then((answer) => (ended = answer))
  for (let second = 0; second < 60 && ended === 'runs'; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    question ??= shown.dialog.value?.message
    // The question is declined, so a save that has to ask ends with `saved: false` and nothing
    // sent.
    shown.dialog.value?.answer(false)
  }
  const told = shown.notices.map(({ text }) => text)
  const sent = vi.mocked(exchange).mock.calls.length
  return { saved: !!ended, told: question ?? told[0], sent }
}

/** The record is there from the look of this number on. */
const thereFrom = (first: number): Looks => {
  let looks = 0
  // The false before that number matters: `seek` looks again after false, but stops at undefined,
  // which means that nobody can tell. With `thereFrom(4)` the looks come about 1, 2, 3 and 4
  // seconds after the break, and the fourth finds the record before the limit of 5.
  return { arrived: async () => ++looks >= first && {} }
}
const unreached: Looks = { arrived: () => Promise.reject(new Failure('network', '')) }
const unknown: Looks = { arrived: async () => undefined }
const doubt = '上次提交没有收到答复，可能已经送达。确定再次提交？'

// Each row holds the reply to the first save, the search for both saves, and what is expected of
// each save; keys left out of an expectation are not checked.
test.each<[string, Reply, Looks, object, object]>([
  ['it has arrived', breaks, thereFrom(1), { saved: true, sent: 1 }, { saved: true, sent: 1 }],
  [
    'the backend is still at work',
    breaks,
    thereFrom(4),
    { saved: true, sent: 1 },
    { saved: true, sent: 1 },
  ],
  [
    'it has not',
    breaks,
    thereFrom(99),
    { saved: false, told: '没有收到' },
    { saved: true, told: undefined, sent: 1 },
  ],
  [
    'a gateway gave up, and it comes later',
    fails('timeout', 504),
    thereFrom(99),
    { saved: false, told: '没有收到' },
    { saved: false, told: doubt, sent: 0 },
  ],
  [
    'an empty answer',
    answers(''),
    thereFrom(1),
    { saved: true, sent: 1 },
    { saved: true, sent: 1 },
  ],
  [
    'nobody is reached, however often',
    breaks,
    unreached,
    { saved: false, told: '没有收到' },
    { saved: false, told: '网络异常!', sent: 0 },
  ],
  [
    'nobody can tell',
    breaks,
    {},
    { saved: false, told: '没有收到' },
    { saved: false, told: doubt, sent: 0 },
  ],
  [
    'the look fails on the server',
    fails('status', 502),
    unknown,
    { saved: false },
    { saved: false, told: doubt, sent: 0 },
  ],
  [
    'there may have been one like it before',
    breaks,
    { ...thereFrom(1), known: () => undefined },
    { saved: false, told: '没有收到' },
    { saved: false, told: doubt, sent: 0 },
  ],
  ['it was refused', refuses, unknown, { saved: false, told: '不行' }, { saved: true, sent: 1 }],
  [
    'a gateway refused it',
    fails('status', 413),
    unknown,
    { saved: false, told: '没有收到' },
    { saved: true, sent: 1 },
  ],
])('%s: the first save, and the next', async (_, reply, search, first, next) => {
  // Both saves share this object, and the search too, whose count of looks goes on. In the row
  // where it has not arrived, the second save looks until the 15 seconds of the first try are
  // over, then sends without a question.
  const sending: Sending = {}
  expect(await save(sending, 'a', reply, search)).toMatchObject(first)
  expect(await save(sending, 'a', accepts, search)).toMatchObject(next)
})

test('what was changed since changes the record that was found, or needs the consent of its user', async () => {
  const lost = async () => {
    // An unreached look proves nothing, so the try of 'a' stays in doubt; each call gives a fresh
    // copy of it.
    const sending: Sending = {}
    await save(sending, 'a', breaks, unreached)
    return structuredClone(sending)
  }
  // It answers undefined, which lets the changed save follow; only false stops it.
  const found = vi.fn()
  const sent = vi.fn(async () => ({}))
  expect(await save(await lost(), 'b', accepts, { arrived: sent, found })).toMatchObject({
    sent: 1,
  })
  expect(sent).toHaveBeenCalledWith('a', undefined)
  expect(found).toHaveBeenCalledWith({}, true)
  // Here `found` answers false, so `sendOnce` ends without a request and without a question of its
  // own.
  const stands = { arrived: sent, found: async () => false }
  expect(await save(await lost(), 'b', accepts, stands)).toMatchObject({ saved: false, sent: 0 })

  const asks = { saved: false, sent: 0, told: expect.stringContaining('已经保存') }
  expect(await save(await lost(), 'b', accepts, thereFrom(1))).toMatchObject(asks)
  // The form may be about something else by now.
  const { tried } = await lost()
  // With `left` set and other content, `found` is passed over although it is there, and the user
  // is asked instead.
  const left = { tried: { ...tried!, left: true } }
  expect(await save(left, 'b', accepts, { arrived: sent, found })).toMatchObject(asks)
})

test('the page ends while the backend is at work: it is looked for among what is new', async () => {
  const sending: Sending = {}
  // The reply never comes, so what the clone below holds was written before the request went out:
  // `tried` with the known records 1 and 2.
  void send(sending, 'a', () => new Promise<never>(() => {}), { known: () => [1, 2] })
  await vi.advanceTimersByTimeAsync(1000)
  const arrived = vi.fn(async () => ({}))
  const next = await save(structuredClone(sending), 'a', accepts, { arrived })
  expect(next).toMatchObject({ saved: true, sent: 0 })
  expect(arrived).toHaveBeenCalledWith('a', [1, 2])
})

test('a look that never ends holds nobody up', async () => {
  const sending: Sending = {}
  const looks: Looks = { arrived: () => new Promise<never>(() => {}) }
  const [first, next] = [vi.fn(), vi.fn()]
  void send(sending, 'a', breaks, looks).then(first)
  // The client's own search after the break is cut off at 5 seconds, so the first save has ended
  // by 6.
  await vi.advanceTimersByTimeAsync(6000)
  expect(first).toHaveBeenCalled()
  void send(sending, 'a', accepts, looks).then(next)
  // A single look may take 20 seconds; then it counts as no answer, and the user has to decide.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(shown.dialog.value?.message).toBe(doubt)
  shown.dialog.value?.answer(true)
  await vi.advanceTimersByTimeAsync(0)
  expect(next).toHaveBeenCalledWith(expect.objectContaining({ code: 200 }))
})

test('a form that opens again while its save is on its way sends nothing unasked', async () => {
  const sending: Sending = {}
  void send(sending, 'a', () => new Promise<never>(() => {}), {})
  // The 15 seconds of `until` are long over, yet the request still runs. `tries` keeps it as under
  // way by its `until`, the one thing that the clone shares with it, so a look that finds nothing
  // leads to the question.
  await vi.advanceTimersByTimeAsync(30_000)
  const next = await save(structuredClone(sending), 'a', accepts, thereFrom(99))
  expect(next).toMatchObject({ saved: false, told: doubt, sent: 0 })
})

test('whoever has left the form is not kept waiting elsewhere', async () => {
  const left = {}
  leftSaves.add(left)
  // The third look finds the record after about 3 seconds, so at 2 the search is still going on
  // and would have something to show.
  const saved = send({}, 'a', breaks, thereFrom(3))
  await vi.advanceTimersByTimeAsync(2000)
  expect(shown.waiting.value).toBeUndefined()
  // The set is shared by the whole module, so the entry must not stay for later tests.
  leftSaves.delete(left)
  await vi.advanceTimersByTimeAsync(20_000)
  expect(await saved).toBeTruthy()
})

test('a refusal is no proof that the try before did not arrive', async () => {
  const sending: Sending = {}
  await save(sending, 'a', breaks, unreached)
  // This goes past the `until` of the first try, so one look that finds nothing is enough for the
  // second to go out unasked and be refused.
  await vi.advanceTimersByTimeAsync(60_000)
  await save(sending, 'a', refuses, thereFrom(99))
  // The refusal put the first try back into `sending.tried`. Had it been cleared, this save would
  // not look at all and would send the record a second time.
  expect(await save(sending, 'a', accepts, thereFrom(1))).toMatchObject({ saved: true, sent: 0 })
})
