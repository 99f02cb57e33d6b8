// Hazards in figures, the lists behind them, the search, and what was handed over.
import { stamp } from '../../district/world/clock'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/**
 * Matches buttons, not list items, so toHaveCount on it equals the number of rows only in lists
 * whose items hold one button each.
 */
const rows = ({ page }: Phone) => page.locator('main li button')
/**
 * Gives the part of the address behind the #, query included: "#/yhzz_keshi?userid=11" becomes
 * "/yhzz_keshi?userid=11". It reads the address once and does not wait, so callers first await
 * something on the new page or poll it.
 */
const route = ({ page }: Phone) => new URL(page.url()).hash.slice(1)

test('a district leader goes down from the home screen to one hazard, and finds the way back as it was', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('district leader')
  await phone.tap('隐患整治')
  // The addresses expected below contain userid=11 as a literal, so this test depends on which
  // street comes first in the world.
  const [street] = district.world.units.filter(({ lev }) => lev === 1)
  await phone.sees('隐患走势')
  const count = page.getByRole('button', { name: `${street!.jc} 未整改` })
  // The text of the button must be the bare number; with anything else in it Number gives NaN, and
  // the next check fails.
  const open = Number((await count.innerText()).trim())
  expect(open).toBeGreaterThan(0)

  await count.tap()
  await expect(page).toHaveURL(/yhzz_btn1\?userid=11$/)
  await phone.tap(/^街道本级 未整改/)
  await expect(page).toHaveURL(/yhzz_keshi\?userid=11$/)
  await phone.sees('隐患总数1个')
  await page.getByRole('button', { name: /^限期整改/ }).tap()
  await expect(page).toHaveURL(/yhzz_list$/)
  await expect(rows(phone)).toHaveCount(1)
  await phone.sees('限期整改')

  // Noted before the hazard is opened. The way back must show the row without asking for the list
  // again, so the number of requests may not grow.
  const before = district.sent('/remediaHiddenDangers/dangerYhlb').length
  await rows(phone).first().tap()
  await expect(page).toHaveURL(/yhzz_detail$/)
  await phone.back()
  await expect(rows(phone)).toHaveCount(1)
  expect(district.sent('/remediaHiddenDangers/dangerYhlb')).toHaveLength(before)

  // One step up for each tap, from the list to the page it was reached from and so on. The text is
  // awaited before the address is compared, because route does not wait for the navigation.
  for (const [path, text] of [
    ['/yhzz_keshi?userid=11', '隐患总数1个'],
    ['/yhzz_btn1?userid=11', '街道本级'],
    ['/yhzz_btn', street!.jc],
  ] as const) {
    await phone.tap('返回')
    await phone.sees(text)
    expect(route(phone)).toBe(path)
  }
})

test('charts wait for the table above them, which would push them down, and not for a refused one', async ({
  phone,
  district,
}) => {
  const table = '/remediaHiddenDangers/dwList'
  await phone.signIn('district leader')
  // Held before the tap that opens the page; a hold set afterwards could miss the request.
  const release = district.hold(table)
  await phone.tap('隐患整治')
  // The held request stays open until release(), so it is left out of the waiting, which otherwise
  // could not end.
  await phone.settles((request) => !request.url().includes(table))
  await phone.sees(/隐患总数\d+/)
  // This absence means something only because the other replies are in and the total is already on
  // the screen: the table alone is holding the charts back.
  await phone.doesNotSee('隐患走势')
  release()
  await phone.sees('隐患走势')

  // Now the table fails instead of being late. Its place offers another try, and the charts must
  // appear all the same, as nothing will push them down any more.
  district.status(table, 502)
  await phone.tap('上一期')
  await phone.sees('重试')
  await phone.sees('隐患走势')
})

test('replies for an earlier period fill nothing; a refused one leaves its block empty', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const year = new Date().getFullYear()
  const path = '/remediaHiddenDangers/archivesType'
  // The tests below pass the year as the total, so the number on the screen tells which reply has
  // filled the block: two steps back from 2026 it must read 2024.
  const total = (total: number) => ({ code: 200, rows: { total, numList: null } })
  await phone.signIn('grid worker')
  await phone.tap('隐患整治')
  await phone.sees('隐患走势')

  // Promise runs its callback at once, so answerOld already is the real resolve when the reply is
  // set up. The empty function only gives the variable a value and a type before that.
  let answerOld = () => {}
  const old = new Promise<void>((resolve) => (answerOld = resolve))
  district.reply(path, async ({ query }: { query: Record<string, string> }) => {
    // Only the first step back has to wait. The second one is answered at once and so overtakes
    // it.
    if (query.year === `${year - 1}`) await old
    return total(Number(query.year))
  })
  await phone.tap('上一期')
  await phone.tap('上一期')
  await phone.sees(`隐患总数${year - 2}个`)
  // The overtaken reply comes in now, with 2025 as its total if this year is 2026. After
  // everything has settled, the block must still show 2024.
  answerOld()
  await phone.settles()
  await phone.sees(`隐患总数${year - 2}个`)

  // The last argument limits the refusal to one request, so the retry further down gets the reply
  // with the totals again.
  district.reply(path, { code: 500, msg: '忙' }, 1)
  await phone.tap('上一期')
  await phone.notice('服务器数据异常!')
  // Neither the earlier total nor the earlier period may remain, since old figures under a new
  // period would be wrong. The charts have their own request and still show.
  await phone.doesNotSee(`${year - 2}`)
  await phone.sees('隐患走势')
  await phone.tap('加载失败，点击重试')
  await phone.sees(`隐患总数${year - 3}个`)

  // A whole year has no month; nothing remembers a mere step.
  await page.getByRole('button', { name: `${year - 3}` }).tap()
  await phone.tap('月')
  // The month is written without a leading zero, as in 2023.5, and it is the current month
  // although the year is an earlier one.
  await phone.sees(`${year - 3}.${new Date().getMonth() + 1}`)
  await phone.settles()
  // Settled first, so that the last two requests are the retry for the whole year and the one for
  // the month. Values in a query are strings, hence the templates below.
  const queries = district.sent(path).map(({ query }) => query)
  expect(queries.at(-2)).not.toHaveProperty('month')
  expect(queries.at(-1)).toMatchObject({ month: `${new Date().getMonth() + 1}`, isChange: '2' })
})

test('a count that is null is 0 on every dashboard; a lower one without it has not loaded', async ({
  phone,
  district,
}) => {
  // Sets the whole reply for one path. A later call for the same path takes the place of the
  // earlier one, which the loop relies on.
  const of = (path: string, rows: object) =>
    district.reply(`/remediaHiddenDangers/${path}`, { code: 200, rows })
  of('archivesType', { total: null, numList: null })
  of('dangerTrend', { yhTotal: null, notRectify: null })
  // One count is null from the start. The person decides in the loop whether a count that is
  // missing altogether matters: needsAll is true for those whose block then fails.
  const counts = { timeLimitNumber: 2, iETheChangeNumber: 2, superviseNumber: null }
  const failed = phone.page.getByRole('button', { name: '加载失败，点击重试' })
  for (const [person, needsAll] of [
    ['district leader', false],
    ['street worker', true],
    ['grid worker', true],
    ['section inspector', false],
  ] as const) {
    // Puts the complete counts back, because the round before ended with a reply that lacks one of
    // them.
    of('dangerTypeCount', counts)
    await phone.signIn(person)
    await phone.tap('隐患整治')
    await phone.sees('隐患总数0个')
    await phone.sees('隐患走势')
    // A share of nothing has to read 0%; a plain division by a total of 0 would give NaN or
    // Infinity.
    await phone.sees('0%(0个)')
    await expect(failed).toBeHidden()

    // JSON has no undefined, so in a JSON reply the property is gone, while null above is sent as
    // null. That difference is what separates "not loaded" from "none".
    of('dangerTypeCount', { ...counts, superviseNumber: undefined })
    await phone.tap('上一期')
    await phone.settles()
    // One assertion serves both cases: with visible set to false it waits for the message to be
    // hidden.
    await expect(failed).toBeVisible({ visible: needsAll })
    // The message alone would not show what became of the other counts: where all are needed they
    // go too, elsewhere the block keeps them.
    await phone.page.getByRole('button', { name: /^限期整改/ }).waitFor({
      state: needsAll ? 'hidden' : 'visible',
    })
  }
})

test('waiting ends when every reply is in, also when all are refused', async ({
  phone,
  district,
}) => {
  await phone.signIn('street worker')
  // The path is the common beginning of the hazard requests, so they are all held and, once let
  // go, all refused.
  const answer = district.hold('/remediaHiddenDangers')
  district.reply('/remediaHiddenDangers', { code: 500 })
  await phone.tap('隐患整治')
  await phone.waits()
  answer()
  await phone.notice('服务器数据异常!')
  // A counter of open requests that goes down only on success would leave this status on the
  // screen for good.
  await expect(phone.page.getByRole('status', { name: '正在加载...' })).toBeHidden()
  await phone.sees('加载失败，点击重试')
})

test('the search keeps its result while a hazard is open, and hands it over clean', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const path = '/remediaHiddenDangers/condition'
  await phone.signIn('community leader')
  // Leftovers of earlier pages, spread over both stores the app keeps values in. Opening a hazard
  // must not carry them along, which the loop below checks key by key.
  await phone.open('/yhzz_search', {
    saved: { yh_detail_isBenji: 1, yh_detail_from: '/yhzz_list', list_scrollTop: 40 },
    launch: { sssbyhzz_detail: 1, pdgkpwshow: { broadHeadingName: '烟雾' } },
  })
  // Waits until nothing is under way, since an empty list of requests right after opening would
  // prove little. The word left in pdgkpwshow must not start a search by itself.
  await phone.settles()
  expect(district.sent(path)).toEqual([])
  // Three kinds of record, each of which has to open a different page. The row is spread last, so
  // its own fields win over the common ones, and the place in the list serves as the info id.
  const list = [
    { title: '通道堵塞', jgconfigname: '九小门店', patrol_troubleshoot: 40, yhlb: 100 },
    { theme: '节前检查', patrol_categories: 2, patrol_troubleshoot: 41, yhlb: 100 },
    { title: '楼道冒烟', jgconfigname: '烟雾', patrol_troubleshoot: 0, id: 77, yhlb: 1 },
  ].map((row, place) => ({ patrol_troubleshoot_info_id: place, addtime: '2026-05-09', ...row }))
  const unanswered = district.hold(path)
  district.reply(path, { code: 200, rows: { user: { dwid: 111 }, list, total: 3 } })
  // The text contains "&page=7" on purpose: put into the query without encoding, it would cut the
  // text short and ask for page 7.
  await phone.type('请输入业务类别/参与人员/内容详情等', '通道&page=7')
  await page.keyboard.press('Enter')
  // A second Enter while the first search is unanswered must not send another one.
  await page.keyboard.press('Enter')
  await phone.waits()
  unanswered()
  await phone.sees('[九小门店]通道堵塞')
  await phone.sees('05-09')
  // On an array toMatchObject compares the length too, so this also proves that the two Enters
  // made one request.
  expect(district.sent(path)).toMatchObject([{ query: { content: '通道&page=7', page: '1' } }])

  // Each entry holds the text of a row, the route it leads to and what must be handed over. The
  // 111 in the second one is the dwid of the user in the reply above.
  for (const [text, to, keys] of [
    ['通道堵塞', '/yhzz_detail', { yh_detail_patrolTroubleshootId: '40' }],
    ['节前检查', '/yhzz_ldlz', { yhzz: '{"shequid":111}' }],
    ['楼道冒烟', '/yhzz_gkpwdetail?id=77&ids=14', {}],
  ] as const) {
    await rows(phone).filter({ hasText: text }).tap()
    await expect.poll(() => route(phone)).toBe(to)
    // The leftovers must be gone for every kind of record; keys is spread after them, so a value
    // that is expected replaces nothing but its own key.
    const left = { yh_detail_isBenji: null, yh_detail_from: null, sssbyhzz_detail: null }
    for (const [key, value] of Object.entries({ ...left, ...keys }))
      expect((await phone.saved(key)) ?? (await phone.launch(key)), key).toBe(value)
    await phone.back()
    await phone.sees('[九小门店]通道堵塞')
  }
  expect(await phone.launch('pdgkpwshow')).toBeNull()

  // Any other way back leads to a new search.
  await phone.tap('流转记录')
  await phone.back()
  await phone.doesNotSee('通道')
  await phone.settles()
  // Still the one search from the beginning: neither the three ways back from a hazard nor the
  // new, empty search has asked again.
  expect(district.sent(path)).toHaveLength(1)
})

test('what a district leader found is followed up though nobody tells the unit of the user', async ({
  phone,
  district,
}) => {
  const { inspections, hazards } = district.world
  // Hazards know their inspection only by its id, so the ids of the inspections made by leaders
  // are collected first.
  const ofLeader = inspections.filter(({ sort }) => sort === 'leader').map(({ id }) => id)
  const { inspection, item } = hazards.find(
    (one) => ofLeader.includes(one.inspection) && !one.rectified,
  )!
  await phone.signIn('district leader')
  // The function that would let the reply go is not kept, so this question stays unanswered to the
  // end of the test.
  district.hold('/monitoringPlan/isRight')
  const saved = {
    yh_detail_patrolTroubleshootId: inspection,
    yh_detail_patrolTroubleshootInfoId: item,
  }
  await phone.open('/yhzz_ldlz', { saved })
  await phone.tap('跟踪巡查')
  await phone.choose('整改完成')
  await phone.sees('确定')
})

test('a hazard of the own unit can be followed up though nobody ever tells which unit that is', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { unit } = world.person('street section worker')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  // Changed in the world before the page is opened, so the test does not depend on the state this
  // hazard happened to get.
  hazard.disposition = 100
  await phone.signIn('street section worker')
  district.hold('/monitoringPlan/isRight')
  const saved = {
    yh_detail_patrolTroubleshootId: hazard.inspection,
    yh_detail_patrolTroubleshootInfoId: hazard.item,
  }
  await phone.open('/yhzz_detail', { saved })
  await phone.tap('跟踪巡查')
})

test('a record that moves up to the place of a deleted one is shown as what it is', async ({
  phone,
  district,
}) => {
  const { id: user } = district.world.person('grid worker')
  const patrol = district.world.inspections.find((one) => one.free && one.user === user)!
  // The first record points to a patrol that exists, so that it can be deleted; the second is made
  // up, as it is only looked at in the list.
  const list = [
    { title: '楼道充电', patrol_troubleshoot: 0, noweInfoId: patrol.free!.record },
    { theme: '节前检查', patrol_categories: 2, patrol_troubleshoot: 41 },
  ]
  district.reply('/remediaHiddenDangers/condition', { code: 200, rows: { list, total: 2 } })
  await phone.signIn('grid worker')
  await phone.open('/yhzz_search')
  await phone.tap('搜索')
  await rows(phone).filter({ hasText: '楼道充电' }).tap()
  await phone.tap('删除')
  await phone.choose('确定')
  // The prepared reply still contains both records, so the page itself has to take the deleted one
  // out. The other one moves to its index and must get its own heading, not the one worked out for
  // that place before.
  await expect(rows(phone)).toHaveText(['[区领导检查]节前检查'])
})

test('a hazard that was rectified on the spot shows what was done', async ({ phone, district }) => {
  const { inspection, item } = district.world.hazards.find((one) => one.item && one.rectification)!
  await phone.signIn('district leader')
  const saved = {
    yh_detail_patrolTroubleshootId: inspection,
    yh_detail_patrolTroubleshootInfoId: item,
  }
  await phone.open('/yhzz_detail', { saved })
  await phone.sees('已现场整改到位。')
})

test('what was handed over is taken back once, and asked again only when the network is lost', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // map returns an array of unknown length; the cast says that there are three, so each name is a
  // string.
  const [counts, sent, recall] = ['statistics', 'transferList', 'recall'].map(
    (name) => `/circulation/${name}`,
  ) as [string, string, string]
  // Builds one row of the list. noweInfoId is the id plus 100, so the two cannot be mixed up
  // unnoticed: row 1 has to hand over 101.
  const transfer = (id: number, name: string, handel: number, recall: boolean) => ({
    patrolCirculationRecordId: id,
    noweInfoId: id + 100,
    archivesType: '九小门店',
    checkObjectName: name,
    username: '于娜',
    dwName: '石门社区',
    addtime: '2026-12-28 09:30:00',
    handel,
    recall,
  })
  const person = { dwName: '石门社区', userName: '梁伟', transferNum: 4, receiveNum: 0, userId: 9 }
  district.reply(counts, { code: 0, rows: [person] })
  const rows = [
    transfer(1, '能撤回的店', 0, true),
    transfer(2, '已撤回的店', 2, true),
    transfer(3, '都有的店', 3, false),
  ]
  district.reply(sent, { code: 0, rows, total: 3 })
  await phone.signIn('Tollan worker')
  await phone.open('/yhzz_lzjl')
  await page.getByRole('button', { name: '梁伟 移交数 4' }).tap()
  await phone.sees('能撤回的店')
  expect(district.sent(sent)).toMatchObject([{ query: { userId: '9', pageNum: '1' } }])
  const row = (name: string) => page.locator('main li').filter({ hasText: name })
  await expect(row('已撤回的店')).toContainText('已撤回')
  // The s flag lets the dot match line breaks, as the two words may stand on separate lines.
  await expect(row('都有的店')).toContainText(/已整改.*已拒绝/s)
  // Two rows have recall set, but the second has been taken back already, so only one button is
  // left. Without exact, longer names that contain the word would count as well.
  await expect(page.getByRole('button', { name: '撤回', exact: true })).toHaveCount(1)

  // Fails once. The question has to be there again afterwards, so that the user can confirm a
  // second time.
  district.status(recall, 502, 1)
  await phone.tap('撤回')
  await phone.tap('确定')
  await phone.sees('确认撤回吗？')
  const answer = district.hold(recall)
  district.reply(recall, { code: 0 })
  // People read first; at once it would be the second half of a double tap.
  await page.waitForTimeout(300)
  await page.getByRole('button', { name: '确定' }).dblclick()
  await phone.waits()
  answer()
  await phone.notice('操作成功！')
  // One request that failed and one from the double click, whose second half must not send
  // anything.
  expect(district.sent(recall)).toHaveLength(2)
  expect(district.sent(recall)[1]).toMatchObject({
    method: 'POST',
    query: {
      patrolCirculationRecordId: '1',
      userId: `${district.world.person('Tollan worker').id}`,
    },
  })
  // The list is asked for again after the recall, and once more after the return from the next
  // page, which makes three.
  await expect.poll(() => district.sent(sent).length).toBe(2)

  // Others see what became of them, but take nothing back; the counts are asked for at every return.
  await row('能撤回的店').getByRole('button', { name: '重新移交' }).tap()
  await expect(page).toHaveURL(/yhzz_yjcz$/)
  expect(JSON.parse((await phone.launch('yhzz_yjcz_item'))!)).toMatchObject({ noweInfoId: 101 })
  await phone.back()
  await expect.poll(() => district.sent(sent).length).toBe(3)
  await phone.tap('返回')
  await expect.poll(() => district.sent(counts).length).toBe(2)
})

/**
 * Expects the page of an open hazard. It ends with the tap that sends the report and does not wait
 * for the result; the caller checks where that leads.
 */
async function rectify(phone: Phone) {
  await phone.tap('跟踪巡查')
  await phone.choose('整改完成')
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', 'switchboard.jpg')
  await phone.type(/^请描述内容/, '已整改')
  await phone.tap('确定')
}

test('a hazard that was closed does not stand in the list of open ones any more', async ({
  phone,
}) => {
  await phone.signIn('department inspector')
  await phone.tap('隐患整治')
  await phone.tap(/^部门本级 未整改/)
  await phone.tap(/^企业/)
  await rows(phone).first().tap()
  await rectify(phone)
  await phone.sees('暂无数据')
  await phone.back()
  await phone.sees('隐患总数0个')
})

test('whoever follows up a hazard deep in a long list comes back to its place', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { inspections, hazards, newId, person } = district.world
  const { id: user } = person('department inspector')
  const company = inspections.find(
    (one) => one.user === user && hazards.some(({ inspection }) => inspection === one.id),
  )!
  const found = hazards.find(({ inspection }) => inspection === company.id)!
  // Each round adds an inspection and a hazard that belongs to it. The copies need ids of their
  // own, and rectified is cleared in case the original was closed.
  for (let number = 1; number <= 130; number++) {
    const inspection = { ...company, id: newId(), name: `第${number}家`, started: stamp() }
    inspections.push(inspection)
    const open = { found: stamp(), rectified: undefined }
    hazards.push({ ...found, ...open, id: newId(), inspection: inspection.id })
  }
  await phone.signIn('department inspector')
  await phone.tap('隐患整治')
  await phone.tap(/^部门本级 未整改/)
  await phone.tap(/^企业/)
  // The characters around the number keep 第6家 from matching 第60家.
  const row = (number: number) => rows(phone).filter({ hasText: `第${number}家` })
  // Scrolls on until the row is there, as a long list need not be complete at first. The short
  // timeout makes a miss lead quickly to the next scroll.
  await expect(async () => {
    await page.locator('main').evaluate((list) => list.scrollBy(0, 2000))
    await expect(row(60)).toBeVisible({ timeout: 500 })
  }).toPass()
  await row(60).tap()
  await rectify(phone)
  // Being visible would not be enough, since a row that is scrolled away counts as visible too.
  // The neighbour must be on the screen, and the row that was closed must be gone.
  await expect(row(61)).toBeInViewport()
  await expect(row(60)).toHaveCount(0)
})

test('a community whose id has letters shows its own hazards alone', async ({
  phone,
  district,
}) => {
  const { units } = district.world
  const street = units.find(({ lev }) => lev === 1)!
  const community = units.find(({ lev, parent }) => lev === 2 && parent === street.id)!
  await phone.signIn('district leader', 4)
  await phone.tap('隐患整治')
  // First the street, then the community on the page that opens, so each tap goes down one level.
  for (const { jc } of [street, community]) await phone.tap(new RegExp(`^${jc} 未整改`))
  await phone.sees('隐患走势')
  await phone.settles()
  // Everything has settled, so the last request on each path belongs to the community. The id must
  // arrive with its T; turned into a number it would be NaN.
  for (const path of ['archivesType', 'dangerTypeCount', 'dangerTrend', 'dwList'])
    expect(district.sent(`/remediaHiddenDangers/${path}`).at(-1)!.query).toMatchObject({
      dwId: `T${community.id}`,
    })
})

test('figures whose role was refused ask for it again with another period', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  // Refused once and only after the sign-in, so the refusal meets the page that is opened next.
  district.reply('/taskAssign/isPostOrGet', { code: 500, msg: '系统维护中' }, 1)
  await phone.open('/yhzz_btn2')
  await phone.sees('加载失败，点击重试')
  // Takes another period instead of the retry: that too must ask for the role again, as the
  // figures cannot be loaded without it.
  await phone.tap('上一期')
  await phone.sees('隐患走势')
})

test('after a dead network a hazard shows its follow-ups with their kinds, and to whom it belongs', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { unit, id: user } = world.person('community leader')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  const followUp = { ...hazard, id: world.newId(), user, time: stamp(), disposition: 102 }
  hazard.followUps.push(followUp)
  const ofUnit = '/monitoringPlan/isRight'
  await phone.signIn('community leader')
  // Requests of the home screen must be counted before the number is noted, or a late one would
  // spoil the sum at the end.
  await phone.settles()
  const told = district.sent(ofUnit).length
  for (const path of [
    '/remediaHiddenDangers/dangerPointList',
    '/partroInspection/selectDangerType',
  ])
    district.status(path, 502, 1)
  // Three requests fail once each, and a single tap on the retry has to repeat all of them, not
  // just the one that shows the message.
  district.status(ofUnit, 502, 1)
  const saved = {
    yh_detail_patrolTroubleshootId: hazard.inspection,
    yh_detail_patrolTroubleshootInfoId: hazard.item,
  }
  await phone.open('/yhzz_detail', { saved })
  await phone.tap('加载失败，点击重试')
  await phone.sees('跟踪类别-落实管控')
  // Two more than before: the one that failed and its repetition.
  expect(district.sent(ofUnit)).toHaveLength(told + 2)
})
