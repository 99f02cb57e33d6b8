// Figures and lists of all kinds of archives.
import type { ArchiveCounts, ArchiveUser } from '../../src/archives/replies'
import type { ObjectRecord } from '../../src/patrol/records/replies'
import { ok0, refuse, type Call, type Operations } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import { camerasIn } from '../video/cameras'
import type { Unit, World } from '../world'
import { countArchives } from '../world/archives'
import { estateNumbered, estatesIn, estatesOf, isAbout } from '../world/estates'
import { pointsIn } from '../world/points'
import { areaOf, mayEdit, placeIn } from '../world/rights'

/** The archives in a unit and all below it, by the names that replies have for each kind. */
export function countsIn(world: World, unit: number) {
  const { jzw, jxmd, zgf, zdqy, nzf, wf } = countArchives(world.archives, world.within(unit))
  return { jzwCount: jzw, jxCount: jxmd, count: zgf, qyCount: zdqy, nzfCount: nzf, wfCount: wf }
}

const unitPlace = (world: World, unit: Unit) => ({ ...unit, area: areaOf(world, unit).id })

/** Most residential communities are no units; what lies in them is counted all the same. */
function placeNamed(call: Call) {
  const { world } = call
  const id = placeIn(call)
  const unit = world.unit(id)
  if (unit) return unitPlace(world, unit)
  const estate = estatesOf(world).find((one) => one.id === id)
  if (!estate) throw refuse('单位不存在')
  return { id, jc: estate.name, lev: 3, dwlxid: 6, area: id }
}

export default {
  /** Of the user's own unit, or of an estate. */
  'archives/statistics'(call) {
    const { world, user, fields } = call
    const { id, jc, lev, dwlxid, area } =
      'dwId' in fields ? placeNamed(call) : unitPlace(world, world.unitOf(user))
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
      monitorNum: camerasIn(world, area).length,
    })
  },

  'archives/getUser'({ world, user }) {
    const { lev, dwlxid, id: dwid, jc: mc } = world.unitOf(user)
    return ok0<ArchiveUser>({ lev, dwlxid, isedit: Number(mayEdit(user)), dwid, mc })
  },

  /** The patrol records of a residential area, or of a single building. */
  'archives/xunChaList'(call) {
    const estate = estateNumbered(call.world, call.number('id'))
    return ok0<ObjectRecord[]>(...objectRecords(call, isAbout(call.world, estate?.id)))
  },
} satisfies Operations
