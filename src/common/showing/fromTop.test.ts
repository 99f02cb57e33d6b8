/*
 * Checks `fromTop` in the order table, ring, trend: a field left out is still awaited and holds
 * back what follows it, while null is dropped and holds back nothing.
 */
import { expect, test } from 'vitest'
import { fromTop } from './fromTop'

interface Parts {
  table?: string | null
  ring?: string | null
  trend?: string | null
}

test.each<[string, Parts, Parts]>([
  ['nothing has come', {}, {}],
  ['what is on top has come', { table: 'a' }, { table: 'a' }],
  ['what stands below waits', { ring: 'b', trend: 'c' }, {}],
  ['only as far as the gap', { table: 'a', trend: 'c' }, { table: 'a' }],
  [
    'nobody waits for what won’t come',
    { table: null, ring: 'b', trend: 'c' },
    { ring: 'b', trend: 'c' },
  ],
])('%s', (_, parts, shown) => {
  expect(fromTop(parts, ['table', 'ring', 'trend'])).toEqual(shown)
})
