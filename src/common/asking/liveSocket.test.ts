/*
 * Drives `liveSocket` with fake timers and a stub socket whose lifetime, `lasts`, the test changes
 * midway.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { liveSocket } from './liveSocket'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('is opened again at once, but not by a server that keeps hanging up', () => {
  vi.useFakeTimers()
  const opened: number[] = []
  let lasts = 0
  class Socket {
    onopen?: () => void
    onclose?: () => void
    constructor() {
      opened.push(Date.now())
      setTimeout(() => this.onopen?.())
      setTimeout(() => this.onclose?.(), lasts)
    }
  }
  vi.stubGlobal('WebSocket', Socket)
  vi.stubGlobal('navigator', { onLine: true })
  vi.stubGlobal('addEventListener', () => {})

  liveSocket({ address: () => 'ws://district' })
  vi.advanceTimersByTime(60_000)
  // Pauses double from one second up to 30, so openings fall at about 0, 1, 3, 7, 15 and 31
  // seconds: six in the first minute.
  expect(opened.length).toBeLessThan(8)

  lasts = 60_000
  vi.advanceTimersByTime(30_000)
  // The socket opened at about 61 seconds lives a minute; its close resets the failures, so one
  // reopening follows without a pause.
  opened.length = 0
  vi.advanceTimersByTime(60_001)
  expect(opened).toHaveLength(1)
})
