// The end of an inspection whose hazards are all settled: the signatures, or for equipment none.
import { ask } from '@/common/ask'
import { kindAs } from '@/common/kinds'
import * as patrol from '@/patrol/keys'
import { climate } from '@/patrol/offlineEquipment'
import { getzhuan } from './completion'
import type { Marks } from './InspectionMarks.vue'
import { leaveEquipmentPatrol, openSignatures } from './open'

/** The archive record on which the inspection is booked. */
function bookedOn() {
  const { id: daId, type, jwd, oldjwd } = patrol.archiveHandle.get() ?? {}
  if (daId === undefined || daId === null) return {}
  // Objects without a position get the one where the patrol began.
  return { daId, type: kindAs(type, 'finish'), jwd: (!oldjwd && jwd) || undefined }
}

/** Tells whether the backend took it. */
export async function confirmInspection(patrolTroubleshoot: number, marks: Marks) {
  const reply = await ask('/partroInspection/dangerListConfirm', {
    query: { patrolTroubleshoot, ...marks, ...bookedOn() },
  })
  if (!reply) return false
  void getzhuan(patrolTroubleshoot)
  await openSignatures('/trouble_list')
  return true
}

export async function endEquipmentPatrol() {
  const query = { ptId: patrol.openInspection.get(), ...climate() }
  if (await ask('/partroInspection/saveEquipment', { query })) leaveEquipmentPatrol()
}
