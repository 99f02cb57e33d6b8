// Which cameras of a unit a list shows.
import { substr } from '@/common/words/texts'
import { cameraUnit } from './keys'

export interface CameraFilter {
  category: number
  /** The category in words. */
  kind: string
  name: string
}

/** The categories of units that have cameras. */
export const categories = [
  { id: -1, name: '不限' },
  { id: 1, name: '医院' },
  { id: 2, name: '小区' },
  { id: 3, name: '企业' },
  { id: 4, name: '其他' },
]

/** What a list begins with: the category whose figure was tapped. */
export function filterAtFirst(): CameraFilter {
  const { lb_id: category = '', lb_mc: kind = '' } = cameraUnit.get() ?? {}
  return category === '' ? { category: -1, kind: '不限', name: '' } : { category, kind, name: '' }
}

export const titleOfList = () => substr(cameraUnit.get()?.dw_mc, 13) || '视频监控'
