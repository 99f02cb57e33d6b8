// The account applications of the editions: they know which phone numbers have an account.
import { editionNumbers, editions, type EditionNumber } from '../../src/common/edition'
import { bare, type Operation, type Operations, type Sockets } from '../http/operations'

/** Answers the bare number of accounts that a phone has: each identity is one. */
const accountsIn =
  (edition: EditionNumber): Operation =>
  ({ world, text }) =>
    bare<number>(
      world.people.filter(
        (person) => person.phone === text('phone') && person.editions.includes(edition),
      ).length,
    )

export default Object.fromEntries(
  editionNumbers.map((edition) => [`POST ${editions[edition].app}/checkUser`, accountsIn(edition)]),
) satisfies Operations

/** The home screen's socket: open as long as the client wants it, and silent. */
export const sockets: Sockets = {
  'vessa-app/websocket/{userId}': () => {},
  'smsf-app/websocket/{userId}': () => {},
}
