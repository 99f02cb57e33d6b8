// What people save most, on a slow day and in a bad network: it goes out at once, and nothing passes for it.
import type { Route } from '@playwright/test'
import type { District } from '../../district/server'
import { summary } from '../../district/world/archives'
import { points } from '../../district/world/points'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { savedPhotos } from '../pointPhotos'
import { openMap } from '../street'

const patrol = '/partroInspection/saveGeneryXunCha'

/** Picks a photo, and waits until it has arrived. */
async function photograph(phone: Phone, way = '相机') {
  // The wait begins before the photo is picked, since a quick response would otherwise be over
  // before anybody listens.
  const arrived = phone.page.waitForResponse(/uploadImg$/)
  await phone.pick(way, 'switchboard.jpg')
  await arrived
}

async function writePatrol(phone: Phone) {
  await phone.open('/xcpc_type_list')
  await phone.tap('普通巡查')
  await phone.tap('类别')
  await phone.tap('用电用气')
  await phone.tap('燃气安全')
  await phone.type('请描述内容', '正常')
  // The patrol's own request is left out of the waiting. One test holds the first patrol back
  // while it writes the second, and would never get past this line if that request counted.
  await phone.settles((request) => !request.url().endsWith(patrol))
}

async function writeHouse(phone: Phone, address: string) {
  await phone.open('/wf_add')
  await phone.sees('桥头社区')
  await phone.type('房屋地址', address)
  for (const [label, choice] of Object.entries({ 危房等級: 'C', 房屋性质: '公有住房' })) {
    await phone.tap(label)
    await phone.choose(choice)
  }
}

/**
 * Reads the world anew at each call, so that a count taken before a save can be compared with one
 * taken after it.
 */
const patrolsOf = ({ world }: District) =>
  world.inspections.filter(({ free, user }) => free && user === world.person('grid worker').id)

/** Requests for something, not for a part of the client. */
const asks = ({ pathname }: URL) => /\/\w+$/.test(pathname)

/** There is a signal, but nothing passes through it until the function is called. */
async function enterCellar({ page }: Phone) {
  const cut = (route: Route) => route.abort('timedout')
  await page.route(asks, cut)
  // A route is removed by the same pattern and handler it was added with, so both are kept in
  // names.
  return () => page.unroute(asks, cut)
}

/** Saves again what got lost, and agrees to whatever is asked about it. */
async function saveAgain(phone: Phone, button: string, stored: () => boolean) {
  const again = phone.page.getByRole('alertdialog').getByRole('button', { name: '再次提交' })
  await phone.tap(button)
  // The question may come late or not at all, so each round first agrees if it is shown and then
  // looks whether the record is stored. `stored` is a function because the count must be fresh in
  // every round.
  await expect(async () => {
    if (await again.isVisible()) await again.tap()
    expect(stored()).toBe(true)
  }).toPass({ timeout: 40_000 })
}

/**
 * Describes one kind of save. `fill` brings the screen to where only the tap on `button` is left,
 * `path` is the request this tap must send first, and `told` is the text that proves the answer
 * has arrived. Without `as` the grid worker signs in, and without `told` 保存成功 is expected.
 */
interface Save {
  as?: string
  fill: (phone: Phone, district: District) => Promise<unknown>
  button: string
  path: string
  told?: string
}

const saves: Record<string, Save> = {
  'an ordinary patrol': {
    async fill(phone) {
      await writePatrol(phone)
      await photograph(phone)
    },
    button: '确认并签名',
    path: patrol,
    told: '被检查人签名',
  },
  'a follow-up': {
    async fill(phone, district) {
      // Follows up a patrol the world already contains, so the grid worker must have at least one
      // there from the start.
      await phone.open(`/genzongxc?id=${patrolsOf(district)[0]!.free!.record}`)
      await phone.type('请描述内容(500字以内)', '已更换')
      await photograph(phone)
    },
    button: '确认',
    path: '/partroInspection/floowAndLoop',
  },
  'a check of generators': {
    as: 'estate manager',
    async fill(phone) {
      await phone.open('/sbsslist?id=4&dwid=1111&name=发电机列表')
      await phone.page.getByRole('button', { name: /巡查$/ }).first().tap()
      await phone.page.getByLabel('电池电压（V）').first().fill('24.6')
    },
    button: '确定',
    path: '/partroInspection/equipmentInspection',
    told: '发电机列表',
  },
  'a transfer': {
    as: 'community leader',
    async fill(phone, { world }) {
      const { unit } = world.person('community leader')
      const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
      // This changes the world's own object, and has to happen before the screen is opened.
      hazard.disposition = 100
      await phone.open('/yhzz_detail', {
        saved: {
          yh_detail_patrolTroubleshootId: hazard.inspection,
          yh_detail_patrolTroubleshootInfoId: hazard.item,
        },
      })
      for (const name of ['跟踪巡查', '流转', '接收单位', '柳岸应急办']) await phone.tap(name)
      await phone.choose('确定')
      await phone.tap('截止日期')
      await phone.choose('确认')
    },
    button: '确定',
    path: '/circulation/transfer',
  },
  'a new shop': {
    async fill(phone) {
      await phone.open('/jxmd_edit')
      await phone.sees('桥头社区')
      const typed = {
        单位名称: '老周面馆',
        具体地址: '滨江路3号',
        负责人: '周平',
        联系电话: '1540000',
      }
      for (const [label, text] of Object.entries(typed)) await phone.type(label, text)
      await phone.tap('类别')
      await phone.tap('小餐饮场所')
      await phone.tap(/^添加图片/)
      await photograph(phone, '拍照')
    },
    button: '保存',
    path: '/nineStore/insertNineStore',
  },
  'a publicity record': {
    async fill(phone) {
      await phone.open('/xcbs_add', { launch: { xcbslistid: '1052' } })
      await phone.type(/描述内容/, '给商户讲解灭火器')
      await photograph(phone)
    },
    button: '确认',
    path: '/partroInspection/deloymentSave',
  },
  'a receipt': {
    async fill(phone) {
      await phone.tap('消息')
      await phone.page.getByRole('button', { name: '第一季度安全生产例会' }).first().tap()
      await phone.type('请输入回执内容(500字以内)', '准时参加')
      await phone.tap('添加图片或视频')
      await photograph(phone, '从手机相册选择')
    },
    button: '确认',
    path: '/meetingReturnReceipt/insert',
  },
  'a patrol route': {
    as: 'estate manager',
    async fill(phone) {
      // The position is set before the screen opens, and the route must count one point before the
      // rest of the form is filled in.
      await phone.walkTo(106.65, 29.72)
      await phone.open('/dwxc_6')
      await phone.tap('创建')
      await phone.sees('1个点位')
      await phone.type('名称', '厂区巡查')
      await phone.tap('类别')
      await phone.choose('日常巡查')
    },
    button: '确定',
    path: '/DotPlacePatrol/addSpotInspection',
    told: '创建成功',
  },
}

for (const [what, save] of Object.entries(saves))
  test(`${what} is the first request after the tap, and its answer all that anybody waits for`, async ({
    phone,
    district,
  }) => {
    const { as = 'grid worker', fill, button, path, told = '保存成功' } = save
    const { page } = phone
    await phone.signIn(as)
    await fill(phone, district)
    // Requests left over from filling in the form must be finished before counting starts;
    // otherwise one of them could pass for the first request after the tap.
    await phone.settles()

    const asked: string[] = []
    // Nothing else is answered any more: whoever waits for it comes too late.
    await page.route(asks, async (route, request) => {
      // Drops the first segment of the path, so `/PellorApp/nineStore/insertNineStore` becomes
      // `/nineStore/insertNineStore` and can be compared with `path`. Inside this handler the name
      // hides the outer `asks`.
      const asks = new URL(request.url()).pathname.replace(/^\/\w+/, '')
      // Where somebody is, and whether there is a newer client, has nothing to do with the tap.
      if (!/\/(updateJwd|showedition)$/.test(asks)) asked.push(asks)
      // Other requests are neither continued nor aborted, so they stay open. An abort would let
      // the client go on after the failure, whereas an open request shows up any code that waits
      // for it.
      if (asks === path) await route.continue()
    })
    await phone.tap(button)
    await expect.poll(() => asked.length).toBeGreaterThan(0)
    expect(asked[0]).toBe(path)
    // The short limit is part of the test: a client that waits for one of the open requests does
    // not show this text in time.
    await expect(page.getByText(told).first()).toBeVisible({ timeout: 4000 })
  })

// Each entry names how the first save ended and takes the user from there to where a second patrol
// can be written.
for (const [first, sends] of Object.entries({
  'was saved': async (phone: Phone) => {
    await phone.tap('下一步')
    await phone.tap('完成')
  },
  'got no answer': async (phone: Phone) => {
    await phone.notice('上传失败！')
    await phone.online()
    await phone.open('/xcpc_type_list')
    await phone.tap('普通巡查')
    // The server stored the patrol although its answer was lost. The client finds that out and
    // offers the signature; declining it leaves the way free for a new patrol.
    await phone.sees('上次提交的内容已经保存。现在签名？')
    await phone.tap('取消')
  },
  'is still on its way': (phone: Phone) => phone.waits('正在加载'),
}))
  test(`two patrols that read the same are two records, also when the first ${first}`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const { length } = patrolsOf(district)
    await phone.signIn('grid worker')
    await writePatrol(phone)
    if (first === 'got no answer') await phone.losesAnswer(patrol, { offline: true })
    // A held answer must be set up before the tap. In the other two cases there is nothing to
    // release, and store() does nothing.
    const store = first === 'is still on its way' ? district.hold(patrol) : () => {}
    await phone.tap('确认并签名')
    await sends(phone)
    await writePatrol(phone)
    store()
    // Exactly one more record is expected, whichever way the first save went. This is the base for
    // the count of two at the end.
    await expect.poll(() => patrolsOf(district)).toHaveLength(length + 1)
    // The first one is no proof that the second has arrived.
    await page.route(`**${patrol}`, (route) => route.abort(), { times: 1 })
    await phone.tap('确认并签名')
    await phone.notice('上传失败！')
    // A client that took the first patrol for the lost second one would stop at one more record,
    // and the waiting would run out.
    await saveAgain(phone, '确认并签名', () => patrolsOf(district).length === length + 2)
  })

test("a colleague's patrol that reads the same is not the user's own", async ({
  phone,
  district,
}) => {
  const { world } = district
  const user = world.person('grid worker')
  const { length } = patrolsOf(district)
  await phone.signIn('grid worker')
  await writePatrol(phone)
  await phone.page.route(
    `**${patrol}`,
    async (route) => {
      // The request really goes to the server, which stores a record. It is then rewritten to
      // belong to the colleague, and the phone gets an aborted request instead of an answer.
      await route.fetch()
      // It was a colleague who has sent this one, and who had the user along.
      const people = [{ unit: user.unit, level: 2, name: user.name, team: null, user: user.id }]
      Object.assign(world.inspections.at(-1)!, {
        user: world.person('community leader').id,
        people,
      })
      await route.abort()
    },
    { times: 1 },
  )
  await phone.tap('确认并签名')
  await phone.notice('上传失败！')
  // patrolsOf counts by user, so the colleague's record is left out. One more means that the
  // user's own patrol was sent again and stored.
  await saveAgain(phone, '确认并签名', () => patrolsOf(district).length === length + 1)
})

test("a photo of a hazard point goes out beside a colleague's of the same minute", async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { inspections, person } = district.world
  const save = '/partroInspection/saveImgRecognition'
  const [slope] = points(district.world)
  await phone.signIn('grid worker')
  const files = await savedPhotos(page, [slope!.id])
  await openMap(phone)
  await phone.tap('地质灾害')
  // The handler has to be there before the tap that opens the file chooser.
  page.once('filechooser', (chooser) => chooser.setFiles(files))
  await phone.tap('照片识别')
  // The minute is read from the screen, so the colleague's photo carries the very time the client
  // shows for its own.
  const [date] = /\d{4}-\d\d-\d\d \d\d:\d\d/.exec(await page.getByText('巡查时间').innerText())!
  // Point and minute agree with the user's photo and only the person differs, so a client that
  // compares just the first two would think its own had been saved.
  const params = { userId: person('community leader').id, type: 13, id: slope!.id, date }
  await page.request.get(`${district.url}/PellorApp${save}`, { params })
  await phone.tap('完成')
  await phone.notice('保存成功')
  expect(inspections.at(-1)).toMatchObject({ object: slope!.id, user: person('grid worker').id })
})

test('house 9 stays as it is when a neighbour has typed 9 in place of 10', async ({
  phone,
  district,
}) => {
  const addresses = () =>
    district.world.archives.filter(({ kind }) => kind === 'wf').map((one) => summary(one).address)
  const before = addresses()
  const [nine, ten] = ['灯笼巷尽头9号', '灯笼巷尽头10号']
  await phone.signIn('community leader')
  await writeHouse(phone, nine)
  await phone.tap('保存')
  await phone.notice('保存成功')

  await phone.signIn('grid worker')
  await writeHouse(phone, nine)
  // The network goes only after the form is filled in, because the form needs it to load.
  const leave = await enterCellar(phone)
  await phone.tap('保存')
  await phone.notice('网络异常')
  await leave()
  await phone.type('房屋地址', ten)
  await phone.tap('保存')
  // The client cannot tell by itself whether house 9 is its own lost save, so the user decides
  // that this is another house.
  await phone.choose('新建一份档案')
  await phone.notice('保存成功')
  // The whole list is compared, in order. A renamed house 9, a second one or a missing house 10
  // would each fail here.
  expect(addresses()).toEqual([...before, nine, ten])
})
