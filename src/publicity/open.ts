// Ways to publicity records.
import { openedRecord, period } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import type { Id } from '@/common/store'
import { withinPatrols } from '@/data_map/keys'
import { openRecord } from '@/patrol/open/records'
import type { CountedRecord } from '@/patrol/records/replies'
import { completes } from '@/three_years/keys'
import { chosenType, chosenTypes, dutyLeaders, shownPublicity } from './keys'
import { isActivity, reportType } from './kinds'
import type { ActivityType, PublicityRow } from './replies'

/** The types of activity, to choose one for a new record. */
export function openPublicity() {
  period.drop()
  withinPatrols.set(2)
  return open('/xcbs_index')
}

/**
 * A new record of some types of activity; with the three-year task that it is made for, or the leaders whose
 * duty it fulfils.
 */
export function openPublicityForm(
  types: ActivityType[],
  { threeYearTask, leaders }: { threeYearTask?: Id; leaders?: Id[] } = {},
) {
  completes.set(threeYearTask)
  dutyLeaders.set(leaders?.join())
  chosenType.set({ ...types.at(-1)!, router: '/statistical' })
  chosenTypes.set(types.map(({ id }) => id).join())
  return open('/xcbs_add')
}

/** A new information report. */
export function openReportForm(type: ActivityType) {
  chosenType.set({ ...type, router: '/statistical' })
  return open('/infobaosong')
}

/** The record of one activity; `list` is the route that it stands on, without its stroke. */
export function openPublicityRecord(id: Id, list: string, type?: string | null) {
  openedRecord.set(1)
  shownPublicity.set({ id, lujing: list })
  return open(type === reportType ? '/infodetail' : '/xcbs_detail')
}

/** A record that counts for something, of a patrol or of publicity; some rows have none. */
export function openCountedRecord(row: CountedRecord, list: string) {
  if (!row.id) return
  return isActivity(row.type)
    ? openPublicityRecord(row.ptId || row.id, list)
    : openRecord({ inspection: row.ptId, item: row.infoId, free: row.id })
}

/** The record behind a row of any list. */
export const openPublicityRow = ({ id, noweId, type }: PublicityRow, list: string) =>
  id ? openPublicityRecord(id, list, type) : openRecord({ free: noweId, older: 'publicity' })
