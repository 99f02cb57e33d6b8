// The scanner for the plates of objects, and the card of what was scanned.
import { archiveAs } from '@/archives/kinds'
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { kindFrom } from '@/common/words/kinds'
import * as keys from '../keys'
import type { StartedFrom } from '../keys'

/** The scanner for the plate of an object. */
export function openScanner(from: StartedFrom) {
  drop(keys.patrolObject, keys.archiveHandle, keys.leaderInspects, ...keys.olderChoice)
  drop(...Object.values(keys.chosenTasks))
  keys.startedFrom.set(from)
  return open('/xcpc_scan')
}

/** The card of a scanned object; nothing for a plate of a kind that has none. */
export function openScanned(plate: { id: string; type: string }) {
  keys.scanned.set(plate)
  const card = archiveAs(kindFrom('plate', plate.type), 'card')
  return card && open(card)
}
