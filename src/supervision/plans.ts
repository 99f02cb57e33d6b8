// Plans as the lists, the table and the search get them from the backend.
import type { Codes } from '@/common/showing/marks'
import type { Report, ReportFile } from '@/common/showing/report'

/** A planned object, in a row of its unit or of a search. */
export interface PlanRow {
  /** The object within the plan; of a random check the plan itself. */
  id: number
  /** The unit that carries it out. */
  roomId?: number
  /** What is inspected, and by whom. */
  sqname?: string | null
  mc?: string | null
  /** The same unit, in the row of a random check. */
  unitName?: string | null
  month?: string | null
  /** How many inspections are planned, and how many were made. */
  number?: number | null
  xcNum?: number | null
  /** The application that the district uses. */
  active?: string | null
  /** Exactly true when all of it is done. */
  state?: boolean | null
  /** Exactly true when the user may inspect it. */
  canPatrol?: boolean | null
  /** Category of the object; its patrol asks for it. */
  fileCategoryId?: number | null
}

/** Planned objects in groups, whose names tell nothing. */
export type PlanGroups = Record<string, PlanRow[]>

export interface FoundPlan extends PlanRow {
  /** 1 key, 2 general, 3 random. */
  typeId?: number
  /** The number and the name of the object, where the plan names one. */
  cxbh?: number | null
  object?: string | null
}

/** What the patrol of a planned object begins with: an archived object, or a patrol category. */
export type PlannedPatrol =
  | { type: 1; data: { id: number; fileCategory: string; mc: string; map?: string | null } }
  | { type: 2; data: { id: number; broadHeadingName: string } }

/** The plans of a unit, counted by kind. */
export interface PlanCounts {
  id: number
  name: string
  total: number
  totalTwo: number
  totalThree: number
}

/** One planned object with its months. */
export interface PlannedObject {
  SelectSuper?: {
    id?: number
    /** Whose plan it is. */
    mc?: string | null
    enterpriseName?: string | null
    enterpriseId?: number | null
    /** "3,9", or "1到6" for some time within these. */
    month?: string | null
  } | null
  List?: PlannedMonthRow[] | null
}

export interface PlannedMonthRow {
  month?: string | number | null
  /** What was done for it: by whom and when. Nothing where nothing was. */
  name?: string | number | null
  time?: string | null
}

/** What was written down to show that a plan was carried out. */
export interface PlanReport {
  dwname?: string | null
  addTime?: string | null
  username?: string | null
  /** The object, and what was done. */
  type?: string | null
  content?: string | null
}

/** What was done for a plan, as a ReportCard shows it. */
export const readReport = (report: PlanReport): Report => ({
  dwName: report.dwname,
  userName: report.username,
  addTime: report.addTime,
  subject: report.type,
  content: report.content,
})

/** One by itself has its photos apart. */
export interface PlanReportDetail extends PlanReport {
  patrolParticipantList?: { name: string }[] | null
  img?: ReportFile[] | null
  file?: ReportFile[] | null
}

/** In the list of a month photos and other files stand together. */
export interface PlanReportRow extends PlanReport {
  choosePeople?: string | null
  file?: ReportFile[] | null
}

/** An inspection that was made for a plan. */
export interface LinkedInspection extends Codes {
  ptId: number
  infoId?: number | null
  type?: string | null
  username?: string | null
  addTime?: string | null
}

/** What was done for one month: what was written down, and a page of the inspections. */
export interface PlannedMonthRecords {
  ls?: PlanReportRow[] | null
  gl?: LinkedInspection[] | null
}

// --- Changes ---

/** How many planned objects of the user's unit are finished and unfinished, of key and general plans. */
export type ChangeableCounts = Partial<Record<'zdywc' | 'zdwwc' | 'ybywc' | 'ybwwc', number | null>>

/** A planned object that isn't finished. */
export interface OpenPlan {
  id: number
  /** Its object. */
  eoid?: number | null
  enterpriseName?: string | null
  /** Whose plan it is. */
  jc?: string | null
  month?: string | null
  /** 0 the plan was stopped, 1 its object was changed. */
  ifTermination?: number | null
}
export type OpenPlans = Partial<Record<'zdwwc' | 'ybwwc', OpenPlan[] | null>>

/** Another object for a plan, or its end. */
export interface PlanAmendment {
  frontMonth?: string | null
  updateTime: string
  ifTermination: 0 | 1
  supervisionExaminePlanDetailId: number
  frontName?: string | null
  rearName: string
  areaKeyEnterpriseObjectId?: number | null
  updateReason: string
  type: 1 | 2
  userid: string
}

/** A planned object that was changed, and how often. */
export interface ChangedPlan {
  id: number
  jc?: string | null
  name?: string | null
  num?: number | null
}

export interface PlanChange {
  front_name?: string | null
  rear_name?: string | null
  update_reason?: string | null
  jc?: string | null
  userName?: string | null
  update_time?: number | string | null
}

// --- Search ---

export interface Unit {
  /** -1 stands for all of them. */
  id: number
  mc: string
}
/** The units among which the user can search: all streets and departments, or only the own one. */
export interface SearchedUnits {
  lev: number | string
  jd?: Unit | Unit[] | null
  /** The community of somebody who works for one. */
  sq?: Unit | null
}
