// The check list of a patrol: answering, hazards on the way, and what a bad network may not lose.
import type { Page } from '@playwright/test'
import type { District } from '../../district/server'
import { equipment } from '../../district/world/equipment'
import { newHazard } from '../../district/world/inspections'
import { ahead, setClock } from '../../scripts/daytime.js'
import { factsOf } from '../../src/archives/kinds'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { answer as button, checkItem as row } from '../street'

/**
 * The district keeps what was posted to a path. Tests fail, hold or count requests on this one to
 * steer single answers, and they read `save` below to see whether the whole list was handed on.
 */
const answers = '/Xx/updateSearchInformation'
const save = '/Xx/insertSearchInformation'

/**
 * A chosen answer is known by `aria-pressed`. The button for not applicable changes its name once
 * it is pressed, so a chosen 不涉及 has to be looked for as 取消不涉及. The assertion retries, so it may
 * follow a tap directly.
 */
const shows = (page: Page, place: number, word: string) =>
  expect(button(page, place, word)).toHaveAttribute('aria-pressed', 'true')

/** Starts the patrol of a shop; answers its inspection as the district has it. */
async function startPatrol(phone: Phone, { world }: District, more: Record<string, unknown> = {}) {
  // `more` is spread last and so wins over the shop's facts. A caller can pass `{ id, b_type }` to
  // patrol an object of another kind and still keep the remaining facts of the shop.
  const { kind, record } = world.archives.find(({ kind }) => kind === 'jxmd')!
  const object = { ...factsOf(kind, record), b_type: kind, ...more }
  // The object goes straight into the phone's storage, where the check list finds it, so the
  // patrol starts without the page of the shop.
  await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: object } })
  // Once the first button is there the list has come, and with it the inspection. Without this
  // wait `at(-1)` could be undefined or an inspection from before.
  await button(phone.page, 1, '是').waitFor()
  return world.inspections.at(-1)!
}

/** Answers whatever is still open as the district would have it by hand: all is well. */
const answerRest = (inspection: District['world']['inspections'][number]) =>
  inspection.items.forEach((item) => (item.answer ??= 0))

test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('every item is answered, a hazard is recorded on the way, and the list is handed on', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open(`/jxmd_see?id=${shop.id}`)
  await phone.tap('开始巡查')
  await button(page, 1, '是').waitFor()
  const inspection = world.inspections.at(-1)!
  const { items } = inspection
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.tap('确定')

  await phone.sees(`已检查 0/${items.length}`)
  await button(page, 1, '是').tap()
  await button(page, 2, '不涉及').tap()
  await shows(page, 1, '是')
  await shows(page, 2, '取消不涉及')
  await expect(button(page, 2, '是')).toBeDisabled()
  // The items are read below without polling, so the requests of both taps have to be through
  // first.
  await phone.settles()
  // Item 1 was answered 是 and item 2 不涉及, which gives 0 and 4. Item 3 was not touched and must
  // still be undefined, not some default.
  expect(items.slice(0, 3).map(({ answer }) => answer)).toEqual([0, 4, undefined])

  // With items still open the button gives a notice and stays on the list. Nothing may reach the
  // backend as a save.
  await phone.tap('下一步')
  await phone.notice('隐患请选择完整')
  expect(district.sent(save)).toEqual([])

  // 否 leads to the hazard screen, which gets the question's id in its address and the item itself
  // through `foulist`. The two ids differ: the address has `question`, the stored item has `id`.
  await button(page, 3, '否').tap()
  await expect(page).toHaveURL(`#/yinhuanhard?id=${items[2]!.question}&standardId=0`)
  expect(JSON.parse((await phone.launch('foulist'))!)).toMatchObject({
    id: items[2]!.id,
    btnType: '否',
  })
  expect(await phone.saved('patrolTroubleshootId')).toBe(`${inspection.id}`)
  // The hazard screen isn't filled in here. The district is set as if the hazard had been recorded
  // there, and the list has to pick that up when the user comes back.
  items[2]!.answer = 1
  answerRest(inspection)
  await phone.back()

  await shows(page, 3, '否')
  await phone.sees(`已检查 ${items.length}/${items.length}`)
  // Coming back from the hazard screen must go on with the same inspection. A second request here
  // would mean that a second one was begun.
  expect(district.sent('/partroInspection/noPointPatrolSave')).toHaveLength(1)
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/trouble_list')
  // An array of one also demands that there was a single save. `number` counts the user and the
  // one participant chosen above, hence 2. `notInvolvedIds` holds the `question` of item 2, not
  // its `id`, and `lastId` is 0 because no item was added by hand.
  expect(district.sent(save)).toMatchObject([
    {
      method: 'POST',
      query: {
        patrolTroubleshootId: `${inspection.id}`,
        userInfoVos: expect.stringContaining('吴桂芳'),
        task: '',
        number: '2',
        lastId: '0',
        notInvolvedIds: `${items[1]!.question}`,
      },
    },
  ])
  // With a hazard in the list this is 2. The tests whose patrol ends without a hazard expect 1 and
  // another screen, `yinhuanhard_over`.
  expect(await phone.launch('yeslength')).toBe('2')
})

/**
 * The payloads in the order they were sent. One is the item's id and the word of the answer,
 * joined by three commas, such as `17,,,是`.
 */
const given = (district: District) =>
  district.sent(answers).map(({ query }) => query.patrolCheckTheDictionaryVo)

test('answers that could not be sent stay marked, outlive a restart, and go out before the save', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  const [first, second, third] = inspection.items
  // Leaves three open items. The page has loaded its list already, so it knows of these answers
  // only after the reload below.
  for (const item of inspection.items.slice(3)) item.answer = 0
  // What a hotspot answers before somebody has signed in there.
  const works = district.reply(answers, '<!doctype html><title>WLAN</title>')
  await button(page, 1, '是').tap()
  await phone.notice('网络异常!')
  await button(page, 2, '不涉及').tap()
  await phone.sees('2条未上传')
  // The backend has neither answer, so after the reload both can come only from what the phone
  // kept, laid over the list that was loaded.
  await phone.reload()
  await shows(page, 1, '是')
  await shows(page, 2, '取消不涉及')
  await button(page, 3, '是').tap()

  // 下一步 sends what is unsent first, and that fails again. The save has to wait, or the backend
  // would close a list that lacks three answers.
  await phone.tap('下一步')
  await phone.notice('网络异常!')
  await phone.sees('3条未上传')
  expect(district.sent(save)).toEqual([])

  // Lifts the broken reply. The same tap now has to deliver all three answers and then the save,
  // with nothing answered a second time by hand.
  works()
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')
  expect([first, second, third].map((item) => item!.answer)).toEqual([0, 4, 0])
  expect(district.sent(save)).toHaveLength(1)
  expect(await phone.launch('yeslength')).toBe('1')
})

test('a refused answer is told once and stays unsent, and the patrol does not end without it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { items } = await startPatrol(phone, district)
  for (const item of items.slice(2)) item.answer = 0
  await phone.reload()
  // The refusal stands in the body's `code`, unlike the bare status that other tests set. The last
  // argument limits it to one request, so whatever follows is answered normally.
  const refuse = () => district.reply(answers, { code: 500, msg: '系统繁忙' }, 1)
  refuse()
  await button(page, 1, '不涉及').tap()
  await phone.notice('系统繁忙')
  await button(page, 2, '是').tap()
  await phone.settles()
  await phone.sees('1条未上传')
  await shows(page, 1, '取消不涉及')
  // Two taps, two requests: the refused answer is not sent along with the next one. It stays
  // marked as unsent until 下一步 tries it again.
  expect(given(district)).toHaveLength(2)
  // Item 1 had no hazard before, so changing its answer must not ask the backend to delete one.
  expect(district.sent('/partroInspection/deleteDangerDec')).toEqual([])

  // The first tap on 下一步 sends item 1 again, is refused and stops before the save. The second tap
  // sends it once more, gets it through and ends the patrol.
  refuse()
  await phone.tap('下一步')
  await phone.notice('系统繁忙')
  expect(district.sent(save)).toEqual([])
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')
  expect(items.slice(0, 2).map(({ answer }) => answer)).toEqual([4, 0])
})

test('one item that is gone holds up no other answer, nor the end', async ({ phone, district }) => {
  const { page } = phone
  const { items } = await startPatrol(phone, district)
  for (const item of items.slice(2)) item.answer = 0
  await phone.reload()
  await phone.offline()
  for (const place of [1, 2]) await button(page, place, '是').tap()
  await phone.sees('2条未上传')
  // `splice` takes item 1 out of the district's own array while its answer still waits on the
  // phone. From here on `items[0]` is what was item 2.
  const [gone] = items.splice(0, 1)
  await phone.online()
  await phone.notice('检查项不存在或已删除')
  // The refusal for the missing item must not block the queue: the answer behind it has to arrive
  // without a further tap.
  await expect.poll(() => items[0]!.answer).toBe(0)
  // This tap makes the missing item disappear from the list. The next one then leads to the end.
  await phone.tap('下一步')
  await phone.doesNotSee(gone!.name)
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')
})

test('a refused save shows what the backend has', async ({ phone, district }) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  answerRest(inspection)
  await phone.reload()
  // Added after the reload, so the page believes that its list is complete and sends the save. The
  // backend knows better and refuses.
  inspection.items.push({ id: 1, standard: 2, name: '后门' })
  await phone.tap('下一步')
  await phone.notice('隐患请选择完整')
  // The new item stands last, at a place the page didn't have before. That its button can be
  // tapped shows that the list was loaded again after the refusal.
  await button(page, inspection.items.length, '是').tap()
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')
})

test('the list is where it was left, and 下一步 points to the first open item', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { items } = await startPatrol(phone, district)
  for (const item of items.slice(2)) item.answer = 0
  await phone.reload()
  // The last row is brought into view first, so that the first open item is far from where the
  // user is looking when the focus has to move to it.
  await row(page, items.length).scrollIntoViewIfNeeded()
  await phone.tap('下一步')
  await phone.notice('隐患请选择完整')
  await expect(page.locator('li:focus')).toContainText(items[0]!.name)

  for (const place of [1, 2]) await button(page, place, '是').tap()
  const seen = row(page, 16)
  await seen.scrollIntoViewIfNeeded()
  // The place on the screen is measured after scrolling and before leaving. On return the row has
  // to stand at the same height, which is polled because the list may need a moment to be drawn
  // and scrolled.
  const { y } = (await seen.boundingBox())!
  await phone.tap('下一步')
  await phone.sees('结束巡查并签名')
  await phone.back()
  await expect.poll(async () => Math.round((await seen.boundingBox())!.y - y)).toBe(0)
})

test('a phone whose clock was set back takes answers all the same', async ({ phone, district }) => {
  const { items } = await startPatrol(phone, district)
  await phone.page.evaluate(() => {
    // `now` has to be taken out before `Date` is replaced. A call of `Date.now()` inside the proxy
    // would end up in the proxy again, without end.
    const { now } = Date
    globalThis.Date = new Proxy(Date, {
      // `Date.now()` runs one hour behind from here on, while other members pass through and `new
      // Date()` keeps the real time. The patrol has begun by then, so any time noted through `now`
      // earlier lies in the future.
      get: (all, name) => (name === 'now' ? () => now() - 3_600_000 : Reflect.get(all, name)),
    })
  })
  await button(phone.page, 1, '是').tap()
  await expect.poll(() => items[0]!.answer).toBe(0)
})

test('a dead network: answers are sent as soon as there is one again', async ({
  phone,
  district,
}) => {
  const { items } = await startPatrol(phone, district)
  // The start of the patrol has to be finished before the network goes. Otherwise its own requests
  // might fail and the test would be about something else.
  await phone.settles()
  await phone.offline()
  for (const place of [1, 2, 3]) await button(phone.page, place, '是').tap()
  await phone.notice('网络异常!')
  await phone.sees('3条未上传')
  await phone.online()
  await phone.doesNotSee('未上传')
  const given = () => items.slice(0, 4).map(({ answer }) => answer)
  // The answers have to arrive without a tap, from the return of the network alone. Item 4 was not
  // answered and must not get a value along the way.
  await expect.poll(given).toEqual([0, 0, 0, undefined])
})

test('no answer overtakes an earlier one, and a late list brings none back', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { items } = await startPatrol(phone, district)
  // The first answer hangs until `release()`. What is tapped in the meantime shows on the screen
  // at once but has to wait its turn.
  const release = district.hold(answers)
  await button(page, 1, '是').tap()
  await button(page, 1, '不涉及').tap()
  await shows(page, 1, '取消不涉及')
  // One request, with 是, although 不涉及 has been tapped since. Were both under way, they could
  // arrive in reverse and leave the older answer in the backend.
  await expect.poll(() => given(district)).toEqual([`${items[0]!.id},,,是`])
  await expect(button(page, 1, '取消不涉及')).toHaveAccessibleDescription('正在上传')

  // The list that is loaded after "not applicable" was written before the next answer.
  const old = items.map(({ id, name }) => ({
    id,
    name,
    isok: '',
    standardId: 0,
    patrolConfigId: 1,
  }))
  // The executor of a promise runs at once, so after the next line `reply` is the real resolver.
  // The empty function merely gives the variable a value until then.
  let reply = () => {}
  const replied = new Promise<void>((resolve) => (reply = resolve))
  district.reply('/Xx/selectCheckInFo', async () => {
    await replied
    return { code: 0, rows: { CheckInFo: old } }
  })
  release()
  // The first request for the list belongs to the start of the patrol, the second follows the
  // stored 不涉及. That second one is now hanging, which makes room for an answer newer than its
  // content.
  await expect.poll(() => district.sent('/Xx/selectCheckInFo').length).toBe(2)
  await button(page, 2, '是').tap()
  await expect.poll(() => items[1]!.answer).toBe(0)
  // The stale list has every item open. Item 2 was answered after it was asked for, so the page
  // has to keep 是 and not take over the empty value.
  reply()
  await phone.settles()
  await shows(page, 2, '是')
  expect(given(district).map((text) => text!.split(',,,')[1])).toEqual(['是', '不涉及', '是'])
})

test('a second tap opens no second screen and saves no second time', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  // One step back must suffice to be at the list again. With two hazard screens on top of each
  // other the steps below would run on the wrong page.
  await button(page, 1, '否').dblclick()
  await expect(page).toHaveURL(/yinhuanhard/)
  await phone.back()
  answerRest(inspection)
  await phone.reload()
  await page.getByRole('button', { name: '下一步' }).dblclick()
  await expect(page).toHaveURL('#/yinhuanhard_over')
  expect(district.sent(save)).toHaveLength(1)
  await phone.back()
  // 否 alone stores nothing as long as no hazard was recorded. Item 1 was therefore still open when
  // `answerRest` came to it, and it now reads 是.
  await shows(page, 1, '是')
})

test('who takes back a hazard is asked first', async ({ phone, district }) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  const [item] = inspection.items
  item!.answer = 1
  await phone.reload()
  await button(page, 1, '是').tap()
  await phone.sees('是否清空第1条已填写内容？')
  // Declining must leave the item as it was: no deletion, and 否 still pressed.
  await phone.choose('否')
  await shows(page, 1, '否')
  const clear = '/partroInspection/deleteDangerDec'
  // A refusal whose `rows` nevertheless speak of success. The page has to go by `code` and show
  // `msg`. Going by `rows` would tell the user that a hazard is gone which still stands.
  district.reply(clear, { code: 500, msg: '隐患已流转', rows: '删除成功' }, 1)
  await button(page, 1, '是').tap()
  await phone.choose('是')
  await phone.notice('隐患已流转')
  await phone.doesNotSee('删除成功')

  // Sets the hazard once more and loads the list, so the accepted deletion starts from the same
  // state as the refused one.
  item!.answer = 1
  await phone.reload()
  await button(page, 1, '是').tap()
  await phone.choose('是')
  await phone.sees('删除成功')
  await phone.tap('确定')
  await shows(page, 1, '是')
  expect(item!.answer).toBe(0)
  expect(district.sent(clear).at(-1)).toMatchObject({
    query: { patrol: `${inspection.id}`, id: `${item!.id}` },
  })
})

// The three times lie around two thresholds: one between 700 and 845 ms, from which a press counts
// as long once it is released, and one between 845 and 1000 ms, from which the menu opens under
// the finger.
for (const [time, opens] of [
  [700, 'nothing'],
  [845, 'on release'],
  [1000, 'while held'],
] as const)
  test(`a press of ${time} ms opens the menu: ${opens}`, async ({ phone, district }) => {
    const { page } = phone
    await startPatrol(phone, district)
    // The clock is replaced after the patrol has begun, since starting it needs time that runs. It
    // is then paused a minute ahead, and `runFor` alone moves the timers of the press.
    await page.clock.install()
    // Time passes only when it is told to.
    await page.clock.pauseAt(Date.now() + 60_000)
    const { x, y } = (await row(page, 2).boundingBox())!
    await page.mouse.move(x + 9, y - 9)
    await page.mouse.down()
    await page.clock.runFor(time)
    const menu = page.getByRole('button', { name: '多选' })
    // With `visible: false` this asserts that the menu is hidden. Checking before and after the
    // release tells the three cases apart: at 845 ms it is hidden here and visible after `up()`.
    await expect(menu).toBeVisible({ visible: opens === 'while held' })
    await page.mouse.up()
    await expect(menu).toBeVisible({ visible: opens !== 'nothing' })
  })

test('several items at once: added ones are deleted, the others are not applicable', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { items } = await startPatrol(phone, district)
  items[1]!.answer = 4
  // The two added items have the ids 1 and 2, which the deletion below refers to.
  items.push({ id: 1, standard: 3, name: '门口的灯' }, { id: 2, standard: 2, name: '后门' })
  await phone.reload()
  await button(page, 2, '取消不涉及').waitFor()
  const { x, y } = (await row(page, 2).boundingBox())!
  await page.mouse.move(x + 9, y - 9)
  await page.mouse.down()
  // The menu is tapped while the mouse is still down, so it has to have opened during the press.
  // Letting go afterwards must not close the selection again.
  await phone.tap('多选')
  await page.mouse.up()
  const tick = (text: string) => page.getByRole('checkbox', { name: text }).tap()
  // Item 2 is ticked from the start: it is the one that was pressed, and it is not applicable
  // already. The tap in the loop therefore takes its tick away, while items 1 and 3 get one.
  await expect(page.getByRole('checkbox', { name: items[1]!.name })).toBeChecked()
  for (const { name } of [items[0]!, items[1]!, items[2]!]) await tick(name)
  await tick('门口的灯')
  await tick('后门')
  await phone.tap('不涉及')
  await phone.sees('确定不涉及！')
  await phone.tap('确定')
  await shows(page, 3, '取消不涉及')
  await phone.doesNotSee('后门')
  // Items 1 and 3 go from open to 4. Item 2 lost its tick and goes from 4 to 0, so unticking is an
  // answer too. Item 4 was not touched and stays open.
  expect(items.map(({ answer }) => answer).slice(0, 4)).toEqual([4, 0, 4, undefined])
  // Both deletions travel in one request, joined by a colon, and apart from the answers of the
  // other items.
  expect(district.sent('/Xx/updateSearchInformationByDel')).toMatchObject([
    { query: { patrolCheckTheDictionaryVo: '1,,,删除:2,,,删除' } },
  ])
})

async function speakItem({ page }: Phone) {
  // Speaking is a press that lasts. The wait for 正在录音 makes sure that the recording runs before
  // the 1.2 seconds are counted, and letting go ends it. It returns before the speech is
  // understood, so callers wait for a notice or a request themselves.
  await page.getByRole('button', { name: '按住说话添加检查项' }).hover()
  await page.mouse.down()
  await page.getByText('正在录音').waitFor()
  await page.waitForTimeout(1200)
  await page.mouse.up()
}

test('an item is added by speech, and its text is never lost', async ({ phone, district }) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  const { items } = inspection
  const number = items.length
  const works = district.status('/Xx/insertPatrolTroubleshootInfo', 502)
  await speakItem(phone)
  await phone.notice('服务器出错了')
  works()
  // The second try reaches the backend but its reply does not come back. The page can't tell this
  // from a failure, so what it does next must not create the item twice: the length below allows
  // for one.
  await phone.losesAnswer('/Xx/insertPatrolTroubleshootInfo')
  await phone.tap('重新添加')
  await phone.sees('灭火器压力不足')
  expect(items).toHaveLength(number + 1)

  await phone.type(`第${number + 1}条`, '灯,坏了')
  await phone.reload()
  await phone.sees('灯,坏了')
  await phone.type(`第${number + 1}条`, '灯,又坏了')
  // Every reload of the list stores the texts first.
  await button(page, 1, '不涉及').tap()
  // The comma typed on the keyboard arrives as a full-width one. Plain commas separate the parts
  // of what is sent, so a text must not bring its own.
  await expect.poll(() => items[number]!.name).toBe('灯，又坏了')
  answerRest(inspection)
  await phone.reload()
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/yinhuanhard_over')
  // Here an item was added, so `lastId` is its id and `lastInfo` its text as it stands now.
  // Without added items `lastId` is 0.
  expect(district.sent(save)[0]!.query).toMatchObject({
    lastId: `${items[number]!.id}`,
    lastInfo: '灯，又坏了',
  })
})

test('whoever leaves while an item is being understood hears no more of it', async ({
  phone,
  district,
}) => {
  // Gives the patrol a page behind it, so that 返回 has somewhere to go.
  await phone.open('/yszcgl')
  await startPatrol(phone, district)
  const release = district.hold('/speech/pro_api')
  await speakItem(phone)
  await expect.poll(() => district.sent('/speech/pro_api').length).toBe(1)
  await phone.tap('返回')
  release()
  // `count()` looks once and does not wait. A late notice would slip past it unless the released
  // reply has been dealt with first.
  await phone.settles()
  expect(await phone.page.getByRole('alert').count()).toBe(0)
})

test('questions for what is wrong turn the words around', async ({ phone, district }) => {
  const { page } = phone
  // An object without an id, of a kind whose questions ask for what is wrong. There 否 means that
  // all is well and is stored as 0, while 是 opens the hazard screen.
  const object = { id: null, b_type: 'slfh', s_type: '', mc: '临时巡查' }
  const { items } = await startPatrol(phone, district, object)
  await button(page, 1, '否').tap()
  await expect.poll(() => items[0]!.answer).toBe(0)
  await button(page, 2, '是').tap()
  await expect(page).toHaveURL(/yinhuanhard/)
})

test('a list without items is empty, and ends the patrol', async ({ phone, district }) => {
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  // A success with null instead of a list. With nothing shown before and nothing unsent, the page
  // takes it as an empty list and not as a failure.
  district.reply('/Xx/selectCheckInFo', { code: 0, rows: { CheckInFo: null } })
  await phone.open(`/jxmd_see?id=${id}`)
  await phone.tap('开始巡查')
  await phone.sees('暂无检查项')
  await phone.tap('下一步')
  await expect(phone.page).toHaveURL('#/yinhuanhard_over')
})

test('items that were shown, or answers on their way, outlast a reply without any', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const inspection = await startPatrol(phone, district)
  const [first, second] = inspection.items
  const works = district.status(answers, 502)
  await button(page, 1, '是').tap()
  await phone.sees('1条未上传')
  // From here on the backend answers with success but without items. Item 1 is on the screen and
  // unsent, so the page must not swap its list for the empty one.
  const told = district.reply('/Xx/selectCheckInFo', { code: 0, rows: { CheckInFo: null } })
  await button(page, 2, '不涉及').tap()
  await phone.settles()
  await shows(page, 1, '是')
  await phone.reload()
  // After the reload no items are on the screen any more, but there are unsent answers, which
  // belong to items that must exist. So the same reply counts as a failed load here and can be
  // tried again.
  await phone.sees('加载失败，点击重试')
  works()
  told()
  await phone.tap('加载失败，点击重试')
  await shows(page, 1, '是')
  await expect.poll(() => [first!.answer, second!.answer]).toEqual([0, 4])
})

test('nobody has to wait for a dead network', async ({ phone, district }) => {
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open(`/jxmd_see?id=${id}`)
  const release = district.hold('/Xx/selectCheckInFo')
  await phone.tap('开始巡查')
  await phone.waits()
  await phone.tap('返回')
  await phone.tap('开始巡查')
  release()
  await button(phone.page, 1, '是').tap()
})

test('an interrupted patrol goes on where it stopped, also when the browser was killed', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { id } = world.archives.find(({ kind }) => kind === 'jxmd')!
  // Takes the phone as an argument because the test goes through three of them: a restart gives a
  // new one, which has to sign in again.
  const start = async (on: Phone) => {
    await on.open(`/jxmd_see?id=${id}`)
    await on.tap('开始巡查')
  }
  const text = /^请描述内容/
  await start(phone)
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.tap('确定')
  const inspection = world.inspections.at(-1)!
  await button(phone.page, 1, '是').tap()
  await phone.settles()
  const works = district.status(answers, 502)
  await button(phone.page, 2, '不涉及').tap()
  await phone.sees('1条未上传')
  await button(phone.page, 3, '否').tap()
  // Typed but not saved. It exists on the phone alone and has to be there when the hazard of item
  // 3 is opened after the restart.
  await phone.type(text, '楼道停放电动车')
  await phone.settles()

  const later = await phone.restart()
  works()
  await later.signIn('grid worker')
  await start(later)
  // Closing the question leaves the user on the page of the shop. It must neither start a patrol
  // nor throw the old one away, since the next tap asks again.
  await later.tap('取消')
  await expect(later.page).toHaveURL(/jxmd_see/)
  await later.tap('开始巡查')
  // Item 1 is in the backend, item 2 is still unsent on the phone. Both count.
  await later.sees('已检查2条')
  // A refusal that passes costs nothing.
  district.reply('/Xx/selectCheckInFo', { code: 500, msg: '系统繁忙' }, 1)
  await later.tap(/^继续巡查/)
  await later.notice('系统繁忙')
  await later.tap('加载失败，点击重试')
  await later.sees('已检查2条')
  await later.tap(/^继续巡查/)
  await shows(later.page, 1, '是')
  await shows(later.page, 2, '取消不涉及')
  await later.sees('吴桂芳')
  await expect.poll(() => inspection.items[1]!.answer).toBe(4)
  await button(later.page, 3, '否').tap()
  await later.sees('楼道停放电动车')
  // Compared by identity: after all these steps the newest inspection must be the very one from
  // the first start.
  expect(world.inspections.at(-1)).toBe(inspection)

  await start(later)
  await later.tap('重新开始')
  await later.sees('已检查 0/')
  expect(world.inspections.at(-1)).not.toBe(inspection)

  // Until it is signed it can be gone on with, though it has ended.
  const ended = world.inspections.at(-1)!
  answerRest(ended)
  await later.reload()
  await later.tap('下一步')
  await later.pick('相机', 'shop.jpg')
  await later.tap('结束巡查并签名')
  await later.sees('被检查人签名')
  const last = await later.restart()
  await last.signIn('grid worker')
  await start(last)
  await last.sees('还没有签名')
  await last.tap(/^继续巡查/)
  await last.sees('被检查人签名')
  await last.tap('下一步')
  await last.sees('检查人签名')
  await last.tap('完成')
  await expect(last.page).toHaveURL(/jxmd_see/)
  // Once the inspector has signed too, the patrol is over. The next start asks nothing and makes a
  // new inspection.
  await last.tap('开始巡查')
  await last.sees('已检查 0/')
  expect(world.inspections.at(-1)).not.toBe(ended)
})

test('a patrol from before midnight can be gone on with for twelve hours', async ({
  phone,
  district,
}) => {
  const { page } = phone
  /** Hours after noon. */
  const waitUntil = (hours: number) => page.evaluate(setClock, ahead + hours * 3_600_000)
  // That is 23:30, half an hour before midnight.
  await waitUntil(11.5)
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  async function start() {
    await phone.open(`/jxmd_see?id=${id}`)
    await phone.tap('开始巡查')
  }
  await start()
  await button(page, 1, '是').waitFor()
  const works = district.status(answers, 502)
  await button(page, 1, '是').tap()
  await phone.sees('1条未上传')
  const { items } = district.world.inspections.at(-1)!

  // 23 hours after noon is 11:00 of the next day, 11.5 hours after the start and so within the
  // twelve, though the date has changed. The answer from yesterday is still unsent and goes out
  // with it.
  await waitUntil(23)
  await start()
  await phone.sees('昨天已开始巡查该对象')
  works()
  await phone.tap(/^继续巡查/)
  await shows(page, 1, '是')
  await expect.poll(() => items[0]!.answer).toBe(0)

  // Noon two days after the first one, 36.5 hours after the start. There is no question any more,
  // and the new list begins at 0.
  await waitUntil(48)
  await start()
  await phone.sees('已检查 0/')
})

test('a scanned object is gone on with too, whichever way its patrol began', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  // Begun from the map's object and continued below from a scan. The two ways lead to different
  // pages, so what is remembered has to be found by the shop, including the participants.
  const inspection = await startPatrol(phone, district)
  await button(page, 1, '是').tap()
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.tap('确定')
  await phone.settles()

  await phone.open('/inspect_detail', {
    launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } },
  })
  await phone.tap('生成巡查清单')
  await phone.tap(/^继续巡查/)
  await expect(page).toHaveURL(/detail_list$/)
  await shows(page, 1, '是')
  await phone.sees('吴桂芳')

  // A hazard that stands is not said to be gone.
  inspection.items[1]!.answer = 1
  await phone.reload()
  district.reply('/partroInspection/deleteDangerDec', { code: 500, msg: '隐患已流转' }, 1)
  const clear = async () => {
    await button(page, 2, '是').tap()
    await phone.choose('是')
  }
  await clear()
  await phone.notice('隐患已流转')
  await shows(page, 2, '否')
  await phone.doesNotSee('删除成功')
  await clear()
  await phone.sees('删除成功')
  await phone.choose('确定')
  await phone.back()
  await phone.choose('返回')
  await phone.tap('生成巡查清单')
  await phone.sees('已检查2条')
  await phone.tap(/^继续巡查/)
  // The hazard was taken back before leaving. The page has to show the new 是 and not an older 否 it
  // might have kept.
  await shows(page, 2, '是')
  expect(district.world.inspections.at(-1)).toBe(inspection)

  // Somebody has deleted it meanwhile.
  await phone.back()
  // Takes the inspection out of the backend while the phone still remembers it. Going on then
  // fails to load, and the way out has to be a fresh start instead of a question that leads
  // nowhere.
  district.world.inspections.pop()
  await phone.tap('生成巡查清单')
  await phone.tap(/^继续巡查/)
  await phone.sees('加载失败')
  await phone.tap('返回')
  await phone.tap('生成巡查清单')
  await phone.tap('重新开始')
  await phone.sees('已检查 0/')
})

test('leaving a patrol that was begun is a question', async ({ phone, district }) => {
  const { page } = phone
  await phone.open('/yszcgl')
  await startPatrol(phone, district)
  await button(page, 1, '是').tap()
  await phone.back()
  await phone.tap('继续检查')
  await shows(page, 1, '是')
  await phone.tap('返回')
  await phone.choose('返回')
  await expect(page).toHaveURL('#/yszcgl')
  // Leaving on purpose also drops the id of the running patrol from the phone.
  expect(await phone.saved('patrolTroubleshootId_FGD')).toBeNull()
})

test('in the special street the hazards of a converted residence are evaluated', async ({
  phone,
  district,
}) => {
  await phone.signIn('special-street worker')
  const { page } = phone
  const zgf = district.world.archives.find(({ kind }) => kind === 'zgf')!
  const inspection = await startPatrol(phone, district, { id: zgf.id, b_type: 'zgf' })
  // The evaluation is asked for when there is a hazard. Here every item is still open, so it must
  // not show yet.
  await phone.doesNotSee('隐患情况整体评价')
  inspection.items[0]!.answer = 1
  answerRest(inspection)
  await phone.reload()
  await phone.tap('下一步')
  await phone.notice('请勾选隐患情况整体评价')
  // The choice 较大 has to arrive as 2 in the inspection's `situation`.
  await phone.tap('较大')
  await phone.tap('下一步')
  await expect(page).toHaveURL('#/trouble_list')
  expect(inspection.situation).toBe(2)
})

test.describe('equipment', () => {
  const queue = '/partroInspection/unnetEquipmentSave'

  /** Begins the patrol of a room as its list does. */
  async function begin(phone: Phone, { world }: District, name: string) {
    const { id, address, type } = equipment(world).find((room) => room.name === name)!
    const object = { id, b_type: 'sssb', s_type: type, s_type_mc: '', mc: name, address }
    // Writes what the list of rooms would leave behind and changes only the hash. The page is not
    // loaded anew, so this works without a network and keeps what the app holds in memory. The
    // removed keys would otherwise carry the previous patrol's id and unsent answers into this
    // one.
    await phone.page.evaluate(
      ([object, records]) => {
        localStorage.setItem('xcdx_map_xcdxObj', object!)
        // `Number` turns the test into a flag: type 3 or 5 gives `'1'`, any other type `'0'`.
        localStorage.setItem('sssbtypeId', records!)
        localStorage.removeItem('patrolTroubleshootId_FGD')
        localStorage.removeItem('check_list_unsent')
        location.hash = '#/feiguding'
      },
      [JSON.stringify(object), `${Number([3, 5].includes(type))}`],
    )
    return id
  }
  // Waits for the list. Tests in which the list is refused or held back call `begin` instead,
  // since the button would not come.
  async function open(phone: Phone, district: District, name: string) {
    const id = await begin(phone, district, name)
    await button(phone.page, 1, '是').waitFor()
    return id
  }

  test('a patrol without a network is answered afresh, and arrives once', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    await phone.open('/yszcgl')
    // This patrol runs with a network and leaves the check items on the phone. The one for the
    // other room, begun offline, has to live on them.
    await open(phone, district, '1号配电房')
    await button(page, 1, '是').tap()
    await phone.tap('确定')
    await expect(page).toHaveURL('#/yszcgl')
    expect(district.sent('/partroInspection/saveEquipment')).toHaveLength(1)
    const before = district.world.inspections.length

    await phone.offline()
    const room = await open(phone, district, '2号配电房')
    // The items come from the phone now, but the answer given for the first room must not come
    // with them.
    await expect(button(page, 1, '是')).toHaveAttribute('aria-pressed', 'false')
    await button(page, 1, '是').tap()
    await button(page, 2, '否').tap()
    await shows(page, 2, '否')
    await phone.tap('确定')
    await phone.notice('联网后自动上传')
    await expect(page).toHaveURL('#/yszcgl')

    // The next one meets a backend that can't start it, and takes the first one along.
    await phone.online()
    // The backend can be reached but not start an inspection. This patrol is therefore sent as a
    // whole, like the one made offline, which makes two requests on `queue`.
    district.status('/partroInspection/noPointPatrolSave', 502)
    await open(phone, district, '1号配电房')
    await phone.tap('确定')
    await expect.poll(() => district.sent(queue).length).toBe(2)
    await phone.settles()
    expect(await phone.saved('_doc/sbss_xzdtlist.json')).toBeNull()
    expect(district.sent(queue)).toHaveLength(2)
    // The first try of one may break as the network comes back; then the other one goes before it.
    const patrols = district
      .sent(queue)
      .map(({ json }) => json as { id: unknown; yh: { isok: number }[] })
    // The patrols are found by the room and not by their order. `yh` is then turned into the
    // places that have a hazard: 否 was tapped for item 2 alone, so `[2]` remains.
    const { yh, ...first } = patrols.find(({ id }) => id === room)!
    expect(first).toMatchObject({ number: 1, task: '', typeId: 3, temperature: '' })
    expect(yh.flatMap(({ isok }, index) => (isok ? index + 1 : []))).toEqual([2])
    expect(district.world.inspections).toHaveLength(before + 2)
  })

  test('a patrol goes out though one like it was refused before', async ({ phone, district }) => {
    const { page } = phone
    await phone.open('/yszcgl')
    await open(phone, district, '2号配电房')
    await phone.tap('确定')
    await expect(page).toHaveURL('#/yszcgl')
    // Holds for all requests until `accept()`. The first round is refused and told, and the user
    // confirms that with 确定. The second is the same patrol once more: were it taken for the
    // refused one and dropped, the count would stay at 1.
    const accept = district.reply(queue, { code: 500, msg: '今日已巡查' })
    for (const count of [1, 2]) {
      await phone.offline()
      await open(phone, district, '2号配电房')
      await page.waitForTimeout(300)
      await phone.tap('确定')
      await phone.notice('联网后自动上传')
      if (count === 2) accept()
      await phone.online()
      await expect.poll(() => district.sent(queue).length).toBeGreaterThanOrEqual(count)
      if (count === 1) await phone.tap('确定')
    }
  })

  test('a refusal says why, and the button works again; hazards lead to their list', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    await phone.open('/yszcgl')
    await open(phone, district, '1栋客梯')
    district.reply('/partroInspection/saveEquipment', { code: 500, msg: '今日已巡查' }, 1)
    await phone.tap('确定')
    await phone.notice('今日已巡查')
    await button(page, 1, '否').tap()
    await expect(page).toHaveURL(/#\/yinhuanhardcopy/)
    const inspection = district.world.inspections.at(-1)!
    inspection.items[0]!.answer = 1
    await phone.back()
    await phone.tap('下一步')
    await expect(page).toHaveURL('#/trouble_list')

    // Without a network the inspection itself waits: the photos of the hazard belong to it.
    await phone.back()
    await shows(page, 1, '否')
    await button(page, 3, '是').tap()
    await phone.settles()
    // The list can't be loaded, so after the reload the answers have to come from the phone.
    district.status('/Xx/selectCheckInFo', 502)
    await phone.reload()
    await shows(page, 3, '是')
    await phone.offline()
    await button(page, 2, '是').tap()
    await phone.tap('确定')
    await phone.notice('联网后自动上传')
    await phone.online()
    // The inspection exists in the backend already. It has to end there together with the late
    // answer of item 2, and must not be posted again as a whole through `queue`.
    await expect.poll(() => !!inspection.finished).toBe(true)
    await expect
      .poll(() => inspection.items.slice(0, 2).map(({ answer }) => answer))
      .toEqual([1, 0])
    expect(district.sent(queue)).toEqual([])
  })

  test('a refusal is no dead network: it is told, and nothing is booked past it', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const refuse = (path: string, msg: string) => district.reply(path, { code: 500, msg }, 1)
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    refuse('/Xx/updateNameById', '巡查已关闭')
    await button(page, 1, '否').tap()
    await phone.notice('巡查已关闭')
    await expect(button(page, 1, '否')).toHaveAttribute('aria-pressed', 'false')
    // With a network, 否 first asks the backend. When that is refused the item stays unmarked and
    // no answer is sent, so the phone shows nothing that the backend has declined.
    expect(district.sent(answers)).toEqual([])
    await phone.tap('返回')

    // Both steps of the start are refused in turn. The items of the first room are on the phone,
    // but they may stand in for a missing network and not for a backend that said no.
    for (const path of ['/partroInspection/noPointPatrolSave', '/Xx/selectCheckInFo']) {
      refuse(path, '没有巡查权限')
      await begin(phone, district, '2号配电房')
      await phone.notice('没有巡查权限')
      await phone.sees('加载失败，点击重试')
      await phone.tap('返回')
    }
  })

  test('an inspection has one end, though its reply is lost or never comes', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const end = '/partroInspection/saveEquipment'
    await phone.open('/yszcgl')
    await page.clock.install()
    const before = district.world.inspections.length
    await open(phone, district, '1号配电房')
    await phone.losesAnswer(end)
    await phone.tap('确定')
    await phone.notice('联网后自动上传')
    await expect(page).toHaveURL('#/yszcgl')
    // The lost reply makes the phone send the end again, for the same inspection. The backend has
    // to be left with one finished inspection and not two.
    await expect.poll(() => district.sent(end).length).toBe(2)

    await open(phone, district, '2号配电房')
    const release = district.hold(end)
    await phone.tap('确定')
    await expect.poll(() => district.sent(end).length).toBe(3)
    // The page gives up waiting for the reply within 8 seconds and lets the user go on. The end
    // counts as sent, so it must not be booked a second time as a whole patrol.
    await page.clock.runFor(8000)
    await expect(page).toHaveURL('#/yszcgl')
    release()
    await phone.settles()
    expect(district.sent(queue)).toEqual([])
    // Cuts off what was there before. The comparison then checks the number as well: two rooms,
    // two inspections, both finished.
    const ended = district.world.inspections.slice(before)
    expect(ended.map(({ finished }) => !!finished)).toEqual([true, true])
  })

  test('an inspection that ends when its user has left is not gone on with', async ({
    phone,
    district,
  }) => {
    const end = '/partroInspection/saveEquipment'
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    await button(phone.page, 1, '是').tap()
    await phone.settles()
    const release = district.hold(end)
    await phone.tap('确定')
    await expect.poll(() => district.sent(end).length).toBe(1)
    await phone.tap('返回')
    await phone.choose('返回')
    await expect(phone.page).toHaveURL('#/yszcgl')
    release()
    await phone.settles()
    await open(phone, district, '1号配电房')
    await phone.sees('已检查 0/')
  })

  test('one with a hazard that ends when its user is back at the check list is not gone on with', async ({
    phone,
    district,
  }) => {
    const end = '/partroInspection/saveEquipment'
    const { world } = district
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    const inspection = world.inspections.at(-1)!
    const [item] = inspection.items
    item!.answer = 1
    const finding = { item: item!.id, text: '门锁损坏', disposition: 102 } as const
    // The hazard is put into the district directly, with a disposition, so that the list of
    // hazards counts it as dealt with and lets the patrol end.
    world.hazards.push(newHazard(world.newId, inspection, finding))
    await phone.reload()
    await phone.tap('下一步')
    await phone.sees('已处置 1/1')
    const release = district.hold(end)
    await phone.tap('确定')
    await expect.poll(() => district.sent(end).length).toBe(1)
    await phone.back()
    await phone.sees('已检查 1/')
    release()
    await expect.poll(() => !!inspection.finished).toBe(true)
    await phone.settles()
    // The inspection has ended in the backend while its list is still open on the phone. An answer
    // given now must not bring it back as one that can be gone on with.
    await button(phone.page, 2, '是').tap()
    await phone.settles()
    await phone.tap('返回')
    await phone.choose('返回')
    await expect(phone.page).toHaveURL('#/yszcgl')
    await open(phone, district, '1号配电房')
    await phone.sees('已检查 0/')
  })

  test('who steps back before the inspection is there, and starts again, gets that one', async ({
    phone,
    district,
  }) => {
    const create = '/partroInspection/noPointPatrolSave'
    const { length } = district.world.inspections
    await phone.open('/yszcgl')
    const release = district.hold(create)
    await begin(phone, district, '1号配电房')
    await expect.poll(() => district.sent(create).length).toBe(1)
    await phone.back()
    await expect(phone.page).toHaveURL('#/yszcgl')
    await begin(phone, district, '1号配电房')
    await phone.waits()
    release()
    await phone.sees('已检查 0/')
    // The first request was still under way when the second start came. The second has to wait for
    // that one instead of sending its own, so there is one inspection more.
    expect(district.world.inspections).toHaveLength(length + 1)
  })

  test('a page that is loaded anew while its inspection ends goes on with that one', async ({
    phone,
    district,
  }) => {
    const end = '/partroInspection/saveEquipment'
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    // Taken after the start, so it includes the running inspection. The equal length at the end
    // means that no other was made after the reload.
    const before = district.world.inspections.length
    await button(phone.page, 1, '是').tap()
    await phone.settles()
    const release = district.hold(end)
    await phone.tap('确定')
    await expect.poll(() => district.sent(end).length).toBe(1)
    await phone.reload()
    release()
    await phone.sees('已检查 1/')
    await phone.tap('确定')
    await expect(phone.page).toHaveURL('#/yszcgl')
    expect(district.world.inspections).toHaveLength(before)
  })

  test('an end that waits for a network waits for the answers of its inspection too', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    const inspection = district.world.inspections.at(-1)!
    await phone.settles()
    await phone.offline()
    await button(page, 1, '是').tap()
    await phone.tap('确定')
    await phone.notice('联网后自动上传')

    const works = district.status(answers, 502)
    // Counted before the network returns, so that the poll proves a new try and not one from
    // earlier. Once that try has failed, no end may have been sent: it would close the inspection
    // without its answer.
    const before = district.sent(answers).length
    await phone.online()
    await expect.poll(() => district.sent(answers).length).toBeGreaterThan(before)
    await phone.settles()
    expect(district.sent('/partroInspection/saveEquipment')).toEqual([])
    works()
    // Losing and regaining the network is what sets off the next try, now with a backend that
    // takes answers.
    await phone.offline()
    await phone.online()
    await expect.poll(() => !!inspection.finished).toBe(true)
    expect(inspection.items[0]!.answer).toBe(0)
  })

  test('a hazard that can not be deleted stands, and holds up no end', async ({
    phone,
    district,
  }) => {
    const { world } = district
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    const inspection = world.inspections.at(-1)!
    const [item] = inspection.items
    item!.answer = 1
    world.hazards.push(newHazard(world.newId, inspection, { item: item!.id, text: '门锁损坏' }))
    await phone.reload()
    await phone.settles()
    await phone.offline()
    // Without a network the deletion of the hazard can only be noted. The refusal comes later,
    // when the user is on another page, which is why the message below names the room.
    await button(phone.page, 1, '是').tap()
    await phone.tap('确定')
    await expect(phone.page).toHaveURL('#/yszcgl')
    await phone.settles()

    const clear = '/partroInspection/deleteDangerDec'
    district.reply(clear, { code: 500, msg: '隐患已流转' })
    await phone.online()
    await phone.sees('1号配电房的隐患：隐患已流转')
    await expect.poll(() => !!inspection.finished).toBe(true)
    expect(item!.answer).toBe(1)
    await phone.settles()
    // Its user knows: there is nothing left to send.
    await phone.reload()
    // The refusal is final for the phone: it was told, the answer stays 1, and nothing may be kept
    // for another try. The single request after a reload confirms it.
    await expect.poll(() => phone.saved('equipment_late')).toBeNull()
    expect(district.sent(clear)).toHaveLength(1)
  })

  test('in a cellar whose signal carries nothing, the patrol begins all the same', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    await phone.open('/yszcgl')
    await open(phone, district, '1号配电房')
    await phone.tap('确定')
    await expect(page).toHaveURL('#/yszcgl')

    const release = district.hold('/partroInspection/noPointPatrolSave')
    await page.clock.install()
    await begin(phone, district, '2号配电房')
    await phone.waits()
    // The network seems to be there but nothing comes back. After 8 seconds at most the page stops
    // waiting and takes the items that the first patrol left, and the new one goes out as a whole
    // through `queue`.
    await page.clock.runFor(8000)
    await button(page, 1, '否').tap()
    await shows(page, 1, '否')
    await phone.tap('确定')
    await expect.poll(() => district.sent(queue).length).toBe(1)
    release()
  })
})

test('whom the backend has attached to a scanned inspection still belongs to it after the save', async ({
  phone,
  district,
}) => {
  const { world } = district
  const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
  const two = [{ levelid: 111, level: 2, name: '彭慧', lev: null, userId: 99 }]
  const offer = { lev: 2, levs: 2, fid: 11, isxiaoqu: 0, two }
  district.reply('/partroInspection/deploymentChoosePeople', { code: 200, rows: offer })
  await phone.signIn('grid worker')
  const scanned = { launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } } }
  await phone.open('/inspect_detail', scanned)
  await phone.tap('生成巡查清单')
  await phone.sees('彭慧')
  for (const item of world.inspections.at(-1)!.items) item.answer = 0
  await phone.reload()
  await phone.tap('下一步')
  await phone.sees('结束巡查并签名')
  const [saved] = district.sent('/Xx/insertSearchInformation')
  // The person is written as `levelid`, `level`, `name`, `lev` and `userId`, joined by three
  // commas, with the missing `lev` as the word null. With the user that makes 2. A scanned patrol
  // sends this as a form and not in the query.
  expect(saved!.form).toMatchObject({ userInfoVos: '111,,,2,,,彭慧,,,null,,,99', number: '2' })
})

for (const [how, answer] of [
  ['the backend refuses the list of people', { code: 500, msg: '系统维护中' }],
  ['nobody is offered', { code: 200, rows: null }],
] as const)
  test(`a scanned patrol ends where ${how}; a record waits for its people`, async ({
    phone,
    district,
  }) => {
    const { world } = district
    const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
    district.reply('/partroInspection/deploymentChoosePeople', answer)
    await phone.signIn('grid worker')
    const scanned = { launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } } }
    await phone.open('/inspect_detail', scanned)
    await phone.tap('生成巡查清单')
    await phone.sees('已检查 0/')
    for (const item of world.inspections.at(-1)!.items) item.answer = 0
    await phone.reload()
    await phone.tap('下一步')
    await phone.sees('结束巡查并签名')
    const saves = () => district.sent('/Xx/insertSearchInformation')
    // Without attached people the field is empty and the user alone counts, so the number is 1.
    // The failed list of people must not keep a scanned patrol from ending.
    expect(saves()[0]!.form).toMatchObject({ userInfoVos: '', number: '1' })

    await phone.open('/detail_list?id=111', { launch: { scan_canshu_data: { type: 9 } } })
    await phone.tap('下一步')
    await phone.notice(/系统维护中|查询失败/)
    await phone.settles()
    // Opened as a record of type 9, the same list does need its people: the tap gives a notice,
    // and the save from before remains the only one.
    expect(saves()).toHaveLength(1)
  })

test('an inspection that was not made is told, and not as a success', async ({
  phone,
  district,
}) => {
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  // The code and the text speak of success, but there is no inspection in `rows`. The page must
  // not go on to a list for it, and must not show the text either. The second tap gets a normal
  // reply.
  const nothing = { code: 0, msg: '操作成功', rows: null }
  district.reply('/Xx/insertPatrolTroubleshoot', nothing, 1)
  await phone.open('/inspect_detail', {
    launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } },
  })
  await phone.tap('生成巡查清单')
  await phone.notice('操作失败，请重试')
  await phone.tap('生成巡查清单')
  await expect(phone.page).toHaveURL(/detail_list$/)
})

test('a scanned shop gets one inspection, though its user steps back before there is a position', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { archives, inspections } = district.world
  const shop = archives.find(({ kind }) => kind === 'jxmd')!
  const { length } = inspections
  // The phone finds no satellites, and the place service hangs.
  await page.addInitScript(() => (navigator.geolocation.watchPosition = () => 1))
  district.hold('/places/address')
  await phone.signIn('grid worker')
  await phone.open('/inspect_detail', {
    launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } },
  })
  await phone.tap('生成巡查清单')
  await phone.waits()
  await phone.settles()
  await phone.back()
  // Opened again without scan data, so the page has to rely on what the phone still has. Whether
  // the first tap or the second made the inspection, there may be one in the end.
  await phone.open('/inspect_detail')
  await phone.tap('生成巡查清单')
  await expect(page).toHaveURL(/detail_list$/)
  expect(inspections).toHaveLength(length + 1)
})

for (const [what, start, open] of [
  ['a scanned shop', '生成巡查清单', '/inspect_detail'],
  ['a patrol category', '森林防火', '/xcpc_type_list'],
] as const)
  test(`who steps back before the check items of ${what} have come gets them for the same inspection`, async ({
    phone,
    district,
  }) => {
    const { archives, inspections } = district.world
    const shop = archives.find(({ kind }) => kind === 'jxmd')!
    const { length } = inspections
    await phone.signIn('grid worker')
    await phone.open(open, { launch: { scan_canshu_data: { id: `${shop.id}`, type: '2' } } })
    // People and items are both held back, so the user leaves when the inspection may exist but
    // its list does not. The second start asks for the items again, yet must not make another
    // inspection.
    const people = district.hold('/partroInspection/deploymentChoosePeople')
    const items = district.hold('/Xx/selectCheckInFo')
    const asked = () => district.sent('/Xx/selectCheckInFo').length
    await phone.tap(start)
    await expect.poll(asked).toBe(1)
    await phone.back()
    await phone.tap(start)
    await expect.poll(asked).toBe(2)
    people()
    items()
    await phone.sees('已检查 0/')
    expect(inspections).toHaveLength(length + 1)
  })
