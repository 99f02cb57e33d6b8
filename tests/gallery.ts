// The pictures of `npm run gallery` that need more than a signed-in grid worker and the address.
import type { Phone } from './phone'

export interface Picture {
  path: string
  /** Tells a second picture of a screen from the first. */
  title?: string
  /** Who is signed in, by the label in district/world/people.ts. */
  as?: string
  launch?: Record<string, unknown>
  saved?: Record<string, unknown>
  /** What the user does before the picture is taken. */
  after?: (phone: Phone) => Promise<unknown>
}

/** The home screen without the work of the day, which opens above it once a day. */
const home = (title: string, as: string): Picture => ({
  path: '/index',
  title,
  as,
  after: async (phone) => {
    await phone.settles()
    const close = phone.page.getByRole('button', { name: '关闭' })
    if (await close.isVisible()) await close.tap()
  },
})

export const pictures: Picture[] = [
  home('district leader', 'district leader'),
  home('department inspector', 'department inspector'),
  home('special street', 'special-street worker'),
  home('gas station', 'gas-station keeper'),
  home('Tollan', 'Tollan worker'),
  home('Dravik', 'Dravik equipment keeper'),
  {
    path: '/login',
    title: 'choice of the edition',
    async after(phone) {
      await phone.type('手机号', '15400001005')
      await phone.tap('下一步')
      await phone.sees('Tollan区')
    },
  },
  {
    path: '/login',
    title: 'SMS code',
    async after(phone) {
      await phone.type('手机号', '15400001005')
      await phone.tap('下一步')
      await phone.tap('Kelmor区')
      await phone.sees('请输入验证码')
    },
  },
  { path: '/xqda' },
  { path: '/xqda', title: 'of the district', as: 'district leader' },
  { path: '/switch', as: 'district leader', saved: { Title: '云栖区' } },
  {
    path: '/switch_address',
    as: 'district leader',
    launch: { jdid: 11 },
    saved: { Title: '云栖区' },
  },
  { path: '/jzw_see', saved: { xqda_params: { xq_id: 10001 } } },
  { path: '/jxmd_see', saved: { xqda_params: { xq_id: 20005 } } },
  {
    path: '/jxmd_see',
    title: 'searched for',
    after: (phone) => phone.open('/jxmd_see?id=20010'),
  },
  {
    path: '/jxmd_see',
    title: 'deletion',
    saved: { xqda_params: { xq_id: 20005 } },
    async after(phone) {
      await phone.tap('编辑')
      await phone.tap('删除')
      await phone.type('删除原因:', '门店已关闭，房屋空置')
    },
  },
  { path: '/zgf_see', saved: { xqda_params: { xq_id: 30002 } } },
  { path: '/qy_see', saved: { xqda_params: { xq_id: 40003 } } },
  { path: '/dkxqda', after: (phone) => phone.open('/dkxqda?id=1111&name=云栖苑') },
]
