// Pictures of owners' votes, households and emergency use.
import type { Picture } from '../gallery'
import type { Phone } from '../phone'

/**
 * Pictures votes, the register of households and requests for emergency use. Many of these screens
 * expect to be told by an earlier one which vote, room or request is meant. That is either handed
 * over in `launch` and `saved`, or the steps walk through the earlier screen first.
 */
const leader = { as: 'district leader' }
/** A vote of 云栖苑 that has ended, and one that goes on. */
const [ended, running] = [11110002, 11110001]
const year = new Date().getFullYear()
const about = `dwmc=桥头社区&xqmc=云栖苑&title=云栖苑物业服务企业选聘表决&isOverTime=1&type=表决事项&startTime=2026-12-22&endTime=2027-01-21`

/**
 * With `running` at 11110001 the relation is 111100010007. The picture of `/tp_qrtp` uses the same
 * scheme without the 7: 111100010000.
 */
const confirmed = {
  voteCheckBaseId: running,
  votePlotOwnerDetailRelationId: running * 10_000 + 7,
}

/**
 * Goes through the list so that the first owner is opened from there. Looking only inside `main`
 * leaves out buttons of the frame around it, and `settles` lets the upload finish.
 */
async function photograph(phone: Phone) {
  await phone.open('/tp_list')
  await phone.page.getByRole('main').getByRole('button').first().tap()
  await phone.tap('添加图片')
  await phone.pick('拍照', 'switchboard.jpg')
  await phone.settles()
}

/**
 * The next two build on this one: a floor adds `rhfwxxlst`, a room adds `xxqzxqlist`.
 */
const community = { thxzxqitem: { name: '云栖苑', xqid: 1111 } }
const floor = { ...community, rhfwxxlst: { unit: '1栋', xqid: 1111, floor: '3', type: 4 } }
const room = {
  ...floor,
  xxqzxqlist: { xqId: 1111, unit: '1栋', floor: '3', roomNumber: 2, id: 1111000005 },
}

const register = { ...community, voteCheckBaseId: running, building: '1栋' }

/**
 * Four pictures start from here. The request is found by part of its text, and each picture then
 * opens another of its steps.
 */
async function toSteps(phone: Phone) {
  await phone.open('/jjdy_list')
  await phone.tap(/电梯同时停运/)
}

export default [
  { path: '/tpgl_tj', ...leader },
  { path: '/tpgl_list', query: `?year=${year}&month=&dwId=111&title=桥头社区` },
  { path: '/tpgl_gsb', query: `?vbId=${running}` },
  { path: '/tpgl_gsb', title: 'one question, announced', query: `?vbId=${ended}` },
  { path: '/tpgl_statistical', query: `?vbId=${running}&${about}` },
  { path: '/tpjgmx_list', query: `?vbId=${running}` },
  {
    path: '/tpjgmx_list',
    title: 'filtered',
    query: `?vbId=${running}&checkType=2`,
    after: (phone) => phone.tap('筛选'),
  },
  { path: '/tp_list', saved: { relationId: running } },
  {
    path: '/tp_qrtp',
    saved: { relationId: running, vpodrId: running * 10_000 },
    after: photograph,
  },
  { path: '/tp_tpcj', launch: confirmed, after: (phone) => phone.tap('开始采集') },
  { path: '/tp_qm', launch: confirmed },
  { path: '/batch_upload_adjunct', saved: { relationId: running, taskListId: 1 } },
  {
    path: '/rhmk_xzxq',
    as: 'street worker',
    after: (phone) => phone.type('小区', '苑'),
  },
  { path: '/rhmk_lcs', launch: community },
  {
    path: '/rhmk_lcs',
    title: 'floor',
    launch: community,
    after: (phone) => phone.tap('1栋'),
  },
  { path: '/rhmk_list', launch: floor },
  { path: '/rhmk_xg', launch: room },
  {
    path: '/rhmk_xg',
    title: 'returned',
    launch: { ...room, rhfwxxlst: { ...floor.rhfwxxlst, floor: '4' } },
    // The floor was changed to 4 in `launch` because the list shows one floor and the returned
    // flat is 4-5. The spread is shallow, so `rhfwxxlst` had to be spread again to keep its other
    // fields. Waiting for the co-owner makes sure the data is there before scrolling.
    async after(phone) {
      await phone.open('/rhmk_list')
      await phone.tap(/^1栋4-5/)
      await phone.choose('确定')
      await phone.sees('共同产权人1')
      await phone.page.getByText('产权证', { exact: true }).scrollIntoViewIfNeeded()
    },
  },
  { path: '/rhmk_yzsf', launch: room },
  { path: '/rhmk_cqz', launch: room },
  { path: '/rhmk_xq', launch: room },
  { path: '/rhmk_lpbg', launch: register },
  { path: '/rhmk_xxlist', launch: register, saved: { name: '李' } },
  { path: '/jjdy_list' },
  {
    path: '/jjdy_ss',
    async after(phone) {
      await phone.type('请输入关键字查询', '电梯')
      await phone.tap('搜索')
    },
  },
  { path: '/jjdy_sqzt', after: toSteps },
  {
    path: '/jjdy_ckxq',
    async after(phone) {
      await toSteps(phone)
      await phone.tap(/^申请内容/)
    },
  },
  {
    path: '/jjdy_ckxqlist',
    async after(phone) {
      await toSteps(phone)
      await phone.tap(/查勘结果/)
    },
  },
  {
    path: '/jjdy_cxxgjjdy',
    async after(phone) {
      await toSteps(phone)
      await phone.tap(/现场查勘/)
    },
  },
  { path: '/jjdy_xzjjdy' },
  {
    path: '/jjdy_xzjjdy',
    title: 'incomplete',
    // Nothing is filled in; after the confirmation the form shows what it lacks.
    async after(phone) {
      await phone.tap('上报')
      await phone.choose('确定')
    },
  },
] satisfies Picture[]
