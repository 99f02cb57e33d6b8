// What opens the hazard figures, a hazard to follow up, and its transfers between units.
import { launch, saved } from '@/common/store'

/** Role of the user in the figures: 0 district, 1 3 street or department, 2 6 community, 4 5 section. */
export const hazardRole = saved.number('yhzz_quanxian')

/** The hazard to follow up, its own-level flag, and the route that opened it. */
export const shownHazard = {
  inspection: saved.id('yh_detail_patrolTroubleshootId'),
  item: saved.id('yh_detail_patrolTroubleshootInfoId'),
  ownLevel: saved.id('yh_detail_isBenji'),
  from: saved.text('yh_detail_from'),
  /** 1: a hazard of equipment. */
  equipment: launch.number('sssbyhzz_detail'),
}

/** The unit that the figures show, with the column it was opened by. */
export const figuresUnit = saved.json<{ shequid: number | string; type?: number }>('yhzz')
export const streetFigures = saved.json<{ type?: number; sqid?: number | string }>('yhzz_p')

/** The hazards behind one figure. */
export const hazardQuery = saved.json<Record<string, unknown>>('yhzz_params')

/** How the figures were entered: own-level flag, column 1 to 4, level 1 or 2, and the row's name. */
export const drilledBy = {
  ownLevel: launch.number('isbenji'),
  column: launch.number('jdnum'),
  level: launch.number('jdbm'),
  name: launch.text('shequname'),
}

/** One transfer of a hazard, as the work list and the transfer lists have it. */
export interface Transfer {
  noweInfoId: number | string
  patrolCirculationRecordId: number | string
  [more: string]: unknown
}
export const shownTransfer = launch.json<Transfer>('yhzz_yjcz_item')
