// Ways to the residential communities and single buildings: in figures, their records, and what is in them.
import { drillPath } from '@/archive_stats/keys'
import { resetDrill } from '@/archive_stats/open'
import { areaKind, areaWord } from '@/archives/keys'
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { openSheet } from '@/common/choosing/sheets'
import { open } from '@/common/moving/navigation'
import type { FieldRow } from '@/common/showing/FieldRows.vue'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import type { ScreenPath } from '@/frame/routes'
import { formatJwd, type Point } from '@/platform/map/points'
import * as keys from './keys'
import type { EstateRow, Scope, Spot } from './records'
import { pointOf, shapeOf } from './shapes'

/** The residential communities of the user's area. */
export function openCommunityStats() {
  areaWord.set(kindAs('xq', 'label'))
  keys.ownBuilding.drop()
  return open('/xq_ti_tu_1')
}

const levels: Record<number, ScreenPath> = {
  1: '/dtl_ti_tu_1',
  2: '/dtl_ti_tu_2',
  3: '/dtl_ti_tu_3',
}

/** The single buildings of the user's area, or the one that the user belongs to. */
export function openSingleBuildingStats(
  unit: { id: number | string; lev: number; jc: string },
  ownBuilding: boolean,
) {
  // The home screen may have failed to learn the rank.
  const route = ownBuilding ? levels[3] : levels[user.rank ?? unit.lev + 1]
  if (!route) return
  areaWord.set(kindAs('dtl', 'label'))
  areaKind.set(kindAs('dtl', 'deletion'))
  resetDrill()
  if (ownBuilding) keys.ownBuilding.set('Y')
  // A street's screen takes its unit from the path that the district's would have written.
  else if (route === levels[2]) drillPath.set([unit])
  return open(route)
}

/** The residential communities or single buildings of one unit, headed by its name. */
export function openEstates(kind: 'xq' | 'dtl', unit: { id: Id; lev: number; name: string }) {
  const { id, lev, name } = unit
  keys.listedEstatesTitle.set(name)
  keys.listedEstates.set({ id, type: 2, lev, xqtype: kind === 'dtl' ? 1 : 0 })
  return open('/xqdtl_list')
}

// --- Records ---

/** A residential community (`xq`) or a single building (`dtl`) with everything in it, on the map. */
export function openEstateRecord(kind: 'xq' | 'dtl', id: Id) {
  keys.estateWord.set(kindAs(kind, 'label'))
  keys.recordStays.drop()
  return open(`/xqda_${kind}`, { id })
}

/** The record of a residential community that equipment and cameras know as a unit. */
export async function openEstateOfUnit(unit: Id) {
  const query = { dwid: unit, xqtype: 0, page: 1, rows: 50 }
  const reply = await ask<EstateRow[]>('/archives/ListResidential', { query, ok: 1 })
  if (!reply) return
  const record = listIn(reply.rows).find(({ dwid }) => String(dwid) === String(unit))
  return record ? openEstateRecord('xq', record.id) : notice('暂无小区档案')
}

/** The flats of a house with their owners: to look at (`ck`), or each with its page (`edit`). */
export const openFlats = (estate: Id, house: Id, way: 'ck' | 'edit') =>
  open('/xqyzxx', { type: way, id: estate, ld_id: house })

/** What the map says of something that was tapped. */
export const openPart = (rows: FieldRow[]) => openSheet(() => import('./PartSheet.vue'), { rows })

/** The form of a record, from its page. */
export function openForm(path: ScreenPath, query: Record<string, Id>) {
  keys.formBegins.set('Y')
  return open(path, query)
}

// --- What was measured, on a map of its own ---

const spotOf = ({ lng, lat }: Point) => JSON.stringify({ longitude: lng, latitude: lat })

/** The way to the map of a scope; none where there is nothing to see. */
export function wayToScope(scope: Scope) {
  const shape = shapeOf(scope)
  if (!shape) return
  const query =
    'path' in shape
      ? {
          map_type: '正常模式',
          list: JSON.stringify(shape.path.map((point) => ({ jwd: formatJwd(point) }))),
        }
      : { map_type: '简便模式', one: spotOf(shape.centre), radius: shape.radius }
  return () => open('/xqda_map', { type: 'line', ...query })
}

/** The way to the map of one place. */
export function wayToSpot(spot: Spot) {
  const at = pointOf(spot)
  return at && (() => open('/xqda_map', { type: 'point', one: spotOf(at) }))
}

// --- Measuring on the spot. It is saved there: who comes back loads the record again. ---

/** Where the user walks around an estate (`xq`) or a public area in it (`gq`), or sets a circle. */
export const measureScope = (estate: Id, area?: Id) =>
  open('/xqda_map_line', { id: estate, type: area ? 'gq' : 'xq', gq_id: area })

/** Where the user stands at a house (`ld`) or a facility (`sssb`) of an estate, and records that. */
export const measureSpot = (estate: Id, kind: 'ld' | 'sssb', id: Id) =>
  open('/xqda_map_point', { id: estate, type: kind, [`${kind}_id`]: id })
