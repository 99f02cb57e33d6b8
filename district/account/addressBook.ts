// The address book: units with their numbers, and the people in them.
import type { ListedPerson, ListedUnit } from '../../src/account/addressBook'
import { ok, ok0, type Operations } from '../http/operations'

export default {
  /** The district's own units, and those of the user's street or department. */
  'addressBook/selectCommunication/{userId}'({ world, user }) {
    const near = world.units.find(({ id, lev }) => lev === 1 && world.within(id).has(user.unit))
    const own = world.within(near?.id ?? 1)
    return ok<ListedUnit[]>(
      world.units
        .filter(({ id, lev }) => lev < 2 || own.has(id))
        .map(({ id, jc, officeTel, dutyTel }): ListedUnit => ({
          dwId: id,
          dwName: jc,
          number: world.people.filter(({ unit }) => unit === id).length,
          officeTel,
          dutyTel,
        })),
    )
  },

  'addressBook/selectUserInfo': ({ world, number }) =>
    ok0<ListedPerson[]>(
      world.people
        .filter(({ unit }) => unit === number('dwId'))
        .map(({ name, post, phone }): ListedPerson => ({ username: name, zhiwu: post, phone })),
    ),
} satisfies Operations
