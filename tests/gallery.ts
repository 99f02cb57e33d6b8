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

export const pictures: Picture[] = [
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
  { path: '/me' },
  {
    path: '/me',
    title: 'ways out',
    as: 'special-street worker',
    after: (phone) => phone.tap('切换身份/退出'),
  },
  {
    path: '/updata',
    title: 'code',
    async after(phone) {
      await phone.tap('APP二维码')
      await phone.sees('用手机相机扫一扫')
    },
  },
  { path: '/address' },
  {
    path: '/address',
    title: 'searched',
    async after(phone) {
      await phone.type('搜索', '李')
      await phone.sees('李明')
    },
  },
  { path: '/street', after: (phone) => phone.open('/street?id=111&mc=桥头社区') },
  { path: '/scan' },
  {
    path: '/scan',
    title: 'camera closed',
    after: (phone) => phone.tap('取消'),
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
