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
