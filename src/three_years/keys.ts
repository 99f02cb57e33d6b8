// What opens a task of the three-year action, and who looks at it.
import { launch, saved } from '@/common/store'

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
/** The year that older task lists kept, and the records that they linked. */
export const threeYearYear = saved.text('years')
export const linkedRecords = launch.text('guanlian')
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

/** The task that the next finished patrol or publicity record completes. */
export const completes = saved.value<number | string>('threeYearActionLogId')
