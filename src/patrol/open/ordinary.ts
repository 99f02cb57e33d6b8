// Ways into an ordinary patrol, and on from its record.
import type { LocationQueryRaw } from 'vue-router'
import { back, open } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { drop, type Id } from '@/common/store'
import * as keys from '../records/keys'

/** A patrol in free form: a new one, or a record to change. */
export function openOrdinaryPatrol(record?: Id) {
  drop(
    keys.inspectedHomes,
    keys.pickedPlace,
    keys.placeStart,
    keys.recordedVoice,
    keys.signedRecord,
  )
  return open('/ordinary_inspection', record === undefined ? undefined : { id: record })
}

/** 完成, after the signatures of a patrol in free form. */
export function leaveOrdinaryPatrol() {
  void notice('巡查已完成')
  back(3)
}

/** The residences that were inspected; the voice recorded so far waits for the form. */
export function pickHomes(voice: { dataUrl?: string; dataUrlTime?: string }) {
  keys.recordedVoice.set(voice)
  return open('/ordinary_inspection/ZGFList')
}

/** Another look at a record in free form. */
export const openFollowUp = (record: LocationQueryRaw) => open('/genzongxc', record)

/** How a record in free form was handled, to close it. */
export function openHandling(record: Id, category: string | undefined, more?: LocationQueryRaw) {
  keys.followedCategory.set(category)
  return open('/chulipage', { ids: 14, ...more, id: record })
}
