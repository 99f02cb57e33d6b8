// The end of a patrol: hazards are settled, both parties sign, and the user is back where it began.
import type { District } from '../../district/server'
import { equipment } from '../../district/world/equipment'
import { newHazard, newInspection, type Inspection } from '../../district/world/inspections'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { checkItem } from '../street'

const saving = '/partroInspection/saveDangerType'
const confirming = '/partroInspection/dangerListConfirm'

/** Adds a hazard to each of the first items and answers the others. */
function findHazards({ world }: District, inspection: Inspection, number: number) {
  // Items with answer 0 return an empty array, which `flatMap` drops, so the result holds just the
  // hazards. With `number` 2, places 0 and 1 get answer 1 and a hazard, and the remaining items
  // get 0.
  return inspection.items.flatMap((item, place) => {
    item.answer = place < number ? 1 : 0
    if (!item.answer) return []
    const finding = newHazard(world.newId, inspection, { item: item.id, text: '占用疏散通道' })
    // The same object goes into the world and to the caller. That is how tests can later read from
    // their own `hazards` what the backend has stored.
    world.hazards.push(finding)
    return finding
  })
}

/** Opens the hazards of an inspection whose check list is answered. */
async function openHazards(
  phone: Phone,
  district: District,
  number: number,
  { saved: more, ...object }: Partial<Inspection> & { saved?: object } = {},
) {
  const { world } = district
  const shop = { kind: 'jxmd', name: '阳光便利店', address: '', position: '', unit: 111 }
  // There are four names, so `number` must not exceed 4. With 5 the list would still hold four
  // hazards, and the wait for `已处置 0/5` below would time out.
  const names = ['疏散通道', '灭火器', '电线', '燃气'].slice(0, number)
  const items = names.map((name) => ({ id: world.newId(), question: 1, standard: 0, name }))
  const user = world.person('grid worker').id
  // `object` is spread last so that a caller can replace what the shop gives; the equipment test
  // swaps `kind` and `object` this way.
  const inspection = newInspection(world.newId, { ...shop, user, items, ...object } as Inspection)
  world.inspections.push(inspection)
  const hazards = findHazards(district, inspection, number)
  // The confirmation of the patrol takes its `daId` and `jwd` from here, which a later test checks
  // as 20020 and 106.63,29.72.
  const handle = { id: 20020, type: 'jxmd', jwd: '106.63,29.72', oldjwd: '' }
  const { id } = inspection
  const saved = {
    patrolTroubleshootId: id,
    patrolTroubleshootId_FGD: id,
    xcpc_da_obj: handle,
    ...more,
  }
  await phone.open('/trouble_list', { saved })
  // The count appears once the list is loaded, so callers can tap rows at once.
  await phone.sees(`已处置 0/${number}`)
  return { inspection, hazards }
}

/**
 * `place` counts from 1. The text filter matches substrings, so `隐患点1` would also find `隐患点10`;
 * this works for lists of fewer than ten hazards.
 */
const row = ({ page }: Phone, place: number, label: string) =>
  page
    .getByRole('listitem')
    .filter({ hasText: `隐患点${place}` })
    .getByRole('button', { name: label })

/**
 * Some ways open a further dialog that the caller has to finish: 限期整改 asks for a date to confirm,
 * and 流转 asks for receivers.
 */
async function choose(phone: Phone, place: number, way: string) {
  await row(phone, place, '隐患类型').tap()
  await phone.tap(way)
}

/** A name written across the pad, and one along it. */
const across = ['10,30 40,30', '25,20 25,40', '60,25 90,25 70,40']
const along = ['30,10 60,50 30,90']

test.beforeEach(({ phone }) => phone.signIn('grid worker'))

// The patrol is started through the app, but its hazards are put straight into the world. From
// then on everything runs through the screens, and the world is read to see what arrived.
test('hazards are settled in every way, both parties sign, and the patrol ends where it began', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open(`/jxmd_see?id=${shop.id}`)
  await phone.tap('开始巡查')
  // The first item shows that the patrol has begun. Without this wait `at(-1)` might read an older
  // inspection.
  await checkItem(page, 1).waitFor()
  const inspection = world.inspections.at(-1)!
  const hazards = findHazards(district, inspection, 4)
  // The page doesn't know of answers and hazards that were written behind its back, so it has to
  // load them afresh.
  await phone.reload()
  await phone.tap('下一步')

  await phone.tap('汛')
  await phone.tap('专')
  await phone.type('专家服务', '2')
  await phone.tap('确定')
  await phone.sees('专 2人')
  await choose(phone, 1, '限期整改')
  // Nothing can be due before today.
  await expect(page.getByRole('dialog').getByText(`${new Date().getFullYear() - 1}`)).toHaveCount(0)
  await phone.tap('确认')
  await choose(phone, 2, '落实管控')
  await choose(phone, 3, '流转')
  await phone.tap('王海涛')
  await phone.tap('社区')
  await phone.tap('河湾社区')
  await phone.tap('确定')
  await choose(phone, 4, '即查即改')
  // The fourth hazard has its way but doesn't count yet: 即查即改 also needs a description of what was
  // done.
  await phone.sees('已处置 3/4')
  await phone.tap('完成并签名')
  await phone.notice('请填写整改内容')
  // The app itself refuses here, before any request leaves the phone.
  expect(district.sent(confirming)).toEqual([])

  await row(phone, 4, '整改内容').tap()
  await phone.type(/^请描述内容/, '已清理')
  await phone.pick('相机', 'switchboard.jpg')
  await phone.tap('确定')
  await phone.sees('已处置 4/4')
  await phone.sees('已清理')
  // Two quick taps must confirm once. The exact list of queries below would show a second request.
  await page.getByRole('button', { name: '完成并签名' }).dblclick()

  await phone.sees('被检查人签名')
  expect(district.sent(confirming).map(({ query }) => query)).toEqual([
    { patrolTroubleshoot: `${inspection.id}`, isFx: '1', expertServices: '2' },
  ])
  // The order follows the taps above: 100 is 限期整改, 102 落实管控, 105 流转 and 101 即查即改. A chosen person
  // arrives with unit and user, whereas the community is expected by its unit 112.
  expect(hazards).toMatchObject([
    { disposition: 100, deadline: expect.stringMatching(/^\d{4}-\d\d-\d\d$/) },
    { disposition: 102 },
    { disposition: 105, receivers: [{ unit: 21, user: world.person('department inspector').id }, { unit: 112 }] },
    { disposition: 101, rectification: { text: '已清理' } },
  ]) // prettier-ignore

  for (const [strokes, next] of [
    [across, '下一步'],
    [along, '完成'],
  ] as const) {
    await phone.tap('添加签名')
    // An empty pad can't be saved, so the button wakes up only with the first strokes.
    await expect(page.getByRole('button', { name: '确定' })).toBeDisabled()
    await phone.draw(...strokes)
    await phone.tap('确定')
    await phone.notice('上传签名成功！')
    const picture = page.getByRole('button', { name: '图片1' }).locator('img')
    // Both signatures must come out at least one and a half times as wide as high, even the one
    // drawn along the pad. Until the picture has loaded, its sizes are 0 and the ratio is NaN,
    // which fails the comparison, so the poll goes on.
    await expect
      .poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth / img.naturalHeight))
      .toBeGreaterThan(1.5)
    await phone.tap(next)
  }
  await expect(page).toHaveURL(`#/jxmd_see?id=${shop.id}`)
  // Side 2 is the inspected party, whose screen comes first; side 1 is the inspector.
  expect(inspection.signatures.map(({ side }) => side)).toEqual([2, 1])
  expect(inspection.finished).toBeTruthy()
})

// The confirmation is held back while the user leaves, so its answer meets another screen. The
// task must still be reported, and the user must not be pulled over to the signatures.
test('a patrol that ends when the user has left is over, and its task hears of it', async ({
  phone,
  district,
}) => {
  const three = '/ThreeYearsController/completeThreeYearAction'
  district.reply(three, { code: 200 })
  const { hazards, inspection } = await openHazards(phone, district, 1, {
    saved: { threeYearActionLogId: 5 },
  })
  await choose(phone, 1, '落实管控')
  // The choice is stored first, which leaves the confirmation as the one thing under way when the
  // user goes back.
  await expect.poll(() => hazards[0]!.disposition).toBe(102)
  const release = district.hold(confirming)
  await phone.tap('完成并签名')
  await expect.poll(() => district.sent(confirming).length).toBe(1)
  await phone.back()
  await expect(phone.page).toHaveURL('#/index')
  release()
  await expect.poll(() => district.sent(three).length).toBe(1)
  // The ids are numbers in the stores but strings here, because they travelled in a query.
  expect(district.sent(three)[0]!.query).toMatchObject({
    patrolTroubleshootId: `${inspection.id}`,
    threeYearActionLogId: '5',
  })
  // This is checked again after the report, when the late answer has been dealt with.
  await expect(phone.page).toHaveURL('#/index')
})

test('what is chosen while the network is slow goes out in order, and nothing wipes it', async ({
  phone,
  district,
}) => {
  const { hazards } = await openHazards(phone, district, 2)
  // The hold begins before the first choice, so every later one has to queue behind a request that
  // gets no answer.
  const release = district.hold(saving)
  await choose(phone, 1, '限期整改')
  await phone.tap('确认')
  await choose(phone, 2, '流转')
  await phone.tap('住建局')
  await phone.tap('确定')
  await row(phone, 2, '截止日期').tap()
  await phone.tap('确认')
  await phone.sees('已处置 2/2')
  // The screen counts both hazards as settled from what the phone knows, although one request is
  // out and four are still waiting.
  expect(district.sent(saving)).toHaveLength(1)

  release()
  // Five requests are due: kind and date for the first hazard, then kind, receivers and date for
  // the second.
  await expect.poll(() => district.sent(saving).length).toBe(5)
  await phone.settles()
  // Dates depend on the day of the run, so only their presence is compared. Receivers are sent as
  // unit ids, each followed by a comma, which makes `22,` of unit 22.
  const told = district.sent(saving).map(({ query }) => [query.type, !!query.time, query.yhPeople])
  expect(told).toEqual([
    ['100', false, undefined],
    ['100', true, undefined],
    ['105', false, undefined],
    ['105', false, '22,'],
    ['105', true, '22,'],
  ])
  const deadline = expect.any(String)
  expect(hazards).toMatchObject([{ deadline }, { deadline, receivers: [{ unit: 22 }] }])
  await phone.sees('已处置 2/2')
})

test('nothing overtakes a choice that is still on its way when the user comes back', async ({
  phone,
  district,
}) => {
  const { hazards } = await openHazards(phone, district, 1)
  const release = district.hold(saving)
  await choose(phone, 1, '限期整改')
  await phone.tap('确认')
  await phone.tap('返回')
  await phone.sees('任务交办')
  // Changing the hash keeps the page and its memory alive. A reload would lose the very queue that
  // is tested here.
  await phone.page.evaluate(() => (location.hash = '/trouble_list'))
  await phone.sees('已处置 1/1')
  // The held request can't finish, so it is left out of the wait; otherwise the page would never
  // count as settled.
  await phone.settles((request) => !request.url().includes(saving))
  expect(district.sent(saving)).toHaveLength(1)
  release()
  await phone.doesNotSee('未上传')
  await expect.poll(() => hazards[0]!.deadline).toBeTruthy()
  // The kind goes out twice without a date and the dated request comes last. A date that overtook
  // its kind would put `true` earlier.
  expect(district.sent(saving).map(({ query }) => !!query.time)).toEqual([false, false, true])
})

test('a refused choice is taken back, and what was chosen after it names its own way', async ({
  phone,
  district,
}) => {
  const { hazards } = await openHazards(phone, district, 1)
  await choose(phone, 1, '落实管控')
  // The first choice has to be stored, because it is the one that the refusal below must bring
  // back.
  await phone.settles()
  // The refusal holds for one request; the choice after it is accepted.
  district.reply(saving, { code: 500 }, 1)
  await choose(phone, 1, '限期整改')
  await phone.notice('修改失败！')
  await expect(row(phone, 1, '隐患类型')).toContainText('落实管控')
  // The dialog for the date is still open. Its request can't rely on the refused kind, so it has
  // to carry 100 itself, or the hazard would stay at 102 with a date.
  await phone.tap('确认')
  await expect(row(phone, 1, '隐患类型')).toContainText('限期整改')
  await expect.poll(() => hazards[0]!.deadline).toBeTruthy()
  expect(hazards).toMatchObject([{ disposition: 100 }])
  await phone.sees('已处置 1/1')
})

test('hazards are settled though the backend names no ways, and says why it names no receivers', async ({
  phone,
  district,
}) => {
  // Neither the ways nor the receivers can be loaded, so the ways offered must come from the app
  // itself.
  for (const path of ['selectDangerType', 'yhDwPeople'])
    district.reply(`/partroInspection/${path}`, { code: 500, msg: '系统繁忙' })
  const { hazards } = await openHazards(phone, district, 2)
  await choose(phone, 1, '流转')
  await phone.notice('系统繁忙')
  await choose(phone, 2, '落实管控')
  // 流转 is stored as 105 even though no receiver could be chosen.
  await expect.poll(() => hazards.map(({ disposition }) => disposition)).toEqual([105, 102])
})

test('a choice that met no network stays, over a restart too, and is sent again', async ({
  phone,
  district,
}) => {
  const { hazards } = await openHazards(phone, district, 2)
  // `status` gives back a function that ends the failure. Until `works()` is called, each save
  // meets a 502.
  const works = district.status(saving, 502)
  await choose(phone, 1, '落实管控')
  await phone.sees('1条未上传')
  await choose(phone, 2, '限期整改')
  await phone.tap('确认')
  await phone.sees('2条未上传')
  await phone.tap('完成并签名')
  // The patrol can't be confirmed while choices are unsent, so the tap reports the failing save
  // and no confirmation goes out.
  await phone.notice('服务器出错了')
  expect(district.sent(confirming)).toEqual([])

  works()
  // Nothing is tapped after the reload: the choices come from what the phone kept and are sent by
  // themselves.
  await phone.reload()
  await phone.doesNotSee('未上传')
  await phone.sees('已处置 2/2')
  await phone.settles()
  const deadline = expect.any(String)
  expect(hazards).toMatchObject([{ disposition: 102 }, { disposition: 100, deadline }])
  await phone.tap('汛')
  // This time the backend refuses the confirmation once. Its own message is shown, the user stays
  // on the list, and the second tap goes through.
  district.reply(confirming, { code: 500, msg: '巡查已被删除' }, 1)
  await phone.tap('完成并签名')
  await phone.notice('巡查已被删除')
  await phone.tap('完成并签名')
  await phone.sees('被检查人签名')
  const { query } = district.sent(confirming).at(-1)!
  expect(query).toMatchObject({ daId: '20020', type: '2', jwd: '106.63,29.72', isFx: '1' })
  // Whoever comes back confirms the same again.
  await phone.back()
  await expect(phone.page.getByRole('button', { name: '汛' })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
})

test('a double tap does not end the patrol on the next screen', async ({ phone, district }) => {
  const { page } = phone
  await openHazards(phone, district, 1)
  await phone.open('/signature_be_list')
  await phone.settles()
  // The place of the button is remembered and tapped by coordinates. A tap by label would follow
  // the button and could not show what a finger resting on the same spot hits on the next screen.
  const { x, y } = (await page.getByRole('button', { name: '下一步' }).boundingBox())!
  await page.touchscreen.tap(x + 30, y + 20)
  await phone.sees(/^检查人签名/m)
  await page.touchscreen.tap(x + 30, y + 20)
  await phone.settles()
  // Had the second tap counted, the patrol would have ended and the user would be elsewhere.
  await expect(page).toHaveURL('#/signature_list')
})

test('a deleted signature is gone, also when the others can not be loaded', async ({
  phone,
  district,
}) => {
  const list = '/partroInspection/signatureSelect'
  await openHazards(phone, district, 1)
  const signature = {
    signatureImgUrl: 'data:image/gif;base64,R0lGODlhAQABAAAAACw=',
    addtime: '2027-01-01 08:00:00',
  }
  // The list is answered once with two signatures. From line to line the order matters: the 502
  // below is set only after both are shown, so that it strikes the reload after the deletion.
  district.reply(list, { code: 200, rows: [1, 2].map((id) => ({ ...signature, id })) }, 1)
  district.reply('/partroInspection/deleteVoice', { code: 200 })
  await phone.open('/signature_list')
  const signatures = phone.page.getByRole('button', { name: '删除' })
  await expect(signatures).toHaveCount(2)
  district.status(list, 502)
  await signatures.first().tap()
  await phone.notice('服务器出错了')
  await expect(signatures).toHaveCount(1)
})

/** How dark the pad is: how many of its points are ink. */
const ink = ({ page }: Phone) =>
  page.locator('canvas').evaluate((canvas: HTMLCanvasElement) => {
    // Image data holds four bytes a point, and every fourth from index 0 is the red one.
    // Transparent points read as 0 and would count as ink, so the count has meaning only on a pad
    // with a light, opaque ground.
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    return data.filter((value, index) => index % 4 === 0 && value < 128).length
  })

test('a signature outlives a failed save, a turned phone, a restart and a swipe; and is saved once', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { inspection } = await openHazards(phone, district, 1)
  await phone.open('/signature_list')
  await phone.tap('添加签名')
  await phone.sees('检查人签名')
  await phone.draw(...across)
  // This amount is the measure for the later checks. The lower bound makes sure that they don't
  // compare with an almost empty pad.
  const drawn = await ink(phone)
  expect(drawn).toBeGreaterThan(1000)

  const upload = '/partroInspection/uploadImg'
  // Three taps meet three different failures: the upload gets a 502, then an answer without a
  // path, and at last the picture is stored but the signature refused. The refusal can be set up
  // now because no save is sent before an upload succeeds.
  district.status(upload, 502, 1)
  district.reply('/partroInspection/signatureSave', { code: 500, msg: '巡查已结束' }, 1)
  await phone.tap('确定')
  await phone.notice('服务器出错了')
  // An answer without the stored path is no signature.
  district.reply(upload, { code: 200, rows: null }, 1)
  await phone.tap('确定')
  await phone.notice('上传失败！')
  await phone.tap('确定')
  await phone.notice('保存签名失败:巡查已结束')

  await page.setViewportSize({ width: 812, height: 375 })
  await expect
    .poll(() =>
      page.locator('canvas').evaluate((pad) => [pad.clientWidth > 600, pad.clientHeight > 250]),
    )
    .toEqual([true, true])
  // On the turned phone the drawing is scaled to another shape, so only half of the ink is asked
  // for. Back upright, nine tenths must be there again.
  expect(await ink(phone)).toBeGreaterThan(drawn / 2)
  await page.setViewportSize({ width: 375, height: 812 })
  await phone.back()
  await phone.tap('继续签名')
  await phone.reload()
  await expect.poll(() => ink(phone)).toBeGreaterThan(drawn * 0.9)

  // It has arrived, and nobody knows.
  await phone.losesAnswer('/partroInspection/signatureSave', { offline: true })
  await phone.tap('确定')
  await phone.notice('网络异常')
  await phone.online()
  await phone.reload()
  await phone.settles()
  // The signature is already stored, so this attempt and its double tap must neither add a second
  // one nor upload again. The uploads stay at three: the 502, the one without a path and the good
  // one.
  await page.getByRole('button', { name: '确定' }).dblclick()
  await phone.notice('上传签名成功！')
  await expect(page).toHaveURL('#/signature_list')
  // The picture that was stored serves again.
  expect(district.sent(upload)).toHaveLength(3)
  expect(district.sent(upload).at(-1)!.files).toMatchObject([
    { field: 'multipartFile', name: 'jpeg', type: 'image/jpeg' },
  ])
  // `toMatchObject` also compares the length of arrays, so this proves a single signature.
  expect(inspection.signatures).toMatchObject([{ side: 1 }])
})

test('a signature is deleted at once, and a second tap spares the next one', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { inspection } = await openHazards(phone, district, 1)
  const sign = (time: string) => ({
    id: world.newId(),
    side: 2 as const,
    path: '/photos/shop-1.svg',
    time,
  })
  inspection.signatures.push(sign('2024-05-07 09:05:03'), sign('2024-10-31 10:00:00'))
  await phone.open('/signature_be_list')
  // Hours, minutes and seconds are shown without leading zeros: 09:05:03 becomes 9:5:3.
  await phone.sees('2024-05-07  9:5:3')
  // When the first row goes, the next moves up under the finger, and the second tap must not
  // delete it.
  await phone.page.getByRole('button', { name: '删除' }).first().dblclick()
  await phone.doesNotSee('2024-05-07')
  await phone.sees('2024-10-31  10:0:0')
  expect(inspection.signatures).toHaveLength(1)
})

test('完成 leads back to where the patrol was started, from either list', async ({ phone }) => {
  const { page } = phone
  // The route is passed as an argument because the function runs in the browser, where variables
  // of the test don't exist.
  const visit = async (route: string) => {
    await page.evaluate((route) => (location.hash = route), route)
    await page.getByRole('button', { name: '返回' }).waitFor()
  }
  // Each entry gives the start, the way it was entered, and how many screens lie between it and
  // the check list. 完成 has to skip them all, however many there are.
  for (const [from, entered, between] of [
    ['/index', '', 2],
    ['/statistical_patrol', '', 2],
    ['/statistical_patrol1', 'result', 2],
    ['/statistical_patrol1', 'type_list', 1],
    ['/statistical_patrol1', 'tjym', 0],
    ['/hard_detail', 'edit', 1],
    ['/jdjc_wd', 'edit', 0],
  ] as const)
    for (const last of ['/signature_be_list', '/signature_list']) {
      const saved = {
        xcpc_scan_fanhui: from,
        feigudingdian_type: entered,
        patrolTroubleshootId_FGD: 5,
      }
      // The query marks this one visit, so the address at the end proves a return to the same
      // entry and not just to the same screen.
      await phone.open(`/yszcgl?${from}${entered}${last}`, { saved })
      // The number in the query makes each visit an entry of its own in the history. With
      // `between` 2 the user passes `/xqda?0` and `/xqda?1` before the usual screens.
      for (let place = 0; place < between; place++) await visit(`/xqda?${place}`)
      for (const screen of ['/xqda', '/trouble_list', '/signature_be_list']) await visit(screen)
      if (last === '/signature_list') await visit(last)
      await phone.tap('完成')
      await expect(page).toHaveURL(new RegExp(`yszcgl.*${from}${entered}${last}$`))
      expect(await phone.saved('patrolTroubleshootId_FGD')).toBeNull()
    }
})

test('a patrol of equipment ends without signatures, at the latest when there is a network again', async ({
  phone,
  district,
}) => {
  const { id: object } = equipment(district.world)[0]!
  // This screen is opened first so that the patrol has a place to lead back to.
  await phone.open('/yszcgl')
  await phone.open('/xqda', { launch: { temperature: '23', humidity: '40' } })
  const saved = { xcdx_map_xcdxObj: { id: object, b_type: 'sssb' }, sssbtypeId: 1 }
  // `kind` and `object` replace those of the shop, while `saved` is taken apart by the helper and
  // joins the stored values.
  const { inspection } = await openHazards(phone, district, 1, { kind: 'sssb', object, saved })
  await choose(phone, 1, '落实管控')
  const ending = '/partroInspection/saveEquipment'
  district.reply(ending, { code: 500, msg: '今日已巡查' }, 1)
  await phone.tap('确定')
  await phone.notice('今日已巡查')

  // Offline, the same tap that was refused before is kept for later, and the user may leave.
  // Coming online sends it without another tap.
  await phone.offline()
  await phone.tap('确定')
  await phone.notice('巡查已保存，联网后自动上传')
  await expect(phone.page).toHaveURL('#/yszcgl')
  await phone.online()
  await expect.poll(() => !!inspection.finished).toBe(true)
  // The exact match shows that temperature and humidity survived the wait, and that nothing else
  // is sent.
  expect(district.sent(ending).at(-1)!.query).toEqual({
    ptId: `${inspection.id}`,
    temperature: '23',
    humidity: '40',
  })
})
