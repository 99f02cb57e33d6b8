/*
 * Runs nzf.fromMap on sample objects and compares the architectureName it returns.
 */
import { expect, test } from 'vitest'
import { nzf } from './convertedHousing'

test.each([
  ['临时巡查', undefined],
  ['新村安置楼', '新村安置楼'],
])('a building described on the spot as %s is called %s', (mc, name) => {
  expect(nzf.fromMap!({ mc }).architectureName).toBe(name)
})
