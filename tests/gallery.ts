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

const shopPatrol = {
  xcdx_map_xcdxObj: {
    id: 20005,
    b_type: 'jxmd',
    s_type: 3,
    s_type_mc: '小餐饮场所',
    mc: '老地方小面',
    address: '桥头路12号',
  },
}
/** Answers the first items of a check list, from left to right. */
async function answerItems({ page }: Phone, words: string[]) {
  for (const [index, word] of words.entries())
    await page
      .getByRole('group', { name: new RegExp(`^${index + 1}、`) })
      .getByRole('button', { name: word, exact: true })
      .tap()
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
  {
    path: '/jzw_edit',
    title: 'something is missing',
    as: 'street worker',
    async after(phone) {
      await phone.type('建筑名称', '望江楼')
      await phone.tap('当前位置')
      await phone.sees('已定位')
      await phone.tap('保存')
    },
  },
  {
    path: '/jzw_edit',
    title: 'of a stored building',
    saved: { xqda_params: { xq_id: 10001 } },
    after: (phone) => phone.page.getByText('添加图片').scrollIntoViewIfNeeded(),
  },
  {
    path: '/jxmd_edit',
    title: 'buildings to choose from',
    async after(phone) {
      await phone.sees('单位名称')
      await phone.tap('建筑物')
      await phone.type('搜索', '路2')
    },
  },
  {
    path: '/jxmd_edit',
    title: 'photos on their way',
    saved: { xqda_params: { xq_id: 20005 } },
    async after(phone) {
      await phone.page.route('**/uploadImg', () => {})
      await phone.tap('添加图片或视频')
      phone.pick('shop.jpg')
      await phone.tap('从手机相册选择')
      await phone.page.getByRole('progressbar').scrollIntoViewIfNeeded()
    },
  },
  {
    path: '/zgf_edit',
    title: 'a property company to add',
    async after(phone) {
      await phone.tap('物管名称')
      await phone.tap('新增')
      await phone.type('请输入物业名称', '望江物业')
    },
  },
  { path: '/qy_edit', as: 'department inspector' },
  {
    path: '/qy_edit',
    title: 'from the object map',
    after: (phone) => phone.open('/qy_edit?id=40003&xg=2'),
  },
  { path: '/dkxqda', after: (phone) => phone.open('/dkxqda?id=1111&name=云栖苑') },
  {
    path: '/index',
    title: 'work of the day',
    as: 'community leader',
    async after(phone) {
      await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
      await phone.open('/index')
      await phone.sees('今日需完成')
    },
  },
  {
    path: '/index',
    title: 'a news item over it',
    async after(phone) {
      await phone.page.locator('main button:has(time)').nth(1).tap()
      await phone.page.getByRole('heading').first().waitFor()
    },
  },
  { path: '/message', as: 'community leader' },
  {
    path: '/index_details',
    async after(phone) {
      const list = await phone.page.evaluate(async () => {
        const query = `pageSize=1&pageRows=9&status=1&userid=${localStorage.userId}`
        const reply = await fetch(`SecurityKelmor/news/newsList?${query}`)
        return (await reply.json()).rows
      })
      const saved = { index_details_query: list[4], index_details_qhObj: { list, index: 4 } }
      await phone.open('/yszcgl', { saved })
      await phone.open('/index_details')
      await phone.sees(/\d\d:\d\d:\d\d/)
    },
  },
  {
    path: '/feiguding',
    saved: shopPatrol,
    after: (phone) => answerItems(phone, ['是', '不涉及', '是']),
  },
  {
    path: '/feiguding',
    title: 'without a network',
    saved: shopPatrol,
    async after(phone) {
      await answerItems(phone, ['是', '是'])
      await phone.settles()
      await phone.offline()
      await answerItems(phone, ['是', '是', '是', '是'])
      await phone.sees('4条未上传')
    },
  },
]
