// Dangerous houses and buildings of converted rural housing, as lists and figures take them.
import type { DangerousHouse, HousingBuilding } from '../../src/housing/records'
import type { World } from '../world'
import { summary } from '../world/archives'
import { patrolCounts } from '../world/records'

/** The dangerous houses of some units, with the number of their patrols. */
export function dangerousHousesIn(world: World, units: Set<number>): DangerousHouse[] {
  const counts = patrolCounts(world)
  return world.archives.flatMap((one) =>
    one.kind === 'wf' && units.has(summary(one).unit)
      ? { ...one.record, patrolNum: counts.get(one.id) ?? 0 }
      : [],
  )
}

/** The same of converted rural housing. */
export function housingIn(world: World, units: Set<number>): HousingBuilding[] {
  const counts = patrolCounts(world)
  return world.archives.flatMap((one) =>
    one.kind === 'nzf' && units.has(summary(one).unit)
      ? { ...one.record, xcNum: counts.get(one.id) ?? 0 }
      : [],
  )
}
