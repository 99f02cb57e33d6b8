/*
 * Checks that a card leaves out a floor count of 0 but keeps a real one.
 */
import { expect, test } from 'vitest'
import { cardOf } from './atlas'

test.each([
  [0, undefined],
  [12, 12],
])('of %i floors the card knows %s', (floorNum, cs) => {
  const building = { id: 1, mc: '望江楼', fileCategory: '建筑物', type: '住宅', floorNum }
  expect(cardOf({ address: '河街1号', map: '', ...building }).cs).toBe(cs)
})
