// The data map: objects found by a text or by conditions, their cards, and what became of their records.
import { summary } from '../../district/world/archives'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const pins = ({ page }: Phone) => page.locator('.map-pin')

/**
 * Leaves the card of the object open. The tap fails if more than one pin is on the map, so the
 * name has to lead to a single object.
 */
async function findOne(phone: Phone, name: string) {
  await phone.type(/请输入地址/, name)
  // The field is empty once something was found: a second search would find everything.
  await phone.page.getByRole('button', { name: '查询', exact: true }).dblclick()
  await phone.sees(name)
  await pins(phone).tap()
}

test('an object is found by its name, changed and deleted in its record', async ({
  phone,
  district,
}) => {
  const shops = district.world.archives.filter(({ kind }) => kind === 'jxmd').map(summary)
  // The object needs a position, since the way to its record leads over its pin. If the world has
  // no such shop in unit 111, the test ends here with an error.
  const { name } = shops.find(({ unit, position }) => unit === 111 && position)!
  await phone.signIn('grid worker')
  await phone.tap('数据查询')
  await findOne(phone, name)
  await phone.tap('详情>')
  await phone.tap('编辑')
  await phone.tap('修改')
  await phone.type('单位名称', '新开面馆')
  await phone.tap('保存')
  // In the record: as the content of a field it stands in the form too.
  await phone.page.getByText('新开面馆').first().waitFor()
  await phone.back()
  // Card and pin say it without another search.
  await expect(phone.page.getByRole('region', { name: '新开面馆' })).toBeVisible()
  // One search in total: neither the double click in findOne nor the change of the name has caused
  // another.
  expect(district.sent('/dataAtlas/selectDataAtlas')).toHaveLength(1)

  await phone.tap('详情>')
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.type('删除原因:', '已关门')
  await phone.tap('确定')
  await phone.choose('确定')
  await expect(phone.page).toHaveURL(/data_map$/)
  // The pin has to go together with the record, again without a tap on 查询.
  await expect(pins(phone)).toHaveCount(0)
  await phone.doesNotSee('新开面馆')
})

test('an object whose deletion may have failed is looked for again', async ({
  phone,
  district,
}) => {
  const shops = district.world.archives.filter(({ kind }) => kind === 'jxmd').map(summary)
  const { name } = shops.find(({ unit, position }) => unit === 111 && position)!
  await phone.signIn('grid worker')
  await phone.tap('数据查询')
  await findOne(phone, name)
  await phone.tap('详情>')
  await phone.tap('编辑')
  await phone.tap('删除')
  await phone.type('删除原因:', '已关门')
  await phone.tap('确定')
  // A 504 leaves open whether the record is gone, and the question after it is refused as well.
  // With neither a yes nor a no the pin has to stay. The 504 comes once, while the refusal has no
  // such limit.
  district.status('/SearchScreen/deleteTheArchives', 504, 1)
  district.reply('/nineStore/selectNineStoreById', { code: 500, msg: '系统维护中' })
  await phone.choose('确定')
  await expect(phone.page).toHaveURL(/data_map$/)
  await phone.settles()
  await expect(pins(phone)).toHaveCount(1)
})

test('conditions name what stands on the map, and a search without a result keeps it', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  await phone.tap('数据查询')
  await phone.tap('按条件查询')
  // Tapped too early on purpose: communities depend on the street, so the form asks for that
  // first.
  await phone.tap('社区')
  await phone.notice('请先选择街道')
  await phone.tap('街道/部门')
  await phone.tap('柳岸街道')
  await phone.tap('类别')
  await phone.tap('九小门店')
  await phone.tap('小餐饮场所')
  await phone.tap('隐患')
  await phone.tap('有')
  await phone.tap('确定')
  await phone.sees('柳岸街道-九小门店-小餐饮场所-有隐患')
  // The default keeps the destructuring from throwing when nothing was sent. The expectation then
  // fails on an undefined query instead.
  const [{ query } = {}] = district.sent('/dataAtlas/accurateQuery')
  // What was tapped by name goes out as a key: 柳岸街道 as 11, 九小门店 as jxmd, 小餐饮场所 as 3, and 有 as 1.
  expect(query).toMatchObject({ streetId: '11', type: 'jxmd', typeId: '3', dangerType: '1' })

  await phone.type(/请输入地址/, '没有这个地方')
  await phone.tap('查询')
  await phone.sees('查询无数据！')
  await phone.tap('确定')
  await phone.sees('有隐患')
  // The conditions must outlast a visit to the figures as well, not just the search that found
  // nothing.
  await phone.tap('巡查排查统计')
  await phone.sees('巡查排查总数')
  await phone.tap('数据地图')
  await phone.sees('有隐患')
})

test('the uses of a residence are asked for again by the tap that offers them', async ({
  phone,
  district,
}) => {
  await phone.signIn('district leader')
  // Only the first request is refused, the one made when the form opens. 群租 can be tapped below
  // only if the tap on 住改非 has asked again.
  district.reply('/queryFile/selectYt', { code: 500, msg: '系统忙' }, 1)
  await phone.open('/data_map_search')
  await phone.notice('系统忙')
  await phone.tap('类别')
  await phone.tap('住改非')
  await phone.tap('群租')
  await phone.sees('住改非-群租')
})

test('conditions count after a reload of their form, and ask again for a refused location', async ({
  phone,
}) => {
  await phone.signIn('grid worker')
  await phone.tap('数据查询')
  await phone.tap('按条件查询')
  await phone.sees('街道/部门')
  await phone.reload()
  // Confirmed without choosing anything: the street and the community have to come from the form
  // itself, although the reload has emptied its memory.
  await phone.tap('确定')
  await phone.sees('柳岸街道-桥头社区')

  await phone.page.context().clearPermissions()
  await phone.reload()
  await phone.sees('请打开定位')
  await phone.tap('取消')
  await phone.tap('按条件查询')
  await phone.tap('确定')
  await phone.sees('请打开定位')
  await phone.tap('取消')
  // They are still there when location is on.
  await phone.page.context().grantPermissions(['geolocation'])
  await phone.tap('加载失败，点击重试')
  await phone.sees('柳岸街道-桥头社区')
  await phone.doesNotSee('重试')
})

test('whoever leaves while a position is sought can search the next time', async ({ phone }) => {
  await phone.signIn('district leader')
  // With null the browser has no position to give, so the search stays waiting. It is left in that
  // state, and a position comes only afterwards; the unfinished search must not block the next
  // one.
  await phone.page.context().setGeolocation(null)
  await phone.tap('数据查询')
  await phone.type(/请输入地址/, '店')
  await phone.tap('查询')
  await phone.waits('正在获取定位...')
  await phone.tap('返回')
  await phone.walkTo(106.63, 29.72)
  await phone.tap('数据查询')
  await phone.type(/请输入地址/, '店')
  await phone.tap('查询')
  await phone.sees('店')
})

test('nothing that was found lies below the search, the buttons or the name of the search', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.tap('数据查询')
  // Four places within 0.004 degrees of longitude and 0.008 of latitude, named 面馆0 to 面馆3 below
  // after their index.
  const places = ['106.630,29.724', '106.631,29.716', '106.632,29.721', '106.634,29.7161']
  const shops = places.map((map, id) => ({ id, mc: `面馆${id}`, fileCategory: '九小门店', map }))
  district.reply('/dataAtlas/selectDataAtlas', { code: 0, rows: { jxmd: shops } })
  await phone.type(/请输入地址/, '面馆')
  await phone.tap('查询')
  await expect(pins(phone)).toHaveCount(places.length)
  // A trial tap does the checks of a tap without tapping: it fails if something else lies over the
  // pin. A real one could open a card and cover the pins that follow.
  for (const { mc } of shops)
    await page.getByRole('button', { name: mc, exact: true }).tap({ trial: true, timeout: 5000 })
})

test('the figures begin with this year each time the data map opens', async ({ phone }) => {
  const year = new Date().getFullYear()
  await phone.signIn('district leader')
  // Each screen is opened twice. In 2030 it would show 2030, step back to 2029, and must show 2030
  // again after it was left.
  for (const figures of ['巡查排查统计', '宣传部署统计']) {
    await phone.tap('数据查询')
    await phone.tap(figures)
    await phone.sees(String(year))
    await phone.tap('上一期')
    await phone.sees(String(year - 1))
    await phone.tap('返回')
    await phone.tap('数据查询')
    await phone.tap(figures)
    await phone.sees(String(year))
    await phone.tap('返回')
  }
})
