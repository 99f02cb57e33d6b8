// Guiding the user to an object with a map app of the phone.
import { summary } from '../../district/world/archives'
import { expect, test } from '../fixtures'

test('nobody is told that a map app is missing which opened late', async ({ phone, district }) => {
  const { page } = phone
  const shop = district.world.archives.find(
    (one) => one.kind === 'jxmd' && summary(one).unit === 111 && summary(one).position,
  )!
  await phone.signIn('grid worker')
  await phone.open(`/jxmd_see?id=${shop.id}`, { saved: { xqda_params: { xq_id: shop.id } } })
  await phone.tap('导航')
  await phone.tap('高德地图')
  await phone.sees('未安装高德地图')
  await page.evaluate(() => {
    // The page of a test does not go to the background by itself, so the property is overridden
    // and the event sent by hand. The message already stands by then: it has to be withdrawn, not
    // merely held back.
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await expect(page.getByRole('alertdialog')).toHaveCount(0)
})
