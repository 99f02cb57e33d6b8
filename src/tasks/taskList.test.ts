/*
 * Checks the two range rules, which take the other range first and then the end being set, its new
 * day and the range it belongs to; they return a refusal or undefined. The last case takes a
 * filter through storage into a query.
 */
import { expect, test } from 'vitest'
import { dueRule, filterQuery, readFilter, sentRule, taskKinds, writeFilter } from './taskList'

const [early, day, late] = ['2024-03-01', '2024-03-05', '2024-03-09'] as const
const none = {}

// The second row breaks both limits; the range's own end is checked first, so its message wins.
test.each([
  ['from', { to: early }, none, '不能大于下发日期的结束时间'],
  ['from', { to: early }, { from: early }, '不能大于下发日期的结束时间'],
  ['from', { to: day }, none, undefined],
  ['from', { to: late }, { to: early }, '不能大于截至日期'],
  ['to', { from: late }, none, '不能小于下发日期的起始时间'],
  ['to', { from: early }, { from: early }, '不能大于截至日期'],
  ['to', none, { from: day, to: late }, undefined],
] as const)('a day of sending as %s of %o, due %o: %s', (end, range, due, refusal) => {
  expect(sentRule(due)(end, day, range)).toBe(refusal)
})

// Here the days of sending are checked first, as the second row shows.
test.each([
  ['from', none, { to: late }, '不能小于下发日期'],
  ['from', { to: early }, { from: late }, '不能小于下发日期'],
  ['from', { to: early }, none, '不能大于截至日期的终止时间'],
  ['to', { from: late }, { from: early }, '不能小于截至日期的起始时间'],
  ['to', { from: day }, { from: early, to: day }, undefined],
] as const)('a day by which it is due as %s of %o, sent %o: %s', (end, range, sent, refusal) => {
  expect(dueRule(sent)(end, day, range)).toBe(refusal)
})

test('a filter is kept, and asked for with its kinds in their usual order', () => {
  const filter = { kinds: [...taskKinds].reverse(), sent: { from: early }, due: { to: late } }
  const kept = readFilter(JSON.parse(JSON.stringify(writeFilter(filter))))
  expect(filterQuery(kept)).toEqual({
    taskDictionaryNames: '会议通知,专项任务,情况通报,预警通知',
    addTime1: early,
    endTime2: late,
  })
  // `toEqual` ignores keys that are undefined, which unset days and kinds become.
  expect(filterQuery(readFilter())).toEqual({})
})
