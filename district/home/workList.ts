// The work list: what somebody has to do today, this week and this month.
import type { Duties } from '../../src/assessment/open'
import type { Transfer } from '../../src/hazards/keys'
import type { WorkItem } from '../../src/home/openWorkItem'
import type { DispatchedRecord } from '../../src/patrol/records/inspection'
import { ok, ok0, refuse, type Call, type Operations } from '../http/operations'
import { type Archive, categoryOf, kindNames, summary } from '../world/archives'
import { day } from '../world/clock'
import { dispatchDetail, dispatches, dispatchIn, inspectionOf, stateFor } from '../world/dispatches'
import { dutyRole, roleDuties, roleName } from '../world/duties'
import { addWorkItem, type WorkItem as Listed } from '../world/messages'
import type { Person } from '../world/people'
import { patrolCategories } from '../world/plans'
import { isDone, plansOf } from '../world/planWork'
import { mayEdit } from '../world/rights'
import { isDoneBy } from '../world/taskWork'
import { doneOn } from '../world/threeYears'

/**
 * Answers what somebody has to do, and lets a dispatch be handed on. The list picks a user's work
 * items by date, and `subjectOf` works out their status anew from the records behind them, so
 * nothing here marks an item as done. A dispatch moves in a fixed order: `upFenpei` assigns a unit
 * and adds an item of type 10 for its people, then `upStatus` takes that unit's answer. Both steps
 * are kept on the dispatch in the shared world.
 */
type World = Call['world']

export default {
  /** `type` 1: due in the coming week, 2: due in the coming month. What is late stays until it is done. */
  'taskList/get'({ world, user, text }) {
    // Today counts, so 6 days ahead make a week; any `type` but 2 gets that. There is no lower
    // bound, hence overdue items pass as well.
    const last = day(text('type') === '2' ? 30 : 6)
    const rows = world.workItems
      .filter(({ user: owner, due }) => owner === user.id && due <= last)
      .map((item): WorkItem => ({
        id: item.id,
        type: item.type,
        content: item.content,
        isToday: item.due <= day(0),
        ...subjectOf(world, item),
      }))
    return ok0<WorkItem[]>(rows)
  },

  'taskList/getRelationInfo/{userId}/{id}'({ world, user, number }) {
    // An unknown id or somebody else's item leaves this undefined, which matches no transfer and
    // ends in the refusal below.
    const item = workItem(world, user, number('id'))
    if (item?.type === 7) {
      const { id: dwId } = world.unitOf(user)
      const year = new Date().getFullYear()
      const userType = dutyRole(user)
      return ok0<Duties>({ dwId, year, userType, userTypeName: roleName(userType) })
    }
    if (item?.type === 10)
      return ok0<DispatchedRecord>(dispatchDetail(world, user, dispatchIn(world, item.about)))
    const transfer = world.transfers.find(({ id }) => id === item?.about)
    if (!transfer) return refuse('该工作已不存在')
    return ok0<Transfer>({
      patrolCirculationRecordId: transfer.id,
      noweInfoId: transfer.hazard,
      dwId: transfer.from.unit,
      dwName: world.unit(transfer.from.unit)?.jc,
      time: transfer.deadline,
    })
  },

  /** The district hands an inspection to one of two units. */
  'POST taskList/upFenpei'({ world, number }) {
    const { dispatch, owner } = answered(world, number('id'))
    const unit = number('dwid')
    if (!dispatches(owner)) return refuse('没有分配权限')
    // An assignment is made once. A second one would leave the people of the first unit with items
    // that they could no longer answer.
    if (dispatch.assigned) return refuse('已分配')
    if (!dispatch.offered.includes(unit!)) return refuse('请选择分配单位')
    dispatch.assigned = unit
    const { name } = inspectionOf(world, dispatch)
    // Everybody in the unit gets an item of their own that leads back to the dispatch, and
    // `upStatus` can be called with the id of any of them.
    for (const person of world.people)
      if (person.unit === unit)
        addWorkItem(world, person.id, 10, `查看下发记录：${name}`, dispatch.id)
    return ok0()
  },

  /** That unit takes it on (`status` 1) or refuses (2). */
  'POST taskList/upStatus'({ world, number }) {
    const { dispatch, owner } = answered(world, number('id'))
    // Another status, say 3, finds no entry and gives undefined, which is refused like a unit that
    // wasn't assigned.
    const answer = ({ 1: 'accepted', 2: 'refused' } as const)[number('status') as 1 | 2]
    if (!answer || dispatch.assigned !== owner.unit) return refuse('没有接收权限')
    if (dispatch.answer) return refuse('已处理')
    dispatch.answer = answer
    return ok()
  },
} satisfies Operations

const workItem = (world: World, user: Person, id: number | undefined) =>
  world.workItems.find((one) => one.id === id && one.user === user.id)

/** The answers to a dispatch name nobody but the work item of whoever gives them. */
function answered(world: World, id: number | undefined) {
  const item = world.workItems.find((one) => one.id === id)
  const owner = world.people.find((person) => person.id === item?.user)
  // Thrown rather than returned, so that both callers can take the result apart unchecked. An
  // unknown item has no owner and ends here too.
  if (!owner || !mayEdit(owner)) throw refuse('没有编辑权限')
  return { dispatch: dispatchIn(world, item?.about), owner }
}

/** The state of a work item and the fields that lead to its record. */
function subjectOf(world: World, { type, about, user }: Listed): Partial<WorkItem> {
  const byId = <T extends { id: number }>(list: T[], id: number | undefined) =>
    list.find((one) => one.id === id)
  const owner = byId(world.people, user)!

  if (type === 1) return { status: Number(hasPatrolledToday(world, owner)) }
  if (type === 2) {
    const hazard = byId(world.hazards, about)
    const inspection = byId(world.inspections, hazard?.inspection)
    // With its hazard or inspection gone the item counts as done; nothing could tick it any more.
    if (!hazard || !inspection) return { status: 1 }
    const open = { status: Number(Boolean(hazard.rectified)), dwId: hazard.unit }
    if (inspection.free) return { ...open, relationId: hazard.id }
    return {
      ...open,
      patrolTroubleshootId: inspection.id,
      patrolTroubleshootInfoId: hazard.item,
      patrolCategories: inspection.sort === 'leader' ? 2 : 1,
    }
  }
  if (type === 3) {
    const task = byId(world.threeYearTasks, about)
    const dwName = world.unit(task?.unit)?.jc
    return {
      status: Number(!task || !!doneOn(world, task)),
      relationId: about,
      dwId: task?.unit,
      dwName,
    }
  }
  // Without a plan the item waits for next month's plans and is done once the unit has some. With
  // one, its first month decides: a plan for months 3 and 4 is ticked by an inspection for 3.
  if (type === 4) {
    const plan = byId(world.plans, about)
    const archive = byId(world.archives, plan?.archive)
    const category = byId(patrolCategories, plan?.category)
    return {
      // It stands on the list in the first of its months.
      status: Number(
        plan ? plan.stopped || isDone(plan, plan.months[0]) : hasPlansAhead(world, owner),
      ),
      relationId: about,
      archivesVo: archive && plannedArchive(archive),
      patrolBroadHeading: category && { id: category.id, broadHeadingName: category.name },
    }
  }
  // Type 5 names an assignment, type 6 an approval that leads to one. An approval is done in any
  // state but pending, whatever the unit has done about the task.
  if (type === 5 || type === 6) {
    const approval = type === 6 ? byId(world.approvals, about) : undefined
    const task = byId(world.assignments, approval?.assignment ?? about)
    const isDone = approval ? approval.state !== 'pending' : !task || isDoneBy(task, owner.unit)
    return {
      status: Number(isDone),
      relationId: about,
      theNewTaskAssign: task && { id: task.id, taskDictionaryId: task.kind, taskName: task.name },
    }
  }
  if (type === 7) return { status: Number(hasDoneDuties(world, owner)) }
  if (type === 8) {
    const vote = byId(world.votes, about)
    return { status: Number(!vote || vote.attachments.length > 0), relationId: about }
  }
  if (type === 10) {
    const dispatch = byId(world.dispatches, about)
    return { status: Number(!dispatch || stateFor(world, owner, dispatch) !== 0) }
  }
  // The types left over are about a transfer. Only a waiting one is open; a missing one gives
  // undefined and counts as done.
  const transfer = byId(world.transfers, about)
  return { status: Number(transfer?.state !== 'waiting') }
}

const hasPatrolledToday = ({ inspections }: World, { id }: Person) =>
  inspections.some(
    ({ user, sort, finished }) =>
      user === id && sort !== 'station' && finished?.slice(0, 10) === day(0),
  )

/** The plans of the next month are there: somebody has uploaded them in the office. */
function hasPlansAhead(world: World, { unit }: Person) {
  const now = new Date()
  // The constructor carries the year over: December is 11, so month 12 becomes January of the next
  // year. The day defaults to the first, so a 31st can't skip a short month.
  const next = new Date(now.getFullYear(), now.getMonth() + 1)
  const [year, month] = [next.getFullYear(), next.getMonth() + 1]
  return plansOf(world, { unit, year, month }).length > 0
}

function hasDoneDuties(world: World, person: Person) {
  const year = new Date().getFullYear()
  const { duties } = roleDuties(world, world.unitOf(person), dutyRole(person), year)
  // `every` holds for an empty list, so somebody without duties is done.
  return duties.every(({ light }) => light === 2)
}

function plannedArchive(archive: Archive) {
  const { name: mc, position: map } = summary(archive)
  const { id: typeId, name: typeName } = categoryOf(archive)
  return { id: archive.id, fileCategory: kindNames[archive.kind], typeId, typeName, mc, map }
}
