// The news on the home screen: their pages, the pager over them, and what users wrote into them.
import type { District } from '../../district/server'
import { stamp } from '../../district/world/clock'
import { headline } from '../../district/world/news'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** Announcements 第1条, 第2条 … in place of all other news, the newest first. */
function announce({ world }: District, count: number, text = '<p>正文</p>') {
  // The home list mixes in patrols that found hazards, so these have to go for the announcements
  // to stand alone. Emptying the array in place keeps it the same object for whoever already holds
  // it.
  world.hazards.splice(0)
  // Ids and titles count from 1, while the minutes count down from 59: four items run from 第1条 at
  // 08:59 to 第4条 at 08:56. Up to 50 items the minutes keep two digits; the 51st would get 08:9:00.
  const news = Array.from({ length: count }, (_, place) => ({
    id: place + 1,
    title: `第${place + 1}条`,
    text,
    author: '区安委办',
    time: `2024-03-05 08:${59 - place}:00`,
    pinned: false,
    photos: ['/photos/hall-1.svg', '/photos/block-2.svg'],
  }))
  // Replaces the whole content in place, so a test may call this again in the middle of a session
  // and the next request finds the new list.
  world.announcements.splice(0, Infinity, ...news)
}

/** Pages that the feed asked for; the pager asks for single items. */
const pages = (district: District) =>
  district
    .sent('/news/newsList')
    .filter(({ query }) => query.status === '1')
    .map(({ query }) => `${query.pageSize}${query.queryName}`)

/**
 * The finger starts in the middle of the list and moves straight down by the given pixels; x stays
 * the same, so that it does not count as a turn of the pager.
 */
const pull = (phone: Phone, down: number) =>
  phone.swipe({ x: 180, y: 500 }, { x: 180, y: 500 + down })
/**
 * From right to left (330 to 40) brings the next item, from left to right (40 to 330) goes back.
 */
const turn = (phone: Phone, from: number, to: number) =>
  phone.swipe({ x: from, y: 500 }, { x: to, y: 500 })

test('pulling the list down loads it anew, a little pull does not', async ({ phone, district }) => {
  announce(district, 4)
  await phone.signIn('grid worker')
  await phone.sees('第1条')
  // Counted once the list is there, so that the requests of the sign-in are not taken for those of
  // a pull.
  const before = pages(district).length
  await pull(phone, 60)
  // A request that the little pull caused by mistake would come a moment later; without this wait
  // the count could be right too early.
  await phone.settles()
  expect(pages(district)).toHaveLength(before)
  await pull(phone, 200)
  // Exactly one more: a pull that asked twice would pass this number and fail here.
  await expect.poll(() => pages(district).length).toBe(before + 1)
  await phone.sees('第1条')
})

test('after a pull the news are as old as they are by then', async ({ phone }) => {
  const { clock } = phone.page
  // Has to come before the sign-in, so that the client starts with the clock that the test sets
  // forward later.
  await clock.install()
  await phone.signIn('grid worker')
  const ages = () => phone.page.locator('main time').allInnerTexts()
  const before = await ages()
  expect(before).toContain('2小时前')
  // Moves what the page takes for the present without firing its timers, so a new age can't come
  // from a timer that fell due. The item of 2 hours ago is then 2 + 5 = 7 hours old.
  await clock.setSystemTime(Date.now() + 5 * 3_600_000)
  await pull(phone, 200)
  await expect.poll(ages).toContain('7小时前')
})

test('swipes on from the tapped item; the way back leads out', async ({ phone, district }) => {
  announce(district, 4)
  const { page } = phone
  await phone.signIn('grid worker')
  const articles = page.getByRole('article')
  const title = (name: string) => page.getByRole('heading', { name })
  await phone.tap(/^第2条/)
  await expect(title('第2条')).toBeInViewport()
  // Two turns in a row show that the pager goes on past the neighbour of the tapped item: 2 to 3,
  // then 3 to 4. The item left behind has to be gone from the page, not merely out of view.
  for (const [gone, next] of [
    ['第2条', '第3条'],
    ['第3条', '第4条'],
  ] as const) {
    await turn(phone, 330, 40)
    await expect(title(gone)).toHaveCount(0)
    await expect(title(next)).toBeInViewport()
  }
  // From 第4条 a swipe back does not return to 第3条 but closes the pager, which the missing articles
  // prove.
  await turn(phone, 40, 330)
  await expect(articles).toHaveCount(0)

  await phone.tap(/^第1条/)
  await expect(title('第1条')).toBeInViewport()
  // One item is in view, yet two articles are in the page: the pager has a second one at hand
  // before the first swipe.
  await expect(articles).toHaveCount(2)
  // The back key leaves the pager in one step, just as the swipe back did.
  await phone.back()
  await expect(articles).toHaveCount(0)
  await phone.sees('第1条')
})

test('shows the formatting of an item, and runs nothing that it brings', async ({
  phone,
  district,
}) => {
  // What could run here has the same mark, a page title of "bad", so one look at the title at the
  // end covers script, handlers, frame and link alike. The bold text stands for the formatting
  // that has to survive.
  announce(
    district,
    1,
    `<p style="color: red"><b>加粗</b></p>
    <script>document.title = 'bad'</script>
    <img src="data:," onerror="document.title = 'bad'">
    <iframe srcdoc="<script>parent.document.title = 'bad'</script>"></iframe>
    <svg onload="document.title = 'bad'"></svg>
    <img src="data:," usemap="#all">
    <map name="all"><area href="/desktop" coords="0,0,999,999"></map>
    <a href="javascript:document.title = 'bad'">链接</a>`,
  )
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.tap(/^第1条/)
  await expect(page.locator('article b')).toHaveText('加粗')
  // The address of this link would run only when tapped. The tap also has to reach the link,
  // though the item brings an image map with a large area that leads elsewhere.
  await page.getByText('链接').tap()
  await phone.settles()
  // Some kinds of content are checked by their absence. The handler of the svg and the address of
  // the link are not in this list; the title below tells whether they ran.
  await expect(page.locator('article').locator('iframe, script, area, [onerror]')).toHaveCount(0)
  expect(await page.title()).not.toBe('bad')
})

test('what an item shows is no request to the backend', async ({ phone, district }) => {
  // Ends in an open parameter. The items below append 1 to 8, one number for each way to name a
  // picture, so a request that slips through tells by its userId which of them caused it.
  const cancel = '/SecurityKelmor/logoutUser?userId='
  announce(
    district,
    1,
    `<img alt="自己" src="${cancel}1"><img alt="别处" src="data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg'/>?">
    <img srcset="${cancel}2 1x"><video poster="${cancel}3" src="${cancel}4"></video>
    <table background="${cancel}5"><tr><td>表格</td></tr></table>
    <p style="color: red; background: url('${cancel}6')">红</p>
    <p style="background: u\\72l('${cancel}7')">底</p>
    <p style="background: var(--none, image-set('${cancel}8' 1x))">图</p>`,
  )
  // The pictures beside the text take the same path into the page, so they get the number 9.
  district.world.announcements[0]!.photos = ['/logoutUser?userId=9']
  await phone.signIn('grid worker')
  await phone.tap(/^第1条/)
  // The colour stands in the same style attribute as one of the addresses, so the attribute may
  // not simply be dropped as a whole.
  await expect(phone.page.getByText('红')).toHaveCSS('color', 'rgb(255, 0, 0)')
  // An address that holds its own data asks nobody, so it keeps its question mark and what comes
  // before it.
  await expect(phone.page.getByAltText('别处')).toHaveAttribute('src', /\?$/)
  // Brings the last paragraph into view, in case a picture is asked for only when it can be seen.
  await phone.page.getByText('图', { exact: true }).scrollIntoViewIfNeeded()
  // Without their queries all of these are one address, which a browser may ask for once.
  await expect.poll(() => district.sent('/logoutUser').length).toBeGreaterThan(0)
  await phone.settles()
  // Requests for the bare address may happen, as the poll above even demands; what counts is that
  // none carries a userId.
  expect(district.sent('/logoutUser').filter(({ query }) => query.userId)).toEqual([])
})

test('a page of ten rows has a next one; a failed page waits for a tap', async ({
  phone,
  district,
}) => {
  announce(district, 9)
  await phone.signIn('grid worker')
  await phone.sees('第9条')
  // Nine rows do not fill a page of ten, so the feed knows that it has reached the end and asks
  // for no second page.
  expect(pages(district)).toEqual(['1'])

  announce(district, 10)
  await phone.tap('主页')
  await phone.page.getByText('第10条').scrollIntoViewIfNeeded()
  // A full page can't tell whether more follows, so the tenth row calls for page 2. The first '1'
  // is from the sign-in, the second from the tap on 主页.
  await expect.poll(() => pages(district)).toEqual(['1', '1', '2'])
  await phone.settles()

  // Stays in force until undo is called, so that a repeated attempt would fail again and show up
  // in the count.
  const undo = district.reply('/news/newsList', { code: -1, msg: '系统维护中' })
  await phone.tap('主页')
  await phone.notice('系统维护中')
  await phone.sees('第10条')
  await phone.settles()
  // Three requests came before and one failed. A fifth would mean that the feed tries again by
  // itself.
  expect(pages(district)).toHaveLength(4)
  undo()
  await phone.tap('加载失败，点击重试')
  // After the tap two more requests go out, from 4 to 6.
  await expect.poll(() => pages(district)).toHaveLength(6)
})

test('a search takes the place of what is loading; an emptied field shows all news again', async ({
  phone,
  district,
}) => {
  announce(district, 9)
  await phone.signIn('grid worker')
  // Keeps the answer to the reload of the next line outstanding, so that the search begins while
  // the list is still loading.
  const answer = district.hold('/news/newsList')
  await phone.tap('主页')
  await phone.type('搜索', '第2')
  await phone.page.getByRole('button', { name: '搜索' }).tap()
  // The entries are the page number followed by the search words: '1第2' is page 1 for 第2.
  await expect.poll(() => pages(district)).toEqual(['1', '1', '1第2'])
  await expect(phone.page.getByText('正在加载...')).toBeInViewport()
  // Lets the waiting answers go. The one without search words comes for a list that nobody wants
  // any more, and must not bring 第1条 back.
  answer()
  await phone.sees('第2条')
  await phone.doesNotSee('第1条')
  await phone.tap('清空')
  await phone.sees('第1条')
  expect(pages(district)).toEqual(['1', '1', '1第2', '1'])
})

test('news that are half an hour old are loaded anew, without the last search', async ({
  phone,
  district,
}) => {
  announce(district, 3)
  // Around midnight the work list of the new day would come in between.
  await phone.page.clock.install({ time: new Date().setHours(12) })
  await phone.signIn('grid worker')
  await phone.type('搜索', '第2')
  await phone.page.keyboard.press('Enter')
  await phone.doesNotSee('第1条')
  // Leaving the home screen and coming back is the moment at which the age of the news is looked
  // at.
  const away = async () => {
    await phone.tap('消息')
    await phone.tap('主页')
  }
  await away()
  // Twenty minutes are too few, so the found item stays and nothing is asked for.
  await phone.page.clock.fastForward('20:00')
  await away()
  await phone.sees('第2条')
  expect(pages(district)).toEqual(['1', '1第2'])
  // 20 + 11 = 31 minutes since the news were loaded. The visits in between do not start the count
  // again, or these 11 minutes would not be enough.
  await phone.page.clock.fastForward('11:00')
  await away()
  await phone.sees('第1条')
  expect(pages(district)).toEqual(['1', '1第2', '1'])
})

test('the row tapped last goes when its record was deleted', async ({ phone, district }) => {
  announce(district, 3)
  await phone.signIn('grid worker')
  await phone.tap(/^第2条/)
  await phone.back()
  // The id of 第2条 is 2. The value stands for the record that another screen deleted; the home
  // screen reads it on return and takes the row out.
  await phone.open('/yszcgl', { launch: { xcpxleibie: 2 } })
  await phone.back()
  await phone.sees('第1条')
  await phone.doesNotSee('第2条')
  // The value is used up, so that it can't remove a row on a later visit.
  expect(await phone.launch('xcpxleibie')).toBeNull()
})

test('the pictures of announcements lie on the news server, those of patrols with the district', async ({
  phone,
  district,
}) => {
  const { world } = district
  // The youngest patrol is in the news.
  const finding = world.hazards.find(({ photos }) => photos.length)!
  // The finding needs a picture, and its patrol has to end right now to be the youngest one.
  world.inspections.find(({ id }) => id === finding.inspection)!.finished = stamp()
  await phone.signIn('grid worker')
  const picture = (title: string) =>
    phone.page.getByRole('button').filter({ hasText: title }).locator('img')
  await expect(picture(world.announcements[0]!.title)).toHaveAttribute(
    'src',
    `${district.url}${world.announcements[0]!.photos[0]}`,
  )
  await expect(picture(headline(finding.text)).first()).toHaveAttribute(
    'src',
    /\/SecurityKelmor\/photos\//,
  )
})

test('a gas station finds its own checks in place of the news', async ({ phone, district }) => {
  const { world } = district
  const station = world.person('gas-station keeper').unit
  const { id, inspection, text } = world.hazards.find(({ unit }) => unit === station)!
  await phone.signIn('gas-station keeper')
  // The text may stand in more than one button, so the last one is tapped.
  await phone.page.getByRole('button').filter({ hasText: text }).last().tap()
  await expect(phone.page).toHaveURL(
    `#/jyz_ryz_listdetail?id=${id}&ids=${inspection}&canEdit=false`,
  )
})
