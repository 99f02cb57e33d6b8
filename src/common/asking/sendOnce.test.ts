import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { exchange, Failure } from '@/platform/transfer'
import { shown } from '../showing/notices'
import { ask } from './ask'
import { sendOnce, type Search, type Sending } from './sendOnce'

vi.mock('@/platform/transfer', async (original) => ({
  ...(await original<object>()),
  exchange: vi.fn(),
}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { onLine: true })
  vi.mocked(exchange).mockReset()
})
afterEach(() => void vi.useRealTimers())

const accepts = () => Promise.resolve('{"code":200}' as never)
const refuses = () => Promise.resolve('{"code":500,"msg":"不行"}' as never)
const fails =
  (kind: Failure['kind'], after = 0) =>
  () =>
    new Promise<never>((_, reject) => setTimeout(() => reject(new Failure(kind, '')), after))
/** The page ends while the backend is at work. */
const never = () => new Promise<never>(() => {})

function save(sending: Sending, answer: () => Promise<never>, search: Search<object> = {}) {
  vi.mocked(exchange).mockReset().mockImplementationOnce(answer)
  const saved = sendOnce(sending, () => ask('/save', { root: '', wait: false }), search)
  return Promise.race([saved, vi.advanceTimersByTimeAsync(25_000)])
}
/** What becomes of a further save: it goes out, the first one had arrived, or it waits. */
async function again(sending: Sending, search: Search<object>) {
  const saved = await save(sending, accepts, search)
  const question = shown.dialog.value
  question?.answer(false)
  if (question) return 'asks'
  if (vi.mocked(exchange).mock.calls.length) return 'sends'
  return saved ? 'had arrived' : 'waits'
}

const found = async () => ({})
const missing = async () => false as const
const unknown = async () => undefined

test.each<[string, () => Promise<never>, number, Search<object>['arrived'], string]>([
  ['the answer got lost', fails('network', 5000), 0, found, 'had arrived'],
  ['the same, and the backend is slow', fails('network', 5000), 0, missing, 'asks'],
  ['the same, a minute later', fails('network', 5000), 60_000, missing, 'sends'],
  ['there was no connection', fails('network'), 0, missing, 'sends'],
  ['the backend failed', fails('status'), 0, missing, 'sends'],
  ['nobody can tell', fails('status'), 60_000, unknown, 'asks'],
  ['the look fails', fails('status'), 60_000, () => Promise.reject(new Error()), 'asks'],
  ['the look takes for ever', fails('status'), 60_000, never, 'asks'],
  ['it was refused', refuses, 0, unknown, 'sends'],
  ['a further save replaces it', fails('network', 5000), 0, async () => 'replaced', 'sends'],
  ['the phone has changed its network', fails('network', 1000), 0, missing, 'asks'],
])('a second save: %s', async (_, first, later, arrived, outcome) => {
  const sending: Sending = {}
  await save(sending, first, { arrived })
  await vi.advanceTimersByTimeAsync(later)
  expect(await again(sending, { arrived })).toBe(outcome)
})

test.each<[string, Search<object>['arrived'], string]>([
  ['it has arrived as it was', found, 'asks'],
  ['nobody knows whether it has', missing, 'asks'],
  ['a further save replaces it', async () => 'replaced', 'sends'],
])('what was changed since its answer got lost: %s', async (_, arrived, outcome) => {
  const sending: Sending = {}
  await save(sending, fails('network', 5000), { arrived, content: 'one photo' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await again(sending, { arrived, content: 'two photos' })).toBe(outcome)
})

test('what is sent in the background waits while an earlier one may be under way, then looks again', async () => {
  const sending: Sending = {}
  void save(sending, never, { arrived: missing, waits: true })
  await vi.advanceTimersByTimeAsync(1000)
  const kept = structuredClone(sending)
  expect(await again(kept, { arrived: missing, waits: true })).toBe('waits')
  expect(await again(kept, { arrived: found, waits: true })).toBe('had arrived')
})

test('a refusal is no proof that the try before did not arrive', async () => {
  const sending: Sending = {}
  await save(sending, fails('network', 5000))
  await vi.advanceTimersByTimeAsync(60_000)
  await save(sending, refuses, { arrived: missing })
  expect(await again(sending, { arrived: found })).toBe('had arrived')
})
