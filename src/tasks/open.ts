// Ways to the assigned tasks.
import { fromScore } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { endLink, followLink } from '@/common/moving/useDeepLink'
import { drop, type Id } from '@/common/store'
import { codeOf, label } from '@/common/words/codes'
import * as keys from './keys'
import type { TaskKind } from './keys'

/** The kind that a `taskDictionaryId` stands for. */
export const taskKind = (id: unknown) => label('task', id) as TaskKind | ''

/** The tasks of the user's unit, on the side that the role starts with and without a filter. */
export function openTaskList() {
  drop(keys.taskSide, keys.taskFilter)
  return open('/rwjb_list')
}

/** 1: issued by the user's unit, 0: received by it. */
export type Side = 0 | 1

/** What the screens of a side are headed. */
export const sideTitle = (side: Side) => (side ? '任务下发' : '任务接收')

/** One task in full, with the receipt of the user's unit or of another. */
export function openTask(task: {
  id: Id
  side: Side
  unit?: Id
  kind?: TaskKind
  scored?: boolean
}) {
  const { id, side, unit, kind, scored } = task
  keys.taskSide.set(side)
  keys.receiptUnit.set(unit)
  fromScore.set(scored ? 'Y' : undefined)
  return open('/ckrw', kind ? { id, type: kind } : { id })
}

interface Approval {
  task: Id
  kind: TaskKind | ''
  record: Id
}

function setApproval({ task, kind, record }: Approval) {
  keys.taskId.set(task)
  keys.approvedKind.set(kind)
  keys.approvalRecord.set(record)
}

/** A task that waits for the user's approval. The task list names its side, and keeps its filter. */
export function openApproval(approval: Approval, side?: Side) {
  keys.taskSide.set(side)
  if (side === undefined) keys.taskFilter.drop()
  drop(keys.receiptUnit, keys.noticeTitle)
  setApproval(approval)
  return open('/rwjb_sh')
}

const isKind = (kind: string): kind is TaskKind => codeOf('task', kind) !== undefined

/** Who has read a notice, or how far the units are with a special task. */
export function openTaskTable(task: { id: Id; name: string; kind: TaskKind | ''; side: Side }) {
  if (!isKind(task.kind)) return
  const special = task.kind === '专项任务'
  keys.receiptUnit.drop()
  keys.taskSide.set(task.side)
  keys.taskId.set(task.id)
  keys.taskName.set(task.name)
  keys.noticeTitle.set(special ? undefined : task.name)
  return open(special ? '/table_list' : '/table_listhree')
}

/** A part of a special task, and the unit that deals with it. */
interface UnitPart {
  task: Id
  part: Id
  unit: Id
}

/** What a unit has done for a part. */
export function openWorkSummary({ task, part, unit }: UnitPart) {
  keys.shownPart.task.set(task)
  keys.shownPart.id.set(part)
  keys.shownPart.unit.set(unit)
  return open('/gzzj')
}

/** The part itself, for which the unit has done nothing. */
export function openPart({ task, part, unit }: UnitPart, name: string) {
  keys.taskId.set(task)
  keys.shownPart.id.set(part)
  keys.shownPart.unit.set(unit)
  keys.shownPart.name.set(name)
  return open('/cqDetail')
}

/** A unit's report about its work. */
export function openCommit(id: Id) {
  keys.shownCommit.set(id)
  return open('/rwzjxq')
}

// --- Links from the work list to one of them ---

/** The task of a work item. */
export interface AssignedTask {
  id: Id
  taskDictionaryId?: number
  taskName?: string
}

/** A task to read; the way back passes its table and the task list. */
export function followTask({ id, taskDictionaryId, taskName = '' }: AssignedTask) {
  drop(keys.taskSide, keys.taskFilter)
  keys.taskId.set(id)
  keys.linkedTask.kind.set(taskKind(taskDictionaryId))
  keys.linkedTask.name.set(taskName)
  return followLink('rwjb_detail')
}

/** A task to approve; one that is approved already is shown like a task to read. */
export function followApproval(task: AssignedTask, record: Id, approved: boolean) {
  drop(keys.taskSide, keys.taskFilter)
  setApproval({ task: task.id, kind: taskKind(task.taskDictionaryId), record })
  keys.linkedTask.approvedName.set(approved ? (task.taskName ?? '') : undefined)
  keys.linkedTask.approved.set(approved ? 'Y' : undefined)
  return followLink('rwjb_sh')
}

/** How the task list forwards them: steps for `useDeepLink`. */
export const taskListLinks = {
  rwjb_detail() {
    const { kind, name } = keys.linkedTask
    return openLinked(kind.get(), name.get(), 0)
  },
  rwjb_sh() {
    const { approved, approvedName } = keys.linkedTask
    if (approved.get()) return openLinked(keys.approvedKind.get(), approvedName.get(), 1)
    keys.taskListOffset.drop()
    return open('/rwjb_sh')
  },
}

function openLinked(kind: TaskKind | '' = '', name = '', side: Side) {
  // Of an unknown kind there is no table: the link ends at the list.
  if (!isKind(kind)) return keys.linkedTask.approved.drop()
  return openTaskTable({ id: keys.taskId.get() ?? '', kind, name, side })
}

/** How the two tables forward them. */
export function taskTableLinks(kind: TaskKind) {
  const step = () =>
    openTask({ id: keys.taskId.get() ?? '', side: keys.taskSide.get() === 1 ? 1 : 0, kind })
  return { rwjb_detail: step, rwjb_sh: step }
}

/** Ends a link at the task itself. */
export function arriveAtTask() {
  if (endLink('rwjb_detail', 'rwjb_sh')) keys.linkedTask.approved.drop()
}

/** Ends a link at the approval; the task list below is loaded again on the way back. */
export function arriveAtApproval() {
  if (endLink('rwjb_sh')) keys.taskListChanged.set('Y')
}
