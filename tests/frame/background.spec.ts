// What runs behind the screens: position reports, the sign of life, and what was done offline.
import type { Page, Route } from '@playwright/test'
import { present } from '../../district/account/presence'
import type { District } from '../../district/server'
import { equipment } from '../../district/world/equipment'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** Today at an hour, by the phone's clock. */
async function at(page: Page, hours: number, minutes = 0) {
  // Seconds and milliseconds are zeroed, so a run with 9 and 58 always begins at exactly 9:58:00
  // today. It is called before the sign-in, so that the client's timers are made on the installed
  // clock.
  const time = new Date()
  time.setHours(hours, minutes, 0, 0)
  await page.clock.install({ time })
}
/**
 * In milliseconds, as the clock wants them: 5 gives 300,000.
 */
const minutes = (count: number) => count * 60_000

/** Lets the client notice who is there and when they are reported. */
async function notices(phone: Phone) {
  // Needs an installed clock. The three seconds pass on the phone's clock and fire its timers; the
  // wait after them is real time, for answers that clock doesn't drive.
  await phone.page.clock.runFor(3000)
  await phone.page.waitForTimeout(300)
}

test.describe('the position', () => {
  const path = '/user/updateJwd'

  test('is reported every five minutes, in working hours only', async ({ phone, district }) => {
    const { page } = phone
    await at(page, 9, 58)
    await phone.signIn('grid worker')
    await notices(phone)
    expect(district.sent(path)).toEqual([])
    await page.clock.runFor(minutes(5))
    // Polled, because the request may reach the district only after runFor has returned. It is now
    // about 10:03, and at 9:58 nothing had been sent.
    await expect.poll(() => district.sent(path).length).toBe(1)
    const { id } = district.world.person('grid worker')
    const place = { userId: `${id}`, latitude: '29.72', longitude: '106.63' }
    expect(district.sent(path)[0]!.query).toEqual(place)

    // Eight hours later it ends by itself, and stays ended.
    await page.clock.fastForward(minutes(8 * 60))
    // fastForward fires a due timer once at most, while runFor goes through every tick. So the
    // hours are jumped over, and the ten minutes after them, two intervals long, are played in
    // full.
    await page.clock.runFor(minutes(10))
    // Counted here and not fixed, since the jump may have let a report through. The next jump ends
    // after ten the following morning, an hour at which reports would be due again, and the number
    // must still be the same.
    const reports = district.sent(path).length
    await page.clock.fastForward(minutes(16 * 60))
    await page.clock.runFor(minutes(10))
    await phone.settles()
    expect(district.sent(path)).toHaveLength(reports)
  })

  test('follows a change of the hours, and outlasts the sign-in', async ({ phone, district }) => {
    const { page } = phone
    await at(page, 20)
    await phone.signIn('grid worker')
    await notices(phone)
    await phone.tap('我')
    // Longer than one interval, so a report at this hour would have shown.
    await page.clock.runFor(minutes(6))
    expect(district.sent(path)).toEqual([])
    await phone.tap('24小时')
    expect(await phone.saved('pddwsj')).toBe('1')
    await notices(phone)
    // The change itself sends nothing: the first report comes only when an interval has passed.
    expect(district.sent(path)).toEqual([])
    await page.clock.runFor(minutes(5))
    await expect.poll(() => district.sent(path).length).toBe(1)

    await phone.tap('退出')
    await phone.tap('退出登录')
    await phone.tap('确定')
    await phone.sees('注册/登录')
    // The page has begun anew, and takes the reports over in its own time.
    const reports = async () => {
      // Each try of the poll moves the phone's clock on by another five minutes, so it doesn't
      // matter when the new page starts its timer.
      await page.clock.runFor(minutes(5))
      return district.sent(path).length
    }
    // One report was sent before the sign-out, so the second is the first from the new page. It
    // must still carry the same user and place.
    await expect.poll(reports).toBeGreaterThan(1)
    expect(district.sent(path)[1]!.query).toEqual(district.sent(path)[0]!.query)
  })

  test('asks to switch location on, once', async ({ phone, district }) => {
    // Must come before the sign-in, so that the client finds location refused from the start.
    await phone.page.context().clearPermissions()
    await phone.signIn('grid worker')
    await phone.sees('请打开定位')
    await phone.tap('取消')
    await phone.doesNotSee('请打开定位')
    expect(district.sent(path)).toHaveLength(0)
  })
})

test('the district knows who is there, also after it was away', async ({ phone, district }) => {
  const { id } = district.world.person('grid worker')
  // Taken once and read again by each poll: the district changes this very list as phones come and
  // go.
  const users = present(district.world)
  await phone.signIn('grid worker')
  await expect.poll(() => users).toEqual([id])
  district.down()
  await expect.poll(() => users).toEqual([])
  district.up()
  await expect.poll(() => users).toEqual([id])
  // Counted once the phone is back. A client that went on trying while connected would raise the
  // number in the second and a half that follows.
  const tries = district.sent('/userStatusWebSocket').length
  await phone.page.waitForTimeout(1500)
  expect(district.sent('/userStatusWebSocket')).toHaveLength(tries)

  // Without a reload or a tap, the loss of the stored sign-in alone must end the presence.
  await phone.page.evaluate(() => localStorage.clear())
  await expect.poll(() => users).toEqual([])
})

test('video calls follow the network', async ({ phone, district }) => {
  const { page } = phone
  await phone.signIn('grid worker')
  // The listener is added after the sign-in, so calls made until then are not in the list. It
  // lives in the page and would be lost with a reload.
  await page.evaluate(() => {
    const calls: string[] = []
    Object.assign(window, { calls })
    addEventListener('host', (event) => {
      const { call, args } = (event as CustomEvent).detail
      if (call === 'post') calls.push(`${args[0].action} ${args[0].params.userid ?? ''}`)
    })
  })
  const calls = () => page.evaluate(() => (window as unknown as { calls: string[] }).calls)
  await phone.offline()
  expect(await phone.launch('pdwlshow')).toBe('false')
  // The space at the end stays because this call has no userid.
  await expect.poll(calls).toEqual(['TRTCLoginOut '])
  await phone.online()
  expect(await phone.launch('pdwlshow')).toBe('true')
  const { phone: number } = district.world.person('grid worker')
  await expect
    .poll(async () => (await calls()).at(-1))
    .toMatch(new RegExp(`^TRTCLogin .+-App${number}$`))
})

test.describe('what was done without a network', () => {
  const rooms = '/partroInspection/unnetEquipmentSave'
  const readings = '/partroInspection/equipmentInspection'
  // The order counts: workOffline fills these keys by place, with patrols, then the reading of
  // type 1, then that of type 0, and left answers in the same order.
  const queues = [
    '_doc/sbss_xzdtlist.json',
    '_doc/sbss_xzlistzysbxz.json',
    '_doc/sbss_xzlistfdjxz.json',
  ]

  test.beforeEach(({ phone }) => phone.signIn('grid worker'))

  /** Four patrols of rooms, and the readings of one device of either kind. */
  async function workOffline(phone: Phone, { world }: District) {
    const { id: userId } = world.person('grid worker')
    const [room] = equipment(world)
    // The four differ only in their number, by which a later test tells which of them are still
    // waiting.
    const patrol = (number: number) => ({ id: room!.id, userId, typeId: 1, number, yh: [] })
    const reading = (checkType: number) => [{ checkType, ptid: room!.devices[0]!.id }]
    // Offline comes first, or the client could send a list while the others are still being
    // written.
    await phone.offline()
    await phone.page.evaluate(
      (lists) => lists.forEach(([key, list]) => localStorage.setItem(key!, list!)),
      [[1, 2, 3, 4].map(patrol), [reading(1)], [reading(0)]].map((list, place) => [
        queues[place],
        JSON.stringify(list),
      ]),
    )
    // The count before anything goes out. Four patrols and two readings must later make it six
    // more.
    return world.inspections.length
  }
  // A key that is gone gives null, so an empty list left in storage would not pass for nothing.
  const left = (phone: Phone) => Promise.all(queues.map((key) => phone.saved(key)))
  const nothing = [null, null, null]

  test('goes out once and in order', async ({ phone, district }) => {
    await workOffline(phone, district)
    await phone.online()
    await expect.poll(() => left(phone)).toEqual(nothing)
    const sent = district.sent('/partroInspection').filter(({ method }) => method === 'POST')
    expect(sent.map(({ path }) => path)).toEqual([rooms, rooms, rooms, rooms, readings, readings])
    // The queued reading holds no userId, so it has to be added on the way out.
    expect(sent[4]!.json).toMatchObject({ userId: district.world.person('grid worker').id })
  })

  // Each way breaks off the first reading, after the patrols are through, and ends with a phone
  // that can send again.
  const dies: Record<string, (phone: Phone, district: District) => Promise<unknown>> = {
    async 'the network'(phone) {
      const { page } = phone
      const broken = new Promise<void>((resolve) => {
        // The phone is offline before the request fails, so a retry can't slip out in between. The
        // route holds for one request, and the next gets through.
        const breakOff = (route: Route) =>
          phone.offline().then(() => route.abort().finally(resolve))
        void page.route(`**${readings}`, breakOff, { times: 1 })
      })
      await phone.online()
      await broken
      await phone.online()
    },
    async 'the district'(phone, district) {
      // The request has arrived when the district goes down, but its answer is lost. The client
      // can't tell whether it was recorded.
      district.reply(readings, () => district.down(), 1)
      await phone.online()
      await expect.poll(() => district.sent(readings).length).toBe(1)
      await phone.settles()
      district.up()
      await phone.reload()
    },
    async 'the page'(phone, district) {
      district.reply(readings, () => new Promise(() => {}), 1)
      await phone.online()
      await expect.poll(() => district.sent(readings).length).toBe(1)
      // As long as the district may be at work on it, it doesn't go out again.
      await phone.page.clock.install({ time: Date.now() + 61_000 })
      // The new page starts with a clock 61 seconds ahead, and so finds the wait over.
      await phone.reload()
    },
  }
  for (const [what, die] of Object.entries(dies))
    test(`arrives once although ${what} dies on the way`, async ({ phone, district }) => {
      const before = await workOffline(phone, district)
      await die(phone, district)
      await expect.poll(() => left(phone)).toEqual(nothing)
      // The patrols were answered before the break and must not go out again. Readings may be sent
      // twice, so for them the records are counted: one taken down twice would make seven.
      expect(district.sent(rooms)).toHaveLength(4)
      expect(district.world.inspections).toHaveLength(before + 6)
    })

  test('waits when it was not accepted, and lets the others pass', async ({ phone, district }) => {
    await workOffline(phone, district)
    district.reply(rooms, { code: 500, msg: '系统维护中' }, 1)
    // What a hotel's network says before one has signed in to it.
    district.reply(rooms, '<!doctype html><title>登录</title>', 1)
    // Each of the three answers serves one request, so three patrols fail and the fourth passes.
    // This one fails by its HTTP status, the first by the code in its body.
    district.status(rooms, 502, 1)
    await phone.online()
    await expect.poll(() => left(phone)).toEqual([expect.any(String), null, null])
    const waiting = JSON.parse((await phone.saved(queues[0]!))!) as { number: number }[]
    expect(waiting.map(({ number }) => number)).toEqual([1, 2, 3])
    await phone.sees('设施设备巡查：系统维护中')
    await phone.reload()
    await expect.poll(() => left(phone)).toEqual(nothing)
    // Four at first, and the three that waited once more.
    expect(district.sent(rooms)).toHaveLength(7)
  })

  test('is tried again though the phone never says that the network is back', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    // Installed before the network returns, so that the pauses between tries run on this clock.
    await page.clock.install()
    await workOffline(phone, district)
    // Without a count the 502 lasts until dead is called.
    const dead = district.status(rooms, 502)
    await phone.online()
    await expect.poll(() => district.sent(readings).length).toBe(2)
    await phone.settles()
    // Four patrols went out at first; each minute must bring at least four more, so 8 and then 12.
    for (const count of [8, 12]) {
      await page.clock.runFor(60_000)
      await expect.poll(() => district.sent(rooms).length).toBeGreaterThanOrEqual(count)
      await phone.settles()
    }
    dead()
    await page.clock.runFor(minutes(5))
    await expect.poll(() => left(phone)).toEqual(nothing)
  })

  test('is listed with the reason of a refusal, until it is sent or given up', async ({
    phone,
    district,
  }) => {
    await workOffline(phone, district)
    // The refusal holds until accept is called, which must happen before the upload is tapped.
    const accept = district.reply(rooms, { code: 500, msg: '今日已巡查' })
    await phone.online()
    await phone.sees('设施设备巡查：今日已巡查')
    await phone.tap('确定')
    await phone.tap('我')
    await phone.tap('待上传')
    await expect(phone.page.getByRole('dialog', { name: '待上传' })).toBeInViewport()
    await expect(phone.page.getByText('未被接收')).toHaveCount(4)
    await phone.page.getByRole('button', { name: '放弃' }).first().tap()
    await phone.choose('放弃')
    await expect(phone.page.getByText('未被接收')).toHaveCount(3)
    accept()
    await phone.tap('立即上传')
    await phone.notice('已全部上传')
    await phone.doesNotSee('待上传')
    expect(await left(phone)).toEqual(nothing)
    // What was noted about the refusals must go along with the queues.
    expect(await phone.saved('outbox_notes')).toBeNull()
  })
})
