// Which plans a request means, and whether its user may see them.
import { refuse, type Call } from '../http/operations'
import { oversees } from '../world/rights'
import type { MeantPlans } from '../world/planWork'
import type { PlanKind } from '../world/plans'

/** The plans of the unit in `dwId`, or of the user's own, in a year or a month. */
export function meantPlans({ world, user, number }: Call, kind?: number): MeantPlans {
  const unit = number('dwId') || user.unit
  if (!oversees(world, user, unit)) throw refuse('没有权限查看该单位的计划')
  return {
    unit,
    kind: kind as PlanKind | undefined,
    year: number('year') ?? new Date().getFullYear(),
    month: number('month'),
  }
}
