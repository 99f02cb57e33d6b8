// Pictures of publicity records and information reports.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

async function openFirst(phone: Phone) {
  await phone.page.locator('main li button').first().tap()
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
  { path: '/xcbs_detail', after: (phone) => phone.open('/xcbs_list').then(() => openFirst(phone)) },
  {
    path: '/xcbs_edit',
    async after(phone) {
      await phone.open('/xcbs_list')
      await phone.page.getByRole('button', { name: /李明/ }).first().tap()
      await phone.tap('编辑')
      await phone.settles()
    },
  },
  {
    path: '/xcbs_list',
    title: 'information report',
    async after(phone) {
      await phone.page
        .getByRole('button', { name: /信息报送/ })
        .first()
        .tap()
      await phone.settles()
    },
  },
  { path: '/infobaosong', launch: { choosestyle: { id: 1060, mc: '信息报送' } } },
] satisfies Picture[]
