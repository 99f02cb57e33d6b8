// One patrol from its start to the signed record, as an inspector walks it; and one without a network.
import { equipment } from '../../district/world/equipment'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { answer, checkItem, openMap, pin, standBefore } from '../street'

const text = /^请描述内容/

async function sign(phone: Phone, party: string) {
  // The anchor tells the two signing screens apart: 被检查人签名 contains 检查人签名, so without it the
  // second call could pass while the first screen still stands. The m flag lets it fit at the
  // start of a line inside a longer text.
  await phone.sees(new RegExp(`^${party}`, 'm'))
  await phone.tap('添加签名')
  await phone.draw('10,30 40,30', '25,20 25,40', '60,25 90,25 70,40')
  await phone.tap('确定')
  await phone.notice('上传签名成功！')
}

test('a patrol from the home screen to the signed record, changed and deleted again', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const shop = await standBefore(phone, district)
  const task = world.assignments.find(({ kind }) => kind === 2)!
  const [part] = task.parts
  await phone.signIn('grid worker')

  await openMap(phone)
  await pin(page, shop.name).tap()
  await phone.tap('开始巡查')
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.tap('确定')
  await phone.tap('专项任务')
  await phone.tap(task.name)
  await phone.tap(part!.name)
  await phone.tap('确定')

  // The first item by itself, all others but the last at once.
  const inspection = world.inspections.at(-1)!
  const { items } = inspection
  // Items are numbered from 1 on the page, so the length is also the number of the last item.
  const last = items.length
  const hazard = items.at(-1)!.name
  await answer(page, 1, '是').tap()
  // A long press just above the box: the button stays down until 多选 has been tapped, so that
  // choice has to appear while the finger still rests there.
  const { x, y } = (await checkItem(page, 2).boundingBox())!
  await page.mouse.move(x + 9, y - 9)
  await page.mouse.down()
  await phone.tap('多选')
  await page.mouse.up()
  // Item 2, where the press was made, is ticked here like the rest. With five items the slice
  // holds 2, 3 and 4; together with the first that makes the 4/5 seen below.
  for (const { name } of items.slice(1, -1)) await page.getByRole('checkbox', { name }).tap()
  await phone.tap('不涉及')
  await phone.tap('确定')
  await phone.sees(`已检查 ${last - 1}/${last}`)

  await answer(page, last, '否').tap()
  await phone.pick('相机', 'switchboard.jpg')
  await phone.speak()
  await phone.type(text, '配电箱门未关')
  await phone.tap('下一步')
  await phone.sees(`已检查 ${last}/${last}`)
  await phone.tap('下一步')

  await phone.tap('专')
  await phone.type('专家服务', '2')
  await phone.tap('确定')
  await phone.tap('隐患类型')
  await phone.tap('限期整改')
  await phone.tap('确认')
  await phone.tap('完成并签名')
  await sign(phone, '被检查人签名')
  await phone.tap('下一步')
  await sign(phone, '检查人签名')
  await phone.tap('完成')
  await expect(page).toHaveURL('#/xcpc_type_list')
  // The inspected party signed first, so its side 2 comes before the inspector's 1.
  expect(inspection.signatures.map(({ side }) => side)).toEqual([2, 1])

  const record = (text: string) => page.locator('main li').getByRole('button', { name: text })
  await phone.open('/community_list')
  await record('配电箱门未关').tap()
  for (const text of ['吴桂芳', task.name, part!.name, '限期整改', hazard]) await phone.sees(text)
  const photo = page.getByRole('button', { name: '图片1' }).locator('img')
  // An image has no natural width until it is loaded, hence the polling; 1200 proves that the
  // picture itself came, not just its frame.
  await expect.poll(() => photo.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBe(1200)
  await phone.tap(/^播放录音/)
  await page.getByRole('button', { name: '停止录音' }).waitFor()

  await phone.tap('编辑')
  // This item is 否 already; tapping it again opens the hazard with the text it has.
  await answer(page, last, '否').tap()
  await phone.sees('配电箱门未关')
  await phone.type(text, '配电箱门已坏')
  await phone.tap('下一步')
  // The batch above answered item 2 with 不涉及, which is why its button now offers to take that
  // back.
  await answer(page, 2, '取消不涉及').tap()
  await phone.tap('下一步')
  await phone.tap('完成并签名')
  await phone.tap('完成')

  expect(inspection).toMatchObject({ people: [{ name: '吴桂芳' }], experts: 2 })
  await record('配电箱门已坏').tap()
  await phone.tap('删除')
  await phone.tap('确定')
  // Both the old and the new text begin with 配电箱门, so this would find a row under either.
  await expect(record('配电箱门')).toHaveCount(0)
  await expect.poll(() => world.inspections.includes(inspection)).toBe(false)
})

test('equipment is patrolled without a network, and arrives once when there is one again', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const [room, next] = equipment(world).filter(({ type }) => type === 3)
  const patrol = ({ id, name, type, address }: NonNullable<typeof room>) => {
    const object = { id, b_type: 'sssb', s_type: type, s_type_mc: '', mc: name, address }
    return { xcdx_map_xcdxObj: object, sssbtypeId: 1 }
  }
  await phone.signIn('estate manager')
  await phone.open('/yszcgl')
  // A first visit with a network loads the people, who are picked for the second piece once the
  // network is gone.
  await phone.open('/feiguding', { saved: patrol(room!) })
  await phone.tap('参加人员')
  await phone.tap('关闭')
  await phone.tap('返回')

  await phone.offline()
  await phone.open('/feiguding', { saved: patrol(next!) })
  await phone.sees('没有网络，完成后会自动上传')
  await phone.type('室内温度', '23')
  await phone.type('室内湿度', '40')
  await phone.tap('参加人员')
  await phone.tap('小区')
  await phone.tap('罗勇')
  await phone.choose('确定')
  await answer(page, 1, '是').tap()
  await answer(page, 2, '否').tap()
  await phone.tap('确定')
  await phone.notice('巡查已保存，联网后自动上传')
  await expect(page).toHaveURL('#/yszcgl')

  const arrived = () => world.inspections.filter(({ object }) => object === next!.id)
  await phone.online()
  await expect.poll(() => arrived().length).toBe(1)
  // Losing the network again and reloading each give the client a chance to send twice. The array
  // below has to match in length too, so a second copy would fail.
  await phone.offline()
  await phone.online()
  await phone.reload()
  // Two heads for one chosen name: the inspector counts as well.
  expect(arrived()).toMatchObject([
    {
      finished: expect.any(String),
      headCount: 2,
      people: [{ name: '罗勇' }],
      readings: [{ temperature: '23', humidity: '40' }],
    },
  ])
  // In the world 是 is 0 and 否 is 1.
  const [first, second] = arrived()[0]!.items
  expect([first!.answer, second!.answer]).toEqual([0, 1])
})
