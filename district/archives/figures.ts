// Figures and lists of all kinds of archives.
import type { ArchiveCounts, ArchiveUser } from '../../src/archives/replies'
import type { ObjectRecord } from '../../src/patrol/records/replies'
import { ok0, type Operations } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import { camerasIn } from '../video/cameras'
import type { World } from '../world'
import { countArchives } from '../world/archives'
import { estatesIn, isAbout } from '../world/estates'
import { pointsIn } from '../world/points'
import { areaOf, mayEdit } from '../world/rights'

/** The archives in a unit and all below it, by the names that replies have for each kind. */
export function countsIn(world: World, unit: number) {
  const { jzw, jxmd, zgf, zdqy, nzf, wf } = countArchives(world.archives, world.within(unit))
  return { jzwCount: jzw, jxCount: jxmd, count: zgf, qyCount: zdqy, nzfCount: nzf, wfCount: wf }
}

export default {
  /** Of the user's own unit, or of an estate. */
  'archives/statistics'({ world, user, number }) {
    const named = number('dwId')
    const unit = world.unit(named) ?? world.unitOf(user)
    const { id, jc, lev, dwlxid } = unit
    const area = areaOf(world, unit).id
    const units = world.within(area)
    const counts = countsIn(world, area)
    return ok0<ArchiveCounts>({
      dwName: jc,
      type: lev,
      dwlxid,
      dwId: id,
      ...counts,
      zgfCount: counts.count,
      dzzhCount: pointsIn(world, 'dzzh', units).length,
      fxCount: pointsIn(world, 'fxd', units).length,
      xqCount: estatesIn(world, 'xq', units).length,
      dtlCount: estatesIn(world, 'dtl', units).length,
      // Most residential communities are no units; their cameras are counted all the same.
      monitorNum: camerasIn(world, world.unit(named) ? area : (named ?? area)).length,
    })
  },

  'archives/getUser'({ world, user }) {
    const { lev, dwlxid, id: dwid, jc: mc } = world.unitOf(user)
    return ok0<ArchiveUser>({ lev, dwlxid, isedit: Number(mayEdit(user)), dwid, mc })
  },

  /** The patrol records of a residential area, or of a single building. */
  'archives/xunChaList'(call) {
    return ok0<ObjectRecord[]>(...objectRecords(call, isAbout(call.world, call.number('id'))))
  },
} satisfies Operations
