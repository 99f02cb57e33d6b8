// Figures of dangerous houses and of converted rural housing.
import type { ArchiveStatistics, HousingTotals } from '../../src/archive_stats/replies'
import { ok0, type Operations } from '../http/operations'
import { archiveRows } from '../world/archiveRows'
import { unitIn } from '../world/rights'
import { statisticsOf } from './archives'
import { counts, figures, unitMeant } from './figures'

/**
 * Counts the dangerous houses and the converted rural houses of one unit. Both operations let
 * `unitMeant` settle the unit, hand it with the kind to `figures`, and then reshape the result
 * under the field names of the reply.
 */
export default {
  /** Whoever works in a community or a section sees no units below it, but the houses. */
  'dilapidatedHouse/statistics'(call) {
    const { world, user } = call
    const unit = unitMeant(call)
    const counted = figures(world, 'wf', unit)
    // The level comes from the unit that the call names, else from the user's own: at 0 or 1 the
    // list stays empty, from 2 on it holds the houses.
    const { lev } = unitIn(call) ?? world.unitOf(user)
    return ok0<ArchiveStatistics>({
      ...statisticsOf(world, unit, counted),
      dilapidatedHouseList: lev < 2 ? [] : archiveRows(world, counted.objects),
      Data: counted.places.map(({ id, lxMc }) => ({ dwid: id, lxmc: lxMc })),
    })
  },

  'farmingTurnNot/nzfData'(call) {
    const { world } = call
    const unit = unitMeant(call)
    const { objects, places, patrols, found, rectified } = figures(world, 'nzf', unit)
    // Each month goes out twice, as `time` with `num` and as `momth` with `count`.
    return ok0<HousingTotals>({
      daCount: objects.length,
      dwId: unit.id,
      dwCount: places.map(({ id, jc: mc, count }) => ({ id, mc, nzfNumber: count })),
      list: patrols.map(({ month, num }) => ({ time: month, num, momth: month, count: num })),
      yh: counts(found),
      yzg: counts(rectified),
    })
  },
} satisfies Operations
