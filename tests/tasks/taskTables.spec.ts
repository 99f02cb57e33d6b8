// How far the units are with their tasks: the tables of the issuer, and the way down to a single record.
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { openWork } from '../work'

/** From the home screen to the table of a task that the user's unit has given out. */
async function openIssued(phone: Phone, task: string) {
  await phone.tap('任务交办')
  // The task is looked for once the issued side is on screen, because the same list also has a
  // side for received tasks.
  await phone.sees('任务下发')
  await phone.page.getByRole('button', { name: task }).tap()
}

test('from the grid of all units to a record and a report of one, and back', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await openIssued(phone, '安全生产百日攻坚行动')
  await phone.tap('应急管理局 专家服务 红色')
  await phone.sees('为重点企业安排专家上门')
  await phone.back()

  await phone.tap('街道')
  await phone.tap('石门社区 专家服务 绿色')
  await phone.sees('专家服务工作总结')
  await phone.page.getByRole('button', { name: '巡查排查' }).first().tap()
  await phone.sees('巡查人-')
  await phone.back()

  await phone.page.getByRole('button', { name: /台账已更新|日常巡查/ }).tap()
  const download = phone.page.waitForEvent('download')
  await phone.tap('专家服务工作总结.txt')
  expect((await download).suggestedFilename()).toBe('专家服务工作总结.txt')
  await phone.back()
  await phone.sees('工作落实')
  await phone.back()
  // Nothing there has changed the grid.
  await phone.sees('Tamsel街道')
  // The count covers the whole trip, both returns to the grid included, so a return that loads the
  // grid again fails here.
  expect(district.sent('/taskSpecific/selectCompletionStatus')).toHaveLength(2)
})

// The two cases differ in the late answer: with `rows` undefined it has no content at all, while
// `{}` is truthy and gives a proper code 200 with empty rows. Neither may wipe out what the second
// visit shows.
for (const { next, shows, rows } of [
  { next: '专家服务', shows: '为重点企业安排专家上门', rows: undefined },
  { next: '企业自查督导', shows: '督促企业对照清单自查', rows: {} },
])
  test(`what comes late for an earlier visit takes nothing from ${next}`, async ({
    phone,
    district,
  }) => {
    // The empty function only satisfies the compiler until the promise is built. Its executor runs
    // at once, so `answer` already releases the late reply when it is called below.
    let answer = () => {}
    const late = new Promise((resolve) => (answer = () => resolve(rows && { code: 200, rows })))
    // The 1 limits the delay to the first request; the second visit gets the district's usual
    // answer and can show its work while the first is still open.
    district.reply('/taskSpecific/workSummary', () => late, 1)
    await phone.signIn('district leader')
    await openIssued(phone, '安全生产百日攻坚行动')
    await phone.tap('应急管理局 专家服务 红色')
    await phone.waits()
    await phone.back()
    await phone.tap(`应急管理局 ${next} 红色`)
    await phone.sees(shows)
    answer()
    // Without this pause the last check could pass before the late answer has been handled, and
    // would prove nothing.
    await phone.settles()
    await phone.sees(shows)
  })

test('the work of a unit is asked for under the task that its part belongs to', async ({
  phone,
  district,
}) => {
  // The id of the part and that of its task differ, so a mix-up of the two shows in the query: 31
  // must arrive as taskSpecialId and 32 as theNewTaskAssignId.
  const parts = [{ id: 31, theNewTaskAssignId: 32, concretenessName: '上门检查' }]
  const units = [{ dwName: '柳岸街道', dwid: 11, data: [1] }]
  const rows = { taskSpecificList: parts, dataList: units }
  district.reply('/taskSpecific/selectCompletionStatus', { code: 200, rows })
  await phone.signIn('district leader')
  await openIssued(phone, '安全生产百日攻坚行动')
  await phone.tap('柳岸街道 上门检查 绿色')
  await phone.settles()
  // The default lets a request that was not sent fail in the comparison below, with query
  // undefined, instead of throwing while the array is taken apart.
  const [{ query } = {}] = district.sent('/taskSpecific/workSummary')
  expect(query).toEqual({ taskSpecialId: '31', theNewTaskAssignId: '32', dwId: '11' })
})

test('a notice tells who has read and answered it, and shows the answer of a unit', async ({
  phone,
  district,
}) => {
  const name = '第一季度安全生产例会'
  const { receipts } = district.world.assignments.find((one) => one.name === name)!
  // The receipt must come from a unit that stands in the table after the tap on 街道, hence the
  // choice by dwlxid. If the world has no such receipt, the destructuring throws.
  const { unit, text } = receipts.find(({ unit }) => district.world.unit(unit)!.dwlxid !== 1)!
  const table = phone.page.locator('.table')

  await phone.signIn('district leader')
  await openIssued(phone, name)
  await phone.tap('街道')
  await phone.tap(district.world.unit(unit)!.jc)
  await phone.sees(text)
  await phone.back()
  await phone.sees('已回执')

  // One unit has to answer and hasn't, one need not.
  const rows = [
    { name: '柳岸街道', dwid: 11, isView: 1, isReturn: 1, returnReceipt: 0 },
    { name: '区委办', dwid: 0, isView: 1, isReturn: 0, returnReceipt: 0 },
    { name: '住建局', dwid: 22, isView: 0, isReturn: 0, returnReceipt: 1 },
  ]
  // Set after the first half has used the district's own receipts; the tap on 部门 has to ask again
  // for these three units to appear.
  district.reply('/taskAssign/mettNotice', { code: 200, rows: { flag: 0, list: rows } })
  await phone.tap('部门')
  await phone.sees('区委办')
  // Read by 2 and unread by 1, then answered by 1 and owed by 1. 区委办 need not answer, so the last
  // two figures add up to 2 units and not to 3.
  await expect(table.getByRole('row', { name: '合计' })).toHaveText('合计2111')
  await expect(table.getByRole('row', { name: '住建局' }).getByLabel('是')).toHaveCount(1)
})

test('a warning counts as read in the task list, though the answer got lost', async ({ phone }) => {
  const name = '强降雨预警通知'
  await phone.signIn('grid worker')
  await phone.tap('任务交办')
  await phone.tap(name)
  // The loss is arranged before the tap, as the tap sends the request. The user sees a network
  // error, yet the district has taken note, and that is what the list must show two steps back.
  await phone.losesAnswer('/taskAssign/viewsTasks')
  await phone.tap('查看任务')
  await phone.notice('网络异常!')
  await phone.back()
  await phone.back()
  const row = phone.page.getByRole('button', { name })
  await expect(row.getByLabel('已完成')).toBeVisible()
})

test('a task of the work list lies above its grid and the task list', async ({ phone }) => {
  await phone.signIn('street worker')
  await openWork(phone, '冬春火灾防控专项检查')
  await phone.sees('云应急')
  // The work list opened the task directly, but the pages above it have to be there on the way
  // back: first the grid with its parts, then the task list, recognised by a different task.
  await phone.back()
  await phone.sees('冬春火灾防控专项检查')
  await phone.sees('九小门店排查')
  await phone.back()
  await phone.sees('强降雨预警通知')
})

test('of the counts of a street only those above 0 lead to its work, as its name does', async ({
  phone,
  district,
}) => {
  const { id, parts } = district.world.assignments.find(({ kind }) => kind === 2)!
  // Two counts are above 0, jgdx with 3 and xc with 4; the other three are 0 and must not react to
  // a tap.
  const street = { dw: '柳岸街道', dwId: 11, qqgz: 0, jgdx: 3, xc: 4, yh: 0, zg: 0 }
  district.reply('/taskAssign/streetStatistics', { code: 200, rows: { streetDec: [street] } })
  await phone.signIn('district leader')
  const saved = { rwjb_theNewTaskAssignId: id, rwjb_taskSpecialId: parts[0]!.id }
  await phone.open('/table_listtwo', { saved })
  // If this tap led anywhere, the next one would not find its cell, and the work would be asked
  // for once too often.
  await phone.page.getByRole('cell', { name: '0' }).first().tap()
  await phone.tap('柳岸街道 巡查 4')
  await phone.sees('工作落实')
  await phone.back()
  await phone.tap('柳岸街道')
  await phone.sees('工作落实')
  // One request comes from the count 4 and one from the name of the street; the tapped 0 adds
  // none.
  expect(district.sent('/taskSpecific/workSummary')).toHaveLength(2)
})
