// What opens the scores of units, and the duties of their leaders.
import { launch, saved } from '@/common/store'

/** Name of the unit whose deductions are shown. */
export const scoredUnit = launch.text('mbkhbiaoti')
/** Where the records behind a deduction were scrolled to. */
export const scoredRecordsOffset = saved.number('community_list_pfjg_scrollTop')

/** The unit whose leaders are shown, and the year. */
export const dutyUnit = saved.id('abandonid')
export const dutyYear = saved.number('year')

/** The unit that the user answers for, for other programs. */
export const assessedUnit = saved.id('mbkhinfoid')

/** The record that a list of fulfilled duties has opened: its place there, and where the list was scrolled to. */
export const dutyRecordKeys = {
  'mbkh-list': { offset: launch.number('mbkhscrollTop2'), index: launch.number('mbkh-list_index') },
  'mbkh-detail': {
    offset: launch.number('mbkhscrollTop'),
    index: launch.number('mbkh-detail_index'),
  },
}

// --- The tables of the special street ---

/** The record that the list behind a count has opened: its place there, and where the list was scrolled to. */
export const streetRecordKeys = {
  offset: launch.number('tjlb_list_scroll'),
  index: launch.number('tjlb_list_index'),
}

interface Month {
  nian: number
  /** 1 to 12. */
  yue: number
}
export interface UnitMonth extends Month {
  id: number | ''
  mc: string
}
export interface AssessedPeople extends Month {
  mc: string
  unitId: number | ''
  /** 1: of the whole month, 2: of the one day that `unitAssessmentId` names. */
  type: 1 | 2
  unitAssessmentId?: number
}

/** The month of the deductions, while the user looks into one unit. */
export const assessedMonth = saved.json<Month>('dwkhtjb_obj')
/** The unit whose missed days are shown, and its street, for other programs. */
export const missedDaysOf = saved.json<UnitMonth>('dwkhtjb_sqObj')
export const assessedStreet = saved.text('dwkhtjb_jd_title')
/** Whose deductions are shown person by person. */
export const assessedPeople = saved.json<AssessedPeople>('dwkhtjb_sq_khxq_params')
