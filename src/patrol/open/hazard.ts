// The hazard record of an inspection that stands outside the patrol of the moment.
import { backTo, open } from '@/common/moving/navigation'
import { drop, type Id } from '@/common/store'
import * as keys from '../keys'
import type { WorkRow } from '../records/replies'
import { forgetDetails, forgetPatrol } from '../starting/forgetPatrol'

/** `row` is the check item, which is answered 否 once its hazard is recorded. */
function handOver(row: Omit<keys.HazardItem, 'btnType'>, inspection: Id) {
  goOnWith(inspection)
  keys.hazardItem.set({ ...row, btnType: '否' })
}

function goOnWith(inspection: Id) {
  if (inspection !== keys.inspection.get()) {
    forgetPatrol()
    forgetDetails()
    drop(keys.scanned, keys.archiveHandle)
  }
  // They would head it as its object and its people.
  drop(keys.patrolObject, keys.patrolTeam, keys.inspector)
  keys.inspection.set(inspection)
}

/** A check item of the form of a new patrol. */
export function openItemHazard(item: Omit<keys.HazardItem, 'btnType'>, inspection: Id) {
  handOver(item, inspection)
  return open('/yinhuanhard', { id: item.patrolConfigId, standardId: item.standardId })
}

/** A row of the work list of an inspection. */
export function openWork({ id, name, isNo }: WorkRow, inspection: Id) {
  handOver({ id, name }, inspection)
  return open('/yinhuanhard', { id, isNo, name })
}

/** From the work list of an inspection back to its check list. */
export function leaveWork(inspection: Id) {
  if (inspection && inspection !== keys.inspection.get()) goOnWith(inspection)
  backTo('/detail_list')
}
