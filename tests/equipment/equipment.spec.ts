// The equipment of an estate: its board, its checks with and without a network, its records.
import type { Route } from '@playwright/test'
import type { District } from '../../district/server'
import { equipment, equipmentRow } from '../../district/world/equipment'
import { dateFormat } from '../../src/common/words/dates'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const post = '/partroInspection/equipmentInspection'

/** What has arrived from the check of an entry: one record for each device. */
const readingsOf = ({ world }: District, name: string) => {
  const room = equipment(world).find((one) => one.name === name)!
  // Only records begun within the last hour, 3,600,000 milliseconds, are taken. Older ones that
  // the world already holds don't disturb the counts.
  const today = world.inspections.filter(
    ({ object, started }) => object === room.id && Date.parse(started) > Date.now() - 3_600_000,
  )
  return today.map(({ readings }) => readings[0])
}

/**
 * The card is found by its exact name. The pattern for the button is fixed at its end only, so it
 * matches 巡查 as well as 已巡查: the same locator works before and after a check, and the tests tell
 * the two apart by the accessible name.
 */
const patrolButton = (phone: Phone, name: string) =>
  phone.page
    .locator('.card')
    .filter({ has: phone.page.getByText(name, { exact: true }) })
    .getByRole('button', { name: /巡查$/ })

/**
 * The type is tapped by its full label, which includes the number of entries, as in 柴油发电机(2).
 */
async function openBoard(phone: Phone, type: string) {
  await phone.tap('巡查排查')
  await phone.tap(type)
}

/** Checks a generator room, whose first machine gives this voltage. */
async function check(phone: Phone, room: string, voltage: string) {
  // Only the first machine is filled in. The others go out with what the form has preset, so a
  // check with 381 arrives as 381, 380, 380.
  await patrolButton(phone, room).tap()
  await phone.page.getByLabel('1号机组').getByLabel('电压（V）', { exact: true }).fill(voltage)
  await phone.tap('确定')
}

test('readings are recorded, changed and deleted', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('Dravik equipment keeper')
  await openBoard(phone, '专用配电设备(2)')
  await patrolButton(phone, '1号专用配电设备').tap()
  await phone.sees('配电设备—云栖苑3栋专用配电设备')
  // Enter in the field for A moves on to B, and the keyboard types there. The voltage therefore
  // goes out as ",221,", with A and C empty.
  await page.getByLabel('进线柜').getByLabel('三相电压（V） A').press('Enter')
  await page.keyboard.type('221')
  await page.getByLabel('馈线柜').getByLabel('备注').fill('柜门已紧固')
  await phone.tap('确定')
  await expect(page).toHaveURL('#/sbss')
  await expect(patrolButton(phone, '1号专用配电设备')).toHaveAccessibleName(/已巡查/)

  const { json } = district.sent(post)[0]!
  const { equipmentInfoVoList: sent } = json as { equipmentInfoVoList: object[] }
  const { devices } = equipment(district.world).find(({ name }) => name === '1号专用配电设备')!
  // Compared as text, so the order of the keys counts too, and whether a value is a string or a
  // number. There is one entry for each device, in the order of the devices; the remark belongs to
  // the second, 馈线柜.
  expect(sent.map((one) => JSON.stringify(one))).toEqual(
    [',221,', ',,', ',,'].map(
      (voltage, place) =>
        `{"checkType":1,"voltage":"${voltage}","electricity":",,","powerFactor":"0.99","hz":"50",` +
        `"temperature":"","humidity":"","remark":"${place === 1 ? '柜门已紧固' : ''}","ptid":${devices[place]!.id}}`,
    ),
  )

  await phone.tap('1号专用配电设备')
  await phone.tap('巡查记录')
  const rows = page.getByRole('button', { name: /进线柜/ })
  await expect(rows).toHaveCount(3)
  await rows.first().tap()
  await phone.sees('B 221')
  await phone.tap('编辑')
  // Typed but not saved when the reload comes, so it has to return from the draft.
  await page.getByLabel('三相电压（V） A').fill('219')
  // What a colleague has put right meanwhile stays so.
  const { readings } = district.world.inspections.find(({ readings: [one] }) =>
    String(one?.voltage).includes('221'),
  )!
  readings[0]!.temperature = '26'
  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  // A comes from the draft, B from the record as it was.
  await phone.sees('A 219 B 221')
  expect(readings[0]).toMatchObject({ temperature: '26' })
  await phone.tap('删除')
  await phone.choose('确定')
  await expect(rows).toHaveCount(2)
  await phone.tap('返回')
  await phone.sees('巡查记录\n8')
})

test('what was typed outlives a restart and a refusal, and is sent once', async ({
  phone,
  district,
}) => {
  await phone.signIn('Dravik equipment keeper')
  await openBoard(phone, '柴油发电机(2)')
  await patrolButton(phone, '1号柴油发电机').tap()
  const voltage = phone.page.getByLabel('2号机组').getByLabel('电压（V）', { exact: true })
  await voltage.fill('381')
  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await expect(voltage).toHaveValue('381')

  await phone.tap('返回')
  await phone.choose('继续填写')
  district.reply(post, { code: 500, msg: '今日已检查' }, 1)
  await phone.tap('确定')
  await phone.notice('今日已检查')
  // This store keeps the checks that wait for a network, as the tests in the cellar show. A check
  // that the backend has refused must not get there, or it would be sent again unasked.
  expect(await phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
  const answer = district.hold(post)
  const save = phone.page.getByRole('button', { name: '确定' })
  // Two taps while the answer is held up. Together with the refused attempt that makes two
  // requests, not three.
  await save.dblclick()
  await phone.sees('正在保存')
  answer()
  await expect(phone.page).toHaveURL('#/sbss')
  expect(district.sent(post)).toHaveLength(2)
  // One record for each of the three machines. An empty object matches any record, so only the
  // voltage of the second one is compared.
  expect(readingsOf(district, '1号柴油发电机')).toMatchObject([{}, { voltage: '381' }, {}])
})

test('what was typed before the client was renewed is still there', async ({ phone, district }) => {
  await phone.signIn('estate manager')
  const room = equipment(district.world).find(({ name }) => name === '1号柴油发电机')!
  const typed = room.devices.map(({ id }) => ({ id, name: '', values: { voltage: '381' } }))
  const { id, editions } = district.world.person('estate manager')
  // The name under which the draft is looked for, put together by hand: edition, person, purpose,
  // room and day. If the client composes it differently, what was typed is not found and this test
  // fails.
  const name = `${editions[0]} ${id} readings entry ${room.id} ${dateFormat(new Date(), 'yyyy-MM-dd')}`
  await phone.open('/sbss_fdj', {
    launch: { sssbtzshow: 1, sssbid: room.id },
    saved: { drafts: { [name]: { content: typed } } },
  })
  await phone.sees('已恢复上次未提交的内容')
  await phone.sees('381')
})

test('a part of the client that only the look for earlier checks needs interrupts nobody', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // Makes a request fail whose address contains this name, as if that part could not be loaded.
  // The check itself must arrive all the same.
  await page.route(/equipmentArrived/, (route) => route.abort())
  await phone.signIn('estate manager')
  await phone.open('/sbsslist?id=4&dwid=1111&name=柴油发电机')
  await check(phone, '1号柴油发电机', '381')
  await expect.poll(() => readingsOf(district, '1号柴油发电机').length).toBe(3)
  await phone.settles()
  await expect(page.getByRole('alertdialog').or(page.getByRole('alert'))).toHaveCount(0)
})

test('the day is planned from the search, which finds without a network what it found before', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('Dravik equipment keeper')
  await openBoard(phone, '配电房(2)')
  await phone.tap('搜索')
  await phone.tap('加入今日计划')
  await phone.notice('请选择设备')
  await phone.tap('9栋客梯')
  await phone.tap('区域')
  await phone.choose('北区')
  // Out of sight through the filter, but still chosen: it is the first in the plan that is sent
  // below.
  await phone.doesNotSee('9栋客梯')
  await phone.tap('楼栋')
  await phone.choose('7')
  await phone.tap('7栋客梯')
  await phone.tap('设备类别')
  await phone.choose('消防水泵房')
  // Tapping a row again takes it out. The second tap on 2号消防水泵房 leaves only 1号消防水泵房 of the two, so
  // three pieces are planned in the end.
  for (const row of ['2号消防水泵房', '1号消防水泵房', '2号消防水泵房']) await phone.tap(row)
  // This refusal has no limit; calling what `reply` returns ends it, so that the second attempt
  // succeeds with the same choice.
  const refused = district.reply('/partroInspection/saveEquipment', {
    code: 500,
    msg: '计划已锁定',
  })
  await phone.tap('加入今日计划')
  await phone.notice('计划已锁定')
  refused()
  await phone.tap('加入今日计划')
  await phone.notice('已将3项设施设备加入今日计划')
  const id = (name: string) => equipment(district.world).find((one) => one.name === name)!.id
  // The order of the taps counts, across three filters that each hid what was chosen before.
  expect(district.sent('/partroInspection/saveEquipment').at(-1)!.json).toEqual(
    ['9栋客梯', '7栋客梯', '1号消防水泵房'].map(id),
  )
  await expect(page).toHaveURL('#/sbss')
  await expect(page.getByRole('button', { name: /今日计划.*1号消防水泵房/ })).toBeVisible()
  await phone.offline()
  await phone.tap('搜索')
  await phone.sees('没有网络')
  await phone.tap('设备类别')
  // There is no network by now, so these rooms have to come from what the phone has kept.
  await phone.choose('柴发室')
  await phone.sees('2号柴发室')
  await phone.tap('返回')
  await phone.tap('返回')
  await expect(page).toHaveURL('#/index')
})

test('types that are refused once are there after 重试', async ({ phone, district }) => {
  await phone.signIn('Dravik equipment keeper')
  const path = '/partroInspection/equipmentTypeNumx'
  district.reply(path, { code: 500, msg: '系统维护中' }, 1)
  await phone.tap('巡查排查')
  await phone.tap('加载失败，点击重试')
  await phone.tap('柴油发电机(2)')
})

test('areas that are refused once are told, and still known without a network', async ({
  phone,
  district,
}) => {
  await phone.signIn('Dravik equipment keeper')
  await phone.open('/sbss_search')
  await phone.tap('区域')
  await phone.sees('北区')
  await phone.choose('取消')
  // The areas have arrived once before this. The refusal must be reported, but must not cost the
  // phone the list it already has, which is what the choice below relies on.
  district.reply('/partroInspection/selectByArea', { code: 500, msg: '系统维护中' }, 1)
  await phone.tap('区域')
  await phone.notice('系统维护中')
  await phone.offline()
  await phone.tap('区域')
  await phone.choose('北区')
})

test('equipment that the phone does not know is not checked without the backend', async ({
  phone,
  district,
}) => {
  await phone.signIn('Dravik equipment keeper')
  district.status('/partroInspection/selectRoomEquipment', 502)
  await phone.open('/sbss_fdj', { launch: { sssbtzshow: 1, sssbid: 7 } })
  await phone.tap('确定')
  await phone.notice('没有该设施设备的离线数据')
  await expect(phone.page).toHaveURL('#/sbss_fdj')
  // Nothing may wait for a network here: a check consists of one record for each device, and the
  // phone doesn't know the devices of this room.
  expect(await phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
})

test('what was found by name is still there after a look at one of it', async ({ phone }) => {
  await phone.signIn('estate manager')
  await phone.open('/sbsslist?id=1&dwid=1111&name=电梯')
  await phone.sees('14栋客梯')
  await phone.tap('搜索')
  await phone.doesNotSee('客梯')
  await phone.type('请输入名称', '1号')
  await phone.tap('搜索')
  await phone.tap('1号配电房')
  await phone.sees('注册代码')
  await phone.tap('返回')
  await phone.sees('1号消防水泵房')
  // The result is back, but the text that led to it is not.
  await expect(phone.page.getByPlaceholder('请输入名称')).toHaveValue('')
})

test('a check whose answer got lost is not sent again, by whoever made it', async ({
  phone,
  district,
}) => {
  await phone.signIn('estate manager')
  await phone.open('/sbsslist?id=4&dwid=1111&name=柴油发电机')
  // The check does reach the district here; only its answer is lost. The phone can't tell that
  // from a request that got nowhere, and keeps the check in its store.
  await phone.losesAnswer(post)
  await check(phone, '1号柴油发电机', '381')
  await phone.notice('发电机检查已保存，联网后自动上传')
  // Losing and regaining the network sets off another attempt to empty the store.
  await phone.offline()
  await phone.online()
  await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
  // Three records are one check of three machines. Six would mean that it was sent a second time.
  expect(readingsOf(district, '1号柴油发电机')).toHaveLength(3)
})

test('a check goes out though nobody tells which there were before', async ({
  phone,
  district,
}) => {
  await phone.signIn('estate manager')
  await phone.open('/sbsslist?id=4&dwid=1111&name=柴油发电机')
  // This request tells which checks there were before. It stays open until the records have been
  // counted, which proves that the check did not wait for it.
  const release = district.hold('/partroInspection/selectNoweInfo')
  await check(phone, '1号柴油发电机', '381')
  await expect.poll(() => readingsOf(district, '1号柴油发电机').length).toBe(3)
  release()
})

test('a check that never arrived is not taken for an equal one before it, nor for that of a colleague', async ({
  phone,
  district,
}) => {
  await phone.signIn('estate manager')
  await phone.open('/sbsslist?id=4&dwid=1111&name=柴油发电机')
  await check(phone, '1号柴油发电机', '381')
  // The first check must be complete before the route is set, because the route takes hold of the
  // next request only.
  await expect.poll(() => readingsOf(district, '1号柴油发电机').length).toBe(3)
  await phone.page.route(
    `**${post}`,
    async (route) => {
      // A colleague reads the same at this moment.
      const { id: userId } = district.world.person('grid worker')
      // The body goes to the district under the colleague's id, and the phone's own request is
      // then broken off. So equal readings arrive while the check of this user does not.
      await route.fetch({ postData: { ...route.request().postDataJSON(), userId } })
      await route.abort()
    },
    { times: 1 },
  )
  await check(phone, '1号柴油发电机', '381')
  await phone.notice('发电机检查已保存，联网后自动上传')
  await phone.offline()
  await phone.online()
  await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
  // Three from the first check, three from the colleague and three from the second check, sent
  // again. With 6 the phone would have mistaken one of the others for its own.
  expect(readingsOf(district, '1号柴油发电机')).toHaveLength(9)
})

test.describe('in the cellar', () => {
  // The page is reloaded without a network in this group, and then only a service worker can
  // answer for it.
  test.use({ serviceWorkers: 'allow' })

  test.beforeEach(async ({ phone, district: { world } }) => {
    const rooms = equipment(world).map((room) => equipmentRow([], room))
    await phone.signIn('Dravik equipment keeper')
    // Resolves once a worker is active. Going offline earlier could leave the page with nothing to
    // load from.
    await phone.page.evaluate(() => navigator.serviceWorker.ready)
    await phone.open('/index', { saved: { '_doc/sbss_list.json': rooms } })
    await phone.tap('巡查排查')
    // What the board loads has to be there before a test cuts the network.
    await phone.settles()
  })

  test('two rooms are checked without a network, and arrive once and in order though the phone is switched off', async ({
    phone,
    district,
  }) => {
    district.down()
    await phone.offline()
    await phone.tap('柴油发电机(2)')
    await phone.sees('没有网络')
    await check(phone, '1号柴油发电机', '381')
    await phone.notice('发电机检查已保存，联网后自动上传')
    await expect(patrolButton(phone, '1号柴油发电机')).toHaveAccessibleName(/已巡查/)
    await check(phone, '2号柴油发电机', '382')
    await expect(patrolButton(phone, '2号柴油发电机')).toHaveAccessibleName(/已巡查/)
    const queue = JSON.parse((await phone.saved('_doc/sbss_xzlistfdjxz.json'))!) as object[][]
    // The store holds a list of checks in the order in which they were made, and each of them is a
    // list of three readings.
    expect(queue.map((readings) => readings.length)).toEqual([3, 3])

    await phone.reload()
    await phone.sees('1号柴油发电机')
    // The district has to be up before the phone is online, or the first attempt would meet a dead
    // backend.
    district.up()
    await phone.online()
    await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
    const first = (readings: object[]) =>
      readings.map((one) => (one as { voltage: string }).voltage)
    expect(first(readingsOf(district, '1号柴油发电机') as object[])).toEqual(['381', '380', '380'])
    expect(first(readingsOf(district, '2号柴油发电机') as object[])).toEqual(['382', '380', '380'])
    // One request for each room, so neither check was split or sent twice.
    expect(district.sent(post)).toHaveLength(2)
    await phone.doesNotSee('没有网络')
    await expect(patrolButton(phone, '2号柴油发电机')).toHaveAccessibleName(/已巡查/)
  })

  test('two rounds that have read the same are two', async ({ phone, district }) => {
    await phone.offline()
    await phone.tap('柴油发电机(2)')
    for (const rounds of [1, 2]) {
      await check(phone, '1号柴油发电机', '381')
      const queue = async () =>
        JSON.parse((await phone.saved('_doc/sbss_xzlistfdjxz.json')) ?? '[]')
      // The second round is equal to the first in its readings. If equal checks were merged, the
      // length would stay at 1 and the district would end with 3 records instead of 6.
      await expect.poll(async () => (await queue()).length).toBe(rounds)
      await phone.sees('没有网络')
    }
    await phone.online()
    await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
    expect(readingsOf(district, '1号柴油发电机')).toHaveLength(6)
  })

  test('an earlier round does not pass for one that got lost', async ({ phone, district }) => {
    await phone.tap('柴油发电机(2)')
    await check(phone, '1号柴油发电机', '381')
    await expect.poll(() => readingsOf(district, '1号柴油发电机').length).toBe(3)
    // The first round must have left the store, so that what waits in it later is the second round
    // alone.
    await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
    // Nobody tells what there was before the next one, and that one breaks on its way.
    let lost = false
    // As long as nothing was lost, the question after earlier checks gets a 502; from then on it
    // passes. The phone thus learns of the first round only when it already has a lost one to look
    // for.
    await phone.page.route('**/selectNoweInfo*', (route) =>
      lost ? route.fallback() : route.fulfill({ status: 502 }),
    )
    // Notes the loss and breaks off the request in one expression. The order matters, since the
    // route above has to let the next question through.
    const lose = (route: Route) => ((lost = true), route.abort())
    await phone.page.route(`**${post}`, lose, { times: 1 })
    await check(phone, '1号柴油发电机', '381')
    // A single return of the network may not be enough, so it is repeated until the store is
    // empty, with three seconds for each try.
    await expect(async () => {
      await phone.offline()
      await phone.online()
      await expect
        .poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json'), { timeout: 3000 })
        .toBeNull()
    }).toPass()
    // Both rounds, three records each. If the first had passed for the lost one, there would be
    // only 3.
    expect(readingsOf(district, '1号柴油发电机')).toHaveLength(6)
  })

  /** What goes wrong with the next check, and what puts it right. */
  const dies: Record<string, (phone: Phone, district: District) => unknown> = {
    'the network, before anything arrives'({ page }) {
      return page.route(`**${post}`, (route) => route.abort(), { times: 1 })
    },
    'the network, before the answer is back'(phone) {
      return phone.losesAnswer(post)
    },
    'the district'(_, district) {
      // The district goes down at the moment the request arrives. What is returned is the way to
      // bring it up again, which the test calls once the check is in the store.
      district.reply(post, () => district.down(), 1)
      return district.up
    },
  }
  // One test for each entry; its key completes the title.
  for (const [what, die] of Object.entries(dies))
    test(`a check arrives once although this dies: ${what}`, async ({ phone, district }) => {
      await phone.tap('柴油发电机(2)')
      const mend = await die(phone, district)
      await check(phone, '1号柴油发电机', '381')
      await phone.notice('发电机检查已保存，联网后自动上传')
      await expect(patrolButton(phone, '1号柴油发电机')).toHaveAccessibleName(/已巡查/)
      // Only the entry that took the district down returns a function. For the others there is
      // nothing to mend, as their trouble is over after one request.
      if (mend instanceof Function) mend()
      await phone.offline()
      await phone.online()
      await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
      expect(readingsOf(district, '1号柴油发电机')).toHaveLength(3)
    })

  test('a check arrives once although the page is killed on the way', async ({
    phone,
    district,
  }) => {
    await phone.tap('柴油发电机(2)')
    const release = district.hold(post)
    await check(phone, '1号柴油发电机', '381')
    // The page may be left only when the request has reached the district. Otherwise nothing would
    // be on its way.
    await expect.poll(() => district.sent(post).length).toBe(1)
    await phone.page.goto('about:blank')
    const looks = () => district.sent('/partroInspection/selectNoweInfo').length
    // Counted before the page opens again, so that a look from the first visit isn't taken for a
    // new one.
    const before = looks()
    await phone.open('/index')
    // The backend is slow: it isn't there yet when the phone looks for it.
    await expect.poll(looks).toBeGreaterThan(before)
    // Released after the phone has looked in vain. The check arrives now, and the next return of
    // the network must find it there instead of sending it again.
    release()
    await expect.poll(() => readingsOf(district, '1号柴油发电机').length).toBe(3)
    await phone.offline()
    await phone.online()
    await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
    expect(readingsOf(district, '1号柴油发电机')).toHaveLength(3)
  })

  test('nobody is asked for readings again that are still on their way', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    await phone.tap('柴油发电机(2)')
    const release = district.hold(post)
    await check(phone, '1号柴油发电机', '381')
    await phone.sees('正在保存')
    await phone.back()
    // Marked as checked although the district hasn't answered yet, so nobody starts the same round
    // again.
    await expect(patrolButton(phone, '1号柴油发电机')).toHaveAccessibleName(/已巡查/)

    // The phone ends the page, and opens it again where it was.
    await check(phone, '2号柴油发电机', '382')
    await phone.sees('正在保存')
    // The hold from the first check is still on, so the second is unanswered too when the page
    // goes. It must come back as a stored check and not as a form to fill in.
    await page.reload()
    await phone.notice('发电机检查已保存，联网后自动上传')
    await expect(page).toHaveURL('#/sbss')
    await expect(patrolButton(phone, '2号柴油发电机')).toHaveAccessibleName(/已巡查/)
    release()
    await expect.poll(() => readingsOf(district, '2号柴油发电机').length).toBe(3)
    await phone.offline()
    await phone.online()
    await expect.poll(() => phone.saved('_doc/sbss_xzlistfdjxz.json')).toBeNull()
    // Each room has its three records once, although one check was left with the back button and
    // the other was cut off by a reload.
    for (const room of ['1号柴油发电机', '2号柴油发电机'])
      expect(readingsOf(district, room)).toHaveLength(3)
  })

  test('patrols by a check list too: without a network, and when only the answer got lost', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const patrols = () => readingsOf(district, '2栋客梯')
    // Opened once with a network and left again, so that the phone has the check list. The lift
    // that is checked offline is another one.
    await patrolButton(phone, '1栋客梯').tap()
    await phone.sees('曳引机')
    await phone.settles()
    await phone.tap('返回')

    await phone.offline()
    await patrolButton(phone, '2栋客梯').tap()
    await phone.sees('没有网络，完成后会自动上传')
    // `all` takes the buttons that are there at that moment and doesn't wait for any, so the form
    // must already be on display, as the line before makes sure.
    for (const yes of await page.getByRole('button', { name: '是', exact: true }).all())
      await yes.tap()
    await phone.tap('确定')
    await phone.notice('巡查已保存，联网后自动上传')
    await expect(patrolButton(phone, '2栋客梯')).toHaveAccessibleName(/已巡查/)
    // Set while still offline, because the stored patrol goes out as soon as the network is back.
    await phone.losesAnswer('/partroInspection/unnetEquipmentSave')
    await phone.online()
    await expect.poll(() => patrols().length).toBe(1)
    await phone.settles()
    await phone.offline()
    await phone.online()
    // Patrols by a check list wait in a store of their own, not in that of the readings. One
    // patrol makes one record here, so a second sending would show as 2.
    await expect.poll(() => phone.saved('_doc/sbss_xzdtlist.json')).toBeNull()
    expect(patrols()).toHaveLength(1)
  })
})
