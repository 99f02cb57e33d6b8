// What the backend answers about the scores of units, and about what lies behind each deduction.
import type { Id } from '@/common/store'
import type { LocationQuery } from 'vue-router'

/** Whose scores somebody may look into. */
export interface ScoreIdentity {
  /** 0: those of every unit. */
  身份?: number | null
  /** The user's own unit. */
  单位id?: Id | null
}

/** A unit in the ranking. */
export interface ScoredUnit {
  id: number
  name: string
  /** Its score. */
  getNum: number
  /** The points that it lost. */
  num: number
}

export interface ScoreDeduction {
  id: number
  /** What the unit lost points for. */
  content: string
  /** The points. */
  fraction: number
  /** What sort of thing caused it; see `deductionTarget`. */
  classConfigId: number
  /** Tells patrol deductions (class 2) apart. */
  configId?: Id | null
  year: number
  /** None for what counts for a whole year. */
  month?: number | null
  dwid: number
  dwname: string
  /** The inspection and its check item; a record in free form has neither. */
  patrolTroubleshoot?: number | null
  patrolTroubleshootInfoId?: number | null
  infoId?: number | null
  taskAssignId?: number | null
  /** Log of a task of the three-year action. */
  formId?: number | null
  /** The duty that no leader has fulfilled. */
  performanceReportConfigId?: number | null
}

/** The points lost in one class. */
export interface ClassTotal {
  id: number
  name: string
  num: number
}

export interface Deductions {
  list?: ScoreDeduction[] | null
  total?: number | null
  typeNum?: ClassTotal[] | null
}

export interface ScoreRule {
  assess_content: string
}

// --- One deduction in parts ---

/** How `/pfjg_list` is opened. */
export type DeductionParts = { dwname: string } & (
  | { type: '巡查排查' | '领导履职'; id: Id }
  /** 6 key plans, 7 general ones. */
  | { type: '监督检查计划'; dwId: Id; configId: Id }
)

/** What one person or one object has cost. */
export interface DeductionPart {
  dwName?: string | null
  userName?: string | null
  enterpriseName?: string | null
  fraction?: number | null
  dwId?: number
  userId?: number
  /** A planned object, and the unit that was to inspect it. */
  id?: number
  departmentRoomId?: number
  year?: number
  performanceReportConfigId?: number
}

// --- Figures of a month ---

/** The month that a deduction belongs to; without a month the whole year is meant. */
export interface ScoredMonth {
  year: Id
  month: Id
}

export interface CountedUnit {
  dwId: Id
  dwName: string
  /** 1: the user may look into it. */
  qx?: Id | null
}

export interface PatrolCount extends CountedUnit {
  xcNum: number
  /** Number of assessed units in it, itself included. */
  dwNum: number
  average: number
}

export interface CountedPerson {
  dwId: Id
  userId: Id
}

export interface PersonCount extends CountedPerson {
  dwName: string
  username: string
  num: number
}

export interface HazardRate extends CountedUnit {
  /** Hazards and patrols; the rate is in percent. */
  yhNum: number
  num: number
  average: number
}

/** Points as a deduction: -1.5, or 0 where there are none. */
export const lost = (points: Id | null | undefined) => (Number(points) > 0 ? `-${points}` : '0')

export const monthIn = ({ year, month }: LocationQuery): ScoredMonth => ({
  year: String(year ?? ''),
  month: String(month ?? ''),
})

/** 3月, or 2024年 for a whole year. */
export const inWords = ({ year, month }: ScoredMonth) => (month ? `${month}月` : `${year}年`)

export const mayOpen = ({ qx }: CountedUnit) => qx === 1
