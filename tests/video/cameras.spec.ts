// Cameras: watched live by one person at a time, and given back however the viewing ends.
import type { Page } from '@playwright/test'
import { processReports } from '../../district/gas_station/processes'
import { ahead, setClock } from '../../scripts/daytime.js'
import { expect, test } from '../fixtures'
import { Phone } from '../phone'

/**
 * The tests read the fate of a camera from the status in the query of this request: '0' when a
 * client takes it, '1' when it gives it back.
 */
const lock = '/RealTimeVideo/serviceVideo'
/**
 * Saved under spjk_params before the list opens, it stands in for the walk through the figures, so
 * a test can begin at the cameras.
 */
const unit = { dw_id: 131, dw_mc: '石门社区', lev: 2 }

const firstCamera = (page: Page) => page.locator('.pair button').first()
/**
 * The player is a document of its own inside the page, so its buttons, its status and its video
 * are reached through the frame and not by the locators of the page.
 */
const player = (page: Page) => page.frameLocator('iframe[title=视频监控]')
/** Seconds that the live picture has run. */
const time = (page: Page) =>
  player(page)
    .locator('video')
    .evaluate(
      (film: HTMLVideoElement) =>
        film.currentTime - (film.buffered.length && film.buffered.start(0)),
    )

test('a worker goes from the figures to a camera, watches it and gives it back', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // A function, so that each poll reads the requests afresh; a list taken once would never grow.
  const states = () => district.sent(lock).map(({ query }) => query.status)
  await phone.signIn('Sunmere worker')
  await phone.open('/spjk_tongji_1')
  await phone.tap(/石门社区/)
  await phone.sees('石门社区视频监控')
  await phone.tap(/小区.*%/)
  await phone.tap('筛选')
  await phone.sees('小区')
  await phone.type('单位名称', '新村')
  await phone.tap('确定')
  await phone.doesNotSee(/渡口巷/)
  const camera = firstCamera(page)
  await camera.tap()
  // A live stream may be joined far from zero, so the start of the buffer is taken off: a buffer
  // from 100 and a position of 100.6 make 0.6. With nothing buffered, 0 is taken off.
  await expect.poll(() => time(page)).toBeGreaterThan(0.5)

  // The phone's back key closes the player alone.
  await phone.back()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(page).toHaveURL(/spjk_list$/)
  // The whole list is compared, so a camera given back twice would fail here as well.
  await expect.poll(states).toEqual(['0', '1'])

  await camera.tap()
  await player(page).getByRole('button', { name: '关闭' }).tap()
  await expect.poll(states).toEqual(['0', '1', '0', '1'])

  // The camera is free for others also when the client ends.
  await camera.tap()
  await expect(page.locator('iframe')).toBeVisible()
  await page.goto('about:blank')
  // The first four entries belong to the two viewings above. The page is gone by now, so what the
  // district received is the one witness left.
  await expect.poll(() => states().slice(4)).toEqual(['0', '1'])
  // The count covers the whole test: had either of the earlier closings sent this too, it would
  // already be past 1.
  await expect.poll(() => district.sent('/RealTimeVideo/serviceCloseToClient').length).toBe(1)
})

test('of two who want one camera, whoever stands higher gets it', async ({
  phone,
  district,
  browser,
}) => {
  await phone.signIn('Sunmere worker')
  await phone.open('/spjk_list', { saved: { spjk_params: unit } })
  await firstCamera(phone.page).tap()
  await expect.poll(() => time(phone.page)).toBeGreaterThan(0)

  // A context of its own keeps the leader's storage apart from the worker's, so both stay signed
  // in side by side. Without hasTouch, Playwright refuses to tap.
  const context = await browser.newContext({
    baseURL: district.url,
    hasTouch: true,
    isMobile: true,
  })
  // This has to come before the page is made and loads anything, as init scripts run ahead of the
  // page's own. The function is sent over as text, so it gets the value of ahead as an argument.
  await context.addInitScript(setClock, ahead)
  const leader = new Phone(await context.newPage(), district)
  await leader.signIn('district leader', 3)
  await leader.open('/spjk_list', { saved: { spjk_params: unit } })
  await firstCamera(leader.page).tap()
  // Once the leader's picture runs, the camera has changed hands, and the worker's player can be
  // asked what it tells.
  await expect.poll(() => time(leader.page)).toBeGreaterThan(0)

  await expect(player(phone.page).getByRole('status')).toHaveText(
    '上级领导正在查看视频，请稍后查看。',
  )
  await player(phone.page).getByRole('button', { name: '关闭' }).tap()
  await phone.sees(/周建国正在查看/)
  await phone.tap('确定')
  await phone.open('/spjk_list')
  await firstCamera(phone.page).tap()
  await phone.notice(/周建国正在查看该摄像头/)
  await expect(phone.page.locator('iframe')).toHaveCount(0)

  // A phone that is switched off says nothing: its lost connection frees the camera.
  await context.close()
  await firstCamera(phone.page).tap()
  await expect.poll(() => time(phone.page)).toBeGreaterThan(0)
})

test('nothing is told of a viewing that has ended where the backend has nothing to say', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const messages = '/RealTimeVideo/serviceVideoMessage'
  district.reply(messages, { code: 500 })
  await phone.signIn('Sunmere worker')
  await phone.open('/spjk_list', { saved: { spjk_params: unit } })
  // The wait begins before the tap, or the request could pass unseen, and is awaited further down.
  // The question mark keeps out serviceVideoMessage, whose path starts with the same letters.
  const taken = page.waitForRequest((request) => request.url().includes(`${lock}?`))
  await firstCamera(page).tap()
  await expect.poll(() => time(page)).toBeGreaterThan(0)
  // A leader takes it.
  const address = new URL((await taken).url())
  // Everything else in the query stays as the client sent it, so the district sees the same camera
  // asked for by another person.
  address.searchParams.set('userId', String(district.world.person('district leader').id))
  await page.request.get(address.href)
  await player(page).getByRole('button', { name: '关闭' }).tap()
  // First the question must have been asked and its answer dealt with; before that, the absence of
  // an alert would prove nothing.
  await expect.poll(() => district.sent(messages)).toHaveLength(1)
  await phone.settles()
  // With 1 ms there is no time for an alert to fade: one that is showing now fails the test.
  await expect(page.getByRole('alert')).toHaveCount(0, { timeout: 1 })
})

test('a camera whose reply comes too late is given back at once', async ({ phone, district }) => {
  await phone.signIn('Sunmere worker')
  await phone.open('/spjk_list', { saved: { spjk_params: unit } })
  // Held before the tap, the answer arrives after the user has left the list, when no player can
  // use the camera any more.
  const release = district.hold(lock)
  await firstCamera(phone.page).tap()
  await phone.waits()
  await phone.tap('返回')
  release()
  await expect.poll(() => district.sent(lock).map(({ query }) => query.status)).toEqual(['0', '1'])
  await expect(phone.page.locator('iframe')).toHaveCount(0)
})

test('a camera that is closed without a network is given back when there is one', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('Sunmere worker')
  await phone.open('/spjk_list', { saved: { spjk_params: unit } })
  await firstCamera(page).tap()
  await expect.poll(() => time(page)).toBeGreaterThan(0)
  district.down()
  await player(page).getByRole('button', { name: '关闭' }).tap()
  // The player closes without waiting for the backend, which can't be reached at this point.
  await expect(page.locator('iframe')).toHaveCount(0)
  district.up()
  await expect.poll(() => district.sent(lock).map(({ query }) => query.status)).toEqual(['0', '1'])
})

test('the outside service sends a picture while somebody watches, and can end that', async ({
  phone,
}) => {
  const { page } = phone
  const calls: string[] = []
  // A set, so that calls naming the same camera leave one entry; a StopPush with another name than
  // its StartPush would add a second.
  const cameras = new Set<unknown>()
  // Playwright reports sockets as they open, so the listener has to be there before the client
  // connects.
  page.on('websocket', (socket) =>
    socket.on('framesent', ({ payload }) => {
      // Each message ends with this separator character, at which JSON.parse would fail.
      const call = JSON.parse(String(payload).replace('\x1e', ''))
      // Frames without a target, which call nothing, are left out.
      if (call.target) calls.push(call.target)
      if (call.arguments?.length) cameras.add(call.arguments[0])
    }),
  )
  await phone.signIn('district leader')
  await phone.open('/spjk_tongji_dk')
  await phone.tap(/石门新村/)
  // Opening the list asks whether cameras are online but starts no picture; that waits for the tap
  // on one of them.
  await expect.poll(() => calls).toEqual(['CheckOnline'])
  await phone.tap(/石门新村.*大门/)
  await expect.poll(() => time(page)).toBeGreaterThan(0.5)
  await player(page).getByRole('button', { name: '关闭' }).tap()
  await expect.poll(() => calls).toEqual(['CheckOnline', 'StartPush', 'StopPush'])
  // The service knows its cameras by the texts that it gave them.
  expect([...cameras]).toEqual([expect.any(String)])

  // Something else leads away from the player.
  await phone.tap(/石门新村.*大门/)
  await expect(page.locator('iframe')).toBeVisible()
  await phone.open('/index')
  // The three calls of the first viewing are skipped. Leaving by another route must stop the push
  // just as the button does.
  await expect.poll(() => calls.slice(3)).toEqual(['StartPush', 'StopPush'])
})

test('the district confirms what a gas station announced, and watches its cameras', async ({
  phone,
  district,
}) => {
  const [report] = processReports(district.world)
  const confirming = `/gasStation/processReport/confirm/${report!.id}`
  // The refusal lasts until works() is called, so the same button is tried once in vain and once
  // with success.
  const works = district.reply(confirming, { code: 500, msg: '系统维护中' })
  await phone.signIn('district leader', 3)
  await phone.open(`/jyz_zdgy_spbf?id=${report!.id}`)
  await phone.sees('卸油作业')
  await phone.tap('确定')
  await phone.notice('系统维护中')
  works()
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/index$/)
  // The report picked at the start is looked at again: the confirmation has to show in that very
  // object.
  expect(report).toMatchObject({ confirmedBy: district.world.person('district leader').id })

  await phone.open('/jyz_spbf_list', {
    saved: { spjk_params: { dw_id: 31, dw_mc: '滨江加油站', lev: 3 } },
  })
  await phone.tap('滨江加油站车间')
  await expect.poll(() => time(phone.page)).toBeGreaterThan(0)
})
