// Signing in: the phone number, the edition, the code; and what happens when something is wrong.
import { expect, test } from '../fixtures'

/**
 * This number has accounts in two districts, Kelmor区 and Sunmere新区, so a sign-in with it passes
 * the choice of a district before a code is sent.
 */
const known = '15400001003'

test('signs in with the code that came by SMS', async ({ phone, district }) => {
  await phone.open('/index')
  await phone.type('手机号', known)
  await phone.tap('下一步')
  await phone.sees('您在以下区域有账号，请选择区域')
  await phone.tap('Sunmere新区')
  await phone.sees(`验证码已发送至手机${known}`)

  const code = district.smsCode(known)!
  const wrong = code === '0000' ? '1111' : '0000'
  await phone.page.keyboard.type(wrong)
  await phone.notice('验证码输入错误!')
  // Blanks and letters among the digits must not count. With the code 1234 the keys are "1 a234",
  // and the sign-in succeeds only if 1234 is left of them and nothing of the wrong code stands in
  // the way.
  await phone.page.keyboard.type(`${code[0]} a${code.slice(1)}`)

  await expect(phone.page).toHaveURL(/#\/index$/)
  expect(await phone.saved('zhdlb')).toBe('3')
  expect(await phone.saved('tel')).toBe(known)
  expect(await phone.saved('pddwsj')).toBe('2')
  await phone.reload()
  await expect(phone.page).toHaveURL(/#\/index$/)
})

test('says what is wrong with the number before it asks anybody', async ({ phone, district }) => {
  await phone.open('/login')
  // The box is ticked when the screen opens, so this tap takes the consent away and the one below
  // gives it back.
  await phone.tap('同意用户协议')
  await phone.tap('下一步')
  await phone.notice('请勾选用户协议')
  await phone.tap('同意用户协议')
  await phone.tap('下一步')
  await phone.notice('请输入手机号')
  // The first number has eleven digits but starts with 12, the second has ten digits, the third
  // has eleven characters with a letter at the end.
  for (const number of ['12800001111', '1380000111', '1380000111a']) {
    await phone.type('手机号', number)
    await phone.tap('下一步')
    await phone.notice('请输入正确的手机号')
  }
  expect(district.sent('/checkUser')).toEqual([])
})

test('refuses a number that nobody has, and lets the user correct it', async ({ phone }) => {
  await phone.open('/login')
  await phone.type('手机号', '13912345678')
  await phone.tap('下一步')
  await phone.sees('该手机号没有账号')
  await phone.tap('修改手机号')
  await phone.type('手机号', known)
  await phone.tap('下一步')
  await phone.sees('Kelmor区')
  await phone.sees('Sunmere新区')
})

test('survives a district that is down, and sends one SMS for two taps', async ({
  phone,
  district,
}) => {
  await phone.open('/login')
  await phone.type('手机号', known)
  await phone.settles()
  district.down()
  await phone.tap('下一步')
  await phone.sees('网络异常，暂时查不到您的账号。')
  district.up()
  await phone.tap('重试')
  await phone.sees('Kelmor区')

  district.down()
  await phone.tap('Kelmor区')
  await phone.notice('网络异常!')
  district.up()
  // The answer is kept back until answer() is called, so the second tap falls into the time when
  // the first request is still open. The attempt made while the district was down is not in the
  // count of one below.
  const answer = district.hold('/getAuthNum')
  await phone.tap('Kelmor区')
  await phone.tap('Kelmor区')
  answer()
  await phone.sees('请输入验证码')
  expect(district.sent('/getAuthNum')).toHaveLength(1)

  district.down()
  await phone.page.keyboard.type('1234')
  await phone.notice('服务器错误,请稍后再试!')
  // The same notice is expected again below. Unless this one has gone first, the old text would
  // pass for the new.
  await phone.doesNotSee('服务器错误')

  // An answer that names nobody signs nobody in.
  district.up()
  district.reply('/loginyz', { code: 200 })
  // Nothing has to be tapped to send a code: the fourth digit does it. Taking away the 4 and
  // typing 5 makes 1235 and sends a second request.
  await phone.page.keyboard.press('Backspace')
  await phone.page.keyboard.type('5')
  await phone.notice('服务器错误,请稍后再试!')
  expect(await phone.saved('tel')).toBeNull()
})

test('shows why a code was not sent', async ({ phone, district }) => {
  district.reply('/getAuthNum', { code: 300, message: '今日获取次数已用完' })
  await phone.open('/login')
  await phone.type('手机号', known)
  await phone.tap('下一步')
  await phone.tap('Kelmor区')
  await phone.sees('今日获取次数已用完')
  await phone.back()
  await phone.doesNotSee('今日获取次数已用完')
  await phone.sees('Kelmor区')
})

test('each step back leads one step back; on the first one it ends the client', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.tap('我')
  await phone.sees('投诉建议')
  // Nothing that an older client has left there keeps anybody from leaving.
  await page.evaluate(() => localStorage.setItem('_doc/sbss_xzdtlist.json', '{}'))
  await phone.tap('退出')
  await phone.tap('退出登录')
  await phone.tap('确定')
  await phone.type('手机号', known)
  await phone.tap('下一步')
  await phone.tap('Kelmor区')
  await phone.sees('请输入验证码')
  const answer = district.hold('/loginyz')
  await page.keyboard.type(district.smsCode(known)!)
  await phone.back()
  await phone.sees('您在以下区域有账号，请选择区域')
  // The late answer signs nobody in.
  answer()
  // The released answer needs time to be worked off. Checked at once, the key would be empty in
  // any case and prove nothing.
  await phone.settles()
  expect(await phone.saved('tel')).toBeNull()
  await phone.tap('返回')
  await phone.sees('注册/登录')
  await phone.back()
  await phone.sees('Orvanta 已退出。')
  // From there a step back returns to the client.
  await page.goBack()
  await phone.sees('注册/登录')
})

test('starts over when five minutes have passed', async ({ phone }) => {
  // The clock must be replaced before the page opens, or timers that the page has already set
  // would run on the real one. runFor then fires what falls due within 300,000 ms, the five
  // minutes.
  await phone.page.clock.install()
  await phone.open('/login')
  await phone.type('手机号', known)
  await phone.tap('下一步')
  await phone.sees('Kelmor区')
  await phone.page.clock.runFor(300_000)
  await phone.sees('注册/登录')
  await phone.sees(known)
})

test('opens the legal texts without a sign-in, and keeps the number meanwhile', async ({
  phone,
}) => {
  await phone.open('/login')
  await phone.type('手机号', known)
  await phone.tap('隐私政策')
  await phone.sees('Orvanta隐私条款')
  await phone.tap('返回')
  await phone.sees(known)
  await phone.open('/yszcgl')
  await phone.sees('注册/登录')
})

test('parts that come behind the first step interrupt nobody who types, and tell whoever waits', async ({
  phone,
}) => {
  const { page } = phone
  phone.expectedErrors.push(/dynamically imported module|preload CSS|ERR_FAILED/)
  const parts = /assets\/Login(Edition|Code)/
  let tries = 0
  await page.route(parts, (route) => {
    tries++
    return route.abort()
  })
  await phone.open('/login')
  await phone.type('手机号', known)
  // The attempts so far, after mere typing. Had there been 2, the poll would go on pressing End
  // until there are 6, which shows that the client keeps trying.
  const typed = tries
  await expect
    .poll(async () => {
      // Whoever touches the phone counts as waiting for a few seconds.
      await page.keyboard.press('End')
      return tries
    })
    .toBeGreaterThan(typed + 3)
  await expect(page.getByRole('alertdialog').or(page.getByRole('alert'))).toHaveCount(0)
  await phone.tap('下一步')
  await phone.notice('网络异常!')
  // Nothing is tapped after this: the step that was asked for has to open by itself once its code
  // can be loaded.
  await page.unroute(parts)
  await phone.sees('您在以下区域有账号')
})
