// Pictures of the cameras: in figures, in lists, live.
import type { Picture } from '../gallery'

/**
 * Both pictures of /spjk_list use this unit, once as a list and once with a camera open.
 */
const unit = { dw_id: 131, dw_mc: '石门社区', lev: 2 }

export default [
  { path: '/spjk_tongji_1', as: 'Sunmere worker' },
  { path: '/spjk_list', as: 'Sunmere worker', saved: { spjk_params: unit } },
  {
    path: '/spjk_list',
    title: 'live',
    as: 'Sunmere worker',
    saved: { spjk_params: unit },
    async after(phone) {
      await phone.page.locator('.pair button').first().tap()
      // A fixed pause of three seconds for the live image, as no text or element tells here that
      // it has come.
      await phone.page.waitForTimeout(3000)
    },
  },
  { path: '/spjk_tongji_dk', as: 'district leader' },
  { path: '/spjk_list_dk', as: 'district leader', saved: { spjk_dkname: '全部' } },
] satisfies Picture[]
