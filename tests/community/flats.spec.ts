// What lies in a residential community: houses, flats with their owners, public areas, facilities.
import { expect, test } from '../fixtures'

/**
 * The other two addresses build on this one, so each of them carries the id of the community as
 * well.
 */
const estate = '?id=5001111'
const owner = `${estate}&yz_id=1111000000`
const area = `${estate}&gq_id=1111800`

test('the owner of a flat is found by its floor, and put right', async ({ phone, district }) => {
  const { page } = phone
  const save = '/archives/UpdatePeopertyOwner'
  await phone.signIn('grid worker')
  await phone.open(`/xqda_xq_see${estate}`, { saved: { xqdtl_type: '小区' } })
  await phone.tap(/^楼栋/)
  await phone.tap('1栋')
  await phone.tap('3-2')
  await phone.sees('小区业主信息')
  // Four digits, ten stars, four digits: 18 characters, the length of the full number. Only its
  // two ends are readable.
  await phone.sees(/\n\d{4}\*{10}\d{4}\n/)
  await phone.tap('编辑')

  await phone.type('产权人', '何小满')
  // The last letter is small here, and that alone makes the number wrong: the same digits with a
  // capital X are accepted below. The telephone number is wrong too, but the certificate is
  // reported first.
  await phone.type('证件号', '50019919900307123x')
  await phone.type('联系电话', '1540000')
  await phone.tap('保存')
  await phone.sees('请输入正确的证件号')
  await phone.tap('确定')
  await phone.type('证件号', '50019919900307123X')
  await phone.tap('保存')
  await phone.sees('请输入正确的电话号码')
  await phone.tap('确定')
  await phone.type('联系电话', '15400001234')
  // Both refusals came from the form itself, before anything was sent.
  expect(district.sent(save)).toEqual([])

  // What a refused save leaves in the form outlasts its page, except for the number of a certificate.
  district.reply(save, { code: 500, msg: '系统维护中' }, 1)
  await phone.tap('保存')
  await phone.notice('系统维护中')
  const stores = () => JSON.stringify([{ ...localStorage }, { ...sessionStorage }])
  // Searched for without its last letter, so that 17 digits in either store are enough to fail,
  // whatever follows them.
  expect(await page.evaluate(stores)).not.toContain('50019919900307123')
  await page.reload()
  // After the reload the name comes back from the stored form, while the number is asked for again
  // because it was left out of it.
  await phone.notice('请重新填写证件号')
  await phone.sees('何小满')
  await phone.type('证件号', '50019919900307123X')

  await phone.tap('保存')
  await phone.notice('保存成功')
  await phone.sees('5001**********123X')
  await phone.back()
  // The list behind the form shows the new name, so the change reached it without a reload by the
  // user.
  await phone.sees('3-2\n何小满')
})

test('a form outlasts the trip to the map, and a page that was ended there', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open(`/xqda_gq_see${area}`, { saved: { map_never_ms_ts: 'Y' } })
  await phone.tap('编辑')
  await phone.type('用途', '集市')
  await phone.tap('范围定位')
  await expect(phone.page).toHaveURL(/#\/xqda_map_line\?id=5001111&type=gq&gq_id=1111800/)
  // First trip: the map is left by the back key with the page still alive. The second trip below
  // ends the page while the map is open.
  await phone.back()
  await phone.sees('集市')

  await phone.tap('范围定位')
  await expect(phone.page).toHaveURL(/#\/xqda_map_line/)
  await phone.reload()
  // The form has to load its record again after the reload, and fails once. So the typed text has
  // to survive a load that goes wrong as well.
  district.status('/archives/areaDec', 500, 1)
  await phone.back()
  await phone.sees('加载失败')
  // Leaving from the failed page still asks, since the unsaved text exists even while the form
  // can't be shown.
  await phone.back()
  await phone.tap('继续填写')
  await phone.tap('加载失败，点击重试')
  await phone.sees('集市')
  await phone.type('占地面积(㎡)', '88.5')
  await phone.tap('保存')
  await phone.sees('88.5㎡')
  await phone.sees('集市')
})

test('a form holds the record that it was opened for, and saves nothing it has not seen', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open(`/xqda_gq_see${area}`)
  await phone.tap('编辑')
  // Typed and then given up with 离开. The name must not turn up in the form that is opened later
  // for the same area.
  await phone.type('公区名称', '旧名')
  await phone.tap('返回')
  await phone.tap('离开')
  await phone.tap('返回')

  await phone.open(`/xqda_gq_list${estate}`)
  await phone.tap('儿童乐园')
  // The failure below is meant for the load that 编辑 starts. A request of the page before it would
  // otherwise take it.
  await phone.settles()
  district.status('/archives/areaDec', 500, 1)
  await phone.tap('编辑')
  await phone.sees('加载失败')
  // Without a loaded record there is nothing to save: a form that offered it would overwrite
  // fields the user has not seen.
  await phone.doesNotSee('保存')
  await phone.tap('加载失败，点击重试')
  await phone.sees('儿童游乐')
  await phone.doesNotSee('旧名')
})

test('what nobody changes is saved as it was', async ({ phone, district }) => {
  // Values that a form might spoil: an empty type, an area with its unit in the text, spaces
  // around the telephone number, and a number as oid.
  const stored = { name: '何小满', type: '', area: '120㎡', phone: ' 15400001234 ', oid: 7 }
  district.reply('/archives/ownerDec', { code: 1, rows: stored })
  await phone.signIn('grid worker')
  await phone.open(`/xqda_yz_edit${owner}`)
  // The fields are only touched, not written in. That alone must not change them or add an empty
  // 备注 to what is sent.
  await phone.tap('建筑面积(㎡)')
  await phone.tap('备注')
  await phone.tap('保存')
  await phone.notice('保存成功')
  // The area keeps its unit and oid is still there, as text. Two things do change: the empty type
  // becomes 居民身份证, and the spaces around the telephone number are gone.
  expect(district.sent('/archives/UpdatePeopertyOwner').map(({ query }) => query)).toEqual([
    {
      id: '1111000000',
      name: '何小满',
      certificatesType: '居民身份证',
      phone: '15400001234',
      oid: '7',
      area: '120㎡',
    },
  ])
})

test('what is accepted after the user has gone back shows there', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await phone.open(`/xqda_gq_see${area}`)
  await phone.tap('编辑')
  await phone.type('用途', '集市')
  const accept = district.hold('/archives/UpdatePublicArea')
  await phone.tap('保存')
  await phone.waits()
  await phone.back()
  // Still the old use, as the save is under way. Once it is accepted, the page that is open by
  // then has to take the new value over by itself.
  await phone.sees('健身、广场舞')
  accept()
  await phone.sees('集市')
})

test('a form that was opened before an earlier change had arrived does not undo it', async ({
  phone,
  district,
}) => {
  const save = '/archives/UpdatePublicArea'
  await phone.signIn('grid worker')
  await phone.open(`/xqda_gq_see${area}`)
  await phone.tap('编辑')
  await phone.type('用途', '集市')
  const accept = district.hold(save)
  await phone.tap('保存')
  await phone.waits()
  await phone.back()
  await phone.tap('编辑')
  // The second form starts from the record as it was before the change.
  await phone.sees('健身、广场舞')
  await phone.type('公区名称', '东广场')
  accept()
  // The first save arrives while this form is open. The untouched field takes the new use over,
  // whereas the name typed here has to stay.
  await phone.sees('集市')
  await phone.tap('保存')
  await phone.notice('保存成功')
  // Both changes are in the second save. Had the form kept the use it was opened with, this would
  // have put 健身、广场舞 back.
  expect(district.sent(save).at(-1)!.query).toMatchObject({ name: '东广场', yt: '集市' })
})

test('a lift has a kind, anything else somebody to call', async ({ phone, district }) => {
  const { page } = phone
  const save = '/archives/UpdatePublicFacilities'
  await phone.signIn('grid worker')
  await phone.open(`/xqda_xq_see${estate}`)
  await phone.tap(/^设施设备/)
  await phone.sees('客梯 · 1栋客梯')
  await page.getByRole('button', { name: '客梯 · 1栋客梯' }).tap()
  await phone.tap('编辑')
  await phone.tap('电梯类别')
  await phone.choose('货梯')
  await phone.type('联系电话', '154')
  await phone.tap('保存')
  await phone.sees('请输入正确的电话号码')
  await phone.tap('确定')
  await phone.type('联系电话', '15400004321')
  await phone.tap('保存')
  await phone.sees('保存成功')
  // The first request already has everything: the refused telephone number led to none. 货梯 is sent
  // as elevatorType 1.
  expect(district.sent(save)[0]!.query).toMatchObject({ elevatorType: '1', name: '1栋客梯' })
  await phone.sees('货梯')
  await phone.back()
  await phone.sees('货梯 · 1栋客梯')

  // Not awaited here on purpose of order: the listener has to be in place before the tap, and the
  // promise settles only after it. Awaiting it at once would stop the test for good.
  const call = page.evaluate(
    () =>
      new Promise<unknown>((tell) =>
        addEventListener('host', (event) => tell((event as CustomEvent).detail), { once: true }),
      ),
  )
  await page.getByRole('button', { name: '拨打电话' }).first().tap()
  // 154 and eight more digits make the eleven of a mobile number, handed to the phone as the only
  // argument of dial.
  expect(await call).toEqual({ call: 'dial', args: [expect.stringMatching(/^154\d{8}$/)] })
})

test('who may only read finds no way to change anything', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('reader without edit right')
  for (const path of ['yz_see', 'gq_see', 'ld_list']) {
    // One query serves all three pages: it names the community, the owner and the area, and each
    // page is opened with the whole of it.
    await phone.open(`/xqda_${path}${owner}&gq_id=1111800`)
    await phone.settles()
    await expect(page.getByRole('button', { name: '编辑' })).toHaveCount(0)
  }
  // The address of a form can also be opened directly, past the missing button. There the save
  // button itself is disabled and says why.
  await phone.open(`/xqda_yz_edit${owner}`)
  await expect(page.getByRole('button', { name: '没有编辑权限' })).toBeDisabled()
  await phone.open(`/xqda_ld_list_edit${estate}`)
  await expect(page.getByRole('button', { name: '现场采集' }).first()).toBeDisabled()
})

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 640 } })

  test('every flat of a tower with 40 floors can be hit', async ({ phone, district }) => {
    // Ten rooms on each of 40 floors. The last one, place 399, gets floor 1 + 39 = 40 and room 1 +
    // 9 = 10, which is the 40-10 that is tapped below.
    const flats = Array.from({ length: 400 }, (_, place) => ({
      floor: 1 + (place % 40),
      room_number: `${1 + Math.floor(place / 40)}`,
      name: '欧阳建国',
      number: '500199199003071234',
      pid: place,
    }))
    district.reply('/archives/BuildingDec', { code: 1, rows: flats })
    await phone.signIn('grid worker')
    await phone.open(`/xqyzxx${estate}&ld_id=1&type=ck`)
    const flat = phone.page.getByRole('button', { name: /^40-10/ })
    await flat.scrollIntoViewIfNeeded()
    const { width, height } = (await flat.boundingBox())!
    // The smaller side counts, so a button that is wide but too flat fails as well. The limit is
    // 48 CSS pixels.
    expect(Math.min(width, height)).toBeGreaterThanOrEqual(48)
    await flat.tap()
    await phone.sees('5001**********1234')
    await phone.sees('备注\n无')
  })
})
