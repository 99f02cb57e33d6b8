// Pictures of the equipment of an estate.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

const as = 'Dravik equipment keeper'
/**
 * Ids of neighbouring places lie four apart: place 14 gives 1111400 + 56 = 1111456, and place 18
 * gives 1111472.
 */
const entry = (place: number) => 1111400 + place * 4

/**
 * Gives back a step instead of running it, so that the table can name the place and the record and
 * leave the phone to be filled in later. Several buttons may match the pattern; the first is
 * taken.
 */
const openRecord = (place: number, record: RegExp) => async (phone: Phone) => {
  await phone.open('/sbss_list', { launch: { sssbid: entry(place) }, saved: { sssbtypeId: 1 } })
  await phone.page.getByRole('button', { name: record }).first().tap()
}

export default [
  { path: '/sbss', as },
  { path: '/sbss', title: 'rooms', as, launch: { sbsslx: 2 } },
  {
    path: '/sbss',
    title: 'offline',
    as,
    // The network goes after the screen has opened, so it is the tap on the room that meets the
    // missing network.
    async after(phone) {
      await phone.offline()
      await phone.tap('配电房(2)')
      await phone.sees('没有网络')
    },
  },
  {
    path: '/sbss_zysb',
    as,
    launch: { sssbtzshow: 1, sssbid: entry(14) },
    async after(phone) {
      const first = phone.page.getByLabel('进线柜')
      // Phase B is about a thousand volts above the other two, so the picture holds one value that
      // stands out.
      for (const [phase, volt] of [
        ['A', '220.5'],
        ['B', '1221.5'],
        ['C', '219.55'],
      ] as const)
        await first.getByLabel(`三相电压（V） ${phase}`).fill(volt)
    },
  },
  { path: '/sbss_fdj', as, launch: { sssbtzshow: 1, sssbid: entry(18) } },
  { path: '/sbss_see', as, launch: { sssbid: entry(14) } },
  { path: '/sbss_list', as, launch: { sssbid: entry(14) } },
  { path: '/sbss_zysbckxq', as, after: openRecord(14, /进线柜/) },
  { path: '/sbss_fdjckxq', as, after: openRecord(18, /1号机组/) },
  {
    path: '/sbss_search',
    as,
    async after(phone) {
      await phone.tap('3栋客梯')
    },
  },
  { path: '/sbsslist', query: '?id=1&dwid=1111&name=电梯', as },
  {
    path: '/sbsscx',
    as,
    async after(phone) {
      await phone.type('请输入名称', '1号')
      await phone.tap('搜索')
    },
  },
  { path: '/sbss_search_result', as, launch: { sbssdwid: 1111 } },
  {
    path: '/sbss_listxq',
    as,
    async after(phone) {
      // The first call only builds the step, the second runs it, here for entry 1111464.
      await openRecord(16, /配电房/)(phone)
      await phone.open('/sbss_listxq')
    },
  },
] satisfies Picture[]
