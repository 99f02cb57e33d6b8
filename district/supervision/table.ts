// The plans of a district, counted by street or by department.
import type { PlanCounts } from '../../src/supervision/plans'
import { ok, type Operations } from '../http/operations'
import { plansOf } from '../world/planWork'
import { meantPlans } from './choice'

export default {
  /** `type` 1 streets, 0 departments; each counted with all below it. */
  'SupervisionStatistics/selectSupervisionStatisticsByUserId'(call) {
    const { world, number } = call
    const meant = meantPlans(call)
    const near = world.within(meant.unit)
    const wanted = number('type') === 0 ? 1 : 100
    return ok<PlanCounts[]>(
      world.units
        .filter(({ id, lev, dwlxid }) => lev === 1 && dwlxid === wanted && near.has(id))
        .map(({ id: unit, jc }) => {
          const count = (kind: 1 | 2 | 3) => plansOf(world, { ...meant, unit, kind }).length
          return { id: unit, name: jc, total: count(1), totalTwo: count(2), totalThree: count(3) }
        }),
    )
  },
} satisfies Operations
