/*
 * Checks when a stored scope counts as measured: `shapeOf` returns a path, a circle or nothing,
 * and the form and page show a scope as located just when it returns something.
 */
import { expect, test } from 'vitest'
import { shapeOf } from './shapes'

const path = [
  { lng: 1, lat: 2 },
  { lng: 3, lat: 4 },
]
// Empty pieces between the bars are skipped. A longitude of 0 is a real centre while null is none,
// so a plain truth test would lose the first circle. Without `map_type`, even a filled `map` gives
// no shape.
test.each([
  ['a path with gaps', { map_type: 0, map: '1,2||3,4|' }, { path }],
  ['a path of nothing', { map_type: 0, map: '||' }, undefined],
  [
    'a circle at 0',
    { map_type: 1, longitude: 0, latitude: 4, radius: 5 },
    { centre: { lng: 0, lat: 4 }, radius: 5 },
  ],
  [
    'a circle without a centre',
    { map_type: 1, longitude: null, latitude: 4, radius: 5 },
    undefined,
  ],
  ['what nobody has measured', { map: '1,2|3,4' }, undefined],
] as const)('%s', (_, scope, shape) => {
  expect(shapeOf(scope)).toEqual(shape)
})
