// Pictures of publicity records and information reports.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

/** Opens the first row of the list that has these words. */
async function openRow(phone: Phone, words: RegExp) {
  await phone.open('/xcbs_list')
  // Several rows may have the words; the first is taken. The pattern with the s flag lets the dot
  // run over line breaks, so the kind and the person may stand on different lines of the row.
  await phone.page.getByRole('button', { name: words }).first().tap()
  await phone.settles()
}

export default [
  {
    path: '/xcbs_index',
    async after(phone) {
      await phone.tap('安全培训')
      await phone.tap('现场安全宣传')
    },
  },
  { path: '/xcbs_add', launch: { xcbslistid: '1052' } },
  { path: '/xcbs_list' },
  { path: '/xcbs_detail', after: (phone) => openRow(phone, /安排部署.*李明/s) },
  {
    path: '/xcbs_edit',
    async after(phone) {
      // Editing starts from the opened record, which tells the form what to load.
      await openRow(phone, /安排部署.*李明/s)
      await phone.tap('编辑')
      await phone.settles()
    },
  },
  { path: '/infobaosong', launch: { choosestyle: { id: 1060, mc: '信息报送' } } },
  { path: '/infodetail', after: (phone) => openRow(phone, /信息报送/) },
] satisfies Picture[]
