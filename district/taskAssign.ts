// Assigned tasks, and the role in which somebody deals with hazards and tasks.
import { ok, type Controller } from './http/controller'
import { roleOf } from './world/rights'

export default {
  isPostOrGet: ({ world, user }) => ok(roleOf(user, world.unitOf(user))),

  /** 1 while the user's unit has a task that nobody there has opened. */
  showIsCheck: ({ world, user: { unit } }) =>
    ok(
      Number(
        world.assignments.some(({ to, readBy }) => to.includes(unit) && !readBy.includes(unit)),
      ),
    ),
} satisfies Controller
