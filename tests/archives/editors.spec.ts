// The forms of archives: new records, changes, the trip to the map, the road into a patrol.
import type { District, Sent } from '../../district/server'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

type Fields = Record<string, string>

/**
 * For each kind: what is typed and chosen by label, and what the backend must then hold. Some
 * input is untidy on purpose: '012' floors become 12, '12.50' becomes 12.5, the phone number
 * '0154a0000' loses its letter and leading zero, and '088.125' is kept as 88.12. Choices are
 * stored as numbers, except the company, which is stored by name. The community 111 is not filled
 * in by the tests but preset by the form.
 */
const forms = {
  jzw: {
    route: '/jzw_edit',
    viewer: '/jzw_see',
    typed: { 建筑名称: '望江楼', 具体地址: '滨江路1号', 层数: '012', 大修基金: '12.50' },
    chosen: { 物管名称: '云栖物业', 产权性质: '商用', 消防情况: '不能正常供水' },
    name: '建筑名称',
    stored: {
      name: '望江楼',
      floornum: 12,
      repairMoney: 12.5,
      managementName: '云栖物业',
      propertyNature: 2,
      fireControlInfo: 3,
      dwCommunityId: 111,
    },
  },
  jxmd: {
    route: '/jxmd_edit',
    viewer: '/jxmd_see',
    typed: { 单位名称: '老周面馆', 具体地址: '滨江路3号', 负责人: '周平', 联系电话: '0154a0000' },
    chosen: { 类别: '小餐饮场所' },
    name: '单位名称',
    stored: { dwMc: '老周面馆', type: 3, person: '周平', phone: '1540000', communityId: 111 },
  },
  zgf: {
    route: '/zgf_edit',
    viewer: '/zgf_see',
    typed: {
      具体地址: '滨江路5号7-1',
      建筑面积: '088.125',
      承租人: '谢芳',
      承租人联系电话: '1540001',
    },
    chosen: { 小区名称: '云栖苑', 用途: '网约房' },
    name: '对应门市',
    stored: { dizhi: '滨江路5号7-1', jzmj: 88.12, xqid: 1111, ytid: 5, czr: '谢芳', sid: 111 },
  },
  zdqy: {
    route: '/qy_edit',
    viewer: '/qy_see',
    typed: { 名称: '云栖门窗厂', 具体地址: '滨江路7号', 经营范围: '门窗加工' },
    chosen: { 类别: '工业制造' },
    name: '名称',
    stored: { enterpriseName: '云栖门窗厂', enterpriseCategory: 1, communityId: 111, isbumen: 0 },
  },
} as const

/**
 * Types first and chooses afterwards, in the order of the table. A choice takes two taps: the
 * label opens the sheet, the name picks from it.
 */
async function fill(phone: Phone, { typed, chosen }: { typed: Fields; chosen: Fields }) {
  for (const [label, text] of Object.entries(typed)) await phone.type(label, text)
  for (const [label, name] of Object.entries(chosen)) {
    await phone.tap(label)
    await phone.tap(name)
  }
}

/**
 * Returns once the file is picked, not once it is uploaded. Tests that depend on the upload have
 * to wait for it themselves.
 */
async function photograph(phone: Phone, file = 'shop.jpg') {
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', file)
}

/**
 * New archives are added at the end, so this is the one just made. Call it after the save has been
 * confirmed, or it gives an older record.
 */
const last = (district: District) => district.world.archives.at(-1)!

// One test for each kind, all along the same path, so a kind added to `forms` is covered without
// further code.
for (const [kind, form] of Object.entries(forms))
  test(`a record of ${kind} is made, seen and changed`, async ({ phone, district }) => {
    const { page } = phone
    const number = district.world.archives.length
    await phone.signIn('grid worker')
    await phone.open(form.route)
    // The preset community comes from the backend. Waiting for it makes sure that the record is
    // saved with it, as `stored` expects.
    await phone.sees('桥头社区')
    await fill(phone, form)
    await phone.tap('当前位置')
    await phone.sees('已定位')
    await photograph(phone)
    await page.getByTitle('描述').tap()
    // The characters ^ and | must not reach the record as they are. The viewer is expected to show
    // their full-width forms ＾ and ｜ further down.
    await phone.type('请输入描述', '门^口|左')
    await phone.tap('保存')
    await phone.notice('保存成功')
    await expect(page).toHaveURL(/#\/index$/)
    expect(district.world.archives).toHaveLength(number + 1)
    const { id, record: made } = last(district)
    expect(made).toMatchObject(form.stored)

    // Opens the stored record by its id, so what is seen next comes from the backend and not from
    // the form.
    await phone.open(form.viewer, { saved: { xqda_params: { xq_id: id } } })
    await phone.sees(form.typed.具体地址)
    await phone.sees('门＾口｜左')
    await phone.tap('编辑')
    await phone.tap('修改')
    await phone.type(form.name, '改过的名字')
    // Removes the sole photo. The count of 0 pictures below shows that a change can also take
    // photos away.
    await page.getByTitle('删除').tap()
    await phone.tap('保存')
    await expect(page).toHaveURL(new RegExp(`#${form.viewer}`))
    await phone.sees('改过的名字')
    await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(0)
    // Still one more than at the start: the change has updated the record and not made a second
    // one.
    expect(district.world.archives).toHaveLength(number + 1)
  })

test('what is described on the spot gets a name before it gets a record', async ({ phone }) => {
  await phone.signIn('grid worker')
  for (const [route, name] of [
    ['/jzw_edit', '建筑名称'],
    ['/jxmd_edit', '单位名称'],
    ['/qy_edit', '名称'],
    ['/nzf_edit', '建筑名称'],
  ] as const) {
    // The object on the map bears the stopgap name 临时巡查. The form takes over its address but must
    // leave the name empty, so that the user has to give a real one.
    const obj = { mc: '临时巡查', address: '桥头路14号' }
    await phone.open(route, { saved: { xcdx_map_action: { type: 'add', obj } } })
    await phone.sees('桥头路14号')
    await expect(phone.page.getByLabel(name, { exact: true })).toHaveValue('')
  }
})

const insertShop = '/nineStore/insertNineStore'
/**
 * The input for a new shop, shared by several tests. Some tests declare a `shop` of their own,
 * which is then a stored archive and hides this one.
 */
const shop = { typed: forms.jxmd.typed, chosen: forms.jxmd.chosen }

test('what is written outlives refusals, a dead network, failed uploads and a reload', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit')
  await fill(phone, shop)
  // Refuses one upload, so the photo fails first and succeeds when it is sent again.
  district.status('/queryFile/uploadImg', 500, 1)
  await photograph(phone)
  await phone.sees('重新上传')

  const inspector = district.world.person('grid worker')
  inspector.canEdit = false
  await phone.tap('保存')
  // Saving with a failed photo asks what to do about it. After the photo has been sent again the
  // save goes on by itself, and runs into the missing right set above.
  await phone.choose('重新上传')
  await phone.notice('没有编辑权限')
  inspector.canEdit = true
  await phone.offline()
  await phone.tap('保存')
  await phone.notice('网络异常')
  // Lets the failed attempt end before the network is back, so that nothing of it gets through
  // late.
  await phone.settles()
  await phone.online()

  const arrive = district.hold('/queryFile/uploadImg')
  await photograph(phone, 'switchboard.jpg')
  await phone.sees('等待上传')
  // The reload hits while the second photo is still waiting to be uploaded. Both photos must be
  // there afterwards, so the phone has to keep the file itself and not just the number of an
  // upload.
  await page.reload()
  arrive()
  await phone.sees('老周面馆')
  await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(2)
  // Holds the save back long enough for the waiting state to be seen.
  const release = district.hold(insertShop)
  await phone.tap('保存')
  await phone.waits()
  release()
  await phone.notice('保存成功')
  expect(last(district).record).toMatchObject(forms.jxmd.stored)
  // One photo that failed at first and one that lived through the reload: both are in the record,
  // neither of them twice.
  expect(last(district).record).toHaveProperty('fileInfos.length', 2)

  // The next form starts empty.
  await phone.open('/jxmd_edit')
  await phone.sees('桥头社区')
  await phone.doesNotSee('老周面馆')
})

test('after the browser was killed a form goes on, with what others have changed since', async ({
  phone,
  district,
}) => {
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  const saved = { xqda_params: { xq_id: shop.id } }
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit', { saved })
  await phone.type('单位名称', '改过的名字')
  await photograph(phone)
  // No progress bar means that the photo has arrived. This test is about the text and the record,
  // not about an upload cut short.
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)

  // From here on `later` is the phone; the earlier page is gone. The change to the record falls
  // into the time in which no browser was running.
  const later = await phone.restart()
  Object.assign(shop.record, { person: '新负责人' })
  await later.open('/yszcgl')
  // Moves within the running app and passes no `xqda_params`, so the form has to find out by
  // itself which record it was about.
  await later.page.evaluate(() => (location.hash = '#/jxmd_edit'))
  await later.notice('已恢复上次未保存的内容')
  await later.sees('改过的名字')
  await later.sees('新负责人')
  await later.tap('保存')
  await later.notice('保存成功')
  // Both changes are in the record. A form that sent back everything it had loaded would have
  // restored the old 负责人.
  expect(shop.record).toMatchObject({ dwMc: '改过的名字', person: '新负责人' })

  // Who chooses to leave leaves nothing behind.
  await later.page.evaluate(() => (location.hash = '#/jxmd_edit'))
  await later.type('单位名称', '又改了')
  await later.tap('返回')
  await later.tap('离开')
  // The draft may be removed a moment after the screen has changed, hence the poll.
  await expect.poll(() => later.saved('drafts')).toBeNull()
})

test('a reloaded form waits for nobody, and undoes nothing that others have changed', async ({
  phone,
  district,
}) => {
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  const load = '/nineStore/selectNineStoreById'
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: shop.id } } })
  await phone.type('单位名称', '改过的名字')

  Object.assign(shop.record, { person: '新负责人' })
  // Holds back the answer with the record, so the reloaded form has nothing but its draft to show.
  // It must be usable in this state.
  const answer = district.hold(load)
  await phone.page.reload()
  await phone.sees('改过的名字')
  // Written between the reload and the answer. When the record comes, this must be kept as well as
  // the text from before the reload.
  await phone.type('联系电话', '1540003')
  await phone.doesNotSee('新负责人')
  answer()
  await phone.notice('已加入之前保存的内容，请核对后再提交')
  await phone.sees('新负责人')
  // Counts the readings so far. The record has come by now, so saving needs no further one, as the
  // check after the save confirms.
  const asked = district.sent(load).length
  await phone.tap('保存')
  await phone.notice('保存成功')
  expect(shop.record).toMatchObject({
    dwMc: '改过的名字',
    person: '新负责人',
    phone: '1540003',
  })
  expect(district.sent(load)).toHaveLength(asked)

  // Saved before the record has come: it is asked for again, and nothing goes out unseen.
  await phone.open('/jxmd_edit')
  await phone.type('单位名称', '又改了')
  // Now the record can not be read after the reload. `refuse` takes the refusal back when it is
  // called.
  const refuse = district.reply(load, { code: 500, msg: '系统繁忙' })
  await phone.reload()
  Object.assign(shop.record, { person: '更新的负责人' })
  // Saving asks for the record first. As that fails, the user is warned that the stored content
  // would be replaced, and 取消 sends nothing.
  await phone.tap('保存')
  await phone.sees('之前保存的内容无法读取，提交后会被替换。')
  await phone.choose('取消')
  refuse()
  // This time the reading works, and what others have changed joins the form. The save stops there
  // so that the user can look it over; the next tap on 保存 sends it.
  await phone.tap('保存')
  await phone.notice('已加入之前保存的内容')
  await phone.tap('保存')
  await phone.notice('保存成功')
  expect(shop.record).toMatchObject({ dwMc: '又改了', person: '更新的负责人' })
})

test('what arrived before the browser was killed is not stored twice', async ({
  phone,
  district,
}) => {
  const { archives } = district.world
  const [number, stored] = [archives.length, archives.find(({ kind }) => kind === 'jxmd')!]
  // Looks the list up at each call, so it gives the photos as they are now even if a save has put
  // a new list in place.
  const photos = () => (stored.record as { fileInfos: object[] }).fileInfos
  const before = photos().length
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit')
  await phone.sees('桥头社区')
  await fill(phone, shop)
  // The backend stores the shop, the answer does not come through, and the phone is then offline.
  // To the user this looks like a save that failed.
  await phone.losesAnswer(insertShop, { offline: true })
  await phone.tap('保存')
  await phone.notice('网络异常')
  await phone.online()
  const second = await phone.restart()
  await second.open('/jxmd_edit')
  // The form opened after the restart finds that its content has arrived, says so and starts
  // empty. Sending the draft again would have made a second shop.
  await second.notice('上次提交的内容已经保存')
  await second.doesNotSee('老周面馆')
  expect(archives).toHaveLength(number + 1)

  const saved = { xqda_params: { xq_id: stored.id } }
  await second.open('/yszcgl')
  await second.open('/jxmd_edit', { saved })
  await photograph(second)
  // The photo must be uploaded before the save, so that the lost answer is that of the update and
  // not of the upload.
  await expect(second.page.getByRole('progressbar')).toHaveCount(0)
  await second.losesAnswer('/nineStore/updateNineStore')
  await second.tap('保存')
  await second.notice('网络异常')
  const third = await second.restart()
  await third.open('/jxmd_edit', { saved })
  // Saves a change that the backend already has. One photo more than before, not two, shows that
  // the repeated update did not attach it again.
  await third.tap('保存')
  await third.notice('保存成功')
  expect(photos()).toHaveLength(before + 1)
})

// Two ways in which the company gets stored without the form learning its number. The second reply
// replaces the backend's own handling, so it has to add the company to the world itself before it
// answers with no rows.
for (const [what, distort] of [
  ['got lost', (phone: Phone) => phone.losesAnswer('/queryFile/insertWy')],
  [
    'names nothing',
    (_: Phone, district: District) =>
      district.reply('/queryFile/insertWy', ({ query: { name } }: Sent) => {
        district.world.managements.push({ id: district.world.newId(), name: name! })
        return { code: 0, rows: null }
      }),
  ],
] as const)
  test(`a company that is missing in the list is added once, though its answer ${what}`, async ({
    phone,
    district,
  }) => {
    // A function and not a list, since the company is added later in the test.
    const named = () => district.world.managements.filter(({ name }) => name === '青山物业')
    await phone.signIn('grid worker')
    await phone.open('/jzw_edit')
    await phone.sees('桥头社区')
    await phone.tap('物管名称')
    await phone.choose('新增')
    await phone.type('物管名称新增', '青山物业')
    await distort(phone, district)
    await phone.choose('保存')
    await phone.sees('青山物业')
    await expect(phone.page.getByRole('dialog')).toHaveCount(0)
    // The form must have found the company by its name in the list. Asking for it to be added
    // again would give two.
    expect(named()).toHaveLength(1)
  })

test('an estate that may have arrived is looked for as long as no network reaches the phone', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const insert = '/queryFile/insertXqByJd'
  await phone.signIn('grid worker')
  await phone.open('/zgf_edit')
  await phone.sees('桥头社区')
  await phone.tap('小区名称')
  await phone.tap('新增')
  await phone.type('请输入小区名称', '青山苑')
  // The backend adds the estate, but the phone gets no answer and has no network from then on.
  await phone.losesAnswer(insert, { offline: true })
  await phone.choose('保存')
  await phone.notice('网络异常')
  // Waits until the first notice has gone. Otherwise the next check for 网络异常 would be met by the
  // old one.
  await expect(page.getByRole('alert')).toHaveCount(0)
  await phone.choose('保存')
  await phone.notice('网络异常')
  await phone.online()
  await phone.choose('保存')
  await expect(page.getByRole('button', { name: /^小区名称/ })).toContainText('青山苑')
  // The estate was sent a single time. The later taps on 保存 had to look for it first, as it might
  // have arrived, and the last of them found it.
  expect(district.sent(insert)).toHaveLength(1)
})

test('the trip to the map keeps the form, for this record alone', async ({ phone, district }) => {
  const { page } = phone
  // Two shops: the form of the first is taken to the map, the second shows that nothing of it
  // leaks into another record.
  const [one, other] = district.world.archives.filter(({ kind }) => kind === 'jxmd')
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: one!.id } } })
  await phone.type('单位名称', '改过的名字')
  // Leaves just a blank in the address, so that the address of the place picked later can be seen
  // to arrive in the form.
  await phone.type('具体地址', ' ')
  const place = page.getByRole('button', { name: /^定位/ })
  await place.tap()
  await expect(page.getByPlaceholder('搜索地点或地址')).toBeVisible()
  // The first trip ends without a choice. What was written must be back all the same.
  await phone.tap('返回')
  await phone.sees('改过的名字')

  await place.tap()
  await expect(page.getByRole('listitem').first()).toBeVisible()
  // A reload on the map wipes whatever is held in memory, so the form that waits behind it has to
  // come from storage.
  await phone.reload()
  await page.getByRole('listitem').first().tap()
  const address = await page.getByRole('listitem').first().locator('small').textContent()
  await phone.tap('确定')
  await phone.sees('改过的名字')
  await phone.sees(address!)

  // Goes to the map a third time and opens another record from there. The kept form belongs to the
  // first shop and must be dropped, along with its entry `oldEditObj`.
  await place.tap()
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: other!.id } } })
  await phone.sees((other!.record as { dwMc: string }).dwMc)
  await phone.doesNotSee('改过的名字')
  expect(await phone.saved('oldEditObj')).toBeNull()
})

test('what others have changed joins a form also behind its trip to the map', async ({
  phone,
  district,
}) => {
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  // Gives the shop a building before the form loads it, so that there is something for others to
  // remove.
  Object.assign(shop.record, { constructionName: '云栖大厦' })
  const load = '/nineStore/selectNineStoreById'
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: shop.id } } })
  await phone.type('单位名称', '改过的名字')
  // A field that is undefined is left out of JSON, so the next answer simply lacks the building.
  // The form has to treat this as a removal and not hold on to the old name.
  Object.assign(shop.record, { person: '新负责人', constructionName: undefined })
  const answer = district.hold(load)
  await phone.page.reload()
  // The user goes to the map before the record has come. The answer then finds the form out of
  // sight, and its changes have to wait for the return.
  await phone.tap(/^定位/)
  await expect(phone.page.getByPlaceholder('搜索地点或地址')).toBeVisible()
  answer()
  await phone.tap('返回')
  await phone.notice('已加入之前保存的内容')
  await phone.tap('保存')
  await phone.notice('保存成功')
  // `constructionName` is listed so that the test fails if saving brings 云栖大厦 back.
  const now = { dwMc: '改过的名字', person: '新负责人', constructionName: undefined }
  expect(shop.record).toMatchObject(now)
})

test('a change that is still on its way is not undone by the next one', async ({
  phone,
  district,
}) => {
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  const save = '/nineStore/updateNineStore'
  // Starts in the viewer, goes into the form and writes one field. It does not save, so each
  // caller decides when that happens.
  const change = async (label: string, text: string) => {
    await phone.tap('编辑')
    await phone.choose('修改')
    await phone.type(label, text)
  }
  await phone.signIn('grid worker')
  await phone.open('/jxmd_see', { saved: { xqda_params: { xq_id: shop.id } } })
  await change('单位名称', '改过的名字')
  // The first save is still on its way when the second form opens, so that form may be loaded with
  // the old name.
  const release = district.hold(save)
  await phone.tap('保存')
  await expect.poll(() => district.sent(save).length).toBe(1)
  await phone.back()
  await phone.sees('巡查记录')
  await change('联系电话', '1540003')
  release()
  // The new name has to reach the open form before it is saved. Without that, the second save
  // would write the old name over the first change.
  await phone.sees('改过的名字')
  await phone.tap('保存')
  await phone.notice('保存成功')
  expect(shop.record).toMatchObject({ dwMc: '改过的名字', phone: '1540003' })
})

test('who leaves a form is asked when something would be lost', async ({ phone, district }) => {
  const { page } = phone
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.signIn('grid worker')
  await phone.open('/jxmd_see', { saved: { xqda_params: { xq_id: shop.id } } })
  // Waits for 保存, so that a step back afterwards leaves the form and not the viewer beneath it.
  const change = async () => {
    await phone.tap('编辑')
    await phone.tap('修改')
    await phone.sees('保存')
  }
  // Nothing was written, also on the way to the map and back.
  await change()
  await page.getByRole('button', { name: /^定位/ }).tap()
  await expect(page.getByPlaceholder('搜索地点或地址')).toBeVisible()
  await phone.tap('返回')
  await phone.sees('保存')
  // No question comes up: the next check finds the viewer at once. A look at the map alone must
  // not count as a change.
  await phone.back()
  await expect(page).toHaveURL(/#\/jxmd_see$/)

  await change()
  await phone.type('单位名称', '改过的名字')
  await phone.back()
  // The question is answered with staying, and the text must still be there.
  await phone.tap('继续填写')
  await phone.sees('改过的名字')
  // A save that still waits for a photo ends with the form.
  const arrive = district.hold('/queryFile/uploadImg')
  await photograph(phone)
  await phone.tap('保存')
  await phone.waits('正在上传...')
  await phone.tap('返回')
  await phone.tap('离开')
  // The photo arrives after the user has left. The save that waited for it must not go on: the
  // viewer shows the name from before.
  arrive()
  await expect(page).toHaveURL(/#\/jxmd_see$/)
  await phone.sees((shop.record as { dwMc: string }).dwMc)
})

test('a department, which has no street, is not asked for a community', async ({
  phone,
  district,
}) => {
  await phone.signIn('department inspector')
  await phone.open('/jxmd_edit')
  await fill(phone, shop)
  await phone.tap('保存')
  await phone.notice('保存成功')
  // The department's number 21 goes into `streetId`, and the save went through without a
  // community.
  expect(last(district).record).toMatchObject({ dwMc: '老周面馆', streetId: 21 })
})

test('an enterprise is that of the department, also where its number comes as a text', async ({
  phone,
  district,
}) => {
  await phone.signIn('department inspector')
  // `bumenid` comes as the text '21'. The record must hold the number 21, which `toMatchObject`
  // tells apart from the text.
  const rows = { lev: '1', bumenid: '21', bumen: '应急管理局' }
  district.reply('/nineStore/selectStreetAndCommunity', { code: 0, rows })
  await phone.open('/qy_edit')
  await phone.sees('应急管理局')
  await fill(phone, forms.zdqy)
  await phone.tap('保存')
  await phone.notice('保存成功')
  expect(last(district).record).toMatchObject({ enterpriseName: '云栖门窗厂', streetId: 21 })
})

test('nobody taps 保存 in vain while the backend names no area for them', async ({
  phone,
  district,
}) => {
  await phone.signIn('street worker')
  // The question for the user's area is answered without one. `found` brings the real answer back.
  const found = district.reply('/nineStore/selectStreetAndCommunity', { code: 0, rows: null })
  await phone.open('/wf_add')
  // With no area known, the tap must report that the query failed. After `found` the same tap gets
  // as far as the check of the fields and asks for the community.
  await phone.tap('保存')
  await phone.notice('查询失败')
  found()
  await phone.tap('保存')
  await phone.notice('社区必选')
})

test('a stored record is not preset; one that did not load can not be saved', async ({
  phone,
  district,
}) => {
  const house = district.world.archives.find(({ kind }) => kind === 'jzw')!
  // Fails the first reading only, so that the retry below succeeds.
  district.status('/construction/selectConstructionById', 500, 1)
  await phone.signIn('street worker')
  await phone.open(`/jzw_edit?id=${house.id}&xg=2`)
  await phone.sees('加载失败，点击重试')
  // Without the record the form is empty, and saving it would overwrite the stored fields; so
  // there must be no button to do so.
  await expect(phone.page.getByRole('button', { name: '保存' })).toHaveCount(0)
  await phone.tap('加载失败，点击重试')
  await phone.sees((house.record as { communityName: string }).communityName)
  // The user's own area is used to preset new records. For a stored one it is not even asked for,
  // since it could replace the community that the record has.
  expect(district.sent('/nineStore/selectStreetAndCommunity')).toEqual([])
})

test('an enterprise with a known name is made only when the user wants it', async ({
  phone,
  district,
}) => {
  const number = district.world.archives.length
  const known = district.world.archives.find(({ kind }) => kind === 'zdqy')!
  await phone.signIn('department inspector')
  await phone.open('/qy_edit')
  await fill(phone, forms.zdqy)
  // Replaces the name typed by `fill` with one that is already in the archives, which brings up
  // the question on saving.
  await phone.type('名称', (known.record as { enterpriseName: string }).enterpriseName)
  await phone.tap('保存')
  await phone.sees('该档案名称或地址已有，是否新增？')
  await phone.tap('取消')
  // 取消 has made nothing, and the form is still open for a second attempt.
  expect(district.world.archives).toHaveLength(number)
  await phone.tap('保存')
  await phone.tap('确定')
  await phone.notice('保存成功')
  expect(district.world.archives).toHaveLength(number + 1)
  // A record made by a department has `isbumen` 1 and community 0, where that of the grid worker
  // in `forms` has 0 and 111.
  expect(last(district).record).toMatchObject({ isbumen: 1, streetId: 21, communityId: 0 })
})

test('a street worker chooses the community before what lies in it', async ({ phone }) => {
  await phone.signIn('street worker')
  await phone.open('/zgf_edit')
  // The estates depend on the community, so opening their list without one must give a notice
  // instead of a sheet.
  await phone.tap('小区名称')
  await phone.notice('请先选择社区')
  await phone.tap('社区')
  await phone.sees('河湾社区')
  // 不限 suits a search but not a record, which has to lie in one community.
  await phone.doesNotSee('不限')
  await phone.tap('桥头社区')
  await phone.tap('小区名称')
  await phone.tap('云栖苑')
  await phone.sees(/小区名称\s+云栖苑/)
})

test('of thousands of buildings those in view are drawn, the chosen one among them', async ({
  phone,
  district,
}) => {
  // Numbers 1 to 5000, far more than the limit of 600 drawn items checked below.
  const rows = Array.from({ length: 5000 }, (_, at) => ({
    id: at + 1,
    name: `滨江路${at + 1}号楼`,
  }))
  district.reply('/construction/selectConstructionName', { code: 0, rows })
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit')
  await phone.tap('建筑物')
  const sheet = phone.page.getByRole('dialog')
  // `count()` does not wait, and an empty sheet would pass the limit too. So the first item has to
  // be visible before the items are counted.
  await expect(sheet.getByRole('listitem').first()).toBeVisible()
  expect(await sheet.getByRole('listitem').count()).toBeLessThan(600)
  // Among the numbers up to 5000 just one contains 4321, so the search leaves a single building.
  await phone.type('搜索', '4321')
  await phone.choose('滨江路4321号楼')
  await phone.tap('建筑物')
  // The sheet is open again without a search. The chosen building lies far down the list, so the
  // sheet must scroll to it and draw it there, marked as pressed.
  await expect(
    sheet.getByRole('button', { name: '滨江路4321号楼', pressed: true }),
  ).toBeInViewport()
})

test('a missing property company is added on the spot', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  // Buildings know their company by its name alone.
  const rows = [{ Name: '云栖物业' }, { Name: '长青物业' }]
  district.reply('/queryFile/selectWy', { code: 0, rows })
  await phone.open('/jzw_edit')
  await phone.tap('物管名称')
  const { page } = phone
  await expect(page.getByRole('button', { name: '长青物业' })).toBeVisible()
  await expect(page.locator('[aria-pressed=true]')).toHaveCount(0)
  await phone.tap('新增')
  // Refuses the first attempt. The typed name must stay in the dialog, so that a second tap on 保存
  // is enough.
  district.reply('/queryFile/insertWy', { code: 500, msg: '请稍后再试' }, 1)
  await phone.type('物管名称新增', '望江物业')
  await phone.choose('保存')
  await phone.notice('请稍后再试')
  await phone.sees('望江物业')
  await phone.choose('保存')
  await expect(page.getByRole('button', { name: /物管名称/ })).toContainText('望江物业')
})

test.describe('from the object map', () => {
  /** Opens the form on top of what an earlier patrol left. */
  async function openFromMap(phone: Phone, district: District, kind: 'jxmd' | 'zdqy') {
    const { id } = district.world.archives.find((one) => one.kind === kind)!
    // The object as the map knows it, with an outdated name. The form must show the name of the
    // record instead, while the phone number in `tel` has to reach the patrol.
    const obj = { id, b_type: kind, mc: '旧名字', jwd: '106.63,29.72', tel: '1540002' }
    const earlier = { param_fgd: {}, patrolTroubleshootId_FGD: 77, busheji_list: [1] }
    await phone.signIn('grid worker')
    await phone.open(`${forms[kind].route}?id=${id}&xg=2`, {
      saved: { ...earlier, xcdx_map_action: { type: 'add', obj }, xcdx_map_objdata: obj },
    })
    await phone.sees('更新并巡查')
    await phone.doesNotSee('旧名字')
    await phone.type(forms[kind].name, '改过的名字')
    return obj
  }
  // The object that the patrol form works on, or null as long as no patrol has been started.
  const patrolled = async (phone: Phone) =>
    JSON.parse((await phone.saved('xcdx_map_xcdxObj')) ?? 'null')

  test('a shop is saved, then patrolled', async ({ phone, district }) => {
    const { id } = await openFromMap(phone, district, 'jxmd')
    // Refuses the first save. A shop's patrol depends on the save, so no object may have been
    // handed over after the notice.
    district.reply('/nineStore/updateNineStore', { code: 500, msg: '系统异常' }, 1)
    await phone.tap('更新并巡查')
    await phone.notice('系统异常')
    expect(await patrolled(phone)).toBeNull()

    await phone.tap('更新并巡查')
    await expect(phone.page).toHaveURL(/#\/feiguding$/)
    // The name is the one just written, and the phone number is that of the map's object: the
    // patrol gets both put together.
    expect(await patrolled(phone)).toMatchObject({ id, mc: '改过的名字', tel: '1540002' })
    expect(await phone.saved('patrolTroubleshootId_FGD')).not.toBe('77')
    for (const key of ['param_fgd', 'busheji_list']) expect(await phone.saved(key)).toBeNull()

    // The record has been saved: stepping back shows it as it is now.
    const asked = district.sent('/nineStore/selectNineStoreById').length
    await phone.back()
    await expect.poll(() => district.sent('/nineStore/selectNineStoreById').length).toBe(asked + 1)
  })

  test('the patrol of an enterprise does not wait; a refused change is not lost', async ({
    phone,
    district,
  }) => {
    const { id } = await openFromMap(phone, district, 'zdqy')
    // The update stays open, and the patrol form must appear nevertheless. This is where an
    // enterprise differs from the shop above.
    const release = district.hold('/enterprise/updateEnterprise')
    await phone.tap('更新并巡查')
    await expect(phone.page).toHaveURL(/#\/feiguding$/)
    expect(await patrolled(phone)).toMatchObject({ id, mc: '改过的名字', s_type_mc: '企业' })
    // Set while the update is still held, so the answer that `release` lets through is the
    // refusal.
    district.reply('/enterprise/updateEnterprise', { code: 500, msg: '系统异常' }, 1)
    release()
    await phone.notice('系统异常')
    // The end of the patrol would write the refused position into the archive.
    expect(await phone.saved('xcpc_da_obj')).toBeNull()
    await phone.back()
    // The refused text is back in the form. The patrol has already begun, so the button now reads
    // 保存 and leads to the map instead of a second patrol.
    await phone.sees('改过的名字')
    await phone.tap('保存')
    await expect(phone.page).toHaveURL(/#\/xcdx_map\?xgtk=1$/)
    // The id is left for the map under this key, as a text, so that the map can tell which object
    // was changed.
    expect(await phone.saved('xcdx_map_resuly_query_idx')).toBe(String(id))
  })
})
