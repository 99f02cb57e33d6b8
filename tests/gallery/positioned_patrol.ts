// Pictures of the patrols that follow a route.
import type { Picture } from '../gallery'

export default [
  { path: '/dwxc_1_calendar', query: '?id=', saved: { dwxc_1_time: '2026/12' } },
  {
    path: '/dwxc_1_calendar',
    title: 'query',
    query: '?id=',
    after: (phone) => phone.tap('查询'),
  },
  { path: '/dwxc_jd', as: 'street worker' },
  { path: '/dwxc_2_linelist', query: '?id=', saved: { dwxc_2_linelist_params: { userId: '501' } } },
  { path: '/dwxc_4_maplist' },
  {
    path: '/dwxc_4_maplist',
    title: 'staff',
    after: (phone) => phone.page.getByRole('button', { name: /^日常巡查线/ }).tap(),
  },
  {
    path: '/dwxc_2_linelist',
    title: 'replay',
    query: '?id=',
    saved: { dwxc_2_linelist_params: { userId: '501' } },
    async after(phone) {
      await phone.page.locator('main button').first().tap()
      await phone.sees('工作人员')
      await phone.page.getByLabel('轨迹位置').fill('15')
    },
  },
] satisfies Picture[]
