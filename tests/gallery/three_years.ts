// Pictures of the three-year action.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

const ofDistrict = {
  as: 'district leader',
  saved: { quanxian: 0, snxd_qx: '区级' },
  launch: { snxdnumber: 0 },
}
const ofDepartment = { as: 'department inspector', saved: { quanxian: 6, fid: 21 } }
const ofStreet = { as: 'street worker', saved: { quanxian: 1, snxd_dwid: 11 } }

/** Opens the first task of the unit that is in this state, or what was done for it. */
const openTask =
  (state: string, records = false) =>
  async (phone: Phone) => {
    const { page } = phone
    await phone.open('/snxd_list')
    await page
      .locator('main li button')
      .filter({ hasText: `${state}[` })
      .first()
      .tap()
    if (records) await phone.tap('落实状态')
    await phone.settles()
    // Without a task there was nothing to open.
    await page.getByRole('alert').waitFor({ state: 'hidden' })
  }

async function search(phone: Phone) {
  await phone.open('/snxd_search')
  await phone.type('关键字', '演练')
  await phone.tap('确定')
  await phone.settles()
}

export default [
  { path: '/snxd_tongji', ...ofDistrict },
  { path: '/snxd_list', ...ofStreet },
  { path: '/snxd_sclist', ...ofStreet, launch: { sx: 2 } },
  { path: '/snxd_detail', ...ofStreet, after: openTask('未落实') },
  { path: '/snxd_detail', title: 'done', ...ofStreet, after: openTask('已落实') },
  { path: '/snxd_ls', ...ofDepartment, after: openTask('已落实', true) },
  { path: '/snxd_search', ...ofDistrict },
  { path: '/snxd_searchlist', ...ofDistrict, after: search },
] satisfies Picture[]
