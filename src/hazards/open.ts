// Ways to the hazards of the user's area: their figures, one to follow up, a transfer to answer.
import { ask } from '@/common/asking/ask'
import { period } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import { shownInspection, shownItem } from '@/patrol_records/keys'
import * as keys from './keys'
import type { Transfer } from './keys'

type Id = number | string

const figures: Record<number, string> = {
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
    ok: 'any',
  })
  const role = Number(reply?.rows ?? NaN)
  const route = figures[role]
  if (!route) return
  drop(period, keys.hazardQuery, keys.figuresUnit, keys.streetFigures)
  drop(...Object.values(keys.drilledBy))
  keys.hazardRole.set(role)
  return open(route)
}

/** One hazard, to follow it up, hand it on or close it. */
export function openHazard(hazard: {
  inspection: Id
  item?: Id | null
  from?: string
  /** "": the list has no such flag; absent where there is no list. */
  ownLevel?: Id
  equipment?: boolean
  /** A district leader found it; the unit is the one that follows it up. */
  leader?: { unit: Id }
}) {
  const { inspection, item, from, ownLevel, equipment, leader } = hazard
  const shown = keys.shownHazard
  shown.inspection.set(inspection)
  shown.item.set(item)
  shown.ownLevel.set(ownLevel)
  shown.from.set(from)
  shown.equipment.set(equipment === undefined ? undefined : Number(equipment))
  if (!leader) return open('/yhzz_detail')
  shownInspection.set(inspection)
  shownItem.set(item ?? '')
  keys.figuresUnit.set({ shequid: leader.unit })
  return open('/yhzz_ldlz')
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
