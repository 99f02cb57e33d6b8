// Moving between screens: what comes late, the place on a return, and who may act when.
import { expect, test } from './fixtures'

test('what was tapped on a slow network opens nothing once the user has moved on', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('community leader')
  const answer = district.hold('/taskAssign/isPostOrGet')
  await phone.tap('隐患整治')
  await phone.waits()
  await phone.tap('扫一扫')
  await expect(page).toHaveURL(/#\/xcpc_scan$/)
  answer()
  // Gives the late answer time to act; checked at once, the address could still be right by
  // chance.
  await phone.settles()
  await expect(page).toHaveURL(/#\/xcpc_scan$/)
  await phone.tap('返回')
  await phone.settles()
  await expect(page).toHaveURL(/#\/index$/)
  // The abandoned tap must not block the button: a fresh one works.
  await phone.tap('隐患整治')
  await expect(page).toHaveURL(/#\/yhzz_btn/)
})

test('a screen that is kept takes what came meanwhile when the user is back', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('community leader')
  const answer = district.hold('/news/newsList')
  await phone.tap('主页')
  await phone.sees('正在加载...')
  await phone.tap('扫一扫')
  await expect(page).toHaveURL(/#\/xcpc_scan$/)
  // Set before the held request is released, so that the release brings the refusal. It must stay
  // unseen until the user returns.
  district.reply('/news/newsList', { code: 1, msg: '系统维护中' }, 1)
  answer()
  await phone.settles()
  await expect(page.getByRole('alert')).toBeHidden()
  await phone.back()
  await phone.notice('系统维护中')
  await phone.sees('加载失败，点击重试')
})

test('a screen that is built anew finds the place where the user was, however late it fills', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('community leader')
  await phone.tap('通讯')
  await phone.settles()
  const main = page.locator('main')
  const offset = () => main.evaluate((element) => element.scrollTop)
  const last = page.getByRole('button', { name: /\d+人$/ }).last()
  await last.scrollIntoViewIfNeeded()
  const before = await offset()
  // At an offset near 0 the comparison at the end would pass without any restoring.
  expect(before).toBeGreaterThan(100)

  // Held before leaving, so the rebuilt screen has no rows yet and stands at 0. The old offset can
  // be reached only once the answer has filled it.
  const answer = district.hold('/addressBook/selectCommunication')
  await last.tap()
  await expect(page).toHaveURL(/#\/street/)
  await phone.back()
  await expect(page).toHaveURL(/#\/address$/)
  expect(await offset()).toBe(0)
  answer()
  await expect.poll(offset).toBe(before)
  // Opened anew it begins at its top.
  await phone.tap('我')
  await phone.tap('通讯')
  await phone.settles()
  expect(await offset()).toBe(0)
})
