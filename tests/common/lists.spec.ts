// Long lists, as the news of the home screen show them.
import type { Sent } from '../../district/server'
import { expect, test } from '../fixtures'
import type { Phone } from '../phone'

/** The row in the middle of the screen, and where it stands. */
const rowInView = ({ page }: Phone) =>
  page.evaluate(() => {
    // The point is given in pixels of the view. Where no row lies there, the result is empty
    // instead of a text, and callers have to rule that out before they compare.
    const row = document.elementFromPoint(180, 400)?.closest('li')
    // The text and the rounded top go into one string, so two equal results mean the same row at
    // the same height, to the pixel.
    return row && `${row.innerText} ${Math.round(row.getBoundingClientRect().top)}`
  })

/** Scrolls down as a user does, past a few hundred rows. */
const scroll = ({ page }: Phone) =>
  page.locator('main').evaluate(async (content) => {
    // Thirty steps of 600 pixels make up to 18000. The frame after each step gives the page a
    // chance to draw or load more; at the end of the list further steps change nothing.
    for (let screens = 0; screens < 30; screens++) {
      content.scrollTop += 600
      await new Promise(requestAnimationFrame)
    }
  })

test('coming back to a long list shows the rows that were left', async ({ phone, district }) => {
  const { announcements, newId } = district.world
  const [pattern] = announcements
  for (let number = 1; number <= 300; number++) {
    // The remainder gives none to three repeats: number 8 has none, number 7 has three. Rows may
    // thus differ in height, and a place worked out from one height for all would be missed.
    const title = `第${number}号通知${'：请各单位认真落实'.repeat(number % 4)}`
    announcements.push({ ...pattern!, id: newId(), title, pinned: false, photos: [] })
  }
  await phone.signIn('grid worker')
  await scroll(phone)
  const row = await rowInView(phone)
  // Makes sure that a row was found. Otherwise nothing before and nothing after would be equal,
  // and the last line would pass.
  expect(row).toContain('号通知')
  await phone.open('/terms')
  await phone.sees('隐私政策')
  await phone.back()
  await expect.poll(() => rowInView(phone)).toBe(row)
})

test('a list that is built anew finds its place, also on a later page', async ({
  phone,
  district,
}) => {
  district.reply('/JurisdictionArchives/selectArchivesByExample', ({ query }: Sent) => {
    // Pages count from 1: page 1 holds the ids 0 to 49, page 4 those from 150 to 199, where a
    // total of 200 ends the list.
    const before = 50 * (Number(query.page) - 1)
    const rows = Array.from({ length: 50 }, (_, at) => {
      return { id: before + at, oneType: 2, name: `第${before + at}号楼` }
    })
    return { code: 0, rows, total: 200 }
  })
  await phone.signIn('grid worker')
  await phone.open('/mode_list_obj')
  await phone.sees('第49号楼')
  // `第19` fits the rows 190 to 199, which only come with page 4, but also row 19. As long as no
  // row lies at the point the loop goes on scrolling too.
  while (!(await rowInView(phone))?.includes('第19')) await scroll(phone)
  const row = await rowInView(phone)
  await phone.open('/terms')
  await phone.sees('隐私政策')
  await phone.back()
  await expect.poll(() => rowInView(phone)).toBe(row)
})

test('of thousands of rows those around the view are drawn; every place holds still and is found again', async ({
  phone,
  district,
}) => {
  const list = Array.from({ length: 5000 }, (_, id) => {
    const title = '消防通道堵塞，要求立即清理。'.repeat(id % 5)
    return { id, title: `第${id}条${title}`, userName: '李明' }
  })
  const rows = { list, total: list.length }
  district.reply('/SearchScreen/selectSearchScreenByUnitsId', { code: 0, rows })
  await phone.signIn('grid worker')
  await phone.open('/community_list')
  await phone.sees('第9条')
  const { page } = phone
  const items = page.locator('main').getByRole('listitem')
  // All 5000 rows came in one answer, so a small count means that most were left undrawn.
  // `count()` does not wait, which is why a row has to be seen first.
  expect(await items.count()).toBeLessThan(100)

  // A jump to where nothing has been measured yet, and from there upwards.
  const steps = await page.locator('main').evaluate(async (content) => {
    const frames = async (count: number) => {
      while (count--) await new Promise(requestAnimationFrame)
    }
    const inView = () => document.elementFromPoint(180, 400)!.closest('li')!
    content.scrollTop = content.scrollHeight / 2
    await frames(4)
    const steps = []
    for (let step = 0; step < 60; step++) {
      // The same element is measured before and after the step. Scrolling up by 100 must move it
      // down by 100; if rows above turn out taller or shorter than assumed and this is not made up
      // for, the difference shows here.
      const row = inView()
      const before = row.getBoundingClientRect().top
      content.scrollTop -= 100
      await frames(2)
      steps.push(Math.round(row.getBoundingClientRect().top - before))
    }
    return steps
  })
  // The set folds 60 equal steps into one value, so a single step of 99 or 130 is enough to fail.
  expect(new Set(steps)).toEqual(new Set([100]))

  const row = await rowInView(phone)
  // Four digits mean a row from 1000 on. The jump to the middle of the list really led there, and
  // the walk upwards did not end near the top.
  expect(row).toMatch(/第\d{4}条/)
  await page.touchscreen.tap(180, 400)
  await expect(page).toHaveURL(/hard_detail_ordinary/)
  await phone.back()
  await expect.poll(() => rowInView(phone)).toBe(row)
})

test('a list that was built anew is found where it was left', async ({ phone, district }) => {
  const rows = Array.from({ length: 900 }, (_, dwId) => {
    // The remainder gives none to five numbers, joined by commas: id 8 has two, id 6 an empty
    // string. Rows may so differ in height here as well.
    const numbers = ['55501', '55502', '55503', '55504', '55505'].slice(0, dwId % 6)
    return { dwId, dwName: `第${dwId}社区`, number: 3, dutyTel: numbers.join(',') }
  })
  district.reply('/addressBook/selectCommunication', { code: 200, rows })
  const { page } = phone
  await phone.signIn('grid worker')
  await phone.open('/address')
  await phone.sees('第3社区')
  await scroll(phone)
  const row = await rowInView(phone)
  expect(row).toMatch(/第\d{3}社区/)
  // `rowInView` puts the height behind the whole text of the row, so the first line is free of it
  // and serves as the name of the button.
  await page.getByRole('button', { name: row!.split('\n')[0] }).tap()
  await expect(page).toHaveURL(/street/)
  await phone.back()
  await expect.poll(() => rowInView(phone)).toBe(row)
})

test('whatever a backend sends in place of a list is an empty one', async ({ phone, district }) => {
  await phone.signIn('grid worker')
  // An empty string, an object that is no array, and an array whose only entry is null. The total
  // of 3 below contradicts them, so the screen has to go by the list and not by the total.
  for (const none of ['', {}, [null]]) {
    district.reply('/addressBook/selectCommunication', { code: 200, rows: none })
    await phone.open('/address')
    await phone.sees('暂无数据')
    const rows = { list: none, list1: none, total: 3 }
    district.reply('/Information/selectInformation', { code: 200, rows })
    await phone.open('/message')
    await phone.sees('暂无消息')
  }
})

test('what was recorded beside a list makes it load anew once, and not behind the next row too', async ({
  phone,
  district,
}) => {
  const asked = () => district.sent('/SearchScreen/selectSearchScreenByUnitsId').length
  await phone.signIn('grid worker')
  await phone.open('/community_list')
  await phone.settles()
  await phone.open('/xcbs_add', { launch: { xcbslistid: '1052' } })
  await phone.pick('相机', 'shop.jpg')
  await phone.type(/描述内容/, '专项培训')
  await phone.tap('确认')
  await expect(phone.page).toHaveURL(/community_list$/)
  await phone.settles()
  // One request from the first opening, and one because something was recorded since. Opening a
  // row and coming back must leave the count at 2: the reason to load anew is used up.
  expect(asked()).toBe(2)
  await phone.page.locator('main li button').first().tap()
  await expect(phone.page).toHaveURL(/hard_detail/)
  await phone.back()
  await phone.settles()
  expect(asked()).toBe(2)
})

test('a busy phone, which hears of several scrolls at once, loads the next page all the same', async ({
  phone,
  district,
}) => {
  // An init script runs before the scripts of a page, so the page finds the changed observer when
  // it creates its own.
  await phone.page.addInitScript(() => {
    const Observer = IntersectionObserver
    window.IntersectionObserver = class extends Observer {
      constructor(hear: IntersectionObserverCallback, options?: IntersectionObserverInit) {
        // An entry that says "not in view" is put before the real ones. Code that reads only the
        // first change would never load page 2, and row 99, the last of 100, would not appear.
        const away = { isIntersecting: false } as IntersectionObserverEntry
        super((changes, observer) => hear([away, ...changes], observer), options)
      }
    }
  })
  district.reply('/JurisdictionArchives/selectArchivesByExample', ({ query }: Sent) => {
    const before = 50 * (Number(query.page) - 1)
    const rows = Array.from({ length: 50 }, (_, at) => {
      return { id: before + at, oneType: 2, name: `第${before + at}号楼` }
    })
    return { code: 0, rows, total: 100 }
  })
  await phone.signIn('grid worker')
  await phone.open('/mode_list_obj')
  await phone.sees('第49号楼')
  await scroll(phone)
  await phone.sees('第99号楼')
})
