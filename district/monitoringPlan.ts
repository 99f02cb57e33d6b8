// Supervision-inspection plans, and the unit of whoever looks at them.
import { ok, type Controller } from './http/controller'

export default {
  isRight({ world, user }) {
    const { id, lev, dwlxid, parent, jc, lxMc } = world.unitOf(user)
    const fjc = world.unit(parent)!.jc
    return ok({ id, dwlev: lev, dwlxid, fid: parent, fjc, mc: jc, lxmc: lxMc })
  },
} satisfies Controller
