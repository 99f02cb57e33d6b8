/*
 * Pins the arithmetic behind the charts on plain numbers and strings; no chart is drawn.
 */
import { expect, test } from 'vitest'
import { broken, covered, inSteps } from './drawChart'

// The end of a view is exclusive: of 12 labels, 25 % to 50 % gives 3 and 6, so the last index is
// 5.
test.each<[string, [number, number], number, [number, number]]>([
  ['three months up to June', [25, 50], 12, [3, 5]],
  ['a view that begins before the axis', [-25, 25], 12, [0, 2]],
  ['the first day of a month still shows a day', [-20, 0], 31, [0, 0]],
  ['a view that ends after the axis', [93, 117], 31, [29, 30]],
  ['most of the categories', [1, 63], 11, [0, 6]],
  ['a single one', [1, 63], 1, [0, 0]],
])('a chart opens on: %s', (_, view, count, wanted) => {
  expect(covered(view, count)).toEqual(wanted)
})

test('long labels are broken and cut, never split inside a character', () => {
  expect(broken('14日', 2.4)).toBe('14日')
  expect(broken('重点检查', 3.4)).toBe('重点\n检查')
  expect(broken('Quellis街道', 6)).toBe('Quellis\n街道')
  // Ten characters would need four lines of 3, so the third gives up its last character for the
  // ellipsis.
  expect(broken('报刊、电视等媒体宣传', 3)).toBe('报刊、\n电视等\n媒体…')
  expect(broken('𠮷野家', 1)).toBe('𠮷野\n家')
})

// For 101 in five steps at least 20.2 is needed, which goes up to 50; three of those reach 150.
test.each([
  [0, 1, 1],
  [7, 2, 8],
  [10, 2, 10],
  [24, 5, 25],
  [72, 20, 80],
  [101, 50, 150],
])('an axis up to %i has steps of %i and ends at %i', (highest, interval, max) =>
  expect(inSteps(highest, 5)).toEqual({ interval, max }),
)
