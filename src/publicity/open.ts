// Ways to publicity records.
import { openedRecord, period } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { withinPatrols } from '@/data_map/keys'
import { shownPublicity } from './keys'

/** The types of activity, to choose one for a new record. */
export function openPublicity() {
  period.drop()
  withinPatrols.set(2)
  return open('/xcbs_index')
}

/** The record of one activity; `list` is the route that it stands on, without its stroke. */
export function openPublicityRecord(id: number | string, list: string) {
  openedRecord.set(1)
  shownPublicity.set({ id, lujing: list })
  return open('/xcbs_detail')
}
