// Ways to the gas stations: what they check and announce, and what their supervisors see of it.
import { listIn } from '@/common/asking/listIn'
import { open, openBelow } from '@/common/moving/navigation'
import { dateFormat } from '@/common/words/dates'
import { calendarMonth } from '@/positioned_patrol/keys'
import * as keys from './keys'
import type { CheckItem, SelfCheckRow } from './replies'
import type { SelfCheckHazard } from './selfCheck'

// --- Checks ---

/** The user's own station: how many checks it has made, and a new one. */
export const openSelfChecks = () => open('/jyz_rzy')

/** The checks of the day (1), the week (2) or the month (3), or the hazards of all of them (4). */
export const openSelfCheckList = (type: number) => open('/jyz_rzylist', { id: type })

/** One self-check, by the record and its inspection; the news only show it. */
export const openSelfCheck = (record: number | string, inspection: number | string) =>
  open('/jyz_ryz_listdetail', { id: record, ids: inspection, canEdit: 'false' })

/** One self-check from the station's own list: whoever may do so closes its hazard there. */
export const openSelfCheckRow = ({ noweInfoId, patrolTroubleshootId }: SelfCheckRow) =>
  open('/jyz_ryz_listdetail', { id: noweInfoId, ids: patrolTroubleshootId })

/** A new check. */
export function openSelfCheckForm() {
  keys.foundHazards.drop()
  return open('/jyz_rzy_xc')
}

/** What is wrong at one item of a check; the form leaves it among the others. */
export function openHazardForm(check: string, item: CheckItem, all: SelfCheckHazard[]) {
  keys.foundHazards.set(all)
  keys.hazardPlace.set(all.findIndex(({ patrolConfigId }) => patrolConfigId === item.id))
  keys.hazardOptions.set(listIn(item.subPatrolConfigList))
  keys.checkName.set(check)
  return openBelow('/jyz_rzy_xcdeilte')
}

// --- Risky processes ---

/** Those that a station has announced; without one, the user's own. */
export const openProcessReports = (station?: number) =>
  open('/jyz_zdgy_list', station === undefined ? {} : { dwId: station })

/** One of them; without one, a new report. */
export function openProcessReport(report?: number) {
  keys.reportMode.set(report === undefined ? 1 : 2)
  return open('/jyz_zdgy_listdetails', report === undefined ? {} : { id: report })
}

/** One of them, for the district to confirm. */
export const openConfirmation = (report: number) => open('/jyz_zdgy_spbf', { id: report })

// --- Supervisors ---

/** All stations that the user supervises. */
export const openStations = () => open('/jyz_index')

/** The days of this month on which a station has made no check. */
export function openUncheckedDays(station: number) {
  if (!calendarMonth.get()) calendarMonth.set(dateFormat(new Date(), 'yyyy/MM'))
  return open('/jyz_wwcjc', { dwId: station })
}
