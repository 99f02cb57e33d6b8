// Pictures of sign-in, home and the account.
import type { Picture } from '../gallery'

/** The home screen without the work of the day, which opens above it once a day. */
const home = (title: string, as: string): Picture => ({
  path: '/index',
  title,
  as,
  after: async (phone) => {
    // isVisible() answers at once and waits for nothing, so the screen has to be at rest first.
    // Asked too early, it would say no, and the sheet could still open over the picture.
    await phone.settles()
    const close = phone.page.getByRole('button', { name: '关闭' })
    if (await close.isVisible()) await close.tap()
  },
})

export default [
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
      // Stops at the choice itself. The picture of the SMS code takes the same steps and goes one
      // tap further.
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
  {
    path: '/index',
    title: 'work of the day',
    as: 'community leader',
    async after(phone) {
      // Home is reached through another screen, so that qdDateObj is already empty when it opens.
      // With no day noted there, the work of the day shows again.
      await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
      await phone.open('/index')
      await phone.sees('今日需完成')
    },
  },
  {
    path: '/index',
    title: 'a news item over it',
    async after(phone) {
      // nth counts from zero, so this is the second of the buttons that hold a time.
      await phone.page.locator('main button:has(time)').nth(1).tap()
      await phone.page.getByRole('heading').first().waitFor()
    },
  },
  { path: '/message', as: 'community leader' },
  {
    path: '/index_details',
    async after(phone) {
      // Runs inside the page, where the relative address and localStorage are those of the
      // signed-in user.
      const list = await phone.page.evaluate(async () => {
        const query = `pageSize=1&pageRows=9&status=1&userid=${localStorage.userId}`
        const reply = await fetch(`SecurityKelmor/news/newsList?${query}`)
        return (await reply.json()).rows
      })
      // The details get the chosen row as well as the whole list with its index, and both have to
      // mean the same row. Index 4 is the fifth of at most nine rows, so the district needs at
      // least five items of news.
      const saved = { index_details_query: list[4], index_details_qhObj: { list, index: 4 } }
      await phone.open('/yszcgl', { saved })
      await phone.open('/index_details')
      await phone.sees(/\d\d:\d\d/)
    },
  },
] satisfies Picture[]
