// Archived objects on the map: behind a figure, and as a search found them.
import { summary } from '../../district/world/archives'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { pin, standBefore } from '../street'

/** The map button of a statistics screen hands this over. */
const behindFigure = (cx_type: string, path: string, dwId = '111') => ({
  saved: { xqda_params: { path, cx_type, cs_cx: { dwId, userId: 1 } }, Title: '桥头社区' },
})
const chosenTypes = (phone: Phone) => phone.page.getByRole('button', { pressed: true })

test('a shop that was found is changed and deleted, and the map knows it without asking', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { id, address } = await standBefore(phone, district)
  const shops = district.world.archives.filter((one) => one.kind === 'jxmd')
  // Two shops get names that begin with 老周, so the search finds more than the one that is changed
  // and deleted below.
  shops.find((one) => one.id === id)!.record.dwMc = '老周面馆'
  shops.find((one) => one.id !== id)!.record.dwMc = '老周茶楼'
  const path = '/nineStore/selectNineStroeByExample'
  await phone.signIn('grid worker')
  await phone.open('/file_query1')
  await phone.tap('显示')
  await phone.choose('地图模式')
  await phone.type('名称/地址', '老周')
  await phone.tap('确定')
  await phone.notice('地图模式需要选择')
  // Whoever has read that needn't wait until it is gone.
  await phone.tap('档案类别')
  await phone.choose('九小门店')
  await phone.tap('确定')
  await expect(page).toHaveURL('#/mode_map')
  await phone.sees('九小门店')

  await pin(page, '老周面馆').tap()
  await phone.sees(address)
  await phone.back()
  await phone.doesNotSee('详情>')
  // While this answer is held back, the old pins must still be there to tap.
  const release = district.hold(path)
  await phone.tap('类型')
  await phone.tap('所有')
  await pin(page, '老周面馆').tap()
  await phone.tap('详情>')
  await expect(page).toHaveURL('#/jxmd_see')
  release()
  // Counted after the release. From here on the map may not ask again: the new name and the
  // deletion have to reach it from within the client.
  const asked = district.sent(path).length
  await phone.tap('编辑')
  await phone.choose('修改')
  await phone.type('单位名称', '新招牌面馆')
  // The record is loaded again after saving. With that answer held, the pin must already carry the
  // new name.
  const reload = district.hold('/nineStore/selectNineStoreById')
  await phone.tap('保存')
  await expect(page).toHaveURL('#/jxmd_see')
  // Nobody has to wait until the record shows again.
  await phone.tap('返回')
  await pin(page, '新招牌面馆').tap()
  reload()
  await phone.tap('详情>')
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已关闭')
  await phone.tap('确定')
  await phone.tap('确定')
  await expect(page).toHaveURL('#/mode_map')
  await phone.settles()
  await expect(pin(page, '新招牌面馆')).toHaveCount(0)
  expect(district.sent(path)).toHaveLength(asked)

  await phone.back()
  await expect(page).toHaveURL('#/file_query1')
  // Leaving the map for the search clears what was handed over to it.
  expect(await phone.saved('xqda_params')).toBeNull()
})

test('a type shows its objects alone, also those of a quick second tap', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const path = '/total/selectConstructionsMoreAndMore'
  // The expected objects, worked out from the world: buildings of unit 111 that have a position.
  // One without a position can't be drawn, and the empty array drops it.
  const buildings = district.world.archives.flatMap((one) =>
    one.kind === 'jzw' && summary(one).unit === 111 && one.record.map ? one.record : [],
  )
  // Objects that lie close together share one mark labelled with their number. A mark 12处 counts
  // as 12 and one with a name as 1, so these two make 13. The number of marks alone would say 2.
  const shown = async () => {
    const marks = page.getByRole('region', { name: '地图' }).getByRole('button')
    const names = await marks.evaluateAll((all) => all.map((one) => one.ariaLabel ?? ''))
    return names.reduce((sum, name) => sum + Number(/^(\d+)处$/.exec(name)?.[1] ?? 1), 0)
  }
  await phone.signIn('grid worker')
  await phone.open('/mode_map', behindFigure('jzw', '/jzw_tj_tu'))
  await expect.poll(shown).toBe(buildings.length)

  // Both taps fall before the first answer. 住宅 was tapped last and must win, whatever comes in for
  // 商用.
  const release = district.hold(path)
  await phone.tap('类型')
  await phone.tap('商用')
  await phone.tap('住宅')
  release()
  await phone.settles()
  await expect(chosenTypes(phone)).toHaveText('住宅')
  const homes = buildings.filter(({ propertyNature }) => propertyNature === 1)
  await expect.poll(shown).toBe(homes.length)
})

test('whoever leaves before the objects have come finds them on the return', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  const answer = district.hold('/total/selectConstructionsMoreAndMore')
  await phone.open('/mode_map', behindFigure('jzw', '/jzw_tj_tu'))
  // The map must be waiting for its objects before the screen is left; only then does the answer
  // arrive while another screen shows.
  await phone.waits()
  await phone.page.evaluate(() => (location.hash = '#/terms'))
  await phone.sees('隐私政策')
  answer()
  await phone.back()
  await expect(phone.page.getByRole('button', { name: '类型' })).toBeVisible()
})

test('what did not load can be asked for again; a kind without positions says so', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  district.status('/queryFile/selectYt', 500, 1)
  // None of these can be placed: 0 is no pair of coordinates, the second row has no position, and
  // the third is no row at all. The map must survive them and say that there is nothing to show.
  const rows = [{ id: 1, dizhi: '河街1号', jwd: '0' }, { id: 2, jwd: null }, null]
  district.reply('/QueryStatisticalRatio/selectLongitudeAndLatitudeByDwId', { code: 0, rows })
  await phone.open('/mode_map', behindFigure('zgf', '/tj_tu_4'))
  await phone.tap('加载失败，点击重试')
  await phone.sees('没有已定位的档案')
  // The types can still be chosen although no object has a position.
  await phone.tap('类型')
  await phone.sees('办公')
})

test('the map shows what it was opened for, also a shop whose deletion may have failed', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { name } = await standBefore(phone, district)
  await phone.signIn('grid worker')
  await phone.open('/mode_map', behindFigure('jxmd', '/jxmd_tj_tu'))
  await pin(page, name).tap()
  await phone.tap('详情>')
  await phone.sees(name)
  // The records behind it write the same key.
  await page.evaluate(() => localStorage.setItem('xqda_params', '{"xq_id":5}'))
  await phone.reload()
  await phone.back()

  await pin(page, name).tap()
  await phone.tap('详情>')
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已关闭')
  await phone.tap('确定')
  district.status('/SearchScreen/deleteTheArchives', 504, 1)
  // The deletion ends in a 504, which leaves open whether it was done, and the lookup of the
  // record fails as well. As the client can't find out, the shop has to stay on the map.
  district.reply('/nineStore/selectNineStoreById', { code: 500, msg: '系统维护中' })
  await phone.tap('确定')
  await expect(page).toHaveURL('#/mode_map')
  await phone.settles()
  await expect(pin(page, name)).toBeVisible()
})
