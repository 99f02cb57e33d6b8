/*
 * Checks that local addresses are revoked when their files are replaced, given back or pushed out
 * by newer ones, using Node's registry of object URLs to see which still resolve.
 */
import { resolveObjectURL } from 'node:buffer'
import { expect, test } from 'vitest'
import { giveBack, keepOwn, moveOwn, ownAddress } from './ownFiles'

const take = (path: string) => {
  const address = URL.createObjectURL(new Blob([path]))
  keepOwn(path, address)
  return address
}
const lasts = (address: string) => !!resolveObjectURL(address)

test('a long day gives the oldest files back, and each one only once', () => {
  const [first, second] = [take('/1.jpg'), take('note')]
  moveOwn('note', '/2.jpg')
  expect([ownAddress('note'), ownAddress('/2.jpg')]).toEqual([undefined, second])
  // With `/1.jpg` and the moved `/2.jpg` this makes 101 entries, one above the limit, so just
  // `/1.jpg` goes.
  for (let count = 3; count <= 101; count++) take(`/${count}.jpg`)
  expect([first, second].map(lasts)).toEqual([false, true])
  expect(ownAddress('/1.jpg')).toBeUndefined()

  const again = take('/2.jpg')
  expect([second, again].map(lasts)).toEqual([false, true])
  giveBack('/2.jpg')
  expect(lasts(again)).toBe(false)
})
