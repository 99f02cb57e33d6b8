// One hazard on its way from unit to unit, until it is closed.
import type { District } from '../../district/server'
import type { Hazard } from '../../district/world/inspections'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { answer } from '../street'
import { openWork } from '../work'

/**
 * Typed in by the grid worker and found again by the others in the titles of their work, so all
 * steps depend on this one text.
 */
const text = '疏散通道堆放纸箱'

/**
 * One phone serves everybody in turn, so each change of hands begins with a new sign-in.
 */
async function takeUp(phone: Phone, person: string, work: string) {
  await phone.signIn(person)
  await openWork(phone, work)
}

/** What the district counts: all hazards, rectified, under control, open. */
async function figures({ page }: Phone, { url, world }: District) {
  // Asked as the district leader whoever is signed in on the phone, so the numbers cover the same
  // area in every step.
  const { id } = world.person('district leader')
  const year = new Date().getFullYear()
  // Goes straight to the server and leaves the open page as it is, so it can be called in the
  // middle of a step.
  const reply = await page.request.get(
    `${url}/PellorApp/remediaHiddenDangers/dwList?userId=${id}&year=${year}`,
  )
  const { yhNum, yzg, lsgk, wzg } = (await reply.json()).rows.total
  // The cast to a tuple lets callers take the four apart as plain numbers.
  return [yhNum, yzg, lsgk, wzg] as [number, number, number, number]
}

/**
 * Fills the form for a follow-up that is already open, but does not send it, because the button
 * for that differs: 确定, 下发 or 闭环 forms end in different ways.
 */
async function report(phone: Phone, what: string) {
  await phone.type('请描述内容(500字以内)', what)
  await phone.tap('添加图片或视频')
  await phone.pick('从手机相册选择', 'switchboard.jpg')
}

/** Taps the button of the sheet or dialog that lies over the form, and looks at what is below. */
async function agree({ page }: Phone) {
  // The form underneath has a button 确定 of its own, so the search is confined to the layer on top.
  const layer = page.getByRole('dialog').or(page.getByRole('alertdialog'))
  await layer.getByRole('button', { name: '确定' }).tap()
  // A next tap that follows at once could be taken for the second half of a double tap.
  await page.waitForTimeout(300)
}

/**
 * Needs the page of a hazard that may be handed on. The receiver is confirmed in its layer and the
 * date with 确认, where the suggested day is kept; the last 确定 is the one of the form and sends it.
 */
async function handOver(phone: Phone, to: string) {
  await phone.tap('跟踪巡查')
  await phone.tap('流转')
  await phone.tap('接收单位')
  await phone.tap(to)
  await agree(phone)
  await phone.tap('截止日期')
  await phone.tap('确认')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)
}

test('a hazard goes through four hands until it is closed, and the figures of the district follow', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  // Taken before anything is recorded. The steps below compare with these numbers, so they do not
  // depend on what the world contains at the start.
  const [all, rectified, controlled, open] = await figures(phone, district)

  await test.step('recorded by a grid worker', async () => {
    await phone.signIn('grid worker')
    const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
    await phone.open(`/jxmd_see?id=${shop.id}`)
    await phone.tap('开始巡查')
    // Answering a point of the check with no is what opens the fields for a hazard.
    await answer(page, 1, '否').tap()
    await phone.type('请描述内容', text)
    await phone.pick('相机', 'shop.jpg')
    await phone.tap('疏散通道堆放杂物')
    await phone.tap('下一步')
    await phone.sees('已检查')
    // Answers the remaining points directly in the world instead of tapping through them. Only
    // points without an answer are filled, so the no given above stays. The page does not know of
    // this until it is loaded again.
    for (const item of world.inspections.at(-1)!.items) item.answer ??= 0
    await phone.reload()
    await phone.tap('下一步')
    await phone.tap('隐患类型')
    await phone.tap('限期整改')
    await phone.tap('确认')
    await phone.tap('完成并签名')
    await phone.sees('被检查人签名')
    // One more in all and one more open. If it was 10 in all with 3 open, it is now 11 and 4,
    // while the two numbers between stay.
    expect(await figures(phone, district)).toEqual([all + 1, rectified, controlled, open + 1])
  })
  // Must be read here, while the new hazard is still the last one. It is the object of the world
  // itself, so later steps see in it what the district has changed.
  const hazard = world.hazards.at(-1)!
  const { name: shop } = world.inspections.find(({ id }) => id === hazard.inspection)!

  await test.step('transferred by the community', async () => {
    await takeUp(phone, 'community leader', `整改隐患：${text}`)
    await phone.sees(text)
    await handOver(phone, '柳岸应急办')
  })

  await test.step('refused by a section', async () => {
    await takeUp(phone, 'street section worker', `接收流转隐患：${text}`)
    await phone.sees('柳岸应急办')
    await phone.tap('拒绝')
    await expect(page).toHaveURL(/#\/index$/)
    // The refusal ends this transfer only. The hazard returns to the work of the community, which
    // the next step picks up.
    expect(world.transfers.at(-1)).toMatchObject({ hazard: hazard.id, state: 'refused' })
  })

  await test.step('transferred again', async () => {
    await takeUp(phone, 'community leader', `整改隐患：${text}`)
    // This time a person is chosen instead of the section that refused.
    await handOver(phone, '孙立')
    await takeUp(phone, 'community leader', `整改隐患：${text}`)
    await phone.sees(text)
    await phone.sees('已流转')
    // Without this the missing button could simply mean that the page is not complete yet. While
    // the transfer is waiting, the sender may look but not send again.
    await phone.settles()
    await phone.doesNotSee('确定')
  })

  await test.step('rectified with a photo', async () => {
    await takeUp(phone, 'street section worker', `接收流转隐患：${text}`)
    await phone.sees('孙立')
    await phone.tap('接收')
    await expect(page).toHaveURL(/#\/index$/)
    // Once received, the same hazard moves from the transfers to be answered to the work to be
    // done, under another title.
    await takeUp(phone, 'street section worker', `整改隐患：${text}`)
    await phone.tap('跟踪巡查')
    await phone.tap('落实管控')
    // Sent without any text at first: the form must refuse, and must still be usable when the
    // message is closed.
    await phone.tap('确定')
    await phone.sees('请填写巡查内容或按住语音说话')
    await agree(phone)
    await report(phone, '纸箱已搬走，安排专人每天查看')
    await phone.tap('确定')
    await expect(page).toHaveURL(/#\/index$/)
    // The hazard has moved from open to under control, so open is back at its first value and the
    // total is unchanged since it was recorded.
    expect(await figures(phone, district)).toEqual([all + 1, rectified, controlled + 1, open])
  })

  await test.step('closed by the street', async () => {
    await phone.signIn('street worker')
    await phone.tap('隐患整治')
    await phone.tap(/^落实管控/)
    await expect(page).toHaveURL(/yhzz_list$/)
    await page.locator('main li button').filter({ hasText: shop }).first().tap()
    await phone.sees('安排专人每天查看')
    await report(phone, '复查合格')
    // A double click on purpose: closing twice would leave a third follow-up, which the check of
    // the whole array below would notice.
    await page.getByRole('button', { name: '闭环' }).dblclick()
    await expect(page).toHaveURL(/yhzz_list$/)
    expect(hazard.followUps).toMatchObject([{ disposition: 102 }, { disposition: 103 }])
    // From under control to rectified: compared with the beginning, one more in all and one more
    // rectified, and nothing else.
    expect(await figures(phone, district)).toEqual([all + 1, rectified + 1, controlled, open])
  })
})

/**
 * Opens a hazard directly, without the list before it. Sending a report then leads to the home
 * screen, whereas a hazard opened from a list leads back to that list.
 */
const openHazard = (phone: Phone, { inspection, item }: Hazard) =>
  phone.open('/yhzz_detail', {
    saved: {
      yh_detail_patrolTroubleshootId: inspection,
      yh_detail_patrolTroubleshootInfoId: item,
    },
  })

test('a transfer is taken back and sent anew, with its receiver and deadline as they were', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const sender = world.person('Tollan worker')
  const transfer = world.transfers.find(({ from }) => from.unit === sender.unit)!
  // The list is opened for this user, so the transfer has to be theirs and not just of their unit.
  transfer.from.user = sender.id
  // Stored with zeros, but shown and sent as 2027-3-5; both forms are checked below.
  transfer.deadline = '2027-03-05'
  await phone.signIn('Tollan worker')
  await phone.open('/yhzz_yjlist', { launch: { yhzz_yjlist_userId: sender.id } })
  await phone.tap('重新移交')
  await phone.sees('2027-3-5')

  const path = '/circulation/recallAndTransfer'
  // The first attempt is refused with a message of the district. The form must stay filled, as the
  // second attempt is made without entering anything again.
  district.reply(path, { code: 500, msg: '请稍后再试' }, 1)
  await phone.tap('确定')
  await phone.notice('请稍后再试')
  const answer = district.hold(path)
  await page.getByRole('button', { name: '确定' }).dblclick()
  answer()
  await phone.sees('已撤回')
  // The refused request and one from the double click.
  expect(district.sent(path)).toHaveLength(2)
  expect(district.sent(path)[1]!.json).toMatchObject({
    limitTime: '2027-3-5',
    operatorId: sender.id,
    patrolCirculationRecordId: transfer.id,
    receiveList: [{ receiveDwId: `T${transfer.to.unit}`, receiveUserId: '' }],
  })
  // Sending anew changes two records: the old transfer is recalled, and a new one for the same
  // hazard waits at the end of the list.
  expect(transfer.state).toBe('recalled')
  expect(world.transfers.at(-1)).toMatchObject({ hazard: transfer.hazard, state: 'waiting' })
})

test('a follow-up whose reply was lost is found, and stored once', async ({ phone, district }) => {
  const { page } = phone
  const { world } = district
  const person = world.person('street section worker')
  const hazard = world.hazards.find(({ unit, rectified }) => unit === person.unit && !rectified)!
  hazard.disposition = 100
  // Kept as a number, because the array itself grows when the district stores the report.
  const followed = hazard.followUps.length
  await phone.signIn('street section worker')
  await openHazard(phone, hazard)
  await phone.tap('跟踪巡查')
  await phone.tap('落实管控')
  await report(phone, '已设围栏 & 专人看管')

  // The district has stored it, and the network breaks before it can say so.
  await phone.losesAnswer('/partroInspection/addHazard')
  await phone.tap('确定')
  await phone.notice('保存成功')
  await expect(page).toHaveURL(/#\/index$/)
  // Exactly one more: the page has to find out that its report arrived instead of sending it a
  // second time.
  expect(hazard.followUps).toHaveLength(followed + 1)
  // The & would end the text early if it were not encoded on the way.
  expect(hazard.followUps.at(-1)!.text).toBe('已设围栏 & 专人看管')
})

test('a field that appears after a refusal is not red before anybody has touched it', async ({
  phone,
  district: { world },
}) => {
  // The class that marks a field as wrong, counted on the whole page.
  const wrong = phone.page.locator('.wrong')
  const { unit } = world.person('street section worker')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  hazard.disposition = 100
  await phone.signIn('street section worker')
  await openHazard(phone, hazard)
  // Sent while nothing is filled in. Only the kind of follow-up is asked for at this point, hence
  // one marked field.
  await phone.tap('确定')
  await phone.choose('确定')
  await expect(wrong).toHaveCount(1)
  await phone.tap('跟踪巡查')
  // This kind brings new fields with it, among them the deadline. They were not there at the
  // refusal, so they may not start out marked.
  await phone.tap('限期整改')
  await phone.sees('截止日期')
  await expect(wrong).toHaveCount(0)
  await phone.tap('确定')
  await phone.choose('确定')
  // After a second refusal the new fields are marked as well. There may be several, and first()
  // keeps the assertion from failing because of that.
  await expect(wrong.first()).toBeVisible()
})

test('a transfer whose reply was lost is not made twice', async ({ phone, district }) => {
  const { world } = district
  const { unit } = world.person('community leader')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  hazard.disposition = 100
  const transfers = world.transfers.length
  await phone.signIn('community leader')
  await openHazard(phone, hazard)
  // Set before the form is sent. The district makes the transfer, but the phone does not hear of
  // it.
  await phone.losesAnswer('/circulation/transfer')
  await phone.tap('跟踪巡查')
  await phone.tap('流转')
  await phone.tap('接收单位')
  await phone.tap('柳岸应急办')
  await agree(phone)
  await phone.tap('截止日期')
  await phone.tap('确认')
  await phone.tap('确定')
  await expect(phone.page).toHaveURL(/#\/index$/)
  // One request and one new transfer, so the page has asked what became of it and gone on to the
  // home screen as after a normal reply.
  expect(district.sent('/circulation/transfer')).toHaveLength(1)
  expect(world.transfers).toHaveLength(transfers + 1)
})

test('what was sent anew, or refused, is not done twice when its reply was lost', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { transfers, person } = district.world
  const sender = person('Tollan worker')
  const sent = transfers.find(({ from }) => from.unit === sender.unit)!
  sent.from.user = sender.id
  // Takes the number out now; transfers itself is the live list and will have grown by the time it
  // is compared.
  const { length } = transfers
  await phone.signIn('Tollan worker')
  await phone.open('/yhzz_yjlist', { launch: { yhzz_yjlist_userId: sender.id } })
  await phone.tap('重新移交')
  await phone.losesAnswer('/circulation/recallAndTransfer')
  await phone.tap('确定')
  await expect(page).toHaveURL(/yhzz_yjlist$/)
  expect(district.sent('/circulation/recallAndTransfer')).toHaveLength(1)
  expect(transfers).toHaveLength(length + 1)

  const { unit } = person('community leader')
  // Now the other side: a transfer that waits for the community. Its two ids are what the page
  // takes from the launch values.
  const received = transfers.find(({ to, state }) => to.unit === unit && state === 'waiting')!
  const row = { noweInfoId: received.hazard, patrolCirculationRecordId: received.id }
  await phone.signIn('community leader')
  await phone.open('/yhzz_yjjs', { launch: { yhzz_yjcz_item: row } })
  await phone.losesAnswer('/circulation/refuseYh')
  await phone.tap('拒绝')
  await phone.notice('操作成功！')
  // A refusal sent again would meet a transfer that is no longer waiting, so one request has to be
  // enough here too.
  expect(district.sent('/circulation/refuseYh')).toHaveLength(1)
})

test('whoever writes about one hazard is not interrupted when the report on another one arrives', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const { unit } = world.person('community leader')
  // Two open hazards of the same unit are needed, so that the same person can leave one and write
  // about the other.
  const [first, second] = world.hazards.filter((one) => one.unit === unit && !one.rectified)
  first!.disposition = second!.disposition = 100
  await phone.signIn('community leader')
  await openHazard(phone, first!)
  await phone.tap('跟踪巡查')
  await phone.tap('落实管控')
  await report(phone, '已设围栏')
  const arrive = district.hold('/partroInspection/addHazard')
  await phone.tap('确定')
  await phone.waits()
  // Leaves while the report on the first hazard is still on its way; it arrives later, when the
  // second one is open.
  await phone.back()
  await openHazard(phone, second!)
  await phone.tap('跟踪巡查')
  await phone.tap('落实管控')
  await phone.type('请描述内容(500字以内)', '专人')
  // Set after the second page has loaded, so it catches the request that follows the arrival of
  // the first report and keeps it open while the user types.
  district.hold('/remediaHiddenDangers/dangerPointList')
  arrive()
  // One for each of the two pages and one caused by the report that has now arrived.
  await expect.poll(() => district.sent('/remediaHiddenDangers/dangerPointList')).toHaveLength(3)
  // Goes to whatever has the focus, key by key with a pause. If the field were rebuilt or lost the
  // focus in between, part of the sentence would be missing.
  await page.keyboard.type('看管，并设置了围栏', { delay: 100 })
  await phone.sees('专人看管，并设置了围栏')
})

test('what is chosen for one hazard stays when the one before it has been sent anew', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { transfers, person } = district.world
  const sender = person('Tollan worker')
  const mine = transfers.filter(({ from }) => from.unit === sender.unit).slice(0, 2)
  expect(mine).toHaveLength(2)
  // Both transfers get the same sender, so that both appear in the one list.
  for (const { from } of mine) from.user = sender.id
  await phone.signIn('Tollan worker')
  await phone.open('/yhzz_yjlist', { launch: { yhzz_yjlist_userId: sender.id } })
  const again = page.getByRole('button', { name: '重新移交' })
  const answers = district.hold('/circulation/recallAndTransfer')
  await again.first().tap()
  await phone.tap('确定')
  // The first one has been sent but not answered when the user goes back and opens the other.
  await phone.waits()
  await phone.back()
  await again.last().tap()
  const receiver = page.getByRole('button', { name: /^接收单位/ })
  await receiver.tap()
  await phone.choose('住建局')
  await phone.choose('确定')
  await expect(receiver).toContainText('住建局')
  answers()
  // Two pages and one more request after the answer to the first. That last reply is the one that
  // could overwrite the choice.
  await expect.poll(() => district.sent('/circulation/dangerDetail').length).toBe(3)
  await phone.settles()
  // The same check as before the answer: the details loaded again must not put the former receiver
  // back.
  await expect(receiver).toContainText('住建局')
})

// The same story with two endings: the app learns that the report arrived either when it starts
// again or when the page is retried.
for (const again of ['at the next start', 'once there is a network'])
  test(`what has arrived is no report to close the hazard with: told ${again}`, async ({
    phone,
    district,
  }) => {
    const { world } = district
    const { unit } = world.person('street section worker')
    const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
    hazard.disposition = 100
    await phone.signIn('street section worker')
    await openHazard(phone, hazard)
    await phone.tap('跟踪巡查')
    await phone.tap('落实管控')
    await report(phone, '已设围栏')
    // Here the network stays away after the lost reply, so the page cannot find out at once
    // whether the report was stored.
    await phone.losesAnswer('/partroInspection/addHazard', { offline: true })
    await phone.tap('确定')
    await phone.waits('正在确认是否已经送达...')
    // The attempt to find out must come to an end although it cannot succeed.
    await expect(phone.page.getByRole('status')).toHaveCount(0)
    if (again === 'at the next start') {
      await phone.online()
      await phone.reload()
    } else {
      // Opens the hazard again while still offline, so it fails to load first, and the retry then
      // finds the network.
      await phone.back()
      await openHazard(phone, hazard)
      await phone.sees('加载失败，点击重试')
      await phone.online()
      await phone.tap('加载失败，点击重试')
    }
    await phone.notice('上次提交的内容已经保存')
    await phone.sees('跟踪巡查-整改完成')
    // The text has been delivered, so it may not come back as a draft.
    await phone.doesNotSee('已恢复')
    await phone.tap('闭环')
    // The form to close the hazard is empty and says so. Had the delivered text been left in it,
    // this tap would have closed the hazard with it.
    await phone.sees('请填写巡查内容或按住语音说话')
  })

test('whoever answers too late hears that the transfer was taken back', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const { unit } = world.person('community leader')
  const transfer = world.transfers.find(({ to, state }) => to.unit === unit && state === 'waiting')!
  const row = { noweInfoId: transfer.hazard, patrolCirculationRecordId: transfer.id }
  await phone.signIn('community leader')
  await phone.open('/yhzz_yjjs', { launch: { yhzz_yjcz_item: row } })
  await phone.sees('接收单位')
  // The sender is quicker while the page is open. The change is made in the world, so the page
  // still believes that the transfer is waiting.
  transfer.state = 'recalled'
  await phone.tap('接收')
  await phone.notice('该移交已处理或已撤回')
  await expect(page).toHaveURL(/yhzz_yjjs$/)
  // Put back to show that the page has stayed usable: the same button works on the second try and
  // leads home.
  transfer.state = 'waiting'
  await phone.tap('接收')
  await expect(page).toHaveURL(/#\/index$/)
  // The item is removed from the launch values once it has been dealt with, so it has to be given
  // again below.
  expect(await phone.launch('yhzz_yjcz_item')).toBeNull()

  // A reply that succeeds without any content counts as not loaded, and offers the retry.
  district.reply('/circulation/dangerDetail', { code: 0, rows: null }, 1)
  await phone.open('/yhzz_yjjs', { launch: { yhzz_yjcz_item: row } })
  await phone.tap('加载失败，点击重试')
  await phone.sees('接收单位')
})

test('an alert shows its pictures and videos apart, also when the search opens it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  // The type is taken from the list itself, as an element of it.
  const isAlert = ({ free, unit }: (typeof world.inspections)[number]) =>
    !!free?.household && unit === 111
  const { record } = world.inspections.find(isAlert)!.free!
  const hazard = world.hazards.find(({ id }) => id === record)!
  // Ids 0 and 1 come from the place in the array. The files may be empty, because only the address
  // of the video is compared and nothing is played.
  hazard.videos = ['/seen.mp4', '/slow.mp4'].map((path, id) => ({ id, path }))
  district.reply('/seen.mp4', '')
  district.reply('/slow.mp4', '')
  await phone.signIn('community leader')
  await phone.open(`/yhzz_gkpwdetail?id=${record}&ids=14`)
  await phone.sees('3栋15-2')
  await expect(page.getByRole('button', { name: '图片1' })).toBeVisible()
  await phone.tap('抛物慢放')
  await expect(page.locator('video:visible source').first()).toHaveAttribute('src', /slow\.mp4$/)
  // The picture belongs to the other part of the page and has to disappear when the slow video is
  // chosen.
  await expect(page.getByRole('button', { name: '图片1' })).toBeHidden()
  await phone.doesNotSee('删除')
  await phone.tap('闭环处理')
  await expect(page).toHaveURL(/chulipage/)
  expect(await phone.saved('ptlook_typeA')).toBe('高空抛物')
})

test('a street sends a hazard down to one unit; a comma stays in the caption that it was typed in', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const { unit } = world.person('street worker')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  hazard.disposition = 100
  await phone.signIn('street worker')
  await openHazard(phone, hazard)
  await phone.tap('跟踪巡查')
  await phone.tap('下发')
  await report(phone, '请尽快处理')
  await phone.tap('A')
  await phone.type('请输入描述', '南门,二楼')
  // Everything but the receiving unit is filled in, so the form must name just that and keep the
  // rest for the second attempt.
  await phone.tap('确定')
  await phone.sees('请选择下发单位')
  await agree(phone)
  await phone.tap('下发单位')
  await phone.tap('社区')
  await phone.tap('河湾社区')
  await agree(phone)
  await phone.tap('确定')
  await expect(page).toHaveURL(/#\/index$/)
  const [sent] = district.sent('/partroInspection/addHazard')
  // Captions are sent in one text, so the typed comma arrives as a full-width one and cannot be
  // taken for a separator: 南门,二楼 becomes 南门，二楼.
  expect(sent!.query).toMatchObject({ yhlb: '104', jsdwid: '112', imgtext: '南门，二楼', time: '' })
  // Sending a hazard down changes the unit it belongs to, from the street to the community chosen
  // above.
  expect(hazard.unit).toBe(112)
})

test('whether an answer has arrived is asked of its own transfer, also while another one is open', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { unit } = world.person('community leader')
  const first = world.transfers.find(({ to, state }) => to.unit === unit && state === 'waiting')!
  // A copy with another id that has already been received. If the page asked about this one by
  // mistake, it would take the first answer for delivered.
  const second = { ...first, id: world.newId(), state: 'received' as const }
  world.transfers.push(second)
  const open = ({ hazard, id }: typeof first) =>
    phone.open('/yhzz_yjjs', {
      launch: { yhzz_yjcz_item: { noweInfoId: hazard, patrolCirculationRecordId: id } },
    })
  await phone.signIn('community leader')
  await open(first)
  const answer = district.hold('/circulation/receive')
  // Held and then answered with 504, which leaves open whether the district has acted, so the page
  // has to ask.
  district.status('/circulation/receive', 504)
  await phone.tap('接收')
  await phone.waits()
  await phone.back()
  await expect(phone.page).toHaveURL(/#\/index$/)
  await open(second)
  await phone.sees('接收单位')
  answer()
  // The first transfer is still waiting, so the failure is reported, even though the page of the
  // other one is open.
  await phone.notice('服务器出错了')
  expect(first.state).toBe('waiting')
})

test('a hazard that came under control meanwhile is closed, and not handed over as it was begun', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { unit } = world.person('community leader')
  const hazard = world.hazards.find((one) => one.unit === unit && !one.rectified)!
  hazard.disposition = 100
  await phone.signIn('community leader')
  await openHazard(phone, hazard)
  await phone.tap('跟踪巡查')
  await phone.tap('流转')
  await phone.tap('接收单位')
  await phone.tap('柳岸应急办')
  await agree(phone)
  await phone.tap('截止日期')
  await phone.tap('确认')
  // Leaves the form half filled, with receiver and deadline chosen, so there is something that
  // could be restored.
  await phone.back()
  // Somebody else has brought the hazard under control in the meantime. What is allowed now is to
  // close it, not to hand it over.
  hazard.disposition = 102
  await openHazard(phone, hazard)
  await phone.sees('跟踪巡查-整改完成')
  await phone.doesNotSee('接收单位')
  await report(phone, '复查合格')
  await phone.tap('闭环')
  await expect(phone.page).toHaveURL(/#\/index$/)
  // What had been begun must neither show up again nor be sent along with the closing report.
  expect(district.sent('/circulation/transfer')).toEqual([])
  expect(hazard.followUps.at(-1)).toMatchObject({ disposition: 103, text: '复查合格' })
})
