// Archive figures of a user's unit, as the home screen and the area switch ask for them.
import { ok, type Controller } from './http/controller'
import { countArchives } from './world/archives'
import { archiveRights } from './world/rights'

export default {
  selectAllZgfCount({ world, user }) {
    const unit = world.unitOf(user)
    const { jzw, jxmd, zgf, zdqy } = countArchives(world.archives, world.within(unit.id))
    return ok({
      dw: unit.jc,
      lev: unit.lev,
      dwlxid: unit.dwlxid,
      count: zgf,
      jxCount: jxmd,
      jzwCount: jzw,
      qyCount: zdqy,
      archivesPermission: archiveRights(unit),
    })
  },
} satisfies Controller
