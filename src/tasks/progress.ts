// How far the units are with a task, as the backend tells it.
import type { ReportFile } from '@/common/showing/report'

/** A unit's state in one part of a special task; any other number says nothing. */
type PartState = 0 | 1 | 2 | 3

export interface PartsGrid {
  /** 0: streets and departments can be seen in turn. */
  flag?: number
  /** The parts; each unit has its states in the same order. */
  taskSpecificList?: { id: number; theNewTaskAssignId?: number; concretenessName: string }[] | null
  dataList?: PartsOfUnit[] | null
}

export interface PartsOfUnit {
  dwName: string
  dwid: number
  data?: PartState[] | null
}

/** What a unit has done for one part of a special task. */
export interface WorkSummary {
  taskName?: string | null
  /** The part itself, and its days. */
  taskContent?: string | null
  startTime?: string | null
  endTime?: string | null
  /** The unit, what it was told, and what it has done about it. */
  dwTop?: string | null
  detail?: string | null
  gzls?: string | null
  list?: PartRecord[] | null
  commitList?: CommitRow[] | null
  /** Who signs it, and when. */
  dwDown?: string | null
  time?: string | null
}

/** A patrol or a publicity record that served the part. */
export interface PartRecord {
  time?: string | null
  type: string
  people?: string | null
  title?: string | null
  imgUrl?: string | null
  /** The inspection, or the publicity record; 0 for a patrol in free form. */
  id: number
  infoId?: number | null
  /** The patrol in free form. */
  noweInfoId?: number | null
}

/** What a unit reports about its work on a part. */
export interface CommitRow {
  id: number
  commitContent?: string | null
  username?: string | null
  commitDate?: string | null
}

export interface Commit extends CommitRow {
  jc?: string | null
  imageList?: ReportFile[] | null
  fileList?: ReportFile[] | null
}

/** Which units have read a notice, and answered it. */
export interface NoticeUnits {
  /** 0: streets and departments can be seen in turn. */
  flag?: number
  list?: NoticeUnit[] | null
}

interface NoticeUnit {
  name: string
  dwid: number
  isView: number
  /** 1: no answer is expected. */
  returnReceipt?: number | null
  isReturn: number
}

/** What the streets have done for a special task. */
export interface StreetStatistics {
  name?: string | null
  streetDec?: StreetCounts[] | null
}

export interface StreetCounts {
  dw: string
  dwId: number
  /** Preliminary work, then supervised objects, patrols, hazards and rectified ones. */
  qqgz: number
  jgdx: number
  xc: number
  yh: number
  zg: number
}
