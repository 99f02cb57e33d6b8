// Pictures of hazards: counted, listed, searched for, handed over.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { openWork } from '../work'

/** The year of last month: in January there is little to count yet. */
const lastMonth = new Date(Date.now() - 31 * 24 * 3600 * 1000)
const time = { timeType: 1, years: lastMonth.getFullYear() }

const figures = (path: string, as: string, role: number, more?: Partial<Picture>): Picture => ({
  path,
  as,
  saved: { yhzz_quanxian: role },
  launch: { time },
  ...more,
})

async function showEnd(phone: Phone) {
  await phone.settles()
  await phone.page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
}
/** From the counts of the user's area to the first transfers that somebody has. */
const openTransfers = (column: string) => async (phone: Phone) => {
  await phone.open('/yhzz_lzjl')
  await phone.page
    .getByRole('button', { name: new RegExp(`${column} [1-9]`) })
    .first()
    .tap()
}

const end = { title: 'end', after: showEnd }

async function follow(phone: Phone, kind: string) {
  await phone.tap('跟踪巡查')
  await phone.tap(kind)
  await showEnd(phone)
}

/** What cameras saw falling. */
const alerts = {
  saved: {
    yhzz_quanxian: 2,
    btn: 2,
    yhzz_params: { cx_type: 'xqda', type: 5001, name: '高空抛物' },
  },
  launch: { time, pdxstime: { mc: '高空抛物' } },
}

export default [
  figures('/yhzz_btn', 'district leader', 0),
  figures('/yhzz_btn', 'district leader', 0, end),
  figures('/yhzz_btn1', 'street worker', 1, end),
  figures('/yhzz_btn1', 'department inspector', 3, { title: 'department' }),
  figures('/yhzz_btn2', 'grid worker', 2, {
    title: 'month',
    launch: { time: { ...time, timeType: 2, year: lastMonth.getMonth() + 1 } },
  }),
  figures('/yhzz_keshi', 'street section worker', 5, end),
  {
    path: '/yhzz_list',
    saved: {
      yhzz_quanxian: 2,
      btn: 2,
      yhzz_params: { cx_type: 'xqda', type: 2, name: '九小门店' },
    },
    launch: { time },
  },
  {
    path: '/yhzz_list',
    title: 'cameras',
    ...alerts,
  },
  {
    path: '/yhzz_search',
    async after(phone) {
      await phone.type('请输入业务类别/参与人员/内容详情等', '限期')
      await phone.tap('搜索')
    },
  },
  { path: '/yhzz_lzjl', as: 'district leader' },
  { path: '/yhzz_yjlist', as: 'Tollan worker', after: openTransfers('移交数') },
  { path: '/yhzz_jslist', as: 'Tollan worker', after: openTransfers('接收数') },
  {
    path: '/yhzz_detail',
    as: 'street section worker',
    async after(phone) {
      await openWork(phone, /整改隐患/)
    },
  },
  {
    path: '/yhzz_detail',
    title: 'reported',
    as: 'street section worker',
    async after(phone) {
      await openWork(phone, /整改隐患/)
      await follow(phone, '限期整改')
    },
  },
  {
    path: '/yhzz_detail',
    title: 'handed over',
    as: 'street section worker',
    async after(phone) {
      await openWork(phone, /整改隐患/)
      await follow(phone, '流转')
    },
  },
  {
    path: '/yhzz_yjjs',
    as: 'community leader',
    after: (phone) => openWork(phone, /接收流转隐患/),
  },
  {
    path: '/yhzz_yjcz',
    as: 'community leader',
    async after(phone) {
      await openWork(phone, /接收流转隐患/)
      await phone.open('/yhzz_yjcz')
    },
  },
  {
    path: '/yhzz_yjxq',
    as: 'community leader',
    async after(phone) {
      await openWork(phone, /接收流转隐患/)
      await phone.open('/yhzz_yjxq?xqtype=1')
    },
  },
  {
    path: '/yhzz_ldlz',
    as: 'community leader',
    async after(phone) {
      await openWork(phone, /整改隐患/, 1)
    },
  },
  {
    path: '/yhzz_gkpwdetail',
    ...alerts,
    async after(phone) {
      await phone.open('/yhzz_list', alerts)
      await phone.page.locator('main li button').first().tap()
      await phone.sees('机位')
    },
  },
] satisfies Picture[]
