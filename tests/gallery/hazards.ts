// Pictures of hazards: counted, listed, searched for, handed over.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { openWork } from '../work'
import { showEnd } from './steps'

/** The year of last month: in January there is little to count yet. */
const lastMonth = new Date(Date.now() - 31 * 24 * 3600 * 1000)
/**
 * In a run on 10 January 2025 the date above is 10 December 2024, so years is 2024 and a full year
 * is counted.
 */
const time = { timeType: 1, years: lastMonth.getFullYear() }

/**
 * Builds a picture of counts with the role and the period filled in. What is in more comes last
 * and replaces whole keys: the monthly picture passes its own launch, so it has to repeat the year
 * by spreading time. Its month is getMonth() + 1, because getMonth counts from 0.
 */
const figures = (path: string, as: string, role: number, more?: Partial<Picture>): Picture => ({
  path,
  as,
  saved: { yhzz_quanxian: role },
  launch: { time },
  ...more,
})

/** From the counts of the user's area to the first transfers that somebody has. */
const openTransfers = (column: string) => async (phone: Phone) => {
  await phone.open('/yhzz_lzjl')
  // The pattern wants a digit from 1 to 9 after the column's name: "移交数 12" matches, "移交数 0" does
  // not. An area without transfers is passed over, since its list would be empty.
  await phone.page
    .getByRole('button', { name: new RegExp(`${column} [1-9]`) })
    .first()
    .tap()
}

/**
 * Shared by the plain detail and by the two that follow it up, so that they start from the same
 * kind of work.
 */
const openHazard = (phone: Phone) => openWork(phone, /整改隐患/)
/**
 * Called with a kind, it gives the step for one picture. The order is that of the screen: the
 * hazard, then the follow-up, then its kind, and at last the end of the form that the kind has
 * unfolded.
 */
const follow = (kind: string) => async (phone: Phone) => {
  await openHazard(phone)
  await phone.tap('跟踪巡查')
  await phone.tap(kind)
  await showEnd(phone)
}

/** A transfer that waits for an answer; from there another screen can show it. */
async function openTransfer(phone: Phone) {
  await openWork(phone, /接收流转隐患/)
  // Callers open another route straight after this, so the transfer must have loaded before they
  // leave the screen.
  await phone.sees('接收单位')
}

/** What cameras saw falling, in whatever year. */
const alerts = {
  saved: {
    yhzz_quanxian: 2,
    btn: 2,
    yhzz_params: { cx_type: 'xqda', type: 5001, name: '高空抛物' },
  },
  launch: { pdxstime: { mc: '高空抛物' } },
}

export default [
  figures('/yhzz_btn', 'district leader', 0),
  figures('/yhzz_btn', 'district leader', 0, { title: 'end', after: showEnd }),
  figures('/yhzz_btn1', 'street worker', 1, { after: showEnd }),
  figures('/yhzz_btn1', 'department inspector', 3, { title: 'department' }),
  figures('/yhzz_btn2', 'grid worker', 2, {
    title: 'month',
    launch: { time: { ...time, timeType: 2, year: lastMonth.getMonth() + 1 } },
  }),
  figures('/yhzz_keshi', 'street section worker', 5, { after: showEnd }),
  {
    path: '/yhzz_list',
    saved: {
      yhzz_quanxian: 2,
      btn: 2,
      yhzz_params: { cx_type: 'xqda', type: 2, name: '九小门店' },
    },
    launch: { time },
  },
  { path: '/yhzz_list', title: 'cameras', ...alerts },
  {
    path: '/yhzz_search',
    // The search runs only on the button, so typing alone would leave the screen without results.
    async after(phone) {
      await phone.type('请输入业务类别/参与人员/内容详情等', '限期')
      await phone.tap('搜索')
    },
  },
  { path: '/yhzz_lzjl', as: 'district leader' },
  { path: '/yhzz_yjlist', as: 'Tollan worker', after: openTransfers('移交数') },
  { path: '/yhzz_jslist', as: 'Tollan worker', after: openTransfers('接收数') },
  { path: '/yhzz_detail', as: 'street section worker', after: openHazard },
  {
    path: '/yhzz_detail',
    title: 'reported',
    as: 'street section worker',
    after: follow('限期整改'),
  },
  {
    path: '/yhzz_detail',
    title: 'handed over',
    as: 'street section worker',
    after: follow('流转'),
  },
  { path: '/yhzz_yjjs', as: 'community leader', after: openTransfer },
  {
    path: '/yhzz_yjcz',
    as: 'community leader',
    async after(phone) {
      // The screen by itself has no transfer to show; this one is opened first and left for the
      // next route.
      await openTransfer(phone)
      await phone.open('/yhzz_yjcz')
    },
  },
  {
    path: '/yhzz_yjxq',
    as: 'community leader',
    async after(phone) {
      await openTransfer(phone)
      // Unlike the picture above, this route also takes a value in its address.
      await phone.open('/yhzz_yjxq?xqtype=1')
    },
  },
  {
    path: '/yhzz_ldlz',
    as: 'community leader',
    after: (phone) => openWork(phone, /整改隐患/, 1),
  },
  {
    path: '/yhzz_gkpwdetail',
    ...alerts,
    async after(phone) {
      // The list needs the same saved and launch values as the picture itself, so alerts is passed
      // once more. The tap on its first row then leads to the detail, and 机位 tells that it has
      // loaded.
      await phone.open('/yhzz_list', alerts)
      await phone.page.locator('main li button').first().tap()
      await phone.sees('机位')
    },
  },
] satisfies Picture[]
