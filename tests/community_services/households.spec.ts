// Households of residential communities: found room by room, their owners' papers sent for audit.
import type { RoomSubmission } from '../../src/community_services/roomForm'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/**
 * Takes a whole room with its owners. The photos go ahead to the path below, and the room then
 * names them by where they were stored.
 */
const save = '/vote/initiateAuditCertifica'
const upload = '/partroInspection/uploadImg'

/** Everything that both stores and the database hold. */
const keptOn = ({ page }: Phone) =>
  page.evaluate(async () => {
    // Lists the databases by what the browser has, so the test needs to know none of their names.
    const names = (await indexedDB.databases()).map(({ name }) => name!)
    const open = (name: string) =>
      new Promise<IDBDatabase>((resolve) => {
        const request = indexedDB.open(name)
        request.onsuccess = () => resolve(request.result)
      })
    // Both stores are copied with their keys and values.
    const contents: unknown[] = [{ ...localStorage }, { ...sessionStorage }]
    for (const database of await Promise.all(names.map(open))) {
      for (const box of database.objectStoreNames)
        contents.push(
          await new Promise((resolve) => {
            // Only the keys of the database are read. So an entry shows up by its key, not by its
            // contents, which is what the search for document- and upload further down relies on.
            const request = database.transaction(box).objectStore(box).getAllKeys()
            request.onsuccess = () => resolve(request.result)
          }),
        )
      // A connection left open could block the app when it wants to upgrade or delete the
      // database.
      database.close()
    }
    // One long text, so that a number can be looked for without knowing under which key it might
    // lie.
    return JSON.stringify(contents)
  })

/**
 * What the earlier pages would have chosen: the community, the house and the floor. Given at
 * launch, it opens the list of rooms on floor 4 of 1栋 directly.
 */
const place = {
  thxzxqitem: { name: '云栖苑', xqid: 1111 },
  rhfwxxlst: { unit: '1栋', xqid: 1111, floor: '4', type: 4 },
}

test('a returned room is found, put right for both owners, and sent again', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/rhmk_xzxq')
  // An empty name and an unknown one are both stopped here, each with its own message.
  await phone.tap('确定')
  await phone.sees('请选择或输入小区名称')
  await phone.choose('确定')
  await phone.type('小区', '没有这个')
  await phone.tap('确定')
  await phone.sees('未查到该小区信息')
  await phone.choose('确定')
  await phone.type('小区', '云栖苑')
  await phone.tap('确定')
  await phone.tap('1栋')
  await phone.tap('4')
  await phone.tap('确定')
  await phone.tap(/^1栋4-5/)
  await phone.sees('该房屋认证信息已被退回，请修改信息重新提交审核')
  await phone.choose('确定')

  // The photo travels while the user goes on writing.
  await phone.sees('共同产权人1')
  // Counted from zero, this is the fourth photo. Its replacement has to end up in the same place,
  // homePhotoList[3], with the three others untouched.
  await page.getByRole('button', { name: 'X' }).nth(3).tap()
  await phone.tap('国徽面')
  const arrive = district.hold(upload)
  await phone.tap('身份证国徽面')
  await phone.pick('拍照', 'shop.jpg')
  await phone.tap('确定')
  await phone.sees('房屋信息')
  // The last of these fields belongs to the second owner.
  await page.getByLabel('产权人', { exact: true }).last().tap()
  // The held upload is left out of the waiting, as it can't end before arrive() is called.
  await phone.settles((request) => !request.url().includes(upload))
  // Typed on the keyboard without tapping the field again, so focus that was lost meanwhile would
  // show in the result.
  await page.keyboard.press('ControlOrMeta+A')
  // The plain comma is turned into a full-width one, as the form shows and the request repeats
  // below. The name stays that of one owner.
  await page.keyboard.type('王,芳')
  await phone.tap('保存')
  await phone.waits('正在上传...')
  // The room waits for its photo, since it has to name the path that the upload returns.
  expect(district.sent(save)).toEqual([])
  district.reply(save, { code: 500, msg: '系统维护中' }, 1)
  arrive()
  await phone.notice('系统维护中')
  await phone.sees('王，芳')

  await phone.tap('保存')
  await phone.notice('该房屋信息认证成功')
  await phone.sees('1栋4-5\n审核中')
  const sent = district.sent(save).at(-1)!.json as RoomSubmission
  expect(sent.propertyOwnerList.map(({ name }) => name)).toEqual([expect.any(String), '王，芳'])
  expect(sent.homePhotoList).toHaveLength(4)
  expect(sent.homePhotoList[3]).toMatch(/^\/upload\/img/)
  expect(sent.propertyOwnerId).toBe(sent.ownerInfoId)

  // Numbers and photos of papers end with the form.
  const kept = await keptOn(phone)
  for (const { certificatesNumber } of sent.propertyOwnerList)
    expect(kept).not.toContain(certificatesNumber)
  // Neither a stored photo nor a reference to one may remain, in the stores or among the keys of
  // the database.
  expect(kept).not.toMatch(/document-|upload|blob:/)
  await phone.tap(/^1栋4-5/)
  await phone.sees('该房屋已认证正在审核中，无需重复认证')
})

test('what was typed outlasts the page, and the app but for the papers', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/rhmk_list', { launch: place })
  await phone.tap(/^1栋4-3/)
  await phone.tap('保存')
  await phone.sees('请填写产权证')
  await phone.choose('确定')
  await phone.type('产权证号', '渝2024')
  await phone.type('联系电话', '154')
  await phone.type('证件号', '50019919900307123X')
  // The telephone number is checked once the user goes on to the next field, without a tap on 保存.
  await phone.notice('请输入正确的手机号')
  await phone.tap('共同产权人')
  await page.getByLabel('产权人', { exact: true }).last().fill('王芳')

  // The camera has ended the page.
  await phone.tap(/^产权证 /)
  await phone.tap('添加图片')
  await phone.pick('拍照', 'shop.jpg')
  // Waits until the draft names the stored photo. A reload before that would test an upload that
  // was cut off, not a form that comes back.
  await expect.poll(() => phone.launch('drafts')).toContain('/upload/img')
  await phone.reload()
  await phone.tap('确定')
  // After a mere reload the certificate number is still there, because session storage outlasts
  // it. The end of the app below is another matter.
  await phone.sees('50019919900307123X')
  await phone.sees('王芳')
  await expect(page.getByRole('button', { name: /^图片/ })).toHaveCount(1)

  // Nor are they there when the app ends again before they were entered once more.
  for (let ended = 1; ended <= 2; ended++) {
    // Emptying the session storage stands for the end of the app: what was kept only for the
    // session is gone, while local storage and the database remain.
    await page.evaluate(() => sessionStorage.clear())
    expect(await keptOn(phone)).not.toContain('50019919900307123X')
    await phone.reload()
    await phone.open('/rhmk_list', { launch: place })
    await phone.tap(/^1栋4-3/)
    // The user is told what has to be entered again. On the second round the notice has to come
    // once more, as the papers are still missing.
    await phone.notice('请重新填写证件号并添加证件照片')
    await phone.reload()
  }
  await phone.sees('渝2024')
  await phone.sees('王芳')

  // Another room has nothing of it.
  await phone.back()
  // The draft is given up here, before the other room is opened.
  await phone.tap('离开')
  await phone.tap(/^1栋4-4/)
  await phone.sees('1栋')
  await phone.doesNotSee('王芳')
  expect(district.sent(save)).toEqual([])
})

test('a room whose answer was lost is sent once, without the papers of whoever was taken out', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/rhmk_list', { launch: place })
  await phone.tap(/^1栋4-3/)
  await phone.type('产权证号', '渝2024')
  await phone.tap('共同产权人')
  await phone.page.getByLabel('产权人', { exact: true }).last().fill('王芳')
  // The last one belongs to the owner who was just added.
  await phone.page
    .getByRole('button', { name: /^居民身份证/ })
    .last()
    .tap()
  // These uploads are not let go in this test. The room can still be saved further down, so photos
  // of an owner who was taken out don't hold it up.
  district.hold(upload)
  for (const side of ['身份证人像面', '身份证国徽面']) {
    await phone.tap(side)
    await phone.pick('拍照', 'shop.jpg')
  }
  await phone.back()
  // Leaving the photos unfinished raises a question first, and the user stays.
  await phone.choose('继续填写')
  await phone.tap('确定')
  await phone.tap('删除产权人')
  await phone.choose('确定')
  // The room is stored but the app doesn't hear of it. It has to look the room up and find it
  // waiting for its audit.
  await phone.losesAnswer(save)
  await phone.tap('保存')
  await phone.sees('1栋4-3\n审核中')
  expect(district.sent(save)).toHaveLength(1)
})

// The same return at two depths: the answer arrives while the form is open, or while the page with
// its photos lies above it.
for (const where of ['its form', 'its photos'])
  test(`whoever opens a room again while it is being sent has nothing more to send, at ${where}`, async ({
    phone,
    district,
  }) => {
    await phone.signIn('grid worker')
    await phone.open('/rhmk_list', { launch: place })
    await phone.tap(/^1栋4-3/)
    await phone.type('产权证号', '渝2024')
    const arrive = district.hold(save)
    await phone.tap('保存')
    await phone.waits()
    await phone.back()
    await phone.tap(/^1栋4-3/)
    // The save has not been answered yet, so the draft is still there and the form looks as if it
    // could be sent.
    await phone.sees('渝2024')
    if (where === 'its photos') {
      await phone.tap(/^产权证 /)
      await expect(phone.page).toHaveURL(/rhmk_cqz$/)
    }
    arrive()
    if (where === 'its photos') {
      // The answer is dealt with while the photos are open. Going back must then lead to the
      // notice and the list, not to a form that can be sent again.
      await phone.settles()
      await phone.back()
    }
    await phone.notice('该房屋信息认证成功')
    await phone.sees('1栋4-3\n审核中')
    expect(district.sent(save)).toHaveLength(1)
  })

test('a room is looked for on its own floor, also where another one is open by then', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/rhmk_list', { launch: place })
  await phone.tap(/^1栋4-3/)
  await phone.type('产权证号', '渝2024')
  let lose = () => {}
  // The executor of a promise runs at once, so lose is the real resolver before the route below
  // can be used.
  const lost = new Promise<void>((resolve) => (lose = resolve))
  await phone.page.route(
    ({ pathname }) => pathname.endsWith(save),
    async (route) => {
      // The request does reach the backend and the room is stored. Its answer is dropped only once
      // lose() is called, and the app sees a broken connection.
      await route.fetch()
      await lost
      await route.abort()
    },
  )
  await phone.tap('保存')
  await phone.waits()
  await phone.back()
  await phone.sees('1栋4-3')
  await phone.open('/rhmk_lcs')
  // By the time the answer is lost, the chosen floor is 3. Looking there for room 3 would find
  // 3-3, another room with the same number.
  await phone.open('/rhmk_list', { launch: { rhfwxxlst: { ...place.rhfwxxlst, floor: '3' } } })
  await phone.sees('1栋3-3')
  lose()
  // Only a room that waits for its audit is compared with what was sent.
  await expect.poll(() => district.sent('/vote/informationConfirmDec')).toHaveLength(1)
})

test('the register of a vote leads to the room of an owner, and from there to its form', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  const vote = district.world.votes.find(({ estate }) => estate === 1111)!.id
  const { thxzxqitem } = place
  const launch = { voteCheckBaseId: vote, building: '1栋', thxzxqitem }
  await phone.open('/rhmk_lpbg', { launch })
  await phone.sees('1栋楼盘表')
  await phone.tap('搜索')
  await phone.type('查询', '3-4')
  await phone.choose('查询')
  await phone.sees('投票人员信息列表')
  // Without first() the tap fails if there is more than one button, so the search must have left a
  // single owner.
  await page.getByRole('main').getByRole('button').tap()
  await phone.sees('小区业主信息')
  // Here the certificate number is shown in full: 17 digits and a last place that may be an X.
  await phone.sees(/\n\d{17}[\dX]\n/)
  expect(await phone.launch('voteCheckBaseId')).toBe(`${vote}`)
  expect(Number(await phone.launch('votePlotOwnerDetailRelationId'))).toBeGreaterThan(0)
  // Takes the value that stands beside the label. It is compared with the form below, and must be
  // absent from the next room.
  const owner = await page.getByText('产权人').locator('xpath=following-sibling::*').innerText()
  await phone.tap('编辑')
  await phone.sees('房屋信息')
  await expect(page.getByLabel('产权人', { exact: true })).toHaveValue(owner)
  await phone.type('产权证号', '渝2026')
  await phone.tap('保存')
  await phone.notice('该房屋信息认证成功')

  // Another room is another one's.
  await phone.sees('小区业主信息')
  await phone.back()
  await phone.back()
  // The neighbour, room 3 on floor 3. Values left over from room 4 would show up here as the old
  // owner.
  await page.getByRole('button', { name: /^3 - 3/ }).tap()
  await phone.sees('房号\n3')
  await phone.doesNotSee(owner)

  // Without its number nothing could be saved for it.
  district.reply('/vote/selectXqOrFloor', { code: 200, rows: [{ id: 5, roomNumber: '13' }] }, 1)
  // The reply has a room 13 but no room 3. A comparison by the ending alone would take the wrong
  // one, so the form must refuse to open.
  await phone.tap('编辑')
  await phone.sees('没有找到该房屋，无法修改')
})

test('replies without content leave no broken screen, and nothing can be saved before a load', async ({
  phone,
  district,
}) => {
  const room = { xqId: 1111, unit: '1栋', floor: '4', roomNumber: 3, id: 1111000014 }
  const launch = { ...place, xxqzxqlist: room }
  const query = '/vote/selectXqOrFloor'
  await phone.signIn('grid worker')
  // Given without a count, the empty reply stands for the rest of the test. The single error
  // further down comes before it once.
  district.reply(query, { code: 200, rows: null })
  for (const route of ['/rhmk_lcs', '/rhmk_list', '/rhmk_xq']) {
    await phone.open(route, { launch })
    await phone.sees(/暂无数据|加载失败/)
  }
  // An empty room can be filled in, one that did not load can't.
  await phone.open('/rhmk_xg', { launch })
  await phone.sees('保存')
  // Leaves the form, so that opening the same address again is a new visit with a load of its own.
  await phone.open('/index')
  district.reply(query, { code: 500, msg: '系统维护中' }, 1)
  await phone.open('/rhmk_xg', { launch })
  await phone.notice('系统维护中')
  // An empty form after a failed load would look like a room without data, and saving it could
  // overwrite what is stored.
  await phone.doesNotSee('保存')
  // The error is used up, so the retry gets the empty reply again, and that is enough for the form
  // to open.
  await phone.tap('加载失败，点击重试')
  await phone.sees('保存')
})
