// Ways to the gas stations: what they check and announce, and what their supervisors see of it.
import { open } from '@/common/moving/navigation'

/** The user's own station: how many checks it has made, and a new one. */
export const openSelfChecks = () => open('/jyz_rzy')

/** One self-check, by the record and its inspection; the news only show it. */
export const openSelfCheck = (record: number | string, inspection: number | string) =>
  open('/jyz_ryz_listdetail', { id: record, ids: inspection, canEdit: 'false' })

/** The risky processes that a station has announced; without one, the user's own. */
export const openProcessReports = (station?: number) =>
  open('/jyz_zdgy_list', station === undefined ? {} : { dwId: station })

/** One of them, for the district to confirm. */
export const openConfirmation = (report: number) => open('/jyz_zdgy_spbf', { id: report })

/** All stations that the user supervises. */
export const openStations = () => open('/jyz_index')
