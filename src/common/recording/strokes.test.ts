/*
 * Checks the geometry of signatures with strokes of two points, whose corners span the ink: first
 * how the picture is laid out, then how a drawing fits a pad of another size.
 */
import type { PointGroup } from 'signature_pad'
import { expect, test } from 'vitest'
import { fit, layOut } from './strokes'

const stroke = (...points: [x: number, y: number][]) => [
  { points: points.map(([x, y]) => ({ x, y, pressure: 0, time: 0 })) } as PointGroup,
]
const upright = { width: 300, height: 600 }
const onItsSide = { width: 600, height: 300 }

// The last column is the ink's top less 10: 200 gives 190, and 4 gives -6, which is not cut off at
// 0. Equal sides count as written along the phone.
test.each([
  ['written along the phone', [100, 50], [200, 550], upright, true, 0],
  ['written across it', [20, 200], [280, 300], upright, false, 190],
  ['written across it, at the very top', [20, 4], [280, 90], upright, false, -6],
  ['as tall as wide', [0, 0], [100, 100], upright, true, 0],
  ['the phone was turned with its screen', [100, 10], [150, 290], onItsSide, false, 0],
] as const)('%s', (_, from, to, pad, turned, top) => {
  const picture = layOut(stroke([...from], [...to]), pad)
  expect(picture).toEqual({ width: 600, height: 300, turned, top })
})

// The pad is 300 high. Ink 100 high can start at 200 at the lowest, so 400 becomes 200; ink 600
// high is halved in both directions.
test.each([
  ['stays where it was if there is room', [10, 20], [90, 80], [10, 20], [90, 80]],
  ['moves up when the pad gets lower', [100, 400], [200, 500], [100, 200], [200, 300]],
  ['gets smaller when it is taller than the pad', [0, 0], [200, 600], [0, 0], [100, 300]],
] as const)('a drawing %s', (_, from, to, newFrom, newTo) => {
  const [{ points }] = fit(stroke([...from], [...to]), onItsSide) as [PointGroup]
  expect(points.map(({ x, y }) => [x, y])).toEqual([newFrom, newTo])
})
