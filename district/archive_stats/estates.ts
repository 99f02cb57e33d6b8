// Figures of residential communities and of single buildings.
import type { ArchiveStatistics, EstateTotals } from '../../src/archive_stats/replies'
import { ok0, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { archiveNumber, estatesIn, isAbout, type EstateRecord } from '../world/estates'
import { areaOf } from '../world/rights'
import { areasBelow, type Unit } from '../world/units'
import { statisticsOf } from './archives'
import { byUnit, monthly, timed, unitMeant } from './figures'

/**
 * Counts estates of one kind in a unit and below it, together with the patrols and hazards that
 * concern them. estateFigures gives its result the same shape as the figures of archives, which
 * lets statisticsOf build the reply for one route, while the other route spells the same counts in
 * its own fields. Estates have no categories, so that list stays empty. A patrol that matches
 * several estates still counts once.
 */
function estateFigures(world: World, kind: EstateRecord['kind'], unit: Unit) {
  const estates = estatesIn(world, kind, world.within(unit.id))
  const about = estates.map(({ id }) => isAbout(world, id))
  return {
    ...byUnit(world, unit, areasBelow(world.units, unit.id), estates, ({ community }, units) =>
      units.has(community),
    ),
    categories: [],
    ...monthly(world, (one) => about.some((isMeant) => isMeant(one))),
  }
}

/** The unit of the user (`type` 1) or the unit itself (2) that `id` names. */
function unitOfId({ world, number }: Call): Unit {
  const id = number('id')
  const person = world.people.find((one) => one.id === id)
  // The same `id` is a person's or a unit's, depending on `type`; an unknown person gives
  // undefined, which is refused below.
  const unit = number('type') === 1 ? person && world.unitOf(person) : world.unit(id)
  // The refusal is thrown, since the return value of this helper is a unit and not a reply.
  if (!unit) throw refuse('用户或单位不存在')
  return unit
}

export default {
  'equipmentArchive/statistics'(call) {
    const unit = unitMeant(call)
    const counted = estateFigures(call.world, 'xq', unit)
    // The list holds only estates that no unit below has claimed; the others are reached through
    // those units.
    return ok0<ArchiveStatistics>({
      ...statisticsOf(call.world, unit, counted),
      xqList: counted.own.map(({ id, name }) => ({ id, mc: name, jc: name })),
    })
  },

  /** `xqtype` 0 residential communities, 1 single buildings. */
  'archives/lookResidential'(call) {
    const { world, number } = call
    const unit = unitOfId(call)
    const isOwn = number('type') === 1
    const kind = number('xqtype') === 1 ? 'dtl' : 'xq'
    const counted = estateFigures(world, kind, areaOf(world, unit))
    const { objects, below, places, patrols, found, rectified } = counted
    const [building] = objects
    // A user whose unit has level 3 gets one building in `Data` instead of counts by place.
    const keepsOne = isOwn && kind === 'dtl' && unit.lev === 3
    // Where nothing lies below, the spread of 0 adds no field, so `dw` is missing rather than
    // empty. In `Data` the key follows the level: a street gives street_id, and the unit's own
    // remainder, which carries level 2, gives community_id.
    return ok0<EstateTotals>({
      houseAmount: objects.length,
      ...(below.length && {
        dw: places.map(({ id, jc, lev, count }) => ({ id, jc, lev, count })),
      }),
      Data: keepsOne
        ? building && { id: archiveNumber(building), name: building.name }
        : places.map(({ id, lev, count: COUNT }) => ({
            [lev === 1 ? 'street_id' : 'community_id']: id,
            COUNT,
          })),
      xunchaList: timed(patrols),
      yhList: { yhList: timed(found), zgList: timed(rectified) },
      ...(isOwn && {
        dwId: areaOf(world, unit).id,
        user: { dwid: unit.id, dwlxid: unit.dwlxid },
      }),
    })
  },
} satisfies Operations
