// What lies over a screen: only the layer on top can be reached, and a notice never lies on what matters.
import { expect, test } from '../fixtures'

test('a sheet holds the focus until Escape closes it, and gives it back', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/me')
  await phone.tap('退出')
  const sheet = page.getByRole('dialog')
  await expect(sheet).toBeFocused()
  // The first Tab must land on the first button of the sheet; the other seven only have to stay
  // off what lies behind. The sheet itself cannot stand inside `.screen`, since its own focused
  // button would then be counted here.
  for (let step = 0; step < 8; step++) {
    await page.keyboard.press('Tab')
    if (!step) await expect(sheet.getByRole('button').first()).toBeFocused()
    await expect(page.locator('.screen :focus')).toHaveCount(0)
  }
  await page.keyboard.press('Escape')
  await expect(sheet).toBeHidden()
  await expect(page.getByRole('button', { name: '退出' })).toBeFocused()
})

test('keys scroll a page in which nothing else takes the focus', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/terms')
  await expect(page.locator('main')).toHaveAttribute('tabindex', '0')
  // A table may be wider than the screen; the copy of its head is there for the eyes alone.
  await phone.open('/khgz')
  // An assertion on a locator that matches two elements fails, so this line also says that exactly
  // one thing in `main` can be scrolled by keys.
  await expect(page.locator('main [tabindex="0"]')).toHaveClass(/table/)
  await phone.open('/me')
  // A check for something absent can pass before a page has filled. Waiting for this text makes
  // the next line speak of the finished page.
  await phone.sees('投诉建议')
  await expect(page.locator('main')).not.toHaveAttribute('tabindex')
})

test('who waits reaches only the way back', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/complain')
  await phone.type('请输入内容(100字以内)', '路灯不亮')
  const complaints = '/hzController/hzInsertComPlain'
  // The refusal keeps the user on the form, so that the button is still there to take the focus
  // back at the end.
  district.reply(complaints, { code: 500, msg: '系统维护中' })
  const answer = district.hold(complaints)
  await phone.tap('提交')
  await phone.waits()
  // One Tab may stop at the way back; the second shows that the focus does not go on from there
  // into the content or the footer.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Tab')
  await expect(page.locator('main :focus, footer :focus')).toHaveCount(0)
  answer()
  await phone.notice('提交失败！')
  await expect(page.getByRole('button', { name: '提交' })).toBeFocused()

  // The notice stands above the button, and above the text that it is about.
  const [notice, button] = await Promise.all(
    [page.getByRole('alert'), page.getByRole('button', { name: '提交' })].map((one) =>
      one.boundingBox(),
    ),
  )
  // y grows downwards, so the lower edge of the notice has to lie above the upper edge of the
  // button. With y 500 and a height of 40, the button must begin below 540.
  expect(notice!.y + notice!.height).toBeLessThan(button!.y)
})

test('a notice leaves the choices of a sheet in sight', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/me')
  await phone.tap('工作清单')
  district.status('/taskList/get', 502, 1)
  await phone.tap('本月')
  await phone.notice('服务器出错了')
  const sheet = (await page.getByRole('dialog').boundingBox())!
  // Measured anew at each poll, because the notice may still be moving when it is first seen. The
  // sheet is measured once, as the fixed line to compare with.
  const notice = async () => (await page.getByRole('alert').boundingBox())!
  await expect
    .poll(async () => (await notice()).y + (await notice()).height)
    .toBeLessThanOrEqual(sheet.y)
})

test('the tabs give way to the keyboard, not to a phone on its side', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  const tabs = page.getByRole('navigation')
  // The screen on its side is the lower of the two, 375 against 440, and there the tabs stay.
  // Height alone can therefore not decide whether a keyboard is open.
  await page.setViewportSize({ width: 812, height: 375 })
  await expect(tabs).toBeVisible()
  await page.setViewportSize({ width: 375, height: 440 })
  await phone.tap('搜索')
  await expect(tabs).toBeHidden()
})

test('a double tap on a question answers nothing below it', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/me')
  await phone.tap('退出')
  await phone.tap('退出登录')
  // The work list lies behind the button.
  const { x, y } = (await page.getByRole('button', { name: '取消' }).boundingBox())!
  // Both taps go to a point, not to an element: the first closes the question, and the second
  // meets whatever lies there by then. Tapping the button by its name would wait for the button
  // and miss the case.
  await page.touchscreen.tap(x + 30, y + 20)
  await page.touchscreen.tap(x + 30, y + 20)
  await expect(page.getByRole('alertdialog')).toBeHidden()
  // A sheet opened by the second tap may need a moment to appear. Without this wait the check
  // below could pass too early.
  await phone.settles()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a double tap chooses what it meets, and does not take it back', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.tap('宣传部署')
  const kind = phone.page.getByRole('button', { name: '安全培训' })
  const { x, y } = (await kind.boundingBox())!
  await phone.page.touchscreen.tap(x + 20, y + 20)
  await phone.page.touchscreen.tap(x + 20, y + 20)
  await phone.settles()
  // If both taps counted, the second would have set the choice back to `false`.
  await expect(kind).toHaveAttribute('aria-pressed', 'true')
})

test('a double tap on the camera does not ask again where photos come from', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit')
  // It lies below the choice that it opens.
  await phone.tap('添加图片或视频')
  const { x, y, width } = (await page.getByRole('button', { name: '拍照' }).boundingBox())!
  // Waiting begins before the taps, since a chooser that opens while nobody listens would be
  // missed. It is awaited only after both taps are done.
  const opened = page.waitForEvent('filechooser')
  await page.touchscreen.tap(x + width / 2, y + 24)
  await page.touchscreen.tap(x + width / 2, y + 24)
  await (await opened).setFiles('tests/files/shop.jpg')
  await expect(page.getByTitle('删除')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a sheet goes with the screen that it belongs to', async ({ phone }) => {
  const sheet = phone.page.getByRole('dialog', { name: '请选择类别' })
  await phone.signIn('grid worker')
  await phone.open('/ordinary_inspection')
  await phone.tap('类别')
  await expect(sheet).toBeVisible()
  // As a link in a message does it.
  await phone.open('/yszcgl')
  // A count of 0 asks for more than a hidden sheet: it has to be gone from the document.
  await expect(sheet).toHaveCount(0)
})
