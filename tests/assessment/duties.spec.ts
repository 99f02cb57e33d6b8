// Leaders and their duties: a duty is fulfilled by publicity or a patrol that starts from it.
import { activities } from '../../district/world/activities'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { finishPatrol, pin, standBefore } from '../street'

/**
 * The text filter matches part of a row, so a duty can be given by a fragment of its wording. The
 * light is taken by position, as the first button of the row, because its accessible name changes
 * with the state of the duty.
 */
const row = ({ page }: Phone, duty: string) => page.getByRole('listitem').filter({ hasText: duty })
const light = (phone: Phone, duty: string) => row(phone, duty).getByRole('button').first()

/**
 * Signs in by itself and ends on the duties of one role in 柳岸街道, so a test that uses it needs no
 * sign-in before it.
 */
async function openRole(phone: Phone, role: string) {
  await phone.signIn('street worker')
  await phone.tap('领导履职')
  await phone.tap('柳岸街道')
  await phone.tap(role)
}

test('publicity that starts from a duty fulfils it, and stands behind it', async ({
  phone,
  district,
}) => {
  const duty = '约谈安全隐患突出的单位负责人'
  const secretary = district.world.people.find(
    ({ unit, post }) => unit === 11 && /书记/.test(post),
  )!
  // Emptied in place, so that the world's own list is cleared and no earlier activity can already
  // have fulfilled the duty. The unfulfilled state checked below depends on it.
  activities(district.world).length = 0
  await openRole(phone, '党组织负责人')
  await phone.sees(secretary.name)
  await expect(light(phone, duty)).toHaveAccessibleName(/进行中|未完成/)
  await light(phone, duty).tap()
  await phone.sees('每年不少于1次')
  await phone.choose('宣传部署')
  await phone.sees(secretary.name)
  await phone.pick('相机', 'shop.jpg')
  await phone.type(/描述内容/, '约谈占用消防通道的商户')
  await phone.tap('确认')

  // The same light now has to read 已完成; the assertion retries until the list has caught up with
  // the new activity.
  await expect(light(phone, duty)).toHaveAccessibleName('已完成')
  await phone.tap(duty)
  await phone.tap(/约谈占用消防通道的商户/)
  await phone.sees(`街道部门-${secretary.name}`)
})

test('the leaders of a duty take part in its publicity, and not those of another one', async ({
  phone,
}) => {
  await phone.signIn('grid worker')
  // Going from unit 111 to 11 shows whether the leader follows the unit. Visiting 11 twice shows
  // whether a form that was opened and left untouched comes back as a draft.
  const visits = [
    [111, '吴桂芳'],
    [11, '方志平'],
    [11, '方志平'],
  ] as const
  for (const [abandonid, leader] of visits) {
    await phone.open('/mbkh-intro', { saved: { abandonid } })
    await phone.tap('党组织负责人')
    await row(phone, '部署全年安全生产工作').getByRole('button', { name: '宣传部署' }).tap()
    await phone.sees('受众')
    await phone.sees(leader)
    // Nobody has written anything in it.
    await phone.doesNotSee('已恢复上次未提交的内容')
    await phone.back()
  }
})

test('a patrol that starts from a duty takes its leaders along and fulfils it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const duty = '带队检查分管行业的单位'
  // The shop is needed later to find its pin on the map, so it is picked before the duties are
  // opened.
  const shop = await standBefore(phone, district)
  await openRole(phone, '班子其他负责人')
  await expect(light(phone, duty)).toHaveAccessibleName(/进行中|未完成/)
  await row(phone, duty).getByRole('button', { name: '临时巡查' }).tap()
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await phone.sees('罗建华')
  const inspection = await finishPatrol(phone, district)
  await expect(light(phone, duty)).toHaveAccessibleName('已完成')
  // The array must have exactly one entry: the leader who came with the duty, and nobody else.
  expect(inspection.people).toMatchObject([{ name: '罗建华' }])
})

test('the hint of a duty offers its patrol, also where no kinds of work are told', async ({
  phone,
  district,
}) => {
  // The label carries no kinds of work, yet the row must still have two buttons, the light and one
  // for the patrol. The reply has no limit, so it holds for every request of this test.
  const label = { id: 1, content: '带队检查', assessContent: '每月不少于1次', show: 0 }
  district.reply('/performance/userTaskUnfinished', { rows: { mc: '履职清单', label } })
  await phone.signIn('district leader')
  await phone.open('/mbkh-table2?dwId=21&configId=1')
  await phone.sees('带队检查')
  await expect(row(phone, '带队检查').getByRole('button')).toHaveCount(2)
  await light(phone, '带队检查').tap()
  await phone.choose('临时巡查')
  await expect(phone.page).toHaveURL(/xcdx_map$/)
})

test('what was written down for a plan stands among the records of its duty', async ({ phone }) => {
  // Last year is over, so how many two-month periods have passed does not depend on the day the
  // test runs.
  const year = new Date().getFullYear() - 1
  await phone.signIn('district leader')
  await phone.open('/mbkh-intro', { saved: { abandonid: 21, year } })
  await phone.tap('分管负责人')
  await phone.tap('每两月带队检查，落实监督检查计划')
  // The fifth report of the duty. The locator is looked up anew at each use, so after going back
  // it finds the same place in the list, now marked as seen.
  const report = phone.page.getByRole('button', { name: /^\[落实\]/ }).nth(4)
  await report.tap()
  await expect(phone.page).toHaveURL(/jdjc_luoshi/)
  await phone.back()
  await expect(report).toHaveClass(/seen/)
})

test('a look at the duties of an earlier year leaves the year of 领导履职 alone; a step changes it', async ({
  phone,
}) => {
  const year = new Date().getFullYear()
  await phone.signIn('district leader')
  // The address asks for one year while another is saved. With 2025 saved, the page shows 2024 and
  // storage must stay at 2025; the step back then goes from the year shown and saves 2023.
  await phone.open(`/mbkh-table?dwId=21&userType=2&year=${year - 1}`, { saved: { year } })
  await phone.sees('签订年度安全生产责任书')
  expect(await phone.saved('year')).toBe(String(year))
  await phone.tap('上一期')
  expect(await phone.saved('year')).toBe(String(year - 2))
})
