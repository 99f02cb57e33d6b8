// How far the plans of a unit are, by kind, and those of the units below it.
import type { Completion, UnitCompletion } from '../../src/supervision/completion'
import { ok, type Call, type Operations } from '../http/operations'
import { completion, plansOf, type MeantPlans } from '../world/planWork'
import { meantPlans } from './choice'

const countOf = ({ world }: Call, meant: MeantPlans) =>
  completion(plansOf(world, meant), meant.month)

/** Beside those of other units a kind without plans has no figures at all. */
function countBeside(call: Call, meant: MeantPlans): Partial<Completion> {
  const count = countOf(call, meant)
  return count.total ? count : {}
}

const ofKind = (kind: 1 | 2 | 3) => (call: Call) =>
  ok<Completion>(countOf(call, meantPlans(call, kind)))

export default {
  'monitoringPlan/planFinishStatus1': ofKind(1),
  'monitoringPlan/planFinishStatus2': ofKind(2),
  'monitoringPlan/planFinishStatus3': ofKind(3),

  'monitoringPlan/planStatistics1'(call) {
    const meant = meantPlans(call)
    const below = call.world.units.filter(
      ({ id, parent, lev }) => parent === meant.unit && id !== parent && lev < 3,
    )
    return ok<UnitCompletion[]>(
      below.map(({ id: unit, jc }) => {
        const [mapZd, mapYb, mapSj] = ([1, 2, 3] as const).map((kind) =>
          countBeside(call, { ...meant, unit, kind }),
        ) as [Partial<Completion>, Partial<Completion>, Partial<Completion>]
        return { mapId: unit, mapMc: jc, mapZd, mapYb, mapSj }
      }),
    )
  },
} satisfies Operations
