// The work list: when it opens by itself, and where its items lead.
import type { District } from '../../district/server'
import { stamp } from '../../district/world/clock'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const title = ({ page }: Phone) => page.getByRole('heading', { name: '工作清单' })

/** Goes home on a day on which the list has not been looked at. */
async function beginDay(phone: Phone) {
  // The first visit only plants the saved value: with qdDateObj empty no day is on record, so the
  // list may open on the home screen that follows. Two tests read it back as '{}' after the list
  // stayed shut.
  await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
  await phone.open('/index')
}

/** What the community leader's first piece of work of a type is called. */
function contentOf({ world }: District, wanted: number) {
  const { id } = world.person('community leader')
  return world.workItems.find(({ user, type }) => user === id && type === wanted)!.content
}

/**
 * Maps the type of a work item to the screens that count as arrival. Alternatives are parted by
 * spaces and one is enough: type 4 passes on /statistical_patrol or on /xcdx_map.
 */
const routes: Record<number, string> = {
  1: '/xcdx_map',
  2: '/yhzz_detail /yhzz_ldlz /ptlook',
  3: '/snxd_detail',
  4: '/statistical_patrol /xcdx_map',
  5: '/rwjb_list',
  6: '/rwjb_list',
  7: '/mbkh-table',
  8: '/batch_upload_adjunct',
  10: '/hard_xfdetail',
  11: '/yhzz_yjjs',
}

test('every item of a community leader leads to its screen, with the list open below', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { workItems, person } = district.world
  const mine = workItems.filter(({ user }) => user === person('community leader').id)
  // Compares both ways: an item type without a route fails here, and so does a route without an
  // item. The lookup routes[type]! in the loop rests on this.
  expect(new Set(mine.map(({ type }) => String(type)))).toEqual(new Set(Object.keys(routes)))
  await phone.signIn('community leader')
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')

  const visited = async (): Promise<{ path: string }[]> =>
    JSON.parse((await phone.launch('visited')) ?? '[]')
  // An answered transfer closes the list.
  for (const { type, content } of mine.sort((a, b) => a.type - b.type))
    await test.step(`${type} ${content}`, async () => {
      await expect(title(phone)).toBeVisible()
      // Counted before the tap, so that slice(before) leaves what this tap added. Without it the
      // /xcdx_map visited for type 1 would already satisfy type 4.
      const before = (await visited()).length
      await page
        .getByRole('listitem')
        .filter({ hasText: content })
        .first()
        .getByRole('button')
        .tap()
      // This item is answered by a notice and opens no screen. The return ends just this step, and
      // the loop goes on.
      if (content === '上传下月监督检查计划') return phone.notice('请到电脑端上传监督检查计划')
      const onTheWay = async () =>
        (await visited()).slice(before).map((visit) => visit?.path.split('?')[0])
      await expect
        .poll(async () =>
          (await onTheWay()).some((path) => routes[type]!.split(' ').includes(path!)),
        )
        .toBe(true)
      // The number of screens on the way is not fixed, so it goes back until home is reached; the
      // next round expects the list open there.
      while (!page.url().endsWith('#/index')) await phone.back()
    })
  // Sorting by type put type 11, the transfer, last. Handled sooner, it would close the list and
  // the next step would miss the heading.
  await expect(title(phone)).toBeHidden()
})

test('opens once a day, on the work of that day, and only when there is some', async ({
  phone,
  district,
}) => {
  const undo = district.reply('/taskList/get', { code: 0, rows: [] })
  await phone.signIn('grid worker')
  await beginDay(phone)
  await phone.settles()
  await expect(title(phone)).toBeHidden()
  // An empty answer does not use up the day: nothing is recorded, so work that arrives later can
  // still open the list.
  expect(await phone.saved('qdDateObj')).toBe('{}')

  undo()
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')
  await phone.doesNotSee('今日需完成')
  await phone.back()
  await expect(title(phone)).toBeHidden()
  await expect(phone.page).toHaveURL(/#\/index$/)
  await phone.tap('消息')
  await phone.tap('主页')
  await phone.settles()
  await expect(title(phone)).toBeHidden()

  await beginDay(phone)
  await phone.sees('今日需完成')
})

test('never opens above another screen', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  const answer = district.hold('/taskList/get')
  await beginDay(phone)
  // The request must be under way before the user leaves home, or there would be no late answer to
  // test.
  await expect.poll(() => district.sent('/taskList/get').length).toBe(1)
  await phone.tap('扫一扫')
  await expect(phone.page).toHaveURL(/#\/xcpc_scan$/)
  answer()
  await phone.settles()
  await expect(title(phone)).toBeHidden()
  expect(await phone.saved('qdDateObj')).toBe('{}')
  await phone.tap('返回')
  await phone.sees('今日需完成')
})

for (const from of ['主页', '我'])
  test(`opened on ${from}, it marks what was done meanwhile`, async ({ phone, district }) => {
    const { inspections, workItems, person } = district.world
    const patrol = workItems.find(
      ({ user, type }) => type === 1 && user === person('grid worker').id,
    )!
    // Empties the shared array in place and puts the one patrol back, so the mark checked at the
    // end can belong to no other item.
    workItems.splice(0, Infinity, patrol)
    await phone.signIn('grid worker')
    if (from === '我') {
      await phone.tap('我')
      await phone.tap('工作清单')
    } else {
      await beginDay(phone)
      await phone.readsWork()
    }
    await phone.tap(patrol.content)
    await expect(phone.page).toHaveURL(/#\/xcdx_map$/)
    Object.assign(inspections[0]!, { user: patrol.user, finished: stamp() })
    // A reload drops what the page held in memory, so the list has to come back, with the new
    // mark, without it.
    await phone.reload()
    await phone.back()
    await expect(phone.page.getByLabel('已完成')).toBeVisible()
  })

test('a community gets to its three-year task although nobody has told its rank', async ({
  phone,
  district,
}) => {
  district.reply('/monitoringPlan/isRight', { code: 500, msg: '系统维护中' })
  await phone.signIn('community leader')
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')
  await phone.tap(contentOf(district, 3))
  await expect(phone.page).toHaveURL(/#\/snxd_detail$/)
})

test('the map behind a patrol knows the kinds of its user, though they were refused at first', async ({
  phone,
  district,
}) => {
  // Two refusals, then the normal answer: the kinds must be asked for again, not taken as none.
  district.reply('/user/permission', { code: 500, msg: '系统维护中' }, 2)
  await phone.signIn('community leader')
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')
  await phone.tap(contentOf(district, 1))
  await phone.tap('九小门店')
  await phone.doesNotSee('没有可以巡查的类别')
})

test('whoever closes the list while it leads on stays where they are', async ({
  phone,
  district,
}) => {
  await phone.signIn('community leader')
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')
  const answer = district.hold('/taskList/getRelationInfo')
  await phone.tap(contentOf(district, 7))
  await phone.waits()
  await phone.back()
  await expect(title(phone)).toBeHidden()
  // The loading sign has to go with the list, while the answer is still held back.
  await phone.doesNotSee('正在加载...')
  answer()
  await phone.settles()
  await expect(phone.page).toHaveURL(/#\/index$/)
})

test('a transfer that nobody tells about closes no list', async ({ phone, district }) => {
  const transfer = contentOf(district, 11)
  await phone.signIn('community leader')
  await beginDay(phone)
  await phone.readsWork()
  await phone.tap('本月')
  // Refuses once. The second tap on the same item works only if the list stayed open after the
  // refusal.
  district.reply('/taskList/getRelationInfo', { code: 500, msg: '系统维护中' }, 1)
  await phone.tap(transfer)
  await phone.notice('系统维护中')
  await phone.tap(transfer)
  await expect(phone.page).toHaveURL(/#\/yhzz_yjjs$/)
  await phone.back()
  await phone.sees('数据查询')
  await expect(title(phone)).toBeHidden()
})
