// Pictures of residential communities and single buildings.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'
import { walk } from '../street'

/**
 * Pictures residential communities, from the statistics down to a single flat, and the capturing
 * of an outline on the map. Nearly everything concerns one estate, whose query is put in front of
 * further parameters for a house, flat, public area or facility. Entries that show the same screen
 * in several states spread a common base and add a title and steps.
 */
const estate = '?id=5001111'
const onMap = { path: '/xqda_xq', query: estate }
/**
 * The stored key keeps the help from opening by itself. The entry titled help replaces `saved`
 * with an empty object after the spread, and so gets it.
 */
const capture = {
  path: '/xqda_map_line',
  query: `${estate}&type=xq`,
  saved: { map_never_ms_ts: 'Y' },
}
/**
 * Accepts the radius as it is proposed. The picture of the radius stops after the first of these
 * taps.
 */
async function setCircle(phone: Phone) {
  await phone.tap('简便模式')
  await phone.choose('确定')
}

export default [
  { path: '/xq_ti_tu_1', as: 'district leader', saved: { Title: '云栖区' } },
  { path: '/xq_ti_tu_2', saved: { Title: '柳岸街道' }, launch: { xqdaxqdwId: 11 } },
  { path: '/xq_ti_tu_3', saved: { Title: '桥头社区' }, launch: { xqdaxqdwId: 111 } },
  { path: '/dtl_ti_tu_1', as: 'district leader', saved: { Title: '云栖区' } },
  {
    path: '/dtl_ti_tu_2',
    launch: { tongji_list_path_canshu: [{ id: 11, lev: 1, count: 37, jc: '柳岸街道' }] },
  },
  { path: '/dtl_ti_tu_3', saved: { Title: '桥头社区' } },
  {
    path: '/xqdtl_list',
    launch: { xqda_xqtext: '"桥头社区"', xqda_xqlist: { id: 111, xqtype: 0 } },
  },
  onMap,
  { ...onMap, title: 'houses', after: (phone) => phone.tap('楼栋') },
  { ...onMap, title: 'public areas', after: (phone) => phone.tap('公区') },
  {
    ...onMap,
    title: 'facilities',
    async after(phone) {
      await phone.tap('设施设备')
      await phone.tap('取消')
    },
  },
  {
    ...onMap,
    title: 'one public area',
    async after(phone) {
      await phone.tap('公区')
      await phone.page.getByText('儿童乐园').tap()
    },
  },
  { path: '/xqda_dtl', query: '?id=5010027' },
  { path: '/xqda_xq_see', query: estate },
  { path: '/xqda_dtl_see', query: '?id=5010027' },
  { path: '/xqda_xq_edit', query: estate },
  { path: '/xqda_dtl_edit', query: '?id=5010027' },
  {
    path: '/xqda_map',
    // Reaches the map from the estate's own screen, as a user would. The pattern is tied to the
    // start because the label goes on after these words.
    async after(phone) {
      await phone.open(`/xqda_xq_see${estate}`)
      await phone.tap(/^范围定位/)
    },
  },
  {
    ...capture,
    // Longitude comes first, then latitude. The walk goes about 44 m north, then about 48 m west
    // and 22 m further north, so the three points span an area instead of a line.
    async after(phone) {
      await phone.tap('正常模式')
      await phone.tap('开始')
      await walk(phone, 106.6306, 29.72)
      await walk(phone, 106.6306, 29.7204)
      await walk(phone, 106.6301, 29.7206)
    },
  },
  {
    ...capture,
    title: 'paused',
    // Reloads after one point: that 继续采集 is offered shows that the begun capture outlived the
    // reload.
    async after(phone) {
      await phone.tap('正常模式')
      await phone.tap('开始')
      await walk(phone, 106.6306, 29.72)
      await phone.reload()
      await phone.sees('继续采集')
    },
  },
  { ...capture, title: 'help', saved: {} },
  { ...capture, title: 'radius', after: (phone) => phone.tap('简便模式') },
  { ...capture, title: 'circle', after: setCircle },
  {
    ...capture,
    title: 'question',
    // The first 确定, inside `setCircle`, accepts the radius; this one accepts the circle and brings
    // up the question.
    async after(phone) {
      await setCircle(phone)
      await phone.tap('确定')
    },
  },
  { path: '/xqda_map_point', query: `${estate}&type=ld&ld_id=1111000` },
  // Of one house nobody knows the place.
  { path: '/xqda_ld_list', query: '?id=11202' },
  { path: '/xqda_ld_list_edit', query: '?id=11202' },
  { path: '/xqyzxx', query: `${estate}&ld_id=1111000&type=edit`, saved: { xqdtl_type: '小区' } },
  {
    path: '/xqyzxx',
    title: 'one flat',
    query: `${estate}&ld_id=1111000&type=ck`,
    after: (phone) => phone.tap('2-1'),
  },
  {
    path: '/xqda_yz_see',
    query: `${estate}&yz_id=1111000000`,
    saved: { xqdtl_type: '小区' },
  },
  { path: '/xqda_yz_edit', query: `${estate}&yz_id=1111000000` },
  {
    path: '/xqda_yz_edit',
    title: 'wrong number',
    query: `${estate}&yz_id=1111000000`,
    // Ten digits, where an identity number has eighteen, so saving shows the complaint.
    async after(phone) {
      await phone.type('证件号', '5001991985')
      await phone.tap('保存')
    },
  },
  { path: '/xqda_gq_list', query: estate },
  { path: '/xqda_gq_see', query: `${estate}&gq_id=1111800` },
  { path: '/xqda_gq_edit', query: `${estate}&gq_id=1111800` },
  { path: '/xqda_sssb_list', query: estate },
  { path: '/xqda_sssb_see', query: `${estate}&sssb_id=1111605` },
  { path: '/xqda_sssb_edit', query: `${estate}&sssb_id=1111605` },
] satisfies Picture[]
