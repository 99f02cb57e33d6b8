// Patrol routes: made by walking them, and changed afterwards.
import type { District } from '../../district/server'
import { patrolRoutes } from '../../district/world/routes'
import { parseJwd } from '../../src/platform/map/points'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const list = '/dwxc_2_Pointcreation?id='
const creation = '/DotPlacePatrol/addSpotInspection'
const edits = '/DotPlacePatrol/editSpotInspection'

/**
 * The filter gives a new array of the world's own route objects. A route taken once shows later
 * changes to it, but a route created later needs another call.
 */
const routesOf = ({ world }: District, community = 111) =>
  patrolRoutes(world).routes.filter(({ unit }) => unit === community)

/** Marks a point so many metres to the east; the client hears once a second where the phone is. */
async function mark(phone: Phone, east: number, tells: string) {
  // At this latitude a degree of longitude is about 96,700 metres, so 100 metres east adds roughly
  // 0.00103 degrees.
  await phone.walkTo(106.65 + east / 96_700, 29.72)
  // A tap may come before the client knows the new place, so tapping is repeated until the
  // expected count is seen. Each try waits half a second at most for the text.
  await expect(async () => {
    await phone.tap('创建')
    await expect(phone.page.getByText(tells).first()).toBeVisible({ timeout: 500 })
  }).toPass()
}

/** Goes on to another place, and waits until the phone knows: the dot on the map has moved. */
async function stepTo(phone: Phone, lng: number) {
  const dot = phone.page.locator('.map-me')
  // Read before walking, as the wait below compares with it. The new longitude must differ from
  // the present one, or the dot stays put and the wait fails.
  const before = (await dot.getAttribute('style'))!
  await phone.walkTo(lng, 29.72)
  await expect(dot).not.toHaveAttribute('style', before)
}

/** Taps a button whose change arrives, while the network goes before anybody hears of it. */
async function losesChange(phone: Phone, button: string) {
  await phone.losesAnswer(edits, { offline: true })
  await phone.choose(button)
  await phone.notice('网络异常!')
  await phone.online()
}

/**
 * Choosing the hour is enough: '11' is sent as 11:00.
 */
async function setTime(phone: Phone, field: RegExp, hour: string) {
  await phone.tap(field)
  await phone.choose(hour)
  await phone.choose('确认')
}

test('a route is walked, outlives a killed browser and a refusal, and stands in the list', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/dwxc_1_calendar?id=')
  await phone.tap('巡查线路')
  await phone.tap('新增线路')
  await phone.sees('桥头社区')
  await phone.tap('确定')
  await phone.notice('请创建位置')
  await mark(phone, 0, '1个点位')
  await mark(phone, 100, '2个点位')
  await mark(phone, 200, '3个点位')
  await phone.type('名称', '滨江夜间线')

  // From here on only the restarted phone is used; the points and the name must come from what the
  // browser had stored.
  const later = await phone.restart()
  const { page } = later
  // Fixed at noon of today, so the time pickers do not depend on the hour at which the test runs.
  await page.clock.setFixedTime(new Date().setHours(12, 0))
  await later.open(list)
  await later.tap('新增线路')
  await later.notice('已恢复上次未保存的内容')
  await later.sees('3个点位')
  await later.tap('类别')
  await later.choose('夜间巡查')
  // Wednesday is tapped before Monday, yet the request must carry '1|3': the days go out in the
  // order of the week, not of the taps.
  await later.tap('周三')
  await later.tap('周一')
  await setTime(later, /^开始时间起/, '11')
  await setTime(later, /^开始时间止/, '13')
  // The start may lie between 11 and 13, so an end from 10 is refused. The next 确定 still asks for
  // an end time, which shows that the refused hour was not kept. An end from 13, the very hour at
  // which the start range closes, is accepted.
  await setTime(later, /^结束时间起/, '10')
  await later.notice('不能小于开始时间')
  await later.tap('确定')
  await later.notice('请选择结束时间')
  await setTime(later, /^结束时间起/, '13')
  await setTime(later, /^结束时间止/, '14')

  // The refusal counts for one request only. The second 确定 gets through with the same three
  // points, without anything being entered again.
  district.reply(creation, { code: 500, msg: '系统维护中' }, 1)
  await later.tap('确定')
  await later.notice('系统维护中')
  await later.sees('3个点位')
  await later.tap('确定')
  await later.notice('创建成功')
  await later.sees('滨江夜间线')
  expect(district.sent(creation).at(-1)!.query).toMatchObject({
    spotInspectionDayDataid: '1|3',
    beginTime: '11:00',
    endTime: '13:00',
    beginTime1: '13:00',
    endTime1: '14:00',
    sqid: '111',
    jdid: '11',
  })
  const made = routesOf(district).at(-1)!
  // mark moves only to the east, so all three points share one latitude.
  expect(made.points.map(({ jwd }) => parseJwd(jwd)!.lat)).toEqual([29.72, 29.72, 29.72])

  // Nothing is left of it, but its category.
  await later.tap('新增线路')
  await later.sees('夜间巡查')
  await later.doesNotSee('个点位')
})

test('a new route has its days, also for who looked at another screen while they loaded', async ({
  phone,
  district,
}) => {
  const choices = '/DotPlacePatrol/insertGetSpotInspectioPageData'
  await phone.signIn('grid worker')
  await phone.open(list)
  const release = district.hold(choices)
  await phone.tap('新增线路')
  // Waits until the question has really been sent; leaving earlier would test a screen that never
  // asked.
  await expect.poll(() => district.sent(choices).length).toBe(1)
  await phone.open('/me')
  await phone.back()
  release()
  await phone.sees('周一')
})

test('who steps back is asked before losing what was walked', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open(list)
  await phone.tap('新增线路')
  await mark(phone, 0, '1个点位')
  await phone.back()
  // Staying keeps the point, while leaving further down discards it, so the next new route starts
  // without one.
  await phone.tap('继续创建')
  await phone.sees('1个点位')
  await phone.back()
  await phone.tap('离开')
  await phone.tap('新增线路')
  await phone.doesNotSee('个点位')
})

test('an enterprise needs no days and times; the next route begins anew while one is on its way', async ({
  phone,
  district,
}) => {
  await phone.signIn('estate manager')
  await phone.open(list)
  await phone.tap('新增线路')
  await mark(phone, 0, '1个点位')
  await phone.type('名称', '厂区巡查')
  await phone.tap('类别')
  await phone.choose('日常巡查')
  // The creation stays open while the user returns and starts another route. That form must be
  // empty but for the category, and the first route must still arrive once its answer is released.
  const release = district.hold(creation)
  await phone.tap('确定')
  await phone.tap('返回')
  await phone.tap('新增线路')
  await phone.sees('日常巡查')
  await phone.doesNotSee('个点位')
  release()
  await expect.poll(() => routesOf(district, 1111)).toHaveLength(1)
  const { query } = district.sent(creation)[0]!
  expect(query).toMatchObject({ spotInspectionDayDataid: '', scid: '1111' })
  expect(query).not.toHaveProperty('beginTime')
  // Polled, because the draft is cleared only some time after the held answer is let through.
  await expect.poll(() => phone.saved('drafts')).toBeNull()
})

test('without a position there is no point, and the wait for one ends', async ({ phone }) => {
  const { page } = phone
  // Runs before the app's own scripts. The replacement returns a watch number but never calls
  // back, so the app waits for a position that does not come.
  await page.addInitScript(() => (navigator.geolocation.watchPosition = () => 1))
  await phone.signIn('grid worker')
  await phone.open('/dwxc_6')
  await phone.sees('桥头社区')
  // The clock is installed before the tap, so the timer of that wait belongs to it and ten seconds
  // can pass at once.
  await page.clock.install()
  await phone.tap('创建')
  await phone.waits('正在获取定位...')
  await page.clock.runFor(10_000)
  await phone.notice('没有获取到定位，请稍等')
  await phone.doesNotSee('个点位')
})

test('points get another number, name and place; the list takes it over', async ({
  phone,
  district,
}) => {
  const route = routesOf(district)[1]!
  // Only points without an address get one, so that each can be found by its name in the list.
  for (const point of route.points) point.address ||= '岗亭'
  await phone.walkTo(106.65, 29.72)
  await phone.signIn('grid worker')
  await phone.open(list)
  await phone.tap('编辑')
  await phone.tap(`编辑 ${route.title}`)
  const names = () => route.points.map(({ order, address }) => `${order} ${address}`)
  // Cuts off the one-digit number and the space after it: '1 岗亭' becomes '岗亭'.
  const [one, two] = names().map((name) => name.slice(2))

  await phone.tap('增加点位')
  await phone.type('点位顺序', '7')
  await phone.tap('确定')
  await phone.notice('点位顺序最大为6')
  // Taking number 2 pushes the former second point to 3. Moving that one to 1 afterwards shifts
  // the others down, which gives two, one, 新门岗.
  await phone.type('点位顺序', '2')
  await phone.type('点位名称', '新门岗')
  await phone.tap('确定')
  await phone.notice('新增成功')
  await phone.sees('2　新门岗')
  expect(names().slice(0, 3)).toEqual([`1 ${one}`, '2 新门岗', `3 ${two}`])

  await phone.tap(`3　${two}`)
  await phone.type('点位顺序', '1')
  await phone.choose('确认修改')
  await phone.notice('修改成功')
  await phone.sees(`1　${two}`)
  expect(names().slice(0, 3)).toEqual([`1 ${two}`, `2 ${one}`, '3 新门岗'])

  await phone.tap('3　新门岗')
  await phone.choose('更新点位')
  await phone.notice('两个点距离过近')
  await phone.choose('删除点位')
  await phone.choose('确定')
  await phone.notice('删除成功')
  await phone.doesNotSee('新门岗')

  await phone.tap('修改设置')
  await phone.type('名称', '改过的线')
  // A tap switches a day on or off. Monday, Wednesday and Friday were set and go out, Sunday comes
  // in, so [7] is left.
  for (const day of ['周一', '周三', '周五', '周日']) await phone.choose(day)
  await phone.choose('确认修改')
  await phone.notice('修改成功')
  await phone.sees('改过的线')
  // Counted before stepping back: the list must show the new name without asking the backend
  // again, and the note left for it in list_update must be gone afterwards.
  const asked = district.sent('/DotPlacePatrol/getSpotInspectionList').length
  await phone.back()
  await phone.sees('改过的线')
  await phone.sees('完成')
  expect(route.days).toEqual([7])
  expect(district.sent('/DotPlacePatrol/getSpotInspectionList')).toHaveLength(asked)
  expect(await phone.saved('list_update')).toBeNull()
})

test('what was done though its answer was lost is not done twice', async ({ phone, district }) => {
  await phone.walkTo(106.65, 29.72)
  await phone.signIn('estate manager')
  await phone.open(list)
  await phone.tap('新增线路')
  await phone.tap('创建')
  await phone.sees('1个点位')
  await phone.type('名称', '厂区巡查')
  await phone.tap('类别')
  await phone.choose('日常巡查')
  // The creation arrives but its answer does not. One tap must still end in 创建成功, and the check
  // further down finds a single route.
  await phone.losesAnswer(creation)
  await phone.tap('确定')
  await phone.notice('创建成功')

  await phone.tap('编辑')
  await phone.walkTo(106.651, 29.72)
  await phone.tap('编辑 厂区巡查')
  await phone.tap('增加点位')
  await losesChange(phone, '确定')
  // Whoever stands still is said to be a few metres away after a while.
  await stepTo(phone, 106.6511)
  // The repeated 确定 first asks how the route stands, and that question fails once. The app must
  // then report the error instead of adding blindly; the tap after it succeeds.
  district.status('/DotPlacePatrol/selectSpotInspection', 502, 1)
  await phone.tap('确定')
  await phone.notice('服务器出错了')
  await phone.tap('确定')
  await phone.notice('新增成功')
  const [route, ...others] = routesOf(district, 1111)
  expect(others).toEqual([])
  const places = () => route!.points.map(({ jwd }) => jwd)
  // Still two points, not three. The second was first stored at 106.651 and now has the place
  // where the user stood at the retry, about 10 metres further on.
  expect(places()).toEqual(['106.65,29.72', '106.6511,29.72'])

  await phone.page.getByRole('listitem').nth(1).getByRole('button').tap()
  await stepTo(phone, 106.652)
  await losesChange(phone, '更新点位')
  await phone.type('点位名称', '后门')
  await phone.choose('更新点位')
  await phone.sees('2　后门')
  expect(places()).toEqual(['106.65,29.72', '106.652,29.72'])
})

test('a route that comes late does not take the place of the next one', async ({
  phone,
  district,
}) => {
  const [one, two] = routesOf(district)
  await phone.signIn('grid worker')
  await phone.open(list)
  await phone.tap('编辑')
  // The promise runs its function at once, so arrive is the real resolver before anything calls
  // it; the empty function only gives it a first value.
  let arrive = () => {}
  const late = new Promise<void>((resolve) => (arrive = resolve))
  // Only the first request is kept back, in the browser itself. The one for the second route
  // passes freely, so the answers come in the reverse order of the taps.
  await phone.page.route(
    '**/selectSpotInspection*',
    (request) => late.then(() => request.continue()),
    { times: 1 },
  )
  await phone.tap(`编辑 ${one!.title}`)
  await phone.waits()
  await phone.back()
  await phone.tap(`编辑 ${two!.title}`)
  await phone.sees(two!.points[1]!.address)
  arrive()
  await phone.settles()
  await phone.sees(two!.points[1]!.address)
})

test('a route whose change is not known yet is asked for again by the list', async ({
  phone,
  district,
}) => {
  const route = routesOf(district)[0]!
  await phone.signIn('grid worker')
  await phone.open(list)
  await phone.tap('编辑')
  await phone.tap(`编辑 ${route.title}`)
  await phone.tap(`2　${route.points[1]!.address}`)
  // Held after the route has loaded, so what waits is the reading that follows the deletion. The
  // user steps back before the new state is known, and the list has to fetch it, which makes its
  // second request.
  const release = district.hold('/DotPlacePatrol/selectSpotInspection')
  await phone.choose('删除点位')
  await phone.choose('确定')
  await phone.notice('删除成功')
  await phone.back()
  await phone.sees(`点位数 ${route.points.length}`)
  release()
  // Whoever has more routes to change goes on.
  await phone.sees('完成')
  expect(district.sent('/DotPlacePatrol/getSpotInspectionList')).toHaveLength(2)
  // Whoever makes a new one has done that.
  await phone.tap('新增线路')
  await phone.back()
  await phone.sees('编辑')
})

test('the map tells what lies around the user, or around a place for a moment', async ({
  phone,
  district,
}) => {
  const places = phone.page.getByRole('listitem')
  // The longitudes of all searches so far, in the order in which they were sent.
  const searched = () => district.sent('/places/near').map(({ query }) => query.lng)
  await phone.signIn('grid worker')
  await phone.open('/ditu')
  await places.nth(2).tap()
  // One search around the user, one around the tapped place, and one around the user again without
  // another tap.
  await expect.poll(searched).toHaveLength(3)
  const [here, there, hereAgain] = searched()
  expect(there).not.toBe(here)
  expect(hereAgain).toBe(here)
})

test('a save covers its screen, also after one whose route was still loading when the user left', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/dwxc_6_xg', { saved: { dwxc_bj_id: routesOf(district)[0]!.id } })
  const change = async () => {
    await phone.tap('修改设置')
    await phone.choose('确认修改')
  }
  await phone.sees('修改设置')
  // Held once the screen is loaded, so it is the reading after the save that is still open when
  // the user leaves.
  const release = district.hold('/DotPlacePatrol/selectSpotInspection')
  await change()
  await phone.notice('修改成功')
  await phone.back()
  await expect(phone.page).toHaveURL('#/index')
  release()
  await phone.settles()
  await phone.page.goForward()
  // Never released: the second save stays under way, and the screen must show that it waits
  // although the earlier reading has ended meanwhile.
  district.hold(edits)
  await change()
  await phone.waits()
})
