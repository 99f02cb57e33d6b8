// Ways to the hazards of the user's area: their figures, one to follow up, a transfer to answer.
import { ask } from '@/common/asking/ask'
import { fromScore, period, tappedFigure, tappedRow, type PeriodContext } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { drop, type Id } from '@/common/store'
import { user } from '@/common/user'
import type { ScreenPath } from '@/frame/routes'
import { shownInspection, shownItem } from '@/patrol/records/keys'
import * as keys from './keys'
import type { HazardQuery, Transfer } from './keys'

const figures: Record<number, ScreenPath> = {
  0: '/yhzz_btn',
  1: '/yhzz_btn1',
  2: '/yhzz_btn2',
  3: '/yhzz_btn1',
  4: '/yhzz_keshi',
  5: '/yhzz_keshi',
  6: '/yhzz_btn2',
}

/** The hazard figures that the user's role sees; a role without figures opens nothing. */
export async function openHazardFigures() {
  const reply = await ask<number>('/taskAssign/isPostOrGet', {
    query: { userId: user.id },
    ok: 'read',
  })
  const role = reply?.rows
  // Whoever has no role gets an empty text in its place.
  const route = typeof role === 'number' && figures[role]
  if (!route) return
  drop(period, keys.hazardQuery, keys.figuresUnit, keys.streetFigures)
  drop(...Object.values(keys.drilledBy))
  keys.hazardRole.set(role)
  return open(route)
}

/** A route of hazard figures, by the number under which the list of hazards knows it. */
const figureRoutes = ['/yhzz_btn', '/yhzz_btn1', '/yhzz_btn2', '/yhzz_keshi'] as const
export type FiguresRoute = (typeof figureRoutes)[number]

/** The figures behind a count in a table by unit: those of the unit, or of the people in it. */
export function openUnitFigures(
  to: FiguresRoute,
  { id, name }: { id: Id; name: string },
  by: { from: FiguresRoute; column: number; period: PeriodContext } & HazardQuery,
) {
  const { from, column: type, period: shown, isChange, isChanges } = by
  const level = figureRoutes.indexOf(from)
  period.set(shown)
  // The figures of a community count every column.
  keys.drilledBy.column.set(level === 1 && to === '/yhzz_btn2' ? undefined : type)
  keys.drilledBy.level.set(level || undefined)
  keys.drilledBy.name.set(level ? name : undefined)
  keys.figuresUnit.set({ shequid: id, type })
  if (!level) {
    keys.drilledBy.ownLevel.set(0)
    keys.streetFigures.set({ type, sqid: id })
  }
  keys.hazardQuery.set({ cx_type: 'xqda', type, from, sqid: id, isChange, isChanges })
  return open(to, { userid: id })
}

/** The hazards behind an entry of a chart, or those of a person. */
export function openHazardList(
  query: HazardQuery,
  by: {
    btn: number
    item: { mc?: string }
    period: PeriodContext
    /** The unit that the figures show; none where it is the user's own. */
    unit?: Id
  },
) {
  keys.hazardQuery.set(query)
  tappedFigure.set(by.item)
  period.set(by.period)
  keys.figuresUnit.set(by.unit === undefined ? undefined : { shequid: by.unit })
  if (query.cx_type === 'keshi') keys.shownPerson.set(query.sqid)
  else keys.listOpenedBy.set(by.btn)
  if (!by.btn) keys.drilledBy.ownLevel.set(query.isJdBm)
  // Only people are looked at by the row that led to them.
  if (by.btn !== 3) keys.drilledBy.name.drop()
  keys.hazardOffset.drop()
  return open('/yhzz_list')
}

/** The search over all hazards that the user may see. */
export const openHazardSearch = () => open('/yhzz_search')

/** One hazard, to follow it up, hand it on or close it. */
export function openHazard(hazard: {
  inspection: Id
  item?: Id | null
  from?: string
  /** "": the list has no such flag; absent where there is no list. */
  ownLevel?: Id
  equipment?: boolean
  /** A district leader found it; the unit is the one that follows it up, if not the user's own. */
  leader?: { unit?: Id }
}) {
  const { inspection, item, from, ownLevel, equipment, leader } = hazard
  const shown = keys.shownHazard
  shown.inspection.set(inspection)
  shown.item.set(item)
  shown.ownLevel.set(ownLevel)
  shown.from.set(from)
  shown.equipment.set(equipment === undefined ? undefined : Number(equipment))
  shownInspection.set(inspection)
  shownItem.set(item ?? '')
  if (!leader) return open('/yhzz_detail')
  keys.figuresUnit.set(leader.unit === undefined ? undefined : { shequid: leader.unit })
  return open('/yhzz_ldlz')
}

/** What a camera saw: an object thrown from height, or smoke. The row tells which, where there is one. */
export function openAlert(id: Id, row?: object) {
  tappedRow.set(row)
  fromScore.drop()
  return open('/yhzz_gkpwdetail', { id, ids: 14 })
}

/** How many hazards each person has handed over and received. */
export const openTransferCounts = () => open('/yhzz_lzjl')

/** The hazards that one person has handed over, or received. */
export function openTransfers(person: Id, side: 'sent' | 'received') {
  keys.transfersOf.set(person)
  keys.hazardOffset.drop()
  return open(side === 'sent' ? '/yhzz_yjlist' : '/yhzz_jslist')
}

const transfers = {
  /** Accept or refuse it. */
  answer: ['/yhzz_yjjs'],
  /** Take it back and send it anew. */
  renew: ['/yhzz_yjcz'],
  /** Look at it, as its sender or its receiver. */
  sent: ['/yhzz_yjxq', { xqtype: 1 }],
  received: ['/yhzz_yjxq', { xqtype: 2 }],
} as const

/** A transfer of a hazard from one unit to another. */
export function openTransfer(transfer: Transfer, to: keyof typeof transfers) {
  keys.shownTransfer.set(transfer)
  const [route, query] = transfers[to]
  return open(route, query)
}
