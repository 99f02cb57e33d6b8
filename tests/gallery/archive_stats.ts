// Pictures of the archives in figures, in lists and on the map.
import type { Picture } from '../gallery'

const district = { as: 'district leader', saved: { Title: '云栖区' } }
const street = { as: 'street worker', saved: { Title: '柳岸街道' } }
const shops = { xqda_params: { path: '/jxmd_tj_tu', cx_type: 'jxmd', cs_cx: { dwId: 111 } } }

export default [
  {
    path: '/mode_list_obj',
    saved: { xqda_params: { nameOrAddress: '中山路', page: 1, pageSize: 50 } },
  },
  { path: '/jzw_tj_tu_1', ...district },
  { path: '/jzw_tj_tu_1', title: 'below', ...district, after: (phone) => phone.tap('柳岸街道') },
  { path: '/jxmd_tj_tu_1', ...street },
  { path: '/tj_tu_4_1', ...street },
  { path: '/qiye_ti_tu_1', ...district },
  {
    path: '/qiye_ti_tu_2',
    ...district,
    saved: { Title: '柳岸街道', qy_sfbm: 2 },
    launch: { xqda_qydwId: 11 },
  },
  { path: '/qiye_ti_tu_3', ...district },
  { path: '/jxmd_tj_tu', ...district },
  { path: '/tj_tu_4', ...district },
  {
    path: '/mode_list_jzw',
    saved: { xqda_params: { title: '樱花社区', cs_cx: { dwCommunityId: 1111 } } },
  },
  { path: '/mode_map', saved: { ...shops, Title: '桥头社区' } },
  {
    path: '/mode_map',
    title: 'types',
    saved: { ...shops, Title: '桥头社区' },
    async after(phone) {
      await phone.tap('类型')
      await phone.tap('小餐饮场所')
    },
  },
  {
    path: '/mode_map',
    title: 'card',
    saved: {
      xqda_params: { path: '/file_query1', cx_type: 'jzw', cs_cx: { name: '桥头商务楼' } },
      Title: '桥头社区',
    },
    async after(phone) {
      await phone.settles()
      await phone.page
        .getByRole('button', { name: /桥头商务楼/ })
        .first()
        .tap()
    },
  },
] satisfies Picture[]
