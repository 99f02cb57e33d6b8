// Choosing a place on the map: by list, tap, pin and search; and what happens without a position.
import type { Locator, Page } from '@playwright/test'
import { addressOf, near } from '../../district/town'
import { changeSettings, expect, test } from '../fixtures'
import type { Phone } from '../phone'

const here = { lng: 106.63, lat: 29.72 }
const around = near(here.lng, here.lat, 1000)
/**
 * At least two places must lie around `here`. The cast hides a shorter list from the compiler, and
 * `second` would then be undefined.
 */
const [nearest, second] = around as [(typeof around)[0], (typeof around)[0]]

const pin = (page: Page) => page.locator('.map-pin.chosen')
const rows = (page: Page) => page.getByRole('listitem')
/**
 * When nothing was saved the text `null` is parsed in its place, so "no choice" comes out as null
 * and not as an error.
 */
const picked = async (phone: Phone) => JSON.parse((await phone.saved('MapPosResult')) ?? 'null')

/** Where a pin or the user's dot stands on the screen. */
async function foot(found: Locator) {
  const { x, y, width, height } = (await found.boundingBox())!
  // The middle of the lower edge: a box at x 100 that is 30 wide stands at 115.
  return { x: x + width / 2, y: y + height }
}

// Every test here begins signed in, and can open the map without a step of its own.
test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('offers where the user stands and what lies around, and keeps the choice', async ({
  phone,
}) => {
  const { page } = phone
  await phone.walkTo(here.lng, here.lat)
  await phone.open('/MapPos')
  await expect(rows(page).first()).toContainText('当前位置')
  await expect(pin(page)).toHaveAccessibleName('当前位置')
  // The phone's position was converted: the pin stands on it.
  const [me, place] = [await foot(page.locator('.map-me')), await foot(pin(page))]
  // The straight distance in pixels: 9 across and 12 down make 15, which is already too far.
  expect(Math.hypot(me.x - place.x, me.y - place.y)).toBeLessThan(15)
  await phone.walkTo(here.lng + 0.0002, here.lat)
  // A greater longitude lies further right. The dot has to move on the screen, so this would fail
  // if the map went along and kept it in the same spot.
  await expect.poll(async () => (await foot(page.locator('.map-me'))).x - me.x).toBeGreaterThan(20)

  await rows(page).getByText(second.name, { exact: true }).tap()
  await expect(pin(page)).toHaveAccessibleName(second.name)
  await phone.tap('确定')
  // `picked` reads once and does not wait. The choice may be read only after the screen has been
  // left, here as in the other tests that wait for this address.
  await expect(page).toHaveURL(/#\/index$/)
  const { name, address, lng, lat } = second
  // The saved choice names longitude `jd` and latitude `wd`. `toEqual` also rules out further
  // fields.
  expect(await picked(phone)).toEqual({ name, address, jd: lng, wd: lat })
})

test('begins where the record lies, which is not moved to the next known place', async ({
  phone,
}) => {
  const jwd = '106.63012,29.71987'
  await phone.open('/MapPos', { saved: { MapPosObj: { address: '111', jwd } } })
  await expect(rows(phone.page)).toHaveCount(2)
  await phone.tap('返回')
  await expect(phone.page).toHaveURL(/#\/index$/)
  // Going back is no choice: the place that was shown at the start must not be saved.
  expect(await picked(phone)).toBeNull()

  await phone.open('/MapPos')
  await phone.tap('确定')
  // Others know a point by its address, and a place that was picked before by its name.
  const point = { jd: 106.63012, wd: 29.71987 }
  const name = addressOf(point.jd, point.wd)
  await expect.poll(() => picked(phone)).toMatchObject({ ...point, name })
  await phone.open('/MapPos', { saved: { MapPosResult: { ...point, name: '石桥小卖部' } } })
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)
  // The name that was picked before wins over the address. The address was missing from the saved
  // choice and is filled in from the coordinates.
  expect(await picked(phone)).toMatchObject({ ...point, name: '石桥小卖部', address: name })
})

test('where no address is known a place goes by its coordinates', async ({ phone, district }) => {
  const { page } = phone
  district.status('/places/address', 502)
  await phone.walkTo(here.lng, here.lat)
  await phone.open('/MapPos')
  await expect(pin(page)).toHaveAccessibleName('当前位置')
  await phone.tap('确定')
  await expect(page).toHaveURL(/#\/index$/)
  const { jd, wd, name, address } = await picked(phone)
  // The expected name is built from the saved coordinates and not from `here`, because the
  // position of the phone is converted on its way to the map.
  expect([name, address]).toEqual([`${jd},${wd}`, ''])
})

test('a tap and a dragged pin mean the point itself; a search leads to a place', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const map = page.getByRole('region', { name: '地图' })
  // Gives the latest request for places around a point. It needs at least one to have been sent,
  // so the pin is waited for before the first use.
  const asked = () => district.sent('/places/near').at(-1)!.query
  await phone.open('/MapPos')
  await expect(pin(page)).toBeVisible()

  await map.tap({ position: { x: 60, y: 60 } })
  await expect.poll(() => asked().radius).toBe('100')
  await expect(pin(page)).toHaveAccessibleName('标记的位置')

  // The map moves to the point: only a pin that rests in its middle can be taken hold of.
  const middle = async () => {
    const [at, all] = [await pin(page).boundingBox(), await map.boundingBox()]
    return Math.abs(at!.x + at!.width / 2 - all!.x - all!.width / 2)
  }
  await expect.poll(middle).toBeLessThan(2)
  await pin(page).locator('i').hover()
  await page.mouse.down()
  // Eight steps send moves in between, as a drag does; a single jump could go unnoticed as one.
  await page.mouse.move(250, 300, { steps: 8 })
  await page.mouse.up()
  // The tap asked within 100, the drag asks within 1000. The change of radius tells that the
  // latest request belongs to the drag, so its coordinates can be taken as the expected point.
  await expect.poll(() => asked().radius).toBe('1000')
  const { lng, lat } = asked()
  await phone.tap('确定')
  const point = { jd: Number(lng), wd: Number(lat) }
  const address = addressOf(point.jd, point.wd)
  expect(await picked(phone)).toEqual({ name: address, address, ...point })

  await phone.open('/MapPos')
  const far = around.at(-1)!
  await phone.type('搜索地点或地址', far.name)
  await page.keyboard.press('Enter')
  await expect(pin(page)).toHaveAccessibleName(far.name)
  await phone.type('搜索地点或地址', '没有这个地方')
  await phone.tap('搜索')
  await phone.notice('没有查询到')
  // A search without a result leaves the earlier choice as it was.
  await expect(pin(page)).toHaveAccessibleName(far.name)
})

test('what a place is called stays text', async ({ phone, district }) => {
  // Put into the page as markup, this would create an image that cannot load and run its handler.
  // As text it stays readable in full, which the two checks at the end ask for.
  const name = '<img src=x onerror="document.title = 1">'
  district.reply('/places/near', [{ ...here, name, address: name }])
  await phone.open('/MapPos')
  await phone.tap(name)
  await expect(pin(phone.page)).toHaveText(name)
  await expect(phone.page.locator('img[src=x]')).toHaveCount(0)
})

test('without a position a place can still be found; a broken search says so', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await page.context().clearPermissions()
  await phone.reload()
  await phone.open('/MapPos')
  await phone.sees('请打开定位权限!')
  await phone.tap('去设置')
  await phone.sees('请在手机设置中打开定位服务')
  const dialog = page.getByRole('alertdialog')
  // The screen has a button of the same name, so the tap is bound to the dialog.
  await dialog.getByText('确定').tap()
  // With no position and nothing searched there is no place to confirm.
  await expect(page.getByRole('button', { name: '确定' })).toBeDisabled()

  const broken = district.status('/places/search', 500)
  await phone.type('搜索地点或地址', nearest.name)
  await phone.tap('搜索')
  await phone.sees('检索附近地名失败')
  await dialog.getByText('确定').tap()
  // Calling what `status` returned ends the failure, and the same search succeeds at the next tap.
  broken()
  await phone.tap('搜索')
  await phone.tap('确定')
  expect(await picked(phone)).toMatchObject({ name: nearest.name })
})

test('a map without a network stays usable and mends itself', async ({ phone }) => {
  const { page } = phone
  await phone.open('/MapPos')
  await expect(pin(page)).toBeVisible()
  await phone.offline()
  await phone.tap('缩小')
  await phone.sees('地图加载不全，点击重试')
  await expect(pin(page)).toBeVisible()
  await phone.online()
  // Nobody taps on the message: the map has to load what is missing by itself once the network is
  // back.
  await phone.doesNotSee('地图加载不全，点击重试')
})

test('only a device that never had a position stands in the sample town; a refusal says so', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const place = async () => (await page.locator('.map-me').boundingBox())?.x ?? 0
  /** The browser says that it has no position at this moment. */
  const fail = () => page.evaluate(() => window.dispatchEvent(new Event('nofix')))
  await page.addInitScript(() => {
    const { geolocation } = navigator
    const watch = geolocation.watchPosition.bind(geolocation)
    // The real watch goes on, and each `nofix` event calls its error handler as well. Code 2
    // differs from `PERMISSION_DENIED`, so the page must not take it for a refusal. The method is
    // bound first, since it fails when called without its object.
    geolocation.watchPosition = (found, failed, options) => {
      const error = { code: 2, PERMISSION_DENIED: 1 } as GeolocationPositionError
      addEventListener('nofix', () => failed?.(error))
      return watch(found, failed, options)
    }
  })
  changeSettings(district, { standInPosition: `${here.lng + 0.0002},${here.lat}` })
  await page.context().setGeolocation(null)
  await phone.reload()
  await phone.open('/MapPos')
  await fail()
  await expect(pin(page)).toBeVisible()
  const town = await place()
  await phone.walkTo(here.lng, here.lat)
  // The sample position lies 0.0002 degrees east of `here`, so the dot moves left when the real
  // one arrives, and `town` is the greater number.
  await expect.poll(async () => town - (await place())).toBeGreaterThan(20)
  await fail()
  // The map follows once a second.
  await page.waitForTimeout(1200)
  // After a real position, a further failure must not send the dot back to the sample town.
  expect(town - (await place())).toBeGreaterThan(20)

  await page.context().clearPermissions()
  await phone.reload()
  await phone.sees('请打开定位权限!')
})
