// What the district answers about geological-hazard and flood points.
import type { StoredPhoto } from '@/archives/records'

/** GET /QueryStatisticalRatio/dzzhFxData. */
export interface PointTotals {
  daCount: number
  /** The user's unit, and the units below it. */
  dwId: number
  dwCount: { id: number; mc: string; fxAndDzzhNumber: number }[]
  /** Patrols of this year. */
  list: { time: number; num: number }[]
}

/** GET /QueryStatisticalRatio/dzzhFxList. */
export interface PointRow {
  id: number
  name: string
  address: string
  /** "longitude,latitude", or empty. */
  map: string
  remark: string
  /** Number of its patrol records. */
  xcNum: number
  /** What sort of slope, or of road that floods. */
  typeName?: string
}

/** GET /QueryStatisticalRatio/selectGetById. */
export interface PointRecord extends PointRow {
  /** The street. */
  dwMc: string
  dizhi: string
  jwd: string
  /** Photos and videos in one list. */
  fileInfos: StoredPhoto[]
}

/** GET /waterLevel: one day at one gauge. */
export interface WaterLevelDay {
  /** Metres; 0 or nothing while nobody has read it. */
  waterLevelValue?: number | null
  warningThreshold?: number | null
  /** The photo of the day, and those that the camera took. */
  imagePath?: string | null
  imageList?: { id: number; path: string; addTime: string }[] | null
  waterLevelWarningPointId?: number
}

/** GET /waterLevel/trend: the days of a month, in their order. */
export interface WaterLevelTrend {
  waterLevelValue: number | null
}

/** GET /partroInspection/GeologicalDisasterGetByName. */
export interface PointName {
  id: number
  name: string
}
