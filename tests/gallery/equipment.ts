// Pictures of the equipment of an estate.
import type { Picture } from '../gallery'

const as = 'Dravik equipment keeper'
const entry = (place: number) => 1111400 + place * 4

export default [
  { path: '/sbss', as },
  { path: '/sbss', title: 'rooms', as, launch: { sbsslx: 2 } },
  { path: '/sbss_zysb', as, launch: { sssbtzshow: 1, sssbid: entry(14) } },
  { path: '/sbss_fdj', as, launch: { sssbtzshow: 1, sssbid: entry(18) } },
  { path: '/sbss_see', as, launch: { sssbid: entry(14) } },
  { path: '/sbss_list', as, launch: { sssbid: entry(14) } },
  {
    path: '/sbss_zysbckxq',
    as,
    async after(phone) {
      await phone.open('/sbss_list', { launch: { sssbid: entry(14) } })
      await phone.page
        .getByRole('button', { name: /进线柜/ })
        .first()
        .tap()
    },
  },
  {
    path: '/sbss_fdjckxq',
    as,
    async after(phone) {
      await phone.open('/sbss_list', { launch: { sssbid: entry(18) } })
      await phone.page
        .getByRole('button', { name: /1号机组/ })
        .first()
        .tap()
    },
  },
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
      await phone.open('/sbss_list', { launch: { sssbid: entry(16) }, saved: { sssbtypeId: 1 } })
      await phone.page
        .getByRole('button', { name: /配电房/ })
        .first()
        .tap()
      await phone.open('/sbss_listxq')
    },
  },
] satisfies Picture[]
