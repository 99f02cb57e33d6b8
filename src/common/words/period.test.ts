/*
 * Checks the life of a period: built from a date, a route or the context of another screen, moved
 * by `step`, then written as a label, a pair of days or a route again. Steps and context defaults
 * get a fixed `today`, so their results don't depend on the clock. Routes and the context number
 * the kinds differently, which is why each has rows of its own.
 */
import { expect, test } from 'vitest'
import {
  daysOf,
  fromContext,
  fromRoute,
  periodAt,
  periodDate,
  periodLabel,
  step,
  toRoute,
  type Limits,
  type Period,
  type PeriodKind,
} from './period'

/**
 * 9 March 2024, a Saturday: `Date` counts months from 0, whereas `at` and `Period` count them from
 * 1.
 */
const today = new Date(2024, 2, 9)
const at = (kind: PeriodKind, year: number, month = 1, day = 1): Period => ({
  kind,
  year,
  month,
  day,
})

// Forward, the first day of the next period is compared with today: from the week of 4 March the
// next begins on 2024-03-11, after 2024-03-09, so it is refused. Backward, only the first year
// counts, so August 2024 is reached although it also lies ahead.
test.each<[string, Period, 1 | -1, Limits, string | undefined]>([
  ['a year', at('year', 2023), 1, {}, '2024'],
  ['no year to come', at('year', 2024), 1, {}, undefined],
  ['no year before the first', at('year', 2015), -1, {}, undefined],
  ['another first year', at('year', 2020), -1, { since: 2020 }, undefined],
  ['a year to come, where that is allowed', at('year', 2024), 1, { future: true }, '2025'],
  ['back over the turn of the year', at('month', 2016, 1), -1, {}, '2015.12'],
  ['forward over it', at('month', 2022, 12), 1, {}, '2023.01'],
  ['no month before the first year', at('month', 2015, 1), -1, {}, undefined],
  ['no month to come', at('month', 2024, 3), 1, {}, undefined],
  [
    'a month kept from another year can lie ahead: only back',
    at('month', 2024, 9),
    1,
    {},
    undefined,
  ],
  ['and back it goes', at('month', 2024, 9), -1, {}, '2024.08'],
  ['a week over the turn of the year', at('week', 2021, 12, 20), 1, {}, '12.27 ~ 01.02'],
  ['no week to come', at('week', 2024, 3, 4), 1, {}, undefined],
  ['a leap day', at('day', 2024, 3, 1), -1, {}, '2024.02.29'],
])('steps: %s', (_, period, by, limits, label) => {
  const next = step(period, by, limits, today)
  expect(next && periodLabel(next)).toBe(label)
})

// Stepping a year changes the year alone, so a later change to months finds July again.
test('a year keeps its month', () => {
  expect(step(at('year', 2023, 7), -1, {}, today)).toMatchObject({ year: 2022, month: 7 })
  expect(periodLabel(at('month', 2024, 3), false)).toBe('2024.3')
})

// A Sunday goes back six days, 10 to 4 March; 2022/01/01 is a Saturday and goes back five, into
// the year before. `timeType` 2 means a week in a route but a month in the context.
test.each([
  ['a Sunday ends its week', at('week', 2024, 3, 4), periodAt('week', '2024-03-10')],
  ['a Monday begins it', at('week', 2024, 3, 11), periodAt('week', '2024/3/11')],
  [
    'route: a week',
    at('week', 2021, 12, 27),
    fromRoute({ timeType: '2', dateTime_time: '2022/01/01' }),
  ],
  ['route: a year', at('year', 2021, 3), fromRoute({ timeType: 4, dateTime_time: '2021/3/05' })],
  [
    'context: `year` is the month',
    at('month', 2023, 5),
    fromContext({ timeType: 2, years: 2023, year: 5 }),
  ],
  [
    'context: a year without a month',
    at('year', 2023, 3),
    fromContext({ timeType: 1, years: 2023 }, today),
  ],
  ['context: none', at('year', 2024, 3), fromContext(undefined, today)],
])('reads: %s', (_, wanted, found) => expect(found).toEqual(wanted))

// Without a `timeType` the kind falls back to a month. Both sides read the real clock, but agree
// as long as the month doesn't turn between them.
test('a date that is missing or broken is today', () => {
  for (const dateTime_time of [undefined, '', 'undefined'])
    expect(fromRoute({ dateTime_time })).toEqual(periodAt('month'))
})

test('writes', () => {
  expect(daysOf(at('month', 2024, 2))).toEqual(['2024-02-01', '2024-02-29'])
  expect(daysOf(at('year', 2023, 7))).toEqual(['2023-01-01', '2023-12-31'])
  expect(daysOf(at('week', 2021, 12, 27))).toEqual(['2021-12-27', '2022-01-02'])
  expect(periodDate(at('month', 2024, 3))).toBe('2024-03-01')
  expect(periodDate(at('year', 2024, 3))).toBe('2024-00-01')
  // A route carries the first day of the period, so the month that a year keeps is lost here:
  // March goes out as 01/01.
  expect(toRoute(at('year', 2021, 3))).toEqual({ timeType: 4, dateTime_time: '2021/01/01' })
})
