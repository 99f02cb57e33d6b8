// What the backend answers about the three-year action.

/** How far a unit is: done, open, overdue among the open ones, all. */
export interface Progress {
  already?: number | null
  Noimplementation?: number | null
  Overdue?: number | null
  counts?: number | null
  /** Share of what is done, in percent. */
  percentage?: number | string | null
}

export interface UnitProgress extends Progress {
  jc: string
  dwId: number
}

export interface ProgressOfUnits {
  mapOne?: Progress | null
  mapList?: UnitProgress[] | null
}

export interface ThreeYearRow {
  id: number
  /** 1 open, 2 overdue, 3 done after the deadline, 4 done. */
  states?: number | null
  title?: string | null
  serialNumber?: string | null
  endTimes?: string | null
  workMeasures?: string | null
}

/** The tasks of a unit, or those that a search found, page by page. */
export interface ThreeYearRows {
  mapOne?: (Progress & { jc?: string | null }) | null
  mapList?: ThreeYearRow[] | null
}

export interface ThreeYearTask {
  logId: number
  serialNumber?: string | null
  name?: string | null
  /** What is to be reached, and by which means. */
  title?: string | null
  workMeasures?: string | null
  responsibleDepartment?: string | null
  endTime?: string | null
  /** 0 open, 1 overdue, 2 done. */
  state?: number | null
  /** How many reports and other records show that it was done. */
  commitCounts?: number | null
  detailCounts?: number | null
  /** What can be recorded for it: a text with 1 for a patrol, 2 for publicity. */
  relationType?: string | null
}
/** The task, and the day on which it was done. */
export type ThreeYearDetail = [ThreeYearTask, ({ workable?: string | null } | null)?]

/** A year, or a unit, to search in. */
export interface SearchedIn {
  id: number
  mc: string
}
