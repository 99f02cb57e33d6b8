// The three-year action: what is to be done, what was done for it, and how far the units are.
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { finishPatrol, openMap, pin, standBefore } from '../street'
import { openWork } from '../work'

/**
 * Both tasks must exist for unit 11. The first gets the patrol, and the second is the one that
 * must stay without.
 */
const passage = '开展消防通道专项整治'
const cycles = '电动自行车停放充电整治'

const card = ({ page }: Phone, name: string) =>
  page.locator('main li').getByRole('button').filter({ hasText: name })

/** How many tasks are in a state; a tap lists them. */
const tile = ({ page }: Phone, state: string) =>
  page.getByRole('button', { name: new RegExp(`^${state} \\d+项$`) })

test('a patrol that starts from a task counts for it, and for no other one', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const shop = await standBefore(phone, district)
  const tasks = world.threeYearTasks.filter(({ unit }) => unit === 11)
  const task = tasks.find(({ name }) => name === passage)!
  const other = tasks.find(({ name }) => name === cycles)!
  // Emptied so that the count at the end can be compared with 0, whatever the world held for this
  // task.
  Object.assign(other, { filings: [], records: [] })

  await phone.signIn('street worker')
  await phone.tap('三年行动')
  await phone.tap('柳岸街道')
  await phone.sees('总任务：11项')
  // A side trip to another page: the list of the street must come back with its total of 11.
  await phone.open('/terms')
  await phone.sees('隐私政策')
  await phone.back()
  await phone.sees('总任务：11项')
  // The tile is remembered before the patrol, to be compared once the task has been done; the
  // figure itself depends on the world.
  const done = await tile(phone, '已落实').innerText()
  await card(phone, passage).tap()
  await phone.sees('未落实(0)')
  await phone.tap('临时巡查')
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  const inspection = await finishPatrol(phone, district)

  await expect(page).toHaveURL('#/snxd_detail')
  await phone.sees('已落实(1)')
  // The whole array is compared, so the patrol must have been filed under this task, and just
  // once.
  expect(task.records).toEqual([inspection.id])
  await phone.tap('落实状态')
  await card(phone, shop.name).tap()
  await phone.sees('未发现隐患')
  // Three steps lead up: from the patrol to the records, from there to the task, and then to the
  // list, where the new state must show without a reload.
  await phone.back()
  await phone.back()
  await phone.back()
  await expect(card(phone, passage)).toContainText('已落实')
  await expect(tile(phone, '已落实')).not.toHaveText(done)

  // A patrol for the next task is given up on the map, together with the client.
  await card(phone, cycles).tap()
  await phone.tap('临时巡查')
  await pin(page, shop.name).waitFor()
  // Leaving for the home screen ends the visit that began at the second task. The same shop is
  // then patrolled from the map, and the link to the task must not survive.
  await phone.open('/index')
  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await finishPatrol(phone, district)
  // The first task keeps its 1 and gains nothing from the second patrol, and the abandoned task
  // stays at 0.
  expect([task.records.length, other.records.length]).toEqual([1, 0])
})

test('publicity for a task is among its records; without it the task is open again', async ({
  phone,
  district,
}) => {
  const { world } = district
  // Takes the first task of unit 21, which has to be the one whose card is opened below, as its
  // records are counted after saving.
  const task = world.threeYearTasks.find(({ unit }) => unit === 21)!
  await phone.signIn('department inspector')
  await phone.tap('三年行动')
  await card(phone, passage).tap()
  await phone.tap('宣传部署')
  await expect(phone.page.getByRole('dialog')).not.toContainText('信息报送')
  await phone.choose('安全培训')
  await phone.pick('相机', 'shop.jpg')
  await phone.type(/描述内容/, '讲解疏散通道')
  await phone.tap('确认')
  await phone.sees('已落实(1)')
  expect(task.records).toHaveLength(1)

  await phone.tap('落实状态')
  await card(phone, '讲解疏散通道').tap()
  await phone.tap('删除')
  await phone.tap('确定')
  await phone.sees('暂无数据')
  // The deletion must reach the page of the task as well, which showed 1 before and has to count 0
  // again.
  await phone.back()
  await phone.sees('未落实(0)')
})

test('a work item leads to its task; the way back passes the tasks of its unit and the table', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('street worker')
  await openWork(phone, `三年行动：${passage}`)
  await phone.sees('未落实(0)')
  await phone.back()
  await phone.sees('总任务：11项')
  // Both taps fall into the time when no list arrives, so two choices are open at once. After the
  // release the rows must belong to the second one.
  const release = district.hold('/ThreeYearsController/selectWorkableUnitId')
  await tile(phone, '已超期').tap()
  await tile(phone, '已落实').tap()
  release()
  const rows = page.locator('main li button:has(time)')
  // The tile has its state on the first line and its count on the second: "已落实\n3项" gives "3项",
  // and parseInt reads the 3 and stops at the sign behind it.
  await expect(rows).toHaveCount(
    parseInt((await tile(phone, '已落实').innerText()).split('\n')[1]!),
  )
  for (const row of await rows.allInnerTexts()) expect(row).toContain('落实\n[')
  await phone.back()
  await phone.sees('完成率')
  // Back at the table no unit is chosen any more, so its saved id has to be gone.
  expect(await phone.saved('snxd_dwid')).toBeNull()
})

test('figures of the whole district that come late stand above no list of a street', async ({
  phone,
  district,
}) => {
  const list = '/ThreeYearsController/selectWorkableUnitId'
  const rows = { mapOne: { jc: '云栖区', counts: 99 }, mapList: [] }
  let answer = () => {}
  const late = new Promise<void>((resolve) => (answer = resolve))
  // The first request for the list is held and later answered with a total of 99, while later
  // requests get the street's own tasks. If the late figures were taken, 99 would replace the 11
  // that is checked before and after.
  district.reply(list, () => late.then(() => ({ code: 200, rows, total: 99 })), 1)
  await phone.signIn('street worker')
  await openWork(phone, `三年行动：${passage}`)
  await phone.sees('未落实(0)')
  await phone.back()
  await phone.sees('总任务：11项')
  answer()
  // The late answer needs time to be handled; without the pause the check below could pass too
  // early.
  await phone.settles()
  await phone.sees('总任务：11项')
})

test('tasks of one state are still chosen when a late save has changed the list', async ({
  phone,
  district,
}) => {
  await phone.signIn('department inspector')
  await phone.tap('三年行动')
  await tile(phone, '未落实').tap()
  await card(phone, passage).tap()
  await phone.tap('宣传部署')
  await phone.choose('安全培训')
  await phone.pick('相机', 'shop.jpg')
  await phone.type(/描述内容/, '讲解疏散通道')
  await phone.settles()
  const saving = '/partroInspection/deloymentSave'
  const release = district.hold(saving)
  await phone.tap('确认')
  // The page may be left once the second request to this path is on its way. Going back sooner
  // could leave before the save was sent, and there would be nothing to arrive late.
  await expect.poll(() => district.sent(saving).length).toBe(2)
  await phone.back()
  // The save is still held, so the task counts 0 here and turns to 1 after the release, while its
  // page is already on screen.
  await phone.sees('未落实(0)')
  release()
  await phone.sees('已落实(1)')
  await phone.back()
  // The list was narrowed to 未落实, where the task no longer belongs. It must drop out while the
  // choice itself stays pressed.
  await expect(card(phone, passage)).toHaveCount(0)
  await expect(tile(phone, '未落实')).toHaveAttribute('aria-pressed', 'true')
})

test('a search tells everything that was chosen, and keeps it behind what it found', async ({
  phone,
  district,
}) => {
  // Taken from the clock, so that the year to choose is the current one whenever the test runs.
  const year = new Date().getFullYear()
  await phone.signIn('district leader')
  await phone.tap('三年行动')
  await phone.tap('街道')
  await phone.tap('搜索')
  await phone.tap('单位')
  await phone.tap('柳岸街道')
  await phone.tap('任务类别')
  await phone.tap('自增任务')
  // The category is chosen and then taken back, so the query must carry an empty typeId and not
  // the one chosen first.
  await phone.tap('任务类别')
  await phone.tap('不限')
  await phone.tap('任务年份')
  await phone.tap(`${year}`)
  await phone.tap('完成状态')
  await phone.tap('未落实')
  await phone.type('关键字', '消防通道')
  await phone.tap('确定')
  await phone.sees('柳岸街道')
  await expect(card(phone, passage)).toHaveCount(1)
  // The spreads merely group the fields on two lines. What was left open must go out as empty
  // text, and 未落实 as state '2'; further fields in the query would not fail the test.
  expect(district.sent('/ThreeYearsController/selectWorkableUnitId').at(-1)!.query).toMatchObject({
    ...{ dwId: '11', typeId: '', addTime: `${year}`, state: '2', name: '消防通道' },
    ...{ beginTime: '', endTime: '', page: '1', rows: '10' },
  })
  // The form still holds its choices behind the result, so a new keyword is enough to search
  // again, this time with nothing found.
  await phone.back()
  await phone.sees('未落实')
  await phone.type('关键字', '没有这样的任务')
  await phone.tap('确定')
  await phone.sees('暂无数据')
})

test('a street searches in its own unit, also where that was refused before', async ({
  phone,
  district,
}) => {
  const units = '/ThreeYearsController/selectNextUnit'
  district.reply(units, { code: 200, rows: [{ id: 11, mc: '柳岸街道' }] })
  // Set last and for one request, this refusal comes first; after it the answer above applies. The
  // unit is therefore unknown when the search opens and has to be asked for again.
  district.reply(units, { code: 500, msg: '系统维护中' }, 1)
  await phone.signIn('street worker')
  await phone.tap('三年行动')
  await phone.sees('完成率')
  await phone.tap('搜索')
  await phone.notice('系统维护中')
  await phone.tap('确定')
  await expect(card(phone, passage)).toHaveCount(1)
  const asked = district.sent('/ThreeYearsController/selectWorkableUnitId').at(-1)!.query
  // Without the second attempt the search would go out with no unit; the id 11 from the answer
  // arrives as text.
  expect(asked.dwId).toBe('11')
})

test('nothing can be started for a task that did not load', async ({ phone, district }) => {
  const task = district.world.threeYearTasks.find(({ unit }) => unit === 11)!
  await phone.signIn('street worker')
  // The null stands for one request, so the page first opens without a task and the retry below
  // gets the real one.
  district.reply('/ThreeYearsController/selectForDetailsById', { code: 200, rows: null }, 1)
  await phone.open('/snxd_detail', { saved: { liebiaoid: task.id, isPfjg: 'Y' } })
  await phone.sees('评分结果')
  // The rest of the page is already visible at this point, so the button is known to be disabled
  // and not merely still to come.
  await expect(phone.page.getByRole('button', { name: '临时巡查' })).toBeDisabled()
  await phone.tap(/重试$/)
  await phone.sees(passage)
  await expect(phone.page.getByRole('button', { name: '临时巡查' })).toBeEnabled()
})

test('what was recorded for a task shows also where nobody filed anything', async ({
  phone,
  district,
}) => {
  const addTime = '2026-11-03 10:20:00'
  const rows = [{ id: 5, type: '巡查排查', ptId: 57, infoId: 3, content: '南坪小卖部', addTime }]
  // The common beginning of two paths, one for what was filed and one for what was recorded. They
  // are answered apart, so that one can fail while the other delivers.
  const of = '/ThreeYearsController/selectThreeYearn'
  // A refusal with its own message: it must be shown as a notice and may not hide the row from the
  // other list.
  district.reply(`${of}LuoShiList`, { code: 1, msg: '暂无落实记录' })
  district.reply(`${of}GuanLianList`, { code: 200, total: 1, rows })
  await phone.signIn('street worker')
  await phone.open('/snxd_ls', { saved: { liebiaoid: 1 } })
  await phone.sees('南坪小卖部')
  await phone.sees('2026-11-03')
  await phone.notice('暂无落实记录')

  // Now the same list fails by its HTTP status, which has to offer a retry, while the recorded row
  // stays in view.
  const undo = district.status(`${of}LuoShiList`, 500)
  await phone.reload()
  await phone.sees('南坪小卖部')
  undo()
  const filed = [{ dwName: '柳岸街道', content: '已清理通道' }]
  // Code 0 counts as success here just as 200 does for the other list. The 500 is undone first, so
  // that the retry reaches this answer.
  district.reply(`${of}LuoShiList`, { code: 0, rows: filed })
  await phone.tap('加载失败，点击重试')
  await phone.sees('已清理通道')
})

test('a date that was chosen for the search can be taken away again', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/snxd_search')
  // A locator is looked up anew at each use, and the pattern covers the beginning of the name
  // alone, so it still finds the button after a date has replaced 请选择.
  const from = phone.page.getByRole('button', { name: /^起始日期/ })
  await from.tap()
  // Confirming without touching the picker is enough to set a date, which the check below needs
  // before there is anything to clear.
  await phone.tap('确认')
  await expect(from).not.toHaveText('请选择')
  await phone.tap(/^起始日期/)
  await phone.tap('清除日期')
  await expect(from).toHaveText('请选择')
})
