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

export default {
  'yjzgf/selectStreet'({ world, user }) {
    const area = world.within(user.unit)
    const isStreet = ({ id, lev, dwlxid }: Unit) => lev === 1 && dwlxid === 100 && area.has(id)
    return areaRows(world, world.units.filter(isStreet))
  },

  'yjzgf/selectCommunity'({ world, number }) {
    const street = number('jdId')
    return areaRows(
      world,
      world.units.filter(({ parent, dwlxid }) => parent === street && dwlxid === 2),
    )
  },

  'yjzgf/selectAllZgfCount'({ world, user }) {
    const unit = world.unitOf(user)
    const { count, jxCount, jzwCount } = countsIn(world, workArea(world, user).id)
    const archivesPermission = archiveRights(unit)
    return ok<UnitArchives>({ dw: unit.jc, count, jxCount, jzwCount, archivesPermission })
  },
} satisfies Operations
