// The home screen: what each user finds there, where it leads, how a sign-in ends, a start offline.
import { readdirSync } from 'node:fs'
import { Content } from '../../district/http/send'
import { changeSettings, expect, test } from '../fixtures'
import type { Phone } from '../phone'

test.beforeEach(({ district }) => {
  // The work of the day would open above the tiles.
  district.reply('/taskList/get', { code: 0, rows: [] })
})

/** The tiles at the top, then those at the bottom. */
async function tilesOf({ page }: Phone) {
  // Both blocks are read at once and without waiting for their buttons, so whoever compares the
  // result has to poll.
  const [first, daily] = [page.locator('.tiles'), page.locator('.daily')]
  const names = await Promise.all(
    [first, daily].map((one) => one.getByRole('button').allInnerTexts()),
  )
  // A block without buttons drops out, which leaves the gas-station keeper with one entry instead
  // of two.
  return names.map((one) => one.join(' ')).filter(Boolean)
}

/**
 * The bottom row is the same for the roles that have one, so it is written once and compared as
 * the second entry of tilesOf.
 */
const daily = '任务交办 巡查排查 隐患整治'
const tiles: Record<string, string[]> = {
  'grid worker': [
    '目标考核 监督检查计划 三年行动 宣传部署 辖企档案 数据查询 点位巡查 水位预警',
    daily,
  ],
  'district leader': [
    '目标考核 监督检查计划 三年行动 宣传部署 领导履职 辖企档案 数据查询 点位巡查 水位预警 加油站 百日行动',
    daily,
  ],
  'special-street worker': [
    '目标考核 监督检查计划 三年行动 宣传部署 领导履职 辖企档案 管理架构 数据查询 点位巡查 水位预警 百日行动 物业投票 紧急动用',
    daily,
  ],
  'reader without edit right': [
    '目标考核 监督检查计划 三年行动 宣传部署 辖企档案 数据查询 水位预警',
    daily,
  ],
  'Tollan worker': [
    '目标考核 监督检查计划 三年行动 宣传部署 辖企档案 数据查询 点位巡查 工作通报 水位预警',
    daily,
  ],
  'Dravik equipment keeper': [
    '监督检查计划 宣传部署 领导履职 辖企档案 数据查询 点位巡查 物业投票 信息认证 紧急动用',
    daily,
  ],
  'gas-station keeper': ['重点工艺上报 日周月检查'],
}
test('shows each user the tiles that they may open', async ({ phone }) => {
  // The users sign in one after the other on the same phone, so a tile left over from the one
  // before would fail the next step as well.
  for (const [label, expected] of Object.entries(tiles))
    await test.step(label, async () => {
      await phone.signIn(label)
      await expect.poll(() => tilesOf(phone)).toEqual(expected)
    })
})

/**
 * The keys are what the target reads from the storage: a text has to be there exactly, and null
 * means that the key must be absent.
 */
type Way = [tile: string, route: string, keys?: Record<string, string | null>]
/** Where the tiles lead, and what tells that the home screen handed over what the target reads. */
const ways: { who: string; edition?: number; to: Way[] }[] = [
  {
    who: 'district leader',
    to: [
      ['目标考核', '/mbkh-pfjg?timeType=4&dateTime_time='],
      ['监督检查计划', '/tongji_1', { jdjc_tongji_title: '云栖区' }],
      ['三年行动', '/snxd_tongji', { snxd_qx: '区级' }],
      ['任务交办', '/rwjb_list'],
      ['宣传部署', '/xcbs_index', { sjcxtjshow: '2' }],
      ['巡查排查', '/xcpc_type_list', { dk_sbss_xcpctj: null }],
      ['隐患整治', '/yhzz_btn', { yhzz_quanxian: '0' }],
      ['领导履职', '/mbkh'],
      ['辖企档案', '/xqda'],
      ['数据查询', '/data_map', { sjcxindex: '1' }],
      ['点位巡查', '/dwxc_1_calendar?id='],
      ['水位预警', '/swyj_dome'],
      ['加油站', '/jyz_index'],
      ['扫一扫', '/xcpc_scan', { xcpc_scan_fanhui: '/index' }],
    ],
  },
  {
    who: 'district leader',
    edition: 4,
    to: [
      ['工作通报', '/gztb-tj'],
      ['领导履职', '/mbkh-intro', { abandonid: '1' }],
    ],
  },
  {
    who: 'special-street worker',
    to: [
      ['目标考核', '/tjlb'],
      ['管理架构', '/gljg_Tree'],
      ['点位巡查', '/dwxc_jd'],
    ],
  },
  {
    who: 'department inspector',
    to: [['辖企档案', '/qiye_ti_tu_2', { qiye_ti_tu_2_dwid: '21' }]],
  },
  {
    who: 'street worker',
    to: [
      ['百日行动', '/brxd_tj'],
      ['物业投票', '/tpgl_tj'],
    ],
  },
  { who: 'community leader', to: [['信息认证', '/rhmk_xzxq']] },
  {
    who: 'estate manager',
    to: [
      ['物业投票', `/tpgl_list?year=${new Date().getFullYear()}&month=&dwId=1111&title=云栖苑`],
      ['信息认证', '/rhmk_lcs', { thxzxqitem: '{"name":"云栖苑","xqid":1111}' }],
      ['紧急动用', '/jjdy_list'],
    ],
  },
  { who: 'Dravik equipment keeper', to: [['巡查排查', '/sbss', { sbss_from: '/index' }]] },
]
for (const { who, edition, to } of ways)
  test(`the tiles of the ${who}${edition ? ` in edition ${edition}` : ''} lead on`, async ({
    phone,
  }) => {
    // Without an edition the sign-in takes its own default.
    await phone.signIn(who, edition)
    for (const [tile, route, keys = {}] of to) {
      await phone.tap(tile)
      // The browser writes Chinese in the hash as percent codes; decoded, it can be compared with
      // a route such as title=云栖苑 as it stands in the table. The comparison is exact, so an extra
      // parameter fails.
      await expect(phone.page).toHaveURL((url) => decodeURI(url.hash) === `#${route}`)
      // Looks in what is saved for good first and in what lasts for one launch after that. A key
      // expected as null passes when neither has it.
      for (const [key, text] of Object.entries(keys))
        expect((await phone.saved(key)) ?? (await phone.launch(key)), key).toBe(text)
      // The phone's back key would only close the camera of the scanner.
      await (tile === '扫一扫' ? phone.tap('返回') : phone.back())
      // The next tile can be tapped only once the home screen is back.
      await phone.sees('数据查询')
    }
  })

test('an estate of the settings opens with its equipment', async ({ phone, district }) => {
  // Has to come before the sign-in, so that the client starts with these settings. The same tile
  // leads other users to /xqda.
  changeSettings(district, { estates: ['云栖苑'] })
  await phone.signIn('Dravik equipment keeper')
  await phone.tap('辖企档案')
  await expect(phone.page).toHaveURL(/#\/dkxqda\?id=1111&name=/)
})

test('a link that ends in a notice leaves the home screen as it was', async ({ phone }) => {
  await phone.signIn('estate manager')
  // The saved key names a screen that the home screen should go on to by itself. This one ends in
  // a notice instead of a screen.
  await phone.open('/index', { saved: { workListGo: 'snxdxq' } })
  await phone.notice('该模块暂未开放')
  await phone.sees('数据查询')
  // The key is used up even so; otherwise the notice would come again with the next visit.
  expect(await phone.saved('workListGo')).toBeNull()
})

test('asks before a step back ends the client', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.back()
  await phone.notice('再按一次退出应用')
  await phone.sees('巡查排查')
  // Longer than the time in which a second step back counts as the answer to the question.
  await phone.page.waitForTimeout(1100)
  // Comes too late for the first question, so it asks once more and the client stays. The step
  // right after it is in time and ends the client.
  await phone.back()
  await phone.sees('巡查排查')
  await phone.back()
  await expect(phone.page).toHaveURL(/closed\.html$/)
})

/**
 * Written the way a Date prints itself, which Date.parse reads again. Fractions are allowed: 6.95
 * days are 72 minutes short of seven.
 */
const daysAgo = (days: number) => String(new Date(Date.now() - days * 86_400_000))

test('a sign-in ends seven days after the last visit, and nothing unsent is lost', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/index', { saved: { newTime_1: daysAgo(6.95) } })
  await phone.sees('巡查排查')
  // The visit renewed the stamp, so the seven days count from the last visit and not from the
  // sign-in.
  expect(Date.now() - Date.parse((await phone.saved('newTime_1'))!)).toBeLessThan(60_000)

  const params = { userId: 501 }
  // A request that was kept for later, in the form in which the client writes it down. It has to
  // go out although the same start ends the sign-in.
  const unsent = [{ uuid: '1', type: 'get', url: '/partroInspection/personTimes', params }]
  const before = district.sent('/partroInspection/personTimes').length
  // Exactly seven days at this moment, and a little more by the time the client reads it, so the
  // limit itself is already too old.
  await phone.open('/index', { saved: { newTime_1: daysAgo(7), delayAxiosList: unsent } })
  await phone.sees('注册/登录')
  // One more than before: sent, and not sent twice.
  await expect.poll(() => district.sent('/partroInspection/personTimes').length).toBe(before + 1)
  // What belongs to the user has to go from the saved storage; the rank below lies in that of the
  // launch, which is checked apart.
  for (const key of ['tel', 'yhuserInfo', 'index_rights', 'outbox', 'index_scroll'])
    expect(await phone.saved(key), key).toBeNull()
  expect(await phone.launch('index_rank')).toBeNull()
  // The screens of before are out of reach.
  await phone.back()
  await expect(phone.page).toHaveURL(/closed\.html$/)
})

test('an old tab behind another screen is signed out too', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.tap('通讯')
  await expect(phone.page).toHaveURL(/address/)
  // Written behind the back of the running client, on a screen other than the home screen. The
  // reload then starts right there, so the check can't depend on a visit to the home screen.
  await phone.page.evaluate((time) => localStorage.setItem('newTime_1', time), daysAgo(60))
  await phone.reload()
  await phone.sees('注册/登录')
  expect(await phone.saved('tel')).toBeNull()
})

test('the tiles of the last visit are there before anybody has answered', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  // Waits until the tiles are complete, for only then is there something from the last visit to
  // show.
  await phone.sees('水位预警')
  const paths = ['/user/permission', '/fModule/showpcqx', '/taskAssign/isPostOrGet']
  const answers = paths.map((path) => district.hold(path))
  await phone.open('/index')
  await phone.tap('数据查询')
  await expect(phone.page).toHaveURL(/#\/data_map$/)
  // Lets the held requests end before the test does.
  answers.forEach((answer) => answer())
})

/** Starts the client without waiting for any answer, and without one thing that it had kept. */
async function startWithout(key: string, phone: Phone) {
  // A plain file of the same origin ends the running client but keeps its storage within reach.
  // Otherwise the client could write the key back before the new start.
  await phone.page.goto('/settings.json')
  await phone.open('/index', { saved: { [key]: '' } })
}

test('no answer waits for another one', async ({ phone, district }) => {
  await phone.signIn('district leader')
  const paths = ['/partroInspection/isQLXStreet', '/taskAssign/isPostOrGet', '/news/newsList']
  const answers = paths.map((path) => district.hold(path))
  // Without the kept rights the tiles have to come from the answers, and those not held back have
  // to be enough for 水位预警.
  await startWithout('index_rights', phone)
  await phone.sees('水位预警')
  const [before] = await tilesOf(phone)
  // This tile hangs on one of the answers that are held, so it has to be missing until they come.
  expect(before).not.toContain('领导履职')
  answers.forEach((answer) => answer())
  // It comes where nothing moves under a finger, and stands in its place at the next visit.
  await expect.poll(() => tilesOf(phone)).toEqual([`${before} 领导履职`, daily])
  await phone.tap('消息')
  await phone.tap('主页')
  // After a visit elsewhere 领导履职 stands between 宣传部署 and 辖企档案 instead of at the end.
  await expect.poll(() => tilesOf(phone)).toEqual(tiles['district leader'])
})

test('the work goes on without the permission record', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  // Fails once. The start below uses that up, so the tap on 主页 further down gets the real answer.
  district.reply('/user/permission', { code: 500, msg: '系统维护中' }, 1)
  await startWithout('index_rights', phone)
  await phone.notice('系统维护中')
  await phone.sees(/小时前|分钟前/)
  // The first entry may hold whatever tiles it likes except 水位预警; the row at the bottom has to be
  // complete.
  await expect.poll(() => tilesOf(phone)).toEqual([expect.not.stringContaining('水位预警'), daily])
  await phone.tap('主页')
  await phone.sees('水位预警')
})

test('a tap that comes before the ways into the features waits for them', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  let come = () => {}
  // The function given to a Promise runs at once, so come is the real resolve before the route
  // below is set up.
  const held = new Promise<void>((resolve) => (come = resolve))
  // Holds back the part of the client whose file is named ways, not an answer of the backend.
  await page.route(/assets\/ways/, (route) => held.then(() => route.continue()))
  await startWithout('index_rights', phone)
  await page.getByRole('button', { name: '数据查询' }).tap()
  // The tap is kept, not lost: the tile opens after come() without a second one.
  await phone.waits()
  come()
  await expect(page).toHaveURL(/#\/data_map$/)
})

// The constant refusal stands further down in the file. That works because the body of a test runs
// after the whole module has been read.
test('a tile that has nothing for the role of its user says so', async ({ phone, district }) => {
  // What is told about something else is no answer to the tap.
  district.reply('/user/permission', refusal, 1)
  await phone.signIn('estate manager')
  await phone.notice(refusal.msg)
  await phone.tap('隐患整治')
  await phone.notice('该模块暂未开放')
})

test('only a clear 0 hides a tile, and a refusal says why', async ({ phone, district }) => {
  const msg = '登录已失效'
  // The answer succeeds but tells nothing about the tile, so 点位巡查 has to stay.
  district.reply('/fModule/showpcqx', { code: 200, rows: null })
  await phone.signIn('district leader')
  await phone.sees('点位巡查')
  // Without a count it stays refused, so the tap can't get through by asking again.
  district.reply('/user/permission', { code: 401, msg })
  await phone.tap('领导履职')
  await phone.notice(msg)
  // The user learns the reason of the refusal, not that the feature does not exist.
  await phone.doesNotSee('该模块暂未开放')
})

test('a refused menu can be asked for again', async ({ phone, district }) => {
  // Refused once, so that 重试 gets the real answer.
  district.reply('/fModule/showpcqx', { code: 500, msg: '系统维护中' }, 1)
  await phone.signIn('grid worker')
  await phone.notice('系统维护中')
  await phone.tap('重试')
  await phone.sees('水位预警')
})

test('whoever signs in next finds nothing of the user before', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('district leader')
  await phone.sees('领导履职')
  await phone.tap('消息')
  await phone.settles()
  // Held before the district leader comes back to the home screen, so that the request of that
  // visit is still open when the sign-in ends.
  const answer = district.hold('/user/permission')
  await phone.tap('主页')
  await phone.tap('消息')
  // Eight days are past the limit of seven, so the next visit to the home screen signs the user
  // out.
  await page.evaluate((time) => localStorage.setItem('newTime_1', time), daysAgo(8))
  await phone.tap('主页')
  await phone.sees('注册/登录')
  // The answer for the district leader comes while nobody is signed in. It must not be written
  // down for whoever comes next.
  answer()

  const { phone: number } = district.world.person('gas-station keeper')
  await phone.type('手机号', number)
  await phone.tap('下一步')
  // Looked at before the new sign-in is complete: what stood here now could only be from the user
  // before.
  expect(await phone.saved('yhuserInfo')).toBeNull()
  await phone.tap('Kelmor区')
  await phone.sees('请输入验证码')
  await page.keyboard.type(district.smsCode(number)!)
  await expect(page).toHaveURL(/#\/index$/)
  // Waits for the news, because the two checks below would also pass on a screen that is still
  // empty.
  await phone.sees(/小时前|分钟前/)
  await phone.doesNotSee('巡查排查')
  await phone.doesNotSee('区安委办')
  expect(JSON.parse((await phone.saved('yhuserInfo'))!).dwid).toBe(31)
})

test.describe('without a network', () => {
  // What opens without a network comes from the service worker, so it has to be allowed to
  // register here.
  test.use({ serviceWorkers: 'allow' })

  test('everything opens from the first visit on', async ({ phone }) => {
    await phone.signIn('grid worker')
    await phone.page.evaluate(() => navigator.serviceWorker.ready)
    // A worker can be ready without being in charge of this page. Going offline before it has a
    // controller would let the requests pass it by.
    await phone.page.waitForFunction(() => navigator.serviceWorker.controller)
    await phone.offline()
    await phone.tap('数据查询')
    await expect(phone.page).toHaveURL(/#\/data_map$/)
  })

  test('the page of a hotspot is kept for no part of the client', async ({ phone, district }) => {
    // Stands for the page that a hotspot sends in place of what was asked for: the answer
    // succeeds, but it is HTML where a script should be.
    const page = new Content({ type: 'text/html', body: '<!doctype html>' })
    // The names are read from the built client, so it has to be built before this test runs.
    const parts = readdirSync('dist/assets').filter((name) => name.startsWith('data_map'))
    const ends = parts.map((name) => district.reply(`/assets/${name}`, page))
    await phone.signIn('grid worker')
    const asked = () => parts.some((name) => district.sent(`/assets/${name}`).length)
    // Makes sure that the wrong page was really handed out; otherwise the rest would prove
    // nothing.
    await expect.poll(asked).toBe(true)
    // It gives up, and begins anew with the next start.
    const begun = () => phone.page.evaluate(() => navigator.serviceWorker.getRegistration())
    // Once the registration is gone, no half-filled store can answer for the client.
    await expect.poll(begun).toBeUndefined()
    // From here on the real files come again, and the reload lets the worker start from the
    // beginning.
    ends.forEach((end) => end())
    await phone.reload()
    await phone.page.evaluate(() => navigator.serviceWorker.ready)
    await phone.page.waitForFunction(() => navigator.serviceWorker.controller)
    await phone.offline()
    // A reload without a network needs the whole client from the store, not just what the open
    // page had loaded.
    await phone.reload()
    await phone.tap('数据查询')
    await expect(phone.page).toHaveURL(/#\/data_map$/)
  })

  test('equipment keepers reach their equipment before anything was written down', async ({
    phone,
    district,
  }) => {
    await phone.signIn('Dravik equipment keeper')
    await phone.page.evaluate(() => navigator.serviceWorker.ready)
    // A page loaded while the worker is active is under its control, so the reload takes the place
    // of waiting for a controller.
    await phone.reload()
    district.down()
    await phone.offline()
    // Takes away the base data that may have been written down by now. The tile has to open
    // without it.
    await startWithout('_doc/baseData.json', phone)
    await phone.tap('巡查排查')
    await expect(phone.page).toHaveURL(/#\/sbss$/)
  })

  test('equipment keepers have their rooms soon, also where the first answers get lost', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const rooms = '/partroInspection/selectEquipmentVague'
    const asked = () => district.sent(rooms).length
    // Fires the timers that fall due, then gives the answers to their requests time to arrive. One
    // long run would leave no room for an answer between two attempts.
    const pass = async (seconds: number) => {
      await page.clock.runFor(seconds * 1000)
      await phone.settles()
    }
    await page.clock.install()
    // The first two requests fail and the third succeeds.
    district.status(rooms, 502, 2)
    await phone.signIn('Dravik equipment keeper')
    await pass(5)
    // Nothing may be written down from a failed answer.
    expect(await phone.saved('_doc/sbss_list.json')).toBeNull()
    await pass(10)
    await pass(20)
    expect(await phone.saved('_doc/sbss_list.json')).toContain('list')
    // By second 35 three requests have gone out: two lost ones and the one that was kept.
    expect(asked()).toBe(3)
    // Up to second 625 the stored rooms are good enough. The fourth request comes by second 645,
    // so they are renewed about every ten minutes, not at the pace of the failed attempts.
    await pass(590)
    expect(asked()).toBe(3)
    await pass(20)
    expect(asked()).toBe(4)
  })

  test('equipment keepers start and go to their equipment', async ({ phone, district }) => {
    const { page } = phone
    await phone.signIn('Dravik equipment keeper')
    await page.evaluate(() => navigator.serviceWorker.ready)
    // Both documents have to be written down before the network goes; what is missing then can't
    // be fetched any more.
    await expect.poll(() => phone.saved('_doc/sbss_list.json')).toContain('list')
    expect(await phone.saved('_doc/baseData.json')).toContain('电梯')
    await phone.reload()
    district.down()
    await phone.offline()
    await phone.reload()
    await phone.sees('区安委办')
    // Without a network this tile gives a notice instead of a screen, while the patrols still
    // open.
    await phone.tap('宣传部署')
    await phone.notice('当前无网络，仅巡查排查可做')
    await phone.tap('巡查排查')
    await expect(page).toHaveURL(/#\/sbss$/)
  })
})

test('a tile that needs no unit waits for none, and no role is not that of the district', async ({
  phone,
  district,
}) => {
  await phone.signIn('street section worker')
  await phone.page.goto('/settings.json')
  // Stays open until the end, so what opens before answer() has not waited for the unit.
  const answer = district.hold('/monitoringPlan/isRight')
  await phone.open('/index', { saved: { index_rights: '' }, launch: { index_rank: '' } })
  await phone.tap('巡查排查')
  // The short limit makes a tile that does wait fail soon.
  await expect(phone.page).toHaveURL('#/xcpc_type_list', { timeout: 5000 })
  await phone.sees('区领导检查')
  await phone.back()
  // The answer succeeds but names no role. The tile then has to give its notice and not open what
  // the district would see.
  district.reply('/taskAssign/isPostOrGet', { code: 200, rows: '' })
  await phone.tap('隐患整治')
  await phone.notice('该模块暂未开放')
  await phone.tap('监督检查计划')
  // This tile does need the unit, so the tap waits and goes on to /tongji_2 once the answer is
  // there.
  await phone.waits()
  answer()
  await expect(phone.page).toHaveURL('#/tongji_2')
})

/**
 * Both constants are shared by the tests around here; the refusal is also used further up.
 */
const street = '/partroInspection/isQLXStreet'
const refusal = { code: 500, msg: '系统维护中' }

test('whoever belongs to Quellis keeps what its users have, though nobody tells it any more', async ({
  phone,
  district,
}) => {
  await phone.signIn('special-street worker')
  await phone.sees('管理架构')
  // Refused from now on, with no limit, so the new start can't learn the street from anybody.
  district.reply(street, refusal)
  // Gives back another phone, and the test goes on with that one.
  const later = await phone.restart()
  await later.open('/index')
  // Lets the refusals come in first; a tile that they took away would otherwise still be seen.
  await later.settles()
  await later.sees('管理架构')
  await later.tap('目标考核')
  await expect(later.page).toHaveURL(/#\/tjlb$/)
  await later.back()
  await later.tap('我')
  await later.sees('切换身份/退出')
})

test('what nobody has told before a tile is tapped is asked for once more', async ({
  phone,
  district,
}) => {
  // The start of the client asks about the street as well.
  district.reply(street, refusal, 2)
  // The sign-in uses up this one refusal, so the next request, caused by the tap, is answered.
  district.reply('/user/permission', refusal, 1)
  await phone.signIn('special-street worker')
  await phone.tap('辖企档案')
  await phone.sees('单体楼')
  await phone.sees('建筑物')
  await phone.back()
  // Somebody has told: no tap asks any more.
  await phone.settles()
  // Counted after the requests of the way back have ended, so that they are not blamed on the tap.
  const asked = district.sent('/user/permission').length
  await phone.tap('目标考核')
  await expect(phone.page).toHaveURL(/#\/tjlb$/)
  // The same number as before: the tile used what was already known.
  expect(district.sent('/user/permission')).toHaveLength(asked)
})

test('the duties of leaders in Quellis have the names that count there', async ({
  phone,
  district,
}) => {
  // The start of the client asks about the street as well.
  district.reply(street, refusal, 2)
  await phone.signIn('special-street worker')
  // The two refusals are used up by now, so this tap gets the real answer about the street, and
  // the name 紧急处置 depends on it.
  await phone.tap('领导履职')
  await phone.sees('紧急处置')
})

test('the patrols of whoever was refused the first time have their categories', async ({
  phone,
  district,
}) => {
  district.reply('/user/permission', refusal, 1)
  await phone.signIn('grid worker')
  // The first request was refused at the sign-in. Holding the next one shows that the tap asks
  // again and waits, rather than opening the list without its categories.
  const answer = district.hold('/user/permission')
  await phone.tap('巡查排查')
  await phone.waits()
  answer()
  await phone.sees('森林防火')
})
