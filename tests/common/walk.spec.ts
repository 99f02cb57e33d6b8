// Maps of a walk: a route whose points turn green, a walker who moves, a track that grows.
import { test } from '../fields/fixtures'
import { expect } from '../fixtures'

// The three claims are checked in turn: which parts change with a step, what a tap on the map
// answers, and that the wake lock is held on this page and let go on leaving it.
test('a walk only moves what has moved, and keeps the phone awake', async ({ phone }) => {
  const { page } = phone
  // An init script runs before the scripts of the page, so the app meets this counter in place of
  // the browser's own wake lock. The count rises by one with each request and falls by one with
  // each release.
  await page.addInitScript(() => {
    const locks = { held: 0 }
    const request = async () => (locks.held++, { release: async () => locks.held-- })
    Object.defineProperty(navigator, 'wakeLock', { value: Object.assign(locks, { request }) })
  })
  const awake = () => page.evaluate(() => (navigator.wakeLock as unknown as { held: number }).held)
  const map = page.getByRole('region', { name: '地图' }).first()
  const pin = (name: string) => map.getByRole('button', { name, exact: true })
  const colour = (name: string) => pin(name).locator('div').first().getAttribute('style')

  await phone.signIn('grid worker')
  await phone.open('/walk')
  // A handle stays bound to this one element, where a locator would look it up anew. If a step
  // drew a new walker instead of moving the old one, the old element would have no box and the
  // comparison below would fail.
  const walker = await pin('巡查人').elementHandle()
  const before = await walker!.boundingBox()
  await expect.poll(awake).toBe(1)
  await phone.tap('下一点')
  await expect.poll(() => colour('1 1号楼')).toContain('done')
  expect(await colour('2 2号楼')).toContain('open')
  await phone.tap('下一点')
  await expect.poll(() => colour('2 2号楼')).toContain('done')
  expect((await walker!.boundingBox())!.x).toBeGreaterThan(before!.x + 20)
  await expect(map.locator('path[stroke="#00acfb"]')).toHaveCount(1)

  const area = (await map.locator('path[fill-opacity="0.3"]').boundingBox())!
  // Five pixels below the top edge of the area, halfway across, is still inside its box.
  await page.touchscreen.tap(area.x + area.width / 2, area.y + 5)
  await phone.notice('小区范围')

  // A small map is a picture: a tap means the card that it lies on.
  const card = (await page.getByRole('button', { name: '线路一' }).boundingBox())!
  await page.touchscreen.tap(card.x + card.width / 2, card.y + card.height - 50)
  await phone.notice('线路一')
  await phone.back()
  await expect.poll(awake).toBe(0)
})
