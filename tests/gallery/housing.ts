// Pictures of the records of dangerous houses and of converted rural housing.
import type { Picture } from '../gallery'

/**
 * A picture that names saved after this spread loses the Title given here and must bring its own,
 * as /nzf_3 does. /wflist keeps only the user and saves something else.
 */
const leader = { as: 'district leader', saved: { Title: '云栖区' } }

/**
 * The same path may occur more than once; then a title tells the pictures apart, as with the three
 * ways into /wf_see and /nzf_edit.
 */
export default [
  { path: '/wf_info1', ...leader },
  { path: '/wf_info2', query: '?dwId=11&title=柳岸街道', ...leader },
  { path: '/wf_info3', query: '?dwId=111&title=桥头社区', ...leader },
  { path: '/nzf', ...leader },
  { path: '/nzf_3', ...leader, saved: { Title: '柳岸街道' }, launch: { nzfdwid: 11 } },
  { path: '/nzf_2', saved: { Title: '桥头社区' } },
  { path: '/nzf_list', launch: { communityId: 111, nzfmc: '桥头社区' } },
  {
    path: '/wflist',
    query: '?title=云栖区危房',
    ...leader,
    saved: { xqda_params: { cs_cx: { typeId: 1 } } },
  },
  { path: '/wf_see', saved: { xqda_params: { xq_id: 50001 } } },
  { path: '/wf_see', title: 'searched for', query: '?id=50002' },
  { path: '/wf_edit', saved: { xqda_params: { xq_id: 50001 } } },
  {
    path: '/wf_add',
    title: 'something is missing',
    as: 'street worker',
    // Only the number of the house is filled in before saving, so the form has to answer for the
    // fields left empty.
    async after(phone) {
      await phone.type('危房编号', 'WF-111-120')
      await phone.tap('保存')
    },
  },
  { path: '/nzf_see', saved: { nzf_id: 60001 } },
  { path: '/nzf_edit', saved: { nzf_id: 60001 } },
  { path: '/nzf_edit', title: 'a new one', as: 'street worker' },
] satisfies Picture[]
