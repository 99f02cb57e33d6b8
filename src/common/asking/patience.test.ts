/*
 * Four failures at a time go into one `createPatience`, under a faked clock.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createPatience } from './patience'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('what fails together lengthens the pause once', async () => {
  const tries: number[] = []
  const begin = Date.now()
  const fail = () => [1, 2, 3, 4].forEach(() => patience.goOn(true))
  const patience = createPatience(() => {
    tries.push((Date.now() - begin) / 1000)
    fail()
  })
  fail()
  await vi.advanceTimersByTimeAsync(110_000)
  // Only the first call of each batch counts: pauses of 15, 30 and 60 add up to 105.
  expect(tries).toEqual([15, 45, 105])
})
