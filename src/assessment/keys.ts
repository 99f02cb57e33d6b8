// What opens the scores of units, and the duties of their leaders.
import { launch, saved } from '@/common/store'

/** Name of the unit whose deductions are shown. */
export const scoredUnit = launch.text('mbkhbiaoti')
/** Where the records behind a deduction were scrolled to. */
export const scoredRecordsOffset = saved.number('community_list_pfjg_scrollTop')

/** The unit whose leaders are shown, and the year. */
export const dutyUnit = saved.id('abandonid')
export const dutyYear = saved.number('year')

/** The same unit for other programs. */
export const assessedUnit = saved.id('mbkhinfoid')

/** The record that a list of fulfilled duties has opened: its place there, and where the list was scrolled to. */
export const dutyRecordKeys = {
  'mbkh-list': { offset: launch.number('mbkhscrollTop2'), index: launch.number('mbkh-list_index') },
  'mbkh-detail': {
    offset: launch.number('mbkhscrollTop'),
    index: launch.number('mbkh-detail_index'),
  },
}
