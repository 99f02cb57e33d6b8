// What the district answers about patrol routes, and about the patrols that follow them.
import type { Id } from '@/common/store'

/** One point of a route; positions are "longitude,latitude". */
export interface RoutePoint {
  dataid: Id
  address: string
  jwd: string
  /** When it was registered in this patrol; "00:00" while it was not. */
  addtime: string
}

/** POST getSpotInspectionRecord with `isType` 1: a patrol that is walked. */
export interface LivePatrol {
  /** Its points, in the order of the route. */
  isEnd: RoutePoint[]
  spotInspectionRecordTime: { BeginDateTime: string }
  spotInspectionRecordSix: PatrolSettings[]
  spotInspectionRecordFive: PatrolNote[]
  spotInspectionRecordTwo: PatrolStaff[]
}

export interface PatrolSettings {
  /** Metres within which a point counts as reached. */
  ScopeOfRecognition: number
  /** Milliseconds from one position to the next. */
  RunSecond: number
  /** Every so many positions one goes into the track. */
  RecordGap: number
}

export interface PatrolStaff {
  addusername: string
  /** Names joined by blanks. */
  worker: string
}

export interface PatrolNote {
  /** 1 text, 2 voice, 3 photo, 4 video. */
  type: 1 | 2 | 3 | 4
  /** The text, or the path of the file. */
  FilePath: string
  /** Seconds of a recording. */
  times?: number | string
}

/** POST getSpotInspectionRecord with `isType` 2: a patrol that has ended. */
export interface WalkedPatrol {
  spotInspectionRecordFour: { sr_jwd: string; addtime: string }[]
  spotInspectionRecordTime: {
    BeginDateTime: string
    sra_BeginTime: string
    sra_EndTime: string
    isAbnormal: number
  }
  spotInspectionRecordFive: PatrolNote[]
  spotInspectionRecordTwo: PatrolStaff[]
}

/** POST getSpotInspectionRecord without `isType`: the points of a route. */
export interface RouteLine {
  list: { address: string; jwd: string }[]
}

/** POST endSpotInspection outside its time. */
export interface EndWindow {
  spotInspectionRecordTime: { BeginTime1: string; EndTime1: string }
}

/** POST getUserList: who can walk along. */
export interface Worker {
  userid: Id
  userName: string
  /** Not 0: on the staff of the patrol already. */
  IsChoese: number
}

/** POST SpotInspectionRecordCalendarView. */
export interface CalendarDay {
  t_date: string
  t_day?: string
  /** 1 running or partly done, 2 missed, 3 done, 4 nothing due. */
  t_state: 1 | 2 | 3 | 4
  /** Of a street, on the first day: its name and its communities. */
  community?: { id: number; mc: string }[]
  street?: { mc: string }[]
}

/** POST getSheQuMX. */
export interface PatrolRow {
  dataid: Id
  title: string
  worker: string
  /** The day. */
  addtime: string
  begintime: string
  endtime: string
  /** 0 running. */
  status: number
  isAbnormal: number
}

/** POST getSpotInspectionMapList. */
export interface RouteCards {
  spotInspectionMapListMethod: RouteCard[]
  /** 4: also routes that are not due today can be walked. */
  data: { permission: number }
}

interface RouteCard {
  /** The points; the first one also says what the card shows. */
  list: (CardPoint & Partial<CardFacts>)[]
}
export interface CardPoint {
  jwd: string
  address: string
}
export interface CardFacts {
  /** The route. */
  dataid: Id
  title: string
  /** Weekdays and times as texts. */
  wee: string
  ti: string
  /** Number of points. */
  dws: number
  /** 1: due today. */
  isWorkingDa: number
  /** Not 0: today's patrol has ended. */
  isEnd: number
  /** Who goes on with today's patrol at once, and that patrol. */
  adduserid?: Id
  SrDataid?: Id
}

/** POST getSpotInspectionList. */
export interface RouteRow {
  xh: number
  title: string
  /** Number of points. */
  dianwei: number
  dataid: Id
  /** One for each weekday. */
  dataList: RouteDay[]
}
interface RouteDay {
  mc: string
  /** Not 0: the route is walked on it. */
  IsChoose: number
  beginTime?: string
  endTime?: string
  beginTime1?: string
  endTime1?: string
}

interface Named {
  id: number
  jc: string
}
/** GET insertGetSpotInspectioPageData: what a route is made of. */
export interface RouteChoices {
  day: { dataid: Id; mc: string }[]
  type: { dataid: Id; mc: string }[]
  jiedao: Named[]
  shequ: (Named & { lev: number; dwlxid: number })[]
  qiyi: Named[]
}

/** GET selectSpotInspection: a route to change. */
export interface StoredRoute {
  weekSpotInspection: { dataid: Id }[]
  /** The points; the first one also has what belongs to the route. */
  spotInspection: (StoredPoint & Partial<RouteFacts>)[]
}
export interface StoredPoint {
  SpotInspection_location_dataid: Id
  xh: number
  address: string
  jwd: string
}
export interface RouteFacts {
  title: string
  jdid: number
  jdmc: string
  sqid: number
  sqmc: string
  lxid: Id
  lxmc: string
  beginTime: string
  endTime: string
  beginTime1: string
  endTime1: string
}
