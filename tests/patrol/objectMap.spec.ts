// The ways into a patrol on the spot: the object map, its search, common points, plates and categories.
import { commonPoints } from '../../district/patrol/commonPoints'
import { usages } from '../../district/town'
import { archivesIn, summary } from '../../district/world/archives'
import { points } from '../../district/world/points'
import { expect, test } from '../fixtures'
import { answer, openMap, pin, standBefore } from '../street'

test('a shop in the street is tapped, and its first check item answered two taps later', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // The shop returned here supplies the name that finds its pin and the id that the inspection
  // must carry, so it is fetched before the app is used.
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await answer(page, 1, '是').tap()
  // Read after the first answer button could be tapped: by then the check list is open and its
  // inspection is the last in the world. Read any earlier, at(-1) could return an older one.
  const inspection = district.world.inspections.at(-1)!
  expect(inspection.object).toBe(shop.id)
  // The tap returns before the answer has been stored, hence the poll. The stored value for 是 is
  // 0, so it has to be compared as a number; a test for truth would take it for no answer.
  await expect.poll(() => inspection.items[0]!.answer).toBe(0)
  // The map has made room for the check list.
  await phone.back()
  await page.getByRole('alertdialog').getByText('返回').tap()
  await expect(page).toHaveURL('#/xcpc_type_list')
})

test('the card of a converted residence says what it is used for', async ({ phone, district }) => {
  const { page } = phone
  const { id } = await standBefore(phone, district, 'zgf')
  const { archives, within } = district.world
  // The residence is looked up again by id, among the archives of its kind within unit 111,
  // because the test needs its full record: one field finds the pin and names the card, the other
  // is the text expected on it.
  const home = archivesIn(archives, 'zgf', within(111)).find((one) => one.id === id)!
  const { xq: estate, yt: use } = home.record
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('住改非')
  await pin(page, estate).first().tap()
  // The text is looked for inside the region named after the estate, so the same words elsewhere
  // on the map, as on a filter button, do not count.
  await expect(page.getByRole('region', { name: estate })).toContainText(use)
})

test('with large letters the facts of an object leave the button of its patrol in view', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  const { record } = district.world.archives.find(({ id }) => id === shop.id)!
  // This changes the district's own record, and does so before the map is opened, so the app loads
  // the long address as ordinary data. Doubling the text makes it wrap over many lines.
  Object.assign(record, { address: '桥头社区中山路358号云栖大厦A座2栋1单元负一层附12号'.repeat(2) })
  await phone.signIn('grid worker')
  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.sees('开始巡查')
  // The screen shrinks and the letters grow after the card is open, so the layout has to adapt
  // while it is showing.
  await page.setViewportSize({ width: 320, height: 560 })
  await phone.setTextSize(2)
  // A ratio of 1 asks for the whole button; one that is cut off at the lower edge fails.
  await expect(page.getByRole('button', { name: '开始巡查' })).toBeInViewport({ ratio: 1 })
})

test('a search shows few hits on the map and many in a list; a kind tapped there leads back to it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  // A word without hits comes first: its message is confirmed with 确定, and the same field must
  // then take the next search without the map being opened again.
  await phone.type('请输入地址/名称', '没有这样的地方')
  await phone.tap('查询')
  await phone.tap('确定')

  await phone.type('请输入地址/名称', shop.name)
  await phone.tap('查询')
  await phone.sees(`“${shop.name}”`)
  // The pattern asks for a button that begins with the shop's name and ends in 米, which is the row
  // of the hit with its distance.
  await page
    .locator('main')
    .getByRole('button', { name: new RegExp(`^${shop.name}.*米$`) })
    .tap()
  await phone.sees('开始巡查')
  await phone.back()
  await phone.tap('结束搜索')

  // One character that occurs in many addresses gives more hits than the map takes, so the search
  // moves on to the result page, unlike the one for the shop's name.
  await phone.type('请输入地址/名称', '路')
  await phone.tap('查询')
  await expect(page).toHaveURL('#/xcdx_map_result')
  await phone.sees(/“路” \d+个/)
  await phone.tap('建筑物')
  await expect(page).toHaveURL('#/xcdx_map')
  await expect(page.getByRole('button', { name: '建筑物' })).toHaveAttribute('aria-pressed', 'true')
  // The address and the pressed button can change before the request has gone out, so the request
  // is polled for.
  await expect
    .poll(() => district.sent('/construction/selectConstructionByMap').length)
    .toBeGreaterThan(0)

  // The browser was killed in between.
  await phone.type('请输入地址/名称', '路')
  await phone.tap('查询')
  await expect(page).toHaveURL('#/xcdx_map_result')
  await phone.reload()
  // The last argument limits the refusal to one request: the first tap on 住改非 gets status 500 and
  // the message, the second gets a normal answer and the message goes.
  district.status('/zgfinfo/selectZgfByMap', 500, 1)
  await phone.tap('住改非')
  await phone.sees('住改非没有加载成功')
  await expect(page.getByRole('button', { name: '住改非' })).toBeInViewport({ ratio: 0.9 })
  await phone.tap('住改非')
  await phone.doesNotSee('没有加载成功')
})

test('a long search whose list is refused shows nothing of the one before', async ({ phone }) => {
  const { page } = phone
  // A locator is evaluated anew at each expectation, so this one constant serves both the first
  // search, which must have rows, and the second, which must have none.
  const hits = page.locator('main').getByRole('button', { name: /米$/ })
  // Waiting for the quoted word, and not just for the page, makes sure that what is checked next
  // belongs to this search and not to an earlier one.
  const search = async (word: string) => {
    await phone.type('请输入地址/名称', word)
    await phone.tap('查询')
    await expect(page).toHaveURL('#/xcdx_map_result')
    await phone.sees(`“${word}”`)
  }
  await phone.signIn('grid worker')
  await openMap(phone)
  await search('中山路')
  // There must be rows to begin with, or their absence at the end would prove nothing.
  await expect(hits).not.toHaveCount(0)
  await phone.back()

  // Counts the search requests from here on; the first search is already over and is not included.
  let asked = 0
  await page.route(
    ({ pathname }) => pathname.endsWith('/nineStore/selectDataBySearch'),
    (route) => (asked++ ? route.fulfill({ status: 500 }) : route.continue()),
  )
  await search('路')
  await phone.sees('加载失败')
  // Checked after the failure message has appeared. While the list is still loading, a count of 0
  // could pass by chance.
  await expect(hits).toHaveCount(0)
})

test('a record that is corrected from the map is right on its card, and its patrol goes on', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.tap('更新档案')
  await phone.type('单位名称', '新招牌面馆')
  await phone.tap('保存')
  await expect(page).toHaveURL('#/xcdx_map?xgtk=1')
  // The card is open again after saving without a tap on the pin, and already bears the new name.
  await expect(page.getByRole('heading', { name: '新招牌面馆' })).toBeVisible()
  await phone.tap('关闭')
  // The pin is looked for by the new name, so the map has to take over the correction as well as
  // the card.
  await pin(page, '新招牌面馆').tap()
  await phone.tap('开始巡查')
  await answer(page, 1, '是').waitFor()
  // The id is still that of the shop: the correction changed the record and did not create a
  // second one.
  expect(district.world.inspections.at(-1)).toMatchObject({ object: shop.id, name: '新招牌面馆' })
})

test('a new record is on its card when the user comes back from its patrol', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('创建巡查对象')
  await phone.type('名称:', '新开的小卖部')
  await phone.type('地址:', '灯笼巷尽头')
  // Name and address are not typed again in the next form; saving works because they are carried
  // over from the description.
  await phone.tap('继续创建档案')
  await phone.type('负责人', '张三')
  await phone.type('联系电话', '15400001999')
  await phone.tap('保存')
  await answer(page, 1, '是').waitFor()
  await phone.back()
  // One step back from the check list leads to the card of the new record, though no pin was ever
  // tapped for it.
  await expect(page.getByRole('heading', { name: '新开的小卖部' })).toBeVisible()
})

test('a record that nobody has named on the spot is not taken for that of the next shop', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { archives, inspections } = district.world
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('创建巡查对象')
  await phone.tap('继续创建档案')
  await phone.type('单位名称', '老周面馆')
  await phone.type('具体地址', '灯笼巷尽头1号')
  await phone.type('负责人', '周平')
  await phone.type('联系电话', '15400001999')
  // The answer to the insert gets lost and the phone goes offline, so the app cannot know whether
  // the record was stored.
  await phone.losesAnswer('/nineStore/insertNineStore', { offline: true })
  // Holding the request gives the user time to leave the form. The failure arrives after the step
  // back, when the form is no longer there to deal with it.
  const answers = district.hold('/nineStore/insertNineStore')
  await phone.tap('保存')
  await phone.waits()
  await phone.back()
  answers()
  await phone.notice('网络异常')
  await phone.online()

  // Counted before the form is opened again, so that neither the question about the unsettled
  // record nor the choice of a new one can start an inspection unnoticed.
  const number = inspections.length
  await phone.tap('创建巡查对象')
  await phone.tap('继续创建档案')
  await phone.sees(/老周面馆，/)
  // Choosing 新建档案 has to drop the unsettled record entirely: the form that follows must not
  // contain its name.
  await phone.choose('新建档案')
  await phone.doesNotSee('老周面馆')
  expect(inspections).toHaveLength(number)
  await phone.type('单位名称', '新开的小卖部')
  await phone.type('具体地址', '灯笼巷尽头2号')
  await phone.type('负责人', '张三')
  await phone.type('联系电话', '15400001998')
  await phone.tap('保存')
  await answer(page, 1, '是').waitFor()
  // The last archive is the one saved just now. If the inspection took the id of 老周面馆 together
  // with the new name, this comparison would fail.
  expect(inspections.at(-1)).toMatchObject({ name: '新开的小卖部', object: archives.at(-1)!.id })
})

test('a district leader who steps back from the form takes the next object as a leader', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  const user = district.world.person('district leader').id
  // The shop is pushed into the district's list before the leader signs in, so it is among the
  // common points that are opened further down.
  commonPoints(district.world).push({ user, archive: shop.id })
  await phone.signIn('district leader')
  await openMap(phone, '区领导检查')
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await expect(page).toHaveURL('#/leader?id=1111')
  // The saved mark must be gone once the form is open. The ways tried below therefore show that
  // the next objects still go to the leader's form and not to the ordinary check list.
  expect(await phone.saved('toQldjc')).toBeNull()
  await phone.back()
  await phone.tap('关闭')
  await phone.tap('常用巡查点')
  // Two quick clicks must open the form once: a single step back afterwards has to be enough to
  // reach 查看更多.
  await page.getByRole('dialog').getByRole('button', { name: shop.name }).dblclick()
  await expect(page).toHaveURL('#/leader?id=1111')
  await phone.back()
  await phone.tap('查看更多')
  for (let visit = 1; visit <= 2; visit++) {
    await page.locator('main').getByRole('button', { name: shop.name }).tap()
    await expect(page).toHaveURL('#/leader?id=1111')
    await phone.back()
  }
  // Nothing was sent: it is the same inspection all day.
  expect(district.sent('/partroInspection/noPointPatrolSave')).toHaveLength(1)
})

test('a patrol that was given up while its position was looked for touches no other one', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  // The address lookup is held, so the forest patrol hangs at its start and can be left before it
  // has an object.
  const release = district.hold('/places/address')
  await openMap(phone, '森林防火')
  await phone.waits()
  await phone.back()
  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await answer(page, 1, '是').waitFor()
  // Released once the shop's check list is open. An earlier release could be overwritten by the
  // shop's own start and would hide the mistake this test looks for.
  release()
  await phone.settles()
  // A late answer that still took effect would replace the saved object with that of the category
  // patrol, which has no id, as the test of the patrol category shows.
  expect(JSON.parse((await phone.saved('xcdx_map_xcdxObj'))!)).toMatchObject({ id: shop.id })
})

test('whoever steps back from a slow start and begins again makes one inspection', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const creating = '/partroInspection/noPointPatrolSave'
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  const before = district.world.inspections.length
  const release = district.hold(creating)
  // Both starts go through the same steps and end in the wait, because the creating request is
  // held until release().
  async function start() {
    await openMap(phone)
    await pin(page, shop.name).tap()
    await phone.tap('开始巡查')
    await phone.waits()
  }
  await start()
  // The first request must really have reached the district before the user steps back; otherwise
  // the second start would have nothing to be confused with.
  await expect.poll(() => district.sent(creating).length).toBe(1)
  await phone.back()
  await phone.back()
  await start()
  release()
  await answer(page, 1, '是').waitFor()
  // A count relative to the start is used since the world may already hold inspections. Two
  // started patrols must add 1, not 2.
  expect(district.world.inspections).toHaveLength(before + 1)
})

test('what stands in the street shows as soon as there is a position', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  // Null makes the browser report that no position is available, while the permission stays
  // granted. It comes after standBefore, and the shop's coordinates are kept for walkTo.
  await page.context().setGeolocation(null)
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.sees('没有获取到定位')
  await phone.walkTo(shop.lng, shop.lat)
  await expect(pin(page, shop.name)).toBeVisible()
})

// Each pair gives the end of the search and the expected result. They form the title, and the
// first one also picks the word to search for and the final check.
for (const [ends, then] of [
  ['finds something', 'shows that'],
  ['finds nothing', 'gives way to what stands in the street'],
] as const)
  test(`a search during which the first position comes, and that ${ends}, ${then}`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const search = '/nineStore/selectDataBySearch'
    const shop = await standBefore(phone, district)
    await page.context().setGeolocation(null)
    await phone.signIn('grid worker')
    await openMap(phone)
    await phone.sees('没有获取到定位')
    // The order matters: the search is held, seen to be sent, then the position comes and is
    // drawn, and last the search is released. So the position reliably falls into the middle of
    // the search.
    const release = district.hold(search)
    await phone.type('请输入地址/名称', ends === 'finds nothing' ? '没有这样的地方' : shop.name)
    await phone.tap('查询')
    await expect.poll(() => district.sent(search).length).toBe(1)
    await phone.walkTo(shop.lng, shop.lat)
    await expect(page.locator('.map-me')).toBeVisible()
    release()
    // The message about no hits has to be confirmed first; after that the pins around the new
    // position must appear, though they were not loaded when it came.
    if (ends === 'finds nothing') await phone.tap('确定')
    if (ends === 'finds something') await phone.sees(`“${shop.name}”`)
    else await expect(pin(page, shop.name)).toBeVisible()
  })

test('who gives up a search on a map that came back after a new start sees what stands in the street', async ({
  phone: before,
  district,
}) => {
  const search = '/nineStore/selectDataBySearch'
  const shop = await standBefore(before, district)
  await before.page.context().setGeolocation(null)
  await before.signIn('grid worker')
  await openMap(before)
  // The restart returns a new phone with a page of its own. The old one is called before, so that
  // everything below clearly acts on the new one.
  const phone = await before.restart()
  await phone.open('/xcdx_map')
  await phone.sees('没有获取到定位')
  // The function that releases the search is not kept: no answer comes during this test, and the
  // step back is what ends the search.
  district.hold(search)
  await phone.type('请输入地址/名称', shop.name)
  await phone.tap('查询')
  await expect.poll(() => district.sent(search).length).toBe(1)
  await phone.walkTo(shop.lng, shop.lat)
  await expect(phone.page.locator('.map-me')).toBeVisible()
  // There is no screen below: the back key only ends the wait.
  await phone.back()
  await expect(pin(phone.page, shop.name)).toBeVisible()
})

test('without a position one searches, describes an object or takes a common point; none is made up', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // Here the permission itself is withdrawn, unlike a position that is merely unavailable. The app
  // therefore asks for it after signing in and again on the map, and both times the user declines.
  await page.context().clearPermissions()
  await phone.signIn('grid worker')
  await phone.sees('请打开定位')
  await phone.tap('取消')
  await openMap(phone)
  await phone.sees('请打开定位')
  await phone.tap('取消')
  await phone.sees('没有获取到定位')

  await phone.tap('创建巡查对象')
  await phone.type('名称:', '路边占道摊点')
  await phone.tap('开始临时巡查')
  await answer(page, 1, '是').waitFor()
  expect(district.world.inspections.at(-1)).toMatchObject({ name: '路边占道摊点' })
  // No archive belongs to the object, so its id is null, and jwd stays an empty string instead of
  // some default position.
  expect(JSON.parse((await phone.saved('xcpc_da_obj'))!)).toMatchObject({ id: null, jwd: '' })
  await phone.back()
  await phone.tap('关闭')

  await phone.tap('常用巡查点')
  await phone.tap('预设')
  await page.getByRole('button', { name: '设为常用' }).first().tap()
  await phone.sees('取消常用')
  await phone.back()
  // The test taps whichever preset comes first, so it has to work backwards: from the stored point
  // to its archive, and from there to the name shown in the dialog.
  const [point] = commonPoints(district.world)
  const { name } = summary(district.world.archives.find(({ id }) => id === point!.archive)!)
  await page.getByRole('dialog').getByRole('button', { name }).tap()
  await answer(page, 1, '是').waitFor()
  expect(district.world.inspections.at(-1)).toMatchObject({ object: point!.archive })
})

test('whoever steps back from the check list of an object described on the spot goes on with it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('创建巡查对象')
  await phone.type('名称:', '路边占道摊点')
  // The second visit starts from the form that the first one came back to, with the name still
  // filled in, and must reuse the inspection already created.
  for (let visit = 1; visit <= 2; visit++) {
    await phone.tap('开始临时巡查')
    await answer(page, 1, '是').waitFor()
    await phone.back()
    await expect(page.getByLabel('名称:')).toHaveValue('路边占道摊点')
  }
  expect(district.sent('/partroInspection/noPointPatrolSave')).toHaveLength(1)
  await phone.back()
  await phone.tap('常用巡查点')
})

test('a point of a hazard goes to its own form, also when it is tapped twice', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('防汛日周月')
  const point = points(district.world).find(({ kind, unit }) => kind === 'fxd' && unit === 111)!
  // The button is found by the first 16 characters of the name, and a string matches part of a
  // label. A name of 20 characters loses its last 4; a shorter one is used whole.
  await page.getByRole('button', { name: point.name.slice(0, 16) }).dblclick()
  await expect(page).toHaveURL('#/dzzh')
  // All inspections of this point are collected instead of just the last, so that a second one
  // made by the double tap would be noticed.
  const created = district.world.inspections.filter(({ object }) => object === point.id)
  expect(created).toHaveLength(1)
  // Saved values are strings, so the number is turned into one before comparing.
  expect(await phone.saved('patrolTroubleshootId')).toBe(`${created[0]!.id}`)
})

test('a plate leads to the card of its object and on to its check list; other codes are told', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone, '扫一扫')
  const code = page.getByRole('textbox')
  await code.fill('https://example.com')
  await phone.tap('提交')
  await phone.notice('这不是巡查对象的二维码')
  // The object's id stands third among the parts joined by plus signs; it is what the card and the
  // inspection are checked against.
  await code.fill(`云栖区+消防+${shop.id}+2`)
  await phone.tap('提交')
  await phone.sees(shop.name)
  await phone.tap('生成巡查清单')
  await answer(page, 1, '是').tap()
  expect(district.world.inspections.at(-1)).toMatchObject({ object: shop.id })
})

test('a patrol category begins at once, where the user stands', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await openMap(phone, '森林防火')
  await answer(phone.page, 1, '是').tap()
  const handle = JSON.parse((await phone.saved('xcpc_da_obj'))!)
  // No object was tapped, so id is null as for one described on the spot. Here there is a
  // position, though, and jwd must begin with 106 instead of being empty.
  expect(handle).toMatchObject({ id: null, type: 8, jwd: expect.stringMatching(/^106/) })
  expect(district.world.inspections.at(-1)).toMatchObject({ kind: 'slfh' })
})

test('the search over all archives opens the only hit, or the list of several', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  const elsewhere = district.world.archives.filter((one) => one.kind === 'jxmd')
  // A namesake is placed in another unit. A search beyond the user's own community could then find
  // two records and would show a list instead of opening the card.
  elsewhere.find((one) => summary(one).unit !== 111)!.record.dwMc = shop.name
  await phone.signIn('grid worker')
  // The search stays in the user's community, even for somebody who is quicker than the network.
  const area = district.hold('/nineStore/selectStreetAndCommunity')
  await phone.open('/file_query1')
  await phone.type('名称/地址', shop.name)
  // The text 00 must reach the request unchanged, which is checked below; turned into a number it
  // would become 0.
  await phone.type('联系方式', '00')
  await phone.tap('确定')
  await phone.waits()
  // The area arrives after the search was confirmed. The search has to wait for it instead of
  // going out without a community.
  area()
  await expect(page).toHaveURL(`#/jxmd_see?id=${shop.id}`)
  const search = '/JurisdictionArchives/selectArchivesByExample'
  expect(district.sent(search).at(-1)!.query).toMatchObject({ phone: '00' })
  await phone.sees('开始巡查')
  await phone.back()
  await phone.tap('档案类别')
  await phone.tap('九小门店')
  await phone.type('名称/地址', '路')
  await phone.type('联系方式', '0')
  await phone.tap('确定')
  await expect(page).toHaveURL('#/mode_list_obj')
  expect(JSON.parse((await phone.saved('xqda_params'))!)).toMatchObject({ filetype: 1, page: 1 })

  // The next search begins with what was chosen, until the user steps back out of it.
  const last = JSON.parse((await phone.launch('session_jxmd'))!)
  // Ten places are stored: 111 is the user's unit, 1 the chosen file type, five are left empty,
  // and the last two are the name and the phone digits just typed.
  expect(last).toEqual([11, 111, 1, '', '', '', '', '', '路', '0'])
  await phone.open('/file_query1')
  await phone.sees('九小门店')
  // Of the last search the category is shown again, but the name typed with it is not.
  await expect(page.getByLabel('名称/地址')).toHaveValue('')
  await phone.tap('返回')
  // Stepping back with 返回 removes the stored choice, so a later search starts afresh. The removal
  // may come shortly after the tap, hence the poll.
  await expect.poll(() => phone.launch('session_jxmd')).toBeNull()
})

test('what stands on the map stays until other objects have come', async ({ phone, district }) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  // The pin has to be there before the failure, or its staying would show nothing.
  await expect(pin(page, shop.name)).toBeVisible()
  // This failure is reported in the body, by code 500 with a message, and it happens once. The
  // message must reach the user, and the second tap on 建筑物 then succeeds and replaces the pins.
  district.reply('/construction/selectConstructionByMap', { code: 500, msg: '系统繁忙' }, 1)
  await phone.tap('建筑物')
  await phone.notice('系统繁忙')
  await phone.sees('建筑物没有加载成功')
  await expect(pin(page, shop.name)).toBeVisible()
  await phone.tap('建筑物')
  await expect(pin(page, shop.name)).toBeHidden()
})

test('dangerous houses are on the map of those too who have no permission for them', async ({
  phone,
}) => {
  await phone.signIn('department inspector')
  await openMap(phone)
  await phone.sees('企业')
  await phone.tap('危房')
  await expect(phone.page.getByRole('button', { name: '私有住房' })).toBeVisible()
})

test('what a search found far away is on the map while its card is open', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  // 0.004 degrees of latitude are about 440 metres, so the user is at least that far from the shop
  // when the map opens.
  await phone.walkTo(shop.lng + 0.006, shop.lat + 0.004)
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.type('请输入地址/名称', shop.name)
  await phone.tap('查询')
  const row = page.locator('main').getByRole('button', { name: new RegExp(`^${shop.name}.*米$`) })
  await row.waitFor()
  // The list of hits takes the place of the map. Tapping a row must bring the map back and move it
  // to the shop, which is why the pin is then expected in the viewport.
  await expect(page.getByRole('region', { name: '地图' })).toBeHidden()
  await row.tap()
  await expect(pin(page, shop.name)).toBeInViewport()
  await phone.tap('关闭')
  await phone.tap('结束搜索')
  await expect(page.getByRole('region', { name: '地图' })).toBeVisible()
})

test('what is described on the spot has the category that was chosen, also one with the number 0', async ({
  phone,
  district,
}) => {
  // The id 0 is a valid choice. Code that tests the id for truth would treat 其他用途 as nothing
  // chosen and show 住改非 alone.
  const rows = [
    { id: 1, mc: '餐饮' },
    { id: 0, mc: '其他用途' },
  ]
  district.reply('/queryFile/selectYt', { code: 0, rows })
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('住改非')
  await phone.tap('其他用途')
  await phone.tap('创建巡查对象')
  await phone.sees('住改非-其他用途')
})

// One hit is shown on the map at once; six are enough to open the result page. The same residence
// is thus started from both screens.
for (const [place, hits] of [
  ['the map', 1],
  ['the map of its result', 6],
] as const)
  test(`a residence that a search shows on ${place} is stored with its use, though the list of uses was refused`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const usage = usages.at(-1)!
    const { archives } = district.world
    const home = archives.find((one) => one.kind === 'zgf' && summary(one).unit === 111)!
    // The record is copied, so the original residence keeps its name. The copies all carry the use
    // in their own data, which is where it has to come from when the list is refused.
    const record = { ...home.record, dwMc: '巷尾小院', ytid: usage.id, yt: usage.name }
    // Each copy gets an id of its own, so that they count as separate hits.
    for (let hit = 0; hit < hits; hit++)
      archives.push({ ...home, id: district.world.newId(), record } as typeof home)
    // The list of uses is refused once for a single hit and twice for six, where the search passes
    // through a second screen.
    district.status('/queryFile/selectYt', 500, hits === 1 ? 1 : 2)
    await phone.signIn('grid worker')
    await openMap(phone)
    await phone.type('请输入地址/名称', '巷尾小院')
    await phone.tap('查询')
    await page
      .locator('main')
      .getByRole('button', { name: /^巷尾小院/ })
      .first()
      .tap()
    await phone.tap('开始巡查')
    await answer(page, 1, '是').waitFor()
    const [created] = district.sent('/partroInspection/noPointPatrolSave')
    // Query values are text, hence '3' and the id as a string. With the list refused, xiaoType has
    // to be taken from the hit's own record.
    expect(created!.query).toMatchObject({ type: '3', xiaoType: `${usage.id}` })
  })
