// Pictures of the archives in figures, in lists and on the map.
import type { Picture } from '../gallery'

/**
 * Describes the archive pictures mostly through shared pieces that are spread into the entries:
 * who looks, which unit the title names, and which filter the screen finds in storage. Screens
 * that differ only in their path are made by mapping over the paths. Unit 11 goes with 柳岸街道 and
 * 111 with 桥头社区, so title and number have to be changed together.
 */
const district = { as: 'district leader', saved: { Title: '云栖区' } }
const street = { as: 'street worker', saved: { Title: '柳岸街道' } }
/** Figures of a street, and of a community. */
const level = (path: string, Title: string, unit: number) => ({
  path,
  as: 'district leader',
  saved: { Title, qy_sfbm: 2 },
  launch: { xqda_jzwdwId: unit, xqda_jxmddwId: unit, xqda_zgfwId: unit, xqda_qydwId: unit },
})
/** Objects of a community, and of one category in the street. */
const inUnit = { title: '桥头社区', cs_cx: { dwCommunityId: 111, communityId: 111, dwId: 111 } }
/**
 * For example, `ofType('商用', 2)` stores the filter `{ type: 2, dwId: 11 }` and the label 商用 beside
 * it.
 */
const ofType = (type: string, id: number) => ({
  saved: { Title: '柳岸街道', qy_sfbm: 2, xqda_params: { type, cs_cx: { type: id, dwId: 11 } } },
})
/**
 * Goes inside `saved`, next to a `Title`, and is not a piece of a picture by itself.
 */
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
  ...['/jzw_tj_tu_2', '/jxmd_tj_tu_2', '/tj_tu_4_2', '/qiye_ti_tu_2'].map((path) =>
    level(path, '柳岸街道', 11),
  ),
  ...['/jzw_tj_tu_3', '/jxmd_tj_tu_3', '/tj_tu_4_3', '/qiye_ti_tu_3'].map((path) =>
    level(path, '桥头社区', 111),
  ),
  ...['/jzw_tj_tu', '/jxmd_tj_tu', '/tj_tu_4', '/qiye_ti_tu', '/qiye_ti_tu_4'].map((path) => ({
    path,
    ...district,
  })),
  ...['/mode_list_jzw', '/mode_list_jxmd', '/mode_list_qy', '/mode_list_wf', '/mode_list'].map(
    (path) => ({ path, saved: { xqda_params: inUnit }, launch: { xqda_zgfwId: 111 } }),
  ),
  { path: '/bzt_list_jzw', ...ofType('商用', 2) },
  { path: '/bzt_list_jxmd', ...ofType('小餐饮场所', 3) },
  { path: '/bzt_list_zgf', ...ofType('群租', 4) },
  { path: '/bzt_list_qy', ...ofType('商贸流通', 5) },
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
    // The pins have to be there before one can be tapped. More than one button may carry the name,
    // hence the first.
    async after(phone) {
      await phone.settles()
      await phone.page
        .getByRole('button', { name: /桥头商务楼/ })
        .first()
        .tap()
    },
  },
] satisfies Picture[]
