// The plans of one unit, and what a patrol of them begins with.
import type { PlanItemRow } from '../../src/supervision/planItems'
import type { PlanGroups, PlannedPatrol, PlanRow } from '../../src/supervision/plans'
import { bare, ok, ok0, type Call, type Operations } from '../http/operations'
import { kindNames, summary } from '../world/archives'
import { monthsOf, patrolCategories, plannedObject, type Plan } from '../world/plans'
import { planItems, plansOf } from '../world/planWork'
import { meantPlans, planIn, planRow } from './choice'

export default {
  /** Key and general plans, in groups by the unit that carries them out. */
  'SupervisionExamine/selectSupervision'(call) {
    const meant = meantPlans(call, call.number('categoriesId'))
    const groups: PlanGroups = {}
    for (const plan of plansOf(call.world, meant))
      (groups[plan.unit] ??= []).push({
        ...planRow(call, plan, meant.month),
        month: plan.isSpan
          ? `${monthsOf(plan)}月`
          : plan.months.map((month) => `${month}月`).join('、'),
      })
    return bare<PlanGroups>(groups)
  },

  'SupervisionExamine/selectSupervisionByRandom'(call) {
    const meant = meantPlans(call, 3)
    return ok<PlanRow[]>(plansOf(call.world, meant).map((plan) => planRow(call, plan, meant.month)))
  },

  /** The records that were made for one random check. */
  'SupervisionExamine/selectSupervisionByRandomList'(call) {
    return ok<PlanItemRow[]>(planItems(call.world, [planIn(call, 'planId')]))
  },

  'enterprise/getArchivesByPlanDetailId'(call) {
    return ok0<PlannedPatrol>(patrolOf(call, planIn(call, 'id')))
  },
} satisfies Operations

function patrolOf({ world }: Call, plan: Plan): PlannedPatrol {
  const category = patrolCategories.find(({ id }) => id === plan.category)
  if (category) return { type: 2, data: { id: category.id, broadHeadingName: category.name } }
  const { archive, name } = plannedObject(world.archives, plan)
  // An object that was only named is described on the spot.
  if (!archive) return { type: 1, data: { id: 0, fileCategory: '其他', mc: name } }
  const { id, kind } = archive
  return {
    type: 1,
    data: { id, fileCategory: kindNames[kind], mc: name, map: summary(archive).position },
  }
}
