// How far the units are with their tasks: the tables of the issuer, and the way down to a single record.
import type { World } from '../district/world'
import { expect, test } from './fixtures'

/** A task as the task list hands it to its table; side 1 has given it out. */
function handOver({ assignments }: World, name: string, side = 1) {
  // The `!` vanishes at run time, so a name that the world lacks fails right here, on taking an id
  // from undefined.
  const { id } = assignments.find((one) => one.name === name)!
  // The name alone goes in as JSON text, its quotes included; id and side are handed over as they
  // are.
  return { saved: { rwjbId: id, taskName: JSON.stringify(name), rwjbDwType: side } }
}

test('from the grid of all units to a record and a report of one, and back', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.open('/table_list', handOver(district.world, '安全生产百日攻坚行动'))
  await phone.tap('应急管理局 专家服务 红色')
  await phone.sees('为重点企业安排专家上门')
  await phone.back()

  await phone.tap('部门')
  await phone.tap('石门社区 专家服务 绿色')
  await phone.sees('专家服务工作总结')
  await phone.page.getByRole('button', { name: '巡查排查' }).first().tap()
  await phone.sees('巡查人-')
  await phone.back()

  await phone.page.getByRole('button', { name: /台账已更新|日常巡查/ }).tap()
  // The wait begins before the tap, since a download that starts earlier than the wait would be
  // missed and the test would hang until its timeout.
  const download = phone.page.waitForEvent('download')
  await phone.tap('专家服务工作总结.txt')
  expect((await download).suggestedFilename()).toBe('专家服务工作总结.txt')
  await phone.back()
  await phone.sees('工作落实')
  await phone.back()
  // Nothing there has changed the grid.
  await phone.sees('Tamsel街道')
  expect(district.sent('/taskSpecific/selectCompletionStatus')).toHaveLength(2)
})

test('a notice tells who has read and answered it; a unit without receipt is only told as read', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  const unit = (name: string, dwid: number, [isView, isReturn, returnReceipt]: number[]) => ({
    name,
    dwid,
    isView,
    isReturn,
    returnReceipt,
  })
  const list = [
    unit('柳岸街道', 11, [1, 1, 0]),
    unit('区委办', 0, [1, 0, 0]),
    unit('住建局', 22, [0, 0, 1]),
  ]
  district.reply('/taskAssign/mettNotice', { code: 200, rows: { flag: 0, list } })
  await phone.open('/table_listhree', handOver(district.world, '第一季度安全生产例会'))
  await phone.sees('区委办')
  const rows = phone.page.locator('.table tr')
  // Four figures run together: two units have read and one has not, one has answered and one still
  // owes an answer. 区委办 has both receipt flags at 0 and belongs to neither of the last two;
  // counted as owing, it would turn one of them into 2.
  await expect(rows.nth(1)).toHaveText('合计2111')
  await expect(rows.filter({ hasText: '住建局' }).getByLabel('是')).toHaveCount(1)

  await phone.tap('区委办')
  // 0 is a real unit id here and must be kept as such; a check for truthiness would lose it.
  expect(await phone.saved('ckrw_dwid')).toBe('0')
  await phone.back()
  await phone.tap('查看任务')
  // The task itself is opened for no unit, so the id kept for the visit before has to be gone.
  expect(await phone.saved('ckrw_dwid')).toBeNull()
})
