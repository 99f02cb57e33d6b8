// Assigned tasks, and the role in which somebody deals with hazards and tasks.
import type { ObjectRecord } from '../../src/patrol_records/replies'
import type { PublicityRows } from '../../src/publicity/replies'
import { ok, type Call, type Operations } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import { activityRow } from '../publicity/activities'
import { savedActivities } from '../world/activities'
import type { Inspection } from '../world/inspections'
import { roleOf } from '../world/rights'
import { receivedBy } from '../world/taskWork'

/** Whether a record of a unit serves the special tasks that a request names. */
function thoseThatServe({ world, user, number }: Call) {
  const gave = number('isPostOrGet') === 1
  const [part, task] = [number('taskSpecialId'), number('theNewTaskAssignId')]
  const parts = world.assignments
    .filter(({ id, from }) => (!task || id === task) && (!gave || from === user.unit))
    .flatMap((assignment) => assignment.parts.map(({ id }) => id))
    .filter((id) => !part || id === part)
  const own = world.within(user.unit)
  return (tasks: number[], unit: number) =>
    (gave || own.has(unit)) && tasks.some((id) => parts.includes(id))
}

export default {
  'taskAssign/isPostOrGet': ({ world, user }) => ok<number>(roleOf(user, world.unitOf(user))),

  /** 1 while the user's unit has a task that nobody there has opened. */
  'taskAssign/showIsCheck': ({ world, user: { unit } }) =>
    ok<number>(Number(receivedBy(world, unit).some(({ readBy }) => !readBy.includes(unit)))),

  /**
   * Patrol records that serve special tasks: of the units that have a task from the user's unit
   * (`isPostOrGet` 1), else of the user's own. `pageRows` is the page.
   */
  'taskAssign/xunchaList'(call) {
    const serves = thoseThatServe(call)
    const isMeant = ({ tasks, unit }: Inspection) => serves(tasks, unit)
    return ok<ObjectRecord[]>(...objectRecords(call, isMeant, 'pageRows'))
  },

  /** The same of publicity records, perhaps only those of some types. */
  'taskAssign/deploymentList'(call) {
    const { world, numbers } = call
    const serves = thoseThatServe(call)
    const wanted = numbers('deployId')
    const found = savedActivities(world).filter(
      ({ user, tasks, types }) =>
        serves(tasks, world.people.find(({ id }) => id === user)!.unit) &&
        (!wanted.length || types.some((type) => wanted.includes(type))),
    )
    return ok<PublicityRows>({ list: found.map((one) => activityRow(world, one)) })
  },
} satisfies Operations
