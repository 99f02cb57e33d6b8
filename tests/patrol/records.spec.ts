// Records of inspections: their lists, one of them in full, its deletion, and the way back into its check list.
import type { Page } from '@playwright/test'
import type { District } from '../../district/server'
import { minutesAgo } from '../../district/world/clock'
import { noEvidence } from '../../district/world/evidence'
import { newHazard, newInspection, type Inspection } from '../../district/world/inspections'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { answer, finishPatrol } from '../street'

const own = '/SearchScreen/selectSearchScreenByUnitsId'
const ofShop = '/nineStore/selectNoweInfo'
const remove = '/partroInspection/deletePatrolById'

/**
 * The same archive that inspect uses, so a list opened for its id shows those inspections.
 */
const shopIn = ({ world }: District) => world.archives.find(({ kind }) => kind === 'jxmd')!

/** Inspections of a shop, the first one the newest, each with these hazards. */
function inspect({ world }: District, count: number, hazards: string[] = []): Inspection[] {
  const shop = world.archives.find(({ kind }) => kind === 'jxmd')!
  const user = world.person('grid worker').id
  // place counts from 0 but names from 1: the entry at 29 is 老地方30店, finished 29 minutes ago.
  return Array.from({ length: count }, (_, place) => {
    const at = { address: '桥头路12号', position: '', unit: 111 }
    // Hazard n belongs to item n, so two hazards give the answers 1, 1, 0. There are three items;
    // a fourth hazard would find none and throw.
    const items = ['消防通道是否畅通', '电线是否规范', '灭火器是否有效'].map((name, index) => ({
      id: world.newId(),
      standard: 0 as const,
      name,
      answer: index < hazards.length ? (1 as const) : (0 as const),
    }))
    const more = { kind: 'jxmd', object: shop.id, finished: minutesAgo(place) } as const
    const name = `老地方${place + 1}店`
    const inspection = newInspection(world.newId, { name, user, items, ...at, ...more })
    // The very object that is returned goes into the world, so a test can change it and see what
    // the backend makes of it.
    world.inspections.push(inspection)
    hazards.forEach((text, index) => {
      // Files are numbered by place, giving exit-1, exit-2 and switchboard-3, so a test can tell
      // by the name which photo it got.
      const photos = ['exit', 'exit', 'switchboard'].map((kind, seed) => ({
        id: world.newId(),
        path: `/photos/${kind}-${seed + 1}.svg`,
        remark: `${text}${seed + 1}`,
      }))
      const given = { item: items[index]!.id, text, photos, disposition: 100 } as const
      world.hazards.push(newHazard(world.newId, inspection, { ...given, deadline: '2027-03-05' }))
    })
    return inspection
  })
}

/**
 * A locator is looked up anew at each use, so the same call serves for tapping a row and for
 * proving it gone.
 */
const row = (page: Page, text: string | RegExp) =>
  page.locator('main li').getByRole('button', { name: text })

// inspect makes its records in this user's name. A test that needs somebody else signs in again.
test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('a record opens from a long list, which is as it was when the user comes back', async ({
  phone,
  district,
}) => {
  const { page } = phone
  inspect(district, 45, ['通道堵塞'])
  // An offset that another list left is no reason to keep what isn't there.
  await phone.open('/community_list', { saved: { list_scrollTop: 900 } })
  // Going by way of 20 lets the list load further rows before 30 is asked for.
  await row(page, /老地方20店/).scrollIntoViewIfNeeded()
  await row(page, /老地方30店/).scrollIntoViewIfNeeded()
  const place = await row(page, /老地方30店/).boundingBox()
  await row(page, /老地方30店/).tap()

  await phone.sees('老地方30店(桥头路12号)')
  await phone.sees('巡查人-李明 · 桥头社区 · 1人')
  await phone.sees('隐患点-消防通道是否畅通')
  await phone.sees('截止日期-2027-03-05')
  const saved: string[] = []
  // Listening starts before the press, or a quick download would be missed.
  page.on('download', (file) => saved.push(file.suggestedFilename()))
  const photo = page.getByRole('button', { name: '图片3' })
  // A press without a release, and a move of 3 and 1 pixels such as a resting finger makes: it
  // must not break off the long press that offers to save.
  await photo.dispatchEvent('pointerdown', { clientX: 50, clientY: 50 })
  await photo.dispatchEvent('pointermove', { clientX: 53, clientY: 51 })
  await phone.tap('保存图片')
  await phone.notice('保存成功')
  expect(saved).toEqual(['switchboard-3.svg'])

  const asked = district.sent(own).length
  await phone.tap('返回')
  await expect(row(page, /老地方30店/)).toBeInViewport()
  expect(await row(page, /老地方30店/).boundingBox()).toEqual(place)
  await expect(row(page, /老地方30店/)).toHaveClass(/seen/)
  // No further request: the list came back from what the client had kept.
  expect(district.sent(own)).toHaveLength(asked)
})

/** Scrolls down until the list has ended; answers the names of its shops. */
async function readToEnd({ page }: Phone) {
  const rows = page.locator('main li')
  // New rows make the list longer, so one scroll to the bottom isn't enough. The short timeout
  // lets a try fail fast, and toPass scrolls again to the new end.
  await expect(async () => {
    await page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
    await expect(page.getByText('没有更多啦')).toBeVisible({ timeout: 100 })
  }).toPass()
  return (await rows.allInnerTexts()).map((text) => /老地方\d+店/.exec(text)?.[0])
}

test('a refused deletion can be tried again; the list drops that record and skips no other', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { id } = shopIn(district)
  // The world's own inspections go, so the names read to the end can be compared as a whole.
  district.world.inspections = []
  const names = inspect(district, 44).map(({ name }) => name)
  await phone.open('/community_list_rwjb', { saved: { listId: id }, launch: { pdId: '2' } })
  await row(page, /老地方3店/).tap()

  // reply answers a function that takes the refusal back. The question stays open after a refusal,
  // so 确定 is tapped again without 删除.
  const accept = district.reply(remove, { code: 500, msg: '网络繁忙' })
  await phone.tap('删除')
  await phone.sees('删除不可逆')
  await phone.tap('确定')
  await phone.notice('网络繁忙')
  accept()
  await phone.tap('确定')
  await expect(page).toHaveURL(/community_list_rwjb$/)
  await expect(row(page, /老地方3店/)).toHaveCount(0)
  await expect(row(page, /老地方2店/)).toBeVisible()

  // The kind of the object was only told to the list when it opened.
  expect(await readToEnd(phone)).toEqual(names.filter((name) => name !== '老地方3店'))
  // With one record fewer all later ones move up, and the first of page 2 becomes the last of page
  // 1. Asking for 2 next would skip it, so page 1 is read again first.
  const pages = district.sent(ofShop).map(({ query }) => query.page)
  expect(pages).toEqual(['1', '1', '2', '3'])
})

test('a record is gone from the list though nobody heard that it was deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  inspect(district, 3)
  await phone.open('/community_list')
  await row(page, /老地方2店/).tap()
  // The deletion reaches the backend and only its answer is lost. The client reports a failure,
  // yet the list must not rely on its old rows.
  await phone.losesAnswer(remove)
  await phone.tap('删除')
  await phone.choose('确定')
  await phone.notice('网络异常')
  await phone.choose('取消')
  await phone.back()
  await expect(row(page, /老地方2店/)).toHaveCount(0)

  await row(page, /老地方3店/).tap()
  const answer = district.hold(remove)
  await phone.tap('删除')
  await phone.choose('确定')
  await phone.waits()
  // Leaving while the answer is held: the row stays until the deletion is confirmed, then goes
  // without the user doing anything.
  await phone.back()
  await expect(row(page, /老地方3店/)).toBeVisible()
  answer()
  await expect(row(page, /老地方3店/)).toHaveCount(0)
  await expect(row(page, /老地方1店/)).toBeVisible()
})

test('another hazard of the inspection is shown, and that one is deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // One inspection with two hazards fills two rows, each named by its hazard.
  const [inspection] = inspect(district, 1, ['通道堵塞', '电线裸露'])
  const [, second] = inspection!.items
  const hazard = district.world.hazards.find(({ item }) => item === second!.id)!
  await phone.open('/community_list')
  await row(page, /老地方1店：通道堵塞/).tap()
  await phone.tap('本次检查项')
  await phone.tap('2、电线是否规范')
  await phone.sees('隐患点-电线是否规范')
  await phone.doesNotSee('隐患点-消防通道是否畅通')

  // What is deleted is the hazard now shown, not the one the record was opened by; the request has
  // to carry the second item and its hazard.
  await phone.tap('删除')
  await phone.tap('确定')
  await expect(row(page, /老地方1店：电线裸露/)).toHaveCount(0)
  await expect(row(page, /老地方1店：通道堵塞/)).toBeVisible()
  expect(district.sent(remove)).toMatchObject([
    {
      query: {
        patrolTroubleshootId: `${inspection!.id}`,
        noweInfoId: `${hazard.id}`,
        patrolTroubleshootInfoId: `${second!.id}`,
      },
    },
  ])
})

test('a list knows whose records it shows after a reload behind one of them', async ({
  phone,
  district,
}) => {
  const { page } = phone
  inspect(district, 1)
  const launch = { pdId: '2' }
  await phone.open('/community_list_rwjb', { saved: { listId: shopIn(district).id }, launch })
  await row(page, /老地方1店/).tap()
  await phone.sees('老地方1店(桥头路12号)')
  // The launch value is used up by now, so after the reload the list must know the kind from
  // somewhere else.
  expect(await phone.launch('pdId')).toBeNull()
  await phone.reload()
  await phone.tap('返回')
  await expect(row(page, /老地方1店/)).toBeVisible()
  expect(district.sent('/taskAssign/xunchaList')).toEqual([])
})

test('a patrol that was scanned from the own records leads back to them', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.open('/community_list')
  await phone.tap('新增巡查')
  await phone.tap('扫一扫')
  // What the camera would read is typed in: four parts joined by +, the third being the shop's id.
  await page.getByRole('textbox').fill(`云栖区+消防+${shopIn(district).id}+2`)
  await phone.tap('提交')
  await phone.tap('生成巡查清单')
  const { name } = await finishPatrol(phone, district)
  await expect(page).toHaveURL(/community_list$/)
  await expect(row(page, `${name}：未发现隐患`)).toBeVisible()
})

// --- Changing a record ---

test('a record is changed on its check list; given up, it stands as before', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const [{ id }] = inspect(district, 1, ['通道堵塞']) as [Inspection]
  // Looked up by id each time, so the checks hold even where restoring puts another object in the
  // record's place.
  const now = () => world.inspections.find((one) => one.id === id)!
  const { unit, name, id: user, teamUser: team } = world.person('community leader')
  now().people = [{ unit, name, user, team, level: 2 }]
  // Not all of them have a name.
  now().headCount = 5
  await phone.open('/community_list', {
    saved: { xcpc_da_obj: { id: 5, type: 'jzw', jwd: '1,1' } },
  })
  await row(page, /老地方1店：通道堵塞/).tap()
  await phone.tap('编辑')
  await phone.sees('吴桂芳')
  expect(await phone.saved('xcpc_da_obj')).toBeNull()

  await answer(page, 2, '不涉及').tap()
  await phone.settles()
  // An answer goes to the backend at once, during the edit. Giving up is therefore a request of
  // its own, which undoes it there.
  expect(now().items[1]!.answer).toBe(4)
  await phone.back()
  await phone.tap('继续检查')
  await phone.back()
  // If undoing is refused the user has to stay on the check list; leaving would keep a change that
  // he was told is not saved.
  const stay = district.reply('/Xx/restoreData', { code: 500, msg: '网络繁忙' })
  await phone.sees('本次修改不会保存')
  await phone.choose('返回')
  await phone.notice('网络繁忙')
  await expect(page).toHaveURL(/detail_list\?id=111$/)
  stay()
  await phone.tap('返回')
  await phone.choose('返回')
  await phone.sees('隐患点-消防通道是否畅通')
  expect(now().items[1]!.answer).toBe(0)

  await phone.tap('编辑')
  await phone.type('专家服务', '2')
  await phone.tap('下一步')
  await expect(page).toHaveURL(/trouble_list$/)
  // One person is named but five were there; the number must be sent as it was and not counted
  // from the names.
  expect(district.sent('/Xx/insertSearchInformation')).toMatchObject([
    {
      form: {
        patrolTroubleshootId: `${id}`,
        userInfoVos: expect.stringContaining('吴桂芳'),
        number: '5',
        expertServices: '2',
        lastId: '',
      },
    },
  ])
  expect(await phone.saved('pdxg')).toBe('2')

  // The way leads past the record to its list, which is as old as the change is new.
  world.hazards.find(({ inspection }) => inspection === id)!.text = '通道已清空一半'
  await phone.tap('完成并签名')
  await phone.tap('完成')
  // This row can only be found if the list is loaded afresh.
  await row(page, /老地方1店：通道已清空一半/).tap()
  expect(now().experts).toBe(2)
  await phone.tap('编辑')
  await expect(page.getByLabel('专家服务')).toHaveValue('2')
})

test('a hazard that an edit clears goes with the edit: given up, it is all there', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // hazards and items are held from here on and read after each step, so they show what the
  // backend does to these very arrays.
  const { hazards } = district.world
  const [{ id, items }] = inspect(district, 1, ['通道堵塞', '电线老化']) as [Inspection]
  // Nothing has to be chosen for them.
  for (const item of items) item.standard = 2
  const texts = () => hazards.filter(({ inspection }) => inspection === id).map(({ text }) => text)
  const clear = '/partroInspection/deleteDangerDec'
  const edit = async () => {
    await phone.tap('编辑')
    await answer(page, 1, '否').waitFor()
  }
  // The item has a hazard, so 是 asks first. The success told here is the client's alone: the
  // backend hears of it when the edit goes through or the item gets a new hazard.
  async function clearFirst() {
    await answer(page, 1, '是').tap()
    await phone.choose('是')
    await phone.sees('删除成功')
    await phone.choose('确定')
  }
  const record = async (text: string) => {
    await phone.type(/^请描述内容/, text)
    await phone.pick('相机', 'shop.jpg')
    await phone.tap('下一步')
    await expect(page).toHaveURL(/detail_list/)
  }
  await phone.open('/community_list')
  await row(page, /老地方1店：通道堵塞/).tap()
  await edit()
  await clearFirst()
  await phone.tap('返回')
  await phone.choose('返回')
  await phone.sees('通道堵塞')
  expect(texts()).toEqual(['通道堵塞', '电线老化'])
  expect(items.map(({ answer }) => answer)).toEqual([1, 1, 0])

  // One that is recorded anew takes its place, and one that is new goes with the edit.
  hazards.find(({ text }) => text === '通道堵塞')!.voice = '/voice/1.amr'
  await edit()
  await clearFirst()
  await answer(page, 1, '否').tap()
  await expect(page.getByRole('textbox', { name: /描述/ })).toHaveValue('')
  await record('堆放纸箱')
  // A fourth item arrives during the edit; giving up takes it out again, as the three answers
  // below show.
  items.push({ id: 1, standard: 3, name: '后门', answer: 0 })
  await answer(page, 3, '否').tap()
  await record('灭火器过期')
  // 堆放纸箱 stands in the place of the cleared hazard, but without its voice.
  expect(texts()).toEqual(['堆放纸箱', '电线老化', '灭火器过期'])
  expect(hazards.find(({ text }) => text === '堆放纸箱')!.voice).toBeFalsy()
  await phone.tap('返回')
  await phone.sees('已经删除或改写的内容不能恢复')
  await phone.choose('返回')
  await phone.sees('堆放纸箱')
  // The rewritten hazard stays, since the old one was overwritten; 灭火器过期, new in this edit, is
  // gone.
  expect(texts()).toEqual(['堆放纸箱', '电线老化'])
  expect(items.map(({ answer }) => answer)).toEqual([1, 1, 0])
  // One request in two edits: the one given up first sent none.
  expect(district.sent(clear)).toHaveLength(1)

  // Once the edit has gone through, the hazard is gone for good.
  await edit()
  await clearFirst()
  // The deletion goes out with 下一步, so refusing it has to keep the user on the check list.
  const refuse = district.status(clear, 502)
  await phone.tap('下一步')
  await phone.notice('服务器出错了')
  await expect(page).toHaveURL(/detail_list/)
  refuse()
  await phone.tap('下一步')
  await expect(page).toHaveURL(/trouble_list$/)
  expect(texts()).toEqual(['电线老化'])
  await phone.back()
  await answer(page, 1, '是').waitFor()
  await phone.tap('返回')
  // This gives up a later visit only: the edit before has gone through, so item 1 stays 是 and one
  // hazard is left.
  await phone.choose('返回')
  await phone.sees('1处隐患')
  expect(items.map(({ answer }) => answer)).toEqual([0, 1, 0])
})

test('a patrol whose record is deleted when its user has left is not gone on with', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const start = async () => {
    await phone.open(`/jxmd_see?id=${shopIn(district).id}`)
    await phone.tap('开始巡查')
  }
  await start()
  await answer(page, 1, '是').tap()
  // The one answer has to be stored, so that going on with this patrol would show 1 and a new one
  // 0.
  await phone.settles()
  const inspection = district.world.inspections.at(-1)!
  // It has ended, and isn't signed yet.
  inspection.finished = minutesAgo(0)
  const launch = { inspection_patrolTroubleshootId: inspection.id }
  await phone.open('/yszcgl')
  await phone.open('/hard_detail', { launch })
  const release = district.hold(remove)
  await phone.tap('删除')
  await phone.choose('确定')
  // The deletion must have left before the user does, and its answer comes only after.
  await expect.poll(() => district.sent(remove).length).toBe(1)
  await phone.back()
  release()
  await phone.settles()
  await start()
  await phone.sees('已检查 0/')
})

test('a hazard that is on its way when an edit is given up goes with it', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { hazards } = district.world
  const [{ id, items }] = inspect(district, 1) as [Inspection]
  for (const item of items) item.standard = 2
  await phone.open('/community_list')
  await row(page, /老地方1店/).tap()
  await phone.tap('编辑')
  await answer(page, 1, '否').tap()
  await phone.pick('相机', 'shop.jpg')
  const upload = '/partroInspection/uploadFiles'
  // The upload is held so that the edit is given up in the middle of it. If the undoing overtook
  // it, the hazard would be stored afterwards and outlive the edit; so the client waits for it.
  const release = district.hold(upload)
  await phone.tap('下一步')
  await expect.poll(() => district.sent(upload).length).toBe(1)
  await phone.back()
  await answer(page, 1, '是').waitFor()
  await phone.tap('返回')
  await phone.choose('返回')
  await phone.waits()
  release()
  await expect(page).toHaveURL(/hard_detail/)
  await phone.settles()
  expect(items.map((item) => item.answer)).toEqual([0, 0, 0])
  expect(hazards.filter(({ inspection }) => inspection === id)).toEqual([])
})

test('a hazard that an edit has cleared is back when the phone dies and the edit is given up', async ({
  phone,
  district,
}) => {
  const [{ id, items }] = inspect(district, 1, ['通道堵塞']) as [Inspection]
  async function edit(on: Phone) {
    await on.open('/community_list')
    await row(on.page, /老地方1店：通道堵塞/).tap()
    await on.tap('编辑')
    await answer(on.page, 1, '是').waitFor()
  }
  await edit(phone)
  await answer(phone.page, 1, '是').tap()
  await phone.choose('是')
  await phone.sees('删除成功')
  const later = await phone.restart()
  await edit(later)
  // After the restart nothing has been changed on this client, so 返回 leads out without a question.
  await later.tap('返回')
  await later.sees('1处隐患')
  expect(items.map(({ answer }) => answer)).toEqual([1, 0, 0])
  expect(district.world.hazards.some(({ inspection }) => inspection === id)).toBe(true)
})

test('who has changed nothing steps back out of a record without a network', async ({
  phone,
  district,
}) => {
  inspect(district, 1, ['通道堵塞'])
  await phone.open('/community_list')
  await row(phone.page, /老地方1店：通道堵塞/).tap()
  await phone.tap('编辑')
  await phone.sees('消防通道是否畅通')
  await phone.settles()
  district.down()
  await phone.back()
  await expect(phone.page).toHaveURL(/hard_detail$/)
  // With nothing changed there is nothing to undo, so no request is made that the backend, now
  // down, would have to answer.
  expect(district.sent('/Xx/restoreData')).toEqual([])
})

test('whoever leads the unit and took part corrects a record, which stays as its inspector made it', async ({
  phone,
  district,
}) => {
  const [record] = inspect(district, 1, ['通道堵塞']) as [Inspection]
  const people = ['Ostrin worker', 'community leader'].map((label) => {
    const { unit, name, id: user, teamUser: team } = district.world.person(label)
    return { unit, name, user, team, level: 2 }
  })
  Object.assign(record, { people, headCount: 3 })
  // Takes the place of the grid worker from beforeEach, who remains the record's inspector.
  await phone.signIn('community leader')
  const launch = {
    inspection_patrolTroubleshootId: record.id,
    inspection_infoId: record.items[0]!.id,
  }
  await phone.open('/hard_detail', { launch })
  await phone.tap('编辑')
  await phone.sees('许强等2人')
  await answer(phone.page, 2, '不涉及').tap()
  await phone.tap('下一步')
  await phone.tap('完成并签名')
  await phone.sees('被检查人签名')
  expect(record.items[1]!.answer).toBe(4)
  expect(record.user).toBe(district.world.person('grid worker').id)
  // Two people and the inspector make three; the leader who corrects must neither replace the
  // inspector nor be counted again.
  expect(record).toMatchObject({ headCount: 3, people })

  // What was finished is no more to be given up.
  await phone.back()
  await phone.back()
  await answer(phone.page, 2, '取消不涉及').waitFor()
  // The edit has gone through, so 返回 leads out with no question and undoes nothing.
  await phone.tap('返回')
  await expect(phone.page).toHaveURL(/hard_detail$/)
  expect(record.items[1]!.answer).toBe(4)
})

test('the check of a leader without hazards says what it is', async ({ phone, district }) => {
  // Barely any fields: the screen has to manage without the ones that are left out.
  const rows = { patrol_categories: 2, unitsName: '鑫源超市', NoweInfo: [{ id: 1, yhlb: 0 }] }
  district.reply('/SearchScreen/selectTroubleShootById', { code: 200, rows })
  await phone.open('/hard_detail', {
    saved: { inspection_patrolTroubleshootId: 1, inspection_infoId: 1 },
  })
  await phone.sees('检查情况')
})

test('what a leader has asked for by voice covers no record, and comes by 重试 too', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const voice = '/partroInspection/getXunChaFile'
  const [record] = inspect(district, 1) as [Inspection]
  record.sort = 'leader'
  record.requirement = { ...noEvidence(), voice: '/voice/1.amr', voiceLength: '7"' }
  await phone.open('/community_list')
  // The list is loaded before the backend goes down, so the record is the first thing to fail.
  await phone.settles()
  district.down()
  await row(page, /老地方1店/).tap()
  await phone.sees('加载失败，点击重试')
  district.up()
  // Only the voice is held; the record has to be readable, with no loading sign over it, while the
  // recording is still on its way.
  const answer = district.hold(voice)
  await phone.tap('加载失败，点击重试')
  await phone.sees('检查情况')
  await expect(page.getByRole('status')).toBeHidden()
  answer()
  await expect(page.getByRole('button', { name: '播放录音 7"' })).toBeVisible()
})

test('an older record is shown though its backend has nothing to say about it', async ({
  phone,
  district,
}) => {
  const Data = [{ lev1mc: '用电用气', lev2mc: '燃气安全', status: 1, yhlb: 0, title: '软管已更换' }]
  district.reply('/View/HomeHandler.ashx', { Data, Result: null, Nowe_info_chuzhi: null })
  await phone.open('/hard_detail_ordinary?id=1&ids=14')
  await phone.sees('软管已更换')
})

test('a record keeps its experts where nobody types others', async ({ phone, district }) => {
  const [record] = inspect(district, 1) as [Inspection]
  Object.assign(record, { experts: 3, summary: { ...noEvidence(), id: 5 } })
  const launch = { inspection_patrolTroubleshootId: record.id }
  await phone.open('/hard_detail', { launch })
  await phone.tap('编辑')
  await phone.tap('下一步')
  await phone.sees('结束巡查并签名')
  const [saved] = district.sent('/Xx/insertSearchInformation')
  expect(saved!.form.expertServices).toBe('3')
})

test('after a scan, people and tasks outlive the screen of a hazard', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const [inspection] = inspect(district, 1) as [Inspection]
  // Without an end the inspection is one still going on, as a scan would have begun it.
  delete inspection.finished
  await phone.open('/detail_list', {
    saved: {
      patrolTroubleshootId: inspection.id,
      xcdx_map_xcdxObj: { id: inspection.object, b_type: 'jxmd', mc: inspection.name },
    },
    launch: {
      scan_canshu_data: { id: inspection.object, type: '2' },
      stored_author: district.world.person('grid worker').name,
    },
  })
  await phone.tap('参加人员')
  await phone.tap('社区')
  await phone.tap('吴桂芳')
  await phone.type('其他人员', '王工')
  await phone.tap('确定')
  await phone.tap('专项任务')
  // Names are looked for within the sheet alone, and the part's exactly, so that longer labels
  // holding it are left out.
  const sheet = page.getByRole('dialog')
  const [task] = district.world.assignments.filter(({ kind }) => kind === 2)
  await sheet.getByRole('button', { name: task!.name }).tap()
  await sheet.getByRole('button', { name: task!.parts[0]!.name, exact: true }).tap()
  await phone.tap('确定')
  await answer(page, 1, '否').tap()
  await expect(page).toHaveURL(/yinhuanhard\?/)
  // No hazard is recorded; the answer is set in the world by hand, so the list finds a 否 on the
  // way back and 下一步 leads to the hazards.
  inspection.items[0]!.answer = 1
  await phone.back()

  await phone.sees('王工等2人')
  await phone.tap('下一步')
  await expect(page).toHaveURL(/trouble_list$/)
  // The typed 王工 comes first, then after a colon 吴桂芳. Two chosen and the inspector make the number
  // 3.
  expect(district.sent('/Xx/insertSearchInformation')).toMatchObject([
    {
      form: {
        userInfoVos: expect.stringMatching(/^null,,,2,,,王工,,,null,,,null:.*吴桂芳/),
        task: `${task!.id},,${task!.parts[0]!.id}`,
        number: '3',
      },
    },
  ])
})

test('equipment is changed with its climate; its hazards end the same inspection', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { world } = district
  const [inspection] = inspect(district, 1) as [Inspection]
  Object.assign(inspection, { kind: 'sssb', readings: [{ id: 8 }] })
  // 77 is left from another patrol. The hazards at the end have to be put to this inspection, so
  // its id must take that place.
  await phone.open('/hard_detail', {
    launch: {
      inspection_patrolTroubleshootId: inspection.id,
      inspection_infoId: 0,
      pdsssbxg: 'pdsssbxg',
      sssbpatrolTroubleshootId: inspection.id,
    },
    saved: { sssbtypeId: 1, patrolTroubleshootId_FGD: 77 },
  })
  await phone.tap('编辑')
  await phone.type('室内温度', '21')
  await phone.tap('确定')
  await expect(page).toHaveURL(/hard_detail$/)
  expect(district.sent('/Xx/restoreData')).toEqual([])
  // The reading is updated under its own id 8, not added as a second one.
  expect(district.sent('/partroInspection/updateEquipmentInspectionInfo')).toMatchObject([
    { method: 'PUT', json: { temperature: '21', ptId: inspection.id, id: 8 } },
  ])

  // Now that an item is 否, the check list offers 下一步 to the hazards in place of 确定.
  world.inspections.find(({ id }) => id === inspection.id)!.items[0]!.answer = 1
  await phone.tap('编辑')
  await phone.tap('下一步')
  await expect(page).toHaveURL(/trouble_list$/)
  expect(await phone.saved('patrolTroubleshootId_FGD')).toBe(`${inspection.id}`)
  expect(await phone.launch('temperature')).toBe('21')
})
