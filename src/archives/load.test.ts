/*
 * Checks how `readArchive` settles a position, whether stored as text or as two numbers.
 */
import { expect, test } from 'vitest'
import { jxmd } from './definitions/jxmd'
import { zdqy } from './definitions/zdqy'
import { readArchive } from './load'
import type { EnterpriseRecord, SmallShopArchive } from './records'

// Surrounding blanks go, and the words null and undefined count as no position in upper or lower
// case.
test.each([
  ['106.55,29.57', '106.55,29.57'],
  [' 106.55,29.57\n', '106.55,29.57'],
  [' UNDEFINED ', ''],
  ['null', ''],
  [null, ''],
])('a stored position %j is %j', (map, shown) => {
  const { archive } = readArchive(jxmd, { map } as SmallShopArchive)
  expect(archive.map).toBe(shown)
})

// Longitude 0 is a real coordinate and must survive, while one missing half empties the whole
// position.
test.each([
  [0, 29.57, '0,29.57'],
  [106.55, null, ''],
])('an enterprise at %j, %j lies at %j', (longitude, latitude, jwd) => {
  const record = { longitude, latitude } as EnterpriseRecord
  expect(readArchive(zdqy, record).archive.jwd).toBe(jwd)
})
