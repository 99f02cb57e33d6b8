// Units with what lies below them.
import { ok0, type Controller } from './http/controller'

export default {
  unitStructure({ world, user }) {
    const { id, jc, lev } = world.unitOf(user)
    // Direct children only. A unit that is its own parent would otherwise be listed below itself.
    const below = world.units.filter((unit) => unit.parent === id && unit.id !== id)
    return ok0({
      unit: { id, jc },
      subordinateUnitList: below.map((unit) => ({ id: unit.id, jc: unit.jc })),
      lev,
    })
  },
} satisfies Controller
