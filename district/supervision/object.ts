// One planned object: its months, and what was done for each of them.
import type {
  LinkedInspection,
  PlannedMonthRecords,
  PlannedObject,
  PlanReport as ShownReport,
  PlanReportDetail,
} from '../../src/supervision/plans'
import { bare, type Call, ok, okNone, type Operations, paged, refuse } from '../http/operations'
import { monthsOf, plannedObject, type Plan, type PlanReport } from '../world/plans'
import { objectRow, patrolRecords } from '../world/records'
import { planIn } from './choice'

/**
 * Shows one plan month by month, then the reports and inspections behind a month, then a single
 * report in full. The plan's own `inspections` hold ids and months, and the records themselves are
 * fetched through `inspections()`, on which both the month rows and the paged list rest. Reports
 * lie inside the plan and are shaped by shared helpers, so that list and detail agree.
 */
export default {
  'SupervisionExamine/selectSupervisionById'(call) {
    const { world, number } = call
    const plan = planIn(call, 'id')
    const { archive, name } = plannedObject(world.archives, plan)
    // Counts only for plans with separate months. With months 3, 4 and 5, asking for 4 gives one
    // row, "4"; a span gives its single row whatever was asked.
    const asked = number('month')
    return ok<PlannedObject>({
      SelectSuper: {
        id: plan.id,
        mc: world.unit(plan.unit)?.jc,
        enterpriseName: name,
        enterpriseId: archive?.id,
        month: monthsOf(plan),
      },
      List: plan.isSpan
        ? [{ month: monthsOf(plan), ...latest(call, plan) }]
        : plan.months
            .filter((month) => !asked || month === asked)
            .map((month) => ({ month: String(month), ...latest(call, plan, month) })),
    })
  },

  /** What was written down for a month or a span of them, and a page of the inspections that were made. */
  'Xx/selectThreeYearnLuoShiList1'(call) {
    const { world, number } = call
    const plan = planIn(call, 'logId')
    const month = number('month')
    // Without a month, or with 0, both lists cover the whole plan. Only the inspections are paged;
    // the reports come complete each time.
    const made = inspections(call, plan, month)
    const [page] = paged(made, number('page'), number('rows'))
    return bare<PlannedMonthRecords>({
      ls: plan.reports
        .filter((one) => !month || one.month === month)
        .map((one) => ({
          ...reportFields(call, plan, one),
          choosePeople: one.companions.join(),
          file: [...one.photos, ...one.files.map(fileFields)],
        })),
      gl: page.map((record): LinkedInspection => {
        // Here `isok` is 1 when the record has a hazard and 0 when it has none, the reverse of
        // what the name suggests.
        const row = objectRow(world, record)
        return {
          ptId: row.patrolTroubleshootId,
          infoId: row.patrolTroubleshootInfoId,
          type: row.unitsName,
          isok: Number(!!record.hazard),
          isRectifica: row.isRectifica,
          yhlb: row.yhlb,
          username: row.ptPerson,
          addTime: row.niAddtime,
        }
      }),
    })
  },

  'monitoringPlan/luoshiDec'(call) {
    const { world, number } = call
    // The request names only the report, and reports are kept within their plans, so the plans are
    // gone through until one holds it. The refusal below is reached only when none does.
    for (const plan of world.plans) {
      const report = plan.reports.find(({ id }) => id === number('id'))
      if (report)
        return okNone<PlanReportDetail>({
          ...reportFields(call, plan, report),
          patrolParticipantList: report.companions.map((name) => ({ name })),
          img: report.photos,
          file: report.files.map(fileFields),
        })
    }
    return refuse('落实记录不存在或已删除')
  },
} satisfies Operations

/**
 * The month comes from the plan's own entry, not from the date of the record. The order is
 * whatever `patrolRecords` returns, and `latest` takes the first.
 */
function inspections({ world }: Call, plan: Plan, month?: number) {
  const counted = plan.inspections.filter((one) => !month || one.month === month)
  const made = counted.map(({ id }) => id)
  return patrolRecords(world, ({ id }) => made.includes(id))
}

/** Who carried out the plan in a month or in all of them, and when. */
function latest(call: Call, plan: Plan, month?: number) {
  // An inspection goes before a report, for the name as well as the time. Only the first of each
  // is looked at.
  const [inspected] = inspections(call, plan, month)
  const reported = plan.reports.find((one) => !month || one.month === month)
  const user = inspected?.inspection.user ?? reported?.user
  // Nobody has done anything yet: the row keeps an empty name and has no time.
  if (!user) return { name: '' }
  return {
    name: call.world.nameOf(user),
    time: (inspected?.inspection.finished ?? reported!.time).slice(0, 16),
  }
}

/**
 * The name of a file travels as `remark`; photos are passed on without this step.
 */
const fileFields = ({ path, name }: PlanReport['files'][number]) => ({ path, remark: name })

/**
 * Times are cut to 16 characters, so 2024-05-01 08:30:00 ends at the minutes. A plan whose object
 * has an empty name is shown as a random check.
 */
const reportFields = ({ world }: Call, plan: Plan, report: PlanReport): ShownReport => ({
  dwname: world.unit(plan.unit)?.jc,
  addTime: report.time.slice(0, 16),
  username: world.nameOf(report.user),
  type: plannedObject(world.archives, plan).name || '随机抽查',
  content: report.text,
})
