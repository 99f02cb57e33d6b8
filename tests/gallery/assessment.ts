// Pictures of the scores of units and of what lies behind them, and of the duties of their leaders.
import type { Picture } from '../gallery'

/** The last month that is over: this one has just begun, or has no rankings yet. */
const lastMonth = new Date()
// Day 0 is the last day of the month before: 15 March becomes the end of February, and any day in
// January becomes 31 December of the previous year.
lastMonth.setDate(0)
/**
 * Read only after the shift, so that the year fits the month in January too. `getMonth` counts
 * from 0, hence the 1.
 */
const [year, month] = [lastMonth.getFullYear(), lastMonth.getMonth() + 1]
/**
 * Named like the field of `Picture`, so that entries can take it in short form.
 */
const as = 'district leader'
/**
 * `dwId` has to stay in front: the entry for `/mbkh_yhslist` replaces the first 11 it finds to get
 * 111, and behind the month that could hit `month=11` instead.
 */
const unit = `?dwId=11&dwName=柳岸街道&year=${year}&month=${month}`
/**
 * Without leading zeros: March 2025 gives 2025/3/1.
 */
const dateTime_time = `${year}/${month}/1`
const launch = { mbkhbiaoti: '柳岸街道' }

const ofStreet = 'special-street worker'
/**
 * Shared by two screens that name the unit differently, one as `id` and one as `unitId`, both 121.
 */
const missed = { mc: 'Brisel社区', nian: year, yue: month }

/**
 * Queries with `timeType=4` carry no date, while those with `timeType=1` name the month, as
 * `dateTime_time` or, for `/tjlb_list`, as `time`.
 */
export default [
  { path: '/mbkh-pfjg', query: '?timeType=4', as },
  {
    path: '/mbkh-pfjg',
    title: 'departments',
    query: `?timeType=1&dateTime_time=${dateTime_time}`,
    as,
    after: (phone) => phone.tap('部门'),
  },
  { path: '/mbkh-pfxq', query: '?timeType=4&dwId=11', as, launch },
  {
    path: '/mbkh-pfxq',
    title: 'rule',
    query: '?timeType=4&dwId=11',
    as,
    launch,
    // The rule button occurs more than once on the screen, so the first one is taken.
    after: (phone) => phone.page.getByRole('button', { name: '评分规则' }).first().tap(),
  },
  { path: '/mbkh-nj-pfxq', query: '?timeType=4&dwId=131', as, launch: { mbkhbiaoti: '石门社区' } },
  {
    path: '/pfjg_list',
    query: `?type=监督检查计划&dwId=11&configId=7&dwname=柳岸街道&timeType=1&dateTime_time=${dateTime_time}`,
    as,
  },
  { path: '/mbkh_xcs1', query: unit, as },
  { path: '/mbkh_xcs2', query: unit, as },
  { path: '/mbkh_yhs1', query: unit, as },
  { path: '/mbkh_yhs2', query: unit, as },
  { path: '/mbkh_yhslist', query: unit.replace('11', '111'), as },
  { path: '/community_list_pfjg', query: `?userId=501&year=${year}&month=${month}`, as },
  { path: '/mbkh', as, saved: { year } },
  { path: '/mbkh-intro', as, saved: { abandonid: 11, year } },
  {
    path: '/mbkh-table',
    as,
    query: `?dwId=11&year=${year}&userType=3&typenname=分管负责人`,
  },
  { path: '/mbkh-table2', as, query: '?dwId=21&configId=105' },
  {
    path: '/mbkh-list',
    as,
    query: `?dwId=11&year=${year}&userType=3&reportId=11&relationType=109`,
  },
  { path: '/mbkh-detail', as, query: `?id=1051&name=安排部署&year=${year}` },
  { path: '/tjlb', query: `?timeType=1&dateTime_time=${dateTime_time}`, as: ofStreet },
  { path: '/tjlb_mx', query: `?timeType=1&dateTime_time=${dateTime_time}`, as: ofStreet },
  {
    path: '/tjlb_list',
    query: `?timeType=1&time=${dateTime_time}&type=1&selectType=1&dwId=121&title=Brisel社区`,
    as: ofStreet,
  },
  { path: '/dwkhtjb', query: `?dateTime_time=${dateTime_time}`, as: ofStreet },
  { path: '/dwkhtjb_sq', as: ofStreet, saved: { dwkhtjb_sqObj: { ...missed, id: 121 } } },
  {
    path: '/dwkhtjb_sq_khxq',
    as: ofStreet,
    saved: { dwkhtjb_sq_khxq_params: { ...missed, unitId: 121, type: 1 } },
  },
  { path: '/khgz', as: ofStreet },
] satisfies Picture[]
