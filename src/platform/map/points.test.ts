/*
 * Checks how positions are read and written, and measures a small block for distance and area.
 */
import { expect, test } from 'vitest'
import { areaOf, distance, formatPath, parseJwd, parsePath } from './points'

// A blank part counts as NaN, since `Number('')` would make '106.63,' a point at latitude 0.
test.each([
  ['106.63,29.72', { lng: 106.63, lat: 29.72 }],
  [' 0 , 29.5 ', { lng: 0, lat: 29.5 }],
  ['106.63', undefined],
  ['106.63,', undefined],
  ['106.63,29.72,5', undefined],
  ['null,null', undefined],
  ['0', undefined],
  ['', undefined],
  [null, undefined],
])('the position %j', (text, point) => expect(parseJwd(text)).toEqual(point))

test('a path skips what is no position', () => {
  // Only the first two fields of a part are kept, so the height 251 is cut off, though `parseJwd`
  // alone refuses three.
  const path = parsePath('106.63,29.72||106.64,29.73,251|undefined')
  expect(formatPath(path)).toBe('106.63,29.72|106.64,29.73')
  expect(parsePath('')).toEqual([])
})

test('distances and areas are those of the ground', () => {
  const corner = { lng: 106.63, lat: 29.72 }
  const east = { lng: 106.64, lat: 29.72 }
  const north = { lng: 106.63, lat: 29.73 }
  const [width, height] = [distance(corner, east), distance(corner, north)]
  // A hundredth of a degree: 1113 m along the meridian, less by the cosine of the latitude across it.
  expect(height).toBeCloseTo(1113.2, 0)
  expect(width).toBeCloseTo(966.8, 0)
  const block = [corner, east, { lng: 106.64, lat: 29.73 }, north]
  expect(areaOf(block) / (width * height)).toBeCloseTo(1, 3)
  // Walking the block the other way round flips the sign of the sum; `Math.abs` takes it away.
  expect(areaOf(block.toReversed())).toBeCloseTo(areaOf(block))
})
