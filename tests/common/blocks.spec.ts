// Blocks that many screens are made of, each on a screen of tests/fields.
import { test } from '../fields/fixtures'
import { expect } from '../fixtures'

test.beforeEach(({ phone }) => phone.signIn('grid worker'))

test('a table below a chart moves with its page; its head and its names stay in view', async ({
  phone,
}) => {
  const { page } = phone
  await phone.open('/table')
  // The first swipe carries the page past the chart, the second pushes the table's columns to the
  // left. Both are needed: one tests the head that stays, the other the names.
  await phone.swipe({ x: 200, y: 700 }, { x: 200, y: 100 })
  await phone.swipe({ x: 340, y: 500 }, { x: 40, y: 500 })
  const name = page.getByRole('rowheader', { name: '柳岸街道10' })
  const figure = page.getByRole('button', { name: '柳岸街道10 九小门店 65' })
  // The copy of the head that stays while the table moves on.
  const head = page.getByText('九小门店', { exact: true }).last()
  for (const part of [name, figure, head]) await expect(part).toBeInViewport({ ratio: 1 })
  // The table still glides when the finger has left it.
  await expect(async () => {
    // Both boxes are measured again in each try, as the two move together. With 0 digits,
    // toBeCloseTo accepts centres less than half a pixel apart.
    const [above, below] = [(await head.boundingBox())!, (await figure.boundingBox())!]
    expect(above.x + above.width / 2).toBeCloseTo(below.x + below.width / 2, 0)
  }).toPass()
})

test('a swipe that begins on a chart moves the page', async ({ phone }) => {
  const { page } = phone
  await phone.open('/table')
  // Measured from the figure's own box, so the finger lands on the chart wherever the layout puts
  // it. Of the 150 pixels it travels, more than 80 must reach the page.
  const { x, y } = (await page.getByRole('figure').boundingBox())!
  await phone.swipe({ x: x + 150, y: y + 200 }, { x: x + 150, y: y + 50 })
  await expect
    .poll(() => page.locator('main').evaluate((main) => main.scrollTop))
    .toBeGreaterThan(80)
})

test('what cannot be drawn costs a row, offers another try, or closes its sheet', async ({
  phone,
}) => {
  const { page } = phone
  // This test provokes these errors itself, so the pattern is in place before the screen opens.
  phone.expectedErrors.push(/reading '(trim|at)'/)
  await phone.open('/odd')
  await phone.sees('单位')
  await phone.tap('加载失败，点击重试')
  await phone.sees('共3个')
  await phone.doesNotSee('重试')
  // The broken record keeps its place between its neighbours and still counts among the three.
  await expect(page.getByRole('listitem')).toHaveText(['柳岸街道', '这条记录无法显示', '桥头社区'])

  await phone.tap('选择单位')
  await phone.tap('云栖街道')
  await phone.notice('显示失败，请重试')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '选择单位' })).toBeFocused()
})

/** Small shops, as the list of their archives shows them. */
const shops = (count: number) =>
  Array.from({ length: count }, (_, place) => {
    // Ids start at 1 and match the number in the name, so 老地方30店 is the record with id 30. With
    // xcNum 0 the shops start out as not yet patrolled.
    const id = place + 1
    return { id, dwMc: `老地方${id}店`, type: 3, address: `桥头路${id}号`, xcNum: 0 }
  })

test('a list takes over what became of an opened row: changed, patrolled, deleted', async ({
  phone,
  district,
}) => {
  const { page } = phone
  const path = '/archives/jxmd/list'
  district.reply(path, { code: 0, rows: { list: shops(40), total: 40 } })
  const row = (name: string) => page.getByRole('listitem').filter({ hasText: name })
  /** What the screen of a record leaves for its list. */
  const leave = (store: 'localStorage' | 'sessionStorage', key: string, value: string) =>
    page.evaluate(([store, key, value]) => window[store].setItem(key, value), [
      store,
      key,
      value,
    ] as const)

  await phone.open('/objects')
  await row('老地方30店').scrollIntoViewIfNeeded()
  await phone.tap(/老地方30店/)
  await expect(page).toHaveURL(/jxmd_see/)
  // Written while the record's screen is still open, because the list looks for it on the way
  // back. The id picks the row; the new name then has to appear where the old one stood.
  await leave('localStorage', 'list_update', JSON.stringify({ id: 30, dwMc: '新店名', type: 4 }))
  await phone.back()
  await expect(row('新店名')).toBeInViewport()
  await expect(row('老地方30店')).toHaveCount(0)

  // Given up, a patrol leaves the row as it was; one that was ended is counted.
  const start = row('老地方31店').getByRole('button', { name: '开始巡查' })
  await start.tap()
  await expect(page).toHaveURL(/feiguding/)
  await phone.back()
  await expect(start).toHaveClass(/never/)
  await expect(row('老地方31店')).toContainText('还没有巡查过')
  await start.tap()
  await expect(page).toHaveURL(/feiguding/)
  await phone.open('/signature_list')
  // Two steps back pass over the signatures and the patrol and land on the list. Having been at
  // the signatures is what sets this patrol apart from the one given up above.
  await page.evaluate(() => history.go(-2))
  await expect(start).not.toHaveClass(/never/)

  await phone.tap(/老地方31店/)
  await expect(page).toHaveURL(/jxmd_see/)
  // The value is not the row's id, 31, so the list itself has to know which row had been opened.
  await leave('sessionStorage', 'jzw_see', '2')
  await phone.back()
  await expect(row('老地方31店')).toHaveCount(0)
  await expect(row('老地方32店')).toBeInViewport()
  // One request for the whole test: the changed, the patrolled and the deleted row were all
  // brought up to date without asking again.
  expect(district.sent(path)).toHaveLength(1)
})

test('each tab keeps its place, also behind one whose content is short', async ({ phone }) => {
  const { page } = phone
  await phone.open('/plans')
  const row = page.getByRole('button', { name: '柳岸商业城3号楼42' })
  // A hidden row has no box and yields undefined, so polling goes on until the tab is back with
  // the row at its former height.
  const place = async () => (await row.boundingBox())?.y
  await page.getByRole('button', { name: '桥头社区农贸市场20' }).scrollIntoViewIfNeeded()
  await row.scrollIntoViewIfNeeded()
  const left = await place()
  await phone.tap(/^一般检查计划/)
  await expect(
    page.getByRole('button', { name: '老地方面馆1', exact: false }).first(),
  ).toBeInViewport()
  await phone.tap(/^重点检查计划/)
  await expect.poll(place).toBe(left)
  // This tab is too short to scroll as far down; a scroll position shared between tabs would be
  // cut off here and lost for the plans.
  await phone.tap('附件')
  await phone.sees('重点单位名单.pdf')
  await phone.tap(/^重点检查计划/)
  await expect.poll(place).toBe(left)
})

test('an attachment is downloaded under its name; what a phone cannot show is said', async ({
  phone,
}) => {
  const { page } = phone
  const files = '**/files/*'
  await page.route(files, (route) => route.fulfill({ body: '通知' }))
  await phone.open('/plans')
  await phone.tap('附件')
  const names: string[] = []
  page.on('download', (file) => names.push(file.suggestedFilename()))
  // The wait begins before the tap, as a download that starts at once would otherwise be missed.
  const download = page.waitForEvent('download')
  await phone.tap('关于开展夏季消防安全专项检查的通知.docx')
  expect((await download).suggestedFilename()).toBe('关于开展夏季消防安全专项检查的通知.docx')
  // A bare % followed by 完 is no valid escape, and decodeURIComponent would throw on such a name.
  await phone.tap('整改100%完成.docx')
  await expect.poll(() => names).toContain('整改100%完成.docx')
  await phone.tap('现场照片.zip')
  await phone.notice('手机打不开这种文件（zip）')
  // The first handler goes before the second comes, so from here on requests for files fail.
  await page.unroute(files)
  await page.route(files, (route) => route.abort())
  await phone.tap('重点单位名单.pdf')
  await phone.notice('下载失败，请重试')
})

test('a search takes dates in their order, and its text', async ({ phone }) => {
  const { page } = phone
  const year = new Date().getFullYear()
  await phone.open('/plans')
  await phone.tap(/^截止日期/)
  await phone.tap(String(year - 1))
  await phone.tap('确认')
  // In 2026, an end in 2025 is refused because the start still lies later. Once the start is moved
  // to 2025 the order holds, and the search goes out with 2025-01-01 and an end in 2026.
  await phone.notice('截止日期必须大于起始日期')
  await phone.tap(/^起始日期/)
  await phone.tap(String(year - 1))
  await phone.tap('确认')
  await phone.type('请输入业务类别/参与人员/内容详情等', '消防')
  await page.keyboard.press('Enter')
  await phone.notice(new RegExp(`^${year - 1}-01-01 ${year}-.* 消防$`))
})

test('a month shows what its days are marked with, and leads on', async ({ phone }) => {
  await phone.open('/plans')
  await phone.tap('未检查日期')
  await phone.tap('3日 未检查')
  await phone.notice('3')
})
