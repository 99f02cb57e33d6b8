/*
 * Checks the renumbering of route points and the distance a new one must keep, on plain data
 * without a position feed. Each result is flattened to id→number pairs in array order, so one
 * comparison covers both the new numbers and the sorting.
 */
import { expect, test } from 'vitest'
import { insertPoint, isTooNear, renumberPoint } from './points'
import type { StoredPoint } from './replies'

/** Points that are known by the number with which they begin. */
const route = (...numbers: number[]) =>
  numbers.map((xh) => ({ SpotInspection_location_dataid: xh, xh, address: '', jwd: '' }))
const numbersOf = (points: StoredPoint[]) =>
  points.map((point) => [point.SpotInspection_location_dataid, point.xh].join('→'))

test.for<[number[], number, string]>([
  [[1, 2, 3], 2, '1→1 2→3 3→4'],
  [[1, 3, 4], 2, '1→1 3→3 4→4'],
  [[1, 3, 4], 3, '1→1 3→4 4→5'],
  [[1, 2], 3, '1→1 2→2'],
])('%j makes room for a new point %i', ([numbers, number, expected]) => {
  expect(numbersOf(insertPoint(route(...numbers), number)).join(' ')).toBe(expected)
})

// In the second row 2 takes number 4: 3 is below that and stays, 4 moves up to 5, and 2 is left
// free. A point that keeps its number moves nobody.
test.for<[number[], number, number, string]>([
  [[1, 2, 3, 4], 4, 2, '1→1 4→2 2→3 3→4'],
  [[1, 2, 3, 4], 2, 4, '1→1 3→3 2→4 4→5'],
  [[1, 3, 4], 4, 2, '1→1 4→2 3→4'],
  [[1, 3, 4], 3, 3, '1→1 3→3 4→4'],
])('in %j point %i becomes %i', ([numbers, id, number, expected]) => {
  expect(numbersOf(renumberPoint(route(...numbers), id, number)).join(' ')).toBe(expected)
})

test('a point keeps its distance from all others', () => {
  const points = [{ jwd: '106.63,29.72' }, { jwd: '106.64,29.72' }, { jwd: '' }]
  // A degree of latitude is 111.32 km.
  const north = (metres: number) => ({ lng: 106.63, lat: 29.72 + metres / 111_320 })
  // Exactly 5 metres still counts as too near, so the two probes lie a centimetre to either side
  // of it.
  expect(isTooNear(north(4.99), points)).toBe(true)
  expect(isTooNear(north(5.01), points)).toBe(false)
})
