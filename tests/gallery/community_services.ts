// Pictures of owners' votes, households and emergency use.
import type { Picture } from '../gallery'

const community = { thxzxqitem: { name: '云栖苑', xqid: 1111 } }
const floor = { ...community, rhfwxxlst: { unit: '1栋', xqid: 1111, floor: '3', type: 4 } }
const room = {
  ...floor,
  xxqzxqlist: { xqId: 1111, unit: '1栋', floor: '3', roomNumber: 2, id: 1111000005 },
}

export default [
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
] satisfies Picture[]
