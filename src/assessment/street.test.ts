/*
 * Checks that blank and null points add nothing and that floating-point residue is rounded away.
 */
import { expect, test } from 'vitest'
import { pointsOf } from './street'

test.each([
  [[1.25, 2, ''], 3.25],
  [[0.1, 0.2], 0.3],
  [['12.5', null, 0], 12.5],
  [[], 0],
])('points %o make %d', (points, sum) => {
  expect(pointsOf(points.map((realMinusScore) => ({ realMinusScore })))).toBe(sum)
})
