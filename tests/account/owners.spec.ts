// Whoever began a thing owns it: what is still under way when somebody signs out never goes on in the name of
// the next one.
import type { District } from '../../district/server'
import { stamp } from '../../district/world/clock'
import { patrolRoutes, type RoutePatrol } from '../../district/world/routes'
import { parseJwd } from '../../src/platform/map/points'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** Signs out on the screen 我, and somebody else in, without any help of the browser. */
async function passOn(phone: Phone, district: District, to: string) {
  await phone.open('/me')
  await phone.tap('退出')
  await phone.tap('退出登录')
  await phone.tap('确定')
  await phone.sees('注册/登录')
  const { phone: number } = district.world.person(to)
  await phone.type('手机号', number)
  await phone.tap('下一步')
  await phone.tap('Kelmor区')
  // The code is read once the screen asks for it; before that the district may not have sent one,
  // and the ! below would hide the gap.
  await phone.sees('请输入验证码')
  await phone.page.keyboard.type(district.smsCode(number)!)
  await phone.sees('主页')
}

test('a report whose recording is on its way at the sign-out waits for whoever wrote it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const save = '/gasStation/saveProcessReport'
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_zdgy_listdetails', { launch: { jyz_zdgy_xzshow: 1 } })
  await phone.tap('上报工艺')
  await phone.choose('动火作业')
  await phone.tap('开始日期')
  await phone.choose('确认')
  await phone.sees('选择开始时间')
  await phone.choose('确认')
  // The recording did not arrive: it goes again with the report.
  district.status('/partroInspection/uploadVoice', 502, 1)
  await phone.speak()
  await phone.settles()
  // The first upload has failed with 502, and the second, held here, goes out with the report. Two
  // requests thus mean that the report is waiting for its recording at the moment of the sign-out.
  const release = district.hold('/partroInspection/uploadVoice')
  await phone.tap('确定')
  await expect.poll(() => district.sent('/partroInspection/uploadVoice').length).toBe(2)

  await passOn(phone, district, 'grid worker')
  release()
  await phone.settles()
  // That nothing is sent can't be waited for, so a late report gets half a second to give itself
  // away.
  await page.waitForTimeout(500)
  expect(district.sent(save)).toEqual([])

  await passOn(phone, district, 'gas-station keeper')
  await phone.open('/jyz_zdgy_listdetails', { launch: { jyz_zdgy_xzshow: 1 } })
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  await expect.poll(() => district.sent(save).length).toBe(1)
  const { id } = district.world.person('gas-station keeper')
  // The report goes out under the number of the keeper, although somebody else was signed in
  // between.
  expect(district.sent(save)[0]!.json).toMatchObject({ userId: String(id) })
})

test('what was photographed on a walk arrives under its walker, and ahead of the last point', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { routes, patrols, settings } = patrolRoutes(world)
  settings.RunSecond = 200
  const route = routes.find(({ points }) => points[0]!.jwd === '106.63,29.72')!
  const { id } = world.person('grid worker')
  // A walk under way: it has no end yet, and the first two points of the route. They are copied,
  // so that a change to the points of the patrol leaves the route as it was.
  const patrol: RoutePatrol = {
    ...{ id: world.newId(), route: route.id, title: route.title, unit: route.unit, starter: id },
    ...{ staff: [], begin: stamp(), track: [], notes: [] },
    points: route.points.slice(0, 2).map((point) => ({ ...point })),
  }
  patrols.push(patrol)
  await phone.signIn('grid worker')
  await phone.open('/dwxc_5_inspectionpoint?id=', {
    saved: {
      dwxc_4_maplist_mapdataid: patrol.id,
      dwxc_5_back: { name: route.title, path: '/dwxc_4_maplist' },
    },
  })
  await phone.sees('已到达 1/2')
  const notes = '/DotPlacePatrol/uploadPointLocation'
  // Without a count the refusal lasts until works() is called, so both photos are still waiting at
  // the sign-out.
  const works = district.status(notes, 502)
  await phone.tap('拍照')
  await phone.pick('从手机相册选择', ['switchboard.jpg', 'shop.jpg'])
  const { lng, lat } = parseJwd(patrol.points[1]!.jwd)!
  await phone.walkTo(lng, lat)
  await phone.sees('上传后自动完成')
  await passOn(phone, district, 'community leader')
  // Losing and regaining the network makes waiting uploads go again. The count is taken first, so
  // that only a new attempt ends the poll.
  const goOn = async () => {
    const { length } = district.sent(notes)
    await phone.offline()
    await phone.online()
    await expect.poll(() => district.sent(notes).length).toBeGreaterThan(length)
    await phone.settles()
  }
  await goOn()
  // The last point has to wait for the photos: as long as they are refused, the walk must not be
  // closed.
  expect(patrol.end).toBeFalsy()
  works()
  await goOn()
  await expect.poll(() => patrol.end).toBeTruthy()
  expect(patrol.notes).toHaveLength(2)
  // The set takes in the refused attempts too. One single id in it shows that none went out under
  // the community leader.
  expect(new Set(district.sent(notes).map(({ form }) => form.userId))).toEqual(new Set([`${id}`]))
})
