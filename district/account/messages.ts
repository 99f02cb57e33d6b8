// The message centre, and the warning that the home screen shows above its news.
import type { Approval, Message as Listed, Messages, Warning } from '../../src/account/openMessage'
import { ok, ok0, paged, refuse, type Call, type Operations } from '../http/operations'
import { day } from '../world/clock'
import { emergenciesOf } from '../world/emergencies'
import type { Message } from '../world/messages'
import { openMonths } from '../world/planWork'

/**
 * Serves the stored messages of a user, newest first, and changes them in place in the world's own
 * list. Each listed message also gets the fields from subjectOf, which lead the client on to the
 * record it is about. Approvals and warnings are not stored as messages but read from the world's
 * approvals and assignments.
 */
export default {
  'Information/selectInformation'({ world, user, number }) {
    // The filter makes a new array, so sorting it leaves the order of world.messages alone.
    const mine = world.messages
      .filter(({ to }) => to === user.id)
      .sort((a, b) => b.time.localeCompare(a.time))
    const [rows, total] = paged(mine, number('page'), number('num'))
    const list = rows.map((message): Listed => ({
      id: message.id,
      informationTypeId: message.type,
      title: message.title,
      content: message.content,
      time: message.time,
      status: message.read ? 1 : 2,
      ...subjectOf(world, message),
    }))
    return ok<Messages>({ list, list1: list, total })
  },

  /** Marks one message as read, or several. */
  'Information/updateInformation'({ world, numbers }) {
    const ids = numbers('id')
    const chosen = world.messages.filter(({ id }) => ids.includes(id))
    // Unknown ids are passed over as long as one matches; only a request that matches nothing is
    // refused.
    if (!chosen.length) return refuse('消息不存在')
    for (const message of chosen) message.read = true
    return ok()
  },

  'Information/deleteInformation'({ world, number }) {
    const place = world.messages.findIndex(({ id }) => id === number('id'))
    // Without this check a place of -1 would make splice remove the last message.
    if (place < 0) return refuse('消息不存在')
    world.messages.splice(place, 1)
    return ok()
  },

  /** The approval that a message is about. */
  'Information/getRelationInfo'({ world, number }) {
    const approval = world.approvals.find(({ id }) => id === number('relationId'))
    const task = world.assignments.find(({ id }) => id === approval?.assignment)
    // Without an approval the search for the task looks for an undefined id, so one check covers
    // both.
    if (!approval || !task) return refuse('审批记录不存在')
    return ok0<Approval>({
      status: approval.state === 'pending' ? 0 : 1,
      theNewTaskAssignId: task.id,
      approvalRecordId: approval.id,
      taskDictionaryId: task.kind,
    })
  },

  /** Weather and hydrology warnings that still hold for the user's unit. */
  'Information/getYjtz/{userId}': ({ world, user }) =>
    ok0<Warning[]>(
      world.assignments
        .filter(({ sent, until, to }) => sent && until && until >= day(0) && to.includes(user.unit))
        .map(({ id }): Warning => ({ relationId: id })),
    ),
} satisfies Operations

/** The fields that lead from a message to its record. */
function subjectOf(world: Call['world'], { type, about }: Message) {
  // What `about` holds depends on the type: here it is the id of a hazard, and the client gets its
  // inspection and item instead. A hazard that is gone leaves both undefined.
  if (type === 1) {
    const hazard = world.hazards.find(({ id }) => id === about)
    return { patrolTroubleshoot: hazard?.inspection, patrolTroubleshootInfoId: hazard?.item }
  }
  if (type === 2) return { threeYearActionLogId: about }
  if (type === 3) {
    const plan = world.plans.find(({ id }) => id === about)
    // The first open month wins, and a plan with none open falls back to its first month: with
    // months 3, 6 and 9, of which 6 and 9 are open, this gives 6.
    const month = plan && (openMonths(plan)[0] ?? plan.months[0])
    return {
      year: plan?.year,
      month,
      timeType: 2,
      supervisionExamineType: plan?.kind,
      supervisionExaminePlanDetailId: about,
      supervisionExamineUnitId: plan?.unit,
    }
  }
  // This type ignores `about` and leads to the first emergency in the list, if there is one.
  if (type === 6) return { relationId: emergenciesOf(world)[0]?.id }
  return type === 4 ? { taskAssignId: about } : { relationId: about }
}
