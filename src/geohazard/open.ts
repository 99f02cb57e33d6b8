// Ways to the figures, records and forms of geological-hazard and flood points, and to the water level.
import { areaWord, unitTitle } from '@/archives/keys'
import { openedRecord } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { drop, type Id } from '@/common/store'
import { kindAs, type KindIn } from '@/common/words/kinds'
import { inspection, openInspection } from '@/patrol/keys'
import {
  inspectedHomes,
  pickedPlace,
  recordedVoice,
  shownInspection,
  shownItem,
} from '@/patrol/records/keys'
import * as keys from './keys'

/** The points of the user's area in figures. */
export function openPointStats(kind: KindIn<'point'>) {
  keys.heading.set(kindAs(kind, 'heading'))
  const label = kindAs(kind, 'label')
  areaWord.set(label)
  unitTitle.set(label)
  return open('/dzzhfx')
}

/** The points of a unit, whose name heads them; "" for the user's whole area. */
export function openPoints({ id, name }: { id: number | string; name: string }) {
  keys.pointUnit.set(id)
  keys.pointUnitName.set(name)
  return open('/dzzhfxlist')
}

/** The form of a point patrol: a new one, or a stored record to change. The point itself is picked before. */
export function openPointForm(id: Id, stored?: object) {
  // The form shares its place and voice with the ordinary patrol, and would show those.
  drop(inspectedHomes, pickedPlace, recordedVoice, keys.signing)
  inspection.set(id)
  if (!stored) openInspection.set(id)
  keys.pointFormMode.set(stored ? 1 : 2)
  keys.storedPointPatrol.set(stored)
  return open('/dzzh')
}

/** From the form of a point patrol to its signatures; also to those that were begun earlier. */
export function openPointSignatures({ first = false } = {}) {
  keys.signing.set(first ? 1 : 2)
  return open('/dzzhqm')
}

/** Today's water level and its warnings. */
export const openWaterLevel = () => open('/swyj_dome')

/** A patrol that was made from a photo. */
export function openPhotoPatrol({ inspection, item }: Record<'inspection' | 'item', number>) {
  openedRecord.set(1)
  shownInspection.set(inspection)
  shownItem.set(item)
  return open('/dzzhtpsblist')
}
