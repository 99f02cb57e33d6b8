/*
 * Checks the rule that keeps the two ends of a range in order, and the range that searches start
 * with. Dates are compared as text, which works because year, month and day stand in that order
 * with leading zeros.
 */
import { expect, test } from 'vitest'
import { inOrder, thisYear, type Range } from './range'

const set = { from: '2024-03-05', to: '2024-04-10' }
// The new date is held against the opposite end only; the old value of the end being changed plays
// no part. Equal days pass, and a missing opposite end refuses nothing.
test.each<[string, keyof Range, string, Range, string | undefined]>([
  ['a start before the end', 'from', '2024-01-31', set, undefined],
  ['both on one day', 'from', '2024-04-10', set, undefined],
  ['a start after the end', 'from', '2024-04-11', set, '起始日期必须小于截止日期'],
  ['an end before the start', 'to', '2024-03-04', set, '截止日期必须大于起始日期'],
  ['an end without a start', 'to', '2024-03-04', {}, undefined],
  ['months', 'to', '2023-12', { from: '2024-01' }, '截止日期必须大于起始日期'],
])('%s', (_, end, date, range, refusal) => {
  expect(inOrder()(end, date, range)).toBe(refusal)
})

test('searches begin with this year', () => {
  expect(thisYear(new Date(2024, 2, 5))).toEqual({ from: '2024-01-01', to: '2024-03-05' })
})
