// The account applications of the editions: they know which phone numbers have an account.
import { editionNumbers, editions, type EditionNumber } from '../../src/common/edition'
import { bare, type Operation, type Operations, type Sockets } from '../http/operations'

/** Answers the bare number of accounts; two identities of one person are one account. */
const accountsIn =
  (edition: EditionNumber): Operation =>
  ({ world, text }) =>
    bare<number>(
      Number(
        world.people.some(
          (person) => person.phone === text('phone') && person.editions.includes(edition),
        ),
      ),
    )

export default Object.fromEntries(
  editionNumbers.map((edition) => [`POST ${editions[edition].app}/checkUser`, accountsIn(edition)]),
) satisfies Operations

/** The home screen's socket: open as long as the client wants it, and silent. */
export const sockets: Sockets = {
  'vessa-app/websocket/{userId}': () => {},
  'smsf-app/websocket/{userId}': () => {},
}
