// The three-year action: tasks of units, and the role in which somebody sees them.
import type { ThreeYearPermission } from '../../src/tasks/open'
import { ok, refuse, type Operations } from '../http/operations'
import { oversees } from '../world/rights'

export default {
  /** 0 district, 1 street, 2 community, 3 section (with the kind of its unit), 6 department. */
  'ThreeYearsController/selectUserPermission'({ world, user }) {
    const { id, jc: mc, lev, dwlxid } = world.unitOf(user)
    const role = { 0: 0, 1: dwlxid === 1 ? 6 : 1, 2: dwlxid === 2 ? 2 : 3, 3: undefined }[lev]
    if (role === undefined) return refuse('您的单位没有三年行动任务')
    return ok<ThreeYearPermission>({
      permission: role,
      id,
      mc,
      code: role === 3 ? dwlxid : undefined,
    })
  },

  /** A record that was made for a task completes it. */
  'ThreeYearsController/completeThreeYearAction'({ world, user, number }) {
    const record = number('patrolTroubleshootId')
    const task = world.threeYearTasks.find(({ id }) => id === number('threeYearActionLogId'))
    if (!task || !record) return refuse('三年行动任务不存在')
    if (!oversees(world, user, task.unit)) return refuse('该任务不属于您的单位')
    task.records.push(record)
    task.done = true
    return ok()
  },
} satisfies Operations
