/*
 * Checks that `factsOf` brings records with different field names to the same shared facts.
 */
import { expect, test } from 'vitest'
import { factsOf } from './kinds'

test('a point goes by its name', () => {
  expect(factsOf('dzzh', { id: 1, name: '边坡', map: '106.6,29.7' }).mc).toBe('边坡')
})

// The rows are a record with its own field names, one with the shared names, and one whose empty
// `jwd` must give way to `map`.
test.each([
  ['jzw', { id: 1, name: '云栖大厦', map: '106.6,29.7', propertyNature: 2, floornum: 12 }],
  ['jzw', { id: 1, mc: '云栖大厦', jwd: '106.6,29.7', s_type: 2, floorNum: 12 }],
  ['jzw', { id: 1, mc: '云栖大厦', jwd: '', map: '106.6,29.7', s_type: 2, floorNum: 12 }],
] as const)('reads the facts of %s from %o', (kind, record) => {
  expect(factsOf(kind, record)).toMatchObject({
    id: 1,
    mc: '云栖大厦',
    jwd: '106.6,29.7',
    s_type: 2,
    floorNum: 12,
  })
})
