// Measuring on the spot: an area is walked or set as a circle, a point is taken where the user stands.
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'
import { walk } from '../street'

/**
 * Takes the boundary of a whole community (type=xq). That of a public area (type=gq) goes to
 * another path, as the circle test below shows.
 */
const scope = '/archives/UpdateResidentialMap'
/** Nothing can be measured before the phone knows where it is. */
const located = ({ page }: Phone) => page.locator('.map-me').waitFor()

/**
 * The same entry that the first test gets by tapping 不再提醒. Opened with it, the map shows no help
 * that has to be closed first.
 */
const helpOff = { saved: { map_never_ms_ts: 'Y' } }

// Four things may disturb the walk here: a reload in the middle, a move while it is paused, a move
// while the question is open, and a first save that fails.
test('a walk is saved as it was walked, also behind the question whether to save it', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/xqda_map_line?id=5001111&type=xq')
  await phone.tap('不再提醒')
  await phone.choose('确定')
  expect(await phone.saved('map_never_ms_ts')).toBe('Y')

  await located(phone)
  // A double tap means one step.
  for (const name of ['正常模式', '开始']) await phone.page.getByRole('button', { name }).dblclick()
  await walk(phone, 106.631, 29.72)
  // The phone ended the page behind a call.
  await phone.reload()
  // After the reload the recording doesn't go on by itself. It waits for 继续采集, and until then the
  // position may change without adding a point.
  await phone.sees('采集已暂停')
  // Whoever fetches the car meanwhile walks along no boundary.
  await walk(phone, 106.65, 29.75)
  // Back to the last recorded corner before going on. The detour to 106.65,29.75 is missing from
  // what is saved, which proves that nothing was recorded in the pause.
  await walk(phone, 106.631, 29.72)
  await phone.tap('继续采集')
  await walk(phone, 106.631, 29.721)
  await phone.tap('结束')
  // 结束 has only opened the question by now. This last corner still has to be in the saved line, so
  // recording goes on until the question is answered with 是.
  await walk(phone, 106.63, 29.721)
  // Fails once. The first 是 meets the error, the question is answered a second time, and that
  // answer is the one that gets through.
  district.status(scope, 500, 1)
  await phone.choose('是')
  await phone.sees('是否确定您所采集的区域定位?')
  await phone.choose('是')
  await phone.notice('保存成功')
  // Corner by corner: the start at 106.63,29.72, then 106.631,29.72 before the reload,
  // 106.631,29.721 after the pause, and 106.63,29.721 behind the question. A line has type 0 and
  // an empty radius.
  expect(district.sent(scope).at(-1)!.form).toEqual({
    id: '5001111',
    map: '106.63,29.72|106.631,29.72|106.631,29.721|106.63,29.721',
    type: '0',
    radius: '',
  })
})

test('a walk stays in view, and outlasts a save that is refused too late and a killed browser', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/xqda_xq_edit?id=5001111', helpOff)
  await phone.tap('范围定位')
  await located(phone)
  await phone.tap('正常模式')
  await phone.tap('开始')
  await walk(phone, 106.634, 29.72)
  await expect(phone.page.locator('.map-me')).toBeInViewport()
  await phone.tap('结束')
  // The refusal is prepared for one request, and the hold keeps it back until arrive() is called.
  // So the user can be back at the form before the save turns out to have failed.
  district.reply(scope, { code: 500, msg: '系统维护中' }, 1)
  const arrive = district.hold(scope)
  await phone.choose('是')
  await phone.waits()
  await phone.back()
  await phone.back()
  await phone.sees('物业公司地址')
  // The refusal arrives while the form is open, and has to be told there. The walk must stay
  // stored as well, or the restarted phone below would have nothing to restore.
  arrive()
  await phone.notice('系统维护中')

  // From here on the restarted phone is the one to use. It opens the map directly, and the walk
  // has to come from what the old one had stored.
  const later = await phone.restart()
  await later.open('/xqda_map_line?id=5001111&type=xq')
  await later.notice('已恢复上次未保存的内容')
  await later.tap('结束')
  await later.choose('是')
  await later.notice('保存成功')
  // Two points, the start and the one step. The restored walk is neither cut short nor given a
  // point twice.
  expect(district.sent(scope).at(-1)!.form!.map).toBe('106.63,29.72|106.634,29.72')
})

test('a circle needs a radius, and can be set anew', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  await phone.open('/xqda_map_line?id=5001111&type=gq&gq_id=1111800', helpOff)
  await located(phone)
  await phone.tap('简便模式')
  // An empty radius and a zero are refused with different notices. The dialog stays open after
  // each, as the next value is typed without tapping 简便模式 again.
  await phone.type('半径(m)：', '')
  await phone.choose('确定')
  await phone.notice('半径不能为空')
  await phone.type('半径(m)：', '0')
  await phone.choose('确定')
  await phone.notice('半径不能为0')
  await phone.choose('取消')
  await phone.tap('简便模式')
  // Confirmed without typing: after 取消 the reopened dialog holds a radius that is accepted, not
  // the refused zero.
  await phone.choose('确定')
  await expect(phone.page.locator('.map path').last()).toBeVisible()
  // Neither the back key nor a "no" sends anything.
  await phone.back()
  await phone.choose('继续采集')
  await phone.tap('确定')
  await phone.choose('否')
  await phone.tap('简便模式')
  await phone.type('半径(m)：', '30')
  await phone.choose('确定')
  await phone.tap('确定')
  await phone.choose('是')
  await phone.notice('保存成功')
  // The whole list is compared, so this also proves that the back key, 否 and the first circle sent
  // nothing. A circle is its centre in map, type 1 and the radius as text.
  expect(district.sent('/archives/UpdateAreaMap').map(({ form }) => form)).toEqual([
    { id: '1111800', map: '106.63,29.72', type: '1', radius: '30' },
  ])
})

test('a house gets the place where the user stands, once', async ({ phone, district }) => {
  const path = '/archives/UpdateBuildingMap'
  // Given without a count, the refusal stands until the returned function is called. That is done
  // below, before the second try.
  const refuse = district.reply(path, { code: 500, msg: '楼栋正在维护' })
  await phone.signIn('grid worker')
  await phone.open('/xqda_map_point?id=5001111&type=ld&ld_id=1111000')
  await located(phone)
  await phone.tap('确定')
  await phone.notice('楼栋正在维护')
  refuse()
  // While the answer is held, the second tap of the double tap falls into the time in which the
  // first one is still being sent. That is when a doubled request could arise.
  const arrive = district.hold(path)
  await walk(phone, 106.631, 29.721)
  const sent = () => district.sent(path).map(({ query }) => query)
  await phone.page.getByRole('button', { name: '确定' }).dblclick()
  await phone.waits()
  arrive()
  await phone.notice('保存成功')
  // One entry for each try: the refused one with the old place, then the accepted one with the
  // place reached meanwhile. The double tap adds no third.
  expect(sent()).toEqual([
    { id: '1111000', longitude: '106.63', latitude: '29.72' },
    { id: '1111000', longitude: '106.631', latitude: '29.721' },
  ])
})

test('without a position nothing is measured, and the screen says why', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // The permission remains, but there is no position to be had. The other case, a permission that
  // is missing, follows further down and has its own text on the screen.
  await page.context().setGeolocation(null)
  await phone.signIn('grid worker')
  for (const [screen, buttons] of [
    ['/xqda_map_line?id=5001111&type=xq', ['正常模式', '简便模式']],
    ['/xqda_map_point?id=5001111&type=sssb&sssb_id=1111600', ['确定']],
  ] as const) {
    await phone.open(screen, helpOff)
    await phone.sees('正在获取定位...')
    for (const button of buttons) {
      await phone.tap(button)
      await phone.notice('没有获取到定位，请稍等')
    }
  }
  // Now the permission itself is gone. The reload makes the page ask for the position afresh, so
  // that it meets the denial.
  await page.context().clearPermissions()
  await phone.reload()
  await phone.sees('请打开定位')
  await phone.tap('取消')
  await phone.sees('定位未打开，点击重试')
  await phone.tap('确定')
  await phone.sees('请打开定位')
  // Neither 确定 without a position nor 确定 without a permission may have sent a place.
  expect(district.sent('/archives/UpdateFacilitiesMap')).toEqual([])

  await phone.tap('取消')
  await page.context().grantPermissions(['geolocation'])
  // A position is set before the retry, so that the retry has something to find.
  await phone.walkTo(106.631, 29.72)
  await phone.tap('定位未打开，点击重试')
  await expect(page.locator('.map-me')).toBeVisible()
  await phone.tap('确定')
  await phone.notice('保存成功')
})

test('a form keeps what was typed while its area is measured, and when the browser was killed', async ({
  phone,
  district,
}) => {
  await phone.signIn('grid worker')
  await phone.open('/xqda_xq?id=5001111', helpOff)
  await phone.tap('管理')
  await phone.tap('编辑')
  await phone.type('业委会', '第四届，主任何小满')
  await phone.tap('范围定位')
  await located(phone)
  await phone.tap('简便模式')
  await phone.type('半径(m)：', '200')
  await phone.choose('确定')
  await phone.tap('确定')
  await phone.choose('是')
  // The form is back with its text after the circle was saved, although the text itself has not
  // been sent yet.
  await phone.sees('第四届，主任何小满')

  const later = await phone.restart()
  await later.open('/xqda_xq?id=5001111')
  await later.tap('管理')
  await later.tap('编辑')
  await later.notice('已恢复上次未保存的内容')
  await later.type('物业公司地址', '')
  await later.tap('保存')
  await later.notice('物业公司地址必填')
  await later.type('物业公司地址', '中山路8号')
  // A refused save must leave the form open with its contents, so that the same button works a
  // second time without anything being typed again.
  district.reply('/archives/UpdateResidential', { code: 500, msg: '系统维护中' }, 1)
  await later.tap('保存')
  await later.notice('系统维护中')
  await later.tap('保存')
  await later.notice('保存成功')
  await later.sees('第四届，主任何小满')
  await later.back()
  // The circle that was saved above has a radius of 200 m, and 3.14 × 200 × 200 = 125600.00. The
  // full value of pi would give 125663.71, so this text depends on the rounded factor.
  await later.sees('125600.00㎡')
})
