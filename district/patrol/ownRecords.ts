// Patrol records: the user's own, and one of them in full.
import type { InspectionRecord } from '../../src/patrol/records/inspection'
import type { OwnRecords } from '../../src/patrol/records/replies'
import { ok, ok0, paged, refuse, type Operations } from '../http/operations'
import { inspectionIn } from '../world/patrol'
import { ownRow, patrolRecords, recordDetail } from '../world/records'

export default {
  /** What the user has inspected, or taken part in. */
  'SearchScreen/selectSearchScreenByUnitsId'({ world, user, number }) {
    // Taking part counts only for people entered with a user id; somebody written down by name
    // alone does not find the record here.
    const found = patrolRecords(
      world,
      (one) => one.user === user.id || one.people.some((person) => person.user === user.id),
    )
    // The total counts everything found, not the rows of this page, so a phone can tell whether
    // more follow.
    const [rows, total] = paged(found, number('page'), number('pageSize'))
    return ok0<OwnRecords>({ list: rows.map((record) => ownRow(world, record)), total })
  },

  'SearchScreen/selectTroubleShootById'(call) {
    const { world, user, number } = call
    const inspection = inspectionIn(call, 'ptId')
    // An open patrol can still change, so its record is refused until it has ended.
    if (!inspection.finished) return refuse('巡查尚未结束')
    return ok<InspectionRecord>(recordDetail(world, user, inspection, number('ptInfoId')))
  },
} satisfies Operations
