// Geological-hazard and flood points: patrolled from the map, and found again with what was seen.
import { points } from '../district/world/points'
import { expect, test } from './fixtures'
import { openMap, standBefore } from './street'

test('a slope is patrolled from the map, signed, and its record is there at once', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  // The list of records further down is opened with 111 as well, so the slope has to belong to
  // that unit.
  const slope = points(district.world).find(({ kind, unit }) => kind === 'dzzh' && unit === 111)!
  await phone.tap('地质灾害')
  await page.getByRole('button', { name: slope.name }).tap()
  await phone.sees('巡查方式及情况')

  // Tried without a description first: the client asks for one, and the form can still be filled
  // in afterwards.
  await phone.tap('结束巡查排查并签名')
  await expect(page.getByRole('alertdialog')).toContainText('请输入描述内容')
  await phone.tap('确定')
  await page.getByRole('textbox', { name: /描述/ }).fill('坡面有新裂缝，已设警戒线')
  await phone.tap(/^添加图片/)
  phone.pick('shop.jpg')
  await phone.tap('拍照')
  await expect(page.getByRole('button', { name: /^图片/ })).toBeVisible()
  await phone.tap('结束巡查排查并签名')
  await phone.tap('完成')

  // The newest inspection stands last, and its object ties it to the slope that was tapped on the
  // map.
  const record = district.world.inspections.at(-1)!
  expect(record).toMatchObject({ object: slope.id, kind: 'dzzh' })
  expect(record.summary).toMatchObject({ text: '坡面有新裂缝，已设警戒线' })
  await phone.open('/dzzhfxlist', {
    launch: { dzzhfx: 13, dzzhfxid: 111 },
    saved: { Title: '地质灾害', typelb: '地质灾害' },
  })
  await page.getByRole('button', { name: new RegExp(slope.name) }).tap()
  await phone.tap(/^巡查记录/)
  await phone.sees(slope.name)
})

test('a water level above the threshold warns as soon as it is entered', async ({ phone }) => {
  await phone.signIn('street worker')
  await phone.open('/swyj_dome')
  await phone.sees('尚未录入')
  await phone.tap('录入水位')
  // 181.5 lies above the threshold of 180, so the warning has to appear without a reload.
  await phone.type('水位:', '181.5')
  await phone.tap('确定')
  await phone.sees('已达到预警阈值')
  // Who may not set the threshold so high is told, and goes on typing.
  await phone.tap('预警阈值 180m')
  // 200 is outside 174 to 184. The field stays open after the refusal, and the next text replaces
  // the 200.
  await phone.type('阈值:', '200')
  await phone.tap('确定')
  await phone.notice('阈值范围在174.00~184.00')
  // 183 is within the range and above the level of 181.5, so the warning goes away again.
  await phone.type('阈值:', '183')
  await phone.tap('确定')
  await phone.sees('预警阈值 183m')
  await phone.doesNotSee('已达到预警阈值')
})
