// The pictures of `npm run gallery` that need more than a signed-in grid worker and the address.
import type { Phone } from './phone'

export interface Picture {
  path: string
  /** Tells a second picture of a screen from the first. */
  title?: string
  /** What follows the path in the address. */
  query?: string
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

/** 林夕, as a finger writes it. */
const name = [
  '8,34 30,32',
  '19,26 18,54',
  '18,36 8,50',
  '19,36 30,49',
  '32,33 52,31',
  '41,26 41,55',
  '41,36 33,50',
  '41,36 53,50',
  '74,26 66,40',
  '72,31 88,30 78,46 64,56',
  '74,36 80,41',
]

/** Opens one of the user's own records, by what its row says. */
async function openRecord(phone: Phone, { text = '', mark = '' }) {
  const { page } = phone
  await phone.open('/community_list')
  const rows = page.locator('main li button').filter({ hasText: text })
  await (mark ? rows.filter({ has: page.getByLabel(mark) }) : rows).first().tap()
  await phone.sees('巡查人-')
  // Without a list there was nothing to open.
  await page.getByRole('alert').waitFor({ state: 'hidden' })
}

/** Opens the form for a hazard at the first check item of a patrol. */
async function findHazard(phone: Phone) {
  await phone.open('/feiguding', { saved: shopPatrol })
  await answerItems(phone, ['否'])
  await phone.page.getByPlaceholder('请描述内容').waitFor()
}
async function recordHazard(phone: Phone) {
  await findHazard(phone)
  phone.pick('stairwell_turned.jpg', 'shop.jpg')
  await phone.tap('添加图片或视频')
  await phone.tap('从手机相册选择')
  await phone.type('请描述内容', '疏散通道堆放纸箱，宽度不足一米，已要求当天清理。')
  await phone.tap('疏散通道堆放杂物')
  await phone.settles()
}

/** Records hazards in the patrol of a shop, and opens their list. */
async function openHazards(phone: Phone) {
  await phone.open('/feiguding', { saved: shopPatrol })
  await phone.sees('已检查')
  await phone.page.evaluate(async () => {
    const id = localStorage.patrolTroubleshootId_FGD
    localStorage.patrolTroubleshootId = id
    const reply = await fetch(`SecurityKelmor/Xx/selectCheckInFo?patrolTroubleshootId=${id}`)
    const items = (await reply.json()).rows.CheckInFo
    for (const [place, [title, photo]] of [
      ['疏散通道堆放纸箱，只剩半米宽', 'exit'],
      ['灭火器压力不足，指针在红区', 'extinguisher'],
      ['电线私拉乱接，插座无保护', 'switchboard'],
      ['气瓶离灶台不到一米', 'gas'],
    ].entries()) {
      const body = new FormData()
      const item = items[place].id
      const fields = { title, patrolTroubleshoot: id, patrolTroubleshootInfoId: item }
      const more = { dangerCategory: place + 1, imgurl: `/photos/${photo}-${place}.svg` }
      for (const [name, value] of Object.entries({ ...fields, ...more })) body.append(name, value)
      const sent = await fetch('SecurityKelmor/partroInspection/uploadFiles', {
        method: 'POST',
        body,
      })
      await sent.text()
    }
  })
  await phone.open('/trouble_list')
  await phone.sees('已处置 0/4')
}

/** Settles the hazard at this place. */
async function settle(phone: Phone, place: number, way: string) {
  const card = phone.page.getByRole('listitem').filter({ hasText: `隐患点${place}` })
  await card.getByRole('button', { name: '隐患类型' }).tap()
  await phone.tap(way)
}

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
    query: '?id=20010',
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
    path: '/feiguding',
    saved: shopPatrol,
    after: (phone) => answerItems(phone, ['是', '不涉及', '是']),
  },
  {
    path: '/feiguding',
    title: 'people',
    saved: shopPatrol,
    async after(phone) {
      await phone.tap('参加人员')
      await phone.tap('街道/部门')
      await phone.tap('林秀英')
      await phone.tap('韩冰')
      await phone.type('其他人员', '张三，李四')
    },
  },
  {
    path: '/feiguding',
    title: 'special tasks',
    saved: shopPatrol,
    async after(phone) {
      await phone.tap('专项任务')
      await phone.tap('冬春火灾防控专项检查')
      await phone.tap('九小门店排查')
    },
  },
  {
    path: '/feiguding',
    title: 'head unfolded',
    saved: shopPatrol,
    after: (phone) => phone.tap('小餐饮场所-老地方小面'),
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
  { path: '/yinhuanhard', after: findHazard },
  { path: '/yinhuanhard', title: 'written', after: recordHazard },
  {
    path: '/yinhuanhard',
    title: 'back after a dead network',
    as: 'Tollan worker',
    async after(phone) {
      await phone.page.route(/uploadImg/, (route) => route.abort())
      await recordHazard(phone)
      await phone.tap('返回')
      await answerItems(phone, ['否'])
      await phone.page.getByText('重新上传').last().waitFor()
    },
  },
  {
    path: '/yinhuanhardcopy',
    async after(phone) {
      await findHazard(phone)
      const room = { id: 1, b_type: 'sssb', s_type_mc: '电梯机房', mc: '1号电梯机房' }
      await phone.open('/yinhuanhardcopy', { saved: { xcdx_map_xcdxObj: room } })
    },
  },
  {
    path: '/yinhuanhard_over',
    async after(phone) {
      await findHazard(phone)
      await phone.open('/yinhuanhard_over')
      await phone.tap('汛')
    },
  },
  {
    path: '/trouble_list_change',
    async after(phone) {
      await recordHazard(phone)
      const { id } = JSON.parse((await phone.launch('foulist'))!)
      await phone.tap('下一步')
      await phone.sees('已检查')
      await phone.open(`/trouble_list_change?id=${id}`)
      await phone.sees('整改内容')
    },
  },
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
  { path: '/community_list' },
  { path: '/community_list_rwjb', saved: { listId: 20005 }, launch: { pdId: '2' } },
  { path: '/community_list_rwjb_1', saved: { listId: 20005 }, launch: { pdId: '2' } },
  { path: '/hard_detail', after: (phone) => openRecord(phone, { mark: '未整改' }) },
  {
    path: '/hard_detail',
    title: 'rectified, with its check items',
    async after(phone) {
      await openRecord(phone, { mark: '已整改' })
      await phone.tap('本次检查项')
      await phone.page.locator('main').evaluate((content) => content.scrollTo(0, 500))
    },
  },
  {
    path: '/hard_detail',
    title: 'without hazards',
    after: (phone) => openRecord(phone, { text: '未发现安全隐患' }),
  },
  {
    path: '/detail_list',
    async after(phone) {
      await openRecord(phone, { text: '李明', mark: '未整改' })
      await phone.tap('编辑')
      await phone.sees('已检查')
    },
  },
  {
    path: '/trouble_list',
    async after(phone) {
      await openHazards(phone)
      await settle(phone, 1, '落实管控')
      await settle(phone, 2, '流转')
      await phone.tap('王海涛')
      await phone.tap('确定')
      await settle(phone, 3, '限期整改')
      await phone.tap('确认')
    },
  },
  { path: '/trouble_list', title: 'as it opens', after: openHazards },
  {
    path: '/trouble_list',
    title: 'receivers of a hazard',
    async after(phone) {
      await openHazards(phone)
      await settle(phone, 2, '流转')
      await phone.tap('王海涛')
    },
  },
  {
    path: '/signature',
    async after(phone) {
      await openHazards(phone)
      await phone.open('/signature_be_list')
      await phone.tap('添加签名')
      await phone.draw(...name)
    },
  },
  {
    path: '/signature_be_list',
    async after(phone) {
      await openHazards(phone)
      await phone.open('/signature_be_list')
      await phone.tap('添加签名')
      await phone.draw(...name)
      await phone.tap('确定')
      await phone.sees('下一步')
      await phone.doesNotSee('上传签名成功')
    },
  },
]
