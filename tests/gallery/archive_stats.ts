// Pictures of the archives in figures, in lists and on the map.
import type { Picture } from '../gallery'

const shops = { xqda_params: { path: '/jxmd_tj_tu', cx_type: 'jxmd', cs_cx: { dwId: 111 } } }

export default [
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
