// Archive figures of a user's unit, as the home screen and the area switch ask for them.
import type { AreaRow, UnitArchives } from '../../src/archives/replies'
import { answer, ok, type Operations } from '../http/operations'
import type { Unit, World } from '../world'
import { archiveRights, workArea } from '../world/rights'
import { countsIn } from './figures'

/** One row for each unit; the code tells when there is none. */
function areaRows(world: World, units: Unit[]) {
  const rows = units.map(({ id: dwid, jc: dwmc }) => ({ dwid, dwmc, ...countsIn(world, dwid) }))
  return rows.length ? ok<AreaRow[]>(rows) : answer(101)<AreaRow[]>(rows)
}

const supervises = (world: World, unit: number) => countsIn(world, unit).qyCount > 0

export default {
  /** Departments stand beside the streets if they supervise anything, or the sum would miss it. */
  'POST form yjzgf/selectStreet'({ world, user }) {
    const area = world.within(user.unit)
    const isPlace = ({ id, dwlxid }: Unit) => dwlxid === 100 || supervises(world, id)
    return areaRows(
      world,
      world.units.filter((unit) => unit.lev === 1 && area.has(unit.id) && isPlace(unit)),
    )
  },

  /** What a department supervises belongs to no community, but to itself. */
  'POST form yjzgf/selectCommunity'({ world, number }) {
    const above = number('jdId')
    const isPlace = ({ id, parent, dwlxid }: Unit) =>
      dwlxid === 2 ? parent === above : dwlxid === 1 && id === above && supervises(world, id)
    return areaRows(world, world.units.filter(isPlace))
  },

  'POST form yjzgf/selectAllZgfCount'({ world, user }) {
    const unit = world.unitOf(user)
    const { count, jxCount, jzwCount } = countsIn(world, workArea(world, user).id)
    const archivesPermission = archiveRights(unit)
    return ok<UnitArchives>({ dw: unit.jc, count, jxCount, jzwCount, archivesPermission })
  },
} satisfies Operations
