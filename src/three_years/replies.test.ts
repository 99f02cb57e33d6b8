/*
 * Checks that a finished task counts as late only after its last day: 23:10 on that day is still
 * in time.
 */
import { expect, test } from 'vitest'
import { stateOf } from './replies'

test.each([
  ['2027-03-31', '2027-03-31 23:10:00', '已落实'],
  ['2027-03-31', '2027-04-01', '超期落实'],
  // Without a whole day nobody knows.
  ['2027-03', '2027-04-01', '已落实'],
  ['2027-03-31', '04-01 08:00', '已落实'],
])('a task for %s that was done on %s: %s', (endTime, workable, name) => {
  expect(stateOf([{ logId: 1, state: 2, endTime }, { workable }])?.name).toBe(name)
})
