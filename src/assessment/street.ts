// The tables that the special street has for itself, as the backend tells them.
import type { Codes } from '@/common/showing/marks'

// --- What its units have done ---

/** The counts of the long table by their heads; what is behind each is asked for by its place, from 1. */
export const workCounts = {
  jccsNum: '检查次数',
  jcdwNum: '检查点位',
  gkcsNum: '管控措施',
  yhNum: '隐患',
  bhNum: '闭环数',
  sbyhNum: '上报隐患',
  yjNum: '移交隐患',
  wbhNum: '未闭环数',
  xccsNum: '宣传次数',
  ylcsNum: '演练次数',
  pxcsNum: '培训次数',
  yjcsNum: '应急次数',
}
export type WorkCount = keyof typeof workCounts

/** The short table has one count for everything. */
export type UnitWork = { id: number; mc: string } & Partial<Record<WorkCount | 'num', number>>

export interface StreetWork {
  dwName?: string | null
  list?: UnitWork[] | null
}

/** A record behind a count. */
export interface WorkRecord extends Codes {
  /** 14 a patrol, 11 publicity; a row without it isn't shown. */
  StructureID?: number | null
  /** The inspection or the publicity record, and the check item. */
  ptId?: number | null
  ptInfoId?: number | null
  /** Of a record in free form. */
  noweInfoId?: number | null
  /** Its category. */
  broadHeadingName?: string | null
  unitsName?: string | null
  ptPerson?: string | null
  niAddtime?: string | null
}

// --- What they lose points for ---

type Points = number | string | null

/** What a unit has lost in a month. */
export interface UnitPoints {
  dw?: { id: number; mc: string } | null
  totalMinusScore?: Points
}

/** A day on which a unit has not patrolled. */
export interface MissedDay {
  id: number
  date: string
  realMinusScore?: Points
}

/** What somebody has lost points for. */
export interface PersonPoints {
  userName?: string | null
  userPosition?: string | null
  content?: string | null
  realMinusScore?: Points
}

/** What the rules give points for. */
export interface RuleCategory {
  serialNumber: number | string
  totalScore: number | string
  assessmentContent: string
}

/** 0.1 and 0.2 are 0.3. */
export const pointsOf = (rows: { realMinusScore?: Points }[]) =>
  Number(rows.reduce((sum, row) => sum + (Number(row.realMinusScore) || 0), 0).toFixed(2))
