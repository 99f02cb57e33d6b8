// Pictures of the statistics of patrols and of the records behind them.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

/** The year of last month: in January there is little to count yet. */
const lastMonth = new Date(Date.now() - 31 * 24 * 3600 * 1000)
/**
 * `years` follows the clock, while `year` stays 12. In January the date above lies in December, so
 * `years` is the year before.
 */
const xctime = { timeType: 1, years: lastMonth.getFullYear(), year: 12 }
/**
 * Spreading this and giving `xctime` anew replaces the whole object, so entries that add a field,
 * such as `type: 2`, spread `xctime` again. Other screens take the same period under the name
 * `time`.
 */
const launch = { xctime, sjcxtjshow: 2 }

/**
 * Searches with the filters as they stand; the wait is for the results.
 */
async function search(phone: Phone) {
  await phone.tap('搜索')
  await phone.settles()
}

/**
 * The placeholder is matched by its beginning only. The search is also the first step for the
 * picture of a card, which needs a pin to tap.
 */
async function find(phone: Phone) {
  await phone.type(/请输入地址/, '饭')
  await phone.tap('查询')
  await phone.settles()
}

/** What stands behind a count of the campaign. */
const month = lastMonth.toISOString().slice(0, 7)
/**
 * `month` is the first seven characters of an ISO date, such as 2025-03. The return type makes
 * each result a complete picture, so a title can be added by spreading it, as the second
 * `/brxd_list` does to stay apart from the first.
 */
const campaign = (path: string, type: number, guanpai: string): Picture => ({
  path,
  launch: {
    byxc_list: { unitId: 11, type, timeType: 1, time: month, unitType: 1, bttext: '柳岸街道' },
    guanpai,
    xjshow: 2,
  },
})

/**
 * Screens that are opened from a row of another one get the unit of that row in `saved`, under a
 * key of their own: `subordinateData` for the street, `subordinateData1` for the community, and so
 * on.
 */
export default [
  { path: '/data_map', after: find },
  {
    path: '/data_map',
    title: 'card',
    // The pins come with the results, so the search has to be over before the first is tapped.
    async after(phone) {
      await find(phone)
      await phone.page.locator('.map-pin').first().tap()
    },
  },
  { path: '/data_map', title: 'figures', launch: { sjcxindex: 2, sjcxtjshow: 1, xctime } },
  { path: '/data_map_search', as: 'district leader' },
  { path: '/statistical_patrol', as: 'district leader', launch },
  { path: '/statistical_patrol', title: 'by person', launch },
  {
    path: '/index_subordinates',
    as: 'district leader',
    launch,
    saved: { subordinateData: { id: 11, name: '柳岸街道' } },
  },
  {
    path: '/index_communityS',
    as: 'district leader',
    launch,
    saved: { subordinateData1: { id: 111, name: '桥头社区' } },
  },
  {
    path: '/index_thisLevels',
    as: 'district leader',
    launch: { ...launch, xctime: { ...xctime, type: 2 } },
    saved: { subordinateData2: { id: 11, name: '柳岸街道本级' } },
  },
  {
    path: '/statistical_lists',
    as: 'district leader',
    launch: {
      ...launch,
      xctime: { ...xctime, bigClass: 2, chooseId: 0 },
      pdxstime: { mc: '小档口' },
    },
  },
  { path: '/patrol_query', as: 'district leader', after: search },
  { path: '/statistical', as: 'district leader', launch: { time: xctime, sjcxtjshow: 2 } },
  {
    path: '/index_subordinate',
    query: '?dwId=11&name=柳岸街道',
    as: 'district leader',
    launch: { time: xctime },
  },
  { path: '/statistical_query', as: 'district leader', after: search },
  {
    path: '/index_thisLevel',
    query: '?dwId=111&name=桥头社区',
    as: 'district leader',
    launch: { time: xctime },
  },
  {
    path: '/statistical_list',
    as: 'district leader',
    launch: {
      query: { dwId: 1, lev: 0, path: '/statistical', column: 1052, time: `${xctime.years}-00-01` },
    },
  },
  { path: '/brxd_tj', query: `?timeType=1&dateTime_time=${month}-01` },
  {
    path: '/brxd_tj',
    title: 'further',
    query: `?timeType=1&dateTime_time=${month}-01`,
    // Waits for a row, since an empty table has nothing to scroll, then moves 400 pixels sideways
    // to show the columns that do not fit on the phone.
    async after(phone) {
      await phone.sees('柳岸街道')
      await phone.page.locator('.table').evaluate((table) => table.scrollTo(400, 0))
    },
  },
  campaign('/brxd_list', 14, '尽职尽责'),
  { ...campaign('/brxd_list', 1, '安排部署'), title: 'filed' },
  campaign('/byxc_list', 4, '企业部署'),
  {
    path: '/index_departments',
    as: 'district leader',
    saved: { subordinateData4: { id: 21, lev: 1 } },
    launch: { time: xctime },
  },
] satisfies Picture[]
