// What the backend answers about patrol records, as far as no other file here is about it.
import type { Codes } from '@/common/showing/marks'
import type { Evidence, readMarks } from './inspection'

// --- Lists ---

/** One of the user's own records. */
export interface OwnRecord extends Codes {
  id: number
  patrol_troubleshoot: number
  patrol_troubleshoot_info_id: number
  /** Kind of the object. */
  jgconfigname?: string
  title?: string
  userName?: string
  addtime?: string
}

/** A record that a search has found, or that stands behind a figure. */
export interface FoundRecord extends OwnRecord {
  /** 2: of a district leader's inspection, which had a `theme`. */
  patrol_categories?: number
  theme?: string
}

export interface OwnRecords {
  list: OwnRecord[]
  total: number
}

/** One of the records of an object or a task. */
export interface ObjectRecord extends Codes {
  patrolTroubleshootId: number
  patrolTroubleshootInfoId: number
  noweInfoId: number
  /** Kind of the object. */
  broadHeadingName?: string
  unitsName?: string
  ptPerson?: string
  niAddtime?: string
}

/** A patrol or a publicity record that counts for something: for a campaign, or for a task. */
export interface CountedRecord extends Codes {
  id: number
  /** Kind of the inspected object, or type of the activity. */
  type?: string | null
  content?: string | null
  userName?: string | null
  addTime?: string | null
  /** The inspection or the activity, and its check item. */
  ptId?: number | null
  infoId?: number | null
}

/** What an inspection still needs: 0 nothing, 1 its photos. */
export interface WorkRow {
  id: number
  name: string
  isNo: number
}

/** An inspection in a list of those of one unit. */
export interface InspectionOfUnit {
  patrolTroubleshootId: number
  broadHeadingName?: string
  unitsName?: string
  /** Category of its hazard. */
  phcName?: string
  ptPerson?: string
  niAddtime?: string
}

// --- Forms ---

/** Something that may be wrong about a check item. */
export interface HazardOption {
  id: number | string
  name: string
}

export interface HazardCategory {
  code: number | string
  value: string
}

/** What can be done about a hazard. */
export interface Way {
  /** Its code. */
  cxbh: number
  name: string
}

export interface StoredHazard extends Evidence {
  /** Code of its category. */
  dangerCategory?: number | string | null
  /** Ids of the options that apply, joined by commas. */
  selectOptionIds?: string | null
}

/** How an inspection without hazards was described. */
export type StoredSummary = Evidence & Parameters<typeof readMarks>[0]

/** A hazard, and what was done about it on the spot. */
export interface Rectification {
  noweInfo?: Evidence | null
  rectificaContent?: Evidence | null
}

/** What a district leader said, with its length. */
export interface Requirement {
  path: string
  remark: string
}

/** The units that a district leader can charge with something. */
export interface Charged {
  code: number
  dw?: { id: number; mc: string }[] | null
}
