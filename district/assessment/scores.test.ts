// A score is 100 less the deductions behind it, and each of these is what lies behind it in turn.
import { expect, test } from 'vitest'
import type {
  DeductionPart,
  Deductions,
  HazardRate,
  PatrolCount,
  PersonCount,
  ScoreDeduction,
  ScoredUnit,
} from '../../src/assessment/scores'
import { district, rowsOf, type Query } from '../testDistrict'

/**
 * Checks that the figures on one level of the assessment equal the sum of the rows on the next.
 * The first test goes from the scores of units to their deductions and on to the parts of these,
 * the second from patrol counts and hazard rates to people and their records. Both ask through the
 * same paths as the client and compare replies with each other, so no expected totals are written
 * down.
 */
const points = (rows: { fraction?: number | null }[]) =>
  rows.reduce((sum, { fraction }) => sum + fraction!, 0)

/** What the parts of a deduction cost, where it has parts. */
async function partsOf({ id, classConfigId, configId, dwid, year, month }: ScoreDeduction) {
  const parts = (path: string, query: Query) =>
    rowsOf<DeductionPart[]>(`/performancereport/selectPoint/${path}`, query)
  // Open plans are asked for by unit, class and month, the other two sorts by the number of the
  // deduction. Anything else has no parts and yields undefined, which the test skips.
  if (classConfigId === 6 || classConfigId === 7)
    return parts('jdjcjh/ybzd', { dwId: dwid, configId: classConfigId, year, month: month! })
  if (configId === 20) return parts('xcpc', { id })
  if (classConfigId === 5) return parts('ldlz', { id })
}

/** Whether what a deduction was made for exists. */
function exists(one: ScoreDeduction) {
  const { inspections, hazards, assignments, threeYearTasks } = district.world
  // A link that is not set passes; only one that leads nowhere fails.
  const has = (records: { id: number }[], id?: number | null) =>
    !id || records.some((record) => record.id === id)
  return (
    has(inspections, one.patrolTroubleshoot) &&
    has(hazards, one.infoId) &&
    has(assignments, one.taskAssignId) &&
    has(threeYearTasks, one.formId)
  )
}

const now = new Date()
/**
 * Day 0 of a month is the last day of the one before, also across a new year: in January 2025 this
 * is 31 December 2024.
 */
const lastMonth = new Date(now.getFullYear(), now.getMonth(), 0)
const monthOf = (date: Date) => ({ year: date.getFullYear(), month: date.getMonth() + 1 })

// The last column holds classes that must turn up at least; more may. Class 2 is charged only once
// a month is over, while 3, 4 and 9 to 13 need the running month. The year is that of last month,
// so in January the test still has finished months to look at.
test.each([
  ['this month', monthOf(now), [1, 3, 4, 6, 7, 9, 10, 11, 12, 13]],
  ['last month', monthOf(lastMonth), [2, 6, 7]],
  ['a whole year', { year: lastMonth.getFullYear() }, [2, 6, 7]],
])('the scores of %s are counted from what lies behind them', async (_, period, sorts) => {
  const userId = district.world.person('district leader').id
  const found = new Set<number>()
  for (const isStreet of [1, 2]) {
    const units = await rowsOf<ScoredUnit[]>('/performancereport/selectNumList', {
      ...{ userId, ...period, isStreet, order: 1 },
    })
    for (const { id, getNum, num } of units) {
      expect(getNum + num).toBeCloseTo(100)
      // The large page keeps the whole list in one reply; with a part of it the sum below would
      // fall short of `num`.
      const { list, typeNum } = await rowsOf<Deductions>('/performancereport/selectDwNumDec', {
        ...{ userId, ...period, dwId: id, pageSize: 1000 },
      })
      expect(points(list!)).toBeCloseTo(num)
      // Fails too if a deduction belongs to none of the classes, as its points would then be
      // missing from the totals.
      expect(typeNum!.reduce((sum, one) => sum + one.num, 0)).toBeCloseTo(num)
      for (const deduction of list!) {
        found.add(deduction.classConfigId)
        expect(exists(deduction), deduction.content).toBe(true)
        const parts = await partsOf(deduction)
        if (parts) expect(points(parts), deduction.content).toBeCloseTo(deduction.fraction)
      }
    }
  }
  expect([...found]).toEqual(expect.arrayContaining(sorts))
})

test('patrol counts and hazard rates are the lists behind them', async () => {
  const userId = district.world.person('district leader').id
  const month = monthOf(lastMonth)
  const total = async (path: string, query: Query) =>
    (await rowsOf<{ total: number }>(`/${path}`, { ...query, ...month })).total

  const counts = await rowsOf<PatrolCount[]>('/performancereport/selectXcNumDw', {
    userId,
    ...month,
  })
  // Without this, a month with no patrols would make the comparisons below hold trivially, 0
  // against 0.
  expect(counts.some(({ xcNum }) => xcNum > 0)).toBe(true)
  for (const { dwId, xcNum } of counts) {
    const people = await rowsOf<PersonCount[]>('/performancereport/selectXcNumPeople', {
      ...{ dwId, ...month },
    })
    expect(people.reduce((sum, { num }) => sum + num, 0)).toBe(xcNum)
    for (const { userId, num } of people)
      expect(await total('partroInspection/peopleList', { userId })).toBe(num)
  }

  const rates = await rowsOf<HazardRate[]>('/performancereport/selectIssueLowest', {
    ...{ userId, ...month },
  })
  for (const { dwId, num } of rates) {
    const within = await rowsOf<HazardRate[]>('/performancereport/selectIssueLowestDw', {
      ...{ dwId, ...month },
    })
    // `num` is the number of patrols here, not of hazards.
    expect(within.reduce((sum, one) => sum + one.num, 0)).toBe(num)
    for (const one of within)
      expect(await total('performancereport/selectIssueLowestPeople', { dwId: one.dwId })).toBe(
        one.num,
      )
  }
})
