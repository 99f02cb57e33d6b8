// What the backend answers about gas stations.
import type { Codes } from '@/common/showing/marks'

export interface Station {
  /** 1 sells fuel, 2 gas. */
  type?: number | null
}

/** What a station looks at on its check, and what may be wrong there. */
export interface CheckItem {
  id: number
  name: string
  subPatrolConfigList?: { id: number; name: string }[] | null
}

/** How many checks a station has made, and what they have found. */
export interface CheckCounts {
  rjcNum: number
  zjcNum: number
  yjcNum: number
  yhNum: number
}

/** A check or a hazard in a list. */
export interface SelfCheckRow extends Codes {
  checkTypeName?: string | null
  username?: string | null
  addtime?: number | string | null
  /** The inspection, and what was found on it. */
  patrolTroubleshootId?: number | null
  noweInfoId?: number | null
}

/** Words and a recording; photos and videos are paths joined by commas. */
interface Recorded {
  title?: string | null
  contract?: string | null
  contractime?: string | null
  imgurl?: string | null
  username?: string | null
}

export interface SelfCheckRecord extends Recorded {
  patrolTroubleshootId: number
  patrolTroubleshootInfoId: number
  noweInfoId: number
  checkTypeName?: string | null
  /** What was wrong. */
  selectOptionContent?: string | null
  dwName?: string | null
  addtime?: number | string | null
  /** The user can close it. */
  canEdit?: boolean | null
  /** How it was closed. */
  noweInfoVoList?: CloseOut[] | null
}

interface CloseOut extends Recorded {
  dwname?: string | null
  cztime?: number | string | null
}

export interface ProcessCategory {
  id: number
  name: string
}

/** A risky process that a station has announced. */
export interface ProcessReport {
  id: number
  processCategory: number
  processCategoryName: string
  startTime?: string | null
  addTime?: string | null
  content?: string | null
  voice?: string | null
  voiceTime?: string | null
  username?: string | null
  dwName?: string | null
}

/** A station in the table of its supervisors. */
export interface StationStats {
  dwId: number
  dwName?: string
  /** Days of this month with and without a check. */
  monthCheckDays: number
  monthUnCheckDays: number
  processReportNum: number
  videoNum: number
}

export interface CheckedDay {
  day: number
  /** 0: no check. */
  num?: number | string | null
}
