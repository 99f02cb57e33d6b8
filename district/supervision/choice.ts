// Which plans a request means, whether its user may see them, and how lists show one.
import { editions } from '../../src/common/edition'
import type { PlanRow } from '../../src/supervision/plans'
import { refuse, type Call } from '../http/operations'
import { categoryOf } from '../world/archives'
import { monthsOf, plannedObject, type Plan, type PlanKind } from '../world/plans'
import { isDone, timesDone, type MeantPlans } from '../world/planWork'
import { mayEdit, unitIn, workArea } from '../world/rights'

/** The plans of the unit in `dwId`, or of all where the user works, in a year or a month. */
export function meantPlans(call: Call, kind?: number): MeantPlans {
  const { world, user, number } = call
  const own = workArea(world, user).id
  const unit = unitIn(call)?.id ?? own
  if (!world.within(own).has(unit)) throw refuse('没有权限查看该单位的计划')
  return {
    unit,
    kind: kind as PlanKind | undefined,
    year: number('year') ?? new Date().getFullYear(),
    month: number('month'),
  }
}

/** The plan that a parameter names. */
export function planIn({ world, number }: Call, parameter: string): Plan {
  const plan = world.plans.find(({ id }) => id === number(parameter))
  if (!plan) throw refuse('计划不存在或已删除')
  return plan
}

/** One plan as the user may see and carry it out, in one of its months or in all of them. */
export function planRow({ world, user, sent }: Call, plan: Plan, month?: number): PlanRow {
  const { archive, name } = plannedObject(world.archives, plan)
  const unit = world.unit(plan.unit)!.jc
  return {
    id: plan.id,
    roomId: plan.unit,
    ...(plan.kind === 3 ? { unitName: unit } : { sqname: name }),
    mc: unit,
    month: monthsOf(plan),
    number: month ? plan.times : plan.times * plan.months.length,
    xcNum: timesDone(plan, month),
    active: sent.edition ? editions[sent.edition].path.slice(1) : null,
    state: isDone(plan, month),
    canPatrol: mayEdit(user) && user.unit === plan.unit,
    fileCategoryId: archive ? categoryOf(archive).id : 0,
  }
}
