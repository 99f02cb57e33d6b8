// Residential communities and single buildings: on the map, and their records.
import { expect, test } from '../fixtures'
import { pin } from '../street'

/**
 * The record of a community. Requests to it are counted in the first test and made to fail in the
 * later ones.
 */
const dec = '/archives/ResidentialDec'

test('a house on the map leads to its owners, and the map stays as it was', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('estate manager')
  for (const step of ['辖企档案', /^小区/, '云栖苑', '小区档案']) await phone.tap(step)
  await phone.sees(/\d+\.\d\d㎡/)
  await phone.tap('楼栋')
  await pin(page, '10栋').tap()
  await expect(page).toHaveURL(/#\/xqyzxx\?type=ck&id=5001111&ld_id=\d+/)
  // Counted before going back, because the map has to reappear with what it had: the number must
  // be the same afterwards.
  const asked = district.sent(dec).length
  await phone.back()
  await expect(pin(page, '10栋')).toBeVisible()
  expect(district.sent(dec)).toHaveLength(asked)

  await phone.tap('管理')
  await phone.sees('14栋')
  await phone.back()
  await phone.sees(/\d+\.\d\d㎡/)
  // Unlike the trip to a house, the one to 管理 and back brings two further requests for the record,
  // so changes made there can show.
  expect(district.sent(dec)).toHaveLength(asked + 2)
})

test('what else lies in a community tells about itself, and its equipment can be searched', async ({
  phone,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/xqda_xq?id=5001111')
  await phone.tap('公区')
  await page.getByText('儿童乐园').tap()
  await phone.sees('占地面积(㎡)')
  await phone.back()
  await phone.doesNotSee('占地面积(㎡)')
  await phone.tap('设施设备')
  await phone.choose('其他')
  await expect(page).toHaveURL('#/sbss')
  // 其他 leads to the equipment page with a kind already chosen, and the launch values checked next
  // are what that page gets to work with.
  await expect(page.getByRole('button', { pressed: true })).toHaveText(/^专用配电设备/)
  expect([await phone.launch('sbssdwid'), await phone.launch('sbsslb')]).toEqual(['1111', '2'])

  // Another record, on which 设施设备 must not ask for a choice first.
  await phone.open('/xqda_dtl?id=5010027')
  await phone.tap('设施设备')
  await phone.doesNotSee('请选择')
})

test('a reader finds the record and its scope, but no way to change them', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('reader without edit right')
  // Fails once, so the first load ends at the retry button and the tap on it succeeds.
  district.status(dec, 500, 1)
  await phone.open('/xqda_xq_see?id=5001111')
  await phone.tap('加载失败，点击重试')
  await phone.sees('云栖苑')
  // A count of zero is also true of a page that is still loading. Only after the requests are done
  // does it prove that the button is withheld.
  await phone.settles()
  await expect(page.getByRole('button', { name: '编辑' })).toHaveCount(0)
  await page.getByRole('button', { name: /^范围定位/ }).tap()
  await expect(page).toHaveURL(/#\/xqda_map\?/)
  await expect(page.locator('.map path')).toHaveCount(1)
  // Whatever else stands in the address draws nothing.
  const circle = '简便模式&radius=Infinity&one={"longitude":1,"latitude":2}'
  // Five addresses that draw nothing: a list with one usable point beside markup and a bare
  // number, a null, broken JSON, and a circle whose radius is infinite. The last one brings its
  // own parameters, so it is joined on after the lists have got theirs.
  for (const query of ['[{"jwd":"1,2"},{"jwd":"<b>"},{"jwd":3}]', 'null', '{']
    .map((list) => `正常模式&list=${list}`)
    .concat(circle)) {
    // encodeURI escapes quotes, braces and angle brackets but leaves & and = alone. That keeps
    // radius and one as parameters of their own in the circle's address.
    await phone.open(`/xqda_map?type=line&map_type=${encodeURI(query)}`)
    // Wait for the map first, or the count of zero below would already hold on a blank page.
    await expect(page.getByRole('region', { name: '地图' })).toBeVisible()
    await expect(page.locator('.map path')).toHaveCount(0)
  }
})

// An entry without a third value fails on the community's record. The list of houses names its own
// path, as it loads something else.
for (const [route, action, asked = dec] of [
  ['/xqda_xq_see?id=5001111', '编辑'],
  ['/xqda_xq?id=5001111', '管理'],
  ['/xqda_ld_list?id=5001111', '编辑', '/archives/buildingList'],
] as const)
  test(`a second try after a dead network also brings ${action} back on ${route}`, async ({
    phone,
    district,
  }) => {
    await phone.signIn('estate manager')
    // Signing in may ask for the user too. Its requests have to be over before the failures are
    // set, or one of them would use up the single 502 meant for the page.
    await phone.settles()
    // Both the contents and the user fail once. A retry that fetched the contents alone would
    // leave the page without the button that depends on the user's rights.
    for (const path of [asked, '/archives/getUser']) district.status(path, 502, 1)
    await phone.open(route)
    await phone.tap('加载失败，点击重试')
    await expect(phone.page.getByRole('button', { name: action })).toBeVisible()
  })
