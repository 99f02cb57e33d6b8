import { expect, test } from 'vitest'
import { monthFields, months, recent, trend } from './monthly'

const march = new Date(2024, 2, 3)
const august = new Date(2024, 7, 20)

test('each month takes the last entry with its number, in every spelling', () => {
  const entries = [
    { time: 1, num: 4 },
    { month: '3', count: 7 },
    { momth: 1, xcbsyzs: 5 },
    { time: 13, num: 99 },
  ]
  expect(months(entries)).toEqual([5, 0, 7, 0, 0, 0, 0, 0, 0, 0, 0, 0])
  expect(months(entries, { empty: null, untilNow: true }, march).slice(0, 5)).toEqual([
    5,
    null,
    7,
    null,
    null,
  ])
  expect(months(monthFields({ january: 2, december: 6 }))).toEqual([
    2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 6,
  ])
  expect(months(monthFields(undefined), { empty: null })).toEqual(Array(12).fill(null))
})

test('a month has a point for each of its days', () => {
  const { labels, values } = trend([{ day: 29, num: 3 }], {
    kind: 'month',
    year: 2024,
    month: 2,
    day: 1,
  })
  expect(labels).toHaveLength(29)
  expect([labels[28], values[28]]).toEqual(['29日', 3])
  expect(trend([], { kind: 'month', year: 2100, month: 2, day: 1 }).labels).toHaveLength(28)
})

test.each([
  ['half a year, March', 12, { months: 6 }, march, [-25, 25]],
  ['half a year, August', 12, { months: 6 }, august, [16.67, 66.67]],
  ['three months, August', 12, {}, august, [41.67, 66.67]],
  ['the days before today', 31, { days: [-7, -1] as [number, number] }, march, [-13.33, 6.67]],
  ['the days around today', 31, {}, august, [46.67, 70]],
])('a trend opens on: %s', (_, points, around, today, wanted) => {
  const found = recent(points, around, today)
  expect(found.map((percent) => Math.round(percent * 100) / 100)).toEqual(wanted)
})
