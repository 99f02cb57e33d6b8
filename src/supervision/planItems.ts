// Records that were made for inspection plans, as the lists of them get them.
import type { Codes } from '@/common/showing/marks'
import type { RecordRef } from '@/patrol/open/records'

export interface PlanItemRow extends Codes {
  /** The inspection and its check item; 0 where there was none. */
  patrolTroubleshootId: number
  patrolTroubleshootInfoId?: number
  /** A record in free form. */
  noweInfoId: number
  /** What was written down in place of an inspection. */
  commitId: number
  /** Kind of the object. */
  type?: string
  unitsName?: string
  ptPerson?: string
  niAddtime?: string
}

/** One page of /monitoringPlan/planList. */
export interface PlanItems {
  list: PlanItemRow[]
  total: number
}

/** The inspection or the record in free form behind a row. */
export const recordOf = (row: PlanItemRow): RecordRef => ({
  inspection: row.patrolTroubleshootId,
  item: row.patrolTroubleshootInfoId,
  free: row.noweInfoId,
})
