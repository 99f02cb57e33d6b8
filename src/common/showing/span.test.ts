import { expect, test } from 'vitest'
import { moved, partsBetween, type Span } from './span'

// Ten parts: the even ones 100 pixels high, the odd ones 300.
const heightOf = (part: number) => (part % 2 ? 300 : 100)

test.each<[string, [number, number], Span]>([
  ['the top', [-500, 400], [0, 2]],
  ['within one part', [150, 250], [1, 2]],
  ['over several', [350, 850], [1, 5]],
  ['the end', [1900, 2600], [9, 10]],
  ['beyond it, when the list got shorter', [5000, 5800], [9, 10]],
])('finds the parts in view: %s', (_, view, parts) => {
  expect(partsBetween(view, 10, heightOf)).toEqual(parts)
})

test.each<[string, Span, Span, Span]>([
  ['downwards it grows', [0, 6], [4, 8], [0, 8]],
  ['and lets the first ones go', [0, 10], [8, 12], [2, 12]],
  ['upwards the last ones', [10, 20], [8, 12], [8, 18]],
  ['after a jump it begins anew', [0, 10], [40, 44], [40, 44]],
  ['what is needed is there, however much', [0, 4], [3, 18], [3, 18]],
])('what is on the page follows the view: %s', (_, before, needed, after) => {
  expect(moved(before, needed, 10)).toEqual(after)
})
