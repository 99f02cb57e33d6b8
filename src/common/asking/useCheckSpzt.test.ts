/*
 * Runs `check` against a local district server over real sockets, with edition, user and
 * navigation mocked. `given` is the state they share: `beforeEach` points its `statusSocket` at
 * the new server, and the mocked `useEntry` keeps the gate's `leave` there, so a test can leave
 * the screen by calling it. `check` is made once, so the tests also share its one gate and have to
 * run in turn.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { startDistrict, type District } from '../../../district/server'
import { movedOn } from '../moving/stay'
import { shown } from '../showing/notices'
import { useCheckSpzt } from './useCheckSpzt'
import { stopWaiting } from './waitFor'

const given = vi.hoisted(() => ({ number: 3, statusSocket: '', leave: () => {} }))
vi.mock('../edition', async (real) => ({ ...(await real<object>()), edition: given }))
vi.mock('../user', () => ({ user: { id: '7' } }))
vi.mock('../moving/navigation', () => ({
  useEntry: ({ leave }: { leave: () => void }) => (given.leave = leave),
  onDeparture: () => {},
}))

/** A browser's socket keeps its errors to itself. */
class QuietSocket extends WebSocket {
  constructor(address: string) {
    super(address)
    // Node throws an `error` event that nobody listens to, so a handshake refused with 503 would
    // break the run.
    this.on('error', () => {})
  }
}

const path = '/webSocketBySpring/WebSocket'
let district: District
beforeEach(async () => {
  for (const name of ['addEventListener', 'removeEventListener']) vi.stubGlobal(name, () => {})
  vi.stubGlobal('navigator', { onLine: true })
  vi.stubGlobal('WebSocket', QuietSocket)
  district = await startDistrict({ town: 'small' })
  given.statusSocket = `${district.url.replace('http', 'ws')}/SecuritySunmere`
})
afterEach(() => district.close())

const { check } = useCheckSpzt()

test('lets through, and waits until it has', async () => {
  const answer = check()
  expect(shown.waiting.value).toBe('正在加载...')
  expect(await answer).toBe(true)
  expect(shown.waiting.value).toBeUndefined()
  expect(district.sent(path)[0]!.query).toEqual({ mchNo: '7' })
})

test('says when there is no bandwidth left', async () => {
  district.reply(path, '1')
  expect(await check()).toBe(false)
  expect(shown.dialog.value!.message).toBe('因带宽限制，该监控暂无法查看。')
  // `check` doesn't wait for this dialog, which would otherwise still be open in the next tests.
  shown.dialog.value!.answer(true)
})

test('keeps asking, half a second after a failure, until the screen is left', async () => {
  district.status(path, 503, 1)
  const start = Date.now()
  expect(await check()).toBe(true)
  // One failure makes `pause` answer 500; the 10 ms less allow for a timer that fires early.
  expect(Date.now() - start).toBeGreaterThan(490)

  district.status(path, 503)
  const answer = check()
  setTimeout(given.leave, 100)
  expect(await answer).toBe(false)
  expect(shown.waiting.value).toBeUndefined()
  const asked = district.sent(path).length
  // Longer than the pause of 500 ms, so another attempt would have shown by now.
  await new Promise((done) => setTimeout(done, 600))
  expect(district.sent(path)).toHaveLength(asked)
})

test('asks no more once its user gives up waiting', async () => {
  district.status(path, 503)
  const answer = check()
  setTimeout(stopWaiting, 100)
  await expect(answer).rejects.toBe(movedOn)
  const asked = district.sent(path).length
  await new Promise((done) => setTimeout(done, 600))
  expect(district.sent(path)).toHaveLength(asked)
})

test('a second tap takes the place of the first; an edition without a gate has none', async () => {
  const release = district.hold(path)
  const answers = [check(), check()]
  setTimeout(release, 50)
  // The second call ends the first socket before it has heard anything, which counts as false.
  expect(await Promise.all(answers)).toEqual([false, true])
  // Nothing sets this back to 3, so tests that need the gate have to come before.
  given.number = 1
  expect(await check()).toBe(true)
})
