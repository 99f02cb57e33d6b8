/*
 * Feeds `endRows` pages of ten from a made-up list and looks for the two highest ids.
 */
import { expect, test } from 'vitest'
import { endRows } from './endRows'

const list = (total: number) => Array.from({ length: total }, (_, place) => ({ id: place + 1 }))

// With 91 rows the last page holds only id 91, so 90 is found on page 9. With 3 rows, page 1 is
// not loaded twice.
test.each([
  ['the newest first', list(95).reverse(), true],
  ['the oldest first', list(95), true],
  ['the oldest first, and a colleague was quicker', list(91), true],
  ['one page alone', list(3), true],
  ['a page does not come', list(95), false],
])('what was stored last is found: %s', async (_, all, comes) => {
  const rows = await endRows(10, async (page) =>
    comes || page === 1
      ? { rows: all.slice(page * 10 - 10, page * 10), total: all.length }
      : undefined,
  )
  const ids = rows?.map(({ id }) => id)
  const newest = Math.max(...all.map(({ id }) => id))
  if (comes) expect(ids).toEqual(expect.arrayContaining([newest, newest - 1]))
  else expect(ids).toBeUndefined()
})
