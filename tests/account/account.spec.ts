// The user's own screens: leaving without a trace, other identities, updates, address book.
import type { District } from '../../district/server'
import { equipment } from '../../district/world/equipment'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const rooms = '/partroInspection/unnetEquipmentSave'

/** Leaves the patrol of a room waiting; the backend refuses it until the answer is called. */
async function leaveUnsent(phone: Phone, district: District) {
  // 508 is the special-street worker, so `left` fits tests that sign in as that user. The grid
  // worker is 501; a test with that one can use `accept` and leave `left` aside.
  const patrol = { id: equipment(district.world)[0]!.id, userId: 508, typeId: 1, yh: [] }
  const accept = district.reply(rooms, { code: 500, msg: '系统维护中' })
  // Goes straight into the browser's storage, past the screen that would fill it. The phone must
  // already show a page of the client, because localStorage belongs to the page's origin.
  await phone.page.evaluate(
    (list) => localStorage.setItem('_doc/sbss_xzdtlist.json', list),
    JSON.stringify([patrol]),
  )
  // How the list is expected in `outbox`: the owner as text, the storage key it came from, and the
  // patrol unchanged.
  const entry = { userId: '508', edition: 1, key: '_doc/sbss_xzdtlist.json', entries: [patrol] }
  return { accept, patrol, left: [entry] }
}

/** The keys that the stores hold, without what every start writes. */
async function stored({ page }: Phone) {
  // Apart from `Height$` the names match anywhere in a key. A key that every start writes has to
  // be added here, or the exact comparisons below fail.
  const ofStart = /Height$|contentPadding|keptFiles|pdwlshow|visited|vue-router|boxed/
  // Both stores are merged into one object, so a key that is in both counts once.
  const keys = await page.evaluate(() => Object.keys({ ...localStorage, ...sessionStorage }))
  // Sorted, so expected lists have to be in alphabetical order.
  return keys.filter((key) => !ofStart.test(key)).sort()
}

test('signing out leaves nothing but what could not be sent', async ({ phone, district }) => {
  await phone.signIn('special-street worker')
  await phone.tap('我')
  const { accept, patrol, left } = await leaveUnsent(phone, district)
  await phone.tap('切换身份/退出')
  await phone.tap('退出登录')
  await phone.tap('确定')
  // The backend's refusal of the patrol: the client tries to send what is waiting before it lets
  // the user go. The next confirmation leaves the patrol behind.
  await phone.sees('设施设备巡查：系统维护中')
  await phone.tap('确定')
  await phone.sees('注册/登录')
  // The stores are compared exactly below, so writes that are still under way have to be over
  // first.
  await phone.settles()
  expect(await stored(phone)).toEqual(['outbox', 'outbox_notes', 'showed'])
  expect(JSON.parse((await phone.saved('outbox'))!)).toEqual(left)

  // It goes out when the client starts the next time, whoever uses it then.
  accept()
  await phone.signIn('grid worker')
  // Sending runs beside the sign-in. Once the outbox is gone the last request can be examined.
  await expect.poll(() => phone.saved('outbox')).toBeNull()
  // The patrol still carries userId 508, although the grid worker is signed in by now.
  expect(district.sent(rooms).at(-1)!.json).toEqual(patrol)
  expect(district.world.inspections.at(-1)!.object).toBe(patrol.id)
})

// `accept` is not taken from `leaveUnsent` here, so the refusal lasts to the end and the patrol is
// still waiting when its owner returns.
test('who signs in again finds what was not taken', async ({ phone, district }) => {
  await phone.signIn('special-street worker')
  // By then the client has noticed who is there.
  await expect.poll(() => district.sent('/user/updateJwd').length).toBe(1)
  await phone.tap('我')
  await leaveUnsent(phone, district)
  await phone.tap('切换身份/退出')
  await phone.tap('退出登录')
  await phone.tap('确定')
  await phone.sees('设施设备巡查：系统维护中')
  await phone.tap('确定')
  await phone.sees('注册/登录')

  // Renamed, because `phone` is already the fixture.
  const { phone: number } = district.world.person('special-street worker')
  district.reply('/taskList/get', { code: 0, rows: [] })
  await phone.type('手机号', number)
  await phone.tap('下一步')
  await phone.tap('Kelmor区')
  await phone.sees('请输入验证码')
  // Typed without naming a field, so the screen itself must have put the focus where the code
  // belongs.
  await phone.page.keyboard.type(district.smsCode(number)!)
  await phone.tap('我')
  await phone.tap('待上传')
  await phone.sees('未被接收')
})

test('a cancelled account is gone, and what it had done has arrived', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('我')
  // Used twice: the first cancellation is refused, the second goes through.
  const cancel = async () => {
    await phone.tap('退出')
    await phone.tap('注销账号')
    await phone.sees('账号注销后，将无法登录APP，是否确认注销?')
    await phone.tap('确定')
  }
  // The 1 limits the refusal to one request, so the second cancellation gets the district's usual
  // answer.
  district.reply('/logoutUser', { code: 500, msg: '您还有未完成的任务' }, 1)
  await cancel()
  await phone.notice('您还有未完成的任务')
  // The name is still there: a refused cancellation must not sign the user out.
  await phone.sees('李明')

  // Something is half written, with a photo that does not arrive.
  await phone.open('/ordinary_inspection')
  await phone.type(/请描述内容/, '一户居民的身份证号')
  // The function that would release the upload is dropped, so the photo stays on the phone until
  // the cancellation clears it away.
  district.hold('/partroInspection/uploadImg')
  await phone.pick('相机', 'shop.jpg')
  await phone.tap('返回')
  await phone.tap('我')
  // Counts the photos that the client keeps in IndexedDB.
  const files = () =>
    phone.page.evaluate(async () => {
      // Opened without a version, which takes the database as the client made it. The handler is
      // set in the same turn, before the success event can fire.
      const request = indexedDB.open('files')
      await new Promise((resolve) => (request.onsuccess = resolve))
      const all = request.result.transaction('files').objectStore('files').count()
      await new Promise((resolve) => (all.onsuccess = resolve))
      // A connection left open would hold up the client if it wanted to delete or upgrade the
      // database.
      request.result.close()
      return all.result
    })
  // Makes sure that there is a photo to lose; without it the count of 0 at the end would prove
  // nothing.
  await expect.poll(files).toBe(1)

  const { accept } = await leaveUnsent(phone, district)
  // Accepted at once: the patrol is still waiting in storage, and the cancellation has to find and
  // send it.
  accept()
  await cancel()
  await phone.sees('注册/登录')
  await phone.settles()
  // Unlike after signing out, no outbox remains: the patrol was taken, and the draft went with the
  // account.
  expect(await stored(phone)).toEqual(['showed'])
  await expect.poll(files).toBe(0)
  const paths = district.sent('').map(({ path }) => path)
  // The last `/logoutUser` is meant, since the first was the refused one. Work sent after the
  // cancellation would come from an account that no longer exists.
  expect(paths.indexOf(rooms)).toBeLessThan(paths.lastIndexOf('/logoutUser'))
  await phone.type('手机号', '15400001001')
  await phone.tap('下一步')
  await phone.sees('该手机号没有账号')
})

test('a cancellation whose answer gets lost ends the sign-in once it is known', async ({
  phone,
  district,
}) => {
  await phone.signIn('special-street worker')
  await phone.tap('我')
  const cancel = async () => {
    await phone.tap('切换身份/退出')
    await phone.tap('注销账号')
    await phone.tap('确定')
  }
  // Nobody tells how many accounts there are afterwards.
  const count = '/kmsf-app/checkUser'
  // Worked out at every request: 2 accounts until a `/logoutUser` has arrived, and an empty answer
  // from then on. So the client can't learn from the count whether the cancellation succeeded.
  const answer = district.reply(count, () => (district.sent('/logoutUser').length ? '' : 2))
  // The request arrives and its answer doesn't, so the backend has cancelled the account while the
  // client sees a network error.
  await phone.losesAnswer('/logoutUser')
  await cancel()
  await phone.notice('网络异常!')
  // As long as the outcome is unknown the user stays signed in.
  await phone.sees('郑成')

  // From here the count is answered as usual, and the second attempt can end the sign-in.
  answer()
  await cancel()
  await phone.sees('注册/登录')
  await phone.settles()
  // The first request counts too: it had arrived, though its answer was lost.
  expect(district.sent('/logoutUser')).toHaveLength(2)
  expect(await stored(phone)).toEqual(['showed'])
})

// Two failed changes come first, then one that succeeds while a patrol can't be sent.
test('another identity begins with nothing of the one before', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('special-street worker')
  await phone.tap('我')
  const become = async (unit: string) => {
    await phone.tap('切换身份/退出')
    await phone.doesNotSee('关闭程序')
    await phone.tap(unit)
  }
  // Refused, and broken: the user stays who they are.
  district.reply('/changeUser', { code: 500, msg: '该身份已停用' }, 1)
  await become('Brisel社区')
  // The backend's own words are shown. The bare 502 further down has none, so a general notice
  // takes their place.
  await phone.notice('该身份已停用')
  await expect(page.locator('.person')).toContainText('Quellis街道')
  district.status('/changeUser', 502, 1)
  await become('Brisel社区')
  await phone.notice('服务器出错了')
  await expect(page.locator('.person')).toContainText('Quellis街道')
  // The stored id has to agree with the name on the screen after both failures.
  expect(await phone.saved('userId')).toBe('508')

  // Put there after the failed attempts, so that the refusal shows up in the change that succeeds.
  const { accept, left } = await leaveUnsent(phone, district)
  await become('Brisel社区')
  await phone.sees('设施设备巡查：系统维护中')
  await phone.tap('确定')
  await phone.notice('切换成功!')
  await expect(page.locator('.person')).toContainText('Brisel社区')
  // The work list leads to screens that need them.
  expect(JSON.parse((await phone.saved('yhuserInfo'))!).jc).toBe('Brisel社区')
  // The patrol stays under 508, the identity that made it, and is not handed to the new one.
  expect(JSON.parse((await phone.saved('outbox'))!)).toEqual(left)
  accept()
  // The start of the client sends the outbox, so a reload is enough; nobody has to sign in again.
  await phone.reload()
  await phone.tap('主页')
  await phone.sees('数据查询')
  await expect.poll(() => phone.saved('outbox')).toBeNull()
})

test('nobody is signed out halfway', async ({ phone }) => {
  // Offline, parts of the client that load on demand can't be fetched. The browser reports that,
  // and these reports must not fail the test.
  phone.expectedErrors.push(/dynamically imported module|preload CSS/)
  await phone.signIn('grid worker')
  await phone.tap('我')
  await phone.sees('投诉建议')
  await phone.offline()
  await phone.tap('退出')
  // Without a network the way out doesn't even open, so nothing has been cleared yet.
  await phone.notice('网络异常!')

  await phone.online()
  await phone.tap('退出')
  await phone.sees('退出登录')
  // The network goes after the menu has opened. From there signing out must reach its end without
  // the backend.
  await phone.offline()
  await phone.tap('退出登录')
  await phone.tap('确定')
  await phone.sees('注册/登录')
  expect(await phone.saved('userId')).toBeNull()
})

test('tells about itself, and finds no newer version', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.tap('我')
  await phone.tap('关于Orvanta')
  await phone.sees('版本号V1.0.0')
  await phone.tap('检测更新')
  await phone.notice('没有最新版本!')
  await phone.tap('APP二维码')
  await expect(phone.page.getByAltText('APP二维码')).toBeVisible()
  // Closes the picture alone; the screen with the version stays.
  await phone.back()
  await expect(phone.page.getByAltText('APP二维码')).toBeHidden()
  await phone.sees('版本号V1.0.0')

  // The way back doesn't lead through all of it again.
  await phone.tap('隐私政策管理')
  await phone.sees('用户协议')
  await phone.tap('返回')
  await expect(phone.page).toHaveURL(/#\/me$/)
  // A further step back stays on the same screen, so the screens visited before must have left the
  // history.
  await phone.back()
  await expect(phone.page).toHaveURL(/#\/me$/)
})

test('a unit is found by its name without asking for everybody; its people are called with one tap', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // Runs at the next page load, so it has to come before the sign-in. It turns a call to the
  // host's dialler into a console message that the test can wait for.
  await page.addInitScript(() =>
    addEventListener('host', (event) => {
      const { call, args } = (event as CustomEvent).detail
      if (call === 'dial') console.log('called', args[0])
    }),
  )
  // The world is changed before the sign-in, so that the client reads it in this state.
  const [unit] = district.world.units
  unit!.officeTel = '0'
  // Two numbers with an empty piece between them. The links expected below are these two alone:
  // neither the blank nor the office's '0' becomes one.
  unit!.dutyTel = '0200-1,,0200-2'
  const nobody = district.world.person('community leader')
  nobody.phone = ''
  // A copy under a new id, to which no person belongs; hence the entry without a button below.
  district.world.units.push({ ...unit!, id: 1999, jc: '新设科室' })
  await phone.signIn('grid worker')
  await phone.tap('通讯')
  const first = page.locator('.unit').first()
  await expect(first.getByRole('link')).toHaveText(['0200-1', '0200-2'])

  await phone.type('搜索', '新设科室')
  await expect(page.locator('.unit')).toHaveCount(1)
  await expect(page.locator('.unit').getByRole('button')).toHaveCount(0)

  await phone.type('搜索', '桥头')
  // Checked before the unit is opened: finding it by name must not have asked for people.
  expect(district.sent('/addressBook/selectUserInfo')).toEqual([])
  await phone.tap('桥头社区 3人')
  await phone.sees('李明')
  await phone.doesNotSee(nobody.name)
  // Waiting begins before the tap, or the message could come first and be missed.
  const called = page.waitForEvent('console', (message) => message.text().startsWith('called'))
  await page.getByRole('link', { name: '彭慧' }).tap()
  expect((await called).text()).toBe(
    `called ${district.world.people.find(({ name }) => name === '彭慧')!.phone}`,
  )

  await phone.tap('返回')
  await expect(page).toHaveURL(/#\/address$/)
  await phone.sees('桥头社区')
  // The search still applies after the way back; otherwise the other units would be listed again.
  await phone.doesNotSee('河湾社区')
})

test('a complaint that may have arrived goes out again only when its author wants that', async ({
  phone,
  district,
}) => {
  const complaints = '/hzController/hzInsertComPlain'
  await phone.signIn('grid worker')
  await phone.open('/complain')
  await phone.type('请输入内容(100字以内)', '路灯不亮')
  await phone.losesAnswer(complaints)
  await phone.tap('提交')
  // To the user this looks like a plain failure, although the complaint has arrived.
  await phone.notice('提交失败！')
  await phone.tap('提交')
  await phone.sees('可能已经送达')
  await phone.tap('取消')
  // The one that arrived at first: neither the second tap nor the refusal to repeat it has sent
  // anything.
  expect(district.sent(complaints)).toHaveLength(1)
  await phone.tap('提交')
  await phone.tap('再次提交')
  await phone.notice('提交成功!')
})

test('a complaint on its way when the browser is killed does not go out twice by itself', async ({
  phone,
  district,
}) => {
  const complaints = '/hzController/hzInsertComPlain'
  await phone.signIn('grid worker')
  await phone.open('/complain')
  await phone.type('请输入内容(100字以内)', '路灯不亮')
  // Never released, so the client can't know the outcome when it is killed.
  district.hold(complaints)
  await phone.tap('提交')
  // The browser may be killed only after the request has arrived; otherwise there would be no
  // doubt to remember.
  await expect.poll(() => district.sent(complaints).length).toBe(1)
  // Yields a new phone; the old one isn't used any more.
  const later = await phone.restart()
  await later.open('/complain')
  await later.sees('路灯不亮')
  // Both the text and the doubt about it have to outlive the restart, so this tap asks instead of
  // sending.
  await later.tap('提交')
  await later.sees('可能已经送达')
  expect(district.sent(complaints)).toHaveLength(1)
})

test('the other identities are offered as soon as somebody tells that there may be some', async ({
  phone,
  district,
}) => {
  const street = '/partroInspection/isQLXStreet'
  // The start of the client and the home screen ask.
  district.reply(street, { code: 500, msg: '系统维护中' }, 2)
  await phone.signIn('special-street worker')
  // Set before the tap, because opening this screen asks for the third time, after the two
  // failures.
  const answer = district.hold(street)
  await phone.tap('我')
  // While the answer is out the button speaks of leaving alone; with the answer it offers the
  // change of identity too.
  await phone.sees('退出')
  answer()
  await phone.tap('切换身份/退出')
  await phone.sees('Quellis街道')
})

test('nobody waits twice for identities before they can leave', async ({ phone, district }) => {
  const street = '/partroInspection/isQLXStreet'
  district.reply(street, { code: 500, msg: '系统维护中' }, 2)
  await phone.signIn('grid worker')
  // Held to the end of the test, so the menu below has to open without the identities.
  district.hold(street)
  await phone.tap('我')
  await phone.tap('退出')
  await phone.waits()
  // Gives up the first wait. The second tap must then bring the menu within 5 seconds, though the
  // question is still unanswered.
  await phone.back()
  await phone.doesNotSee('正在加载...')
  await phone.tap('退出')
  await expect(phone.page.getByText('退出登录')).toBeVisible({ timeout: 5000 })
})
