// Archives: what there is, one record of it, its patrol, its deletion.
import type { District } from '../../district/server'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/**
 * Element type of the world's archive list. It is a union told apart by `kind`, which is what lets
 * `archiveOf` return the record type that belongs to the kind asked for.
 */
type Archive = District['world']['archives'][number]
type Kind = Archive['kind']

/** An archive of this kind in the grid worker's community. */
const archiveOf = <K extends Kind>({ world }: District, kind: K) =>
  world.archives.find(
    (one) => one.kind === kind && Object.values(one.record).includes('桥头社区'),
  ) as Extract<Archive, { kind: K }>

/**
 * A key that is not in storage reads as the text 'null' and so parses to null. A test can then
 * compare a missing entry with `toBeNull()` instead of failing inside `JSON.parse`.
 */
const stored = async (phone: Phone, key: string) => JSON.parse((await phone.saved(key)) ?? 'null')

test('a shop is recorded on the spot, found again, patrolled, changed and deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // A locator is looked up anew at each use, so this one constant reads the tile before the shop
  // is made, after it is saved and after it is deleted.
  const tile = page.getByRole('button', { name: /^九小门店 / })
  await phone.signIn('grid worker')
  await phone.open('/xqda')
  // The first run of digits in the tile is its count. The figure is taken from the screen, so the
  // test holds whatever number of shops the world starts with.
  const before = Number(/\d+/.exec(await tile.innerText())![0])

  await phone.tap('新增')
  await phone.choose('九小门店')
  await phone.type('单位名称', '老周面馆')
  await phone.tap('类别')
  await phone.choose('小餐饮场所')
  await phone.type('负责人', '周平')
  await phone.type('联系电话', '1540000')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  await page.getByRole('button', { name: /^定位/ }).tap()
  const place = page.getByRole('listitem').nth(1)
  // The address has to be read before 确定 leaves the map, because the list of places is gone
  // afterwards.
  const address = (await place.locator('small').textContent())!
  await place.tap()
  await phone.tap('确定')
  await expect(page.getByLabel('具体地址')).toHaveValue(address)
  // Overwrites the address that the map has just filled in. The patrol request below must carry
  // this typed one, which shows that the user's text wins over the chosen place.
  await phone.type('具体地址', '滨江路3号')
  await phone.tap('保存')
  await expect(tile).toContainText(`${before + 1}户`)

  // The new shop is the last one in the world's list. Its id is needed to open the viewer by
  // address, as a code on the spot would.
  const { id } = district.world.archives.at(-1)!
  await phone.open(`/jxmd_see?id=${id}`)
  await phone.sees('还没有巡查过')
  // Exactly one picture: the photo picked above was stored with the record, and stored once.
  await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(1)
  await phone.tap('开始巡查')
  await expect(page).toHaveURL(/#\/feiguding$/)
  await phone.sees('老周面馆')
  // Values of a query are texts, hence `${id}`. Name and address must be those of the new record,
  // so the patrol form was given the right object.
  expect(district.sent('/partroInspection/noPointPatrolSave').at(-1)!.query).toMatchObject({
    type: '2',
    id: `${id}`,
    xiaoType: '4',
    address: '滨江路3号',
    xcdx: '老周面馆',
  })

  await phone.back()
  await phone.tap('编辑')
  await phone.choose('修改')
  await phone.type('单位名称', '小周面馆')
  await phone.tap('保存')
  await phone.sees('小周面馆')
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已关门')
  // The first 确定 closes the reason and brings up the warning that deletion can not be undone. The
  // second one, after the warning, sends the request.
  await phone.tap('确定')
  await phone.sees('删除不可逆')
  await phone.tap('确定')
  // One shop was added and one removed, so the tile is back at the count read at the start.
  await expect(tile).toContainText(`${before}户`)
})

/** What the stores hold of another object: the row of a search, and a patrol that was left. */
const otherRow = { xq_id: 5, id: 5, name: '别的对象', typeName: '别的类别', map: '1,1' }
/**
 * Each of these keys is seeded before a viewer opens, and none of the values may survive the start
 * of a new patrol. Their id 5 is also that of `otherRow`, so anything taken over shows up as a
 * wrong object.
 */
const earlier = {
  xcpc_da_obj: { id: 5, type: 'jzw', jwd: '106.6,29.7', oldjwd: '' },
  patrolTroubleshootId_FGD: 77,
  param_fgd: { personnum: 3 },
  busheji_list: [1, 2],
}

test('a patrol is of the record on display, and takes over nothing of an earlier one', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const building = archiveOf(district, 'jzw').record
  const shop = archiveOf(district, 'jxmd').record
  const flat = archiveOf(district, 'zgf').record
  const firm = archiveOf(district, 'zdqy').record
  // Fixes the codes whose names are expected below: 2 must come out as 商用 and the shop's type 3 as
  // 小餐饮场所.
  building.propertyNature = 2
  shop.type = 3
  // A position that is just the word null, in odd case and with blanks around it, has to count as
  // no position: the table below expects an empty `jwd`.
  shop.map = ' Null '
  // Each row holds route, id, kind, type name, name, address and position, in the order in which
  // the loop unpacks them. Every kind keeps these under other field names, and an enterprise has
  // its position in two fields that must be joined as "longitude,latitude".
  const cases = [
    ['/jzw_see', building.id, 'jzw', '商用', building.name, building.address, building.map],
    ['/jxmd_see', shop.id, 'jxmd', '小餐饮场所', shop.dwMc, shop.address, ''],
    ['/zgf_see', flat.id, 'zgf', flat.yt, flat.xq, flat.dizhi, flat.jwd],
    [
      '/qy_see',
      firm.id,
      'zdqy',
      firm.enterpriseCategoryName,
      firm.enterpriseName,
      firm.enterpriseAddress,
      `${firm.longitude},${firm.latitude}`,
    ],
  ] as const
  for (const [route, id, b_type, s_type_mc, mc, address, jwd] of cases) {
    // The address names one record while `xqda_params` names object 5. The id in the address must
    // win, and the name 别的对象 of the stored row must not be used.
    await phone.open(`${route}?id=${id}`, { saved: { xqda_params: otherRow, ...earlier } })
    await phone.tap('开始巡查')
    await expect(phone.page).toHaveURL(/#\/feiguding$/)
    const object = { id, b_type, s_type_mc, mc, address, jwd, jdjcshow: 1 }
    // `toEqual` also fails on additional fields, so nothing else of the old row may slip into the
    // object that the patrol form reads.
    expect(await stored(phone, 'xcdx_map_xcdxObj')).toEqual(object)
    expect(await phone.saved('xcpc_scan_fanhui')).toBe('/jdjc_wd')
    // Splits off the patrol number, since the new patrol may have stored one of its own under the
    // same key. It just has to differ from 77, whereas the other keys must be empty.
    const { patrolTroubleshootId_FGD: left, ...gone } = earlier
    expect(await phone.saved('patrolTroubleshootId_FGD')).not.toBe(`${left}`)
    // The key stands on both sides of the comparison so that a failure names the entry that was
    // left over.
    for (const key of Object.keys(gone)) expect([key, await phone.saved(key)]).toEqual([key, null])
  }
})

test('a converted residence is patrolled under the name that the search has shown', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const { id } = archiveOf(district, 'zgf').record
  // Here the row has the id of the record itself, unlike `otherRow` in the test above. In that
  // case its name replaces the one that the record would give.
  const row = { xq_id: id, id, name: '河畔民宿' }
  await phone.open(`/zgf_see?id=${id}`, { saved: { xqda_params: row } })
  await phone.tap('开始巡查')
  await phone.sees('河畔民宿')
  expect(await stored(phone, 'xcdx_map_xcdxObj')).toMatchObject({ id, mc: '河畔民宿' })
})

test('a record opened from a list offers no patrol, and goes back to the list as it is now', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const shop = archiveOf(district, 'jxmd')
  // Without a number there is nothing to dial, so the button 拨打电话 must be missing.
  shop.record.phone = ''
  // Puts the hub into the history first; the last step back of this test needs it to land on.
  await phone.open('/xqda')
  // The address carries no id, so the record comes from `xqda_params`, as it does after a tap in a
  // list. A patrol is offered in the tests that give the id in the address, but not here.
  await phone.open('/jxmd_see', {
    saved: { xqda_params: { xq_id: shop.id } },
    launch: { jzw_see: 2 },
  })
  await phone.sees(shop.record.dwMc)
  await phone.doesNotSee('开始巡查')
  await phone.doesNotSee('拨打电话')
  // A mark of another record would take this one out of its list.
  expect(await phone.launch('jzw_see')).toBeNull()

  await phone.tap('编辑')
  await phone.tap('修改')
  await expect(phone.page).toHaveURL(/#\/jxmd_edit$/)
  // The row for the list is written when the viewer is left, not on the way into the form. The
  // check after the last step back finds it.
  expect(await phone.saved('list_update')).toBeNull()
  expect(await stored(phone, 'xqda_params')).toEqual({ xq_id: shop.id })
  await phone.back()
  await phone.sees(shop.record.dwMc)
  await phone.back()
  await phone.sees('建筑物')
  const { id, dwMc } = shop.record
  // `lb` just has to be a text; its wording is not pinned down here.
  const lb = expect.any(String)
  // The list gets the record's current fields to update its row with, but `fileInfos` is null, so
  // the photos do not travel along.
  expect(await stored(phone, 'list_update')).toMatchObject({ id, dwMc, lb, fileInfos: null })
})

test('a record is deleted with a reason, and gone from the figures', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const shop = archiveOf(district, 'jxmd')
  await phone.open('/xqda')
  const tile = phone.page.getByRole('button', { name: /^九小门店 / })
  const before = Number(/\d+/.exec(await tile.innerText())![0])
  await phone.open(`/jxmd_see`, {
    saved: { xqda_params: { xq_id: shop.id } },
    launch: { xqdalb: 2 },
  })

  await phone.tap('编辑')
  await phone.tap('删除')
  // Confirms with no reason given. The warning still comes first, and the missing reason is
  // reported after the second 确定, without a deletion.
  await phone.tap('确定')
  await phone.sees('删除不可逆')
  await phone.tap('确定')
  await phone.notice('请输入删除原因')
  await phone.type('删除原因:', '已关门')
  await phone.tap('取消')

  // The reason is still there, and a refusal leaves the question open.
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.sees('已关门')
  await phone.tap('确定')
  const me = district.world.person('grid worker')
  // Takes the right away in the backend while the dialog is already open, so the refusal comes
  // from the answer and not from a hidden button.
  me.canEdit = false
  await phone.tap('确定')
  await phone.notice('没有编辑权限')
  expect(district.world.archives).toContain(shop)
  me.canEdit = true
  // Works without opening the dialog or typing the reason again, since the refusal has left the
  // question on the screen.
  await phone.tap('确定')

  await expect(tile).toContainText(`${before - 1}户`)
  // Compares the whole query, so a parameter too many fails as well. Numbers arrive as texts.
  expect(district.sent('/SearchScreen/deleteTheArchives').at(-1)!.query).toEqual({
    userId: String(me.id),
    deleteType: '3',
    archivesId: String(shop.id),
    deletecount: '已关门',
  })
})

test('a record counts as deleted when it is gone, not when the backend refuses everything', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const shop = archiveOf(district, 'jxmd')
  const path = '/SearchScreen/deleteTheArchives'
  await phone.open('/jxmd_see', { saved: { xqda_params: { xq_id: shop.id } } })
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.type('删除原因:', '已关门')
  await phone.tap('确定')
  const fault = { code: 500, msg: '系统维护中' }
  // Refuses both the deletion and the reading of the record. A reading that fails must not be
  // taken for proof that the record is gone. Each `reply` returns a function that takes the
  // refusal back.
  const works = [path, '/nineStore/selectNineStoreById'].map((path) => district.reply(path, fault))
  await phone.tap('确定')
  await phone.notice('系统维护中')
  await phone.sees('删除不可逆')
  // `jzw_see` is the mark that the list acts on. Set too early, it would drop a record that still
  // exists.
  expect(await phone.launch('jzw_see')).toBeNull()

  works.forEach((again) => again())
  // The backend carries out the deletion but the phone does not hear of it. Now that the record
  // can be read again, the viewer can find it missing and set the mark '2'.
  await phone.losesAnswer(path)
  await phone.tap('确定')
  await expect.poll(() => phone.launch('jzw_see')).toBe('2')
  expect(district.world.archives).not.toContain(shop)
})

// The two outcomes that a lost answer can hide. In the first, the viewer's own look at the record
// fails too, so just the list can tell; in the second, the look finds no record.
for (const [what, exists, look] of [
  ['is still there', true, { code: 500, msg: '系统维护中' }],
  ['is gone', false, { code: 0, rows: null }],
] as const)
  test(`a deletion whose answer got lost leads back to a list that knows whether the record ${what}`, async ({
    phone,
    district,
  }) => {
    const path = '/SearchScreen/deleteTheArchives'
    const { dwMc } = archiveOf(district, 'jxmd').record
    await phone.signIn('grid worker')
    await phone.open('/mode_list_jxmd', {
      saved: { xqda_params: { cx_type: 'jxmd', cs_cx: { dwCommunityId: 111 } } },
    })
    // The row is tapped in the list, so the viewer lies on top of it in the history and can return
    // there by itself.
    await phone.tap(new RegExp(dwMc))
    await phone.tap('编辑')
    await phone.tap('删除')
    await phone.type('删除原因:', '已关门')
    await phone.tap('确定')
    district.reply('/nineStore/selectNineStoreById', look)
    // A 504 stands in for the deletion, so the record stays. `losesAnswer` lets the deletion
    // happen and withholds the answer.
    if (exists) district.status(path, 504, 1)
    else await phone.losesAnswer(path)
    await phone.tap('确定')
    await expect(phone.page).toHaveURL(/#\/mode_list_jxmd$/)
    // Waits for the list to finish its requests; before that, a missing row would prove nothing.
    await phone.settles()
    if (exists) await phone.sees(dwMc)
    else await phone.doesNotSee(dwMc)
  })

test('a deletion that ends when the user is back in the list takes the row with it', async ({
  phone,
  district,
}) => {
  const { id, record } = archiveOf(district, 'jxmd')
  await phone.signIn('grid worker')
  await phone.open('/mode_list_jxmd', {
    saved: { xqda_params: { cx_type: 'jxmd', cs_cx: { dwCommunityId: 111 } } },
  })
  await phone.tap(new RegExp(record.dwMc))
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.type('删除原因:', '已关门')
  await phone.tap('确定')
  // Keeps the deletion on its way until `release` is called, which leaves time to step back to the
  // list.
  const release = district.hold('/SearchScreen/deleteTheArchives')
  await phone.tap('确定')
  await phone.waits()
  await phone.back()
  // The row is still there, as nothing has been deleted yet. After `release` it has to vanish
  // without any tap or reload.
  await phone.sees(record.address)
  release()
  await phone.doesNotSee(record.address)
  expect(district.world.archives.some((one) => one.id === id)).toBe(false)
})

test('a record is still the one that was opened after a look at another one behind its patrols', async ({
  phone,
  district,
}) => {
  const path = '/SearchScreen/deleteTheArchives'
  // Looks for a patrol that covers exactly two homes, so that its page leads from one record to
  // another one of the same kind. The name lists both, parted by a comma.
  const { free, name } = district.world.inspections.find(({ free }) => free?.homes.length === 2)!
  const [home, other] = free!.homes
  await phone.signIn('grid worker')
  await phone.open('/zgf_see', { saved: { xqda_params: { xq_id: home } } })
  await phone.tap('巡查记录')
  await phone.tap(new RegExp(name))
  await phone.tap(name.split(',')[1]!)
  await expect(phone.page).toHaveURL(/#\/zgf_see$/)
  // The second viewer has the same route as the first, so the address proves nothing. The id in
  // the request shows that the other home was really opened.
  expect(district.sent('/queryFile/findZgfinfoById').at(-1)!.query.id).toBe(`${other}`)
  // Three steps back: to the patrol, to the list of patrols, and to the home opened first.
  await phone.back()
  await phone.back()
  await phone.back()
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已关门')
  await phone.tap('确定')
  await phone.tap('确定')
  // The deletion must name the first home. A viewer that went by the record looked at last would
  // delete the other one.
  await expect.poll(() => district.sent(path)[0]?.query.archivesId).toBe(`${home}`)
})

test('who may not edit finds no way to, and a planned enterprise can not be deleted', async ({
  phone,
  district,
}) => {
  const firm = archiveOf(district, 'zdqy')
  // With this value the enterprise counts as imported from a plan, and the dialog must refuse to
  // delete it even for someone who may edit.
  firm.record.isdel = 1
  const saved = { xqda_params: { xq_id: firm.id } }
  await phone.signIn('reader without edit right')
  await phone.open('/qy_see', { saved })
  await phone.sees(firm.record.enterpriseName)
  // The edit right comes from the backend, so the button could still appear. Its absence is
  // checked after all requests have ended.
  await phone.settles()
  await expect(phone.page.getByRole('button', { name: '编辑' })).toHaveCount(0)
  await phone.open('/xqda')
  await phone.tap('新增')
  await phone.choose('企业')
  await phone.notice('没有编辑权限')

  await phone.signIn('grid worker')
  await phone.open('/qy_see', { saved })
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.sees('该档案是通过监督检查计划导入系统，不能删除')
  // The refusal is made on the phone: no deletion has been sent at all.
  expect(district.sent('/SearchScreen/deleteTheArchives')).toEqual([])
})

test('an estate sees its cameras, and no figures of other objects', async ({ phone }) => {
  await phone.signIn('estate manager')
  await phone.open('/xqda')
  await phone.sees('云栖苑辖企档案')
  await phone.tap('建筑物')
  await phone.notice('无查看权限')
  // The wait for the new window must start before the tap, or the window could open unnoticed and
  // the test would hang.
  const opened = phone.page.waitForEvent('popup')
  await phone.tap('视频监控')
  const cameras = await opened
  await expect(cameras).toHaveURL(/\/dkgkpw\/phonelist\?user=\d+&role=3$/)
  await expect(cameras.getByText('地下车库')).toBeVisible()
})

/** A request that never ends; a later one of the same path does. */
const hangs = ({ reply }: District, path: string) => reply(path, () => new Promise(() => {}), 1)

test('nobody waits at the hub for what only some taps need', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  // These tell the hub whether the user may edit and who the user is. The tiles must show while
  // both are pending, and 新增 must still lead to the form.
  for (const path of ['/construction/isCanBj', '/archives/getUser']) hangs(district, path)
  await phone.open('/xqda')
  await phone.sees('九小门店')
  await phone.doesNotSee('正在加载...')
  await phone.tap('新增')
  await phone.choose('九小门店')
  await expect(phone.page).toHaveURL(/#\/jxmd_edit$/)
})

test('an estate sees no figures of other objects, though nobody has told the hub whose unit it is', async ({
  phone,
  district,
}) => {
  await phone.signIn('estate manager')
  // The first time the question fails, the second time below it stays unanswered. In neither case
  // may the hub take the user for someone who may see the figures.
  district.reply('/archives/getUser', { code: 500 }, 1)
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.notice('无查看权限')

  hangs(district, '/archives/getUser')
  await phone.back()
  // Removes what the phone has remembered about the user, so the hub can not answer the question
  // from storage.
  await phone.page.evaluate(() => localStorage.removeItem('yhuserInfo'))
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.notice('无查看权限')
})

test('a record that is gone says so; one that did not load can be tried again', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const { record } = archiveOf(district, 'jzw')
  // No archive has the id 5, which makes this the case of a record that is gone.
  await phone.open('/jzw_see', { saved: { xqda_params: { xq_id: 5 } } })
  await phone.notice('档案不存在或已删除')
  // Fails one time, so that the tap on the retry line gets a real answer.
  district.status('/construction/selectConstructionById', 502, 1)
  await phone.open(`/jzw_see?id=${record.id}`)
  await phone.tap('加载失败，点击重试')
  await phone.sees(record.address)
  // An answer that reports success but holds no record is also expected to offer the retry instead
  // of an empty page.
  district.reply('/construction/selectConstructionById', { code: 0, rows: null }, 1)
  await phone.reload()
  await phone.tap('加载失败，点击重试')
  await phone.sees(record.address)
})

test('a record stays on the screen when it cannot be read again after a late save', async ({
  phone,
  district,
}) => {
  const [shop] = district.world.archives.filter(({ kind }) => kind === 'jxmd')
  const save = '/nineStore/updateNineStore'
  await phone.signIn('grid worker')
  await phone.open('/jxmd_see', { saved: { xqda_params: { xq_id: shop!.id } } })
  await phone.tap('编辑')
  await phone.choose('修改')
  await phone.type('单位名称', '改过的名字')
  const release = district.hold(save)
  await phone.tap('保存')
  await expect.poll(() => district.sent(save).length).toBe(1)
  await phone.back()
  await phone.sees('巡查记录')
  // Leaves the held save out of the wait; it can not end before `release`, and the wait would not
  // end either.
  await phone.settles((request) => !request.url().includes(save))
  // From here on neither the record nor the edit right can be read. The late save makes the viewer
  // read again, and it must keep what it already shows, the edit button included.
  for (const path of ['/nineStore/selectNineStoreById', '/construction/isCanBj'])
    district.status(path, 502)
  release()
  await phone.notice('502')
  await phone.settles()
  await phone.sees('巡查记录')
  await expect(phone.page.getByRole('button', { name: '编辑' })).toBeVisible()
  await phone.doesNotSee('重试')
})

test('a district leader goes from the figures of the streets to the objects of a community', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('新增')
  await phone.choose('建筑物')
  await phone.notice('没有编辑权限')
  await phone.tap('切换')
  const total = district.world.archives.filter(({ kind }) => kind === 'jzw').length
  // Blanks on both sides keep the number whole: a total of 3 does not match 13 or 30.
  await phone.sees(new RegExp(`合计\\s+${total}\\s`))
  await phone.tap('柳岸街道')
  await phone.page.getByRole('button', { name: /^桥头社区 九小门店/ }).tap()
  await expect(phone.page).toHaveURL(/#\/mode_list_jxmd$/)
  // The list is handed the community's ids and the way back to the communities. `toEqual` makes
  // sure that no other filter is added.
  expect(await stored(phone, 'xqda_params')).toEqual({
    path: '/switch_address',
    title: '桥头社区',
    cx_type: 'jxmd',
    cs_cx: { streetId: 11, communityId: 111, dwCommunityId: 111 },
  })

  // Stepping back asks for the communities again, so an answer without data shows up as a notice.
  district.reply('/yjzgf/selectCommunity', { code: 101 })
  await phone.back()
  await phone.notice('当前无数据')
})

test('the communities of a street are still its own after a look at another one from the home screen', async ({
  phone,
  district,
}) => {
  const path = '/yjzgf/selectCommunity'
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('切换')
  await phone.tap('柳岸街道')
  await phone.page.getByRole('button', { name: /^桥头社区 九小门店/ }).tap()
  await phone.tap('主页')
  await phone.tap('辖企档案')
  await phone.tap('切换')
  await phone.tap('Quellis街道')
  // Waits until the second street has been asked for. Stepping back earlier could leave that
  // request out and spoil the order checked below.
  await expect.poll(() => district.sent(path).length).toBe(2)
  for (const screen of ['柳岸街道', '切换', '巡查排查', '桥头社区']) {
    await phone.back()
    await phone.sees(screen)
  }
  // The third request is for street 11 again. Had the screen gone by the street tapped last, it
  // would be 12.
  expect(district.sent(path).map(({ form }) => form.jdId)).toEqual(['11', '12', '11'])
})

test('kinds that are not the own work have no column, whichever way that is written', async ({
  phone,
  district,
}) => {
  // One flag is a text and one a number. The text '0' is truthy in JavaScript, so a plain truth
  // test would draw the column 农转非.
  const archivesPermission = { haveNzf: '0', haveDilapidatedHouse: 1 }
  district.reply('/yjzgf/selectAllZgfCount', { code: 200, rows: { archivesPermission } })
  await phone.signIn('district leader')
  await phone.open('/switch')
  await phone.sees('危房')
  await phone.doesNotSee('农转非')
})

test('a record has its head though its last patrol has no date', async ({ phone, district }) => {
  const shop = archiveOf(district, 'jxmd')
  // The name must appear even though there is no date to go with it, and the missing date must not
  // break the rest of the head.
  const undated = { ptPerson: '吴桂芳', niAddtime: null }
  district.reply('/nineStore/selectNoweInfo', { code: 0, rows: [undated], total: 1 })
  await phone.signIn('grid worker')
  await phone.open(`/jxmd_see?id=${shop.id}`)
  await phone.sees(/上次巡查\s+吴桂芳/)
  await phone.sees(shop.record.dwMc)
})

const by = (ptPerson: string, niAddtime: string) => ({ ptPerson, niAddtime })
// With both patrols at hand the later date wins, although 乙 comes second in the answer. With 1 row
// of 120 the newest may be among those not sent. Days without a year can not be put in order
// across a new year. In the last two cases nobody is named.
for (const [what, rows, total, shown] of [
  ['the newest', [by('甲', '2027-01-02 08:00:00'), by('乙', '2027-02-01 08:00:00')], 2, '乙'],
  ['none while there are others', [by('甲', '2027-01-02 08:00:00')], 120, undefined],
  [
    'none among days without a year',
    [by('甲', '01-02 08:00'), by('乙', '02-01 08:00')],
    2,
    undefined,
  ],
] as const)
  test(`a record whose patrols nobody has counted names the last one: ${what}`, async ({
    phone,
    district,
  }) => {
    // `xcNum` null means that the number of patrols is unknown, which differs from 0. The page
    // must therefore not claim 还没有巡查过.
    const point = { id: 5, name: '河街后侧边坡', dizhi: '河街', xcNum: null }
    district.reply('/QueryStatisticalRatio/selectGetById', { code: 0, rows: point })
    district.reply('/QueryStatisticalRatio/selectPtInfo', { code: 0, rows, total })
    await phone.signIn('street worker')
    await phone.open('/dzzhfxdetail', { launch: { dzzhfx: 13, dzzhlistid: 5 } })
    await phone.sees('河街后侧边坡')
    // Lets the patrols arrive first, so that the absence of 上次巡查 is a decision of the page and not
    // a matter of timing.
    await phone.settles()
    if (shown) await phone.sees(new RegExp(`上次巡查.*${shown}`))
    else await phone.doesNotSee('上次巡查')
    await phone.doesNotSee('还没有巡查过')
  })
