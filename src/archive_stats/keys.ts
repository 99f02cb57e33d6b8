// What opens the figures of archived objects, and the lists behind them.
import { launch, saved } from '@/common/store'

/** One unit into which a statistics screen drilled, with the fields that its kind has for it. */
interface DrillStep {
  id?: number | string
  dwId?: number | string
  jc?: string
  name?: string
  count?: number
  lev?: number
  lxmc?: '街道'
  ct_cunt?: 1
}
/** The steps so far, at most one, and how deep the screen stands: 0 or 1. */
export const drillPath = launch.list<DrillStep>('tongji_list_path_canshu')
export const drillDepth = launch.number('tongji_ct_cunt')

/** The unit that the next level shows, by kind. The residence lists read theirs too. */
export const statsUnit = {
  jzw: launch.id('xqda_jzwdwId'),
  jxmd: launch.id('xqda_jxmddwId'),
  zgf: launch.id('xqda_zgfwId'),
  zdqy: launch.id('xqda_qydwId'),
}

/** The kinds that are counted level by level. */
export type ArchiveKind = keyof typeof statsUnit

/** Enterprises by department (1) or by street (2). */
export const enterprisesBy = saved.number('qy_sfbm')

/** The keys that tell a level below the first what to show. */
export const handedOn = (kind: ArchiveKind) => ({
  unit: statsUnit[kind],
  by: kind === 'zdqy' ? enterprisesBy : undefined,
})

/** The department whose enterprises are shown. */
export const enterpriseDepartment = saved.id('qiye_ti_tu_2_dwid')

/** Where the figures were scrolled to, by level; what stands there marks that the user comes back. */
const offsets = ['1', '2', '3'].map((level) => saved.number(`bzt_list_scrollTop${level}`))
const enterpriseOffsets = ['1', '2', '3'].map((level) => saved.number(`list_scrollTop${level}`))
const [, second] = offsets
export const statsOffsets = {
  jzw: [saved.number('bzt_list_scrollTop'), second, second],
  jxmd: offsets,
  zgf: offsets,
  zdqy: enterpriseOffsets,
}
