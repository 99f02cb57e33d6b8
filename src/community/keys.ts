// What opens the figures and records of residential communities and single buildings.
import { launch, saved } from '@/common/store'

/** "Y": only the single building that the user belongs to. */
export const ownBuilding = launch.text<'Y'>('xq_or_dtl')

/** Heads the screens of owners: 小区 or 单体楼. */
export const estateWord = saved.text('xqdtl_type')

/** "Y": the user comes back to a record that stays as it was left. */
export const recordStays = launch.text<'Y'>('xqda_xqdtl_old')

/** "Y": a form has been opened from its page, and begins with what is stored. */
export const formBegins = saved.text<'Y'>('xqda_xqdtl_edit_init')

/** The unit whose communities are counted. */
export const statsCommunity = launch.id('xqdaxqdwId')

/** The unit whose communities (`xqtype` 0) or single buildings (1) are listed, and what heads the list. */
export const listedEstates = launch.json<{
  id: number | string
  type: 2
  lev: number
  xqtype: 0 | 1
}>('xqda_xqlist')
export const listedEstatesTitle = launch.value<string>('xqda_xqtext')

/** "Y": the user doesn't want to be told again how an area is captured. */
export const captureHelpOff = saved.text<'Y' | 'N'>('map_never_ms_ts')
