// What the backend answers about archives; the records themselves are in `records.ts`.
import type { DangerousHouse, HousingBuilding } from '@/housing/records'
import type {
  BuildingArchive,
  ConvertedResidenceRecord,
  EnterpriseRecord,
  SmallShopArchive,
} from './records'

// --- Figures ---

/** Numbers of objects, named as in the columns `count` and `countInArea` of `kinds.ts`; a missing one is 0. */
interface Counts {
  jzwCount?: number
  jxCount?: number
  /** Converted residences. */
  count?: number
  qyCount?: number
  nzfCount?: number
  wfCount?: number
}

/** The user's unit with the number of its objects. */
export interface ArchiveCounts extends Counts {
  dwId: number
  dwName: string
  /** 0 district, 1 street or department, 2 below, 3 enterprise or estate. */
  type: number
  dwlxid: number
  /** Cameras. */
  monitorNum?: number
  zgfCount?: number
  dzzhCount?: number
  fxCount?: number
  xqCount?: number
  dtlCount?: number
}

/** A street or a community. */
export interface AreaRow extends Counts {
  /** The unit and its name. */
  dwid: number
  dwmc: string
}

/** What a unit has, and the kinds that it works with. */
export interface UnitArchives {
  /** Name of the unit. */
  dw: string
  count: number
  jxCount: number
  jzwCount: number
  archivesPermission?: Record<string, unknown>
}

/** Where the user stands among the archives. */
export interface ArchiveUser {
  lev: number
  dwlxid: number
  /** 1: the user may change the archives of communities. */
  isedit?: number
  /** The unit of the user. */
  dwid?: number
  mc?: string
}

// --- Records ---

/** A record that stands around a position, with what all kinds have under the same names. */
export type NearbyArchive = (
  | BuildingArchive
  | SmallShopArchive
  | ConvertedResidenceRecord
  | EnterpriseRecord
  | HousingBuilding
  | DangerousHouse
) & { mc: string; address: string; map: string }

export interface SavedArchive {
  id?: number | string
}

/** What the search offers as a kind. */
export interface ArchiveClass {
  id: number
  broadHeadingName: string
}

// --- What forms choose from: each list has its own name for the same ---

export interface ChoiceByName {
  id: number
  name: string
}

export interface ChoiceByMc {
  id: number
  mc: string
}

export interface Management {
  /** Some are known by name alone. */
  id?: number
  Name: string
}

export interface EnterpriseCategory {
  cxbh: number
  mc: string
}
