// What opens an assigned task, or its approval.
import { launch, saved } from '@/common/store'
import type { StoredFilter } from './taskList'

/** Kind of an assigned task in words, as the code list `task` has them. */
export type TaskKind = '会议通知' | '专项任务' | '情况通报' | '预警通知'

/** 1: the user's unit issued the task, 0: it received it. */
export const taskSide = saved.number('rwjbDwType')
/** The task, and its name as a special task's grid and as a notice's table show it. */
export const taskId = saved.id('rwjbId')
export const taskName = saved.value<string>('taskName')
export const noticeTitle = saved.text('hytz_title')
/** The unit whose receipt is shown. */
export const receiptUnit = saved.id('ckrw_dwid')
/** A task to approve: its kind, and the record of the approval. */
export const approvedKind = saved.text<TaskKind | ''>('sh_taskType')
export const approvalRecord = saved.id('hqSjshrId')
/** What the task list is filtered by. */
export const taskFilter = saved.json<StoredFilter>('rwjb_sx_params')
/** "Y": an approval was given, so the task list loads again. */
export const taskListChanged = launch.text<'Y'>('rwjb_list_shuaxin')
/** "Y": a task was read, answered or decided on, so the marks and counts of the task list are old. */
export const taskMarksChanged = launch.text<'Y'>('rwjb_list_biaoji')
/** Where the task list was scrolled to. */
export const taskListOffset = launch.number('rwjb_list_scroll')

/** The part of a special task that is shown as one unit deals with it. */
export const shownPart = {
  id: saved.id('taskSpecialId'),
  task: saved.id('theNewTaskAssignId'),
  name: saved.text('concretenessName'),
  unit: saved.id('dwid'),
}
/** The street that was tapped in the counts of a special task. */
export const countedStreet = saved.id('rwjb_dwId')
/** A unit's report about its work on a part. */
export const shownCommit = saved.id('rwzjxq_id')

/** The task of a link from the work list: one to read, or one to approve. */
export const linkedTask = {
  kind: saved.text<TaskKind | ''>('rwjb_detail_taskType'),
  name: saved.text('rwjb_detail_taskName'),
  approvedName: saved.text('rwjb_sh_taskName'),
  /** "Y": the approval was given already. */
  approved: saved.text<'Y'>('rwjb_ysh'),
}
