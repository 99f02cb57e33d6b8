// The calendar of the patrols that follow routes, and what it leads to.
import { day, stamp } from '../../district/world/clock'
import { patrolRoutes } from '../../district/world/routes'
import { expect, test } from '../fixtures'

test('a street worker looks at a patrol of a community', async ({ phone, district }) => {
  // A stamp starts with year and month, so its first seven characters tell whether a patrol falls
  // in the present month.
  const thisMonth = stamp().slice(0, 7)
  // The patrol has to lie outside the present month, or stepping back would prove nothing. One
  // step back must also reach it, as the test taps 上一期 once.
  const { begin } = patrolRoutes(district.world).patrols.find(
    ({ unit, title, begin }) =>
      unit === 111 && title === '日常巡查线' && !begin.startsWith(thisMonth),
  )!
  // Number drops the leading zero: a begin with '05' at these two characters gives /^5日 /. The
  // anchor keeps that from matching 15日 or 25日 as well. This constant hides the imported day
  // function within the test.
  const day = new RegExp(`^${Number(begin.slice(8, 10))}日 `)
  await phone.signIn('street worker')
  await phone.open('/dwxc_jd')
  await phone.tap('桥头社区')
  await phone.sees('桥头社区点位巡查')
  await phone.tap('上一期')
  await phone.tap(day)
  await phone.tap(/^日常巡查线 /)
  await phone.sees('工作人员')
  const place = phone.page.getByLabel('轨迹位置')
  await place.fill('5')
  await expect(phone.page.locator('time')).toHaveText(/^\d\d:\d\d:\d\d$/)
  await phone.tap('继续')
  await expect(place).toHaveValue('6')
  await phone.tap('重播轨迹')
  // The position was at 6, so a 0 here can only come from the replay starting over.
  await expect(place).toHaveValue('0')

  // The map is left in the middle of its zoom.
  await phone.tap('放大')
  await phone.page.goBack()
  await phone.sees('巡查列表')
  await phone.back()
  // The month that was looked at, not the present one.
  await expect(phone.page.getByRole('button', { name: day })).toBeVisible()
})

test('a street that walks its routes itself keeps its ways to them, whenever its unit is told', async ({
  phone,
  district,
}) => {
  district.world.person('street worker').appType = 'SECURITY_OSTRIN'
  await phone.signIn('street worker')
  // The hold stands before the reload, so that the question the app asks while starting is still
  // open when 点位巡查 is tapped. The answer then arrives on a screen that is already shown, and both
  // ways to the routes must survive it.
  const release = district.hold('/monitoringPlan/isRight')
  await phone.page.reload()
  await phone.tap('点位巡查')
  release()
  await phone.settles()
  await phone.tap('巡查线路')
  await phone.sees('编辑')
  await phone.back()
  await phone.tap('开始巡查')
  await expect(phone.page).toHaveURL('#/dwxc_4_maplist')
})

test('a search that was closed still holds what was typed, also a day to come', async ({
  phone,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/dwxc_1_calendar?id=')
  await phone.tap('搜索')
  await phone.type('查询名称', '夜间')
  await phone.tap(/^截止日期/)
  // Next year lies ahead on whichever day the test runs, so the closing date is a day to come
  // without a fixed date in the code.
  await phone.tap(String(new Date().getFullYear() + 1))
  await phone.choose('确认')
  await phone.back()
  await phone.tap('搜索')
  await phone.sees('夜间')
  await phone.sees(`${new Date().getFullYear() + 1}-`)
})

test('a month that comes late does not replace a newer one', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  // Held before the calendar opens, so the answer for the present month can arrive after the user
  // has gone two months back.
  const release = district.hold('/DotPlacePatrol/SpotInspectionRecordCalendarView')
  await phone.open('/dwxc_1_calendar?id=')
  await phone.tap('上一期')
  await phone.tap('上一期')
  release()
  await phone.settles()
  const days = phone.page.getByRole('button', { name: /日 / })
  const today = new Date()
  // Day 0 is the last day of the month before the one given. In March getMonth() is 2, so this is
  // day 0 of February, 31 January, and 31 buttons are expected. January works too: month -1 is
  // December of the year before, and its day 0 is 30 November.
  const wanted = new Date(today.getFullYear(), today.getMonth() - 1, 0)
  await expect(days).toHaveCount(wanted.getDate())
})

test('a patrol begins once, also when the answer was lost', async ({ phone, district }) => {
  const start = '/DotPlacePatrol/addSpotInspectionRecord'
  const card = phone.page.getByRole('button', { name: /^日常巡查线/ })
  await phone.signIn('grid worker')
  await phone.open('/dwxc_1_calendar?id=')
  await phone.tap('开始巡查')
  await card.tap()
  await phone.losesAnswer(start)
  await phone.choose('开始巡查')
  await phone.notice('网络异常')
  // The phone was never told that the patrol began, yet this tap must lead into the walk without
  // another confirmation. The single request counted below shows that the app found the patrol
  // instead of starting a second one.
  await card.tap()
  await phone.sees('下一点位')
  expect(district.sent(start)).toHaveLength(1)
})

// Each text is part of the title and also steers the test: a text that starts with 'walk' stays on
// the walk screen, and one that ends with a comma has its page unloaded overnight. 'walk, which
// its phone ended,' does both.
for (const left of ['cards', 'walk', 'walk, which its phone ended,', 'calendar'])
  test(`who left the app open on the ${left} begins a new walk on the next day`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const { patrols, settings } = patrolRoutes(district.world)
    settings.RunSecond = 200
    const card = page.getByRole('button', { name: /^日常巡查线/ })
    // The page's clock is taken over before the app loads, so that it can be put a day ahead later
    // on.
    await page.clock.install()
    await phone.signIn('grid worker')
    await phone.open('/dwxc_1_calendar?id=')
    await phone.tap('开始巡查')
    await card.tap()
    await phone.choose('开始巡查')
    await phone.sees('下一点位')
    const walks = left.startsWith('walk')
    // One step back leads from the walk to the cards, a second one from there to the calendar.
    if (!walks) await phone.back()
    if (left === 'calendar') await phone.back()
    await phone.settles()

    // The walk just begun is the last in the world's list. Its begin is moved a day back while the
    // page's clock goes a day ahead, so for both sides a night lies between. The object is kept
    // for the comparisons at the end.
    const yesterday = patrols.at(-1)!
    yesterday.begin = `${day(-1)} 17:00:00`
    const second = yesterday.points[1]!
    const release = district.hold('/DotPlacePatrol/getSpotInspectionMapList')
    const ended = left.endsWith(',')
    if (ended) await page.goto('about:blank')
    await page.clock.setSystemTime(Date.now() + 86_400_000)
    // A jwd holds longitude before latitude, the order walkTo takes. The user now stands on the
    // second point of yesterday's walk, which would be marked as reached if that walk were still
    // going on.
    await phone.walkTo(...(second.jwd.split(',').map(Number) as [number, number]))
    if (ended) await page.goBack()
    if (walks) await phone.notice('当天已结束')
    // On the cards the tap itself comes while the list is held; from the other screens the cards
    // open first, and their card is tapped after the release.
    if (left === 'cards') await card.tap()
    else await phone.tap('开始巡查')
    await phone.waits()
    release()
    if (left !== 'cards') await card.tap()
    await phone.choose('开始巡查')
    await phone.sees('下一点位')
    // toBe compares identity, so the last patrol must be another object, not yesterday's with new
    // values.
    expect(patrols.at(-1)).not.toBe(yesterday)
    expect(await phone.saved('dwxc_4_maplist_mapdataid')).toBe(`${patrols.at(-1)!.id}`)
    expect(second.reached).toBeFalsy()
  })

test('a walk that began while the cards were renewed is known without a network', async ({
  phone,
  district,
}) => {
  const { routes } = patrolRoutes(district.world)
  routes.forEach((route) => (route.days = []))
  const card = (name: string) => phone.page.getByRole('button', { name: new RegExp(`^${name}`) })
  await phone.signIn('grid worker')
  await phone.open('/dwxc_1_calendar?id=')
  await phone.tap('开始巡查')
  await card('日常巡查线').tap()
  await phone.choose('开始巡查')
  await phone.sees('下一点位')
  // Held before stepping back, so the cards are still being renewed when the second route is
  // chosen. The answer is let through before that walk is confirmed and cannot tell of it; the app
  // has to remember the walk by itself.
  const release = district.hold('/DotPlacePatrol/getSpotInspectionMapList')
  await phone.back()
  await card('消防通道线').tap()
  await phone.sees('请选择工作人员')
  release()
  await phone.settles()
  await phone.choose('开始巡查')
  await phone.sees('下一点位')
  // Everything under way has to end before the network goes, since the last tap can rely only on
  // what the phone has kept.
  await phone.settles()
  await phone.offline()
  await phone.back()
  await card('消防通道线').tap()
  await phone.sees('消防通道线巡查')
})

test('a patrol that goes on says so, also when it is abnormal', async ({ phone, district }) => {
  // The row is both going on and abnormal, and the button must tell both in one text: 异常进行中.
  const row = { dataid: 7, title: '夜间巡查线', worker: '李明', status: 0, isAbnormal: 1 }
  district.reply('/DotPlacePatrol/getSheQuMX', { code: 200, rows: [row] })
  await phone.signIn('grid worker')
  await phone.open('/dwxc_2_linelist?id=')
  await expect(phone.page.getByRole('button', { name: /^夜间巡查线/ })).toContainText('异常进行中')
})

test('a walk is normal, whichever way the backend writes that', async ({ phone, district }) => {
  // Here the flag is the text '0', where the row of the test before has the number 1. In
  // JavaScript a non-empty text counts as true, so a bare truth test would call this walk
  // abnormal.
  const spotInspectionRecordTime = { BeginDateTime: '2027-01-01', isAbnormal: '0' }
  const rows = { spotInspectionRecordTime }
  district.reply('/DotPlacePatrol/getSpotInspectionRecord', { code: 200, rows })
  await phone.signIn('grid worker')
  await phone.open('/dwxc_7_trajectories', { saved: { dwxc_7_dataid: 7 } })
  // Without exact, a label that merely contains 正常 would match too.
  await expect(phone.page.getByLabel('正常', { exact: true })).toBeVisible()
})
