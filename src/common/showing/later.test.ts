// Parts of the client on a bad network.
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { unheard } from '@/platform/unheard'
import { untilItComes } from './later'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('whoever begins to wait for a part waits for no pause, and hears why it does not come', async () => {
  let waits = false
  const causes: Error[] = []
  // Not awaited, since a load that rejects each time never lets the promise settle.
  void untilItComes(
    () => {
      const cause = new Error()
      causes.push(cause)
      return Promise.reject(cause)
    },
    () => waits,
  )
  // Pauses of 1, 2, 3 seconds and so on fill the 300 seconds with about 24 of them.
  await vi.advanceTimersByTimeAsync(300_000)
  const before = causes.length
  expect(causes.every((cause) => unheard.has(cause))).toBe(true)
  waits = true
  // The loop looks at `waits` every 500 ms, so one second is enough to notice it and try again,
  // but too short for a second try after the new pause of 1000 ms.
  await vi.advanceTimersByTimeAsync(1000)
  expect(causes).toHaveLength(before + 1)
  expect(unheard.has(causes.at(-1)!)).toBe(false)
  // From there on the pauses grow again.
  await vi.advanceTimersByTimeAsync(300_000)
  expect(causes.length).toBeLessThan(before + 30)
})
