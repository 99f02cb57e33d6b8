// The day of a gas station's keeper, and what the district sees of it.
import type { District } from '../../district/server'
import type { SelfCheck } from '../../src/gas_station/selfCheck'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const saveCheck = '/gasStation/saveCheck'

/** Takes a photo, and waits until the district has it. */
async function photograph(phone: Phone, district: District) {
  // A function and not a number, because poll calls it again until the count has grown.
  const arrived = () => district.sent('/partroInspection/uploadImg').length
  // Counted before the photo is picked, so the helper also works for later photos. With one upload
  // behind it, before is 1 and the wait is for 2.
  const before = arrived()
  await phone.pick('相机', 'shop.jpg')
  await expect.poll(arrived).toBe(before + 1)
  // That the request has arrived doesn't mean that the phone has its answer, so the screen gets
  // time to take it in.
  await phone.settles()
}

test('the check of the day takes a photo, and the district sees it', async ({
  phone,
  district,
}) => {
  await phone.signIn('gas-station keeper')
  await phone.tap('日周月检查')
  await phone.tap('新增检查')
  // Tried without a photo first: the form has to ask for one and stay open.
  await phone.tap('确定')
  await phone.sees('请添加图片或上传视频')
  await phone.choose('确定')
  await photograph(phone, district)

  // No network, and a phone that starts anew: the photo is still there.
  district.down()
  await phone.tap('确定')
  await phone.notice(/网络/)
  district.up()
  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  await phone.sees('新增检查')
  // Only the last request is looked at, so it doesn't matter whether an attempt was noted while
  // the district was down.
  const sent = district.sent(saveCheck)
  expect(sent.at(-1)!.json).toMatchObject({ checkType: 1, type: 1, imageList: [/upload/] })
  // The next one begins anew.
  await phone.tap('新增检查')
  await phone.sees('添加图片或视频')
  await expect(phone.page.locator('main img')).toHaveCount(0)
  await phone.tap('返回')
  await phone.tap('日检查')
  await expect(phone.page.getByRole('button', { name: /日检查/ }).first()).toBeVisible()

  await phone.signIn('district leader')
  await phone.tap('加油站')
  const station = phone.page.getByRole('row', { name: /滨江/ })
  await expect(station.getByLabel('已检查')).toBeVisible()
  await station.getByRole('button', { name: /本月未检/ }).tap()
  // The label has to match exactly. On the 5th, a loose match for "5日 已检查" would also find the
  // 15th and the 25th.
  await expect(
    phone.page.getByLabel(`${new Date().getDate()}日 已检查`, { exact: true }),
  ).toBeVisible()
})

test('the list of checks is whole, also where only the list is left of them', async ({ phone }) => {
  const { page } = phone
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  const tile = page.getByRole('button', { name: /^日检查/ })
  // innerText below reads once and doesn't wait, so the number has to be on the tile before.
  await expect(tile).toContainText(/\d/)
  const count = Number(/\d+/.exec(await tile.innerText())![0])
  // Guards the test itself: with a handful of checks, scrolling to the end would prove little.
  expect(count).toBeGreaterThan(100)
  await tile.tap()
  // Scrolls again and again, as the list may grow after each time and move its end away. The short
  // timeout of 100 ms lets a vain look fail quickly, so that the next scroll follows soon.
  await expect(async () => {
    await page.locator('main').evaluate((main) => (main.scrollTop = main.scrollHeight))
    await expect(page.getByText('没有更多啦')).toBeInViewport({ timeout: 100 })
  }).toPass()
  // The tile's own number is the measure: neither a lost row nor a doubled one would pass.
  await expect(page.locator('main li')).toHaveCount(count)
})

test('a check whose answer got lost is stored once, and the next one is not taken for it', async ({
  phone,
  district,
}) => {
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await photograph(phone, district)
  // The district gets this check, but the phone doesn't hear of it. The form has to find out that
  // it was saved without sending it again, which the count of one request below proves.
  await phone.losesAnswer(saveCheck)
  await phone.tap('确定')
  // The failure before it is not told beside it.
  await phone.notice('保存成功')
  expect(await phone.page.getByRole('alert').innerText()).toBe('保存成功')
  expect(district.sent(saveCheck)).toHaveLength(1)

  await phone.tap('新增检查')
  await photograph(phone, district)
  // Holds back the answer to the second check, so that the third is begun while the second is
  // still open.
  const release = district.hold(saveCheck)
  await phone.tap('确定')
  await expect.poll(() => district.sent(saveCheck).length).toBe(2)
  await phone.tap('返回')
  await phone.tap('新增检查')
  // photograph() isn't used here, because it ends in settles() while the save is still held. The
  // third upload is awaited by its count, and the end of its progress bar shows that the form has
  // it.
  await phone.pick('相机', 'shop.jpg')
  await expect.poll(() => district.sent('/partroInspection/uploadImg').length).toBe(3)
  await expect(phone.page.getByRole('progressbar')).toHaveCount(0)
  release()
  await phone.settles()
  // The release must not have wiped the draft of the third check, and a reload shows what was
  // really kept.
  await phone.reload()
  await phone.sees('已恢复上次未提交的内容')
  await phone.tap('确定')
  await expect.poll(() => district.sent(saveCheck).length).toBe(3)
  // Each check had a photo of its own. Three different first photos in three requests mean that
  // none was sent twice and none took the place of another.
  const photos = district.sent(saveCheck).map(({ json }) => (json as SelfCheck).imageList[0])
  expect(new Set(photos).size).toBe(3)
})

test('a check whose answer got lost is not sent again unasked while its record is refused', async ({
  phone,
  district,
}) => {
  const { page } = phone
  // The clock has to be installed before the app starts, so that the time can be moved later on.
  await page.clock.install()
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy_xc')
  await photograph(phone, district)
  // Refuses the question for the record, so the phone can't find out whether the check was stored.
  // The function that comes back lifts the refusal again.
  const undo = district.reply('/gasStation/checkDetail', { code: 500, msg: '系统维护中' })
  await phone.losesAnswer(saveCheck)
  await phone.tap('确定')
  await phone.notice(/网络/)
  // By then it has surely arrived, or never will.
  await page.clock.setSystemTime(Date.now() + 60_000)
  await phone.tap('确定')
  await phone.sees('上次提交没有收到答复')
  // Declines to send again. Once the record can be read, the next tap finds the check saved, and
  // the count stays at one request.
  await phone.choose('取消')
  undo()
  await phone.tap('确定')
  await phone.notice('保存成功')
  expect(district.sent(saveCheck)).toHaveLength(1)
})

test('a check on which the backend is still at work when the phone dies is stored once', async ({
  phone,
  district,
}) => {
  // Counts the records in the district and not the requests, since what matters is how often the
  // check is stored.
  const checks = () => district.world.inspections.length
  const before = checks()
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy_xc')
  await photograph(phone, district)
  const release = district.hold(saveCheck)
  await phone.tap('确定')
  // The request has to be with the district before the phone dies, or there would be nothing at
  // work.
  await expect.poll(() => district.sent(saveCheck).length).toBe(1)
  // From here on the test goes on with the new phone; the old one is not used again.
  const later = await phone.restart()
  await later.open('/jyz_rzy_xc')
  await later.sees('已恢复上次未提交的内容')
  await later.tap('确定')
  // The restored form waits while the first request is still open, and ends with the record that
  // this one makes. The total grows by one.
  await later.waits()
  release()
  await later.notice('保存成功')
  expect(checks()).toBe(before + 1)
})

test('a photo that was added after the answer got lost is not taken for saved', async ({
  phone,
  district,
}) => {
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await photograph(phone, district)
  // The phone also stays without a network until online() is called, so it can't ask about the
  // record before the second photo is added.
  await phone.losesAnswer(saveCheck, { offline: true })
  await phone.tap('确定')
  await phone.notice(/网络/)
  await phone.online()
  await photograph(phone, district)
  await phone.tap('确定')
  await phone.choose('再次提交')
  await phone.notice('保存成功')
  const photos = district.sent(saveCheck).map(({ json }) => (json as SelfCheck).imageList.length)
  // The first request had one photo and the second has both. Had the form taken the stored check
  // for this one, the second request would not be there and its photo would be lost.
  expect(photos).toEqual([1, 2])
})

test('what showed on one day is no proof of another', async ({ phone, district }) => {
  const { page } = phone
  await page.clock.install()
  await phone.signIn('gas-station keeper')
  await phone.tap('日周月检查')
  await phone.tap('新增检查')
  await photograph(phone, district)
  await phone.tap('返回')
  // First the proof that the draft does come back on the same day; otherwise the empty form of the
  // next day would say nothing.
  await phone.tap('新增检查')
  await phone.sees('已恢复上次未提交的内容')
  await expect(page.locator('main img')).toHaveCount(1)
  await phone.tap('返回')
  // Date.now() is the clock of the test and not of the page, so each shift counts from the real
  // day. This one leads to tomorrow; the next, of two days, lies one day after the draft begun
  // here.
  await page.clock.setSystemTime(Date.now() + 86_400_000)
  await phone.tap('新增检查')
  await phone.sees('添加图片或视频')
  await expect(page.locator('main img')).toHaveCount(0)

  await photograph(phone, district)
  await page.clock.setSystemTime(Date.now() + 2 * 86_400_000)
  await phone.tap('确定')
  await phone.sees('内容是之前填写的')
  // Refusing to send yesterday's content must leave the district without a request, and none was
  // sent earlier in the test either.
  await phone.choose('取消')
  expect(district.sent(saveCheck)).toEqual([])
})

test('what is wrong is written at every item, and closed later', async ({ phone, district }) => {
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await phone.tap('是')
  await phone.sees('1、')
  await phone.tap('确定')
  await phone.sees('隐患请选择完整')
  await phone.choose('确定')

  for (const place of [1, 2, 3]) {
    await phone.tap(new RegExp(`${place}、`))
    // The first place gets two ticked hazards, the others a description alone, so both ways of
    // filling in an item reach the district.
    if (place === 1) {
      await phone.tap('加油机静电接地松动')
      await phone.tap('油枪漏油')
    }
    await phone.type(/请描述内容/, `第${place}处`)
    await photograph(phone, district)
    await phone.tap('下一步')
  }
  // What was written stays when the answer changes and comes back.
  await phone.tap('否')
  await phone.tap('是')
  await phone.tap(/3、/)
  await phone.sees('是否清空第3条已填写内容？')
  // Opening an item that is filled in asks whether to clear it. The answer no keeps it, and the
  // reload that follows has to bring back all three.
  await phone.choose('否')
  await phone.reload()
  await phone.tap('确定')
  await phone.sees('新增检查')
  expect(district.sent(saveCheck)).toHaveLength(1)
  const { hiddenDangerList } = district.sent(saveCheck)[0]!.json as { hiddenDangerList: object[] }
  // The list must have exactly three entries, in the order of the items. The two hazards of the
  // first arrive in another order than they were tapped in.
  expect(hiddenDangerList).toMatchObject([
    { selectOptionContent: '油枪漏油,加油机静电接地松动', content: '第1处', isHiddenDanger: true },
    { selectOptionIds: '', content: '第2处' },
    { selectOptionIds: '', content: '第3处', contract: '', contractime: '' },
  ])

  await phone.tap('隐患')
  await phone.tap(/油枪漏油/)
  await phone.type(/请描述内容/, '接地线已紧固')
  await photograph(phone, district)
  // The answer to the closing is lost as well, and still the row has to be marked as put right and
  // show the new text.
  await phone.losesAnswer('/gasStation/trackingPatrol')
  await phone.tap('闭环')
  const row = phone.page.getByRole('button', { name: /油枪漏油/ })
  await expect(row.getByLabel('已整改')).toBeVisible()
  await row.tap()
  await phone.sees('接地线已紧固')
})

test('a station whose kind was refused is asked about again before its items show', async ({
  phone,
  district,
}) => {
  const [station, items] = ['/petrolStation/infoByDwId/31', '/gasStation/getCheckItem']
  // The last argument limits the refusal to one request; after it the lasting answer of kind 2
  // holds again. So it can be called anew for the second visit.
  const refuse = () => district.reply(station, { code: 500, msg: '系统维护中' }, 1)
  district.reply(station, { code: 0, rows: { type: 2 } })
  refuse()
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy_xc')
  await phone.settles()
  await phone.tap('是')
  await phone.sees('加气机、拉断阀、软管是否无泄漏')
  // Also for a form that is back.
  refuse()
  await phone.reload()
  await phone.sees('加气机、拉断阀、软管是否无泄漏')
  // One question for each visit, both ending in the 2 that the station gave as its kind. A
  // question sent before the kind was known would show here as a further path.
  expect(district.sent(items).map(({ path }) => path)).toEqual(Array(2).fill(`${items}/1/2`))
})

test('what an earlier visit has waited for in vain shows no items of another kind', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const station = '/petrolStation/infoByDwId/31'
  await page.clock.install()
  await phone.signIn('gas-station keeper')
  district.reply(station, { code: 0, rows: { type: 2 } })
  // Keeps the question for the kind open over two visits, so that the first one's wait runs out
  // while the second is on the screen.
  const release = district.hold(station)
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await phone.tap('是')
  await phone.waits()
  await phone.back()
  await phone.tap('新增检查')
  await phone.sees('已恢复上次未提交的内容')
  // Lets ten seconds pass at once for the timers of the page. The end of the earlier wait must not
  // give the later form any items, so it goes on waiting.
  await page.clock.fastForward(10_000)
  await phone.waits()
  release()
  await phone.sees('加气机、拉断阀、软管是否无泄漏')
  const items = '/gasStation/getCheckItem'
  // Two visits, but one question for items, sent after the kind was known.
  expect(district.sent(items).map(({ path }) => path)).toEqual([`${items}/1/2`])
})

test('what was wrong on one day is not wrong on another', async ({ phone }) => {
  const { page } = phone
  await page.clock.install()
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy_xc')
  await phone.tap('是')
  await phone.tap(/1、/)
  await phone.type(/请描述内容/, '油枪滴漏')
  await phone.tap('返回')
  // Shows that the text is kept within the day, without which its absence on the next day would
  // prove nothing.
  await phone.tap(/1、/)
  await phone.sees('油枪滴漏')
  await phone.tap('返回')
  await page.clock.setSystemTime(Date.now() + 86_400_000)
  await phone.tap(/1、/)
  await phone.sees('隐患整改')
  await phone.doesNotSee('油枪滴漏')
})

test('nothing of a hazard is lost when the phone starts anew in the middle', async ({ phone }) => {
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await phone.tap('是')
  await phone.tap(/1、/)
  await phone.type(/请描述内容/, '油枪滴漏')
  // Reloads while the hazard is still open and not yet confirmed, so the text must have been kept
  // as it was typed.
  await phone.reload()
  await phone.sees('油枪滴漏')
  await phone.tap('返回')
  await phone.sees('1、')

  const later = await phone.restart()
  await later.open('/jyz_rzy')
  await later.tap('新增检查')
  await later.tap(/1、/)
  await later.sees('油枪滴漏')
})

test('a hazard outlives a step back while its recording travels, and the check what it knew of its station', async ({
  phone,
  district,
}) => {
  const [station, uploadVoice] = ['/petrolStation/infoByDwId/31', '/partroInspection/uploadVoice']
  // The station answers properly once and fails from then on. The items at the end of the test can
  // therefore rest only on what the check learned at first.
  district.status(station, 500)
  district.reply(station, { code: 0, rows: { type: 2 } }, 1)
  await phone.signIn('gas-station keeper')
  await phone.open('/jyz_rzy')
  await phone.tap('新增检查')
  await phone.tap('是')
  await phone.tap(/1、/)
  await phone.type(/请描述内容/, '软管破损')
  await photograph(phone, district)
  district.status(uploadVoice, 500, 1)
  await phone.speak()
  await phone.notice('网络异常')
  const release = district.hold(uploadVoice)
  await phone.tap('下一步')
  // The first upload failed with 500, and the next step sends the recording again. The second
  // request is now held, so the step back happens while it travels.
  await expect.poll(() => district.sent(uploadVoice).length).toBe(2)
  await phone.back()
  await phone.sees('1、')
  release()
  await phone.settles()
  await phone.tap(/1、/)
  await phone.sees('软管破损')
  await phone.tap('下一步')
  await phone.sees('已填写')
  await phone.sees('加气机、拉断阀、软管是否无泄漏')
  // Nothing is saved yet, and nobody says so.
  expect(await phone.page.getByText('保存成功').count()).toBe(0)
})

test('a process whose start has passed is planned anew, unless it has been announced', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const announcing = '/gasStation/saveProcessReport'
  let days = 0
  // Counts from the real day, as Date.now() belongs to the test: the first call leads one day
  // ahead of it, the second two.
  const nextDay = () => page.clock.setSystemTime(Date.now() + ++days * 86_400_000)
  async function plan() {
    await phone.tap('新增上报')
    await phone.tap('上报工艺')
    await phone.choose('动火作业')
    // Date and time come in two sheets one after the other, and each is confirmed with what it
    // offers. The start is thus near the present, and has passed a day later.
    await phone.tap('开始日期')
    await phone.choose('确认')
    await phone.sees('选择开始时间')
    await phone.choose('确认')
    await phone.type(/请描述内容/, '焊接护栏')
  }
  await page.clock.install()
  await phone.signIn('gas-station keeper')
  await phone.tap('重点工艺上报')
  await plan()
  await phone.losesAnswer(announcing, { offline: true })
  await phone.tap('确定')
  await phone.notice(/网络/)
  await phone.online()
  await phone.tap('返回')
  await nextDay()
  await phone.tap('新增上报')
  await phone.notice('上次提交的内容已经保存')
  // The announcement had reached the district before the answer was lost. Opening the form finds
  // this out, so the old start is no reason to plan or send it anew.
  expect(district.sent(announcing)).toHaveLength(1)

  await phone.tap('返回')
  await plan()
  await phone.tap('返回')
  await nextDay()
  await phone.tap('新增上报')
  await phone.sees('焊接护栏')
  await phone.tap('确定')
  // This second plan never left the phone. Its text stays, but the start has passed and must be
  // chosen again, so the number of requests remains one.
  await phone.sees('请选择开始日期')
  expect(district.sent(announcing)).toHaveLength(1)
})

test('a risky process is announced, also by voice, and confirmed by the district', async ({
  phone,
  district,
}) => {
  await phone.signIn('gas-station keeper')
  await phone.tap('重点工艺上报')
  await phone.tap('新增上报')
  await phone.tap('确定')
  await phone.sees('请选择上报工艺类别')
  await phone.choose('确定')
  await phone.tap('上报工艺')
  await phone.choose('动火作业')
  await phone.tap('开始日期')
  await phone.choose('确认')
  await phone.sees('选择开始时间')
  await phone.choose('确认')
  await phone.speak()
  const announcing = '/gasStation/saveProcessReport'
  const accept = district.reply(announcing, { code: 500, msg: '系统繁忙' })
  await phone.tap('确定')
  await phone.notice('系统繁忙')
  // Lifts the refusal, so that the same form can be sent once more without filling it in again.
  accept()
  await phone.losesAnswer(announcing)
  await phone.tap('确定')
  await phone.tap(/动火作业/)
  await phone.sees('滨江加油站')
  // One request was refused and one was stored without its answer arriving. A third would mean
  // that the process was announced twice.
  expect(district.sent(announcing)).toHaveLength(2)

  await phone.signIn('district leader')
  await phone.open('/jyz_index')
  await phone.page
    .getByRole('row', { name: /滨江/ })
    .getByLabel(/工艺上报/)
    .tap()
  // The district looks at the processes and confirms them, but is not offered to announce one.
  await phone.doesNotSee('新增上报')
  await phone.tap(/动火作业/)
  await expect(phone.page.getByRole('button', { name: /播放录音/ })).toBeVisible()
  await phone.tap('确定')
  await phone.notice('保存成功')
  await phone.sees('清罐作业')
})
