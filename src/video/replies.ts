// What the backend answers about cameras.

/** A camera of the district. */
export interface Camera {
  id: number
  /** Sent back with the id. */
  group: number
  /** Path of its picture. */
  imgUrl: string
  /** Where it hangs. */
  seatNum: string
}

/** Why a viewing ended, or can't begin yet. */
export interface ViewingMessage {
  infoStatus: string
}

/** Cameras by category and by unit. */
export interface CameraCounts {
  unitsInfo: { unitsId: number; unitsName: string; lev: number }
  count: { quarters: number; hospital: number; enterprise: number; other: number }
  list: { unitsId: number; unitsNma: string; lev: number; videoCount: number }[]
}

/** A camera of the outside service. */
export interface OutsideCamera {
  unitName: string
  address: string
  seatName: string
  cameraId: string
  /** Address whose query names the server and the stream. */
  vedioUrl?: string | null
}

/** The outside service's cameras by category and by group. */
export interface OutsideCounts {
  unitName: string
  total: number
  pieChart: { type: string; percentage: number; count: number; id?: number }[]
  list: { type: string; count: number }[]
}
