// Dangerous houses and converted rural housing: found, looked at, patrolled, changed, deleted, and new ones.
import type { District } from '../../district/server'
import { summary } from '../../district/world/archives'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { openMap, pin, standBefore } from '../street'

type Kind = 'wf' | 'nzf'

/** An archive of this kind in the grid worker's community. */
const archiveOf = ({ world }: District, wanted: Kind) =>
  world.archives.find(
    (one) => one.kind === wanted && summary(one).unit === 111 && summary(one).position,
  )!
/**
 * Builds a new array on each call, in the order of world.archives. Tests count before and after a
 * change, and take the last entry as the one just made.
 */
const allOf = ({ world }: District, wanted: Kind) =>
  world.archives.filter(({ kind }) => kind === wanted)

/** What the last inspection was of. */
function patrolled({ world }: District) {
  // The pair is compared with a kind and an archive id, so a patrol of the right kind but the
  // wrong archive fails too.
  const { kind, object } = world.inspections.at(-1)!
  return [kind, object]
}

async function attach(phone: Phone, file: string, way = '从手机相册选择') {
  await phone.tap(/^添加图片/)
  await phone.pick(way, file)
  // Waits for the upload to end; a form saved earlier could go out without the file.
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)
}

/**
 * What differs between the two kinds, so that the same tests can run on both. Input and stored
 * value are not always alike: '085.50' is kept as the number 85.5, '0154-0000' as '1540000', and
 * the choice 单位宿舍 as type 3 with its name. In files the photo field comes first, then the video
 * field. For nzf, adding and updating share one path.
 */
const forms = {
  wf: {
    title: '危房',
    first: '房屋地址',
    typed: { 房屋地址: '灯笼巷尽头9号', 危房编号: 'WF-9', '建筑面积(㎡)': '085.50', 居住户数: '2' },
    chosen: { 危房等級: 'D', 房屋性质: '单位宿舍' },
    missing: '房屋地址必填',
    stored: {
      houseAddress: '灯笼巷尽头9号',
      grade: 'D',
      type: 3,
      typeName: '单位宿舍',
      area: 85.5,
    },
    editor: /#\/wf_edit$/,
    add: '/dilapidatedHouse/add',
    update: '/dilapidatedHouse/update',
    remove: '/dilapidatedHouse/delete',
    changed: '修改成功',
    files: ['fileList', 'videos'],
  },
  nzf: {
    title: '农转非',
    first: '建筑名称',
    typed: {
      建筑名称: '新村安置楼',
      具体地址: '灯笼巷尽头9号',
      层数: '6+1',
      物管名称: '安居物业',
      网格员名称: '李明',
      网格员联系方式: '0154-0000',
    },
    chosen: {},
    missing: '建筑名称',
    stored: { architectureName: '新村安置楼', tierNumber: '6+1', tel: '1540000' },
    editor: /#\/nzf_edit$/,
    add: '/farmingTurnNot/save',
    update: '/farmingTurnNot/save',
    remove: '/farmingTurnNot/deleted',
    changed: '保存成功',
    files: ['fileInfos', 'videos'],
  },
} as const

/**
 * Fields with free text come first, then those with a picker, which need a tap to open. nzf has no
 * pickers, so its second loop does nothing.
 */
async function fill(phone: Phone, kind: Kind) {
  const { typed, chosen } = forms[kind]
  for (const [label, text] of Object.entries(typed)) await phone.type(label, text)
  for (const [label, name] of Object.entries(chosen)) {
    await phone.tap(label)
    await phone.choose(name)
  }
}

for (const kind of ['wf', 'nzf'] as const) {
  const { title, first, missing, stored, changed, editor, add, update, remove, files } = forms[kind]
  const [photos, videos] = files

  test(`${kind}: found by its address, patrolled, changed with its files, deleted`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const archive = archiveOf(district, kind)
    // record is a reference into the world, not a copy. The checks further down read the changed
    // fields through it, so the district has to change records in place.
    const { id, record } = archive
    await phone.signIn('grid worker')
    await phone.open('/file_query1')
    await phone.tap('档案类别')
    await phone.choose(title)
    await phone.type('名称/地址', summary(archive).address)
    await phone.tap('确定')
    await phone.tap('开始巡查')
    await expect(page).toHaveURL(/#\/feiguding$/)
    await phone.sees(summary(archive).name)
    await expect.poll(() => patrolled(district)).toEqual([kind, id])

    await phone.back()
    await phone.tap('编辑')
    await phone.choose('修改')
    await expect(page).toHaveURL(editor)
    // One photo is deleted and one added, so the count on the finished page must equal this one:
    // with 2 before, 2 - 1 + 1 = 2. Taken after the save, it would prove nothing.
    const before = Object(record)[photos].length
    await page.getByTitle('删除').first().tap()
    await attach(phone, 'shop.jpg')
    await page.getByTitle('描述').last().tap()
    // Both signs come back in their full-width forms, ＾ and ｜, as the check after saving shows.
    await page.getByPlaceholder('请输入描述').last().fill('墙^角|裂缝')
    await attach(phone, 'leak.mp4', '上传视频')
    await phone.type(first, '改过的地址')
    // The first save ends in a network error. The second tap follows without any retyping, so the
    // form has to keep its text and files.
    await phone.losesAnswer(update)
    await phone.tap('保存')
    await phone.notice('网络异常')
    await phone.tap('保存')
    await phone.notice(changed)
    await phone.sees('改过的地址')
    await phone.sees('墙＾角｜裂缝')
    await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(before)
    await expect(page.locator('video')).toHaveCount(1)
    // toMatchObject wants arrays of equal length, so this also shows that saving twice stored the
    // video once.
    expect(record).toMatchObject({ [videos]: [{ path: expect.stringMatching(/mp4$/) }] })

    // What the record has is not stored once more with the next change.
    await phone.tap('编辑')
    await phone.choose('修改')
    await expect(page.locator('video')).toHaveCount(1)
    // A stored video can be removed in the nzf form but has no such button in the wf form.
    await expect(page.getByRole('button', { name: '删除视频' })).toHaveCount(kind === 'wf' ? 0 : 1)
    await phone.type(first, '又改过的地址')
    await phone.tap('保存')
    await phone.sees('又改过的地址')
    expect(record).toHaveProperty([videos, 'length'], 1)

    await phone.tap('编辑')
    await phone.choose('删除')
    await phone.type('删除原因:', '已拆除')
    await phone.tap('确定')
    // Set before the confirming tap, which sends the request. Although the answer is lost, the
    // user must land on the query screen with the archive gone.
    await phone.losesAnswer(remove)
    await phone.choose('确定')
    await expect(page).toHaveURL(/#\/file_query1$/)
    expect(district.world.archives).not.toContain(archive)
  })

  test(`${kind}: a new one outlives refusals and a killed browser, and counts on the hub`, async ({
    phone,
    district,
  }) => {
    const number = allOf(district, kind).length
    await phone.signIn('street worker')
    await phone.open('/xqda')
    await phone.tap('新增')
    await phone.choose(title)
    await phone.tap('保存')
    // The two forms name the field differently; the pattern takes both 社区必选 and 社区名称必选.
    await phone.notice(/^社区(名称)?必选$/)
    await phone.tap('社区')
    await phone.choose('河湾社区')
    await phone.tap('保存')
    await phone.notice(missing)
    await fill(phone, kind)
    await attach(phone, 'shop.jpg')
    const worker = district.world.person('street worker')
    // Changes the live person in the world, so the next save is refused. The right is given back
    // before the restart, as the later save needs it.
    worker.canEdit = false
    await phone.tap('保存')
    await phone.notice('没有编辑权限')
    worker.canEdit = true

    // From here on the test acts through later, the phone after the restart; what was filled in
    // before must have been kept on the device.
    const later = await phone.restart()
    await later.open('/xqda')
    const tile = later.page.getByRole('button', { name: new RegExp(`^${title} `) })
    // Takes the first number in the text of the tile, so a tile reading 危房 12 gives 12 and must
    // contain 13 after the save.
    const before = Number(/\d+/.exec(await tile.innerText())![0])
    await later.tap('新增')
    await later.choose(title)
    await later.notice('已恢复上次未保存的内容')
    // Saved without typing anything: the community, the fields and the photo all come from the
    // restored draft.
    await later.tap('保存')
    await later.notice('保存成功')
    await expect(tile).toContainText(`${before + 1}`)
    // One more than at the start, so neither the incomplete saves nor the refused one left a
    // record behind.
    expect(allOf(district, kind)).toHaveLength(number + 1)
    expect(allOf(district, kind).at(-1)!.record).toMatchObject({ ...stored, communityId: 112 })
    expect(allOf(district, kind).at(-1)!.record).toHaveProperty([photos, 'length'], 1)
    // What nobody has filled in is not sent.
    expect(Object.values(district.sent(add).at(-1)!.json as object)).not.toContain(null)
  })
}

test('a dangerous house on the object map is corrected, not made twice, and patrolled', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { id, name } = await standBefore(phone, district, 'wf')
  const number = allOf(district, 'wf').length
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('危房')
  await pin(page, name).tap()
  await phone.tap('更新档案')
  await phone.type('备注', '已设警示牌')
  await phone.tap('保存')
  await expect(page).toHaveURL(/#\/feiguding$/)
  await expect.poll(() => patrolled(district)).toEqual(['wf', id])
  // Looked up again by id, not by position. With the unchanged count below, this shows that the
  // form updated the house on the map.
  const corrected = allOf(district, 'wf').find((one) => one.id === id)
  expect(corrected).toMatchObject({ record: { remark: '已设警示牌' } })
  expect(allOf(district, 'wf')).toHaveLength(number)
})

test('a house described on the spot gets one record, however often its form is saved', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const number = allOf(district, 'wf').length
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('危房')
  await phone.tap('创建巡查对象')
  await phone.type('地址:', '灯笼巷尽头9号')
  await phone.tap('继续创建档案')
  await phone.sees('灯笼巷尽头9号')
  await phone.type('危房编号', 'WF-9')
  await page.getByRole('button', { name: /^定位/ }).tap()
  await page.getByRole('listitem').first().tap()
  await phone.tap('确定')
  await phone.tap('危房等級')
  await phone.choose('C')
  await phone.tap('房屋性质')
  await phone.choose('公有住房')
  // Save is tapped once here, yet the patrol must open although the answer is lost. The final
  // count shows that getting over the loss made no second record.
  await phone.losesAnswer('/dilapidatedHouse/add')
  await phone.tap('保存')
  await expect(page).toHaveURL(/#\/feiguding$/)
  const made = allOf(district, 'wf').at(-1)!
  expect(made.record).toMatchObject({ houseAddress: '灯笼巷尽头9号', houseNumber: 'WF-9', type: 2 })
  await expect.poll(() => patrolled(district)).toEqual(['wf', made.id])

  // Leads back to the form of the house just made. Saving it again must change that record: made
  // is still the same object and shows WF-10.
  await phone.back()
  await phone.type('危房编号', 'WF-10')
  await phone.tap('保存')
  await expect(page).toHaveURL(/#\/feiguding$/)
  expect(allOf(district, 'wf')).toHaveLength(number + 1)
  expect(made.record).toMatchObject({ houseNumber: 'WF-10' })
})

test('a building described on the spot is on the card of the map once it has a record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('农转非')
  await phone.tap('创建巡查对象')
  await phone.type('名称:', '新村安置楼')
  await phone.tap('继续创建档案')
  await fill(phone, 'nzf')
  await phone.tap('保存')
  // Unlike a dangerous house, a new building leads back to the map, with its card open, and the
  // patrol is started from there.
  await expect(page).toHaveURL('#/xcdx_map?xgtk=1')
  await expect(page.getByRole('heading', { name: '新村安置楼' })).toBeVisible()
  await phone.tap('开始巡查')
  await expect(page).toHaveURL(/#\/feiguding$/)
  const { id } = allOf(district, 'nzf').at(-1)!
  await expect.poll(() => patrolled(district)).toEqual(['nzf', id])
})

test('the buildings that a search found are listed by that search, page by page', async ({
  phone,
  district,
}) => {
  const [found, other] = allOf(district, 'nzf')
  Object.assign(found!.record, { architectureName: '望江安置楼' })
  await phone.signIn('district leader')
  // Plants the search that an earlier screen would leave behind. Its name filter must reach the
  // request, while its 100 rows give way to pages of 50.
  await phone.open('/nzf_list', {
    saved: { nzf_params: { streetId: '', architectureName: '望江', page: 1, rows: 100 } },
    launch: { nzfcxlist: 1, nzfmc: '柳岸街道' },
  })
  await phone.sees('柳岸街道农转非档案')
  await phone.sees('望江安置楼')
  await phone.doesNotSee(summary(other!).name)
  const { query } = district.sent('/farmingTurnNot/selectFarmingTurnNotList').at(-1)!
  expect(query).toMatchObject({ architectureName: '望江', page: '1', rows: '50' })
})

test('a community with dangerous houses lists them, whatever else its figures say', async ({
  phone,
  district,
}) => {
  const rows = {
    dwId: 111,
    total: 1,
    Data: [{ dwid: 111, lxmc: '社区' }],
    dilapidatedHouseList: [{ id: 3, houseAddress: '灯笼巷尽头9号', patrolNum: 0 }],
  }
  // The house listed here exists only in this answer, so the screen must take it from the figures.
  // A patrolNum of 0 reads as not yet patrolled.
  district.reply('/dilapidatedHouse/statistics', { code: 0, rows })
  await phone.signIn('grid worker')
  await phone.open('/wf_info3')
  await phone.sees('灯笼巷尽头9号')
  await phone.sees('还没有巡查过')
})

test('what opens from figures is the one unit on display, named as its level is', async ({
  phone,
  district,
}) => {
  const houses = '/dilapidatedHouse/list'
  const buildings = '/farmingTurnNot/selectFarmingTurnNotList'
  // Picks the three fields that can name a unit from the latest request. toEqual ignores
  // undefined, so { dwId: '11' } passes only if streetId and communityId were not sent.
  const asked = (path: string) => {
    const { dwId, streetId, communityId } = district.sent(path).at(-1)!.query
    return { dwId, streetId, communityId }
  }
  const look = async (path: string) => {
    await phone.open(path)
    await phone.tap('地图')
    await phone.settles()
  }
  await phone.signIn('street worker')
  await phone.open('/wf_info2')
  // The same unit is reached in two ways, through a figure and through the map, and both must ask
  // for 11.
  await phone.tap(/^私有住房/)
  await phone.settles()
  expect(asked(houses)).toEqual({ dwId: '11' })
  await look('/wf_info2')
  expect(asked(houses)).toEqual({ dwId: '11' })

  district.reply('/farmingTurnNot/nzfData', { code: 0, rows: { daCount: 3, dwCount: [] } })
  await look('/nzf')
  expect(asked(buildings)).toEqual({ streetId: '11' })
  // Somebody below a community.
  await phone.open('/nzf', { launch: { index_rank: 4 } })
  // Unit 11 again, but with rank 4 it is sent as communityId instead of streetId.
  await phone.tap('地图')
  await phone.settles()
  expect(asked(buildings)).toEqual({ communityId: '11' })

  await phone.signIn('district leader')
  await look('/wf_info1')
  expect(asked(houses)).toEqual({ dwId: '1' })
  await look('/nzf')
  // For the whole district the buildings are asked for without any unit, whereas the houses name
  // unit 1.
  expect(asked(buildings)).toEqual({})
})
