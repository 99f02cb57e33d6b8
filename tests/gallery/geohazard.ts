// Pictures of geological-hazard and flood points.
import type { Picture } from '../gallery'

const slopes = {
  launch: { dzzhfx: 13, dzzhfxid: 11 },
  saved: { Title: '地质灾害', typelb: '地质灾害' },
}

export default [
  { path: '/dzzhfx', as: 'street worker', ...slopes },
  { path: '/dzzhfxlist', as: 'street worker', ...slopes },
  {
    path: '/dzzhfxlist',
    title: 'detail',
    as: 'street worker',
    ...slopes,
    after: (phone) => phone.page.locator('main button').first().tap(),
  },
  {
    path: '/dzzh',
    launch: { dzzhitem: { headingId: 13, name: '建设路234号楼后侧边坡', address: '建设路234号' } },
    saved: { patrolTroubleshootId: 5 },
  },
  { path: '/swyj_dome', as: 'street worker' },
  {
    path: '/swyj_dome',
    title: 'entry',
    as: 'street worker',
    after: (phone) => phone.tap('录入水位'),
  },
  {
    path: '/swyj_dome',
    title: 'yesterday',
    as: 'street worker',
    after: (phone) => phone.page.getByLabel('上一期').last().tap(),
  },
] satisfies Picture[]
