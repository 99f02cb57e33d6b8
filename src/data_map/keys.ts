// What opens the data map and the statistics of patrols and publicity.
import type { AreaUnit } from '@/common/choosing/useAreaScope'
import type { PeriodContext } from '@/common/keys'
import { launch, saved } from '@/common/store'
import type { PatrolUnit } from './replies'

/** What the patrol statistics show: their period, and the unit or category that it is about. */
export interface PatrolPeriod extends PeriodContext {
  /** How they count, 1 or 2; and 1 if the backend offers a choice. */
  isChange?: number
  isChanges?: number
  dwId?: number | string
  /** The category whose records are listed. */
  bigClass?: number
}
export const patrolPeriod = launch.json<PatrolPeriod>('xctime')

/** The rows that led down to a unit: from the district, to a community, to the staff of a unit. */
export const patrolUnits = {
  '/index_subordinates': saved.json<PatrolUnit>('subordinateData'),
  '/index_communityS': saved.json<PatrolUnit>('subordinateData1'),
  '/index_thisLevels': saved.json<PatrolUnit>('subordinateData2'),
}
export type PatrolLevel = keyof typeof patrolUnits

/** The person whose patrols are listed; `operatorId` is who looks at them from the top. */
export interface PatrolPerson {
  userId: number
  operatorId?: string
  dwId?: number
  mc?: string
}
export const patrolPerson = launch.json<PatrolPerson>('patrol')

/** The department whose publicity is shown, by how the district groups its units. */
export const publicityDepartments = {
  '/index_departments': saved.json<{ id: number; lev: number }>('subordinateData4'),
  '/index_department': saved.json<{ id: number; lev: number }>('subordinateData3'),
}

/** The unit whose publicity is meant, as the figures on one of their screens name it. */
export interface PublicityPlace {
  dwId?: number | string
  lev?: number | string
  path: '/statistical' | '/index_thisLevel' | keyof typeof publicityDepartments
  chooseId?: number
}

/** Which publicity records a list shows. */
export interface PublicityQuery extends PublicityPlace {
  /** The type of activity; empty for those of a person. */
  column: number | ''
  /** The period, like 2024-00-01 or 2024-03-01. */
  time: string
  operatorId?: number
}
export const publicityQuery = launch.json<PublicityQuery>('query')
/** Where its search looks. */
export const publicityScope = saved.json<PublicityPlace>('query_lev')

/** How the district grouped its units on the way down, and the level of the unit on display. */
export const publicityGrouping = launch.number('xcbxyype')
export const publicityLevel = launch.number('xcbxylev')

/** The count of the campaign whose records are listed. */
export interface CampaignDrill {
  unitId?: number
  type: number
  /** The period, and its kind: 1 month, 2 week, 3 day. */
  timeType: number
  time: string
  /** 1 the streets, 2 the departments. */
  unitType: number
  /** Name of the unit. */
  bttext?: string
}
export const campaignDrill = launch.json<CampaignDrill>('byxc_list')
/** What it counts, in words; and 2 where that is of one unit. */
export const campaignWord = launch.text('guanpai')
export const campaignOfUnit = launch.number('xjshow')

/** 1: the statistics stand within the data map, 2: behind the patrol or publicity hub. */
export const withinPatrols = launch.number('sjcxtjshow')

/** Tab of the data map: 1 map, 2 patrols, 3 publicity. */
export const dataMapTab = launch.number('sjcxindex')

/** Where the user works, as the search on the data map offers it. */
export interface SearchScope {
  get_flag: '完成'
  /** 0 the district, 1 a street or department, 2 a community. */
  lev: string
  jd_id: number | string
  jd_mc: string
  sq_id: number | string
  sq_mc: string
  /** Whether each can be chosen. */
  jd_select_flag?: '是' | '否'
  sq_select_flag?: '是' | '否'
}
export const searchScope = saved.json<SearchScope>('jdsqObj')
/** The streets and communities that can be chosen there. */
export const searchStreets = saved.list<AreaUnit>('jd_list')
export const searchCommunities = saved.list<AreaUnit>('sq_list')

/** What to search the data map for. */
export interface MapSearch {
  jdid?: number | string
  jdmc?: string
  sqid?: number | string
  sqmc?: string
  /** Kind and subkind. */
  lbid_b?: string
  lbmc_b?: string
  lbid_s?: number
  lbmc_s?: string
  mc?: string
  /** 2 any, 1 with hazards, 0 without; and what is done about them. */
  yhid_b?: number
  yhmc_b?: string
  yhid_s?: number
  yhmc_s?: string
}
export const mapSearch = saved.json<MapSearch>('data_map_searchObj')

/** "Y": patrol statistics of the edition that inspects equipment. */
export const dravikPatrols = saved.text<'Y'>('dk_sbss_xcpctj')
