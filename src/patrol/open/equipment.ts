// The end of a patrol of equipment.
import { back } from '@/common/moving/navigation'
import { thisStay } from '@/common/moving/stay'
import { endLater, endNow } from '../checking/offlineEquipment'
import { openInspection } from '../keys'
import { endPatrol } from '../starting/unfinished'

/**
 * The end of a patrol of equipment whose hazards are settled: at once, or as soon as there is a
 * network. It isn't signed, so it leads back over the check list.
 */
export async function endEquipmentPatrol() {
  const inspection = openInspection.get()!
  const stillHere = thisStay()
  const end = await endNow(inspection)
  if (!end) return
  if (end === 'unreached') void endLater(inspection)
  endPatrol(inspection)
  stillHere()
  openInspection.drop()
  back(2)
}
