// The work report: what every unit has planned, done and found in a period, and the records behind it.
import type { Codes } from '@/common/showing/marks'

export interface ReportRow {
  id: number
  jc: string
  /** Plans, inspections, hazards found, and those of them that are rectified. */
  planNum: number
  xcNum: number
  yhNum: number
  yzgNum: number
  /** Kind and level of the unit. */
  dwlxid: number
  lev: number
}

/** One figure of the report. */
export interface ReportCell {
  dwId: number
  year: number
  /** 1 to 12; none for a whole year. */
  month?: number
  /** 2 inspections, 3 hazards, 4 rectified ones. */
  type: 2 | 3 | 4
}

export interface ReportRecord extends Codes {
  /** What it is: 14 a patrol, 11 publicity, 1 what was written down for a plan. */
  StructureID: number
  /** The inspection and its check item; 0 for a patrol in free form. */
  ptId: number
  ptInfoId?: number
  noweInfoId?: number
  commitId?: number
  /** Its category. */
  type?: string
  title?: string
  /** 2: checked by a district leader. */
  patrol_categories?: number
  userName?: string
  addTime?: string
}
