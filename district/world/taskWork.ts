// How far units are with the tasks that they were given, and how a task gets its approvals.
import { refuse } from '../http/operations'
import type { World } from '../world'
import { savedActivities } from './activities'
import type { Approval, Assignment, Part } from './assignments'
import { day, stamp } from './clock'
import { addWorkItem, tell } from './messages'
import type { Person } from './people'
import { oversees } from './rights'

export const receivedBy = ({ assignments }: World, unit: number) =>
  assignments.filter(({ sent, to }) => sent && to.includes(unit))

/** One task, for somebody who gave, receives or approves it, or whose unit is above one of those. */
export function taskFor(world: World, person: Person, id: number | undefined): Assignment {
  const task = world.assignments.find((one) => one.id === id)
  const units = [task?.from, ...(task?.sent ? task.to : [])]
  const mayRead =
    task?.approvers.includes(person.id) ||
    units.some((unit) => unit && oversees(world, person, unit))
  if (!task || !mayRead) throw refuse('任务不存在')
  return task
}

/** A receipt can be changed until its day; one that is late is still taken. */
export const mayAnswer = ({ answerBy, to, sent, receipts }: Assignment, { unit }: Person) =>
  !!(sent && answerBy && to.includes(unit)) &&
  (answerBy >= day(0) || !receipts.some((receipt) => receipt.unit === unit))

// --- What units have done ---

/** The inspections and publicity records of a unit that serve a specific task. */
export function recordsFor(world: World, { id }: Part, unit: number) {
  const members = new Set(world.people.filter((one) => one.unit === unit).map((one) => one.id))
  const serves = ({ tasks, user }: { tasks: number[]; user: number }) =>
    tasks.includes(id) && members.has(user)
  return {
    inspections: world.inspections.filter((one) => one.finished && serves(one)),
    activities: savedActivities(world).filter(serves),
  }
}

/** 0 not the unit's own, 1 summed up and done, 2 begun, 3 nothing done yet. */
export function stateOf(world: World, { to }: Assignment, part: Part, unit: number) {
  if (!to.includes(unit)) return 0
  if (part.commits.some((commit) => commit.unit === unit)) return 1
  const { inspections, activities } = recordsFor(world, part, unit)
  return inspections.length || activities.length ? 2 : 3
}

/** A unit is done with a special task after its parts, with a notice after its receipt or reading it. */
export function isDoneBy(task: Assignment, unit: number) {
  const wroteOf = (written: { unit: number }[]) => written.some((one) => one.unit === unit)
  if (task.kind === 2) return task.parts.every(({ commits }) => wroteOf(commits))
  return task.answerBy ? wroteOf(task.receipts) : task.readBy.includes(unit)
}

// --- Approvals ---

/** Who has to approve it after this step. */
export function approversAfter({ assignments, people }: World, { assignment, approver }: Approval) {
  const { approvers } = assignments.find(({ id }) => id === assignment)!
  return approvers
    .slice(approvers.indexOf(approver) + 1)
    .map((id) => people.find((person) => person.id === id)!)
}

/** Gives an approval: the task goes to the next approver, to its receivers, or back to its author. */
export function decide(world: World, approval: Approval, given: Partial<Approval>) {
  Object.assign(approval, given, { time: stamp() })
  const task = world.assignments.find(({ id }) => id === approval.assignment)!
  if (approval.state === 'returned')
    return tell(world, task.author, 7, '任务退回', task.name, approval.id)
  const [next] = approversAfter(world, approval)
  if (next) {
    const step = { assignment: task.id, approver: next.id, state: 'pending', opinion: '' } as const
    const id = world.newId()
    world.approvals.push({ id, ...step })
    tell(world, next.id, 7, '任务审批', `请审批：${task.name}`, id)
    return addWorkItem(world, next.id, 6, `审批任务：${task.name}`, id)
  }
  task.sent = stamp()
  const [type, title] = task.kind === 5 ? ([5, '预警通知'] as const) : ([4, '任务交办'] as const)
  for (const { id, unit } of world.people) {
    if (!task.to.includes(unit)) continue
    tell(world, id, type, title, task.name, task.id)
    addWorkItem(world, id, 5, `办理任务：${task.name}`, task.id)
  }
}
