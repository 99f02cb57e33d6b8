// The archives in figures, level by level, and the lists behind them.
import { expect, test } from '../fixtures'

const figures = '/archives/jzw/statistics'

test('a leader goes down from the district to one building and back', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.sees('云栖区建筑物')
  // Two bars for each of three months, and above each its figure.
  const bars = phone.page.getByRole('figure', { name: '隐患走势' }).locator('svg text')
  await expect(bars.filter({ hasText: /^\d+$/ })).toHaveCount(6)
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道建筑物')
  await phone.tap('河湾社区')
  await phone.sees('河湾社区建筑物')

  const list = phone.page.locator('main')
  await list.getByRole('button').first().tap()
  await phone.tap('编辑')
  await phone.tap('修改')
  await phone.type('建筑名称', '望江楼')
  await phone.tap('产权性质')
  await phone.choose('商用')
  await phone.tap('保存')
  await phone.sees('上次巡查')
  await phone.back()
  await expect(list.getByText('望江楼')).toBeVisible()
  // The new name is in the list although the list was asked for once, so the client has put the
  // change in by itself.
  expect(district.sent('/archives/jzw/list')).toHaveLength(1)

  await phone.back()
  await phone.sees('柳岸街道建筑物')
  await phone.back()
  await phone.sees('云栖区建筑物')
  // Each level has counted again what was changed below it.
  await phone.sees(/商用\s+10.5%/)
  // In order: the district without a unit, street 11 on the way down, then street 11 and the
  // district again on the way up. The community shows a list and asks for no figures.
  const units = district.sent(figures).map(({ query }) => query.dwId)
  expect(units).toEqual([undefined, '11', '11', undefined])

  // What opens from here is the district's again.
  await phone.tap(/^商用/)
  await phone.sees('云栖区商用建筑档案')
  // Two commercial buildings among the district's 19 are the 10.5% above: 2 / 19 = 0.105.
  await expect(list.getByRole('listitem')).toHaveCount(2)
})

test('charts whose code comes when the user has gone on are drawn on the way back', async ({
  phone,
}) => {
  const { page } = phone
  let release = () => {}
  // A Promise runs its function at once, so release is the real resolve before the route can need
  // it; the empty function above is just its first value.
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(/drawChart/, (route) => released.then(() => route.continue()))
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.sees('云栖区建筑物')
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道建筑物')
  const bars = page.getByRole('figure', { name: '隐患走势' }).locator('svg text')
  // The code arrives when the street is on the screen and the district's chart has been left
  // undrawn. Both must appear: the street's now, the district's after the step back.
  release()
  await expect(bars.first()).toBeVisible()
  await phone.back()
  await phone.sees('云栖区建筑物')
  await expect(bars.filter({ hasText: /^\d+$/ })).toHaveCount(6)
})

test('a street that opened in place heads what opens from it, and the arrow leads up again', async ({
  phone,
}) => {
  await phone.signIn('district leader')
  await phone.open('/jzw_tj_tu', { saved: { Title: '云栖区' } })
  await phone.tap('柳岸街道')
  // What opens from here must be headed by the street, not by the 云栖区 that was saved at the start.
  await phone.tap('一般建筑物')
  await phone.sees('柳岸街道一般建筑档案')
  await phone.back()
  await phone.sees('柳岸街道建筑物')
  // The street must still be known after a reload, and the arrow must still lead up to the
  // district.
  await phone.reload()
  await phone.sees('柳岸街道建筑物')
  await phone.tap('返回')
  await phone.sees('云栖区建筑物')
})

test('a building that is deleted leaves the figures of every level', async ({ phone }) => {
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.sees('19 栋')
  await phone.tap('柳岸街道')
  await phone.tap('桥头社区')
  await phone.sees('15 栋')
  await phone.tap(/^1 /)
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已拆除')
  await phone.tap('确定')
  // One building fewer on each level: the community goes from 15 to 14, the street from 16 to 15,
  // the district from 19 to 18.
  await phone.choose('确定')
  await phone.sees('14 栋')
  await phone.back()
  await phone.sees('柳岸街道建筑物')
  await phone.sees('15 栋')
  await phone.back()
  await phone.sees('18 栋')
})

test('a building that is deleted while its list is loading anew is gone from it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.tap('柳岸街道')
  await phone.tap('桥头社区')
  await phone.sees('15 栋')
  const first = page.getByRole('button', { name: /^1 / })
  // The text of a row has its number on the first line and the name on the second, hence the piece
  // at index 1.
  const name = (await first.innerText()).split('\n')[1]!
  await phone.tap('地图')
  await expect(page).toHaveURL(/map/)
  // Set before the step back, so that the reload of the figures hangs while the old rows can still
  // be tapped.
  const answer = district.hold(figures)
  await phone.back()
  await phone.sees('正在加载')
  await first.tap()
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已拆除')
  await phone.tap('确定')
  await phone.choose('确定')
  // The held figures haven't come, so the count is still the old 15. Once they are in, it must be
  // 14, and the deleted row must not return.
  await phone.sees('15 栋')
  answer()
  await phone.sees('14 栋')
  await phone.settles()
  await phone.doesNotSee('加载失败')
  await phone.doesNotSee(name)
})

test('figures that are opened again count what has changed meanwhile', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.open('/xqda')
  await phone.tap('建筑物')
  await phone.sees('19 栋')
  await phone.tap('柳岸街道')
  await phone.tap('主页')
  const { archives } = district.world
  // Taken out of the district directly, past the client. It can't know of this, so 18 shows only
  // if the figures are asked for again.
  archives.splice(
    archives.findIndex(({ kind }) => kind === 'jzw'),
    1,
  )
  await phone.tap('辖企档案')
  await phone.tap('建筑物')
  await phone.sees('18 栋')
})

test('residences of a step that was opened in place lead on to the unit that is tapped', async ({
  phone,
}) => {
  // A step handed over at the start stands for a way down that was not walked here. The taps must
  // lead on to the street and then to the community, and not back to this step.
  const step = { dwId: 1, count: 9, name: '云栖区', lxmc: '街道' }
  const launch = { tongji_ct_cunt: 1, tongji_list_path_canshu: [step] }
  await phone.signIn('district leader')
  await phone.open('/tj_tu_4_2', { launch })
  await phone.sees('云栖区住改非')
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道住改非')
  await phone.tap('河湾社区')
  await phone.sees('河湾社区住改非')
})

test('a search finds objects of two kinds that have the same number', async ({
  phone,
  district,
}) => {
  // Both rows have the number 7 and differ in oneType. Told apart by id alone, one could take the
  // place of the other.
  const rows = [
    { id: 7, oneType: 1, name: '阳光便利店' },
    { id: 7, oneType: 2, name: '望江楼' },
  ]
  district.reply('/JurisdictionArchives/selectArchivesByExample', { code: 0, rows, total: 2 })
  await phone.signIn('grid worker')
  await phone.open('/mode_list_obj')
  await phone.sees('阳光便利店')
  await phone.sees('望江楼')
})

test('the list of one kind shows what its search found, and nothing else of the unit', async ({
  phone,
}) => {
  await phone.signIn('district leader')
  // Street 11 with a search word and no community. Exactly one row may come, so the list has to go
  // by the word as well as by the street.
  const asked = { streetId: 11, communityId: null, parameter: '旭日商贸' }
  const found = { path: '/file_query1', cx_type: 'qy', cs_cx: asked }
  await phone.open('/mode_list_qy', { saved: { xqda_params: found } })
  await phone.sees('旭日商贸有限公司')
  await expect(phone.page.locator('main li')).toHaveCount(1)
})

test('a slope that a search found says what it is', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/mode_list_obj', { saved: { xqda_params: { filetype: 13 } } })
  await phone.tap(/^1 /)
  await phone.sees(/类别\s+边坡/)
  await expect(phone.page.getByRole('banner').first()).toContainText('边坡')
})

test('single buildings are counted down to the list of a community', async ({ phone }) => {
  await phone.signIn('district leader')
  await phone.open('/dtl_ti_tu_1', { saved: { Title: '云栖区' } })
  await phone.tap('Quellis街道')
  await phone.sees('松坪社区')
  await phone.doesNotSee('Brisel社区')
  await phone.back()
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道单体楼')
  await phone.tap('桥头社区')
  await phone.sees('桥头社区')
  await phone.page.locator('main').getByRole('button').first().tap()
  await phone.sees('单体楼地址')
})

test('enterprises stay grouped as they were when another group is refused', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.open('/qiye_ti_tu_1')
  await phone.sees('应急管理局')
  // The switch to streets is held while two more taps follow, and then it is refused. The
  // departments must stay on the screen, and the saved value must stay 1 with them.
  const release = district.hold('/archives/qy/statistics')
  await phone.tap('街道')
  await phone.tap('部门')
  await phone.tap('街道')
  district.reply('/archives/qy/statistics', { code: 1, msg: '忙' })
  release()
  await phone.notice('服务器数据异常!')
  await phone.tap('街道')
  await phone.sees('应急管理局')
  expect(await phone.saved('qy_sfbm')).toBe('1')
})

test('a street stays one after a look at departments from the home screen', async ({
  phone,
  district,
}) => {
  // Read anew at each poll: the query of the latest request, or undefined as long as there is
  // none.
  const asked = () => district.sent('/archives/qy/statistics').at(-1)?.query
  await phone.signIn('district leader')
  await phone.open('/qiye_ti_tu_1')
  await phone.tap('街道')
  await phone.tap('柳岸街道')
  const street = { dwId: '11', dwType: '2' }
  await expect.poll(asked).toMatchObject(street)
  await phone.tap('桥头社区')
  await phone.tap('主页')
  await phone.tap('辖企档案')
  await phone.tap('企业')
  await phone.tap('应急管理局')
  await expect.poll(asked).toMatchObject({ dwType: '1' })
  // Four steps back run through the screens of the detour and the home screen to the street. There
  // the request must carry dwType 2 again and not the 1 of the department.
  for (const screen of ['企业', '辖企档案', '巡查排查', '柳岸街道企业']) {
    await phone.back()
    await phone.sees(screen)
  }
  await expect.poll(asked).toMatchObject(street)
})

for (const [tile, path, headingId, detour, requests] of [
  ['地质灾害', '/QueryStatisticalRatio/dzzhFxData', '13', ['防汛'], 3],
  // Its screen is kept: only another visit of it makes the first one ask anew.
  ['农转非', '/farmingTurnNot/nzfData', '17', ['农转非', '防汛'], 4],
] as const)
  test(`figures of ${tile} stay theirs after a look at others from the home screen`, async ({
    phone,
    district,
  }) => {
    await phone.signIn('district leader')
    await phone.open('/xqda')
    await phone.tap(tile)
    await phone.tap('柳岸街道')
    for (const other of detour) {
      await phone.tap('主页')
      await phone.tap('辖企档案')
      await phone.tap(other)
      await phone.settles()
    }
    // One detour takes 2 × 1 + 1 = 3 steps back, two take 5. Settling after each lets a screen
    // that is passed finish asking before it is left.
    for (let steps = 2 * detour.length + 1; steps > 0; steps--) {
      await phone.back()
      await phone.settles()
    }
    await expect.poll(() => district.sent(path).length).toBe(requests)
    // The last request has to carry the tile's own headingId, 13 or 17, and not that of a tile
    // looked at in between.
    expect(district.sent(path).at(-1)!.query).toMatchObject({ headingId })
    await phone.sees(new RegExp(`${tile}\\s+\\d+ `))
  })

test('figures that were still on their way know of what was changed meanwhile', async ({
  phone,
  district,
}) => {
  const path = '/archives/jxmd/statistics'
  await phone.signIn('grid worker')
  await phone.open('/jxmd_tj_tu_1')
  await phone.tap('地图')
  await phone.sees('类型')
  // Set while the map is open, so the figures asked for on the step back are held until the shop
  // has been renamed.
  const release = district.hold(path)
  await phone.back()
  await phone.tap(/^1 /)
  await phone.tap('编辑')
  await phone.choose('修改')
  await phone.type('单位名称', '改过的名字')
  await phone.tap('保存')
  await phone.sees('巡查记录')
  await phone.back()
  await phone.sees('改过的名字')
  release()
  await phone.settles()
  // The name is checked a second time, since the late answer must not put the old one back.
  await phone.sees('改过的名字')
  await phone.doesNotSee('加载失败')
})

test('a section sees the enterprises of its whole street, page by page', async ({
  phone,
  district,
}) => {
  const path = '/enterprise/selectEnterpriseByVague'
  await phone.signIn('street section worker')
  await phone.open('/qiye_ti_tu_3')
  await phone.sees(/企业总数\s+\d+ 家/)
  // Unit 11 is the street, although a section is signed in. The values are text because they are
  // read from the query of the request.
  await expect
    .poll(() => district.sent(path).at(-1)?.query)
    .toMatchObject({
      streetId: '11',
      type: '1',
      page: '1',
    })
  await expect(phone.page.locator('main li').first()).toBeVisible()
})

test('all enterprises are counted in seven boxes, and a unit without units lists its own', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const row = { id: 9, enterpriseName: '同创建材有限公司', enterprisePerson: '周平', xcNum: 0 }
  const rows = [
    { ...row, personPhone: '0200-5551000' },
    { ...row, id: 10, personPhone: null },
  ]
  // The count has eight digits. The boxes hold the last seven, 1234567, while the accessible name
  // keeps the full number. The unit in user.dwid has to reach the map as 111.
  district.reply('/enterprise/qyList', { code: 0, rows: { count: 51234567, user: { dwid: 111 } } })
  district.reply('/enterprise/selectEnterpriseByVague', { code: 0, rows, total: 2 })
  await phone.signIn('grid worker')
  await phone.open('/qiye_ti_tu')
  await expect(page.getByRole('img', { name: '51234567' })).toHaveText('1234567')
  await phone.sees('0200-5551000')
  await expect(page.getByRole('button', { name: '拨打电话' })).toHaveCount(1)
  await phone.tap('地图')
  expect(JSON.parse((await phone.saved('xqda_params'))!)).toMatchObject({ cs_cx: { dwId: '111' } })
})

test('a unit without enterprises has a map all the same', async ({ phone, district }) => {
  // None of these lists names a unit. The map must still ask for the street, 11, and do so once.
  const rows = { total: 0, dwStatistics: [], categoryStatistics: [], qyList: [] }
  district.reply('/archives/qy/statistics', { code: 0, rows })
  await phone.signIn('street worker')
  await phone.open('/qiye_ti_tu_1')
  await phone.sees(/企业总数\s+0\s+家/)
  await phone.tap('地图')
  await phone.sees('类型')
  const asked = district.sent('/enterprise/selectEnterpriseMoreAndMore')
  expect(asked.map(({ query }) => query.dwId)).toEqual(['11'])
})

test('a street that stands alone has its enterprises by street', async ({ phone, district }) => {
  const street = { id: 11, jc: '柳岸街道', count: 3, lev: 2, dwlxid: 100 }
  district.reply('/enterprise/qyList', { code: 0, rows: { count: 3, maps1: [street] } })
  await phone.signIn('grid worker')
  await phone.open('/qiye_ti_tu_3')
  await phone.settles()
  const asked = district.sent('/enterprise/selectEnterpriseByVague').map(({ query }) => query)
  // toMatchObject compares the length of arrays too, so exactly one request may have gone out.
  expect(asked).toMatchObject([{ streetId: '11', type: '0' }])
})

test('hazards stand in their chart whichever of the two lists came', async ({
  phone,
  district,
}) => {
  // The answer has the list of what was put right and lacks the other; the chart must be drawn
  // from the one that came.
  const rows = { total: 3, rectificationStatistics: [{ month: 12, num: 4 }] }
  district.reply('/archives/jzw/statistics', { code: 0, rows })
  await phone.signIn('street worker')
  await phone.open('/jzw_tj_tu_1')
  await phone.sees('已整改')
})

test('a drilled street counts what its row said', async ({ phone, district }) => {
  // This answer says 99, while the step handed over below says 7. The 7 must show.
  district.reply('/total/selectConstructionByDwId', { code: 0, rows: { houseAmount: 99 } })
  const step = { dwId: 11, count: 7, name: '柳岸街道', lxmc: '街道' }
  await phone.signIn('district leader')
  await phone.open('/jzw_tj_tu', {
    launch: { tongji_ct_cunt: 1, tongji_list_path_canshu: [step] },
  })
  await phone.sees('柳岸街道建筑物')
  await phone.sees('7 栋')
})

test('estates are listed of the unit that the figures are about, whoever names it', async ({
  phone,
  district,
}) => {
  const path = '/archives/ListResidential'
  // The first route takes its unit from this answer, 111, while the other two keep to the 11 that
  // was handed over.
  const totals = { houseAmount: 1, user: { dwid: 111 } }
  district.reply('/archives/lookResidential', { code: 0, rows: totals })
  // This answer has code 1 and its rows must still be shown, whereas code 1 from
  // /archives/qy/statistics above counts as a refusal.
  district.reply(path, { code: 1, rows: [{ id: 5, name: '望江楼' }], total: 1 })
  await phone.signIn('street worker')
  const launch = {
    xqdaxqdwId: 11,
    tongji_list_path_canshu: [{ id: 11, jc: '柳岸街道', lev: 1 }],
  }
  for (const route of ['/dtl_ti_tu_3', '/dtl_ti_tu_2', '/xq_ti_tu_3']) {
    await phone.open(route, { launch })
    await phone.sees('望江楼')
  }
  expect(district.sent(path).map(({ query }) => query.dwid)).toEqual(['111', '11', '11'])
})

for (const [what, route, key, figures, below] of [
  ['enterprises', '/qiye_ti_tu_3', 'xqda_qydwId', 'archives/qy', 'archives/qy/statistics'],
  ['shops', '/jxmd_tj_tu_3', 'xqda_jxmddwId', 'archives/jxmd', 'total/selectNineStoreByDwId'],
  [
    'converted residences',
    '/tj_tu_4_3',
    'xqda_zgfwId',
    'archives/zgf',
    'QueryStatisticalRatio/selectZgfInfoByDwId',
  ],
] as const)
  test(`${what} of a unit below another are asked for where they are counted`, async ({
    phone,
    district,
  }) => {
    const unit = { dwId: 111, dwName: '桥头社区', num: 3, toArchivesList: false }
    const rows = { total: 3, dwStatistics: [unit] }
    // The 1 limits this answer to one request. Enterprises ask the same path again for the unit
    // below, and that second request must get the district's own answer.
    district.reply(`/${figures}/statistics`, { code: 0, rows }, 1)
    await phone.signIn('street worker')
    await phone.open(route, { launch: { [key]: 11 } })
    await phone.tap('桥头社区')
    // 111 is the unit that was tapped; 11 here would mean that the request still went by the unit
    // from the start.
    await expect.poll(() => district.sent(`/${below}`).at(-1)?.query.dwId).toBe('111')
  })
