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
  unitsInfo?: { unitsId: number; unitsName: string; lev: number } | null
  count?: Partial<Record<'quarters' | 'hospital' | 'enterprise' | 'other', number | null>> | null
  list?: { unitsId: number; unitsNma: string; lev: number; videoCount: number }[] | null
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
  unitName?: string | null
  total?: number | null
  pieChart?:
    { type: string; percentage?: number | null; count?: number | null; id?: number }[] | null
  list?: { type: string; count: number }[] | null
}
