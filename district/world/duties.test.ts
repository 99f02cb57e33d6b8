/*
 * Checks the light of a duty against a fixed day, so the results don't change with the calendar.
 */
import { expect, test } from 'vitest'
import { lightOf } from './duties'

/**
 * Month 4 is May: four months are over, so four times a year asks for 1 by now.
 */
const may = new Date(2026, 4, 20)
test.each([
  ['as often as asked for', 4, 4, 2026, 2],
  ['nothing in the first months of four times a year', 1, 4, 2026, 3],
  ['too little for the months that are over', 0, 4, 2026, 1],
  ['once a year, still to come', 0, 1, 2026, 3],
  ['missed last year', 0, 1, 2025, 1],
  ['not begun yet', 0, 12, 2027, 3],
])('%s', (_, done, times, year, light) => {
  expect(lightOf(done, times, year, may)).toBe(light)
})
