// Changes to the plans of this year: another object, or an end before they are carried out.
import type {
  ChangeableCounts,
  ChangedPlan,
  OpenPlan,
  OpenPlans,
  PlanAmendment,
  PlanChange,
} from '../../src/supervision/plans'
import { type Call, ok, ok0, type Operations, refuse } from '../http/operations'
import { summary } from '../world/archives'
import { readStamp, stamp } from '../world/clock'
import { monthsOf, plannedObject, type Plan } from '../world/plans'
import { isDone } from '../world/planWork'
import { oversees } from '../world/rights'
import { planIn } from './choice'

/** Also those that were stopped, with all below the user's unit. */
function changeable({ world, user }: Call, kind: 1 | 2) {
  const near = world.within(user.unit)
  const year = new Date().getFullYear()
  return world.plans.filter(
    (plan) => near.has(plan.unit) && plan.kind === kind && plan.year === year,
  )
}

export default {
  'monitoringPlan/selectByDwidNum'(call) {
    // Stopped plans are counted too, on whichever side `isDone` puts them.
    const count = (kind: 1 | 2, done: boolean) =>
      changeable(call, kind).filter((plan) => isDone(plan) === done).length
    return ok0<ChangeableCounts>({
      zdywc: count(1, true),
      zdwwc: count(1, false),
      ybywc: count(2, true),
      ybwwc: count(2, false),
    })
  },

  'monitoringPlan/selectByjtqx'(call) {
    // In `ifTermination` a stop outweighs earlier changes: 0 for a stopped plan, 1 for one that
    // was only changed, null for one never touched.
    const open = (kind: 1 | 2) =>
      changeable(call, kind)
        .filter((plan) => !isDone(plan))
        .map((plan): OpenPlan => ({
          id: plan.id,
          eoid: plan.object,
          enterpriseName: nameOf(call, plan),
          jc: call.world.unit(plan.unit)?.jc,
          month: monthsOf(plan),
          ifTermination: plan.stopped ? 0 : plan.changes.length ? 1 : null,
        }))
    return ok0<OpenPlans>({ zdwwc: open(1), ybwwc: open(2) })
  },

  'POST json monitoringPlan/upAmendantrecord'(call) {
    const { world, editor, json } = call
    const { ifTermination, rearName = '', updateReason: reason = '' } = json<PlanAmendment>()
    const plan = planIn(call, 'supervisionExaminePlanDetailId')
    if (!oversees(world, editor, plan.unit)) return refuse('没有权限修改该单位的计划')
    // A stopped plan stays in the lists but takes no further change, so a stop is final here.
    if (plan.stopped || isDone(plan)) return refuse('只能对未完成计划进行修改')
    const after = rearName.trim()
    // This stands before the two cases part, so ending a plan needs a name as well as a reason,
    // although the name is then not used.
    if (!after || !reason.trim()) return refuse('请填写对象和原因')
    // Must be read before the plan is altered below, or the history would show the new name on
    // both sides.
    const before = nameOf(call, plan)
    if (ifTermination === 0) plan.stopped = true
    else if (after !== before) {
      // A new name is linked to an archive of the same name if that lies within the plan's unit,
      // or anywhere if its kind is `zdqy`.
      const near = world.within(plan.unit)
      const archive = world.archives.find((one) => {
        const { name, unit } = summary(one)
        return name === after && (near.has(unit) || one.kind === 'zdqy')
      })
      // Without a match `archive` becomes undefined and the plan keeps only the name. The category
      // is cleared so that it no longer decides what the plan is about.
      Object.assign(plan, { archive: archive?.id, category: undefined, name: after })
    }
    // Reached in each case that wasn't refused: a stop is recorded with the old name on both
    // sides, and so is a request that repeats the current name.
    plan.changes.push({
      id: world.newId(),
      user: editor.id,
      time: stamp(),
      before,
      after: ifTermination === 0 ? before : after,
      reason,
    })
    return ok()
  },

  'monitoringPlan/amendantrecordHistoryObject'(call) {
    // Kind 3 is left out, as in the other lists here.
    const changed = ([1, 2] as const)
      .flatMap((kind) => changeable(call, kind))
      .filter(({ changes }) => changes.length)
    return ok0<ChangedPlan[]>(
      changed.map((plan) => ({
        id: plan.object,
        jc: call.world.unit(plan.unit)?.jc,
        name: nameOf(call, plan),
        num: plan.changes.length,
      })),
    )
  },

  'monitoringPlan/amendantrecordHistory'({ world, number }) {
    const plan = world.plans.find(({ object }) => object === number('id'))
    if (!plan) return refuse('计划不存在或已删除')
    // Changes are appended as they happen, so reversing puts the newest first. `toReversed` makes
    // a copy; reversing in place would turn round the plan's own history.
    return ok0<PlanChange[]>(
      plan.changes.toReversed().map(({ before, after, reason, user, time }) => ({
        front_name: before,
        rear_name: after,
        update_reason: reason,
        jc: world.unit(plan.unit)?.jc,
        userName: world.nameOf(user),
        update_time: readStamp(time).getTime(),
      })),
    )
  },
} satisfies Operations

/**
 * A `const` may stand below its users here, because the handlers run only after the whole module
 * has been loaded.
 */
const nameOf = ({ world }: Call, plan: Plan) => plannedObject(world.archives, plan).name
