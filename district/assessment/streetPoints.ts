// What the units of the special street lose in a month: points for every working day without a patrol.
import {
  pointsOf,
  type MissedDay,
  type PersonPoints,
  type RuleCategory,
  type UnitPoints,
} from '../../src/assessment/street'
import { ok0, type Call, type Operations } from '../http/operations'
import { day, stamp } from '../world/clock'
import type { Unit } from '../world/units'
import { staffOf } from './patrols'
import { streetUnits } from './streetWork'

/**
 * Points for one missed working day. Both lists and the totals take them from `realMinusScore`, so
 * they change together.
 */
const pointsADay = 0.2

/** The days that a unit has missed in the month of a request; today is not over yet. */
function missedDays({ world, number }: Call, unit: Unit): MissedDay[] {
  const staff = new Set(staffOf(world, [unit]).map(({ id }) => id))
  // One finished patrol by any member of the staff covers the day for the whole unit, and it
  // counts for the day on which it finished.
  const patrolled = new Set(
    world.inspections
      .filter(({ user, finished }) => finished && staff.has(user))
      .map(({ finished }) => finished!.slice(0, 10)),
  )
  const [year = 0, month = 0] = [number('year'), number('month')]
  // Requests count months from 1 and `Date` from 0, so day 0 here is the last day of the requested
  // month: 2024 and 2 give 29.
  const last = new Date(year, month, 0).getDate()
  // `getDay() % 6` is 0 for Sunday (0) and Saturday (6), which leaves Monday to Friday. The id
  // joins unit and date, so unit 12 on 2024-03-05 gets 1220240305; nothing is stored, yet the same
  // day has the same id in the next request.
  return Array.from({ length: last }, (_, at) => new Date(year, month - 1, at + 1))
    .filter((date) => date.getDay() % 6)
    .map((date) => stamp(date).slice(0, 10))
    .filter((date) => date < day(0) && !patrolled.has(date))
    .map((date) => ({
      id: Number(unit.id + date.replaceAll('-', '')),
      date,
      realMinusScore: pointsADay,
    }))
}

/**
 * Only units of the special street are searched; for other ids the callers answer with an empty
 * list.
 */
const unitNamed = ({ world }: Call, id: number | undefined) =>
  streetUnits(world).find((unit) => unit.id === id)

export default {
  'performancereport/unitAssessmentStatistics': (call) =>
    ok0<UnitPoints[]>(
      streetUnits(call.world).map((unit) => ({
        dw: { id: unit.id, mc: unit.jc },
        totalMinusScore: pointsOf(missedDays(call, unit)),
      })),
    ),

  'performancereport/unitAssessmentList'(call) {
    const unit = unitNamed(call, call.number('dwId'))
    return ok0<MissedDay[]>(unit ? missedDays(call, unit) : [])
  },

  /** The staff of a unit takes turns; who had the day loses its points. */
  'performancereport/getAssessmentDetailList'(call) {
    const { world, number } = call
    const unit = unitNamed(call, number('unitId'))
    if (!unit) return ok0<PersonPoints[]>([])
    const staff = staffOf(world, [unit])
    // Type 1 keeps the whole month, while other types keep the one day whose id was sent.
    const shown = missedDays(call, unit).filter(
      ({ id }) => number('type') === 1 || id === number('unitAssessmentId'),
    )
    return ok0<PersonPoints[]>(
      shown.map(({ date, realMinusScore }) => {
        // `of` is the day of the month. With five people, day 17 falls to index 2, the third of
        // them. Without staff the index is NaN, so name and post stay undefined while the points
        // are still listed.
        const [, month, of] = date.split('-').map(Number)
        const person = staff[of! % staff.length]
        return {
          userName: person?.name,
          userPosition: person?.post,
          content: `${month}月${of}日未巡查`,
          realMinusScore,
        }
      }),
    )
  },

  'performancereport/getTargetAssessmentCategory': () =>
    ok0<RuleCategory[]>(
      ['组织领导', '巡查排查', '隐患整改', '宣传培训', '应急值守'].map(
        (assessmentContent, place) => ({
          serialNumber: place + 1,
          totalScore: [10, 40, 25, 15, 10][place]!,
          assessmentContent,
        }),
      ),
    ),
} satisfies Operations
