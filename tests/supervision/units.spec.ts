// The units of the district: who works there, what they have planned, done and found.
import { activities } from '../../district/world/activities'
import { stamp } from '../../district/world/clock'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

const rows = ({ page }: Phone) => page.locator('main li button')

test('anybody below a street is found by way of the unit, and called', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const { people } = district.world
  // Runs in the page before its own scripts and again after a reload, so it has to be set before
  // signing in. The page can't reach the test's variables, so a call is written to the console and
  // picked up from there.
  await page.addInitScript(() =>
    addEventListener('host', (event) => {
      const { call, args } = (event as CustomEvent).detail
      if (call === 'dial') console.log('called', args[0])
    }),
  )
  const called: string[] = []
  page.on(
    'console',
    (message) => message.text().startsWith('called') && called.push(message.text()),
  )
  const head = people.find(({ unit, leads }) => unit === 121 && leads)!
  // Leaves the head as the one person of this unit with a number, which is why a single link is
  // expected below.
  people.find(({ unit, leads }) => unit === 121 && !leads)!.phone = ''

  await phone.signIn('special-street worker')
  await phone.tap('管理架构')
  await phone.tap('Brisel社区')
  await phone.tap('云栖区Brisel社区')
  await phone.sees('居民小区')
  // Who has no number can't be called.
  await expect(page.getByRole('link')).toHaveCount(1)
  await page.getByRole('link', { name: head.name }).tap()
  await phone.sees(`是否拨打 ${head.phone} ？`)
  // Declined first and accepted the second time. The list of calls must end up with one entry, so
  // declining did not dial.
  await phone.choose('取消')
  await page.getByRole('link', { name: head.name }).tap()
  await phone.choose('拨打')
  await expect.poll(() => called).toEqual([`called ${head.phone}`])

  // Going on to another community takes the list behind it along, from its top.
  await phone.tap('Brisel社区')
  // Waits until the unit shown is marked as the chosen one, so that the switch to the other
  // community starts from a list that is ready.
  await expect(page.getByRole('button', { name: '云栖区Brisel社区', pressed: true })).toBeVisible()
  await phone.choose('云栖区松坪社区')
  await phone.sees('袁浩')
  await phone.doesNotSee(head.name)
  await phone.back()
  // The list behind the page was opened for the first community. After the switch it has to bear
  // the name of the second and show its entries.
  await expect(page.getByRole('heading')).toHaveText('云栖区松坪社区')
  await phone.sees('书香庭院')
  await phone.settles()
  // A further page may come when the row scrolls into view; the list doesn't begin anew.
  const begun = () =>
    district
      .sent('/managementStructure/subordinateUnitList')
      .filter(({ query }) => query.pageNum === '1').length
  // Counted after everything has settled, so a first page still under way can't be added later and
  // look like a reload.
  const asked = begun()
  await phone.tap('书香庭院')
  await phone.sees('负责人联系方式')
  await phone.back()
  await phone.sees('书香庭院')
  // Coming back from an entry must not ask for the first page again, or the place in the list
  // would be lost.
  expect(begun()).toBe(asked)
  await phone.back()
  await phone.tap('Brisel社区')
  await phone.sees('滨江加油站')

  // So it does when the app was closed meanwhile.
  await phone.tap('云栖区Brisel社区')
  await phone.tap('Brisel社区')
  await phone.choose('云栖区松坪社区')
  await phone.sees('袁浩')
  await phone.reload()
  // After the reload nothing is left in memory, so the community that was switched to must have
  // been kept elsewhere for the way back to find it.
  await phone.back()
  await expect(page.getByRole('heading')).toHaveText('云栖区松坪社区')
})

test('below a long text the way back leads to the same place', async ({ phone, district }) => {
  const { page } = phone
  // Sixty people and forty paragraphs push the row for 住改非 far down, so the page has to be
  // scrolled to reach it and the place it returns to means something.
  const userList = Array.from({ length: 60 }, (_, place) => ({ username: `第${place}人` }))
  const dwjj = '<p>负责辖区安全生产综合监督管理。</p>'.repeat(40)
  const dw = { mc: '桥头社区', thisLev: 0, zgfNumber: 1, dwjj, userList }
  district.reply('/managementStructure/unitDetail', { code: 0, rows: { dw } })
  await phone.signIn('special-street worker')
  await phone.open('/gljg_list_details?id=121&name=桥头社区')
  const row = page.getByRole('button', { name: /住改非/ })
  await row.scrollIntoViewIfNeeded()
  // Rounded, since positions may differ by fractions of a pixel; a row without a box gives -1. It
  // measures anew at each call, once before leaving and once after.
  const place = async () => Math.round((await row.boundingBox())?.y ?? -1)
  const left = await place()
  await row.tap()
  await expect(page).toHaveURL('#/gljg_zgf_list')
  await phone.back()
  await row.waitFor()
  // The text above the row has to be in place before measuring, because anything that loads later
  // would push the row down.
  await phone.settles()
  expect(await place()).toBe(left)
})

test('a residence that was changed or deleted in its record is so in the list of its unit', async ({
  phone,
  district,
}) => {
  const { world } = district
  // Narrows the archives to those of kind zgf, so that their records can be used with the fields
  // of that kind.
  const homes = world.archives.flatMap((one) => (one.kind === 'zgf' ? one.record : []))
  // Two in one community.
  const [first, second] = homes.filter(({ sid }) => sid === 122 || sid === 121)
  // Moves the second residence into the community of the first, so the list of that community
  // begins with two rows.
  second!.sid = first!.sid
  const { mc } = world.unit(first!.sid)!
  const begun = () =>
    district.sent('/managementStructure/zgfList').filter(({ query }) => query.pageNum === '1')
  await phone.signIn('special-street worker')
  // The storage holds another unit than the address names. The address has to win, which the
  // heading at the end of the test confirms.
  await phone.open(`/gljg_list_details?id=${first!.sid}&name=${mc}`, {
    saved: { gljg_list_details_hc: { id: 131, mc: '别的单位' } },
  })
  await phone.tap('住改非')
  await expect(rows(phone)).toHaveCount(2)

  await rows(phone).filter({ hasText: first!.czr }).tap()
  await phone.tap('编辑')
  await phone.choose('修改')
  await phone.type('承租人', '新租客')
  await phone.tap('保存')
  // In the record: as the content of a field it stands in the form too.
  await phone.page.getByText('新租客').first().waitFor()
  await phone.back()
  await expect(rows(phone).first()).toContainText('新租客')
  // The row shows the new tenant though the first page was fetched just once, so the change was
  // carried into the list that was already there.
  expect(begun()).toHaveLength(1)

  await rows(phone).filter({ hasText: second!.czr }).tap()
  await phone.tap('编辑')
  await phone.choose('删除')
  await phone.type('删除原因:', '已恢复居住')
  await phone.tap('确定')
  await phone.sees('删除不可逆')
  await phone.tap('确定')
  // The deleted row has to leave the list in the same way, and the count of first pages stays at
  // one.
  await expect(rows(phone)).toHaveCount(1)
  expect(begun()).toHaveLength(1)

  await phone.back()
  await expect(phone.page.getByRole('heading')).toHaveText(mc)
  // Entered afresh from the unit, the list has to show one residence too, so the deletion holds
  // beyond the rows that were kept.
  await phone.tap('住改非')
  await expect(rows(phone)).toHaveCount(1)
})

test('a figure of the work report opens its records, and is as it was afterwards', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const now = new Date()
  const [year, month] = [now.getFullYear(), now.getMonth() + 1]
  // Date counts months from 0, so month - 2 is the month before this one: in January that is -1,
  // which gives December of the year before. The 15th exists in every month, so the date can't
  // slip into the next.
  const before = new Date(year, month - 2, 15, 10)
  // Something was found last month, whatever the day.
  const { hazards, inspections, person } = district.world
  const { id: inspector } = person('reader without edit right')
  // An inspection of unit 112 with at least one hazard, so that moving it to last month gives the
  // figure tapped below something to count.
  const visit = inspections.find(
    ({ id, sort, unit }) =>
      sort === 'object' && unit === 112 && hazards.some(({ inspection }) => inspection === id),
  )!
  Object.assign(visit, { user: inspector, name: '月中检查', finished: stamp(before) })
  await phone.signIn('district leader', 4)
  await phone.tap('工作通报')
  await phone.sees('合计')
  await phone.tap(`${year}`)
  await phone.choose('月')
  await phone.tap('上一期')
  // Year and month with two digits, such as 2025.03 for March.
  const shown = `${before.getFullYear()}.${String(before.getMonth() + 1).padStart(2, '0')}`
  await phone.sees(shown)
  await phone.settles()
  // The year is asked for without a month, then the current month, then the one before. In January
  // the last two are 1 and 12.
  expect(district.sent('/workReport/statistics').map(({ query }) => query.month)).toEqual([
    undefined,
    `${month}`,
    `${before.getMonth() + 1}`,
  ])
  // Its plans are nothing to look at; those of a section are.
  await expect(page.getByRole('button', { name: /^桥头社区 计划检查/ })).toHaveCount(0)
  await expect(page.getByRole('button', { name: /^监管一科 计划检查/ })).toBeVisible()

  const figure = page.getByRole('button', { name: /^河湾社区 隐患总数/ })
  // Read from the screen and not worked out from the world: what is tested is that the figure and
  // the list behind it agree before and after the deletion.
  const count = Number(await figure.innerText())
  await figure.tap()
  await expect(rows(phone)).toHaveCount(count)
  await rows(phone).filter({ hasText: '月中检查' }).first().tap()
  await phone.tap('删除')
  await phone.choose('确定')
  await expect(rows(phone)).toHaveCount(count - 1)
  await phone.back()
  await phone.sees(shown)
  // One less than before, in the same period. The figure must have been loaded again, while the
  // choice of the month was kept.
  await expect(figure).toHaveText(`${count - 1}`)
})

test('deleted publicity leaves the work report, and the inspection seen before it stays', async ({
  phone,
  district,
}) => {
  const { world } = district
  const visit = world.inspections.find(({ sort, finished }) => sort === 'object' && finished)!
  const activity = activities(world).find(({ time }) => time)!
  // The record is given to the user who signs in, as the test goes on to delete it.
  activity.user = world.person('grid worker').id
  const records = [
    { StructureID: 14, ptId: visit.id, ptInfoId: 0, title: '门店巡查' },
    { StructureID: 11, ptId: activity.id, title: '消防宣传' },
  ]
  // This answer is fixed and would go on listing both records after the deletion. The row can
  // therefore disappear only if the app takes it out itself.
  district.reply('/workReport/statisticsList', { code: 200, rows: records, total: 2 })
  await phone.signIn('grid worker')
  await phone.open('/gztb-list')
  await phone.tap('门店巡查')
  await phone.back()
  await phone.tap('消防宣传')
  await phone.tap('删除')
  await phone.choose('确定')
  // The exact rows: the publicity is gone, and the inspection that was opened before it has not
  // been taken out in its place.
  await expect(rows(phone)).toHaveText(['门店巡查'])
})

test('the district bureau goes down from all plans to one record, in one period', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const year = new Date().getFullYear() - 1
  const { id } = district.world.person('district leader')
  // The queries sent to one path of the plans, oldest first, so that slice and at pick the latest.
  const sent = (path: string) => district.sent(`/monitoringPlan/${path}`).map(({ query }) => query)

  const asked = { userId: `${id}`, year: `${year}` }

  await phone.signIn('district leader')
  await phone.tap('监督检查计划')
  await phone.tap('上一期')
  await phone.sees('柳岸街道')
  // Each bar of the three kinds has its figure beside it.
  const chart = page.getByRole('figure', { name: '监督检查计划统计表' })
  // Three kinds for each row make 15 figures for five rows, each of a form like (3/8).
  await expect(chart.locator('svg text', { hasText: /^\(\d+\/\d+\)$/ })).toHaveCount(15)
  // The name of a row belongs to it as its bars do.
  await page.locator('svg text', { hasText: '柳岸街道' }).tap()
  await phone.sees('柳岸街道监督检查计划')
  await phone.sees('桥头社区')
  await page.getByRole('button', { name: /^桥头社区/ }).press('Enter')
  await phone.sees('桥头社区监督检查计划')
  await phone.settles()
  // The last two requests: the whole district without a unit, then the street. Both carry the year
  // chosen above, so the period went down with the user.
  expect(sent('planStatistics1').slice(-2)).toEqual([asked, { ...asked, dwId: '11' }])
  const own = { ...asked, dwId: '111' }
  expect(sent('planFinishStatus1').at(-1)).toEqual(own)
  // Further pages may be fetched as the list grows, so first pages alone tell how often a list was
  // begun.
  const firstPages = () => sent('planList').filter(({ page }) => page === '1')
  expect(firstPages()).toEqual([{ ...own, type: '1', page: '1', pageSize: '10' }])

  const list = page.getByRole('tabpanel', { name: '一般检查计划' }).locator('li button')
  await phone.tap('一般检查计划')
  await phone.tap(`${year}`)
  await phone.choose('月')
  await phone.settles()
  // The year stays the one chosen before; switching to months adds the number of the current month
  // to it.
  const month = { ...own, month: `${new Date().getMonth() + 1}` }
  expect(sent('planFinishStatus1').at(-1)).toEqual(month)
  expect(firstPages().at(-1)).toEqual({ ...month, type: '2', page: '1', pageSize: '10' })

  // Looking at a record, and at all of a kind, leaves the lists as they are.
  const [pages, counts] = [firstPages().length, sent('planFinishStatus1').length]
  const first = await list.first().innerText()
  await list.first().tap()
  await phone.back()
  // The text was read with innerText, which keeps line breaks, so the comparison has to read it in
  // the same way.
  await expect(list.first()).toHaveText(first, { useInnerText: true })
  await page.getByRole('button', { name: /^随机抽查 计划/ }).press('Enter')
  await expect(page).toHaveURL(/jdjc_list$/)
  await phone.settles()
  expect(firstPages().at(-1)).toMatchObject({ ...month, type: '3' })
  await phone.back()
  await expect(list.first()).toHaveText(first, { useInnerText: true })
  // The one added is the list of kind 3, opened from the figure. Neither coming back from the
  // record nor from that list began one anew.
  expect(firstPages()).toHaveLength(pages + 1)
  expect(sent('planFinishStatus1')).toHaveLength(counts)

  // The period goes back up with the user.
  await phone.back()
  await phone.sees('柳岸街道监督检查计划')
  await phone.settles()
  // The street was first loaded for a whole year. Back on it, the request has to carry the month
  // that was chosen further down.
  expect(sent('planStatistics1').at(-1)).toEqual({ ...month, dwId: '11' })
})

test('figures of plans that were refused or come late stand in no other period', async ({
  phone,
  district,
}) => {
  const year = new Date().getFullYear()
  const path = '/monitoringPlan/planFinishStatus2'
  // The year serves as the total, so a figure on the screen tells which period it was asked for:
  // (1/2023) belongs to 2023.
  const counts = (total: number) => ({ code: 200, rows: { total, num: 1 } })
  await phone.signIn('street worker')
  await phone.tap('监督检查计划')
  await phone.sees('桥头社区')

  let answerOld = () => {}
  // The function given to a Promise runs at once, so answerOld can already release the waiting
  // answer when it is called below.
  const old = new Promise<void>((resolve) => (answerOld = resolve))
  district.reply(path, async ({ query }: { query: Record<string, string> }) => {
    // Holds back the answer for last year alone. The second tap asks for the year before that,
    // which is answered first.
    if (query.year === `${year - 1}`) await old
    return counts(Number(query.year))
  })
  await phone.tap('上一期')
  await phone.tap('上一期')
  await phone.sees(`(1/${year - 2})`)
  // Now last year's answer arrives, when its period has already been left. The figure on the
  // screen must stay that of the later request.
  answerOld()
  await phone.settles()
  await phone.sees(`(1/${year - 2})`)

  district.reply(path, { code: 500, msg: '统计繁忙' }, 1)
  await phone.tap('上一期')
  await phone.notice('统计繁忙')
  // The old figure must not stay under the new period after a refusal; a button to try again takes
  // its place.
  await phone.doesNotSee(`(1/${year - 2})`)
  await phone.tap('加载失败，点击重试')
  // The refusal was for one request, so the retry gets its answer from the reply set before, for
  // the third year back.
  await phone.sees(`(1/${year - 3})`)
})

test('whoever reads the plans of a community changes the period after a short scroll up', async ({
  phone,
  district,
}) => {
  const year = new Date().getFullYear()
  // Ten entries with a total of 10 fill one page that is long enough to scroll, with nothing
  // further to load.
  const list = Array.from({ length: 10 }, (_, place) => ({ unitsName: `荷塘早餐店${place}` }))
  district.reply('/monitoringPlan/planList', { code: 200, rows: { list, total: 10 } })
  const launch = { tongji_2_id: 111, tongji_2_name: '桥头社区', time: { timeType: 1, years: year } }
  await phone.signIn('street worker')
  await phone.open('/tongji_3', { launch })
  await phone.sees('荷塘早餐店9')
  const before = phone.page.getByRole('button', { name: '上一期' })
  // No finger goes down and up again before the page has drawn either.
  const scroll = (by: number) =>
    phone.page.locator('main').evaluate((page, by) => {
      page.scrollBy(0, by)
      return new Promise<unknown>(requestAnimationFrame)
    }, by)
  await scroll(20)
  await phone.sees('当期累计')
  // Together with the first 20 this makes 420 less 20, that is 400 from the top, far enough for
  // the period to leave the screen.
  await scroll(380)
  await expect(before).toBeHidden()
  // Back by 40 to 360, still far from the top: the button has to be wholly in view because of the
  // direction, not because the beginning was reached.
  await scroll(-40)
  await expect(before).toBeInViewport({ ratio: 1 })
  await before.tap()
  await phone.settles()
  // The button has to work from there as well: the latest request for the list asks for the year
  // before.
  expect(district.sent('/monitoringPlan/planList').at(-1)!.query).toMatchObject({
    year: `${year - 1}`,
  })

  // With large letters it would hide what is read: there the tabs alone stay.
  await phone.setTextSize(2)
  // The same movement as before, a long way down and 40 up, now with large letters: the period
  // stays away and the tabs remain.
  await scroll(1500)
  await scroll(-40)
  await expect(before).not.toBeInViewport()
  await expect(phone.page.getByRole('tab', { name: '一般检查计划' })).toBeInViewport()
})
