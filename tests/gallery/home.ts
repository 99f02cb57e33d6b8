// Pictures of the home screen.
import type { Picture } from '../gallery'

/** The home screen without the work of the day, which opens above it once a day. */
const home = (title: string, as: string): Picture => ({
  path: '/index',
  title,
  as,
  after: async (phone) => {
    // isVisible answers at once and does not wait. Without settling first, a window that opens a
    // moment later would be missed and would cover the picture. Where no window opens, nothing is
    // tapped.
    await phone.settles()
    const close = phone.page.getByRole('button', { name: '关闭' })
    if (await close.isVisible()) await close.tap()
  },
})

export default [
  home('district leader', 'district leader'),
  home('department inspector', 'department inspector'),
  home('special street', 'special-street worker'),
  home('gas station', 'gas-station keeper'),
  home('Tollan', 'Tollan worker'),
  home('Dravik', 'Dravik equipment keeper'),
  {
    path: '/index',
    title: 'work of the day',
    as: 'community leader',
    async after(phone) {
      // The record of the day is emptied while another screen is open, so that the home screen
      // finds it empty when it opens next.
      await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
      await phone.open('/index')
      await phone.sees('今日需完成')
    },
  },
  {
    path: '/index',
    title: 'a news item over it',
    async after(phone) {
      // Only buttons that hold a time element count as news; the count starts at 0, so this is the
      // second.
      await phone.page.locator('main button:has(time)').nth(1).tap()
      await phone.page.getByRole('heading').first().waitFor()
    },
  },
  {
    path: '/index_details',
    async after(phone) {
      // Runs inside the page, where the user's id is stored and the relative address leads to the
      // app's own server. Only the rows come back.
      const list = await phone.page.evaluate(async () => {
        const query = `pageSize=1&pageRows=9&status=1&userid=${localStorage.userId}`
        const reply = await fetch(`PellorApp/news/newsList?${query}`)
        return (await reply.json()).rows
      })
      // The fifth row is given twice, as itself and as index 4 of the list, and the two must
      // agree. The list therefore needs at least five rows; up to nine are asked for.
      const saved = { index_details_query: list[4], index_details_qhObj: { list, index: 4 } }
      await phone.open('/yszcgl', { saved })
      await phone.open('/index_details')
      await phone.sees(/\d\d:\d\d/)
    },
  },
] satisfies Picture[]
