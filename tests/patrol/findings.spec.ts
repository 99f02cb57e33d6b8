// What an inspector records of a hazard, its rectification and a patrol's end, and what may not get lost.
import { expertServices } from '../../district/patrol/experts'
import type { District } from '../../district/server'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { answer } from '../street'

/**
 * Several tests fail, hold or count these uploads, which run apart from the save of the form.
 */
const uploads = '/partroInspection/uploadImg'
const failure = '上传失败！'

/** Each form with its record, as nobody has written it yet. */
const forms = {
  '/yinhuanhard': ({ world }: District) => {
    const { inspection, item } = someHazard(world)
    // `splice` empties the array in place, so whoever holds it sees no hazards. The item has to be
    // picked before, because it is found through a hazard.
    world.hazards.splice(0)
    const launch = { foulist: { id: item.id, btnType: '否' } }
    // A question with several options.
    const route = '/yinhuanhard?id=70001&standardId=0'
    return { route, launch, saved: { patrolTroubleshootId: inspection.id } }
  },
  '/yinhuanhardcopy': (district: District) => {
    // `replace` changes the first match only, which turns `/yinhuanhard?id=…` into
    // `/yinhuanhardcopy?id=…` and leaves the query alone.
    const { route, ...stores } = forms['/yinhuanhard'](district)
    return { route: route.replace('hard', 'hardcopy'), ...stores }
  },
  '/yinhuanhard_over': ({ world }: District) => {
    // An inspection with a summary is picked and then loses it, so the form opens as unwritten on
    // a patrol that is known to reach this stage.
    const inspection = world.inspections.find(({ summary }) => summary)!
    delete inspection.summary
    return {
      route: '/yinhuanhard_over',
      launch: { yeslength: 1 },
      saved: { patrolTroubleshootId: inspection.id },
    }
  },
  '/trouble_list_change': ({ world }: District) => {
    const { inspection, item, finding } = someHazard(world)
    // The hazard itself stays, since this form describes how an existing one was rectified.
    delete finding.rectification
    const route = `/trouble_list_change?id=${item.id}`
    return { route, launch: {}, saved: { patrolTroubleshootId: inspection.id } }
  },
}
type Form = keyof typeof forms

/** A hazard that was rectified on the spot. */
function someHazard({ hazards, inspections }: District['world']) {
  // The assertions rely on the sample world: it must hold a hazard with an item and disposition
  // 101, or the helper throws.
  const finding = hazards.find(({ item, disposition }) => item && disposition === 101)!
  const inspection = inspections.find(({ id }) => id === finding.inspection)!
  return { finding, inspection, item: inspection.items.find(({ id }) => id === finding.item)! }
}

async function photograph(phone: Phone, file = 'switchboard.jpg') {
  await phone.pick('相机', file)
}
/**
 * The anchors and the single digit keep other buttons out and limit the count to nine photos.
 */
const photos = ({ page }: Phone) => page.getByRole('button', { name: /^图片\d$/ })

test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('a hazard is photographed, spoken, written down, and marked in the check list', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { id, record } = world.archives.find(({ kind }) => kind === 'jxmd')!
  // `s_type_mc` and `mc` are what the form joins to its heading, 餐饮-家家福餐馆.
  const object = { ...record, id, b_type: 'jxmd', s_type: 3, s_type_mc: '餐饮', mc: '家家福餐馆' }
  await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: object } })
  const no = answer(phone.page, 1, '否')
  await no.tap()
  await phone.sees('餐饮-家家福餐馆')
  // On a small phone the options must be visible without scrolling, so the check comes before
  // anything else is tapped.
  await phone.page.setViewportSize({ width: 360, height: 640 })
  await expect(phone.page.getByRole('button', { name: '疏散通道堆放杂物' })).toBeInViewport()

  await photograph(phone)
  await phone.speak()
  await phone.tap('转文字')
  await phone.sees('灭火器压力不足')
  await phone.tap('疏散通道堆放杂物')
  await phone.tap('下一步')
  await expect(no).toHaveAttribute('aria-pressed', 'true')

  const inspection = world.inspections.at(-1)!
  expect(inspection.items[0]!.answer).toBe(1)
  // The text is the transcript of the recording. Photo and voice must have paths of the upload
  // folder, which shows that the files arrived before the hazard named them.
  expect(world.hazards.at(-1)).toMatchObject({
    item: inspection.items[0]!.id,
    text: '灭火器压力不足，请及时更换。',
    voice: expect.stringContaining('/upload/'),
    photos: [{ path: expect.stringContaining('/upload/') }],
    options: [expect.any(Number)],
  })
  // Once the hazard is stored, its draft has to be gone, or the form would offer it again.
  expect(await phone.saved('drafts')).not.toContain('hazard')
})

// Storing a hazard and answering its item are two requests. The first succeeds here and the second
// is refused, so the list must show 否 together with a note that it is unsent.
test('a hazard is stored though its answer is refused, and the check list shows that', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const shop = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open(`/jxmd_see?id=${shop.id}`)
  await phone.tap('开始巡查')
  await answer(page, 1, '否').tap()
  await phone.tap('疏散通道堆放杂物')
  await photograph(phone)
  const works = district.reply('/Xx/updateSearchInformation', { code: 500, msg: '系统繁忙' })
  await phone.tap('下一步')
  await phone.notice('系统繁忙')
  await phone.sees('1条未上传')
  await expect(answer(page, 1, '否')).toHaveAttribute('aria-pressed', 'true')
  works()
  // A tap on that note sends the answer again; the hazard isn't written a second time by hand.
  await phone.tap(/点此重试$/)
  await expect.poll(() => district.world.inspections.at(-1)!.items[0]!.answer).toBe(1)
})

test('a hazard that arrives when the user is back at the check list answers its item', async ({
  phone,
  district,
}) => {
  const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
  await phone.open('/yszcgl')
  await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: { id, b_type: 'jxmd', s_type: 3 } } })
  const no = answer(phone.page, 1, '否')
  await no.tap()
  await photograph(phone)
  await phone.tap('疏散通道堆放杂物')
  // `saves` is declared further down. That works because this body runs after the whole module has
  // been evaluated.
  const release = district.hold(saves['/yinhuanhard'])
  await phone.tap('下一步')
  await expect.poll(() => district.sent(saves['/yinhuanhard']).length).toBe(1)
  await phone.back()
  // While the hazard is held, its item counts as unanswered; only the stored hazard may turn it to
  // 否.
  await phone.sees('已检查 0/')
  release()
  await expect(no).toHaveAttribute('aria-pressed', 'true')

  // The second one is stored, and then the network is gone.
  await answer(phone.page, 2, '否').tap()
  await photograph(phone)
  await phone.tap('疏散指示标志损坏')
  // The failure is set before the save, so the hazard of item 2 is stored and just its answer gets
  // lost. The list counts it all the same and keeps it as unsent.
  const works = district.status('/Xx/updateSearchInformation', 502)
  await phone.tap('下一步')
  await phone.sees('已检查 2/')
  await phone.sees('未上传')
  works()
  await phone.tap(/未上传/)
  await expect.poll(() => district.world.inspections.at(-1)!.items[1]!.answer).toBe(1)
})

/** Starts the patrol of a shop in which all is well; answers its items. */
async function startPatrol(phone: Phone, { world }: District, stores: Record<string, object> = {}) {
  const { id } = world.archives.find(({ kind }) => kind === 'jxmd')!
  const object = { id, b_type: 'jxmd', s_type: 3 }
  // `stores` is spread first and `saved` is then built anew from both sides. The other way round,
  // a caller's `saved` would push out the object of the patrol.
  await phone.open('/feiguding', {
    ...stores,
    saved: { xcdx_map_xcdxObj: object, ...stores.saved },
  })
  await answer(phone.page, 1, '否').waitFor()
  const { items } = world.inspections.at(-1)!
  // All items are answered in the world, and the reload shows that to the page. A test then
  // changes single items without having to tap through the list.
  for (const item of items) item.answer = 0
  await phone.reload()
  // These are the objects of the world itself, so tests read from them what the backend knows at
  // any moment.
  return items
}

/** Sends the hazard of an item; its answer is held. */
async function sendHazard(phone: Phone, district: District, place = 1) {
  const path = saves['/yinhuanhard']
  // Counting from what was sent before lets the helper run twice in one test.
  const before = district.sent(path).length
  await answer(phone.page, place, '否').tap()
  await photograph(phone)
  // Each item has options of its own. The helper knows those of items 1 and 2, so `place` must be
  // one of the two.
  await phone.tap(place === 1 ? '疏散通道堆放杂物' : '疏散指示标志损坏')
  const release = district.hold(path)
  await phone.tap('下一步')
  // The helper returns only when the request is really out; a caller that left earlier would test
  // something else. What it returns lets the answer through.
  await expect.poll(() => district.sent(path).length).toBe(before + 1)
  return release
}

test('hazards on their way hold up the end of their patrol, and report its experts and task once', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const three = '/ThreeYearsController/completeThreeYearAction'
  district.reply(three, { code: 200 })
  // The clock is installed before the patrol is opened, so that the app's timers run on it and can
  // be moved on by hand.
  await page.clock.install()
  const items = await startPatrol(phone, district, {
    launch: { zjfwdy: '2', cdzj: '4', fwqy: '1' },
    saved: { threeYearActionLogId: 5 },
  })
  // Its hazard alone answers it.
  delete items[0]!.answer
  // The first item lost its answer in the world, and the reload tells the page. Only the hazard on
  // its way can now answer it.
  await phone.reload()
  const release: (() => void)[] = []
  for (const place of [1, 2]) {
    release.push(await sendHazard(phone, district, place))
    await phone.back()
    await answer(page, place, '是').waitFor()
  }
  await phone.tap('下一步')
  await phone.waits()
  // Twelve seconds pass at once on the installed clock. The app gives up waiting, says so and
  // stays on the check list.
  await page.clock.runFor(12_000)
  await phone.notice('隐患正在提交')
  await expect(page).toHaveURL('#/feiguding')

  await phone.tap('下一步')
  await phone.waits()
  // The second attempt is waiting when both answers are let go, and it carries on by itself
  // without a further tap.
  release.forEach((go) => go())
  await expect(page).toHaveURL('#/trouble_list')
  await phone.settles()
  expect(items.slice(0, 3).map((item) => item.answer)).toEqual([1, 1, 0])
  // Experts 4 and enterprises 1 come from `cdzj` and `fwqy`. The single entry here and the single
  // task report below show that two hazards and the end of the patrol don't each report them.
  expect(expertServices(district.world)).toMatchObject([{ experts: 4, enterprises: 1 }])
  expect(district.sent(three)).toHaveLength(1)
})

test('a patrol stays open where its hazard is refused meanwhile', async ({ phone, district }) => {
  await startPatrol(phone, district)
  const release = await sendHazard(phone, district)
  await phone.back()
  await phone.tap('下一步')
  await phone.waits()
  // The refusal is set while the request is still held, so it becomes the answer to that very
  // request.
  district.reply(saves['/yinhuanhard'], { code: 500, msg: '系统繁忙' }, 1)
  release()
  await phone.notice(failure)
  await phone.settles()
  // The waiting tap must not go on with a patrol that has lost a hazard, though every item had an
  // answer before.
  await expect(phone.page).toHaveURL('#/feiguding')
})

// Both variants let stale news arrive last: either a list loaded before the hazard was stored, or
// an answer 是 tapped before it.
for (const late of ['list', 'answer'] as const)
  test(`an older ${late} that comes after a hazard does not overrule it`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const items = await startPatrol(phone, district)
    // This is the state before the hazard, with `isok` 0 for each item.
    const old = items.map(({ id, name }) => ({ id, name, isok: 0, standardId: 0 }))
    const release = await sendHazard(phone, district)
    let come = () => {}
    const coming = new Promise<void>((resolve) => (come = resolve))
    const path = late === 'list' ? '/Xx/selectCheckInFo' : '/Xx/updateSearchInformation'
    const before = district.sent(path).length
    const comesLate = () =>
      district.reply(
        path,
        async () => {
          await coming
          // In this variant the backend itself takes the stale answer late and overwrites the 1 of
          // the hazard. The app has to notice that and put it right.
          if (late === 'answer') items[0]!.answer = 0
          return { code: 0, rows: { CheckInFo: old } }
        },
        1,
      )
    // Going back is what loads the list, so its late reply must be ready by then. The late answer
    // is set up only just before the tap on 是 that causes it.
    if (late === 'list') comesLate()
    await phone.back()
    if (late === 'answer') {
      comesLate()
      await answer(page, 1, '是').tap()
    }
    await expect.poll(() => district.sent(path).length).toBe(before + 1)
    release()
    await expect.poll(() => items[0]!.answer).toBe(1)
    // The late request is left out, because it ends only with `come()`.
    await phone.settles((request) => !request.url().includes(path))
    come()
    await expect(answer(page, 1, '否')).toHaveAttribute('aria-pressed', 'true')
    // The screen alone isn't enough: the backend must hold 1 as well, also after the late answer
    // has set it to 0.
    await expect.poll(() => items[0]!.answer).toBe(1)
    await phone.tap('下一步')
    await expect(page).toHaveURL('#/trouble_list')
    expect(items[0]!.answer).toBe(1)
  })

test('an item that is not applicable after all keeps no hazard that was on its way', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const items = await startPatrol(phone, district)
  const before = district.world.hazards.length
  const hazard = await sendHazard(phone, district)
  await phone.back()
  const clear = '/partroInspection/deleteDangerDec'
  // With both requests held, the test decides the order: the hazard is stored first, and the
  // clearing gets through after it.
  const clearing = district.hold(clear)
  await answer(page, 1, '不涉及').tap()
  await expect.poll(() => district.sent(clear).length).toBe(1)
  hazard()
  await expect.poll(() => items[0]!.answer).toBe(1)
  clearing()
  await phone.settles()
  await expect(answer(page, 1, '取消不涉及')).toBeVisible()
  // 4 stands for 不涉及. It must win over the 1 of the hazard, and the count below shows that the
  // hazard was removed again.
  expect(items[0]!.answer).toBe(4)
  expect(district.world.hazards).toHaveLength(before)
})

/**
 * The type demands a path for each form, so a form added above fails to compile until it has one
 * here. Two forms share a path.
 */
const saves: Record<Form, string> = {
  '/yinhuanhard': '/partroInspection/uploadFiles',
  '/yinhuanhardcopy': '/partroInspection/uploadFiles',
  '/yinhuanhard_over': '/partroInspection/finish',
  '/trouble_list_change': '/partroInspection/saveRectificaContent',
}
/**
 * One pattern fits the save buttons of all four forms, so the shared tests need no label of their
 * own.
 */
const save = /^(下一步|确定|结束巡查并签名)$/
const text = /^请描述内容/

const either = '请填写巡查内容或按住语音说话'
const media = '请添加图片或上传视频'
// Each entry leaves out one required thing. The first has text and photo and lacks an option; the
// others lack either the words or the picture.
for (const [form, typed, photo, told] of [
  ['/yinhuanhard', true, true, '请至少选择一种检查项'],
  ['/yinhuanhardcopy', false, true, either],
  ['/yinhuanhardcopy', true, false, media],
  ['/yinhuanhard_over', true, false, media],
  ['/trouble_list_change', false, true, either],
  ['/trouble_list_change', true, false, media],
] as const)
  test(`${form} ${typed ? 'with' : 'without'} a text, ${photo ? 'with' : 'without'} a photo: ${told}`, async ({
    phone,
    district,
  }) => {
    const { route, ...stores } = forms[form](district)
    await phone.open(route, stores)
    if (typed) await phone.type(text, '已检查')
    if (photo) await photograph(phone)
    await phone.tap(save)
    await phone.sees(told)
    // It had its star from the beginning.
    await expect(phone.page.locator('.wrong')).toHaveCount(1)
    // The one field marked as wrong must also carry the mark of a required field. Together the two
    // counts exclude a second complaint and one on a field without a star.
    await expect(phone.page.locator('.wrong.must')).toHaveCount(1)
    expect(district.sent(saves[form])).toEqual([])
  })

for (const form of Object.keys(forms) as Form[])
  test(`${form} keeps everything when its save fails, and saves with the next tap`, async ({
    phone,
    district,
  }) => {
    const { route, ...stores } = forms[form](district)
    // The form gets a screen before it, to which a successful save returns.
    await phone.open('/yszcgl')
    await phone.open(route, stores)
    await phone.type(text, '配电箱门未关')
    await photograph(phone)
    // This form alone insists on an option; without it the save would be stopped before any
    // request.
    if (form === '/yinhuanhard') await phone.tap('安全出口上锁')
    // The photo has to be uploaded first, so that the failures below hit the save and not the
    // upload.
    await expect(phone.page.getByRole('progressbar')).toHaveCount(0)

    const path = saves[form]
    const undo = district.reply(path, { code: 500, msg: '系统繁忙' })
    await phone.tap(save)
    await phone.notice(failure)
    undo()
    district.status(path, 502, 1)
    // The old message must vanish before the next tap, or the next check would find it and prove
    // nothing.
    await phone.doesNotSee(failure)
    await phone.tap(save)
    await phone.notice(failure)
    await phone.offline()
    await phone.doesNotSee(failure)
    await phone.tap(save)
    await phone.notice(failure)
    await phone.online()
    await phone.sees('配电箱门未关')

    await phone.page.getByRole('button', { name: save }).dblclick()
    await expect(phone.page).toHaveURL(form.endsWith('over') ? '#/signature_be_list' : '#/yszcgl')
    // The refused save, the 502 and the last one make three. The offline tap never reached the
    // backend, and the double tap added none.
    expect(district.sent(path)).toHaveLength(3)
    expect(district.sent(path).at(-1)!.form).toMatchObject({ title: '配电箱门未关' })
  })

test('the browser is killed in the middle: text, photos and recording are back', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  await phone.open(route, stores)
  await phone.type(text, '楼道停放电动车')
  await photograph(phone)
  // The first photo is fully uploaded and the second is held, so the restart catches one file of
  // each sort.
  await expect.poll(() => district.sent(uploads)).toHaveLength(1)
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)
  const release = district.hold(uploads)
  await photograph(phone, 'shop.jpg')
  await phone.speak()
  await phone.tap('安全出口上锁')
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')
  await phone.open(route, stores)
  await expect(photos(phone)).toHaveCount(2)

  const later = await phone.restart()
  release()
  // Drafts belong to a user: someone else on the same phone finds the form empty, and the grid
  // worker still finds everything afterwards.
  await later.signIn('community leader')
  await later.open(route, stores)
  await expect(later.page.getByPlaceholder(text)).toHaveValue('')
  await later.signIn('grid worker')
  await later.open(route, stores)
  await later.sees('已恢复上次未提交的内容')
  await later.sees('楼道停放电动车')
  await expect(photos(later)).toHaveCount(2)
  await later.tap(save)
  await expect(later.page).toHaveURL('#/index')
  expect(district.world.hazards.at(-1)).toMatchObject({
    text: '楼道停放电动车',
    voice: expect.stringContaining('/upload/'),
    photos: [{}, {}],
    options: [expect.any(Number)],
  })

  await later.open(route, stores)
  await later.sees('楼道停放电动车')
  // The text now comes from the stored hazard. Were the draft still there, the form would claim to
  // have restored something.
  await later.doesNotSee('已恢复')
})

test('what a busy phone does not find in time is waited for, and not left out', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  await phone.open(route, stores)
  // With uploads failing, photo and recording exist on the phone alone, and the restarted app
  // depends on reading them back.
  const works = district.status(uploads, 502)
  await photograph(phone)
  await phone.speak()
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')

  const later = await phone.restart()
  const free = await later.isBusy()
  await later.open(route, stores)
  // The form tells the user about files it can't read yet. Saving without them would silently drop
  // the photo and the recording.
  await later.sees('手机正忙，之前添加的文件还没有读出来。')
  await free()
  works()
  await later.choose('继续等待')
  await later.tap('安全出口上锁')
  await later.tap(save)
  await expect(later.page).toHaveURL('#/index')
  expect(district.world.hazards.at(-1)).toMatchObject({
    voice: expect.stringContaining('/upload/'),
    photos: [{}],
  })
})

test('a stored hazard comes back whole; what was typed meanwhile is never replaced', async ({
  phone,
  district,
}) => {
  const { world } = district
  const { finding, inspection, item } = someHazard(world)
  // 80_002 is the option 安全出口上锁, which the form must show as pressed. The category is on no button
  // here but has to survive the save.
  Object.assign(finding, { voice: '/a.amr', voiceLength: '4"', options: [80_002], category: 3 })
  const stores = {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  }
  const route = '/yinhuanhard?id=70001&standardId=0'
  const release = district.hold('/partroInspection/selectDes')
  await phone.open(route, stores)
  await phone.waits()
  // No field is offered while the record is loading, so nobody types into a form that is about to
  // be filled.
  await expect(phone.page.getByPlaceholder(text)).toHaveCount(0)
  release()
  await phone.sees(finding.text)
  await expect(phone.page.getByRole('button', { name: '安全出口上锁' })).toHaveAttribute(
    'aria-pressed',
    'true',
  )

  await phone.type(text, '写错了')
  await phone.tap('返回')
  // The draft wins over the stored text until it is given up; then the stored text returns.
  await phone.open(route, stores)
  await phone.sees('写错了')
  await phone.tap('放弃')
  await phone.choose('放弃')
  await phone.sees(finding.text)

  // What the backend refuses to delete is still there.
  district.reply('/partroInspection/deleteVoice', { code: 500, msg: '巡查已归档' }, 1)
  await phone.tap('删除录音')
  await phone.notice('巡查已归档')
  // After a refusal the recording has to be playable again with its length of 4 seconds.
  await phone.page.getByRole('button', { name: '播放录音 4"' }).waitFor()

  // Saving alone would keep the recording, so its deletion is made up for.
  district.status('/partroInspection/deleteVoice', 502, 1)
  await phone.tap('删除录音')
  await phone.notice('服务器出错了')
  // The copy is taken before the save because `finding` is the live object and will be written to.
  const { photos } = structuredClone(finding)
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  expect(finding).toMatchObject({ voice: '', options: [80_002], category: 3 })
  // Paths and remarks must be unchanged and in the same order; other fields of a photo aren't
  // compared.
  expect(finding.photos.map(({ path, remark }) => [path, remark])).toEqual(
    photos.map(({ path, remark }) => [path, remark]),
  )
  expect(district.sent(saves['/yinhuanhard'])[0]!.form).toMatchObject({
    selectOptionStr: '安全出口上锁',
  })
})

test('a recording that was deleted for good leaves nothing to send', async ({
  phone,
  district,
}) => {
  const { finding, inspection, item } = someHazard(district.world)
  Object.assign(finding, { voice: '/a.amr', voiceLength: '4"' })
  await phone.open('/index')
  await phone.open('/yinhuanhard?id=70001&standardId=0', {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  })
  // The deletion goes to the backend at once. It is finished before the form is left, so there is
  // nothing to keep as a draft.
  await phone.tap('删除录音')
  await phone.settles()
  expect(finding.voice).toBeFalsy()
  await phone.tap('返回')
  // Going forward opens the form again from the history, where a left-over draft would announce
  // itself.
  await phone.page.goForward()
  await phone.sees(finding.text)
  await phone.doesNotSee(/未提交的内容/)
})

test('a recording that was deleted before its record came stays deleted', async ({
  phone,
  district,
}) => {
  const { finding, inspection, item } = someHazard(district.world)
  Object.assign(finding, { voice: '/a.amr', voiceLength: '4"' })
  const route = '/yinhuanhardcopy?id=70001&standardId=0'
  const path = '/partroInspection/selectDes'
  // The listener is set before the form opens, because the answer might otherwise pass unheard.
  const told = phone.page.waitForResponse((response) => response.url().includes(path))
  await phone.open(route, {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  })
  await phone.type(text, '又堆了纸箱')
  await phone.tap('返回')
  // This real answer still contains the recording. It is kept to be replayed after the deletion.
  const old: unknown = await (await told).json()
  let come = () => {}
  const coming = new Promise<void>((resolve) => (come = resolve))
  district.reply(path, () => coming.then(() => old), 1)
  await phone.open(route)
  // The draft already shows the recording while the record is held, so it can be deleted before
  // the record comes.
  await phone.tap('删除录音')
  await expect.poll(() => finding.voice).toBeFalsy()
  await phone.settles((request) => !request.url().includes(path))
  come()
  await phone.settles()
  // The button for a new recording shows that the late record didn't bring the old one back.
  await expect(phone.page.getByRole('button', { name: '按住说话' })).toBeVisible()
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  expect(finding).toMatchObject({ text: '又堆了纸箱', voice: '' })
})

test('who corrects what has arrived unheard finds no other text beside it', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhardcopy'](district)
  await phone.open('/yszcgl')
  await phone.open(route, stores)
  await phone.type(text, '配电箱门未关')
  await photograph(phone)
  await phone.settles()
  // The backend stores the hazard but the phone sees a failure, so the app can't tell that its own
  // text is what is stored.
  await phone.losesAnswer(saves['/yinhuanhardcopy'], { offline: true })
  await phone.tap(save)
  await phone.notice(failure)
  await phone.online()
  await phone.type(text, '灭火器过期')
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')

  await phone.open(route)
  await phone.sees('灭火器过期')
  await phone.settles()
  // The exact value matters: joining the stored 配电箱门未关 to the correction would give both texts.
  await expect(phone.page.getByPlaceholder(text)).toHaveValue('灭火器过期')
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/yszcgl')
  expect(district.world.hazards).toMatchObject([{ text: '灭火器过期', photos: [{}] }])
})

test('what was written without a network joins what is stored', async ({ phone, district }) => {
  const { finding, inspection, item } = someHazard(district.world)
  // The values are copied now, since `finding` changes with the save.
  const before = { text: finding.text, photos: finding.photos.length }
  const lost = district.status('/partroInspection/selectDes', 502)
  await phone.open('/yinhuanhardcopy?id=70001&standardId=0', {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  })
  await phone.type(text, '又堆了纸箱')
  await photograph(phone)
  await phone.doesNotSee('服务器出错了')
  // What is stored is still unknown, so the tap first tries to load it, and that fails again.
  await phone.tap(save)
  await phone.notice('服务器出错了')
  lost()
  await phone.tap(save)
  // With the load working, the tap only joins both versions and shows the result. Nothing is sent
  // until the user has seen it and taps again.
  await phone.notice('已加入之前保存的内容')
  await phone.sees(`${before.text}\n又堆了纸箱`)
  expect(district.sent(saves['/yinhuanhardcopy'])).toEqual([])
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  // Form data turns line breaks in texts into carriage return and line feed, so the single `\n` on
  // the screen arrives as `\r\n`.
  expect(finding.text.split('\r\n')).toEqual([before.text, '又堆了纸箱'])
  // The one new photo is added to those that were there.
  expect(finding.photos).toHaveLength(before.photos + 1)
})

test('what was stored since a form was left is joined, and a refused load loses nothing either', async ({
  phone,
  district,
}) => {
  const { finding, inspection, item } = someHazard(district.world)
  const stores = {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  }
  const route = '/yinhuanhardcopy?id=70001&standardId=0'
  const before = finding.photos.length
  await phone.open(route, stores)
  await phone.type(text, '又堆了纸箱')
  await phone.tap('返回')

  // Someone else adds a photo while the draft waits. The app can learn of it only by loading the
  // record again.
  finding.photos = [...finding.photos, { id: 1, path: '/photos/exit-9.svg', remark: '' }]
  const accept = district.reply('/partroInspection/selectDes', { code: 500, msg: '系统繁忙' })
  await phone.open(route, stores)
  await phone.sees('又堆了纸箱')
  await phone.tap(save)
  await phone.notice('系统繁忙')
  // A refused load would let the save replace the unknown record, so the user is warned and
  // cancels here.
  await phone.sees('之前保存的内容无法读取，提交后会被替换。')
  await phone.tap('取消')
  accept()
  await phone.tap(save)
  await phone.notice('已加入之前保存的内容')
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  // The draft was written over a text that had been loaded, so it replaces that text. The previous
  // test had never seen the stored one and keeps both.
  expect(finding).toMatchObject({ text: '又堆了纸箱' })
  expect(finding.photos).toHaveLength(before + 1)
})

test('a message from elsewhere neither holds up a saved form nor goes unread', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhardcopy'](district)
  // This request was left over from an earlier time without a network and has nothing to do with
  // the form.
  const waiting = { uuid: '1', type: 'get', url: '/partroInspection/saveEquipment', params: {} }
  await phone.open('/yszcgl')
  await phone.open(route, { ...stores, saved: { ...stores.saved, delayAxiosList: [waiting] } })
  await phone.type(text, '配电箱门未关')
  await photograph(phone)
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)
  const answer = district.hold(saves['/yinhuanhardcopy'])
  await phone.tap(save)
  await phone.waits('正在加载')
  district.reply(waiting.url, { code: 500, msg: '今日已巡查' })
  // Losing and regaining the network makes the app send the waiting request, whose refusal appears
  // while the save is still held.
  await phone.offline()
  await phone.online()
  await phone.sees('今日已巡查')
  answer()
  // The form closes though a message is open, and the message must still be readable on the next
  // screen.
  await expect(phone.page).toHaveURL('#/yszcgl')
  await phone.sees('今日已巡查')
})

test('a hazard that was saved after its form was left is not offered again', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhardcopy'](district)
  await phone.open('/yszcgl')
  await phone.open(route, stores)
  await phone.type(text, '配电箱门未关')
  await photograph(phone)
  await phone.speak()
  // The save is held so that the form is left before the outcome is known. The draft stays until
  // then and is dropped when the answer arrives.
  const answer = district.hold(saves['/yinhuanhardcopy'])
  await phone.tap(save)
  await phone.waits('正在加载')
  await phone.tap('返回')
  await phone.notice('正在提交')
  answer()
  await expect.poll(() => phone.saved('drafts')).toBeNull()
  await phone.open(route)
  await phone.sees('配电箱门未关')
  await phone.doesNotSee('已恢复上次未提交的内容')
})

test('an edit keeps what was chosen, whichever way its ids are written', async ({
  phone,
  district,
}) => {
  const { finding, inspection, item } = someHazard(district.world)
  // The hazard holds the option as a number, whereas the list below names it by a string.
  finding.options = [80_002]
  const rows = [
    { id: '80001', name: '灭火器过期' },
    { id: '80002', name: '安全出口上锁' },
  ]
  district.reply('/partroInspection/selectXunZeOption', { code: 200, rows })
  await phone.open('/yinhuanhard?id=70001&standardId=0', {
    launch: { foulist: { id: item.id, btnType: '否' } },
    saved: { patrolTroubleshootId: inspection.id },
  })
  await phone.tap('灭火器过期')
  // This tap takes back the option that was already chosen. If 80_002 and '80002' weren't
  // recognised as the same, it would be added instead and the sent ids would hold more than 80001.
  await phone.tap('安全出口上锁')
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  expect(district.sent(saves['/yinhuanhard'])[0]!.form).toMatchObject({
    selectOptionIds: '80001',
    selectOptionStr: '灭火器过期',
  })
})

test('what only helps the form never blocks it', async ({ phone, district }) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  for (const path of ['selectDes', 'selectXunZeOption'])
    district.reply(`/partroInspection/${path}`, { code: 500, msg: '系统繁忙' })
  await phone.open(route, stores)
  await phone.type(text, '楼道停放电动车')
  await photograph(phone)
  await phone.tap(save)
  // The stored record couldn't be read, so the save asks first. The missing options don't stop it
  // either, although the form otherwise demands one.
  await phone.tap('提交')
  await expect(phone.page).toHaveURL('#/index')
  expect(district.world.hazards.at(-1)).toMatchObject({ text: '楼道停放电动车' })
})

/** Other programs have taken all the room that the phone gives to texts. */
const fillStore = ({ page }: Phone) =>
  page.evaluate(() => {
    // Pieces start at 4,194,304 characters and halve whenever one no longer fits. When even a
    // single character is refused, the size becomes 0 and the loop ends with no room left.
    for (let size = 2 ** 22; size >= 1;)
      try {
        localStorage.setItem(`other program ${Math.random()}`, ' '.repeat(size))
      } catch {
        size = Math.floor(size / 2)
      }
  })

test('with a full store what was written is back after a restart', async ({ phone, district }) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  await phone.open(route, stores)
  await fillStore(phone)
  await phone.type(text, '楼道停放电动车')
  // The text can't go to `localStorage` any more, so the promise in the notice depends on another
  // place that outlives the restart.
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')

  const later = await phone.restart()
  await later.open(route, stores)
  await later.sees('楼道停放电动车')
})

test('a busy phone does not begin without what its full store could not take', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  await phone.open(route, stores)
  await fillStore(phone)
  await phone.type(text, '楼道停放电动车')
  await phone.tap('返回')
  await phone.notice('未提交的内容已保留')

  const later = await phone.restart()
  const free = await later.isBusy()
  // The start page is enough: the app must not begin as if nothing had been kept, but stop and
  // offer another try.
  await later.page.goto('/')
  await later.sees('手机正忙，保存的内容暂时读不出来')
  await free()
  await later.tap('重试')
  await later.sees('主页')
  await later.open(route, stores)
  await later.sees('楼道停放电动车')
})

test('a phone without any room keeps what was written as long as the app runs, and says so', async ({
  phone,
  district,
}) => {
  const { route, ...stores } = forms['/yinhuanhard'](district)
  await phone.open(route, stores)
  await fillStore(phone)
  await phone.page.evaluate(() => {
    // With `localStorage` full and each `put` into IndexedDB throwing, only the memory of the page
    // is left.
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('', 'QuotaExceededError')
    }
  })
  await phone.type(text, '楼道停放电动车')
  // The upload is held, so the photo too has no place but memory when the form is left.
  const release = district.hold(uploads)
  await photograph(phone)
  await phone.tap('返回')
  await phone.notice('关闭应用后未提交的内容会丢失')
  release()
  // A change of the hash doesn't reload the page, which would wipe the memory.
  await phone.page.evaluate((route) => (location.hash = route), route)
  await phone.sees('楼道停放电动车')
  await expect(photos(phone)).toHaveCount(1)
})

test('the end of a patrol books it on its object, and reports its task and experts once', async ({
  phone,
  district,
}) => {
  const { route, launch, saved } = forms['/yinhuanhard_over'](district)
  const three = '/ThreeYearsController/completeThreeYearAction'
  const works = district.status(three, 502)
  // The patrol carries everything that its end has to report: the object, its position, the
  // experts and the task.
  await phone.open(route, {
    launch: { ...launch, zjfwdy: '2', cdzj: '4', fwqy: '1' },
    saved: {
      ...saved,
      xcdx_map_xcdxObj: { id: 1, b_type: 'fxd', s_type_mc: '防汛点', mc: '河堤' },
      xcpc_da_obj: { id: 7, type: 'jzw', jwd: '106.6,29.7', oldjwd: '' },
      pdxg: 2,
      threeYearActionLogId: 5,
    },
  })
  // The button is pressed before anyone has touched it, and `isFx` 1 below follows from that.
  await expect(phone.page.getByRole('button', { name: '汛' })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
  await phone.tap('专')
  await phone.type('专家服务', '3')
  await phone.tap('确定')
  await photograph(phone)
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/signature_be_list')

  // `daId` and `jwd` come from `xcpc_da_obj`, `isUpdata` from `pdxg`. The 3 experts are the ones
  // typed above, not the 4 from the launch values.
  expect(district.sent(saves['/yinhuanhard_over'])[0]!.form).toMatchObject({
    ...{ daId: '7', type: '3', jwd: '106.6,29.7', isUpdata: '2', status: '1' },
    ...{ isFx: '1', expertServices: '3' },
  })
  await expect
    .poll(() => expertServices(district.world).at(-1))
    .toMatchObject({ experts: 4, enterprises: 1 })
  expect(district.sent(three)[0]!.query).toMatchObject({ threeYearActionLogId: '5' })
  // Both marks are cleared although the task could not be reached. Its report waits in the queue,
  // and a mark left behind would cause a second one.
  expect(await phone.saved('threeYearActionLogId')).toBeNull()
  expect(await phone.launch('zjfwdy')).toBeNull()

  // The task hears of the patrol as soon as it can be reached.
  await phone.notice('联网后自动上传')
  works()
  district.reply(three, { code: 200 })
  await phone.reload()
  await expect.poll(() => district.sent(three).length).toBeGreaterThan(1)
  const [first, ...later] = district.sent(three).map(({ query }) => query)
  // The repeated report must be the same as the first, with nothing lost on the way through the
  // queue.
  expect(later.at(-1)).toEqual(first)
  await expect.poll(() => phone.saved('delayAxiosList')).toBeNull()
})

test('a hazard reports them too; a report that failed is due again', async ({
  phone,
  district,
}) => {
  const { route, launch, saved } = forms['/yinhuanhard'](district)
  district.status('/ThreeYearsController/completeThreeYearAction', 502)
  await phone.open(route, {
    launch: { ...launch, zjfwdy: '2', cdzj: '4', fwqy: '1' },
    saved: { ...saved, threeYearActionLogId: 5 },
  })
  await photograph(phone)
  await phone.tap('安全出口上锁')
  await phone.tap(save)
  await expect(phone.page).toHaveURL('#/index')
  await phone.notice('服务器出错了')
  await expect.poll(() => phone.launch('zjfwdy')).toBeNull()
  // After a hazard the patrol goes on, so the failed report keeps its mark for a later attempt.
  // The experts were reported, and theirs is gone.
  expect(await phone.saved('threeYearActionLogId')).toBe('5')
})

test.describe('in a cellar', () => {
  // The form has never been opened before.
  test.use({ serviceWorkers: 'allow' })

  test('a hazard is written down without a network, and the check list goes on', async ({
    phone,
    district,
  }) => {
    const { page } = phone
    // Pages can be opened offline only when a service worker controls this one, so the test waits
    // for that before it cuts the network.
    await page.waitForFunction(() => navigator.serviceWorker.controller)
    const { id } = district.world.archives.find(({ kind }) => kind === 'jxmd')!
    const object = { id, b_type: 'jxmd', s_type: 3 }
    await phone.open('/feiguding', { saved: { xcdx_map_xcdxObj: object } })
    await phone.sees('已检查 0/')
    await phone.offline()
    await answer(page, 1, '否').tap()
    await phone.type(text, '地下室积水')
    await photograph(phone)
    await phone.back()
    await answer(page, 2, '是').tap()
    // Item 2 alone counts: the hazard of item 1 is a draft so far and not an answer.
    await phone.sees('已检查 1/')

    await phone.online()
    await answer(page, 1, '否').tap()
    await phone.sees('地下室积水')
    // The option is chosen after the network is back; text and photo are the ones from the cellar.
    await phone.tap('疏散通道堆放杂物')
    await phone.tap('下一步')
    await phone.sees('已检查 2/')
    expect(district.world.hazards.at(-1)).toMatchObject({
      text: '地下室积水',
      photos: [{ path: expect.stringContaining('/upload/') }],
    })
  })
})
