// The message centre: every message leads to its record, and can be read and deleted.
import type { District } from '../../district/server'
import type { Message } from '../../district/world/messages'
import { expect, test } from '../fixtures'

/**
 * Where a tap on a message of each type has to lead. Types 3 and 7 may end on either of two
 * screens.
 */
const routes: Partial<Record<number, RegExp>> = {
  1: /#\/yhzz_detail$/,
  2: /#\/snxd_detail$/,
  3: /#\/jdjc_(jcdx|wd)$/,
  4: /#\/ckrw\?id=\d+$/,
  5: /#\/ckrw\?id=\d+$/,
  6: /#\/jjdy_sqzt$/,
  7: /#\/(rwjb_sh|ckrw\?id=\d+)$/,
}

test('each kind of message leads to its record, and is read from then on', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { id } = world.person('community leader')
  // filter makes a new array. The loop below replaces the content of world.messages again and
  // again, and what is still to be tried must not vanish with it.
  const mine = world.messages.filter(({ to }) => to === id)
  await phone.signIn('community leader')
  for (const [type, route] of Object.entries(routes))
    for (const message of mine.filter((one) => one.type === Number(type))) {
      message.read = false
      // The message goes in as the same object and the array is refilled in place, so the mark
      // that the district sets can be read from message.read below.
      world.messages.splice(0, Infinity, message)
      await phone.open('/message')
      await phone.tap(message.content)
      await expect(phone.page).toHaveURL(route!)
      expect(message.read).toBe(true)
    }
})

/** Puts messages 第1条, 第2条 … in place of all others, the newest first. */
function write({ world }: District, label: string, count: number, more: Partial<Message> = {}) {
  // Ids count from 1 and the minutes run down from 59: with a count of 23 the last message has id
  // 23 and the time 08:37:00. More than 60 messages would give negative minutes.
  const messages = Array.from({ length: count }, (_, place) => ({
    id: place + 1,
    to: world.person(label).id,
    type: 2 as const,
    title: '三年行动任务',
    content: `第${place + 1}条`,
    time: `2024-03-05 08:${59 - place}:00`,
    read: false,
    ...more,
  }))
  world.messages.splice(0, Infinity, ...messages)
}

test('a page without messages to show does not end the list', async ({ phone, district }) => {
  const entry = { id: 1, informationTypeId: 2, title: '三年行动任务', content: '旧消息', status: 1 }
  const pages: Record<string, object> = {
    1: { list: [{ ...entry, id: 2 }], list1: [] },
    2: { list: [entry], list1: [entry] },
  }
  // Ten messages make a page, so a total of 11 promises a second one. Page 1 has an empty list1
  // and thus no row to show, and the list must still go on to page 2.
  district.reply('/Information/selectInformation', ({ query }: { query: { page: string } }) => ({
    code: 200,
    rows: { ...pages[query.page], total: 11 },
  }))
  await phone.signIn('grid worker')
  await phone.open('/message')
  await phone.sees('旧消息')
})

test('messages that nobody has counted show, page after page', async ({ phone, district }) => {
  const entry = { informationTypeId: 2, title: '三年行动任务', status: 1 }
  district.reply('/Information/selectInformation', ({ query }: { query: { page: string } }) => {
    // No total comes with these answers, so asking on must not depend on one. Page 1 brings
    // message 1, page 2 message 2, and each later page message 2 again.
    const id = Math.min(Number(query.page), 2)
    const list = [{ ...entry, id, content: `第${id}条` }]
    return { code: 200, rows: { list, list1: list } }
  })
  await phone.signIn('grid worker')
  await phone.open('/message')
  await phone.sees('第1条')
  await phone.sees('第2条')
})

/**
 * The & keeps page 20 and the like from matching.
 */
const secondPage = /selectInformation.*page=2&/

test('a page that fails waits for a tap, and the last one ends the list', async ({
  phone,
  district,
}) => {
  write(district, 'grid worker', 23)
  await phone.signIn('grid worker')
  const asked: string[] = []
  await phone.page.route(secondPage, (route) => {
    asked.push(route.request().url())
    return route.abort()
  })
  await phone.open('/message')
  await phone.notice('网络异常!')
  // Scrolling to the failed row must not ask again by itself; the count stays at 1 until somebody
  // taps the row.
  await phone.page.getByText('加载失败').scrollIntoViewIfNeeded()
  await phone.settles()
  expect(asked).toHaveLength(1)

  await phone.page.unroute(secondPage)
  await phone.tap('加载失败，点击重试')
  await phone.sees('第20条')
  await phone.page.getByText('第20条').scrollIntoViewIfNeeded()
  await phone.sees('第23条')
  await phone.sees('没有更多啦')
})

test('an empty page ends a list that promises more', async ({ phone, district }) => {
  write(district, 'grid worker', 23)
  await phone.signIn('grid worker')
  let asked = 0
  await phone.page.route(secondPage, (route) => {
    asked++
    return route.fulfill({ json: { code: 200, rows: { list: [], list1: [], total: 23 } } })
  })
  await phone.open('/message')
  await phone.sees('第10条')
  await expect.poll(() => asked).toBe(1)
  // The total still says 23 after the empty page. Settling gives a list that trusts it the time to
  // ask once more, which the count would then show.
  await phone.settles()
  expect(asked).toBe(1)
})

test('deletes a message only when the user agrees and the district does it', async ({
  phone,
  district,
}) => {
  write(district, 'grid worker', 2)
  const { messages } = district.world
  await phone.signIn('grid worker')
  await phone.open('/message')
  // A function, since the first button is looked up at each call: once message 1 is gone, it is
  // the button of message 2.
  const remove = () => phone.page.getByRole('button', { name: '删除' }).first().tap()

  await remove()
  await phone.tap('取消')
  const undo = district.reply('/Information/deleteInformation', { code: 500, msg: '不能删除' })
  await remove()
  await phone.tap('确定')
  await phone.notice('不能删除')
  await phone.sees('第1条')
  expect(messages).toHaveLength(2)

  undo()
  await remove()
  await phone.tap('确定')
  await phone.doesNotSee('第1条')
  expect(messages.map(({ id }) => id)).toEqual([2])

  await phone.losesAnswer('/Information/deleteInformation')
  await remove()
  await phone.tap('确定')
  await phone.sees('暂无消息')
})

test('marks a page as read, and puts out the dot of the tab bar', async ({ phone, district }) => {
  write(district, 'grid worker', 3)
  await phone.signIn('grid worker')
  await phone.open('/message')
  // The label 有未读消息 of the tab bar also contains 未读. The exact match counts the three rows alone;
  // the looser one further down takes in the dot of the tab bar as well.
  await expect(phone.page.getByLabel('未读', { exact: true })).toHaveCount(3)
  await phone.tap('本页已读')
  await expect(phone.page.getByLabel('未读')).toHaveCount(0)
  await phone.doesNotSee('本页已读')
  expect(district.world.messages.every(({ read }) => read)).toBe(true)
})

test('unread messages without a row are marked with the others', async ({ phone, district }) => {
  write(district, 'grid worker', 3)
  const { messages } = district.world
  // Worked out at each request, so it gives the present state, with status 2 for unread. Message 2
  // comes with type 99, which is none of the seven kinds above, and message 3 is missing from
  // list1. Message 1 alone gets a row, and the tap must still mark all three.
  district.reply('/Information/selectInformation', () => {
    const list = messages.map(({ id, type, title, content, time, read }) => ({
      ...{ id, title, content, time, status: read ? 1 : 2 },
      informationTypeId: id === 2 ? 99 : type,
    }))
    return { code: 200, rows: { list, list1: list.slice(0, 2), total: 3 } }
  })
  await phone.signIn('grid worker')
  await phone.open('/message')
  await phone.sees('第1条')
  await phone.tap('本页已读')
  await phone.doesNotSee('本页已读')
  expect(messages.map(({ read }) => read)).toEqual([true, true, true])
  await expect(phone.page.getByLabel('有未读消息')).toHaveCount(0)
})

test('nobody has read what was never in view', async ({ phone, district }) => {
  write(district, 'grid worker', 23)
  await phone.signIn('grid worker')
  await phone.open('/message')
  await phone.sees('第20条')
  await phone.tap('本页已读')
  await expect.poll(() => district.world.messages[0]!.read).toBe(true)
  const { length } = district.world.messages.filter(({ read }) => read)
  expect(length).toBeGreaterThan(3)
  expect(length).toBeLessThan(12)
  // The read ones must be the topmost: were 6 read, messages 7 to 23 would have to be unread. The
  // bounds above stand for what fits on the screen, although 20 messages have been loaded.
  expect(district.world.messages.slice(length).some(({ read }) => read)).toBe(false)
  await phone.sees('本页已读')
})

test('says that there is nothing', async ({ phone, district }) => {
  district.world.messages.splice(0)
  await phone.signIn('grid worker')
  await phone.open('/message')
  await phone.sees('暂无消息')
})
