// What the district answers about archived objects: figures of a unit, and rows of objects.
import type {
  BuildingArchive,
  ConvertedResidenceRecord,
  EnterpriseRecord,
  SmallShopArchive,
} from '@/archives/records'
import type { DangerousHouse, HousingBuilding } from '@/housing/records'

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
  /** Of a community alone: /dilapidatedHouse/statistics answers the same format. */
  dilapidatedHouseList?: HouseRow[]
  /** Residential communities: /equipmentArchive/statistics answers the same format. */
  xqList?: { id: number; mc: string; jc: string }[]
  /** Ordinary and high-rise buildings. */
  lowRiseBuilding?: number
  highRiseBuilding?: number
  /** A single "社区" stands for its objects, which are asked for page by page. */
  Data?: { dwid: number; lxmc: string }[]
}

interface UnitFigure {
  dwId: number
  dwName: string
  num: number
  /** It has no units below it: its objects are listed. */
  toArchivesList: boolean
}

interface CategoryFigure {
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

// --- The same figures in the formats of older requests ---

/**
 * POST /total/selectConstructions and /total/selectNineStatistics; for one unit
 * /total/selectConstructionByDwId and /total/selectNineStoreByDwId.
 */
export interface ArchiveTotals {
  houseAmount: number
  dwId: number
  lev: number
  /** The units below it. A "社区" leads to its objects, as do those that belong to no unit below. */
  Data: { dwid: number; dwMc: string; count: number; lxmc: string }[]
  /** By category. */
  ratioList: { type: number; percentage: number; count: number }[]
  /** Ordinary and high-rise buildings. */
  dc?: number
  gc?: number
  /** Patrols: of the whole unit as entries, of one unit as a record. */
  xunchaList: TimedFigure[]
  sysTrendChart: YearRecord
  /** Hazards found and rectified. */
  yhList: { yhList: TimedFigure[]; zgList: TimedFigure[] }
}

interface TimedFigure {
  /** The month. */
  time: number
  num: number
}

/** A figure for each month, by its English name: "january". */
export type YearRecord = Record<string, number>

/** POST /QueryStatisticalRatio/{produceCompensate,selectZgfInfoByDwId}. */
export interface ResidenceTotals {
  houseAmount: number
  dwId: number
  lev: number
  ratioList: { unitsId: number; unitsName: string; houseAmount: number; lxmc: string }[]
  /** The share of each use in percent: "threeInOne", "run" … */
  percent: Record<string, number>
  /** How many there are: "threeInOnePurpose", "runPurpose" … */
  percentPurpose: Record<string, number>
  /** Patrols, hazards found, hazards rectified. */
  sysTrendChart: YearRecord
  sysTrendChartTwo: YearRecord
  sysTrendChartThreeList: YearRecord
}

/** POST /enterprise/qyList, and of one unit /enterprise/XjList. */
export interface EnterpriseTotals {
  count: number
  dwId: number
  lev: number
  /** The units below it; missing where there are none. One of `lev` 2 leads to its enterprises. */
  maps1: { id: number; jc: string; count: number; lev: number; dwlxid: number }[]
  /** Patrols, hazards found, hazards rectified. */
  xcpc: MonthCount[]
  yh: MonthCount[]
  yzg: MonthCount[]
  /** The unit of the user. */
  user?: { dwid: number; dwlxid: number }
  /** The same unit with its level and the one above it, where the figures are those of a user. */
  userInfoVo?: { dwlxid: number; lev: number; fid: number }
}

/** GET /archives/lookResidential: residential communities, or single buildings. */
export interface EstateTotals {
  houseAmount: number
  /** The unit, where the figures are those of a user. */
  dwId?: number
  /** The units below it. One of `lev` 2 leads to its list. */
  dw?: { id: number; jc: string; lev: number; count: number }[]
  /** The same counts once more; for somebody who looks after one single building, that building. */
  Data?: { street_id?: number; community_id?: number; COUNT: number }[] | EstateName
  xunchaList: TimedFigure[]
  yhList: { yhList: TimedFigure[]; zgList: TimedFigure[] }
  /** The unit of the user, where the figures are those of a user. */
  user?: { dwid: number; dwlxid: number }
}

interface EstateName {
  id: number
  name: string
}

/** GET /farmingTurnNot/nzfData: the buildings of converted rural housing. */
export interface HousingTotals {
  daCount: number
  dwId: number
  dwCount: { id: number; mc: string; nzfNumber: number }[]
  /** Patrols, under the names of both older formats. */
  list: (TimedFigure & MonthCount)[]
  yh: MonthCount[]
  yzg: MonthCount[]
}

interface MonthCount {
  momth: number
  count: number
}

// --- Rows of objects ---

/** GET /archives/{jzw,jxmd,zgf,qy}/list. The searches within one kind answer the bare rows. */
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

type BuildingRow = Listed &
  Pick<BuildingArchive, 'name' | 'address' | 'propertyNature' | 'fireControlInfo' | 'floornum'>

type ShopRow = Listed & Pick<SmallShopArchive, 'dwMc' | 'address' | 'type' | 'phone'>

type ResidenceRow = Listed &
  Pick<
    ConvertedResidenceRecord,
    'jwd' | 'dizhi' | 'ytid' | 'yt' | 'jzmj' | 'lxdh' | 'xq' | 'dwMc' | 'correspondingmenshi'
  >

type EnterpriseRow = Listed &
  Pick<
    EnterpriseRecord,
    | 'enterpriseName'
    | 'enterpriseAddress'
    | 'enterprisePerson'
    | 'personPhone'
    | 'longitude'
    | 'latitude'
  >

export type HouseRow = Pick<
  DangerousHouse,
  'id' | 'houseAddress' | 'type' | 'typeName' | 'area' | 'patrolNum' | 'map'
>

export interface ArchiveRows {
  jzw: BuildingRow
  jxmd: ShopRow
  zgf: ResidenceRow
  zdqy: EnterpriseRow
  nzf: HousingBuilding
  wf: HouseRow
}

/** GET /JurisdictionArchives/selectArchivesByExample: archives of all kinds. */
export interface FoundArchive extends Listed {
  /** The class of the archive search. */
  oneType: number
  name: string
  address: string
  /** The category within its kind. */
  typeName: string
}
