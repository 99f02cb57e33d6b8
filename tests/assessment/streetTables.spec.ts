// The tables that the special street has for itself: what its units have done, and what they lose.
import { expect, test } from '../fixtures'

const label = (date: Date) => [date.getFullYear(), String(date.getMonth() + 1).padStart(2, '0')]
const lastMonth = new Date()
// Day 0 of a month is the last day of the one before: 15 March 2026 becomes 28 February, and a day
// in January becomes 31 December of the previous year.
lastMonth.setDate(0)
const month = label(lastMonth).join('.')

test.beforeEach(async ({ phone }) => {
  await phone.signIn('special-street worker')
  await phone.tap('目标考核')
  await phone.sees('Quellis街道应急工作统计')
  await phone.tap('上一期')
  await phone.sees(month)
})

test('a count opens its records, and the table waits as it was', async ({ phone, district }) => {
  const { page } = phone
  const asked = () => district.sent('/performancereport/BehaviorAssessment').length
  await phone.tap(/^Brisel社区 数量/)
  const rows = page.locator('main li').getByRole('button')
  await rows.first().tap()
  await expect(page).toHaveURL(/hard_detail|ptlook|infodetail|xcbs_detail/)
  await phone.back()
  await expect(rows.first()).toHaveClass(/seen/)
  // Counted while the records are open and before the last step back, so an equal count afterwards
  // proves that the table returned without a new request.
  const before = asked()
  await phone.back()
  await phone.sees(month)
  expect(asked()).toBe(before)

  await phone.tap('切换')
  await phone.choose('工作汇总表(明细)')
  await phone.tap(/^Brisel社区 隐患 [1-9]/)
  await expect(rows.first()).toBeVisible()
  expect(district.sent('/performancereport/BehaviorAssessmentList').at(-1)!.query).toMatchObject({
    time: `${month.replace('.', '/')}/01`,
    type: '2',
    selectType: '4',
  })
})

test('a count of 0, or none at all, opens nothing', async ({ phone, district }) => {
  // The places serve as ids: 0社区 has null, 1社区 has 0 and 2社区 has 2, so the one button left in a
  // cell must read 2.
  const list = [null, 0, 2].map((num, id) => ({ id, mc: `${id}社区`, num }))
  const rows = { dwName: 'Quellis街道', list }
  district.reply('/performancereport/BehaviorAssessment', { code: 200, rows })
  // The table had loaded before its reply was replaced; stepping to another month makes it ask
  // again.
  await phone.tap('上一期')
  await phone.sees('2社区')
  await expect(phone.page.locator('td').getByRole('button')).toHaveText(['2'])
})

test('days without a patrol cost points, and the way back leads to the month that was stepped to', async ({
  phone,
}) => {
  await phone.tap('切换')
  await phone.choose('单位考核统计表')
  await phone.sees(month)
  await phone.tap('上一期')
  // Without a day the date falls on the 1st, so a short month cannot push it into the next; from
  // January, month -1 is December of the year before.
  const before = label(new Date(lastMonth.getFullYear(), lastMonth.getMonth() - 1)).join('.')
  await phone.tap(/^Quellis街道 \d/)
  await phone.tap(/^1 未巡查日期/)
  await phone.sees(/小计\s+0\.2/)
  await phone.back()
  await phone.tap(/^总扣分数/)
  await phone.sees(/小计\s+[1-9]/)
  await phone.back()
  await phone.back()
  await phone.sees(before)

  // Another visit begins with the month of the table that it comes from.
  await phone.back()
  await phone.tap('切换')
  await phone.choose('单位考核统计表')
  await phone.doesNotSee(before)
})
