/*
 * Tries both ends of the gauge and beyond them; 0 keeps its text but has no chart point.
 */
import { expect, test } from 'vitest'
import { levelText, trendPoint } from './waterLevel'

test.each([
  [190, '大于184', 184],
  [184, '184', 184],
  [180.5, '180.5', 180.5],
  [174, '174', 174],
  [170, '小于174', 174],
  [0, '0', null],
])('a level of %d reads %s', (level, text, point) => {
  expect([levelText(level), trendPoint(level)]).toEqual([text, point])
})
