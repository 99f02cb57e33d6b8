import { expect, test } from 'vitest'
import { reportsIn } from './positionReport'

test.each([
  // hour, choice, whether a position goes out
  [9, 2, false],
  [10, 2, true],
  [17, 2, true],
  [18, 2, false],
  [3, 2, false],
  [3, 1, true],
  [23, undefined, true],
])('at %i o’clock with the choice %s: %s', (hour, choice, due) => {
  expect(reportsIn(hour, choice)).toBe(due)
})
