/*
 * Pins how kinds of inspected objects translate into numbers and words and back, and which number
 * a new inspection gets when a column has no entry for its kind.
 */
import { expect, test } from 'vitest'
import { codeOf, label } from './codes'
import { kindAs, kindFrom, leaderType, saveType } from './kinds'

// '12' is no kind, yet `saveType` hands it back as text because it is at least 8; '7' falls to 5.
test.each([
  ['jzw', 1, 1, 1],
  ['zjgd', 5, 14, 5],
  ['fxd', 14, 13, 5],
  ['wf', 18, 18, 5],
  [undefined, 5, 14, 5],
  ['', 5, 14, 5],
  ['12', '12', 14, 5],
  ['7', 5, 14, 5],
])('a new inspection of %s', (kind, saved, leaderOnMap, leaderOnList) => {
  expect(saveType(kind)).toBe(saved)
  expect(leaderType(kind, 'map')).toBe(leaderOnMap)
  expect(leaderType(kind, 'list')).toBe(leaderOnList)
})

test('a kind is found by number, numeric text or word, and by nothing else', () => {
  expect(kindFrom('plate', '2')).toBe('jxmd')
  expect(kindFrom('deletion', 2)).toBe('jzw')
  expect(kindFrom('label', '住改非')).toBe('zgf')
  expect([undefined, null, '', 9].map((value) => kindFrom('plate', value))).toEqual(
    Array(4).fill(undefined),
  )
  // Works because lookups ask for own properties; a plain index would find what objects inherit.
  expect(kindAs('constructor', 'plate')).toBeUndefined()
})

test('only a number is a code', () => {
  expect([1, '1', 9, null].map((code) => label('cqxz', code))).toEqual(['住宅', '', '', ''])
  expect(codeOf('lb', '废品回收')).toBe(9)
  expect(codeOf('lb', '请选择')).toBeUndefined()
})
