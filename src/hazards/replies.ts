// What the backend answers about hazards, as far as no other file here is about it.
import type { FoundRecord, ObjectRecord } from '@/patrol/records/replies'

/** A hazard behind a figure. */
export interface HazardRow extends ObjectRecord {
  /** 2 a district leader's inspection, 3 one of equipment. */
  patrol_categories?: number
  /** Subject of a leader's inspection. */
  theme?: string
  address?: string
  addTime?: string
}

export interface HazardRows {
  list: HazardRow[]
  total: number
}

/** A hazard that a search has found. */
export interface FoundHazard extends FoundRecord {
  noweInfoId: number
}

export interface FoundHazards {
  /** The user's own unit. */
  user?: { dwid?: number }
  list: FoundHazard[]
  total: number
}

/** How many hazards somebody has handed over and received. */
export interface TransferCounts {
  dwName: string
  userName: string
  transferNum: number
  receiveNum: number
  userId: number
}
