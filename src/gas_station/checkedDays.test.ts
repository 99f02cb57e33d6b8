/*
 * Runs the day marks against a fixed today, the 10th, with counts given as numbers, as a text and
 * as an empty text.
 */
import { expect, test } from 'vitest'
import { markOf } from './checkedDays'

test.each([
  ['missed', 9, 0, 'bad'],
  ['missed, as a text', 9, '0', 'bad'],
  ['missed, without a number', 9, '', 'bad'],
  ['checked today', 10, 2, 'good'],
  ['still to come', 11, 0, 'still'],
  ['still to come, and checked all the same', 12, 1, undefined],
])('on the 10th, a day that is %s', (_, day, num, mark) => {
  expect(markOf({ day, num }, 10).mark).toBe(mark)
})
