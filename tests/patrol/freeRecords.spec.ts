// Records without a check list: ordinary patrols and what follows them, leaders' inspections, dispatched records.
import type { Page } from '@playwright/test'
import type { District } from '../../district/server'
import { findFree } from '../../district/world/freeRecords'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { openMap, pin, standBefore } from '../street'
import { openWork } from '../work'

const save = '/partroInspection/saveGeneryXunCha'
const follow = '/partroInspection/floowAndLoop'
const failure = '上传失败！'

const main = (page: Page) => page.locator('main')

async function photograph(phone: Phone, file = 'switchboard.jpg') {
  await phone.pick('相机', file)
}

async function chooseCategory(phone: Phone) {
  await phone.tap('类别')
  await phone.tap('用电用气')
  await phone.tap('燃气安全')
}

async function sign(phone: Phone) {
  await phone.tap('添加签名')
  await phone.draw('10,50 40,20 60,60', '50,30 80,70')
  await phone.tap('确定')
  await expect(phone.page.getByRole('button', { name: '图片1' })).toBeVisible()
}

/** The ordinary patrols of somebody, the newest last. */
const recordsOf = ({ world }: District, label: string) =>
  world.inspections.filter(({ free, user }) => free && user === world.person(label).id)

/** A stored one, by its text. */
function stored({ world }: District, text: string) {
  const inspection = recordsOf({ world } as District, 'grid worker').find(({ free, summary }) =>
    (world.hazards.find(({ id }) => id === free!.record) ?? summary)!.text.includes(text),
  )!
  return findFree(world, inspection.free!.record)!
}

/** Signs somebody in and opens what they have to do. */
async function takeUp(phone: Phone, label: string, item: RegExp) {
  await phone.signIn(label)
  await openWork(phone, item)
}

test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('a photo and a spoken sentence make a record, which both sides sign and others hear of', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const before = recordsOf(district, 'grid worker').length
  await phone.open('/xcpc_type_list')
  await phone.tap('普通巡查')
  await chooseCategory(phone)
  await phone.tap('隐患')
  await photograph(phone)
  await phone.speak()
  await phone.sees('灭火器压力不足，请及时更换。')
  await page.getByRole('button', { name: '确认并签名' }).dblclick()

  await phone.sees('被检查人签名')
  await sign(phone)
  await phone.tap('下一步')
  await phone.sees(/^检查人签名/m)
  await sign(phone)
  await phone.tap('完成')
  await expect(page).toHaveURL('#/xcpc_type_list')

  const all = recordsOf(district, 'grid worker')
  expect(all).toHaveLength(before + 1)
  const { free, signatures } = all.at(-1)!
  expect(free).toMatchObject({ mark: 1, category: 202, ticked: [] })
  expect(signatures.map(({ side }) => side)).toEqual([2, 1])
  expect(district.world.hazards.at(-1)).toMatchObject({
    id: free!.record,
    text: '灭火器压力不足，请及时更换。',
    voice: expect.stringContaining('/upload/'),
    photos: [{}],
  })
  expect((await phone.saved('drafts')) ?? '').not.toContain('ordinary')

  await takeUp(phone, 'community leader', /整改隐患：灭火器压力不足/)
  await phone.sees('用电用气-燃气安全')
})

test('what was written survives refusals, a dead network and a killed browser, and is stored once', async ({
  phone,
  district,
}) => {
  await phone.open('/yszcgl')
  await phone.open('/ordinary_inspection')
  await phone.tap('确认并签名')
  await phone.sees('请选择类别且输入描述内容')
  await phone.tap('确定')
  await chooseCategory(phone)
  await phone.type('请描述内容', '软管老化')
  await photograph(phone)
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)

  const undo = district.reply(save, { code: 500, msg: '系统繁忙' })
  await phone.tap('确认并签名')
  await phone.notice(failure)
  undo()
  await phone.offline()
  await phone.doesNotSee(failure)
  await phone.tap('确认并签名')
  await phone.notice(failure)
  await phone.online()

  const later = await phone.restart()
  await later.signIn('grid worker')
  await later.open('/ordinary_inspection')
  await later.sees('已恢复上次未提交的内容')
  await later.sees('用电用气-燃气安全')
  await expect(later.page.getByRole('button', { name: '图片1' })).toBeVisible()
  const count = recordsOf(district, 'grid worker').length
  await later.tap('确认并签名')
  await later.sees('被检查人签名')

  // Back from the signatures it is the same record, also after a reload.
  await later.tap('返回')
  await later.type('请描述内容', '软管老化，已更换')
  await later.reload()
  await later.sees('软管老化，已更换')
  await later.tap('确认并签名')
  await later.tap('添加签名')
  await later.sees('请在此签名')
  await later.reload()
  await later.tap('返回')
  await later.sees('下一步')
  await later.tap('返回')
  await later.sees('软管老化，已更换')
  await later.tap('汛')
  await later.tap('确认并签名')
  await later.sees('被检查人签名')
  const all = recordsOf(district, 'grid worker')
  expect(all).toHaveLength(count + 1)
  expect(all.at(-1)).toMatchObject({ flood: true, summary: { text: '软管老化，已更换' } })
})

test('a record whose answer was lost on the way is not stored twice', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.open('/yszcgl')
  await phone.open('/ordinary_inspection')
  await chooseCategory(phone)
  await phone.type('请描述内容', '软管老化')
  await photograph(phone)
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  const count = recordsOf(district, 'grid worker').length
  await phone.losesAnswer(save)
  await phone.tap('确认并签名')
  await phone.sees('被检查人签名')
  expect(recordsOf(district, 'grid worker')).toHaveLength(count + 1)
  await phone.tap('添加签名')
  await phone.draw('10,50 40,20 60,60')
  await phone.losesAnswer('/partroInspection/saveGenerySignature')
  await phone.tap('确定')
  await phone.notice('上传签名成功！')
  expect(recordsOf(district, 'grid worker').at(-1)!.signatures).toHaveLength(1)

  const { record, followUps } = stored(district, '软管老化').free
  await phone.open(`/genzongxc?id=${record}`)
  await phone.type('请描述内容(500字以内)', '已更换')
  await photograph(phone)
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  await phone.losesAnswer(follow)
  await phone.tap('确认')
  await phone.sees('被检查人签名')
  expect(followUps).toHaveLength(1)

  // What was changed before the second try is no repetition.
  await phone.open(`/chulipage?id=${record}`)
  await phone.tap('上报')
  await phone.type('请描述内容(500字以内)', '已更换')
  await photograph(phone)
  await expect(page.getByRole('progressbar')).toHaveCount(0)
  await phone.losesAnswer(follow, { offline: true })
  await phone.tap('确认')
  await phone.notice(failure)
  await phone.online()
  await phone.tap('闭环')
  await phone.tap('确认')
  await phone.choose('再次提交')
  await expect.poll(() => followUps.map(({ status }) => status)).toEqual(['', 2, 1])
})

test('a save that ends after the user has left is no draft any more', async ({
  phone,
  district,
}) => {
  await phone.open('/yszcgl')
  await phone.open('/ordinary_inspection')
  await chooseCategory(phone)
  await phone.type('请描述内容', '软管老化')
  const count = recordsOf(district, 'grid worker').length
  const release = district.hold(save)
  await phone.tap('确认并签名')
  await phone.waits('正在加载')
  await phone.tap('返回')
  await expect(phone.page).toHaveURL('#/yszcgl')
  release()
  await expect.poll(() => recordsOf(district, 'grid worker')).toHaveLength(count + 1)
  await phone.settles()
  await expect(phone.page).toHaveURL('#/yszcgl')
  await phone.open('/ordinary_inspection')
  await phone.sees('请选择类别')
  await phone.doesNotSee('软管老化')
})

test('homes or a place: the form waits behind the pickers with its recording', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.open('/ordinary_inspection')
  await chooseCategory(phone)
  await phone.speak()
  await phone.sees('灭火器压力不足')
  await phone.tap('住改非')
  await phone.sees('桥头社区')
  await phone.tap(await main(page).getByRole('button').first().innerText())
  await phone.sees(/^确认$/m)
  const homes = main(page).getByRole('button')
  await homes.nth(1).waitFor()
  // Rows out of sight have no inner text yet.
  const [first, second] = (await homes.allTextContents()).map((name) => name.trim()) as [
    string,
    string,
  ]
  await phone.tap(second)
  await phone.tap(first)
  await phone.tap('确认(2)')
  await phone.sees(`${second},${first}`)
  await expect(page.getByRole('button', { name: '地图' })).toBeDisabled()
  await expect(page.getByRole('button', { name: /^播放录音/ })).toBeVisible()
  await phone.tap('确认并签名')
  await phone.sees('被检查人签名')
  const { form, files } = district.sent(save)[0]!
  expect(form).toMatchObject({ jcdx: expect.stringContaining(first), xqId: /\d/, yhlb: '0' })
  expect(form).not.toHaveProperty('jwd')
  expect(files).toHaveLength(1)
})

test('a record is shown, changed without losing anything, followed up, closed and deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const record = stored(district, '给电动自行车充电')
  const { id } = world.hazards.find((one) => one.id === record.free.record)!
  const [home] = record.free.homes
  delete world.hazards.find((one) => one.id === id)!.rectified
  record.free.followUps = []
  const before = structuredClone(record)

  await phone.open('/community_list_rwjb', { saved: { listId: home }, launch: { pdId: '3' } })
  await main(page)
    .getByRole('button', { name: /消防安全/ })
    .tap()
  await phone.sees('消防安全-电动自行车')
  await phone.sees('楼道内停放充电、飞线充电')

  await phone.tap('编辑')
  await expect(page.getByRole('button', { name: /^播放录音/ })).toBeVisible()
  await phone.tap('确认并签名')
  await phone.tap('下一步')
  await phone.tap('完成')
  await phone.sees('消防安全-电动自行车')
  expect(stored(district, '给电动自行车充电')).toEqual(before)
  expect(world.hazards.find((one) => one.id === id)).toMatchObject({
    voice: expect.stringContaining('/voices/'),
    photos: [{ remark: '楼道内充电' }, {}],
  })

  await phone.tap('闭环处理')
  await phone.tap('确认')
  await phone.sees('请输入内容')
  await phone.tap('确定')
  await phone.tap('闭环')
  await phone.type('请描述内容(500字以内)', '已清理')
  const undo = district.reply(follow, { code: 500 })
  await phone.tap('确认')
  await phone.notice(failure)
  undo()
  await page.getByRole('button', { name: '确认', exact: true }).dblclick()
  await phone.sees('已清理')
  await expect(page.getByLabel('已整改')).toBeVisible()
  await phone.doesNotSee('已恢复')
  expect(record.free.followUps).toMatchObject([{ status: 1, headCount: 1, text: '已清理' }])

  await phone.tap('删除')
  await phone.tap('确定')
  await expect(page).toHaveURL(/community_list_rwjb$/)
  await expect(main(page).getByRole('button', { name: /消防安全/ })).toHaveCount(0)
  expect(findFree(world, id)).toBeUndefined()
})

test('a stored record is waited for; what is written over it joins what others have made of it', async ({
  phone,
  district,
}) => {
  const detail = '/partroInspection/generyDec'
  const record = stored(district, '给电动自行车充电')
  const form = `/ordinary_inspection?id=${record.free.record}`
  const accept = district.reply(detail, { code: 500, msg: '系统繁忙' })
  await phone.open(form)
  await phone.sees('加载失败，点击重试')
  await phone.doesNotSee('确认并签名')
  accept()
  await phone.tap('加载失败，点击重试')
  await phone.sees('消防安全-电动自行车')
  await chooseCategory(phone)
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')

  // What somebody has ticked for the old category says nothing about the new one.
  expect(record.free.ticked.pop()).toBeDefined()
  record.headCount = 7
  const answer = district.hold(detail)
  await phone.open(form)
  await phone.sees('用电用气-燃气安全')
  await phone.type('请描述内容', '阀门没有关')
  answer()
  await phone.notice('已加入之前保存的内容，请核对后再提交')
  await phone.sees('阀门没有关')
  await phone.tap('确认并签名')
  await expect(phone.page).toHaveURL(/signatureBeList$/)
  expect(record).toMatchObject({ headCount: 7, free: { ticked: [] } })
  expect(district.sent(detail)).toHaveLength(3)
})

const interrupted: [string, (phone: Phone, joins: () => Promise<unknown>) => Promise<unknown>][] = [
  [
    'people are chosen',
    async (phone, joins) => {
      await phone.tap(/^社区/)
      await phone.sees('人数')
      await joins()
      await phone.page.getByLabel('人数').fill('9')
      await phone.choose('确定')
    },
  ],
  [
    'a word is composed',
    async ({ page }, joins) => {
      const keyboard = await page.context().newCDPSession(page)
      const text = 'che'
      await page.getByPlaceholder('请描述内容').tap()
      await keyboard.send('Input.imeSetComposition', { text, selectionStart: 3, selectionEnd: 3 })
      await joins()
      await keyboard.send('Input.insertText', { text: '车' })
    },
  ],
  [
    'a save waits for a photo',
    async (phone, joins) => {
      await photograph(phone)
      await phone.tap('确认并签名')
      await phone.waits('正在上传...')
      await joins()
    },
  ],
]
for (const [what, interrupt] of interrupted)
  test(`nothing gets lost where the work of others comes while ${what}`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const [detail, upload] = ['/partroInspection/generyDec', '/partroInspection/uploadImg']
    const record = stored(district, '给电动自行车充电')
    const hazard = district.world.hazards.find(({ id }) => id === record.free.record)!
    const form = `/ordinary_inspection?id=${record.free.record}`
    await phone.open(form)
    await phone.tap('汛')
    await phone.tap('返回')
    await phone.notice('未提交的内容已保留')
    hazard.text += '充电桩已断电。'
    record.experts = 2
    const [answer, arrive] = [district.hold(detail), district.hold(upload)]
    await phone.open(form)
    await interrupt(phone, async () => {
      answer()
      await phone.settles((request) => request.url().includes(detail))
    })
    arrive()
    await phone.notice('已加入之前保存的内容，请核对后再提交')
    await phone.sees('充电桩已断电')
    await expect(page).toHaveURL(`#${form}`)
    await phone.tap('确认并签名')
    await expect(page).toHaveURL(/signatureBeList$/)
    expect(hazard.text).toContain('充电桩已断电')
    expect(record).toMatchObject({ flood: true, experts: 2 })
    if (what.startsWith('people')) expect(record.headCount).toBe(10)
    if (what.startsWith('a word')) expect(hazard.text).toContain('车')
  })

test('a record stays on the screen when it cannot be read again after a late follow-up', async ({
  phone,
  district,
}) => {
  const read = '/partroInspection/generyDec'
  const { record } = stored(district, '给电动自行车充电').free
  await phone.open(`/ptlook?id=${record}&ids=14`)
  await phone.tap('跟踪巡查')
  await phone.type('请描述内容(500字以内)', '已清理')
  const release = district.hold(follow)
  await phone.tap('确认')
  await expect.poll(() => district.sent(follow).length).toBe(1)
  await phone.back()
  await phone.sees('消防安全-电动自行车')
  await phone.settles((request) => !request.url().includes(follow))
  district.status(read, 502)
  release()
  await phone.notice('502')
  await phone.settles()
  await phone.sees('消防安全-电动自行车')
  await phone.doesNotSee('重试')
})

test('a camera alert can be closed, but neither changed nor handed over', async ({
  phone,
  district,
}) => {
  const { record } = stored(district, '监控识别').free
  await phone.open(`/ptlook?id=${record}&ids=14`)
  await phone.sees('智能监控-高空抛物')
  await phone.doesNotSee('编辑')
  await phone.doesNotSee('李明')
  await phone.tap('闭环处理')
  await phone.sees('上报')
  await phone.doesNotSee('移交')
})

test('the district hands a record to a unit, which takes it on', async ({ phone, district }) => {
  const { page } = phone
  const assign = '/taskList/upFenpei'
  await takeUp(phone, 'district leader', /查看下发记录/)
  const confirm = page.getByRole('button', { name: '确定' })
  await expect(confirm).toBeDisabled()
  await phone.tap('桥头社区')
  await phone.offline()
  await confirm.tap()
  await phone.notice('网络异常')
  await phone.settles()
  await phone.online()
  district.reply(assign, { code: 200, msg: '请稍后再试' }, 1)
  await confirm.tap()
  await phone.notice('请稍后再试')
  await confirm.dblclick()
  await phone.sees('分配单位-桥头社区')
  expect(district.sent(assign)).toHaveLength(2)

  await takeUp(phone, 'grid worker', /查看下发记录/)
  await phone.tap('接收')
  await phone.sees('已接收')
  await expect(page.getByRole('button', { name: '拒绝' })).toHaveCount(0)
})

test('a district leader says what was found, what is asked for, and who sees to it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  await phone.signIn('district leader')
  const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
  const { rows } = await page.evaluate(async (id) => {
    const query = `userId=${localStorage.userId}&type=2&id=${id}&xiaoType=3`
    return (await fetch(`PellorApp/partroInspection/noPointPatrolSave?${query}`)).json()
  }, shop.id)
  const inspection = world.inspections.find(({ id }) => id === rows.patrolTroubleshootId)!
  for (const route of ['/yhxy', '/terms', '/yszcgl']) await phone.open(route)
  const object = { id: shop.id, b_type: 'jxmd', s_type: 3, s_type_mc: '餐饮', mc: '家家福餐馆' }
  await phone.open('/leader?id=1111', {
    saved: { xcdx_map_xcdxObj: object, patrolTroubleshootId_FGD: inspection.id },
  })

  await phone.tap('是')
  for (const [told, fill] of [
    ['请填写地址', () => phone.type('地址', '桥头路12号')],
    ['请填写内容或上传图片', () => photograph(phone)],
    ['请选择单位', () => phone.tap('单位').then(() => phone.tap('住建局'))],
    ['提出要求必填', () => phone.speak(1)],
  ] as const) {
    await phone.tap('确认')
    await phone.sees(told)
    await phone.tap('确定')
    await fill()
  }
  await phone.tap('截止日期')
  await phone.tap('本月')
  await phone.tap('专项任务')
  await phone.tap('冬春火灾防控专项检查')
  await phone.tap('九小门店排查')
  await phone.choose('确定')
  await phone.sees('具体任务一')

  const undo = district.reply('/partroInspection/saveLdlz', { code: 500 })
  await phone.tap('确认')
  await phone.notice(failure)
  undo()
  await phone.reload()
  await phone.sees('灭火器压力不足')
  await phone.tap('确认')
  await expect(page).toHaveURL('#/yhxy')
  expect(inspection).toMatchObject({ sort: 'leader', due: 2, address: '桥头路12号' })
  expect(inspection.requirement).toMatchObject({
    text: '灭火器压力不足，请及时更换。',
    voice: expect.stringContaining('/upload/'),
  })
  expect(world.hazards.at(-1)).toMatchObject({ unit: 22, disposition: 100, photos: [{}] })
})

test('a district leader without units to charge is told so, not that something has failed', async ({
  phone,
  district,
}) => {
  district.reply('/partroInspection/selectdw', { code: 200, dw: null })
  await phone.signIn('district leader')
  await phone.open('/leader', {
    saved: { xcdx_map_xcdxObj: { id: 1, b_type: 'jxmd' }, patrolTroubleshootId_FGD: 1 },
  })
  await phone.tap('是')
  await phone.tap('单位')
  await phone.sees('暂无数据')
})

test('a district leader whose phone died goes on with what was written', async ({
  phone,
  district,
}) => {
  const shop = await standBefore(phone, district)
  const begin = async (phone: Phone) => {
    await openMap(phone, '区领导检查')
    await pin(phone.page, shop.name).tap()
    await phone.tap('开始巡查')
  }
  await phone.signIn('district leader')
  await begin(phone)
  await phone.page
    .getByPlaceholder(/描述内容/)
    .first()
    .fill('灭火器过期')
  await phone.settles()
  const later = await phone.restart()
  await later.open('/index')
  await begin(later)
  await later.sees('灭火器过期')
})

test('a record of the older backend opens from the list of the user', async ({ phone }) => {
  await phone.open('/community_list')
  await main(phone.page)
    .getByRole('button', { name: /给电动自行车充电/ })
    .tap()
  await phone.sees('消防安全-电动自行车')
  await phone.sees('楼道内停放充电 飞线充电')
  await phone.sees('车辆已全部移到车棚')
  await expect(phone.page.locator('main img').first()).toHaveJSProperty('complete', true)
})
