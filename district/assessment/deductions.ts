// What units lose points for. It is counted whenever somebody asks: what is carried out, answered or
// rectified costs nothing any more, and each deduction leads to what caused it.
import type { ScoreDeduction } from '../../src/assessment/scores'
import type { World } from '../world'
import { day, daysAgo } from '../world/clock'
import { roleDuties } from '../world/duties'
import { family } from '../world/family'
import type { PlanKind } from '../world/plans'
import { isDone, plansOf } from '../world/planWork'
import { ownRow, patrolRecords, type PatrolRecord } from '../world/records'
import { isDoneBy } from '../world/taskWork'
import { doneOn } from '../world/threeYears'
import { comparedUnits, patrolsIn, ranking, rounded, scoringUnits, staffOf } from './patrols'

/**
 * Derives the deductions of units from the current state of the world each time they are asked
 * for. `deductionsIn` builds one `Month` for each month that has begun and has finished patrols,
 * hands it to each rule's `causes`, and `deductionOf` turns every resulting `Cause` into a row
 * with points and links. Some rules charge only the running month, the two rankings and the patrol
 * minimum only a month that is over, and plans both. The one thing kept between requests is
 * `known`, which lets a deduction retain its number and be found again by `deductionNamed`.
 */
interface Month {
  world: World
  year: number
  month: number
  /** It is not over yet. What is open weighs on the month that runs. */
  runs: boolean
  /**
   * Only the patrols finished in this month. The list is never empty, because `deductionsIn`
   * leaves out a month without any.
   */
  patrols: PatrolRecord[]
}

/**
 * Whatever a cause holds besides `unit`, `content` and `times` is copied onto the finished
 * deduction, so a `classConfigId` given here overrides that of the rule.
 */
type Cause = Partial<ScoreDeduction> & {
  unit: number
  content: string
  /** How often it costs the points of its rule. */
  times?: number
}

interface Rule {
  /** How the client knows what lies behind it; a cause can say it better. */
  classConfigId?: number
  configId?: number
  /**
   * Multiplied by the `times` of a cause, which counts as 1 when absent.
   */
  points: number
  text: string
  causes: (month: Month) => Cause[]
}

/** The plans that a unit has left open in a month. */
export const openPlans = (
  world: World,
  unit: number,
  { kind, year, month }: { kind: PlanKind; year: number; month: number },
) =>
  plansOf(world, { unit, kind, year, month }).filter(
    (plan) => plan.unit === unit && !isDone(plan, month),
  )

const plans = (kind: PlanKind, classConfigId: number, name: string): Rule => ({
  classConfigId,
  points: 0.5,
  text: `${name}当月未完成的，每项扣0.5分，完成后不再扣分。`,
  // `runs` is ignored here, so a plan still open from an earlier month goes on costing points for
  // that month. Three open plans make one deduction of 3 × 0.5 = 1.5.
  causes: ({ world, year, month }) =>
    scoringUnits(world).flatMap(({ id: unit }) => {
      const times = openPlans(world, unit, { kind, year, month }).length
      return times ? { unit, content: `${month}月${name}有${times}项未完成`, times } : []
    }),
})

/**
 * The comparison is strict: somebody with two patrols is listed, somebody with three is not.
 */
const fewest = 3
/** Who of a unit has patrolled too little. */
export const idlePeople = (world: World, unit: number, patrols: PatrolRecord[]) =>
  staffOf(world, [world.unit(unit)!]).filter(
    ({ id }) => patrols.filter(({ inspection }) => inspection.user === id).length < fewest,
  )

const last = (configId: number, by: 'average' | 'rate', name: string): Rule => ({
  classConfigId: 2,
  configId,
  points: 2,
  text: `${name}每月排名末位的街道或部门，扣2分。`,
  causes({ world, month, runs, patrols }) {
    // `ranking` sorts from best to worst, so the last entry bears the deduction. The sort is
    // stable, so among equals it falls on the one that comes last in `world.units`.
    const { unit } = ranking(world, patrols, by).at(-1)!
    return runs ? [] : [{ unit: unit.id, content: `${month}月${name}排名末位` }]
  },
})

/**
 * From the kind of a task to the class of its deduction. All four classes belong to the first
 * group of `classes` in scores.ts.
 */
const taskClasses = { 1: 12, 2: 11, 4: 13, 5: 3 }

/**
 * The place of a rule in this array is part of the key under which its deductions are remembered.
 */
const rules: Rule[] = [
  plans(1, 6, '重点检查计划'),
  plans(2, 7, '一般检查计划'),
  plans(3, 1, '随机抽查计划'),
  last(18, 'average', '巡查排查数'),
  last(19, 'rate', '隐患发现率'),
  {
    classConfigId: 2,
    configId: 20,
    points: 0.2,
    text: `每人每月巡查排查不少于${fewest}次，不足的每人扣0.2分。`,
    causes: ({ world, month, runs, patrols }) =>
      scoringUnits(world).flatMap(({ id: unit }) => {
        const times = idlePeople(world, unit, patrols).length
        return times && !runs
          ? { unit, content: `${month}月${times}人巡查排查次数不足`, times }
          : []
      }),
  },
  {
    points: 1,
    text: '过了回执截止日期、或收到三天后（无需回执的）仍未完成的任务，按其扣分分值扣分，完成后不再扣分。',
    // A reply date decides alone where there is one; the sending date counts only without it. The
    // rule's own 1 point is multiplied by those of the task, so a task of 2 points costs 2 for
    // each addressed unit that has not finished it.
    causes: ({ world, runs }) =>
      world.assignments
        .filter(({ points }) => runs && points)
        .filter(({ sent, answerBy }) => sent && (answerBy ? answerBy < day(0) : sent < daysAgo(2)))
        .flatMap((task) =>
          task.to
            .filter((unit) => !isDoneBy(task, unit))
            .map((unit) => ({
              unit,
              content: `任务未完成：${task.name}`,
              times: task.points,
              classConfigId: taskClasses[task.kind],
              taskAssignId: task.id,
            })),
        ),
  },
  {
    classConfigId: 4,
    points: 1,
    text: '三年行动任务超过时限仍未落实的，每项扣1分，落实后不再扣分。',
    causes: ({ world, runs }) =>
      world.threeYearTasks
        .filter((task) => runs && task.deadline < day(0) && !doneOn(world, task))
        .map(({ id, unit, name }) => ({ unit, content: `三年行动未落实：${name}`, formId: id })),
  },
  {
    classConfigId: 5,
    points: 0.2,
    text: '领导本年度尚未开始履行的职责，每项扣0.2分，有履职记录后不再扣分。',
    // Duties without any `work` are skipped, as they count as done by default. Records are looked
    // up for the whole year, so the charge is made once, in the running month, and not in every
    // month.
    causes: ({ world, year, runs }) =>
      (runs ? comparedUnits(world) : []).flatMap((unit) =>
        [1, 2, 3, 4, 5]
          .flatMap((role) => roleDuties(world, unit, role, year).duties)
          .filter(({ duty, records }) => duty.work.length && !records.length)
          .map(({ duty }) => ({
            unit: unit.id,
            content: `领导履职未开始：${duty.content}`,
            performanceReportConfigId: duty.id,
          })),
      ),
  },
  {
    points: 0.1,
    text: '隐患超过期限仍未整改的，每处扣0.1分，整改后不再扣分。',
    // Goes through all patrol records and not just those of the month, since a hazard overdue now
    // may have been found long before.
    causes: ({ world, runs }) =>
      patrolRecords(world, () => runs)
        .filter(({ inspection, hazard }) => {
          // A free patrol sets the date on which the hazard was found against today, any other
          // patrol the deadline. Without such a date nothing is charged.
          const due = inspection.free ? hazard?.found : hazard?.deadline
          return due && due < day(0) && !hazard!.rectified
        })
        .map((record) => {
          const row = ownRow(world, record)
          // The points go to the unit that the hazard names, which need not be that of the person
          // who patrolled.
          return {
            unit: record.hazard!.unit,
            content: `隐患逾期未整改：${row.title}`,
            classConfigId: record.inspection.free ? 10 : 9,
            patrolTroubleshoot: row.patrol_troubleshoot,
            patrolTroubleshootInfoId: row.patrol_troubleshoot_info_id,
            infoId: row.id,
          }
        }),
  },
]

/** Those that somebody has seen keep their number. */
const known = family(() => new Map<string, { deduction: ScoreDeduction; rule: Rule }>())

/** The deductions of all units in a year or one of its months, the latest first. */
export function deductionsIn(world: World, year: number, month?: number): ScoreDeduction[] {
  const now = new Date()
  // Adding `month - 1` to this gives the distance from the current month. In March 2025, for the
  // year 2025, it is 0 - 2 = -2: March yields 0 and runs, January yields -2 and is over, April
  // yields 1 and is skipped.
  const running = (year - now.getFullYear()) * 12 - now.getMonth()
  const months = month ? [month] : Array.from({ length: 12 }, (_, index) => 12 - index)
  const patrols = patrolsIn(world, year, month)
  return months.flatMap((month) => {
    // Characters 5 and 6 of the date string are its month, so `2025-03-…` gives 3.
    const ofMonth = patrols.filter(
      ({ inspection }) => Number(inspection.finished!.slice(5, 7)) === month,
    )
    // Nothing is scored before it has begun, nor where there are no records.
    if (running + month - 1 > 0 || !ofMonth.length) return []
    const about = { world, year, month, runs: running + month - 1 === 0, patrols: ofMonth }
    return rules.flatMap((rule) =>
      rule.causes(about).map((cause) => deductionOf(about, rule, cause)),
    )
  })
}

function deductionOf({ world, year, month }: Month, rule: Rule, cause: Cause): ScoreDeduction {
  // The names taken out here keep `unit` and `times` off the reply; `links` is spread last below
  // so that its values win over those of the rule.
  const { unit, times = 1, content, ...links } = cause
  const { classConfigId = 0, configId, points } = rule
  const name = world.unit(unit)!.jc
  const subject =
    links.infoId ?? links.taskAssignId ?? links.formId ?? links.performanceReportConfigId
  // Neither the text nor `times` is in the key, so a deduction keeps its number when three open
  // plans become two. The subject tells apart several causes that one rule finds for the same unit
  // and month.
  const key = [rules.indexOf(rule), unit, year, month, subject].join()
  const deduction = {
    id: known(world).get(key)?.deduction.id ?? world.newId(),
    content: `${name}：${content}`,
    fraction: rounded(points * times),
    classConfigId,
    configId,
    year,
    month,
    dwid: unit,
    dwname: name,
    ...links,
  }
  // Stored anew each time, so the remembered entry has the latest points. Nothing is removed, so a
  // number once given out can still be looked up after its cause is gone.
  known(world).set(key, { deduction, rule })
  return deduction
}

/** One that a request names, with its rule. */
export const deductionNamed = (world: World, id: number | undefined) =>
  [...known(world).values()].find(({ deduction }) => deduction.id === id)
