// Pictures of gas stations: what they check and announce, and what their supervisor sees.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

const as = 'gas-station keeper'

/**
 * Playwright waits for a first button to appear before it taps, so a list that is still loading is
 * no problem. The wait afterwards is for the screen that the tap opens.
 */
async function openFirst(phone: Phone) {
  await phone.page.locator('main li button').first().tap()
  await phone.settles()
}

export default [
  { path: '/jyz_rzy', as },
  { path: '/jyz_rzylist', query: '?id=1', as },
  { path: '/jyz_rzylist', title: 'hazards', query: '?id=4', as },
  {
    path: '/jyz_ryz_listdetail',
    as,
    // The detail is reached through its list, not by its address. The chain is returned, so
    // whoever awaits this step also waits for the tap.
    after: (phone) => phone.open('/jyz_rzylist?id=4').then(() => openFirst(phone)),
  },
  {
    path: '/jyz_ryz_listdetail',
    title: 'closed',
    as,
    async after(phone) {
      await phone.open('/jyz_rzylist?id=4')
      // Takes the other end of the same list that the picture before opens at its first row. Which
      // row is last is decided at the moment of the tap.
      await phone.page.locator('main li button').last().tap()
      await phone.settles()
    },
  },
  { path: '/jyz_rzy_xc', as },
  {
    path: '/jyz_rzy_xc',
    title: 'hazards',
    as,
    async after(phone) {
      await phone.tap('是')
      // The numbered hazards come up only in answer to 是; waiting for the first number keeps the
      // picture from being taken too early.
      await phone.sees('1、')
    },
  },
  {
    path: '/jyz_rzy_xcdeilte',
    as,
    async after(phone) {
      await phone.open('/jyz_rzy_xc')
      // The same answer as in the picture before has to come first, because it brings up the row
      // that is tapped next.
      await phone.tap('是')
      await phone.tap(/1、/)
    },
  },
  { path: '/jyz_zdgy_list', as },
  { path: '/jyz_zdgy_listdetails', as, launch: { jyz_zdgy_xzshow: 1 } },
  {
    path: '/jyz_zdgy_listdetails',
    title: 'report',
    as,
    after: (phone) => phone.open('/jyz_zdgy_list').then(() => openFirst(phone)),
  },
  {
    path: '/jyz_zdgy_spbf',
    as: 'district leader',
    // The same way in as for the report, but the list is narrowed by dwId=31, the station that the
    // next pictures use too.
    after: (phone) => phone.open('/jyz_zdgy_list?dwId=31').then(() => openFirst(phone)),
  },
  {
    path: '/jyz_spbf_list',
    as: 'district leader',
    saved: { spjk_params: { dw_id: 31, dw_mc: '滨江加油站', lev: 3 } },
  },
  { path: '/jyz_index', as: 'district leader' },
  { path: '/jyz_wwcjc', query: '?dwId=31', as: 'district leader' },
] satisfies Picture[]
