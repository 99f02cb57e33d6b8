// The records that were made for the plans of one kind.
import type { PlanItems } from '../../src/supervision/planItems'
import { ok, paged, type Operations } from '../http/operations'
import { planItems, plansOf } from '../world/planWork'
import { meantPlans } from './choice'

/**
 * Narrows the plans to those the request means, turns them into rows for the requested month, and
 * answers with one page of these rows beside the total.
 */
export default {
  'monitoringPlan/planList'(call) {
    const { world, number } = call
    const meant = meantPlans(call, number('type'))
    const rows = planItems(world, plansOf(world, meant), meant.month)
    const [list, total] = paged(rows, number('page'), number('pageSize'))
    return ok<PlanItems>({ list, total })
  },
} satisfies Operations
