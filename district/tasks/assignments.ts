// Assigned tasks: their list on either side, one in full, the records that serve them.
import { label } from '../../src/common/words/codes'
import type { ObjectRecord } from '../../src/patrol/records/replies'
import type { PublicityRows } from '../../src/publicity/replies'
import type { TaskKind } from '../../src/tasks/keys'
import type { SentTask, TaskItem } from '../../src/tasks/taskBlocks'
import type { TaskRow, TaskRows } from '../../src/tasks/taskList'
import { ok, type Call, type Operations } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import { activityRow } from '../publicity/activities'
import type { StoredPhoto } from '../town/index'
import { savedActivities } from '../world/activities'
import type { Assignment, Document, Part } from '../world/assignments'
import type { Inspection } from '../world/inspections'
import { roleOf } from '../world/rights'
import { isDoneBy, mayAnswer, receivedBy, taskFor } from '../world/taskWork'

/**
 * Lists the tasks that a unit received or issued, opens one of them, and finds the records that
 * serve special tasks. Opening a task writes the unit into its `readBy`, and showIsCheck looks
 * there to tell whether something is still unopened. The list passes tasks through isMeant and
 * counts what is open, while both record lists share the test that thoseThatServe builds from the
 * request. That write to `readBy` is the one change made to the world here.
 */
const kindName = ({ kind }: Assignment) => label('task', kind) as TaskKind

/** Whether a task passes the filter of its list. */
function isMeant({ text }: Call) {
  // Splitting an empty text gives one empty string; dropping it leaves an empty list, which means
  // that tasks of every kind pass.
  const kinds = text('taskDictionaryNames').split(',').filter(Boolean)
  // Dates are cut to the day, so that 2024-05-31 18:00 still passes with 2024-05-31 as the last
  // day. An empty bound is open. A task without a date fails once either bound is set; the upper
  // one has to ask for the date explicitly, because an empty string sorts before any day.
  const isIn = (date = '', from: string, to: string) =>
    (!from || date.slice(0, 10) >= from) && (!to || (!!date && date.slice(0, 10) <= to))
  return (task: Assignment) =>
    (!kinds.length || kinds.includes(kindName(task))) &&
    isIn(task.written, text('addTime1'), text('addTime2')) &&
    isIn(lastDay(task), text('endTime1'), text('endTime2'))
}

/**
 * The latest end among the parts, or for a task without parts the day to answer by, then `until`.
 * Ends of 2024-06-30 and 2024-03-31 give the former, as dates written year first sort correctly as
 * text. The sort works on the mapped copy, so the parts keep their order.
 */
const lastDay = ({ parts, answerBy, until }: Assignment) =>
  parts
    .map(({ end }) => end)
    .sort()
    .at(-1) ??
  answerBy ??
  until

/**
 * Exported with photosOf because the approval pages send evidence under the same field names.
 */
export const filesOf = (files: Document[]) =>
  files.map(({ path: filePath, name: fileName }) => ({ filePath, fileName }))
export const photosOf = (photos: StoredPhoto[]) =>
  photos.map(({ path: filePath, remark }) => ({ filePath, remark }))

/**
 * A task without special parts is shown as a single item made from the task itself. The date to
 * answer by goes before `until` as its end, and it also decides whether a receipt is wanted.
 */
const noticeItem = (task: Assignment): TaskItem => ({
  content: task.content,
  endTime: task.answerBy ?? task.until,
  pointDeduction: task.points,
  returnRecpet: task.answerBy ? '是' : '否',
  files: filesOf(task.files),
  img: photosOf(task.photos),
})

/**
 * Unlike a notice, a part has its own period and steps; the day on which a step is due is sent as
 * its `time`.
 */
const partItem = (part: Part): TaskItem => ({
  name: part.name,
  cycle: part.cycle,
  startTime: part.start,
  endTime: part.end,
  pointDeduction: part.points,
  content: part.content,
  taskWorkInfos: part.steps.map(({ name, due: time }) => ({ name, time })),
  files: filesOf(part.files),
  img: photosOf(part.photos),
})

/** Whether a record of a unit serves the special tasks that a request names. */
function thoseThatServe({ world, user, number }: Call) {
  // With `isPostOrGet` 1 the tasks must come from the user's unit, and records of any unit may
  // serve them. Otherwise tasks from any unit count, but the record has to be from within the
  // user's unit.
  const gave = number('isPostOrGet') === 1
  // Either id may be missing or 0 and then sets no limit.
  const [part, task] = [number('taskSpecialId'), number('theNewTaskAssignId')]
  // The ids are gathered once, and the returned test only looks them up. If task 5 has parts 51
  // and 52 and the request names part 52, just 52 is left, and a record that serves only 51 fails.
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
   * Tasks of the user's unit: received (`type` 0) or issued (1). `status` 1: those that aren't finished,
   * 2: those that wait for the user's approval.
   */
  'taskAssign/show'(call) {
    const { world, user, number } = call
    const issued = number('type') === 1
    // An issued task is looked at for all its receivers, a received one for the user's unit alone.
    const unitsOf = ({ to }: Assignment) => (issued ? to : [user.unit])
    // Counts the units that still have work to do. An issued task for three units, one of them
    // done, gives 2; a received task gives 0 or 1.
    const open = (task: Assignment) => unitsOf(task).filter((unit) => !isDoneBy(task, unit)).length
    // A row with an approval id never counts as finished, whatever its receivers have done.
    const row = (task: Assignment, approvalRecordId?: number): TaskRow => ({
      id: task.id,
      taskName: task.name,
      taskType: kindName(task),
      isFinished: Number(!approvalRecordId && !open(task)),
      num: open(task),
      postUnit: world.unit(task.from)!.jc,
      createTime: task.written,
      approvalRecordId,
    })
    // Issued tasks are listed once they are sent; until then an approver can meet them among the
    // pending ones.
    const mine = issued
      ? world.assignments.filter(({ from, sent }) => from === user.unit && sent)
      : receivedBy(world, user.unit)
    const all = mine.filter(isMeant(call))
    // The count serves as the test here: 0 drops the task.
    const unfinished = all.filter(open)
    // Starts from the approvals, not from `mine`, so the number is the same on either side of the
    // list. If the task is gone or fails the filter, `task` is undefined and the approval yields
    // no row.
    const pending = world.approvals.flatMap(({ id, assignment, approver, state }) => {
      const [task] = world.assignments.filter((one) => one.id === assignment).filter(isMeant(call))
      return task && approver === user.id && state === 'pending' ? [row(task, id)] : []
    })
    // Status 1 finds the unfinished tasks; 0 or an unknown number finds nothing in the object and
    // falls back to all. The entry for 2 is just a placeholder, as the next line takes the pending
    // rows instead.
    const shown = { 1: unfinished, 2: [] }[number('status') ?? 0] ?? all
    // The arrow around row matters: handed to map directly, row would take the index as its
    // approval id.
    const rows = number('status') === 2 ? pending : shown.map((task) => row(task))
    return ok<TaskRows>({
      list: rows.sort((a, b) => b.createTime.localeCompare(a.createTime)),
      approvalNum: pending.length,
      num: all.length,
      unfinishNum: unfinished.length,
    })
  },

  /** One of them; from then on the user's unit has read it. */
  'taskAssign/viewsTasks'({ world, user, number }) {
    const task = taskFor(world, user, number('theNewTaskAssignId'))
    // Somebody who opens the task as its sender or approver must not mark it as read, so the unit
    // has to be a receiver. The second test keeps it from being entered twice.
    const receives = receivedBy(world, user.unit).includes(task)
    if (receives && !task.readBy.includes(user.unit)) task.readBy.push(user.unit)
    // Kind 2 is shown part by part, other kinds as one notice. Whoever looks from the issuing side
    // gets no right to answer.
    return ok<SentTask>({
      postUnit: world.unit(task.from)!.jc,
      taskType: kindName(task),
      fileNum: task.number,
      taskName: task.name,
      isReturnRight: Number(number('isPostOrGet') !== 1 && mayAnswer(task, user)),
      listTask: task.kind === 2 ? task.parts.map(partItem) : [noticeItem(task)],
    })
  },

  /**
   * Patrol records that serve special tasks: of the units that have a task from the user's unit
   * (`isPostOrGet` 1), else of the user's own. `pageRows` is the page.
   */
  'taskAssign/xunchaList'(call) {
    // Built once for the request, so that the parts aren't gathered again for each inspection.
    const serves = thoseThatServe(call)
    const isMeant = ({ tasks, unit }: Inspection) => serves(tasks, unit)
    return ok<ObjectRecord[]>(...objectRecords(call, isMeant, 'pageRows'))
  },

  /** The same of publicity records, perhaps only those of some types. */
  'taskAssign/deploymentList'(call) {
    const { world, numbers } = call
    const serves = thoseThatServe(call)
    const wanted = numbers('deployId')
    // An activity is tied to a unit only through its user, who therefore has to be among the
    // people. Without `deployId` all types pass; otherwise one type in common is enough.
    const found = savedActivities(world).filter(
      ({ user, tasks, types }) =>
        serves(tasks, world.people.find(({ id }) => id === user)!.unit) &&
        (!wanted.length || types.some((type) => wanted.includes(type))),
    )
    return ok<PublicityRows>({ list: found.map((one) => activityRow(world, one)) })
  },
} satisfies Operations
