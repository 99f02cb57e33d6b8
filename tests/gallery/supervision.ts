// Pictures of the inspection plans, the work report and the management structure.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

const street = { as: 'special-street worker' }
const community = { id: 121, mc: 'Brisel社区' }
const query = `?id=${community.id}&name=${community.mc}`

/** In January there is little to count yet. */
const lastMonth = new Date(Date.now() - 31 * 24 * 3600 * 1000)
/**
 * The year of the day 31 days ago. On 15 January that is 15 December, so the year before; on 1
 * February it is 1 January, so the current year. It differs from the current year in January
 * alone.
 */
const year = lastMonth.getFullYear()

const thisYear = new Date().getFullYear()
const lastYear = { timeType: 1, years: thisYear - 1 }
const own = { jdjc_title: '应急管理局', time: { timeType: 1, years: thisYear } }
/**
 * The later keys win over the spread, so lastYear replaces the time that own carries. Put before
 * the spread, it would be lost.
 */
const ownLastYear = { ...own, time: lastYear, jdjc_table_active: { active: 0, jd: 21 } }

/** From the hub of the last year to its first row, and on to a month that was carried out. */
async function openObject(phone: Phone, steps = 1) {
  await phone.open('/jdjc_wd', { launch: ownLastYear })
  // The buttons are told apart by a name that begins with 1. A name with 10 would match too, so
  // the first in the order of the screen is taken.
  await phone.page.getByRole('button', { name: /^1/ }).first().tap()
  await phone.settles()
  // With steps = 1 the walk ends at the row's own screen, and with 2 it goes on to the first
  // button that names a month.
  if (steps > 1) await phone.page.getByRole('button', { name: /月/ }).first().tap()
}

/**
 * Makes a real change, because the list of changes needs one to show. The picture of the list ends
 * here, and the one of a single change goes on by tapping the new name.
 */
async function changePlan(phone: Phone) {
  await phone.open('/jdjc_xgjh')
  await phone.tap('重点检查计划')
  await phone.page.getByRole('button', { name: '修改' }).first().tap()
  await phone.type('修改检查对象', '百年老店')
  await phone.tap('保存')
  await phone.type('修改原因', '原单位已搬离')
  await phone.tap('确定')
  // The answer has to be there before the step back; leaving earlier could open the record of
  // changes without this one in it.
  await phone.sees('已修改')
  await phone.back()
  await phone.tap('查看修改记录')
}

/**
 * Shared by five pictures, so that they show the same community, 111, in the same finished year.
 */
const figures = {
  as: 'street worker',
  launch: {
    time: lastYear,
    jdjc_tongji_title: '柳岸街道',
    tongji_2_id: 111,
    tongji_2_name: '桥头社区',
  },
}

export default [
  {
    path: '/tongji_1',
    as: 'district leader',
    launch: { time: lastYear, jdjc_tongji_title: '云栖区' },
  },
  { path: '/tongji_2', ...figures },
  { path: '/tongji_3', ...figures },
  { path: '/zdjc_list', ...figures },
  { path: '/ybjc_list', ...figures },
  { path: '/cc_list', ...figures },
  {
    path: '/jdjc_wd',
    as: 'department inspector',
    launch: { ...own, jdjc_table_active: { active: 0, jd: 21 } },
  },
  {
    path: '/jdjc_wd',
    title: 'late',
    as: 'street worker',
    launch: { jdjc_title: '柳岸街道', time: lastYear, jdjc_table_active: { active: 0, jd: 11 } },
  },
  {
    path: '/jdjc_wd',
    title: 'random',
    as: 'department inspector',
    launch: { ...own, jdjc_table_active: { active: 2, jd: 21 } },
  },
  { path: '/jdjc_table', as: 'district leader', launch: { jdjc_title: '云栖区', time: lastYear } },
  { path: '/jdjc_jcdx', as: 'department inspector', after: (phone) => openObject(phone) },
  { path: '/luoshi_list', as: 'department inspector', after: (phone) => openObject(phone, 2) },
  {
    path: '/jdjc_list',
    as: 'department inspector',
    launch: { ...own, time: lastYear },
    saved: { jdjc_params: { from: '/tongji_2', type: 1, dwId: 21 } },
  },
  {
    path: '/jdjc_luoshi',
    as: 'department inspector',
    launch: { ...own, time: lastYear },
    saved: { jdjc_params: { from: '/tongji_2', type: 2, dwId: 21 } },
    async after(phone) {
      await phone.open('/jdjc_list')
      await phone.page
        .getByRole('button', { name: /施工单位/ })
        .first()
        .tap()
    },
  },
  { path: '/jdjc_search', as: 'department inspector' },
  {
    path: '/jdjc_search_result',
    as: 'department inspector',
    async after(phone) {
      await phone.open('/jdjc_search')
      await phone.settles()
      // Nothing is filled in, so the result is that of the form as it opens.
      await phone.tap('确定')
    },
  },
  { path: '/jdjc_xgjh', as: 'street worker' },
  { path: '/jdjc_xgjhck', as: 'street worker', launch: { jdjc_lb: '重点检查计划' } },
  { path: '/jdjc_xgjhcklist', as: 'street worker', after: changePlan },
  {
    path: '/jdjc_xgjhcklistxq',
    as: 'street worker',
    async after(phone) {
      await changePlan(phone)
      await phone.tap('百年老店')
    },
  },
  {
    path: '/gztb-tj',
    as: 'district leader',
    async after(phone) {
      await phone.settles()
      // True in January alone, when year is still the last one. The tap then goes back one period,
      // to figures that have something to count.
      if (year < new Date().getFullYear()) await phone.tap('上一期')
    },
  },
  {
    path: '/jdjc_detail',
    async after(phone) {
      await phone.open('/gztb-list', { launch: { 'gztb-list': { dwId: 111, year, type: 3 } } })
      await phone.page.locator('li button').filter({ hasText: '九小门店' }).first().tap()
      await phone.settles()
      // The tap on the row leaves both ids among the launch values, so they are read after the
      // screen has settled. Their order in the array decides which name each gets.
      const [patrolTroubleshootId, patrolTroubleshootInfoId] = await Promise.all(
        ['inspection_patrolTroubleshootId', 'inspection_infoId'].map((key) => phone.launch(key)),
      )
      // The detail screen takes the ids under other names than the list left them:
      // inspection_infoId becomes patrolTroubleshootInfoId.
      const shown = { patrolTroubleshootId, patrolTroubleshootInfoId }
      await phone.open('/jdjc_detail', { saved: { jdjc_detail_params: shown } })
    },
  },
  { path: '/gztb-list', launch: { 'gztb-list': { dwId: 111, year, type: 2 } } },
  { path: '/gljg_Tree', ...street },
  { path: '/gljg_Tree', title: 'community' },
  { path: '/gljg_street_details', query: '?id=12&name=Quellis街道', ...street },
  { path: '/gljg_list', query, ...street },
  { path: '/gljg_list_details', query, ...street },
  { path: '/gljg_zgf_list', saved: { gljg_list_details_hc: community }, ...street },
] satisfies Picture[]
