// Which hazards a request is about: those of some units and a period, and of one column of their table.
import type { Call } from '../http/operations'
import { periodOf } from '../world/clock'
import { columns, followedHazards, unitsMeant, type Followed } from '../world/followed'
import type { Person } from '../world/people'

/** `level` stands under another name in every request. */
export function chosen(
  { world, number }: Call,
  viewer: Person,
  level: number | undefined,
): Followed[] {
  const [year, month, column] = [number('year'), number('month'), number('status')]
  const units = unitsMeant(world, viewer, { unit: number('dwId'), level, column })
  const period = year ? periodOf(year, month) : ''
  const isInColumn = columns[column ?? 1] ?? (() => false)
  return followedHazards(world).filter(
    (one) => units.has(one.hazard.unit) && one.hazard.found.startsWith(period) && isInColumn(one),
  )
}
