// Pictures of the inspection plans, the work report and the management structure.
import type { Picture } from '../gallery'

const street = { as: 'special-street worker' }
const community = { id: 121, mc: 'Brisel社区' }
const query = `?id=${community.id}&name=${community.mc}`

/** In January there is little to count yet. */
const lastMonth = new Date(Date.now() - 31 * 24 * 3600 * 1000)
const year = lastMonth.getFullYear()

export default [
  {
    path: '/gztb-tj',
    as: 'district leader',
    async after(phone) {
      await phone.settles()
      if (year < new Date().getFullYear()) await phone.tap('上一期')
    },
  },
  { path: '/gztb-list', launch: { 'gztb-list': { dwId: 111, year, type: 2 } } },
  { path: '/gljg_Tree', ...street },
  { path: '/gljg_street_details', query: '?id=12&name=Quellis街道', ...street },
  { path: '/gljg_list', query, ...street },
  { path: '/gljg_list_details', query, ...street },
  { path: '/gljg_zgf_list', saved: { gljg_list_details_hc: community }, ...street },
] satisfies Picture[]
