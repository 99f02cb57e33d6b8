import { expect, test } from 'vitest'
import { planMark } from './planMark'

const april = new Date(2026, 3, 15)
const year = { kind: 'year', year: 2026, month: 4 } as const

test.each([
  ['finished', { state: true, month: '1' }, year, undefined],
  ['for a month that has passed', { month: '3' }, year, 'late'],
  ['for this month', { month: '4' }, year, 'open'],
  ['inspected so far', { month: '2月、10月', done: 1 }, year, 'open'],
  ['missed once', { month: '1,2,10', done: 1 }, year, 'late'],
  [
    'inspected twice in one of its months, not in the other',
    { month: '1,3', done: 2 },
    year,
    'late',
  ],
  ['for some time until June', { month: '1到6' }, year, 'open'],
  ['of last year', { month: '12' }, { ...year, year: 2025 }, 'late'],
  [
    'looked at in one of its months',
    { month: '1,9' },
    { ...year, kind: 'month', month: 9 },
    'open',
  ],
  ['without a month', { month: '' }, year, 'open'],
] as const)('a plan %s', (_, plan, period, mark) => {
  expect(planMark(plan, period, april)).toBe(mark)
})
