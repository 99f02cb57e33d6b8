/*
 * Runs the way that deductionTarget picks for one deduction after another and checks where it
 * ends. Each row overrides a few fields of a shared base deduction; watchHandover starts from the
 * stores in `left` and tells the route and what the stores hold afterwards. Route and query are
 * compared as one encoded string, so the order of the parameters counts too.
 */
import { expect, test } from 'vitest'
import { watchHandover } from '@/common/moving/watchHandover'
import { deductionTarget } from './deductionTarget'
import type { ScoreDeduction } from './scores'

/**
 * It has no configId, so a row of class 2 that gives none reaches the inner default, which opens
 * the parts by `id`.
 */
const deduction: ScoreDeduction = {
  id: 5,
  content: '',
  fraction: 1,
  classConfigId: 0,
  year: 2021,
  month: 4,
  dwid: 11,
  dwname: '柳岸街道',
}
/** What earlier screens have left. */
const left = { saved: { ckrw_dwid: 12, rwjbDwType: 1, list_scrollTop: 300, isPfjg: 'Y' } }
const unit = encodeURIComponent('柳岸街道')
/**
 * Stops after the year: a row adds month and day, so '4%2F1' makes the date 2021/4/1, and a null
 * month ends as 2021/1/1.
 */
const parts = (type: string, more: string) =>
  `/pfjg_list?type=${encodeURIComponent(type)}&${more}&dwname=${unit}&timeType=1&dateTime_time=2021%2F`
/**
 * Without a kind the query carries no type at all, not an empty one.
 */
const task = (more = '') => `/ckrw?id=7${more && `&type=${encodeURIComponent(more)}`}`

test.each<[what: string, Partial<ScoreDeduction>, route: string, stores?: object]>([
  [
    'a random check that is due',
    { classConfigId: 1 },
    '/jdjc_wd',
    {
      list_scrollTop: undefined,
      jdjc_table_active: { jd: 11, sq: '', active: 2 },
      time: { timeType: 1, chooseId: 0, years: 2021 },
    },
  ],
  ['the same of another class', { classConfigId: 8 }, '/jdjc_wd'],
  ['a key plan', { classConfigId: 6 }, parts('监督检查计划', 'dwId=11&configId=6') + '4%2F1'],
  [
    'a general plan of a whole year',
    { classConfigId: 7, month: null },
    parts('监督检查计划', 'dwId=11&configId=7') + '1%2F1',
  ],
  ['few patrols', { classConfigId: 2, configId: 18 }, '/mbkh_xcs1?year=2021&month=4'],
  ['few hazards', { classConfigId: 2, configId: 19 }, '/mbkh_yhs1?year=2021&month=4'],
  ['what has no screen', { classConfigId: 2, configId: 23 }, ''],
  ['people who patrolled little', { classConfigId: 2 }, parts('巡查排查', 'id=5') + '4%2F1'],
  [
    'an inspection',
    { classConfigId: 9, patrolTroubleshoot: 31, patrolTroubleshootInfoId: 32 },
    '/hard_detail',
    { isPfjg: 'Y', inspection_patrolTroubleshootId: 31, inspection_infoId: 32 },
  ],
  [
    'a record in free form',
    { classConfigId: 10, patrolTroubleshoot: 0, infoId: 33 },
    '/ptlook?id=33&ids=14',
    { isPfjg: 'Y' },
  ],
  [
    'a task without a kind',
    { classConfigId: 3, taskAssignId: 7 },
    task(),
    { isPfjg: 'Y', rwjbDwType: 0, ckrw_dwid: undefined },
  ],
  ['a special task', { classConfigId: 11, taskAssignId: 7 }, task('专项任务')],
  ['a meeting', { classConfigId: 12, taskAssignId: 7 }, task('会议通知')],
  ['a bulletin', { classConfigId: 13, taskAssignId: 7 }, task('情况通报')],
  [
    'a task of the three-year action',
    { classConfigId: 4, formId: 41 },
    '/snxd_detail',
    { isPfjg: 'Y', liebiaoid: 41 },
  ],
  [
    'a duty of leaders',
    { classConfigId: 5, performanceReportConfigId: 51 },
    '/mbkh-table2?dwId=11&configId=51',
  ],
  ['something unknown', { classConfigId: 99 }, ''],
])('a deduction leads to %s', async (_, given, route, keys = {}) => {
  // Class 99 yields no function to call, so the route stays empty, as it does for configId 23,
  // which only shows a notice.
  const seen = await watchHandover(() => deductionTarget({ ...deduction, ...given })?.(), left)
  expect(seen.route).toBe(route)
  const stores: Record<string, unknown> = { ...seen.saved, ...seen.launch }
  // Only stores that the row names are compared. One expected as undefined had a value in `left`,
  // so the way must have dropped it.
  for (const [key, value] of Object.entries(keys)) expect(stores[key], key).toEqual(value)
})
