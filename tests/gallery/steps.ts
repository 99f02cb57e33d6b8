// What the pictures of several subsystems have in common: ways to a screen that has something to show.
import type { Phone } from '../phone'

export const shopPatrol = {
  xcdx_map_xcdxObj: {
    id: 20005,
    b_type: 'jxmd',
    s_type: 3,
    s_type_mc: '小餐饮场所',
    mc: '老地方小面',
    address: '桥头路12号',
  },
}

/** Answers the first items of a check list, from left to right. */
export async function answerItems({ page }: Phone, words: string[]) {
  for (const [index, word] of words.entries())
    await page
      .getByRole('group', { name: new RegExp(`^${index + 1}、`) })
      .getByRole('button', { name: word, exact: true })
      .tap()
}

export async function showEnd(phone: Phone) {
  await phone.settles()
  await phone.page.locator('main').evaluate((main) => main.scrollTo(0, main.scrollHeight))
}

/** Opens the record of an archived object that the user inspected, by what its row says. */
export async function openRecord(phone: Phone, { text = '', mark = '' }) {
  const { page } = phone
  await phone.open('/community_list')
  const ofArchives = /\[(建筑物|九小门店|住改非|企业)\]/
  const rows = page
    .locator('main li button')
    .filter({ hasText: ofArchives })
    .filter({ hasText: text })
  await (mark ? rows.filter({ has: page.getByLabel(mark) }) : rows).first().tap()
  await phone.sees('巡查人-')
}
