// Moving between screens: what comes late, the place on a return, and who may act when.
import { expect, test } from '../fixtures'
import { Phone } from '../phone'

test('what was tapped on a slow network opens nothing once the user has moved on', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('community leader')
  // The answer has to be held before the tap, for a request sent earlier would slip through. What
  // hold returns is the function that lets the answer go.
  const answer = district.hold('/taskAssign/isPostOrGet')
  await phone.tap('隐患整治')
  await phone.waits()
  await phone.tap('扫一扫')
  await expect(page).toHaveURL(/#\/xcpc_scan$/)
  answer()
  await phone.settles()
  // The same address is expected twice. The first look shows that the user has moved on, and only
  // this one, after the late answer, shows that the forgotten tap no longer opens its screen.
  await expect(page).toHaveURL(/#\/xcpc_scan$/)
  await phone.tap('返回')
  await phone.settles()
  await expect(page).toHaveURL(/#\/index$/)
  // A tap that came to nothing must not block the next one: the same button has to work as usual
  // now.
  await phone.tap('隐患整治')
  await expect(page).toHaveURL(/#\/yhzz_btn/)
})

test('a tap waits for what an earlier look at the home screen has asked for', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  // A plain JSON page of the same origin runs no client, so the hold is in place before the home
  // screen starts and asks for the right.
  await phone.page.goto('/settings.json')
  const answer = district.hold('/monitoringPlan/isRight')
  await phone.open('/index', { saved: { index_rights: '' } })
  await phone.tap('消息')
  await expect(phone.page).toHaveURL(/#\/message$/)
  await phone.tap('主页')
  await phone.tap('监督检查计划')
  // The request was sent on the first look at the home screen, before the user went to the
  // messages. The tap has to wait for that answer, and goes on by itself as soon as it is
  // released.
  await phone.waits()
  answer()
  await expect(phone.page).toHaveURL(/#\/tongji_1$/)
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
  // The refusal is set while the request is still held, so it is what answer() lets out. The last
  // argument limits it to one reply.
  district.reply('/news/newsList', { code: 1, msg: '系统维护中' }, 1)
  answer()
  await phone.settles()
  // The refusal has arrived by now but belongs to a screen out of sight. It may be told only after
  // the return, which the next lines check.
  await expect(page.getByRole('alert')).toBeHidden()
  await phone.tap('返回')
  await phone.notice('系统维护中')
  await phone.sees('加载失败，点击重试')
})

test('who gives up waiting for the first screen can ask again for what it shows', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  const answer = district.hold('/nineStore/selectNineStoreById')
  // A link opens it in a page of its own, where nothing lies below it.
  const later = await phone.restart()
  await later.open('/jxmd_see', { saved: { xqda_params: { xq_id: id } } })
  await later.waits()
  // Going back ends the waiting but leaves the user on this screen, which must then offer to load
  // again.
  await later.back()
  answer()
  await later.tap('加载失败，点击重试')
  await later.sees('单位名称')
  await later.doesNotSee('重试')
})

test('a late save neither closes the next form nor speaks of its record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // The world must hold at least two such records, since both are used below without a check.
  const [one, other] = district.world.archives.filter(({ kind }) => kind === 'jxmd')
  const save = '/nineStore/updateNineStore'
  await phone.signIn('grid worker')
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: one!.id } } })
  await phone.type('单位名称', '改过的名字')
  const answer = district.hold(save)
  await phone.tap('保存')
  // The save has to reach the server before the user leaves; otherwise there would be no late
  // answer to test.
  await expect.poll(() => district.sent(save).length).toBe(1)
  await phone.back()
  await expect(page).toHaveURL(/#\/index$/)
  await phone.open('/jxmd_edit', { saved: { xqda_params: { xq_id: other!.id } } })
  await phone.type('单位名称', '另一家店')
  answer()
  await phone.settles()
  await phone.doesNotSee('保存成功')
  await phone.sees('另一家店')
  await expect(page).toHaveURL(/#\/jxmd_edit$/)
  // Silence towards the user does not mean that the save was dropped: the first record carries its
  // new name.
  expect(JSON.stringify(one!.record)).toContain('改过的名字')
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
  // Guards the test itself. Near the top, the place found again could not be told from a screen
  // that simply starts at 0.
  expect(before).toBeGreaterThan(100)

  const answer = district.hold('/addressBook/selectCommunication')
  await last.tap()
  await expect(page).toHaveURL(/#\/street/)
  await phone.back()
  await expect(page).toHaveURL(/#\/address$/)
  // With the list held back there is nothing to scroll yet, so the place can be restored only once
  // the answer has filled the screen. That is why the next check polls.
  expect(await offset()).toBe(0)
  answer()
  await expect.poll(offset).toBe(before)
  // Opened anew it begins at its top.
  await phone.tap('我')
  await phone.tap('通讯')
  await phone.settles()
  expect(await offset()).toBe(0)
})

// The first pair leaves `without` undefined and changes nothing. The second takes away
// navigator.locks, which browsers offer only in secure contexts, so the client must manage without
// it.
for (const [address, without] of [['a secure address'], ['a plain http address', 'locks']])
  test(`one window works at a time, at ${address}`, async ({ phone, district }) => {
    const { page } = phone
    const context = page.context()
    const remove = (name: string) =>
      Object.defineProperty(Navigator.prototype, name, { value: undefined })
    if (without) await context.addInitScript(remove, without)
    const elsewhere = '已在另一个窗口中打开'

    await phone.signIn('grid worker')
    await phone.tap('我')
    await phone.sees('投诉建议')
    await phone.reload()
    await phone.sees('投诉建议')
    // A page of the same context shares localStorage with the first one, as two tabs of a browser
    // do.
    const other = new Phone(await context.newPage(), district)
    await other.page.goto('/')
    await other.sees(elsewhere)
    await phone.tap('投诉建议')

    // Whatever still runs there writes nothing any more, and the way back begins at the home screen.
    await page.evaluate(() => setInterval(() => localStorage.setItem('late', '1')))
    await other.tap('在此窗口使用')
    await phone.sees(elsewhere)
    await other.sees('目标考核')
    // The timer of the first window would write the entry again at once if it still ran. The
    // reload gives it time, and the entry must still be missing afterwards.
    await other.page.evaluate(() => localStorage.removeItem('late'))
    await other.reload()
    await other.sees('目标考核')
    expect(await other.saved('late')).toBeNull()
    await phone.tap('在此窗口使用')
    await expect(page).toHaveURL(/#\/index$/)
    await phone.back()
    await phone.notice('再按一次退出应用')

    await other.sees(elsewhere)
    // Nobody is asked when the other window has been closed.
    await phone.page.close()
    await other.page.reload()
    await other.sees('目标考核')
  })

test('a busy phone that starts slowly takes its own window for no other', async ({ phone }) => {
  // Only the first timeout the client asks for is replaced. The real function is put back at once,
  // and the signal handed out aborts in a microtask, right after the current code has run.
  await phone.page.addInitScript(() => {
    const { timeout } = AbortSignal
    // Time is up just when the right to work comes.
    AbortSignal.timeout = () => {
      AbortSignal.timeout = timeout
      const control = new AbortController()
      queueMicrotask(() => control.abort())
      return control.signal
    }
  })
  await phone.page.goto('/')
  await phone.sees('欢迎登录')
})
