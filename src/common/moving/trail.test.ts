/*
 * Checks move and stepsTo on hand-made trails, where the index of an entry is its position in the
 * browser's history. The cases of the table share one trail, which works because move slices a
 * copy and leaves its argument alone.
 */
import { describe, expect, test, vi } from 'vitest'
import { move, stepsTo, type Visit } from './trail'

const floorEntry = undefined as unknown as Visit
const trail: Visit[] = [floorEntry, { id: 1, path: '/index' }, { id: 2, path: '/list?a=1' }]

describe('the list of visited screens', () => {
  const fresh = expect.any(Number)
  test.each([
    ['a new screen on top', 2, 3, '/detail', [1, 2, fresh], false],
    ['a step back', 2, 1, '/index', [1], true],
    ['a screen in place of another', 2, 2, '/other', [1, fresh], false],
    ['a step back to an address that changed meanwhile', 2, 1, '/message', [fresh], false],
    ['the same screen opened once more is another visit', 2, 3, '/list?a=1', [1, 2, fresh], false],
    ['a reload stays where it was and is no step back', undefined, 2, '/list?a=1', [1, 2], false],
  ])('%s', (_, last, position, path, ids, stepBack) => {
    const next = move(trail, last, position, path)
    expect(next.trail.slice(1).map((visit) => visit.id)).toEqual(ids)
    expect(next.stepBack).toBe(stepBack)
  })

  test('never gives the number of a visit that has ended to another one', async () => {
    const known = new Set<number>()
    const last = ({ trail }: { trail: Visit[] }) => known.add(trail.at(-1)!.id)
    const home = move([], undefined, 1, '/index')
    last(home)
    // These may all fall into one millisecond, where the clock alone would repeat itself; counting
    // on from the youngest id keeps them apart.
    for (let round = 0; round < 3; round++) last(move(home.trail, 1, 2, '/list'))
    // A reload takes its time.
    await new Promise((resolve) => setTimeout(resolve, 10))
    // The module loaded next counts from 0 again, so only the clock lifts its id above the earlier
    // ones, which may run up to 3 ahead of it.
    vi.resetModules()
    const reloaded = await import('./trail')
    last(reloaded.move(home.trail, undefined, 2, '/list'))
    expect(known.size).toBe(5)
  })

  test('finds the nearest earlier visit of a screen, whatever its query', () => {
    const long = [
      floorEntry,
      ...['/list?a=1', '/x', '/list?a=2', '/y', '/z'].map((path, id) => ({ id, path })),
    ]
    // From /z at index 5, two steps reach /list?a=2 at index 3, before the older visit at index 1.
    expect(stepsTo(long, '/list')).toBe(2)
    expect(stepsTo(long, '/z')).toBe(0)
    expect(stepsTo(long, '/never')).toBe(0)
  })
})
