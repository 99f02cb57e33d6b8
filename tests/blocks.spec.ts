// Blocks that many screens are made of, each on a screen of tests/fields.
import { test } from './fields/fixtures'
import { expect } from './fixtures'

test.describe.configure({ mode: 'default' })
test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('a table below a chart moves with its page; its head and its names stay in view', async ({
  phone,
}) => {
  const { page } = phone
  await phone.open('/table')
  await phone.swipe({ x: 200, y: 700 }, { x: 200, y: 100 })
  await phone.swipe({ x: 340, y: 500 }, { x: 40, y: 500 })
  const name = page.getByRole('rowheader', { name: '柳岸街道10' })
  const figure = page.getByRole('button', { name: '柳岸街道10 九小门店 65' })
  // The copy of the head that stays while the table moves on.
  const head = page.getByText('九小门店', { exact: true }).last()
  for (const part of [name, figure, head]) await expect(part).toBeInViewport({ ratio: 1 })
  const [above, below] = [(await head.boundingBox())!, (await figure.boundingBox())!]
  expect(above.x + above.width / 2).toBeCloseTo(below.x + below.width / 2, 0)
})
