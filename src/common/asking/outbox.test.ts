/*
 * Replays two queues against a network that fails each time, with the clock faked, and records
 * when each request goes out. Both queues share one retry timer, so the test shows how a held-back
 * entry fits in with the pauses of another.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { exchange, noNetwork } from '@/platform/transfer'
import { watchHandover } from '../moving/watchHandover'
import { saved } from '../store'
import { declareQueue, enqueue, replay, type Queue } from './outbox'

vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  exchange: vi.fn(),
}))
vi.mock('@/platform/settings', () => ({
  settings: { server: 'https://gate.test' },
  rootOf: (address: string) => address,
}))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const queue = (path: string, more: Partial<Queue<string>>) =>
  declareQueue<string>({ name: path, list: saved.list(path), request: () => ({ path }), ...more })
const others = queue('/others', {})
const once = queue('/once', { arrived: async () => false })

test('what may still be under way goes out as soon as it is not, whatever else is tried', async () => {
  await watchHandover(() => {}, { saved: { userId: '1', zhdlb: 1 } })
  vi.stubGlobal('navigator', { onLine: true })
  const begin = Date.now()
  const sent: [string, number][] = []
  vi.mocked(exchange).mockImplementation(async (url) => {
    sent.push([new URL(url).pathname.split('/').at(-1)!, (Date.now() - begin) / 1000])
    throw noNetwork()
  })

  enqueue(others, 'one')
  await replay()
  await vi.advanceTimersByTimeAsync(10_000)
  enqueue(once, 'two')
  await replay(false, once)
  await vi.advanceTimersByTimeAsync(50_000)
  const times = (name: string) => sent.filter(([one]) => one === name).map(([, time]) => time)
  // Sent at 10, `once` is held until 25. The retry at 15, due for `others`, skips it and passes on
  // the 10 seconds left; at 25 the pause doubles to 30, hence 55.
  expect(times('once')).toEqual([10, 25, 55])
})
