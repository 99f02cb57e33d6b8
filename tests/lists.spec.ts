// Long lists, as the news of the home screen show them.
import { expect, test } from './fixtures'

test('coming back to a long list shows the rows that were left', async ({ phone, district }) => {
  const { announcements, newId } = district.world
  const [pattern] = announcements
  // The remainder gives titles of four lengths: number 4 has no addition, number 7 has three. Rows
  // may thus differ in height.
  for (let number = 1; number <= 300; number++) {
    const title = `第${number}号通知${'：请各单位认真落实'.repeat(number % 4)}`
    announcements.push({ ...pattern!, id: newId(), title, pinned: false, photos: [] })
  }
  const rowInView = () =>
    phone.page.evaluate(() => document.elementFromPoint(180, 400)?.closest('li')?.innerText)

  await phone.signIn('grid worker')
  // Scrolls in steps with a frame between them, giving the list time to draw further rows.
  await phone.page.locator('main').evaluate(async (content) => {
    for (let screens = 0; screens < 30; screens++) {
      content.scrollTop += 600
      await new Promise(requestAnimationFrame)
    }
  })
  const row = await rowInView()
  // Rules out that undefined is compared with undefined at the end.
  expect(row).toContain('号通知')
  await phone.open('/terms')
  await phone.sees('隐私政策')
  await phone.back()
  await expect.poll(rowInView).toBe(row)
})
