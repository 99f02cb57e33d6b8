// What opens an assigned task, its approval, or a task of the three-year action.
import { launch, saved } from '@/common/store'
import type { StoredFilter } from './taskList'

// --- Assigned tasks ---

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

// --- Three-year action ---

export interface ThreeYearSearch {
  dwId: number | string
  /** 1 given to the whole district, 2 set by the unit itself. */
  configId: number | string
  /** The year. */
  addTime: string
  /** One of `askedStates`. */
  state: number | string
  /** Between which days it was done. */
  beginTime: string
  endTime: string
  name: string
}

/** The user's role there, with unit, unit name, role in words, and kind of section. */
export const threeYearRole = {
  role: saved.id('quanxian'),
  unit: saved.id('fid'),
  unitName: saved.text('snbm'),
  word: saved.text<'区级' | '街道' | '社区' | '部门' | '科室'>('snxd_qx'),
  section: saved.number('keshishuzi'),
  roleOfLaunch: launch.id('snxdnumber'),
}
/** The unit whose tasks are listed. */
export const threeYearUnit = saved.id('snxd_dwid')
/** The year that older task lists kept. */
export const threeYearYear = saved.text('years')
/** The task on display. */
export const threeYearTask = saved.id('liebiaoid')
/** The unit of a task that a link leads to. */
export const linkedUnit = saved.json<{ jc?: string; dwId?: number | string }>('snxd_otherInfo')

/** What a search for tasks asks for; empty texts leave something open. */
export const threeYearSearch = saved.json<ThreeYearSearch>('searchs')
/** The state of the tasks that are listed, as in a search. */
export const listedState = launch.number('sx')
/** Where the list of found tasks was scrolled to. */
export const foundTasksOffset = saved.number('list_scrollTopss')

/** The task that the next finished patrol or publicity record completes, as JSON text. */
export const completes = saved.text('threeYearActionLogId')
