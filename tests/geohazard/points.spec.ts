// Geological-hazard and flood points: patrolled from the map, and found again with what was seen.
import { points } from '../../district/world/points'
import { expect, test } from '../fixtures'
import { savedPhotos } from '../pointPhotos'
import { openMap, standBefore } from '../street'

test('a slope is patrolled from the map, signed, and its record is there at once', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  // Taken from the world of the district and not written down by name, so the test follows its
  // data. Unit 111 is the one whose list is opened further down.
  const slope = points(district.world).find(({ kind, unit }) => kind === 'dzzh' && unit === 111)!
  await phone.tap('地质灾害')
  await page.getByRole('button', { name: slope.name }).tap()
  await phone.sees('巡查方式及情况')

  // Tried with an empty form first: the patrol may not end without a description, and the dialog
  // has to say so.
  await phone.tap('结束巡查排查并签名')
  await expect(page.getByRole('alertdialog')).toContainText('请输入描述内容')
  await phone.tap('确定')
  await page.getByRole('textbox', { name: /描述/ }).fill('坡面有新裂缝，已设警戒线')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  // The photo has to be in the form before the patrol is ended.
  await expect(page.getByRole('button', { name: /^图片/ })).toBeVisible()
  await phone.tap('结束巡查排查并签名')
  await phone.tap('完成')
  await phone.notice('巡查已完成')

  const record = district.world.inspections.at(-1)!
  expect(record).toMatchObject({ object: slope.id, kind: 'dzzh' })
  expect(record.summary).toMatchObject({ text: '坡面有新裂缝，已设警戒线' })
  await phone.open('/dzzhfxlist', {
    launch: { dzzhfx: 13, dzzhfxid: 111 },
    saved: { Title: '地质灾害', typelb: '地质灾害' },
  })
  await page.getByRole('button', { name: new RegExp(slope.name) }).tap()
  await phone.tap(/^巡查记录/)
  // The same name is tapped twice: first the point in its list, then its patrol among the records.
  await page.getByRole('button', { name: new RegExp(slope.name) }).tap()
  await phone.tap('编辑')
  await phone.sees('巡查方式及情况')
  await phone.sees('坡面有新裂缝，已设警戒线')
})

test('until a new point patrol is signed its special tasks can be changed, and those of a record cannot', async ({
  phone,
  district,
}) => {
  // A locator looks anew each time it is used, so this one serves for the form as well as for the
  // finished record.
  const { page } = phone
  const tasks = page.getByRole('button', { name: /^专项任务/ })
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  const slope = points(district.world).find(({ kind, unit }) => kind === 'dzzh' && unit === 111)!
  await phone.tap('地质灾害')
  await page.getByRole('button', { name: slope.name }).tap()
  await page.getByRole('textbox', { name: /描述/ }).fill('坡面有新裂缝')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  await tasks.tap()
  await phone.tap('冬春火灾防控专项检查')
  await phone.tap('九小门店排查')
  await phone.choose('确定')
  await phone.tap('结束巡查排查并签名')
  await phone.sees('巡查人签名')
  // Leaves the signature without signing. The patrol is not finished by then, so the form must
  // come back with its tasks and the button to change them.
  await phone.back()
  await phone.sees('九小门店排查')
  await expect(tasks).toBeVisible()

  await phone.tap('结束巡查排查并签名')
  await phone.tap('完成')
  await phone.notice('巡查已完成')
  await phone.open('/dzzhfxlist', {
    launch: { dzzhfx: 13, dzzhfxid: 111 },
    saved: { Title: '地质灾害', typelb: '地质灾害' },
  })
  await page.getByRole('button', { name: new RegExp(slope.name) }).tap()
  await phone.tap(/^巡查记录/)
  await page.getByRole('button', { name: new RegExp(slope.name) }).tap()
  await phone.tap('编辑')
  await phone.sees('九小门店排查')
  // Checked after the task's name has shown, because a screen that isn't drawn yet would hide the
  // button too.
  await expect(tasks).toBeHidden()
})

test('a point patrol is saved whole though its user leaves in the middle', async ({
  phone,
  district,
}) => {
  const [registering, finish] = ['/Xx/insertSearchInformation', '/partroInspection/finish']
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  await phone.tap('地质灾害')
  const slope = points(district.world).find(({ kind, unit }) => kind === 'dzzh' && unit === 111)!
  await phone.page.getByRole('button', { name: slope.name }).tap()
  await phone.type(/^请.*描述/, '坡面有新裂缝')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  // Holds the first of the two requests, so that the user is gone before the patrol is even
  // registered.
  const release = district.hold(registering)
  await phone.tap('结束巡查排查并签名')
  await expect.poll(() => district.sent(registering).length).toBe(1)
  await phone.back()
  release()
  // The second request can't have been sent before the release, so it shows that saving goes on
  // after the form was left.
  await expect.poll(() => district.sent(finish).length).toBe(1)
  expect(district.world.inspections.at(-1)!.summary).toMatchObject({ text: '坡面有新裂缝' })
})

test('a point patrol whose answer was lost, and that is corrected before it is signed, stays one record', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await standBefore(phone, district)
  await phone.signIn('grid worker')
  await openMap(phone)
  const flood = points(district.world).find(({ kind, unit }) => kind === 'fxd' && unit === 111)!
  const text = page.getByRole('textbox', { name: /描述/ })
  // Used each time the patrol is opened again. It doesn't check what shows, as that differs: the
  // form, a question or the signature.
  async function start() {
    await phone.tap('防汛日周月')
    await page.getByRole('button', { name: flood.name }).tap()
  }
  await start()
  await phone.sees('突发事件处理情况')
  await text.fill('路面积水')
  await phone.tap(/^添加图片/)
  await phone.pick('拍照', 'shop.jpg')
  await expect(page.getByRole('button', { name: /^图片/ })).toBeVisible()

  const finish = '/partroInspection/finish'
  // Refused once with a reason. The district has clearly said no, so the form may go on without
  // asking anything.
  district.reply(finish, { code: 500, msg: '巡查已锁定' }, 1)
  await phone.tap('结束巡查排查并签名')
  await phone.notice('上传失败！巡查已锁定')
  // It goes on as it was: there is nothing to ask.
  await phone.back()
  await start()
  await expect(text).toHaveValue('路面积水')
  await phone.losesAnswer(finish)
  await phone.tap('结束巡查排查并签名')
  // The $ demands that the notice ends here, without a reason from the district as in the refusal
  // above. So the phone can't know whether the patrol was stored, and asks when it is opened
  // again.
  await phone.notice(/上传失败！$/)
  await phone.back()
  await start()
  await phone.sees('可能已经提交')
  await phone.tap(/^继续巡查/)
  await expect(text).toHaveValue('路面积水')
  await phone.tap('结束巡查排查并签名')
  await phone.sees('巡查人签名')

  await phone.back()
  await expect(text).toHaveValue('路面积水')
  await text.fill('积水已排')
  await phone.tap('结束巡查排查并签名')
  await phone.sees('巡查人签名')
  const made = district.world.inspections.filter(({ object }) => object === flood.id)
  // One record for this point, with the corrected text and a single photo. A second pair would
  // mean that the lost answer or the correction had made a patrol of its own.
  expect(made.map(({ summary }) => [summary!.text, summary!.photos.length])).toEqual([
    ['积水已排', 1],
  ])

  // Until it is signed it can be gone on with, and never unasked.
  await phone.back()
  // Two steps back, from the signature to the form and from the form to the map, so that the point
  // can be chosen again.
  await phone.back()
  await start()
  await phone.sees('还没有签名')
  await phone.tap(/^继续巡查/)
  await phone.sees('巡查人签名')
  await phone.tap('完成')
  await phone.notice('巡查已完成')
  await phone.tap('非固定点')
  await start()
  await phone.sees('突发事件处理情况')
  // After the signature the point starts with an empty form; the finished patrol must not come
  // back as a draft.
  await expect(text).toHaveValue('')
})

for (const [who, way, save] of [
  ['grid worker', '非固定点', '结束巡查排查并签名'],
  ['district leader', '区领导检查', '确认'],
] as const)
  test(`the patrol of a ${who} that the backend has lost can be begun anew, with what was written`, async ({
    phone,
    district,
  }) => {
    const { page } = phone
    const { world } = district
    await standBefore(phone, district)
    await phone.signIn(who)
    await openMap(phone, way)
    const slope = points(world).find(({ kind, unit }) => kind === 'dzzh' && unit === 111)!
    const text = page.getByRole('textbox', { name: /描述/ })
    async function start() {
      await phone.tap('地质灾害')
      await page.getByRole('button', { name: slope.name }).tap()
    }
    await start()
    // all() takes the fields that are there at that moment and doesn't wait, so the first has to
    // show before the loop fills them.
    await text.first().waitFor()
    for (const field of await text.all()) await field.fill('坡面有新裂缝')
    await phone.tap(/^添加图片/)
    await phone.pick('拍照', 'shop.jpg')
    await expect(page.getByRole('button', { name: /^图片/ })).toBeVisible()
    // Takes the patrol that was just begun out of the district's records, while the phone still
    // holds its id. The record is kept here to compare the ids at the end.
    const lost = world.inspections.pop()!

    // Two rounds of refusal, each followed by leaving and opening the point again. After them the
    // phone offers to begin anew.
    for (let refusals = 1; refusals <= 2; refusals++) {
      await phone.tap(save)
      await phone.notice('巡查记录不存在或已删除')
      await phone.back()
      await start()
    }
    await phone.choose(/^重新开始/)
    await phone.sees('坡面有新裂缝')
    await phone.tap(save)
    await phone.sees(who === 'grid worker' ? '巡查人签名' : '巡查已完成')
    const made = world.inspections.at(-1)!
    // A new id proves that a new record was made, and the text and the one photo have moved into
    // it from the old form.
    expect(made.id).not.toBe(lost.id)
    expect(made.summary).toMatchObject({ text: '坡面有新裂缝', photos: [{}] })
  })

test('the month of a water level is asked for again where it was refused', async ({
  phone,
  district,
}) => {
  // Refuses the first request alone, so the tap on the retry line gets the real month.
  district.reply('/waterLevel/trend', { code: 500, msg: '系统繁忙' }, 1)
  await phone.signIn('street worker')
  await phone.open('/swyj_dome')
  await phone.notice('系统繁忙')
  await phone.tap('加载失败，点击重试')
  await expect(phone.page.getByRole('figure')).toContainText('179.67m')
})

test('a water level above the threshold warns as soon as it is entered', async ({ phone }) => {
  await phone.signIn('street worker')
  await phone.open('/swyj_dome')
  await phone.sees('尚未录入')
  await phone.tap('录入水位')
  // 181.5 lies above the threshold of 180 m, so the warning has to show without a reload.
  await phone.type('水位:', '181.5')
  await phone.tap('确定')
  await phone.sees('已达到预警阈值')
  // Who may not set the threshold so high is told, and goes on typing.
  await phone.tap('预警阈值 180m')
  await phone.type('阈值:', '200')
  await phone.tap('确定')
  await phone.notice('阈值范围在174.00~184.00')
  // Typed without opening the sheet again: the refused 200 must leave it open. 183 is within 174
  // to 184 and above the level of 181.5, so the warning goes away.
  await phone.type('阈值:', '183')
  await phone.tap('确定')
  await phone.sees('预警阈值 183m')
  await phone.doesNotSee('已达到预警阈值')
})

test('a day without a record keeps its place, and its threshold can be changed', async ({
  phone,
  district,
}) => {
  const change = '/waterLevel/updateWaringThreshold'
  district.reply('/waterLevel', { code: 200, rows: null })
  // The first day has no record and the second has 180. Looking for 180m in the second place of
  // the figure below shows that the empty day wasn't dropped.
  district.reply('/waterLevel/trend', { code: 200, rows: [null, { waterLevelValue: 180 }] })
  await phone.signIn('street worker')
  await phone.open('/swyj_dome')
  await expect(phone.page.getByRole('figure').locator('li').nth(1)).toContainText('180m')
  await phone.tap(/^预警阈值/)
  await phone.type('阈值:', '181')
  await phone.tap('确定')
  await expect.poll(() => district.sent(change)).toHaveLength(1)
  // The id of the point can't come from the record of the day here, as that is null, and yet the
  // change has to carry it.
  expect(district.sent(change)[0]!.query).toMatchObject({ waterLevelWaringPointId: '1' })
})

test('photos become patrols, and what could not be matched or saved stays in view', async ({
  phone,
  district,
}) => {
  const { page } = phone
  await phone.signIn('grid worker')
  // The fourth photo doesn't say when it was taken.
  const [slope, flood, , timeless] = points(district.world)
  const files = await savedPhotos(page, [slope!.id, flood!.id, timeless!.id])
  await openMap(phone)
  await phone.tap('地质灾害')
  // One was picked twice.
  page.once('filechooser', (chooser) => chooser.setFiles([...files, files[0]!]))
  await phone.tap('照片识别')
  // Four files were picked: two points with a time, one without, and the first again. That makes
  // two records and one failure, and the repeated file counts as neither.
  await phone.sees('本次识别成功上传2条记录, 失败1张记录。')
  await phone.sees('照片上没有上传时间')
  await phone.back()
  await phone.sees('识别出的记录还没有保存')
  await phone.tap('留下')

  const save = '/partroInspection/saveImgRecognition'
  district.reply(save, { code: 500, msg: '忙' }, 1)
  // While the answer is held, the screen may show that it waits but not that the network failed.
  const release = district.hold(save)
  await phone.tap('完成')
  await phone.waits()
  await phone.doesNotSee('网络异常')
  release()
  await phone.notice('1条记录没有保存成功')
  await phone.losesAnswer(save)
  await phone.tap('完成')
  await phone.sees('返回')
  const made = district.world.inspections.slice(-2).map(({ object }) => object)
  // Both sides are sorted, because the order in which the records are stored doesn't matter.
  expect(made.sort()).toEqual([slope!.id, flood!.id].sort())
  // Two requests in the first round, one of them refused, and one more for the record that was
  // left. Its lost answer must not lead to a fourth.
  expect(district.sent(save)).toHaveLength(3)
})

test('a point is what its list says, also where its record is refused', async ({
  phone,
  district,
}) => {
  const row = { id: 7, name: '河街后侧边坡', map: '106.63,29.72', remark: '已设警示牌', xcNum: 2 }
  district.reply('/QueryStatisticalRatio/dzzhFxList', { code: 0, rows: [row], total: 1 })
  // The list answers but the single record is refused, so what the screen shows afterwards has to
  // come from the row: its remark and its place on the map.
  district.reply('/QueryStatisticalRatio/selectGetById', { code: 1, msg: '记录已归档' })
  await phone.signIn('street worker')
  await phone.open('/dzzhfxlist', {
    launch: { dzzhfx: 13, dzzhfxid: 11 },
    saved: { Title: '地质灾害', typelb: '地质灾害' },
  })
  await phone.sees(/河街后侧边坡\s*地质灾害/)
  await phone.tap(/河街后侧边坡/)
  await phone.notice('记录已归档')
  await phone.sees('已设警示牌')
  await phone.sees('已定位')
  // The way to the patrols of the point must stay open although its record was refused.
  await phone.tap(/^巡查记录/)
  await expect(phone.page).toHaveURL('#/dzzhfxdetailxcpc')
})
