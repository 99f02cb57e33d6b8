// Assigned tasks, and the role in which somebody deals with hazards and tasks.
import type { ObjectRecord } from '../../src/patrol_records/replies'
import { ok, type Operations } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import type { Inspection } from '../world/inspections'
import { roleOf } from '../world/rights'

export default {
  'taskAssign/isPostOrGet': ({ world, user }) => ok<number>(roleOf(user, world.unitOf(user))),

  /** 1 while the user's unit has a task that nobody there has opened. */
  'taskAssign/showIsCheck': ({ world, user: { unit } }) =>
    ok<number>(
      Number(
        world.assignments.some(({ to, readBy }) => to.includes(unit) && !readBy.includes(unit)),
      ),
    ),

  /**
   * Patrol records that serve special tasks: of the units that have a task from the user's unit
   * (`isPostOrGet` 1), else of the user's own. `pageRows` is the page.
   */
  'taskAssign/xunchaList'(call) {
    const { world, user, number } = call
    const gave = number('isPostOrGet') === 1
    const [part, task] = [number('taskSpecialId'), number('theNewTaskAssignId')]
    const parts = world.assignments
      .filter(({ id, from }) => (!task || id === task) && (!gave || from === user.unit))
      .flatMap((assignment) => assignment.parts.map(({ id }) => id))
      .filter((id) => !part || id === part)
    const own = world.within(user.unit)
    const serves = ({ tasks, unit }: Inspection) =>
      (gave || own.has(unit)) && tasks.some((id) => parts.includes(id))
    return ok<ObjectRecord[]>(...objectRecords(call, serves, 'pageRows'))
  },
} satisfies Operations
