// The scores of units, what each one lost points for, and what lies behind a deduction.
import type {
  ClassTotal,
  DeductionPart,
  Deductions,
  HazardRate,
  PatrolCount,
  PersonCount,
  ScoreDeduction,
  ScoredUnit,
  ScoreIdentity,
  ScoreRule,
} from '../../src/assessment/scores'
import type { OwnRecords } from '../../src/patrol/records/replies'
import { ok, ok0, paged, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { dutyNamed, leadersOf } from '../world/duties'
import type { Person } from '../world/people'
import { plannedObject } from '../world/plans'
import { ownRow } from '../world/records'
import { inRankedStreet, workArea } from '../world/rights'
import { rankedStreet, type Unit } from '../world/units'
import { deductionNamed, deductionsIn, idlePeople, openPlans } from './deductions'
import {
  count,
  patrollersOf,
  patrolsBy,
  patrolsIn,
  ranking,
  rounded,
  scoringWithin,
} from './patrols'

/**
 * Serves the scores of units and each step down from a score to its causes. A request's year and
 * month select deductions or patrols, which are grouped by unit, summed and sorted afresh; a score
 * is 100 less the points of the deductions that count for the unit. Every deduction in a list has
 * a number, and `named` finds it again for the handlers that explain it. That works only after
 * `deductionsIn` has produced the deduction, so a list has to be requested before its details.
 */
const classes: [name: string, ...ids: number[]][] = [
  ['任务交办', 3, 11, 12, 13],
  ['巡查排查', 2, 9, 10],
  ['监督检查计划', 1, 6, 7, 8],
  ['三年行动', 4],
  ['领导履职', 5],
]
/**
 * Groups are numbered from 1 in the order of `classes`: class 12 gives 1, class 9 gives 2. A class
 * listed nowhere gives 0 and enters no total.
 */
const classOf = ({ classConfigId }: ScoreDeduction) =>
  classes.findIndex(([, ...ids]) => ids.includes(classConfigId)) + 1

/**
 * Rounding to one decimal removes the noise that adding fractions such as 0.1 and 0.2 leaves
 * behind.
 */
const sum = (deductions: ScoreDeduction[]) =>
  rounded(deductions.reduce((points, { fraction }) => points + fraction, 0))

const yearOf = ({ number }: Call) => number('year') ?? new Date().getFullYear()
/**
 * Without a month the whole year is meant, here as well as for patrols.
 */
const deductionsMeant = (call: Call) => deductionsIn(call.world, yearOf(call), call.number('month'))
const patrolsMeant = (call: Call) => patrolsIn(call.world, yearOf(call), call.number('month'))

/** Whether somebody may look into the scores of a unit. */
const mayLookInto = (world: World, person: Person, unit: number) =>
  world.within(workArea(world, person).id).has(unit) ||
  (inRankedStreet(world, person) && world.within(rankedStreet).has(unit))

/**
 * Existence is checked before the right to look, and both refusals are thrown, so a caller that
 * gets a unit back may show it.
 */
function unitMeant({ world, user, number }: Call): Unit {
  const unit = world.unit(number('dwId'))
  if (!unit) throw refuse('单位不存在')
  if (!mayLookInto(world, user, unit.id)) throw refuse('没有权限查看该单位')
  return unit
}

/**
 * `of` holds the units whose deductions count for a row, which lets the same code rank streets
 * with all their communities or communities alone.
 */
function rank(call: Call, units: { id: number; name: string; of: Set<number> }[]) {
  const deductions = deductionsMeant(call)
  const rows = units
    .map(({ id, name, of }): ScoredUnit => {
      // Deductions of 2 and 0.5 make `num` 2.5 and `getNum` 97.5. The best score comes first,
      // unless `order` is 2.
      const num = sum(deductions.filter(({ dwid }) => of.has(dwid)))
      return { id, name, getNum: rounded(100 - num), num }
    })
    .sort((a, b) => (b.getNum - a.getNum) * (call.number('order') === 2 ? -1 : 1))
  return ok<ScoredUnit[]>(rows, rows.length)
}

/** One page, with the points that each class has cost. */
function detail({ number }: Call, deductions: ScoreDeduction[]) {
  const type = number('type')
  // `total` counts what the chosen type leaves over, before the page is cut out. A missing or zero
  // `type` keeps all.
  const [list, total] = paged(
    deductions.filter((one) => !type || classOf(one) === type),
    number('page'),
    number('pageSize'),
  )
  // Counted from all deductions and not from the filtered list, so the totals stay the same
  // whichever type is selected.
  const typeNum = classes.map(([name], index): ClassTotal => ({
    id: index + 1,
    name,
    num: sum(deductions.filter((one) => classOf(one) === index + 1)),
  }))
  return ok<Deductions>({ list, total, typeNum })
}

function named({ world, number }: Call) {
  const found = deductionNamed(world, number('id'))
  if (!found) throw refuse('扣分记录不存在')
  return found
}

/**
 * The names of the fields mislead: `num` is the number of patrols and `average` the rate of
 * hazards, while the hazards themselves are in `yhNum`.
 */
const rateOf = (unit: Unit, { hazards, patrols, rate }: ReturnType<typeof count>): HazardRate => ({
  dwId: unit.id,
  dwName: unit.jc,
  yhNum: hazards,
  num: patrols,
  average: rate,
})

export default {
  /** The district looks into every unit, anybody else into the own street or department. */
  'performancereport/selectUserType': ({ world, user }) =>
    ok<ScoreIdentity>({
      身份: Math.min(world.unitOf(user).lev, 1),
      单位id: workArea(world, user).id,
    }),

  /** Streets (`isStreet` 1) or departments (2). */
  'performancereport/selectNumList'(call) {
    const { world, number } = call
    // A missing or unknown `isStreet` means streets.
    const kind = number('isStreet') === 2 ? 1 : 100
    const units = world.units.filter(({ lev, dwlxid }) => lev === 1 && dwlxid === kind)
    return rank(
      call,
      units.map(({ id, jc }) => ({ id, name: jc, of: world.within(id) })),
    )
  },

  /** The street that ranks its communities itself; its own staff stands among them. */
  'performancereport/selectTamselMbkh'(call) {
    // Each row here counts only the deductions of the unit itself, hence the sets of one. With
    // `within` the points of a unit could also show up in the row of the unit above it.
    const units = scoringWithin(call.world, rankedStreet)
    return rank(
      call,
      units.map(({ id, jc }) => ({ id, name: jc, of: new Set([id]) })),
    )
  },

  'performancereport/selectDwNumDec'(call) {
    // Takes in every unit below, to match the sums of `selectNumList`; the handler after this one
    // keeps to the unit itself, as `selectTamselMbkh` does.
    const units = call.world.within(unitMeant(call).id)
    return detail(
      call,
      deductionsMeant(call).filter(({ dwid }) => units.has(dwid)),
    )
  },

  'performancereport/selectDwNumDec2'(call) {
    const { id } = unitMeant(call)
    return detail(
      call,
      deductionsMeant(call).filter(({ dwid }) => dwid === id),
    )
  },

  'performancereport/AssessPintConfig': (call) =>
    ok<ScoreRule>({ assess_content: named(call).rule.text }),

  /** Who patrolled too little. */
  'performancereport/selectPoint/xcpc'(call) {
    const { world } = call
    const { deduction, rule } = named(call)
    const { dwid, dwname, year, month } = deduction
    // The people are looked up anew with the same test that made the deduction, and each costs the
    // points of the rule once: four people at 0.2 add up to its 0.8.
    return ok0<DeductionPart[]>(
      idlePeople(world, dwid, patrolsIn(world, year, month ?? undefined)).map(({ id, name }) => ({
        dwName: dwname,
        userName: name,
        fraction: rule.points,
        dwId: dwid,
        userId: id,
      })),
    )
  },

  /** The planned objects that nobody inspected. */
  'performancereport/selectPoint/jdjcjh/ybzd'(call) {
    const { world, number } = call
    const unit = number('dwId') ?? 0
    const [year, month] = [yearOf(call), number('month') ?? 1]
    // The reverse of the numbers given to `plans` in deductions.ts: class 6 belongs to plans of
    // kind 1, class 7 to kind 2. The `fraction` of 0.5 below must likewise equal the points of
    // those rules.
    const kind = number('configId') === 6 ? 1 : 2
    return ok0<DeductionPart[]>(
      openPlans(world, unit, { kind, year, month }).map((plan) => ({
        dwName: world.unit(unit)?.jc,
        enterpriseName: plannedObject(world.archives, plan).name,
        fraction: 0.5,
        id: plan.id,
        departmentRoomId: unit,
        year,
      })),
    )
  },

  /** The leaders who have not begun with a duty. */
  'performancereport/selectPoint/ldlz'(call) {
    const { world } = call
    // `fraction` is taken out because it is the sum for the unit, and is shared among the leaders
    // below: 0.2 for two leaders gives 0.1 each.
    const { dwid, dwname, year, fraction, ...deduction } = named(call).deduction
    const duty = dutyNamed(deduction.performanceReportConfigId ?? 0)
    // An unknown duty leaves no leaders, so the mapping below never runs; that is why it can rely
    // on `duty` and never divides by zero.
    const leaders = duty ? leadersOf(world, world.unit(dwid)!, duty.role) : []
    return ok<DeductionPart[]>(
      leaders.map(({ id, name }) => ({
        dwName: dwname,
        userName: name,
        fraction: Math.round((fraction / leaders.length) * 100) / 100,
        userId: id,
        year,
        performanceReportConfigId: duty!.id,
      })),
    )
  },

  'performancereport/selectXcNumDw'(call) {
    const { world, user } = call
    // The ranking shows all streets and departments to everybody; `qx` tells the client which of
    // them this user may open.
    return ok<PatrolCount[]>(
      ranking(world, patrolsMeant(call), 'average').map(({ unit, units, patrols, average }) => ({
        dwId: unit.id,
        dwName: unit.jc,
        xcNum: patrols,
        dwNum: units,
        average,
        qx: Number(mayLookInto(world, user, unit.id)),
      })),
    )
  },

  'performancereport/selectXcNumPeople'(call) {
    const { world, number } = call
    const units = scoringWithin(world, number('dwId') ?? 0)
    // Fetched once, outside the loop over people. People without any patrol stay in the list with
    // 0.
    const patrols = patrolsMeant(call)
    return ok<PersonCount[]>(
      patrollersOf(world, units)
        .map(({ id, name, unit }) => ({
          dwId: unit,
          dwName: world.unit(unit)!.jc,
          userId: id,
          username: name,
          num: patrols.filter(({ inspection }) => inspection.user === id).length,
        }))
        .sort((a, b) => b.num - a.num),
    )
  },

  'performancereport/selectIssueLowest'(call) {
    const { world, user } = call
    return ok<HazardRate[]>(
      ranking(world, patrolsMeant(call), 'rate').map((one) => ({
        ...rateOf(one.unit, one),
        qx: Number(mayLookInto(world, user, one.unit.id)),
      })),
    )
  },

  /** The same of each unit within one, for its own staff. */
  'performancereport/selectIssueLowestDw'(call) {
    const { world, number } = call
    const patrols = patrolsMeant(call)
    // `count` gets one unit at a time, so each row covers its own staff and that of its estates.
    // The sort goes by the rate, which `rateOf` has put into `average`.
    return ok<HazardRate[]>(
      scoringWithin(world, number('dwId') ?? 0)
        .map((unit) => rateOf(unit, count(world, [unit], patrols)))
        .sort((a, b) => Number(b.average) - Number(a.average)),
    )
  },

  'performancereport/selectIssueLowestPeople'(call) {
    const { world, number } = call
    const unit = world.unit(number('dwId'))
    // An unknown unit becomes an empty list of units, which yields no records instead of those of
    // everybody.
    const records = patrolsBy(world, unit ? [unit] : [], patrolsMeant(call))
    const [rows, total] = paged(records, number('page'), number('pageSize'))
    return ok<OwnRecords>({ list: rows.map((record) => ownRow(world, record)), total })
  },
} satisfies Operations
