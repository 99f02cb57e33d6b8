// Signing in to the desktop system with the code that it shows.
import { copyFileSync, mkdirSync, writeFileSync } from 'node:fs'
import config from '../../playwright.config'
import { expect, test } from '../fixtures'

// What the phone's camera sees: a street, until a test puts a code before it.
const film = `test-results/camera/${process.env.TEST_PARALLEL_INDEX}.mjpeg`
// Must exist before a test writes its film. With `recursive` it doesn't matter if another worker
// has made it already; the worker's index in the file name keeps their films apart.
mkdirSync('test-results/camera', { recursive: true })
const { launchOptions } = config.use!
/**
 * The configured arguments are repeated, since a new `args` replaces the old list instead of
 * adding to it.
 */
const args = [...launchOptions!.args!, `--use-file-for-fake-video-capture=${film}`]
test.use({ launchOptions: { ...launchOptions, args } })

const codes = '/updateQrcode'

test.beforeEach(async ({ phone }) => {
  // Puts the street back, or the camera would still see the code from an earlier test.
  copyFileSync('tests/files/shop.jpg', film)
  await phone.signIn('grid worker')
  await phone.tap('我')
})

test('lets in whoever holds the phone before its code', async ({ phone, district, browser }) => {
  // A page taken from the browser gets a context of its own, so it shares no sign-in with the
  // phone and has to be closed by the test.
  const desktop = await browser.newPage({ viewport: { width: 640, height: 640 } })
  await desktop.goto(`${district.url}/desktop`)
  // The code is an svg; a screenshot taken earlier would show none.
  await desktop.locator('svg').waitFor()
  // A single JPEG is a film of one frame, which the camera then shows.
  writeFileSync(film, await desktop.screenshot({ type: 'jpeg', quality: 90 }))

  await phone.tap('扫一扫')
  await phone.sees('确定登录安全生产监管系统')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/me$/)
  await expect(desktop.getByText('李明 已登录')).toBeVisible()
  await desktop.close()
})

test('learns nothing when the code is foreign, old or declined', async ({ phone, district }) => {
  const { page } = phone
  await phone.tap('扫一扫')
  await phone.sees('取消')
  // The first step back closes the camera alone.
  await phone.back()
  await phone.sees('点击扫描')

  const enter = async (code: string) => {
    await phone.type('二维码内容', code)
    await phone.tap('提交')
  }
  await enter('https://example.com/desktop?type=1&uuid=1')
  await phone.notice('登录失败!')
  // A code from another server is turned down on the phone, without asking the backend.
  expect(district.sent(codes)).toEqual([])

  await enter(`${district.url}/desktop?type=1&uuid=1%26userid=7`)
  await phone.notice('登录失败!')
  // The escaped ampersand stays part of the uuid and doesn't begin a second parameter: `userid`
  // remains 501, the signed-in user, and not 7.
  expect(district.sent(codes)[0]!.query).toEqual({ uuid: '1%26userid', userid: '501' })

  const newCode = async () =>
    (await (await page.request.get(`/desktop/code?root=${district.url}`)).json()).text as string
  // Of several codes the last one counts, and a second tap asks no second question.
  const answer = district.hold(codes)
  const text = await newCode()
  await enter(await newCode())
  await enter(text)
  await phone.tap('提交')
  // One request from the altered code above, one for each of the two new codes, and one for the
  // second tap.
  await expect.poll(() => district.sent(codes).length).toBe(4)
  answer()
  // One tap has to be enough: a second question behind the first would still be seen.
  await phone.tap('取消')
  await phone.doesNotSee('确定登录安全生产监管系统')
  // The sign-in itself is the POST; declining must not send it.
  expect(district.sent('/desktop').filter(({ method }) => method === 'POST')).toEqual([])
  district.reply('/desktop', 'timeout')
  // The code that was declined can be entered again.
  await enter(text)
  await phone.tap('确定')
  await phone.notice('登录过期')
  await phone.tap('返回')
  await expect(page).toHaveURL(/#\/me$/)
})

test('a sign-in that takes its time is not refused by a second tap', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const reply = await page.request.get(`/desktop/code?root=${district.url}`)
  await phone.tap('扫一扫')
  await phone.back()
  await phone.type('二维码内容', (await reply.json()).text)
  await phone.tap('提交')
  const answer = district.hold('/desktop')
  await phone.choose('确定')
  const signIns = () => district.sent('/desktop').filter(({ method }) => method === 'POST').length
  // The sign-in has to be on its way before the code is checked again.
  await expect.poll(signIns).toBe(1)
  // Whoever is in for good has used the code up.
  district.reply(codes, 'no')
  await phone.tap('提交')
  answer()
  await expect(page).toHaveURL(/#\/me$/)
  // The refusal of the used code neither stops the sign-in that is under way nor starts another.
  expect(signIns()).toBe(1)
})
