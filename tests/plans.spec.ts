// Inspection plans: carried out, looked up, searched for and changed.
import type { Page } from '@playwright/test'
import { plannedObject, type Plan } from '../district/world/plans'
import { isDone, plansOf } from '../district/world/planWork'
import type { District } from '../district/server'
import { expect, test } from './fixtures'
import type { Phone } from './phone'

/**
 * Both are read once, when the tests are loaded. getMonth counts from zero, so January gives 0 and
 * becomes 1, and duePlan asks for the month in that form.
 */
const year = new Date().getFullYear()
const month = new Date().getMonth() + 1

/** The hub of a unit, as the figures of its plans open it. */
const openHub = (phone: Phone, jd: number, active = 0, years = year) =>
  phone.open('/jdjc_wd', {
    launch: { jdjc_table_active: { active, jd }, time: { timeType: 1, years } },
  })

const row = (page: Page, name: string) =>
  page.getByRole('tabpanel').getByRole('listitem').filter({ hasText: name })

const nameOf = ({ world }: District, plan: Plan) => plannedObject(world.archives, plan).name

/** The first plan of a unit that is still to be carried out this month. */
const duePlan = ({ world }: District, unit: number, kind: 1 | 2 = 1) =>
  plansOf(world, { unit, kind, year, month }).find((plan) => plan.archive && !isDone(plan))!

/**
 * Needs a screen that offers 添加签名. The two strokes cross at 25,30, in percent of the pad. Waiting
 * for the notice keeps the next button from being tapped before the signature is uploaded.
 */
async function sign(phone: Phone, next: string) {
  await phone.tap('添加签名')
  await phone.draw('10,30 40,30', '25,20 25,40')
  await phone.tap('确定')
  await phone.notice('上传签名成功！')
  await phone.tap(next)
}

test('a department carries out its plan, and the month shows the record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  await phone.signIn('department inspector')
  // Chosen before anything is carried out: asked afterwards, duePlan would pass over this plan as
  // done.
  const plan = duePlan(district, 21)
  const name = nameOf(district, plan)
  await openHub(phone, 21)
  await expect(row(page, name).getByLabel('未完成')).toBeVisible()
  await row(page, name).getByRole('button', { name: '开始巡查' }).tap()

  await page.getByRole('group', { name: /^1、/ }).waitFor()
  await phone.sees(name)
  // The newest inspection stands last. Waiting for the first item above makes sure that it has
  // been created.
  const inspection = world.inspections.at(-1)!
  expect(inspection).toMatchObject({ object: plan.archive, kind: 'zdqy' })
  // Answers the items in the backend instead of tapping through them; the reload brings the
  // answers to the screen.
  for (const item of inspection.items) item.answer = 0
  await phone.reload()
  await phone.tap('下一步')
  await phone.type(/^请描述内容/, '未发现隐患')
  phone.pick('switchboard.jpg')
  await phone.tap('相机')
  await phone.tap('结束巡查并签名')
  await sign(phone, '下一步')
  await sign(phone, '完成')

  await expect(page).toHaveURL('#/jdjc_wd')
  await expect(row(page, name)).toBeVisible()
  // A count of zero would also hold if the row were missing, which is why the row is awaited
  // first.
  await expect(row(page, name).getByLabel('未完成')).toHaveCount(0)
  await row(page, name).getByText(name).tap()
  await phone.tap(/^\d+月 王海涛/)
  await phone.tap(name)
  await expect(page).toHaveURL('#/hard_detail')
  await phone.sees('未发现隐患')
})
