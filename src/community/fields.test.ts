import { expect, test } from 'vitest'
import { maskNumber } from './fields'
import { shapeOf } from './shapes'

test.each([
  ['500199196502031234', '5001**********1234'],
  ['123456789', '1234*6789'],
  ['12345', '12345'],
  ['123', '***'],
  [0, '*'],
  [null, ''],
])('the certificate number %s is shown as "%s"', (number, shown) => {
  expect(maskNumber(number)).toBe(shown)
})

const path = [
  { lng: 1, lat: 2 },
  { lng: 3, lat: 4 },
]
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
