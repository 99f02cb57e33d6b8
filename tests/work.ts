// The day begins with its work: what tests do with the list that opens by itself.
import type { Phone } from './phone'

/** Opens an item that is still to be done, as whoever is signed in. */
export async function openWork(phone: Phone, work: string | RegExp, place = 0) {
  const { page } = phone
  await phone.open('/yszcgl', { saved: { qdDateObj: {} } })
  await phone.open('/index')
  await phone.readsWork()
  const items = page.getByRole('listitem').filter({ hasText: work })
  const open = items.filter({ hasNot: page.getByLabel('已完成') })
  await open.nth(place).getByRole('button').tap()
}
