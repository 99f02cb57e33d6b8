/*
 * Checks how monthly and daily entries become the points of a trend, and which part of the axis
 * the trend opens on. The current day is passed in as `march` or `august`, so the results don't
 * depend on when the tests run.
 */
import { expect, test } from 'vitest'
import { monthFields, months, monthsSoFar, recent, trend } from './monthly'

/**
 * `Date` counts months from 0: 2 is March and 7 is August.
 */
const march = new Date(2024, 2, 3)
const august = new Date(2024, 7, 20)

test('each month takes the last entry with its number, in every spelling', () => {
  // January comes twice, so the later 5 replaces the 4; 13 is no month and is left out. February
  // has no entry and reads 0, whereas months after `march` are null in `monthsSoFar`.
  const entries = [
    { time: 1, num: 4 },
    { month: '3', count: 7 },
    { momth: 1, xcbsyzs: 5 },
    { time: 13, num: 99 },
  ]
  expect(months(entries)).toEqual([5, 0, 7, 0, 0, 0, 0, 0, 0, 0, 0, 0])
  expect(monthsSoFar(entries, march).slice(0, 5)).toEqual([5, 0, 7, null, null])
  expect(months(monthFields({ january: 2, december: 6 }))).toEqual([
    2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 6,
  ])
  expect(months(monthFields(undefined))).toEqual(Array(12).fill(null))
})

test('a month has a point for each of its days', () => {
  const { labels, values } = trend([{ month: 2, day: 29, num: 3 }], {
    kind: 'month',
    year: 2024,
    month: 2,
    day: 1,
  })
  expect(labels).toHaveLength(29)
  expect([labels[28], values[28]]).toEqual(['29日', 3])
  // 2100 is divisible by 100 but not by 400, so its February has no 29th day.
  expect(trend([], { kind: 'month', year: 2100, month: 2, day: 1 }).labels).toHaveLength(28)
})

const year = (year: number) => ({ kind: 'year' as const, year, month: 1, day: 1 })
const month = (month: number) => ({ kind: 'month' as const, year: 2024, month, day: 1 })
const before = { days: [-7, -1] as [number, number] }
// In percent of the axis: June to August are months 6 to 8 of 12, so the view runs from 5/12 to
// 8/12, or 41.67 to 66.67. For the current year `today` sets the end, not the month of the period,
// which is 1 here.
test.each([
  ['half a year, March', year(2024), { months: 6 }, march, [0, 50]],
  ['half a year, August', year(2024), { months: 6 }, august, [16.67, 66.67]],
  ['three months, August', year(2024), {}, august, [41.67, 66.67]],
  ['the last months of an earlier year', year(2023), {}, march, [75, 100]],
  ['the days before today', month(3), before, march, [0, 20]],
  ['the days around today', month(8), {}, august, [46.67, 70]],
  ['the last days of an earlier month', month(2), before, march, [80, 100]],
])('a trend opens on: %s', (_, period, around, today, wanted) => {
  const found = recent(period, around, today)
  // Rounded to two decimals, since shares such as 2/12 have no exact percentage.
  expect(found.map((percent) => Math.round(percent * 100) / 100)).toEqual(wanted)
})
