// Opens every screen that exists, as somebody would who follows an old link, on a small phone with the
// largest letters: nothing may break, and all of it can be read.
import { screenFiles } from '../../scripts/screens'
import { routes } from '../../src/frame/routes'
import { cutTexts } from '../cutTexts'
import { expect, test } from '../fixtures'

test.use({ viewport: { width: 320, height: 640 } })

// Opening it ends the sign-in that the other screens need.
const apart = ['/login']
const built = screenFiles()
  .map(([route]) => route)
  .filter((route) => !apart.includes(route))

for (const [folder, paths] of Object.entries(routes)) {
  const screens = built.filter((route) => route in paths)

  test(`every screen of ${folder} opens`, async ({ phone }) => {
    await phone.setTextSize(2)
    await phone.signIn('grid worker')
    for (const route of screens)
      await test.step(route, async () => {
        await phone.open(route)
        await phone.settles()
        const content = phone.page.locator('main, #app:not(:has(main))')
        const picture = content.locator('img, svg, canvas, iframe')
        await expect(content.filter({ hasText: /\S/ }).or(picture).first()).toBeVisible()
        expect(await phone.page.evaluate(cutTexts), 'cut texts').toEqual([])
      })
  })
}

test('a screen that does not exist says so', async ({ phone }) => {
  await phone.signIn('grid worker')
  await phone.open('/no_such_screen')
  await phone.sees('页面不存在')
})
