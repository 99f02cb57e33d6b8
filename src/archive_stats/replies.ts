// What the district answers about archived objects: figures of a unit, and rows of objects.
import type {
  BuildingArchive,
  ConvertedResidenceRecord,
  EnterpriseRecord,
  SmallShopArchive,
} from '@/archives/records'

// --- Figures of one unit ---

/** GET /archives/{jzw,jxmd,zgf,qy}/statistics. Each kind has its own list of objects. */
export interface ArchiveStatistics {
  total: number
  /** The unit itself. */
  dwId: number
  /** The units below it. */
  dwStatistics: UnitFigure[]
  categoryStatistics: CategoryFigure[]
  /** Of this year, and only months that have any. */
  patrolStatistics: MonthFigure[]
  dangerStatistics: MonthFigure[]
  rectificationStatistics: MonthFigure[]
  /** Objects that belong to the unit itself and to none below it. */
  jzwList?: BuildingRow[]
  jxmdList?: ShopRow[]
  zgfList?: ResidenceRow[]
  qyList?: EnterpriseRow[]
  /** Ordinary and high-rise buildings. */
  lowRiseBuilding?: number
  highRiseBuilding?: number
  /** A single "社区" stands for its objects, which are asked for page by page. */
  Data?: { dwid: number; lxmc: string }[]
}

export interface UnitFigure {
  dwId: number
  dwName: string
  num: number
  /** It has no units below it: its objects are listed. */
  toArchivesList: boolean
}

export interface CategoryFigure {
  typeId: number
  typeName: string
  /** In percent. */
  percentage: number
  num: number
  /** Of enterprises: the code that their list takes. */
  cxbh?: number
}

export interface MonthFigure {
  /** 1 to 12. */
  month: number
  num: number
}

// --- Rows of objects ---

/** GET /archives/{jzw,jxmd,zgf,qy}/list. */
export interface ArchivePage<Row> {
  list: Row[]
  total: number
}

/** What rows of every kind have; the rest stands in the record as well. */
interface Listed {
  id: number
  /** Longitude and latitude joined by a comma, or empty. */
  map: string
  /** Number of patrol records. */
  xcNum: number
}

export type BuildingRow = Listed &
  Pick<BuildingArchive, 'name' | 'address' | 'propertyNature' | 'fireControlInfo'>

export type ShopRow = Listed & Pick<SmallShopArchive, 'dwMc' | 'address' | 'type' | 'phone'>

export type ResidenceRow = Listed &
  Pick<
    ConvertedResidenceRecord,
    'dizhi' | 'yt' | 'jzmj' | 'lxdh' | 'xq' | 'dwMc' | 'correspondingmenshi'
  >

export type EnterpriseRow = Listed &
  Pick<
    EnterpriseRecord,
    'enterpriseName' | 'enterpriseAddress' | 'enterprisePerson' | 'personPhone'
  >

export interface ArchiveRows {
  jzw: BuildingRow
  jxmd: ShopRow
  zgf: ResidenceRow
  zdqy: EnterpriseRow
}
