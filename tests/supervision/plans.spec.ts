// Inspection plans: carried out, looked up, searched for and changed.
import type { Page } from '@playwright/test'
import type { District, Sent } from '../../district/server'
import { plannedObject, type Plan } from '../../district/world/plans'
import { isDone, plansOf } from '../../district/world/planWork'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { finishPatrol, pin, standBefore } from '../street'

/**
 * Taken once for the whole file, so the plans picked from the world and the pages that are opened
 * speak of the same period. getMonth counts from 0, hence the 1 added for the month.
 */
const year = new Date().getFullYear()
const month = new Date().getMonth() + 1

/** The hub of a unit, as the figures of its plans open it. */
const openHub = (phone: Phone, jd: number, active = 0) =>
  phone.open('/jdjc_wd', {
    launch: { jdjc_table_active: { active, jd }, time: { timeType: 1, years: year } },
  })

/**
 * Part of the text is enough for a match, so several plans of one object match together. Tests
 * that need a single row stop the other plans first or take the first row.
 */
const row = (page: Page, name: string) =>
  page.getByRole('tabpanel').getByRole('listitem').filter({ hasText: name })

/**
 * A plan refers to its object by id, and the name comes from the archives. Read it before a test
 * changes the plan, as the old name can't be found through the plan afterwards.
 */
const nameOf = ({ world }: District, plan: Plan) => plannedObject(world.archives, plan).name

/** The first plan of a unit that is still to be carried out this month. */
const duePlan = ({ world }: District, unit: number) =>
  plansOf(world, { unit, kind: 1, year, month }).find((plan) => plan.archive && !isDone(plan))!

test('a department carries out its plan, and the month shows the record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('department inspector')
  const plan = duePlan(district, 21)
  const name = nameOf(district, plan)
  // An object can stand in several plans. Stopping the others leaves one row of that name to look
  // at, and one plan that the patrol can fulfil.
  for (const other of district.world.plans)
    if (other !== plan && other.archive === plan.archive) other.stopped = true
  // The plan was looked up among those of kind 1 and is moved to kind 2, so it stands under
  // 一般检查计划. This has to happen before the app loads the plans.
  plan.kind = 2
  await phone.tap('监督检查计划')
  await phone.tap('查看计划')
  await phone.tap('一般检查计划')
  await expect(row(page, name).getByLabel('未完成')).toBeVisible()
  await row(page, name).getByRole('button', { name: '开始巡查' }).tap()

  const inspection = await finishPatrol(phone, district)
  expect(inspection).toMatchObject({ object: plan.archive, kind: 'zdqy' })
  await expect(page).toHaveURL('#/jdjc_wd')
  // The row must be there before its mark is counted: on a list that is still empty, a count of 0
  // would pass as well.
  await expect(row(page, name)).toBeVisible()
  await expect(row(page, name).getByLabel('未完成')).toHaveCount(0)
  await row(page, name).getByText(name).tap()
  // The record is listed by its month and the person who made it; tapping the name below it leads
  // on to the inspection itself.
  await phone.tap(/^\d+月 王海涛/)
  await phone.tap(name)
  await expect(page).toHaveURL('#/hard_detail')
  await phone.sees('未发现隐患')

  // Without its record the plan is open again, on the hub too.
  await phone.tap('删除')
  await phone.choose('确定')
  await expect(page).toHaveURL('#/luoshi_list')
  // The way back goes over the page of the plan to the hub, and the mark has to be there again
  // although the hub was loaded while the plan was done.
  await phone.back()
  await phone.sees('计划对象')
  await phone.back()
  await expect(row(page, name).getByLabel('未完成')).toBeVisible()
})

test('the reports of a month stay while its records load anew', async ({ phone, district }) => {
  const records = '/Xx/selectThreeYearnLuoShiList1'
  const gl = [{ ptId: 57, infoId: 3, type: '巡查排查' }]
  const answer = { ls: [{ content: '已更换灭火器' }], gl }
  // Computed for each request: the first page brings one report and one record, and further pages
  // are empty, which ends the list.
  district.reply(records, ({ query }: Sent) => (query.page === '1' ? answer : { ls: [], gl: [] }))
  await phone.signIn('department inspector')
  await phone.open('/luoshi_list', { launch: { luoshi_params: { id: 5, month: 3 } } })
  await phone.sees('已更换灭火器')
  await phone.tap('巡查排查')
  await expect(phone.page).toHaveURL(/hard_detail$/)
  // Whoever comes back from further on may have patrolled there.
  await phone.open('/terms')
  await phone.sees('隐私政策')
  // Held before going back, so that the reload of the records stays unfinished while the screen is
  // looked at.
  const release = district.hold(records)
  // Two steps at once, past the inspection and straight to the list, because a single step would
  // stop at the inspection.
  await phone.page.evaluate(() => history.go(-2))
  // Both have to be on the screen together: the sign of loading for the records, and the report
  // from the time before. The release comes after that, so fresh data can't be what is seen.
  await phone.sees('正在加载')
  await phone.sees('已更换灭火器')
  release()
})

test('a random check looks at what is chosen on the map, and counts for this month', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = await standBefore(phone, district)
  // With its own plans stopped, the shop is no longer due by itself, and the patrol is left to
  // count for the random check.
  for (const plan of district.world.plans) if (plan.archive === shop.id) plan.stopped = true
  await phone.signIn('grid worker')
  await openHub(phone, 111, 2)
  // The month follows the name directly, so in January the text 桥头社区1月 does not match a row of
  // November, which reads 桥头社区11月.
  const check = row(page, `桥头社区${month}月`)
  await check.getByRole('button', { name: '开始巡查' }).tap()
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await finishPatrol(phone, district)
  await expect(page).toHaveURL('#/jdjc_wd')
  await check.getByText('桥头社区').tap()
  await phone.tap(`[九小门店]${shop.name}`)
  await phone.sees('未发现隐患')
})

test('only its own unit carries out a plan', async ({ phone, district }) => {
  await phone.signIn('street worker')
  // The row names the object and then the unit that planned it. The street, unit 11, can see this
  // plan of unit 111 but must not carry it out.
  const other = `${nameOf(district, duePlan(district, 111))}桥头社区`
  await openHub(phone, 11)
  await row(phone.page, other).first().getByRole('button', { name: '开始巡查' }).tap()
  await phone.sees('该被检查对象不属于您的工作计划')
  // The refusal has to come before anything is fetched for a patrol, so the request for the
  // object's archives must not have been sent.
  expect(district.sent('/enterprise/getArchivesByPlanDetailId')).toEqual([])
})

test('the district looks at the plans of everybody: each figure opens as many', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  // Set before signing in, as the list of departments further down is looked up by this name.
  world.unit(21)!.jc = '区应急局'
  await phone.signIn('district leader')
  // Last year is over in all its months, so a plan of that year that is not done is late and bears
  // the mark 逾期未落实.
  const time = { timeType: 1, years: year - 1 }
  await phone.open('/jdjc_table', { launch: { jdjc_title: '云栖区', time } })
  const rows = page.getByRole('tabpanel').getByRole('listitem')

  // Chosen from the world in the same way as the figure: unit 11, kind 2, last year. The number on
  // the button, the rows behind it and the marks of lateness are all compared with this list.
  const plans = plansOf(world, { unit: 11, kind: 2, year: year - 1 })
  await phone.tap(`柳岸街道 一般检查计划 ${plans.length}`)
  await phone.sees('柳岸街道监督检查计划')
  await expect(rows).toHaveCount(plans.length)
  const late = plans.filter((plan) => !isDone(plan))
  await expect(page.getByLabel('逾期未落实')).toHaveCount(late.length)
  // Makes sure that there is something late. With none, the count above would agree as 0 with 0,
  // and the next step would have no plan to tap.
  expect(late.length).toBeGreaterThan(0)
  await row(page, nameOf(district, late[0]!)).getByText(nameOf(district, late[0]!)).tap()
  await phone.sees('计划对象')
  await expect(page.getByLabel('逾期未落实')).toBeVisible()
  await phone.back()
  // After the way back as many rows as before have to stand there, not just the first page of
  // them.
  await expect(rows).toHaveCount(plans.length)
  await phone.back()

  await phone.sees('云栖区监督检查计划')
  await phone.tap('部门')
  await phone.tap(/^区应急局 重点检查计划/)
  // Waits for rows to arrive, so the 0 in the next line speaks of plans that are shown and not of
  // an empty page.
  await expect(rows).not.toHaveCount(0)
  await expect(page.getByLabel('逾期未落实')).toHaveCount(0)
})

test('a unit whose figures are not known stands among the others, one without plans does not', async ({
  phone,
  district,
}) => {
  const unit = (mapMc: string, figures: object) => ({
    mapId: 11,
    mapMc,
    mapZd: figures,
    mapYb: {},
    mapSj: null,
  })
  // The difference lies in the fields: total and num that are null mean figures nobody knows, and
  // that unit stays in the list; an object without them means no plans, and that unit is left out.
  const rows = [unit('柳岸街道', { total: null, num: null }), unit('沙洲街道', {})]
  district.reply('/monitoringPlan/planStatistics1', { code: 200, rows })
  await phone.signIn('district leader')
  await phone.tap('监督检查计划')
  await phone.sees('柳岸街道')
  await phone.doesNotSee('沙洲街道')
})

test('a plan gets another object, or is stopped, for a reason that is on record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const amending = '/monitoringPlan/upAmendantrecord'
  await phone.signIn('department inspector')
  const plan = duePlan(district, 21)
  const name = nameOf(district, plan)
  await phone.open('/jdjc_xgjh')
  await phone.tap('重点检查计划')
  const item = (name: string) => page.getByRole('listitem').filter({ hasText: name }).first()

  await item(name).getByRole('button', { name: '修改' }).tap()
  // A space alone is no name, so the button must stay disabled.
  await phone.type('修改检查对象', ' ')
  await expect(page.getByRole('button', { name: '保存' })).toBeDisabled()
  // The space at the end is meant: the plan is expected below with 江边茶楼 alone, so the name has to
  // be trimmed before it is stored.
  await phone.type('修改检查对象', '江边茶楼 ')
  await phone.tap('保存')
  // Refuses until undo is called. The refusal must keep the dialog open with its reason, since the
  // next attempt is made from there without typing it again.
  const undo = district.reply(amending, { code: 500, msg: '计划正在审核' })
  await phone.type('修改原因', '原单位已搬离')
  await phone.tap('确定')
  await phone.notice('计划正在审核')
  // The reason is still there.
  await phone.sees('原单位已搬离')
  undo()
  // It arrives, but the answer gets lost: another try doesn't change the plan again.
  await phone.losesAnswer(amending)
  await phone.tap('确定')
  await expect(item('江边茶楼')).toContainText('已修改')
  const changes = [{ reason: '原单位已搬离' }]
  // The list of changes must have exactly this one entry, so the change that arrived without an
  // answer was not made twice. The new object was typed in, which leaves the plan without an
  // archive.
  expect(plan).toMatchObject({ name: '江边茶楼', archive: undefined, changes })

  await item('江边茶楼').getByRole('button', { name: '终止' }).tap()
  await phone.type('终止原因', '已停业')
  await phone.tap('确定')
  await expect(item('江边茶楼')).toContainText('已停止')
  expect(plan.stopped).toBe(true)

  // Another one is stopped too, though the answer gets lost.
  const other = duePlan(district, 21)
  const answer = () => {
    // Its object may stand in further plans, which look the same.
    for (const one of district.world.plans) if (one.archive === other.archive) one.stopped = true
    return null
  }
  // The one request is answered by this function, which stops the plans in the world without a
  // proper answer. The app has to see from the plans themselves that the stop went through.
  district.reply(amending, answer, 1)
  await item(nameOf(district, other)).getByRole('button', { name: '终止' }).tap()
  await phone.type('终止原因', '已停业')
  await phone.tap('确定')
  await expect(item(nameOf(district, other))).toContainText('已停止')

  await phone.back()
  await phone.tap('查看修改记录')
  await phone.tap('江边茶楼')
  await phone.sees('原单位已搬离')
  await phone.sees('已停业')
})

test('a search covers the own unit, also where that was refused at first', async ({
  phone,
  district,
}) => {
  await phone.signIn('street worker')
  // The unit is refused once as the page opens. Searching without having chosen anything must
  // still be limited to the user's own unit, so it has to be asked for again.
  district.reply('/nineStore/selectStreetAndBumen', { code: 500, msg: '系统忙' }, 1)
  await phone.open('/jdjc_search')
  await phone.notice('系统忙')
  await phone.tap('确定')
  await phone.sees('柳岸街道监督检查计划')
  // Where no request was sent, the default lets the next line fail as a plain comparison instead
  // of breaking off while unpacking.
  const [{ query } = {}] = district.sent('/SupervisionExamine/selectGetPlan')
  expect(query).toMatchObject({ dwId: '11' })
  await phone.back()
  await phone.tap('科室')
  await phone.sees('桥头社区')
})

test('a search finds what is late, and keeps what it was told', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('street worker')
  const path = '/SupervisionExamine/selectGetDwKs'
  // The sections fail once on opening; the tap on 科室 has to load them, or there would be nothing
  // to choose.
  district.status(path, 500, 1)
  await phone.open('/jdjc_search')
  await phone.notice('服务器出错了')
  await phone.tap('科室')
  await phone.tap('桥头社区')
  await phone.tap('完成状态')
  await phone.tap('未完成')
  await page.getByRole('button', { name: /^起始日期/ }).tap()
  await phone.tap(String(year - 1))
  await phone.tap('确认')
  await phone.tap('确定')

  // A plan of last year that is not done, chosen by what was entered in the search: section 111,
  // not finished, beginning last year.
  const late = plansOf(district.world, { unit: 111, kind: 1, year: year - 1 }).find(
    (plan) => !isDone(plan),
  )!
  const found = page.getByRole('listitem').filter({ hasText: nameOf(district, late) })
  await found.first().getByRole('button').first().tap()
  await phone.sees('计划对象')
  await expect(page.getByLabel('逾期未落实')).toBeVisible()
  await phone.back()
  // The locator is evaluated anew here, so this asks whether the results are there again after the
  // visit to the plan.
  await expect(found.first()).toBeVisible()
  await phone.back()
  await phone.sees('桥头社区')
  // The start date is still in the form: if this year were 2025, the text looked for would be
  // 2024-. The section is checked in the line before.
  await phone.sees(`${year - 1}-`)
})

test('the plans of a department bear its name, whatever was looked at in between', async ({
  phone,
}) => {
  const { page } = phone
  const heading = page.getByRole('heading', { level: 1 })
  await phone.signIn('section inspector')
  await phone.tap('监督检查计划')
  await phone.tap('查看计划')
  await phone.tap('随机抽查计划')
  await phone.tap('搜索')
  await phone.tap('检查类别')
  await phone.tap('随机检查计划')
  await phone.tap('确定')
  await phone.tap('监管一科')
  await expect(heading).toHaveText('监管一科监督检查计划')
  // One step back for each entry, in this order: results, search form, hub. The address is awaited
  // each time, so no step is taken before the one before it has finished.
  for (const before of ['jdjc_search_result', 'jdjc_search', 'jdjc_wd']) {
    await phone.back()
    await expect(page).toHaveURL(`#/${before}`)
  }
  await row(page, '应急管理局').first().getByText('应急管理局').tap()
  await expect(page).toHaveURL('#/jdjc_list')
  // 监管一科 was the last unit whose plans were shown. A name kept from that visit would stand here in
  // place of the department's own.
  await expect(heading).toHaveText('应急管理局监督检查计划')
})
