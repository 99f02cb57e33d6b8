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

// --- Figures ---

/** The unit that the figures show, with the column it was opened by. */
export const figuresUnit = saved.json<{ shequid: number | string; type?: number }>('yhzz')
export const streetFigures = saved.json<{ type?: number; sqid?: number | string }>('yhzz_p')

/** How the figures were entered: own-level flag, column 1 to 4, level 1 or 2, and the row's name. */
export const drilledBy = {
  ownLevel: launch.number('isbenji'),
  column: launch.number('jdnum'),
  level: launch.number('jdbm'),
  name: launch.text('shequname'),
}

/** The hazards behind one figure. */
export interface HazardQuery {
  /** Of a category or a unit, of a disposition, of a person. */
  cx_type?: 'xqda' | 'yhlb' | 'keshi'
  /** The category; the disposition by its place in the chart; the column of a unit. */
  type?: number | string
  /** Heads the list. */
  name?: string
  /** Unit or person. */
  sqid?: number | string
  isBenji?: number
  /** The switch of the figures, and whether they offer it. */
  isChange?: number
  isChanges?: number
  /** How the district groups its units. */
  isJdBm?: number
  from?: string
}
export const hazardQuery = saved.json<HazardQuery>('yhzz_params')

/** Which figures opened the list: 0 of the district, 1 a street, 2 a community, 3 people. */
export const listOpenedBy = saved.number('btn')
export const shownPerson = saved.id('yhzz_keshi')
/** Where the list of hazards, or of received transfers, was scrolled to. */
export const hazardOffset = saved.number('yh_list_scrollTop')

// --- Transfers ---

/** Whose transfers are listed. */
export const transfersOf = launch.id('yhzz_yjlist_userId')

/** One transfer of a hazard, as the work list and the transfer lists have it. */
export interface Transfer {
  noweInfoId: number | string
  patrolCirculationRecordId: number | string
  [more: string]: unknown
}
export const shownTransfer = launch.json<Transfer>('yhzz_yjcz_item')
