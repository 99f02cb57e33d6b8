// Starting the client: wrong settings, reloads, and the way back that never leaves the app.
import { expect, test } from '../fixtures'

// Runs the client through its start and its navigation in a browser page, with requests stopped,
// held or answered by the test through `page.route`. A route has to be set before the load or tap
// that asks for the file, and taken away before the retry that is meant to succeed. Tests that
// expect the browser to complain about missing code first push a pattern to `expectedErrors`. What
// is checked is what the user sees and, where the way back matters, the hash in the address.
test('tells what is wrong with the settings in place of a blank page', async ({ phone }) => {
  // The body is valid JSON, so it is the check of the type that fails here and not the parser: 5
  // is a number, and the message names the key.
  await phone.page.route('**/settings.json', (route) => route.fulfill({ body: '{ "server": 5 }' }))
  await phone.page.goto('/')
  await phone.sees('配置文件 settings.json 有误：“server”的类型不对。')
  // With the route still in place, the retry would fetch the same wrong settings again.
  await phone.page.unroute('**/settings.json')
  await phone.tap('重试')
  await phone.sees('注册/登录')
})

test('says so when a part of the client does not come', async ({ phone }) => {
  const { page } = phone
  phone.expectedErrors.push(/dynamically imported module/)
  // Lets one part fail while the page loads, then frees it before the retry, so that the same page
  // recovers without another `goto`. `shows` is the text that proves the right screen came.
  const missing = async (part: RegExp, shows: string) => {
    await page.route(part, (route) => route.abort())
    await page.goto('/')
    await phone.notice('网络异常!')
    await page.unroute(part)
    await phone.tap('重试')
    await phone.sees(shows)
  }
  await missing(/assets\/start.*js/, '注册/登录')
  await missing(/assets\/login.*js/, '注册/登录')
  // Only a signed-in user lands on the home screen, so its part can be tested only from here on.
  await phone.signIn('grid worker')
  await missing(/assets\/home.*js/, '巡查排查')
})

test('the first screen waits for no dialogs; what it told before they came is read all the same', async ({
  phone,
}) => {
  const { page } = phone
  phone.expectedErrors.push(/ERR_FAILED|dynamically imported module/)
  // Counts the refused requests, which shows that the client goes on trying by itself.
  let tries = 0
  const overlays = /assets\/overlays.*js/
  await page.route(overlays, (route) => {
    tries++
    return route.abort()
  })
  await page.goto('/')
  await phone.tap('下一步')
  // Taken after the tap, so that the wait below covers three more failures: from 1 it goes on
  // until `tries` is 4.
  const before = tries
  // Each try waits longer than the one before: by then a notice would be gone.
  await expect.poll(() => tries).toBeGreaterThan(before + 2)
  await page.unroute(overlays)
  await phone.notice('请输入手机号')
})

test('the home screen comes with the first files for whoever is signed in, and for nobody else', async ({
  phone,
}) => {
  const { page } = phone
  /** The client itself never comes: what is asked for all the same is what the start page names. */
  await page.route(/assets\/index.*js/, (route) => route.abort())
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  const home = expect.stringMatching(/assets\/home.*js/)
  // Nobody is signed in yet. `asked` is never emptied, so the check that home is absent has to
  // come before the reload that asks for it.
  await page.goto('/')
  expect(asked).not.toContainEqual(home)
  // Storage belongs to an origin, so this works only after the first `goto`. The stored number is
  // all that changes between the two loads.
  await page.evaluate(() => localStorage.setItem('tel', '13800000000'))
  await page.reload()
  expect(asked).toContainEqual(home)
})

test('goes back through what was visited, also after a reload', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/yszcgl')
  await phone.tap('用户协议')
  await phone.sees('Orvanta用户协议')
  await phone.reload()
  await phone.sees('Orvanta用户协议')
  await phone.tap('返回')
  await phone.sees('隐私政策管理')
  await phone.back()
  await expect(phone.page).toHaveURL(/#\/index$/)
})

test('an address that is opened anew shows what it was opened for, also in the same tab', async ({
  phone,
}) => {
  const list = (title: string) => ({ saved: { xqda_params: { cx_type: 'jxmd', title } } })
  await phone.signIn('grid worker')
  for (const title of ['桥头社区', '河街社区']) {
    // Both rounds open the same address. Leaving the client in between makes the second a real
    // load instead of a mere change of the hash.
    await phone.page.goto('about:blank')
    await phone.open('/mode_list_jxmd', list(title))
    await phone.sees(`${title}九小门店`)
  }
  // A reload keeps it, whatever the keys say by then.
  await phone.page.evaluate(() => localStorage.removeItem('xqda_params'))
  await phone.reload()
  await phone.sees('河街社区九小门店')
})

test('shows that the client is coming, and each screen, while their code is on its way', async ({
  phone,
}) => {
  const { page } = phone
  const hold = async () => {
    // The executor of a promise runs at once, so `release` is already the real resolver when it is
    // returned.
    let release = () => {}
    const released = new Promise<void>((resolve) => (release = resolve))
    await page.route('**/assets/**', (route) => released.then(() => route.continue()))
    return release
  }
  let release = await hold()
  // The load event cannot come while the assets are held, so waiting for more than the commit
  // would hang.
  await page.goto('/', { waitUntil: 'commit' })
  await phone.waits()
  release()
  await phone.signIn('grid worker')
  await phone.doesNotSee('正在加载...')

  await page.unrouteAll()
  release = await hold()
  await page.goto('/#/xqda')
  await phone.waits()
  // Nobody has to wait for it.
  await page.goBack()
  await phone.doesNotSee('正在加载...')
  release()
  // The late code has arrived by now, and it must not bring back the screen that was left.
  await phone.settles()
  await expect(page).toHaveURL(/#\/index$/)
})

test('two quick taps step back once', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/yszcgl')
  await phone.tap('用户协议')
  await phone.sees('Orvanta用户协议')
  // Both clicks happen in one go inside the page, before the first step back can take effect. Two
  // taps from the test would leave time between them.
  await page.getByLabel('返回').evaluate((button: HTMLElement) => {
    button.click()
    button.click()
  })
  await phone.sees('隐私政策管理')
  await phone.settles()
  await expect(page).toHaveURL(/#\/yszcgl$/)
})

test('a screen whose code does not come says so, and opens later', async ({ phone }) => {
  phone.expectedErrors.push(/dynamically imported module|preload CSS/)
  await phone.signIn('grid worker')
  await phone.offline()
  await phone.tap('辖企档案')
  await phone.notice('网络异常!')
  await phone.online()
  await phone.tap('辖企档案')
  const search = phone.page.getByRole('button', { name: '搜索' })
  // The height comes from a style sheet, so this also proves that the styles arrived on the second
  // try and not just the script.
  await expect(search).toHaveCSS('min-height', '48px')
})

test('a part that never comes although the server is there comes with a new start', async ({
  phone,
}) => {
  const { page } = phone
  phone.expectedErrors.push(/preload CSS|dynamically imported module/)
  await phone.signIn('grid worker')
  await page.route(/assets\/account/, (route) => route.abort())
  await phone.tap('通讯')
  await phone.notice('网络异常!')
  await phone.tap('通讯')
  await phone.sees('这部分内容没有加载成功')
  await page.unrouteAll()
  await phone.choose('重新打开')
  await phone.doesNotSee('没有加载成功')
  await phone.tap('通讯')
  await expect(page).toHaveURL(/address/)
})

test('whoever still has the client of yesterday is offered the new one', async ({ phone }) => {
  const { page } = phone
  phone.expectedErrors.push(/preload CSS|dynamically imported module/)
  await phone.signIn('grid worker')
  // Only what the tap needs: parts that come behind the home screen may still be on their way.
  await page.route(/assets\/account/, (route) => route.fulfill({ status: 404 }))
  // The start page now names another script. In the test before, where it was unchanged, the same
  // failure led to a different message.
  await page.route(/\/$/, (route) => route.fulfill({ body: '<script src="assets/newer.js">' }))
  await phone.tap('通讯')
  await phone.sees('Orvanta 已更新')
  await page.unrouteAll()
  await phone.choose('重新打开')
  await phone.doesNotSee('已更新')
  await phone.tap('通讯')
  await expect(page).toHaveURL(/address/)
})
