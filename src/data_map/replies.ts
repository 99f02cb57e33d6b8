// What the backend answers about patrols in figures, the records behind them, and the objects on the map.
import type { Report } from '@/common/showing/report'
import type { CountedRecord, FoundRecord } from '@/patrol/records/replies'
import type { CampaignCount } from './campaign'

export interface PatrolShare {
  id: number
  name: string
  num: number
  /** A fraction: 0.25 is 25%. */
  percent: number
}

export interface PatrolShares {
  pie: PatrolShare[]
  total: number
  /** The unit that they are about. */
  name?: string
  /** 1: the figures can be counted in a second way. */
  isChange?: number | null
}

export interface TrendPoint {
  /** Number of the month or the day. */
  time: number
  num: number
}

/** A unit or a person below the unit on display. */
export interface PatrolUnit {
  id: number
  name: string
  num: number
  /** 3: a person, who works in the unit `dwId`. */
  turn?: number
  dwId?: number
}

export interface PatrolRecord extends FoundRecord {
  address?: string
  /** 1: made from a photo. */
  imgRecognitionXcpc?: number
}

export interface PatrolRecords {
  list: PatrolRecord[]
  total: number
}

/** An object that the data map has found. */
export interface AtlasObject {
  id: number
  /** Its kind in words. */
  fileCategory: string
  mc: string
  address: string
  /** Use of a residence, property of a building, both in words; number of a shop's kind. */
  type?: string | number
  floorNum?: number
  /** Longitude and latitude joined by a comma. */
  map?: string | null
  /** Above 0 there are hazards. */
  isdanger?: number
}

/** What a text has found, by kind. */
export type AtlasObjects = Partial<Record<'jxmd' | 'jzw' | 'qy' | 'zgf', AtlasObject[] | null>>

/** A unit below the publicity on display. */
export interface PublicityUnit {
  id: number
  /** 街道本级, 社区本级 or 部门本级 for the unit's own staff; `dwName` is its name then. */
  name: string
  dwName?: string
  num: number
  lev: number
  /** 1: there are further units in it. */
  if?: number
}

export interface PublicityPerson {
  userName: string
  num: number
  userid: number
}

export interface PublicityFigures {
  dwList?: PublicityUnit[] | null
  /** In place of the units where there are only people. */
  userList?: PublicityPerson[] | null
  typeList?: { id: number; mc: string; num: number }[] | null
  zsList?: TrendPoint[] | null
}

/** What a unit has done in the campaign of a hundred days; see `campaign.ts` for its counts. */
export type CampaignUnit = Partial<Record<CampaignCount | 'enterpriseQuantity', number>> & {
  unitId?: number
  unitName: string
  /** 0: the user may not see what is behind its counts. */
  hasAuthority?: number
}

export interface CampaignRecords {
  /** What the unit filed itself. */
  luoshi?: Report[] | null
  /** Patrols and publicity records that count for it. */
  guanlian?: CountedRecord[] | null
}

/** An enterprise, a community or a street, with how far it is. */
export interface CampaignObject {
  enterpriseName?: string | null
  communityName?: string | null
  streetName?: string | null
  unitName?: string | null
  /** 1 yes, 0 no. */
  formulateScheme?: number
  meetingApproval?: number
  mobilizationAndDeployment?: number
  sloganQuantity?: number
}

/** The publicity of a department. */
export interface DepartmentFigures {
  /** The units in it, and how much stands behind each. */
  dw?: { id: number; name: string; num: number; lev?: number }[] | null
  xsdw?: { id: number; xsdw: number }[] | null
  yzs?: { momth?: number; day?: number; xcbsyzs: number }[] | null
  xcbszl?: DepartmentType[] | null
  dwVo?: { jc?: string | null } | null
}

export interface DepartmentType {
  id: number
  mc: string
  fxyp: number
}
