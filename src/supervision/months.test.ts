/*
 * Checks how plan months are worded, when they are over, and which years a search finds or allows.
 */
import { expect, test } from 'vitest'
import { isOver, monthsLabel, withinYear, yearFound } from './months'

test.each([
  ['1,3,5', '1月、3月、5月'],
  ['2,,04', '2月、4月'],
  ['1到6', '1到6月'],
  ['3月、9月', '3月、9月'],
  [3, '3月'],
  ['', ''],
  [null, ''],
])('the months %j read %s', (months, label) => expect(monthsLabel(months)).toBe(label))

// Month index 3 is April; an empty month counts as 0, while a stretch becomes NaN and compares
// false.
test.each([
  ['3', true],
  [4, false],
  ['', true],
  ['1到3', false],
])('in April the month %j is over: %s', (month, over) =>
  expect(isOver(month, new Date(2026, 3, 15))).toBe(over),
)

// Years are tried from the last backwards: 2026-09 lies past the end, so 9 gives 2025.
test.each([
  ['9', 2025],
  ['2,12', 2026],
  ['3', 2026],
  ['1到6', 2026],
  ['', 2026],
])('a search from 2025-08 to 2026-03 finds the plan for %j in %s', (months, year) =>
  expect(yearFound(months, { startTime: '2025-08', endTime: '2026-03' })).toBe(year),
)

// Only the end is held to one year, so 2020-11 passes as a start.
test.each([
  ['to', '2022-02', '不能跨年选择月份'],
  ['to', '2021-03', '截止日期必须大于起始日期'],
  ['to', '2021-05', undefined],
  ['from', '2021-09', '起始日期必须小于截止日期'],
  ['from', '2020-11', undefined],
] as const)('as its %s, a search from 2021-05 to 2021-08 takes %s', (end, month, refusal) =>
  expect(withinYear(end, month, { from: '2021-05', to: '2021-08' })).toBe(refusal),
)
