// The checks that gas stations have made of themselves.
import type { World } from '../world'
import type { Inspection } from './inspections'
import type { Unit } from './units'

/** 1 sells fuel, 2 gas: each has a check list of its own. */
export const stationType = ({ jc }: Unit) => (jc === '东门加油站' ? 2 : 1)

/** The finished ones of a station, the newest first. */
export const selfChecksOf = (world: World, station: number): Inspection[] =>
  world.inspections
    .filter(({ sort, unit, finished }) => sort === 'station' && unit === station && finished)
    .sort((a, b) => b.finished!.localeCompare(a.finished!) || b.id - a.id)

/** The days of this month on which a station has made its check of the day. */
export function daysChecked(world: World, station: number, month: string): Set<number> {
  const checks = selfChecksOf(world, station).filter(({ selfCheck }) => selfCheck === 1)
  const days = checks.map(({ finished }) => finished!).filter((time) => time.startsWith(month))
  return new Set(days.map((time) => Number(time.slice(8, 10))))
}
