// Pictures of sign-in, messages, address book and the user's own screen.
import type { Picture } from '../gallery'

/**
 * Lists the states of the account screens to be pictured: an address, who is signed in, what is
 * stored, and the steps to take first. Entries that share a path are told apart by their title.
 */
export default [
  {
    path: '/login',
    title: 'choice of the edition',
    // This number belongs to more than one district, so the client asks which before it sends a
    // code.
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
    path: '/me',
    title: 'not sent yet',
    // They name no inspector, so the district refuses them.
    saved: { '_doc/sbss_xzdtlist.json': [1, 2, 3].map((id) => ({ id, typeId: 1, yh: [] })) },
    // The three stored records wait to be sent; the question after the reload has to be answered
    // before their list can be opened.
    async after(phone) {
      await phone.reload()
      await phone.tap('确定')
      await phone.tap('待上传')
    },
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
    // Waiting for a community that does not match to vanish makes sure the list is already
    // filtered.
    async after(phone) {
      await phone.type('搜索', '桥头')
      await phone.doesNotSee('石门社区')
    },
  },
  { path: '/street', after: (phone) => phone.open('/street?id=111&mc=桥头社区') },
  { path: '/scan' },
  {
    path: '/scan',
    title: 'camera closed',
    after: (phone) => phone.tap('取消'),
  },
  { path: '/message', as: 'community leader' },
] satisfies Picture[]
