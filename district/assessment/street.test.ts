// Every figure of the special street is the length or the sum of what stands behind it.
import { expect, test } from 'vitest'
import {
  pointsOf,
  workCounts,
  type MissedDay,
  type PersonPoints,
  type StreetWork,
  type UnitPoints,
  type WorkCount,
} from '../../src/assessment/street'
import { ask } from '../testDistrict'

const lastMonth = new Date()
// Day 0 of the current month is the last day of the month before, so January also gives the right
// year: 14 January becomes 31 December. A month that is over also has no working days still to
// come, which `missedDays` would leave out.
lastMonth.setDate(0)
const [year, month] = [lastMonth.getFullYear(), lastMonth.getMonth() + 1]

test.each([1, 2])('the work of each unit, in table %d', async (type) => {
  const query = { userId: 1, timeType: 1, time: `${year}/${month}/01`, type }
  const { rows } = await ask<StreetWork>('/performancereport/BehaviorAssessment', query)
  const fields = type === 1 ? (['num'] as const) : (Object.keys(workCounts) as WorkCount[])
  const found = new Set<string>()
  for (const unit of rows.list!)
    for (const [place, field] of fields.entries()) {
      const behind = { ...query, dwId: unit.id, selectType: place + 1 }
      const { total } = await ask('/performancereport/BehaviorAssessmentList', behind)
      expect(total, `${unit.mc} ${field}`).toBe(unit[field])
      if (total) found.add(field)
    }
  // Zero equals zero, so the comparisons above would also pass in an empty district; at least one
  // unit must have a count here.
  expect([...found]).toContain(type === 1 ? 'num' : 'yhNum')
})

test('the points of a unit are those of its days, and of its people', async () => {
  const { rows } = await ask<UnitPoints[]>('/performancereport/unitAssessmentStatistics', {
    year,
    month,
  })
  for (const { dw, totalMinusScore } of rows) {
    const { rows: days } = await ask<MissedDay[]>('/performancereport/unitAssessmentList', {
      year,
      month,
      dwId: dw!.id,
    })
    const query = { year, month, unitId: dw!.id }
    const whole = await ask<PersonPoints[]>('/performancereport/getAssessmentDetailList', {
      ...query,
      type: 1,
    })
    expect([pointsOf(days), pointsOf(whole.rows)]).toEqual([totalMinusScore, totalMinusScore])
    const [day] = days
    if (!day) continue
    // Type 2 narrows the list to the day whose id was just listed, so one entry must remain.
    const of = { ...query, type: 2, unitAssessmentId: day.id }
    expect(
      (await ask<PersonPoints[]>('/performancereport/getAssessmentDetailList', of)).rows,
    ).toHaveLength(1)
  }
  // As above, this rules out a month in which nobody lost anything.
  expect(rows.some(({ totalMinusScore }) => totalMinusScore)).toBe(true)
})
