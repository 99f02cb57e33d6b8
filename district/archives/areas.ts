// Archive figures of a user's unit, as the home screen and the area switch ask for them.
import type { AreaRow, UnitArchives } from '../../src/archives/replies'
import { answer, ok, type Operations } from '../http/operations'
import type { Unit, World } from '../world'
import { countArchives } from '../world/archives'
import { archiveRights, workArea } from '../world/rights'

/** One row for each unit; the code tells when there is none. */
function areaRows(world: World, units: Unit[]) {
  const rows = units.map(({ id: dwid, jc: dwmc }) => {
    const { jzw, jxmd, zgf, zdqy, nzf, wf } = countArchives(world.archives, world.within(dwid))
    const counts = { jzwCount: jzw, jxCount: jxmd, count: zgf, qyCount: zdqy }
    return { dwid, dwmc, ...counts, nzfCount: nzf, wfCount: wf }
  })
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
    const { jzw, jxmd, zgf } = countArchives(world.archives, world.within(workArea(world, user).id))
    return ok<UnitArchives>({
      dw: unit.jc,
      count: zgf,
      jxCount: jxmd,
      jzwCount: jzw,
      archivesPermission: archiveRights(unit),
    })
  },
} satisfies Operations
