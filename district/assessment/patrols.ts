// Which units score, and how much each of them has patrolled and found in a month.
import { periodOf } from '../world/clock'
import type { World } from '../world'
import { patrolRecords, type PatrolRecord } from '../world/records'
import { share } from '../world/share'
import type { Unit } from '../world/units'

/** Streets, departments, communities and sections with a staff. */
export const scoringUnits = ({ units, people }: World) =>
  units.filter(({ id, lev }) => (lev === 1 || lev === 2) && people.some(({ unit }) => unit === id))

/** Those of them that belong to a unit, itself included. */
export function scoringWithin(world: World, unit: number) {
  const inside = world.within(unit)
  return scoringUnits(world).filter(({ id }) => inside.has(id))
}

export const staffOf = ({ people }: World, units: Unit[]) =>
  people.filter((person) => units.some(({ id }) => id === person.unit))

/**
 * Who patrols for some units: their staff, and that of their estates, which don't score themselves. So a
 * street has as many patrols here as in the statistics.
 */
export function patrollersOf({ units: all, people }: World, units: Unit[]) {
  const places = new Set(units.map(({ id }) => id))
  for (const { id, parent, lev } of all) if (lev === 3 && places.has(parent)) places.add(id)
  return people.filter(({ unit }) => places.has(unit))
}

/** All patrols of a month; without a month those of the year. */
export const patrolsIn = (world: World, year: number, month?: number) =>
  patrolRecords(world, ({ finished }) => finished!.startsWith(periodOf(year, month)))

/** Those of them that were made for some units. */
export function patrolsBy(world: World, units: Unit[], patrols: PatrolRecord[]) {
  const staff = new Set(patrollersOf(world, units).map(({ id }) => id))
  return patrols.filter(({ inspection }) => staff.has(inspection.user))
}

/** With one decimal. */
export const rounded = (value: number) => Math.round(value * 10) / 10

/** The figures of some units together. */
export function count(world: World, units: Unit[], patrols: PatrolRecord[]) {
  const own = patrolsBy(world, units, patrols)
  const hazards = own.filter(({ hazard }) => hazard).length
  return {
    patrols: own.length,
    hazards,
    /** Patrols for each unit. */
    average: rounded(own.length / units.length),
    /** How many of a hundred patrols have found something. */
    rate: share(hazards, own.length),
  }
}

/** Streets and departments. */
export const comparedUnits = (world: World) => scoringUnits(world).filter(({ lev }) => lev === 1)

/** Each of them with all that belongs to it; the best one comes first. */
export const ranking = (world: World, patrols: PatrolRecord[], by: 'average' | 'rate') =>
  comparedUnits(world)
    .map((unit) => {
      const units = scoringWithin(world, unit.id)
      return { unit, units: units.length, ...count(world, units, patrols) }
    })
    .sort((a, b) => b[by] - a[by])
