// Patrols in figures, from the district down to one record, and the search over them.
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const rows = ({ page }: Phone) => page.locator('main li button')
/**
 * Read once when the tests are loaded, and the base of the periods expected below.
 */
const year = new Date().getFullYear()

test('a leader goes down to one person with one period, and back up with another', async ({
  phone,
}) => {
  const { page } = phone
  await phone.signIn('district leader')
  await phone.tap('巡查排查')
  await phone.tap('切换')
  await phone.tap('上一期')
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道巡查排查')
  await phone.sees(`${year - 1}`)
  await phone.tap('桥头社区')
  await phone.sees('桥头社区巡查排查')
  await phone.tap(/^李明/)
  await expect(page).toHaveURL(/statistical_lists$/)
  await rows(phone).first().tap()
  // The first record decides which of two screens opens, so either address will do.
  await expect(page).toHaveURL(/hard_detail|ptlook/)
  await phone.back()
  await phone.sees('李明')
  await phone.back()

  // Whatever way leads up: the period on display stays, also over a reload.
  await phone.tap('上一期')
  await phone.back()
  await phone.sees('柳岸街道巡查排查')
  await phone.sees(`${year - 2}`)
  await phone.reload()
  await phone.sees(`${year - 2}`)
  await phone.tap('返回')
  await phone.sees('部门')
  await phone.sees(`${year - 2}`)
})

test('a deleted patrol is gone from its list and from the count', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('community leader')
  await phone.tap('巡查排查')
  await phone.tap('切换')
  await phone.tap('上一期')
  await phone.settles()
  // Blanks and line breaks between label and figure are removed first: "总数", a line break and "12"
  // become 总数12, which gives 12. Without a match the result is NaN, so a poll simply goes on while
  // the page is loading.
  const total = async () =>
    Number(/总数(\d+)/.exec((await page.locator('main').innerText()).replace(/\s/g, ''))?.[1])
  // The figure must be there before it is read. If `before` were NaN, `before - 1` would be NaN
  // too, and would match a page that shows no figure.
  await phone.sees(/总数\s*\d+/)
  const before = await total()
  await page.getByRole('button', { name: /^九小门店/ }).tap()
  const first = await rows(phone).first().innerText()
  await rows(phone).first().tap()
  await phone.tap('删除')
  await phone.tap('确定')
  await phone.sees('九小门店')
  // The list is known to have changed when another text stands in its first row.
  await expect(rows(phone).first()).not.toHaveText(first)
  await phone.back()
  await expect.poll(total).toBe(before - 1)
})

test('of months stepped through quickly on a slow network only the last one counts', async ({
  phone,
  district,
}) => {
  const path = '/partroInspection/piechart'
  await phone.signIn('grid worker')
  // In this store `years` is the year and `year` the month: with 2030 as the current year it is
  // shown as 2029.12.
  const xctime = { timeType: 2, years: year - 1, year: 12 }
  await phone.open('/statistical_patrol', { launch: { xctime } })
  await phone.sees(`${year - 1}.12`)
  const waiting: (() => void)[] = []
  district.reply(path, async ({ query }: { query: Record<string, string> }) => {
    // Answers for months other than 6 wait until the test lets them go. The total names its month,
    // so 1006 can only come from the answer for June.
    if (query.month !== '6') await new Promise<void>((resolve) => waiting.push(resolve))
    return { code: 200, rows: { total: 1000 + Number(query.month), pie: null } }
  })
  // Six taps, from December to June; `month` is the one that each tap arrives at.
  for (let month = 11; month >= 6; month--) await phone.tap('上一期')
  await phone.sees(/总数\s*1006/)
  // Let go in reverse, so the answer to the earliest request comes last. A screen that trusts
  // whichever answer comes last would now show the wrong month.
  for (const answer of waiting.reverse()) answer()
  await phone.settles()
  await phone.sees(/总数\s*1006/)

  // Refused without a limit. The figure of June must vanish, because it would stand under the name
  // of July.
  district.reply(path, { code: 500 })
  await phone.tap('下一期')
  await phone.notice('获取数据失败,请刷新页面重试')
  await phone.doesNotSee('1006')
  await phone.sees('重试')
})

test('a unit that was tapped before the right had come opens under a waiting dialog, or not at all', async ({
  phone,
  district,
}) => {
  const right = '/partroInspection/isRight'
  await phone.signIn('district leader')
  // Without waiting, the user goes back while the right is still held, and its late arrival must
  // not open the unit. With waiting, the release opens it. The end of the pattern matters:
  // /index_subordinates does not end in index.
  for (const waits of [false, true]) {
    const release = district.hold(right)
    await phone.open('/statistical_patrol')
    await phone.tap('柳岸街道')
    await phone.waits()
    if (!waits) await phone.back()
    release()
    await phone.settles()
    await expect(phone.page).toHaveURL(waits ? /index_subordinates$/ : /index$/)
  }
})

test('a right that was refused is asked for again, by 重试 and by a tap', async ({
  phone,
  district,
}) => {
  const again = '加载失败，点击重试'
  await phone.signIn('district leader')
  // Three refusals: for the opening, for the tap on the unit and for the first 重试. The second 重试
  // is the fourth request and gets through.
  district.reply('/partroInspection/isRight', { code: 500 }, 3)
  await phone.open('/statistical_patrol')
  await phone.notice('获取权限信息失败!')
  await phone.tap('柳岸街道')
  await phone.notice('获取权限信息失败!')
  await phone.tap(again)
  await phone.settles()
  await phone.doesNotSee('部门')
  await phone.tap(again)
  await phone.sees('部门')
  await phone.doesNotSee(again)
  await phone.tap('柳岸街道')
  await phone.sees('柳岸街道巡查排查')
})

test('the patrols of a person are counted like the figure that was tapped, also before the ring has come', async ({
  phone,
  district,
}) => {
  const unit = district.world.unit(111)!
  await phone.signIn('district leader')
  // What this returns is not kept, so the ring stays away until the test ends.
  district.hold('/partroInspection/piechart')
  await phone.open('/index_communityS', { saved: { subordinateData1: { id: 111, name: unit.jc } } })
  await phone.tap(/^李明/)
  await expect(phone.page).toHaveURL(/statistical_lists$/)
  await expect.poll(() => district.sent('/partroInspection/peopleList')).toHaveLength(1)
  const query = (path: string) => district.sent(`/partroInspection/${path}`)[0]!.query
  // The value itself doesn't matter. The list of people and the list of one person's patrols must
  // ask with the same one, or the figure and the list behind it would count differently.
  expect(query('peopleList').isChange).toBe(query('statisticslist').isChange)
})

test('the search asks when it is told to, and keeps what it found while one is open', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('巡查排查')
  await phone.tap('切换')
  await phone.tap('搜索')
  // The first 搜索 only opened the search. The second one, below, sends the request.
  expect(district.sent('/partroInspection/condition')).toEqual([])
  await phone.tap('搜索')
  await rows(phone).first().tap()
  await phone.back()
  await expect(rows(phone).first()).toBeVisible()
  expect(district.sent('/partroInspection/condition')).toHaveLength(1)
})

test('refused publicity says why and can be asked for again', async ({ phone, district }) => {
  const list = [{ id: 1, type: '安全培训', title: '消防培训' }]
  await phone.signIn('district leader')
  // The two screens get the same list in different wrappings: bare for one, inside `rows` for the
  // other.
  for (const [route, path, found] of [
    ['/statistical_list', '/partroInspection/grczlb', { list, total: 1 }],
    ['/xcbs_list', '/partroInspection/deploymentList', { code: 200, rows: { list, total: 1 } }],
  ] as const) {
    district.reply(path, { code: 500, msg: '系统繁忙', rows: null })
    await phone.open(route)
    await phone.notice('系统繁忙')
    // Takes the place of the refusal, which has no limit of its own and would otherwise meet the
    // 重试 as well.
    district.reply(path, found)
    await phone.tap('加载失败，点击重试')
    await phone.sees('消防培训')
  }
})

test("the publicity of a unit's own staff is shown person by person, also beside units", async ({
  phone,
  district,
}) => {
  const dwList = [{ id: 111, name: '桥头社区', num: 5, lev: 2 }]
  const userList = [{ userid: 1, userName: '李明', num: 2 }]
  await phone.signIn('district leader')
  // With staff in the answer the total is theirs alone, 2 and not 7; without them it is that of
  // the units, 5. Inside this loop `rows` is the answer and hides the locator of the same name.
  for (const [rows, sum] of [
    [{ dwList, userList }, 2],
    [{ dwList, userList: null }, 5],
  ] as const) {
    district.reply('/partroInspection/xcbsStatistics', { code: 200, rows })
    await phone.open('/statistical')
    await phone.open('/index_thisLevel?dwId=11')
    await phone.sees(new RegExp(`总数\\s*${sum}\\s*次`))
  }
})

test('the campaign opens what it counted, of one unit or of all, and counts again after a deletion', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const path = '/hundredDayAction/statistics'
  // The accessible name of a figure holds the unit and the heading, while its text is the bare
  // number. That is why it is found by the one and converted from the other.
  const figure = (name: RegExp) => page.getByRole('button', { name })
  await phone.signIn('district leader')
  await phone.open(`/brxd_tj?timeType=1&dateTime_time=${year - 1}/12/01`)
  const before = Number(await figure(/^小计 隐患总数/).innerText())
  await figure(/^小计 隐患总数/).tap()
  await expect(rows(phone)).toHaveCount(before)
  await rows(phone).first().tap()
  await phone.tap('删除')
  await phone.tap('确定')
  await expect(rows(phone)).toHaveCount(before - 1)
  await phone.back()
  await expect(figure(/^小计 隐患总数/)).toHaveText(String(before - 1))

  await figure(/^柳岸街道 监管责任牌/).tap()
  await phone.sees('柳岸街道监管责任牌')
  await phone.back()
  // One count on opening and one after the deletion. The visit to 监管责任牌 changed nothing, so coming
  // back from it asked for nothing.
  expect(district.sent(path)).toHaveLength(2)

  // Whoever may not see the records of one unit doesn't get them among those of all.
  const unit = { unitId: 11, unitName: '柳岸街道', hiddenDangers: 5 }
  // The second unit is a copy of the first with another name and without the right. Its figures
  // must not be buttons, and neither may those of 小计, which would open its records among the
  // others.
  district.reply(path, {
    code: 0,
    rows: [unit, { ...unit, unitName: '河东街道', hasAuthority: 0 }],
  })
  await phone.tap('下一期')
  await expect(figure(/^柳岸街道 隐患总数/)).toHaveText('5')
  await expect(figure(/^(小计|河东街道)/)).toHaveCount(0)
})

test('a count of the campaign without any records says so', async ({ phone, district }) => {
  // Null instead of an empty list: the screens have to take both for nothing found.
  district.reply('/hundredDayAction/list', { code: 0, rows: null })
  await phone.signIn('district leader')
  for (const list of ['/brxd_list', '/byxc_list']) {
    await phone.open(list, { launch: { byxc_list: { type: 1, bttext: '柳岸街道' } } })
    await phone.sees('暂无数据')
  }
})
