// Votes of the owners of an estate, and the register of its households.
import { ok, type Controller } from './http/controller'
import { inSpecialStreet } from './world/rights'

export default {
  qlxStreet: ({ world, user }) => ok(Number(inSpecialStreet(world, user))),
} satisfies Controller
