// The special tasks that an inspection serves, and the experts who come along for one of them.
import { ask, type AskOptions } from '../asking/ask'
import { listIn } from '../asking/listIn'
import { user } from '../user'
import { taskText, type TaskGroup } from '../words/tokens'
import { openSheet } from './sheets'

/** The task for which experts come along. */
export const expertTask = '专家服务'

/** What differs from form to form. */
export interface TaskForm {
  /** Of each special task only one part can be chosen. */
  single?: boolean
  /** What is asked about the experts; without it, theirs is a task like the others. */
  experts?: string[]
}

export interface TaskChoice {
  tasks: TaskGroup[]
  /** The answers about experts, when they were chosen just now. */
  experts?: number[]
}

/** All special tasks, and those that an inspection serves already. */
export interface OfferedTasks {
  task?: TaskGroup[]
  task1?: TaskGroup[]
}

/** Every special task with a list of its parts, whatever a reply has in their place. */
export const taskGroups = (groups?: TaskGroup[] | null): TaskGroup[] =>
  listIn(groups).map((group) => ({ ...group, list: listIn(group.list) }))

/** Asks for them. */
export async function askTasks(inspection?: number | string, options?: AskOptions) {
  const reply = await ask<OfferedTasks | null>('/partroInspection/selectTask', {
    query: { userId: user.id, patrolTroubleshootId: inspection },
    ok: 'read',
    ...options,
  })
  return reply && { task: taskGroups(reply.rows?.task), task1: taskGroups(reply.rows?.task1) }
}

/** Lets the user choose; `chosen` is the text of the tasks that are ticked. */
export const chooseTasks = (groups: TaskGroup[], chosen = '', form: TaskForm = {}) =>
  openSheet<TaskChoice>(() => import('./TaskPicker.vue'), { groups, chosen, form })

/** Chosen tasks as a patrol hands them on: names of the tasks and of their parts, and the text for requests. */
export const namedTasks = (chosen: TaskGroup[]) => ({
  zhuanname: [...new Set(chosen.map(({ name }) => name))].join(),
  juname: chosen.flatMap(({ list }) => list.map(({ name }) => name)).join(),
  renwuchuan: taskText(chosen),
})
