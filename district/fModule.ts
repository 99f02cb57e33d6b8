// Whether the tiles of the positioned patrol and of the three-year action are shown.
import { ok, type Controller } from './http/controller'
import { mayEdit } from './world/rights'

export default {
  showpcqx: ({ user }) => ok(Number(mayEdit(user))),
  showSNXDqx: ({ world, user }) => ok(Number(world.unitOf(user).lev < 3)),
} satisfies Controller
