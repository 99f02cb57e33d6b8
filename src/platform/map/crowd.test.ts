/*
 * Checks `group` exactly on a few placed points, order included, and by its promises alone on 3000
 * scattered ones.
 */
import { expect, test } from 'vitest'
import { group } from './crowd'

test('what lies within reach becomes one, whichever cells it lies in; nothing is lost', () => {
  const at = (x: number, y: number) => ({ x, y })
  const [a, b, far, same] = [at(39, 39), at(41, 41), at(200, 39), at(39, 39)]
  // Cells are 40 wide, so `b` lies in another cell than `a`; `same` comes before it because the
  // cell of `a` is searched first.
  expect(group([a, b, far, same], 40)).toEqual([[a, same, b], [far]])

  // A chain is cut: the last one is out of reach of the first.
  const chain = [at(0, 0), at(30, 0), at(60, 0)]
  expect(group(chain, 40)).toEqual([[chain[0], chain[1]], [chain[2]]])

  // Fixed remainders scatter the points alike on every run, no two on one spot.
  const many = Array.from({ length: 3000 }, (_, i) => at((i * 7919) % 1009, (i * 104729) % 997))
  const groups = group(many, 40)
  expect(groups.flat()).toHaveLength(3000)
  const heads = groups.map(([head]) => head!)
  const gaps = heads.flatMap((one, i) =>
    heads.slice(0, i).map((other) => Math.hypot(one.x - other.x, one.y - other.y)),
  )
  // Strictly more, since a distance of exactly 40 still joins.
  expect(Math.min(...gaps)).toBeGreaterThan(40)
})
