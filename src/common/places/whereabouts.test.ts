/*
 * Checks on a fake clock that `whereabouts` still answers with the position when the address never
 * comes.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { whereabouts } from './whereabouts'

vi.mock('../moving/navigation', () => ({ onDeparture: () => {} }))
vi.mock('@/platform/host', () => ({
  host: { position: () => Promise.resolve({ lng: 106.63, lat: 29.72 }) },
}))
vi.mock('@/platform/map', () => ({
  // Never settles, so only the time limit in `whereabouts` can end the wait.
  addressOf: () => new Promise(() => {}),
  formatJwd: () => '106.63,29.72',
}))

afterEach(() => void vi.useRealTimers())

test('a place service that hangs costs the address, not the position, and 8 s', async () => {
  vi.useFakeTimers()
  const found = vi.fn()
  void whereabouts().then(found)
  await vi.advanceTimersByTimeAsync(7900)
  expect(found).not.toHaveBeenCalled()
  // 8100 ms in all: the limit has to fall between 7900 and that.
  await vi.advanceTimersByTimeAsync(200)
  expect(found).toHaveBeenCalledWith(expect.objectContaining({ jwd: '106.63,29.72', address: '' }))
})
