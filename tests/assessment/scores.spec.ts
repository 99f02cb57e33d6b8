// Target assessment: how units score, and what lies behind each deduction.
import { deductionsIn } from '../../district/assessment/deductions'
import { day } from '../../district/world/clock'
import { expect, test } from '../fixtures'

/**
 * Day 0 of a month is the last day of the month before. In January 2025 this gives 31 December
 * 2024, so year and month move back together. One is added because getMonth counts from 0.
 */
const lastMonth = new Date(new Date().getFullYear(), new Date().getMonth(), 0)
const [year, month] = [lastMonth.getFullYear(), lastMonth.getMonth() + 1]

test('a score leads down to the patrols that it was counted from', async ({ phone, district }) => {
  await phone.signIn('district leader')
  await phone.tap('目标考核')
  await phone.tap(/^20\d\d$/)
  await phone.choose('月')
  await phone.tap('上一期')
  await phone.tap('部门')
  await phone.sees('应急管理局')
  await phone.tap('街道')
  // The anchored pattern takes the ranking row, a single-digit place followed by the name, and not
  // other text that mentions the street.
  await phone.tap(/^\d 柳岸街道$/)
  await phone.sees('柳岸街道评分结果')
  await phone.page.getByRole('button', { name: '评分规则' }).first().tap()
  await phone.sees('每项扣0.5分')
  await phone.choose('确定')

  // Who patrolled too little, and what they did.
  const asked = () => district.sent('/performancereport/selectDwNumDec').length
  // Counted once the deductions are on screen. Coming back from the details must show them again
  // without another request, so the number has to stay the same.
  const before = asked()
  await phone.tap(new RegExp(`柳岸街道：${month}月.*次数不足`))
  await phone.sees(`${month}月柳岸街道巡查排查扣分明细`)
  await phone.tap('柳岸街道 陈晓燕')
  await phone.settles()
  await phone.back()
  await phone.sees('扣分明细')
  await phone.back()
  await phone.sees('柳岸街道评分结果')
  expect(asked()).toBe(before)
  await phone.back()
  // The ranking is as it was left.
  await phone.sees('扣分▲')
  await phone.sees(`.${String(month).padStart(2, '0')}`)
  // Opening the ranking, choosing months, stepping back a period, and switching to departments and
  // then to streets account for five requests. The way back from the score must not add a sixth.
  expect(district.sent('/performancereport/selectNumList')).toHaveLength(5)
})

test('a score opens also where the backend refused at first to tell who looks at it', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  // Only the first question about the user is refused, so the tap on a street has to work after
  // that failure.
  district.reply('/performancereport/selectUserType', { code: 500, msg: '系统忙' }, 1)
  await phone.open('/mbkh-pfjg?timeType=4')
  await phone.notice('系统忙')
  await phone.tap(/^\d 柳岸街道$/)
  await phone.sees('柳岸街道评分结果')
})

test('nothing lies behind the score of a unit that lost no point', async ({ phone, district }) => {
  const rows = [
    { id: 11, name: '柳岸街道', getNum: '100.0', num: '0.0' },
    { id: 12, name: 'Quellis街道', getNum: '99.5', num: '0.5' },
  ]
  district.reply('/performancereport/selectNumList', { code: 200, rows })
  await phone.signIn('district leader')
  await phone.open('/mbkh-pfjg?timeType=4')
  // Checked first because it waits for the list to be drawn; a count of 0 for the other unit would
  // also hold on a page still empty.
  await expect(phone.page.getByRole('button', { name: 'Quellis街道' })).toBeVisible()
  await expect(phone.page.getByRole('button', { name: '柳岸街道' })).toHaveCount(0)
})

// The two rankings lead down through different rows: the first names a person within the
// community, the second the community alone.
for (const [ranking, within] of [
  ['巡查排查数', '桥头社区 彭慧'],
  ['隐患发现率', '桥头社区'],
] as const)
  test(`the last place by ${ranking} leads down to patrols`, async ({ phone, district }) => {
    // The expected deduction is worked out from the same world and month that the page shows. The
    // unit in last place therefore comes from the data, and its id goes into the address.
    const lost = deductionsIn(district.world, year, month)
    const { dwid, content } = lost.find((one) => one.content.endsWith(`${ranking}排名末位`))!
    await phone.signIn('district leader')
    await phone.open(`/mbkh-pfxq?timeType=1&dateTime_time=${year}/${month}/1&dwId=${dwid}`)
    await phone.tap(new RegExp(content))
    await phone.tap('柳岸街道')
    await phone.sees(`${month}月柳岸街道${ranking}`)
    await phone.tap(within)
    await expect(phone.page).toHaveURL(/mbkh_yhslist|community_list_pfjg/)
    await phone.settles()
    // Restricted to visible buttons, since the first one in the markup need not be on screen.
    await phone.page.locator('main button').filter({ visible: true }).first().tap()
    await expect(phone.page).toHaveURL(/hard_detail|ptlook/)
    await phone.back()
    await phone.back()
    await phone.sees(`${month}月柳岸街道${ranking}`)
  })

test('a hazard that was rectified costs nothing any more', async ({ phone, district }) => {
  const { world } = district
  // An overdue hazard of unit 111 that is still open. A missing deadline compares as false and is
  // passed over. The object found is the world's own, so setting rectified on it later changes
  // what the district answers.
  const late = world.hazards.find(
    ({ unit, deadline, rectified }) => unit === 111 && deadline! < day(0) && !rectified,
  )!
  const { name } = world.inspections.find(({ id }) => id === late.inspection)!
  await phone.signIn('district leader')
  await phone.open('/mbkh-pfxq?timeType=4&dwId=111')
  await phone.tap(new RegExp(name))
  await phone.sees('本次检查项')
  await phone.sees(late.text)
  // After a reload both the inspection and the score it was opened from have to be there again.
  await phone.reload()
  await phone.sees('本次检查项')
  await phone.sees('评分结果')
  // Set before going back, so that the score must be asked for anew to lose this deduction.
  late.rectified = `${day(0)} 08:00:00`
  await phone.back()
  await phone.doesNotSee(name)
})

test('the street that ranks itself sees the points of each class', async ({ phone, district }) => {
  await phone.signIn('Sunmere worker')
  await phone.tap('目标考核')
  await phone.tap(/^\d 石门社区$/)
  await phone.sees('石门社区评分结果')
  // Reads the latest request at each call, so the same helper serves before and after the period
  // changes.
  const asked = () => district.sent('/performancereport/selectDwNumDec2').at(-1)!.query
  await phone.tap(/^巡查排查/)
  await phone.doesNotSee('计划有')
  await phone.sees('隐患逾期')
  expect(asked()).toMatchObject({ type: '2', dwId: '131' })
  // Another period begins with all classes.
  await phone.tap('上一期')
  // Waiting for a deduction of another class shows that the new period has arrived before its
  // query is read. No type in the query means all classes.
  await phone.sees('计划有')
  expect(asked()).not.toHaveProperty('type')
})

test('a late answer does not take away what is shown by now', async ({ phone, district }) => {
  let answer = () => {}
  // The executor runs at once, so answer already holds the real resolver when the reply is set up.
  // The request then stays open until the test calls it.
  const late = new Promise<object>((resolve) => (answer = () => resolve({ code: 0, rows: [] })))
  // Only the first request is held back; the one for 柳岸应急办 is answered normally and overtakes it.
  district.reply('/performancereport/selectPoint', () => late, 1)
  await phone.signIn('district leader')
  await phone.open(`/mbkh-pfxq?timeType=1&dateTime_time=${year}/${month}/1&dwId=11`)
  await phone.tap(/柳岸街道：.*次数不足/)
  await phone.waits()
  await phone.back()
  await phone.tap(/柳岸应急办：.*次数不足/)
  await phone.sees('0.2')
  // The held answer has no rows. Released while the second unit's 0.2 is on screen, it would empty
  // the list if the page took it for current; settling gives it time to arrive before the last
  // check.
  answer()
  await phone.settles()
  await phone.sees('0.2')
})
