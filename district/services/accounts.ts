// The account applications of the four editions: they know which phone numbers have an account.
import { bare, type Operations, type Operation, type Sockets } from '../http/operations'
import type { Edition } from '../http/receive'

/** Answers the bare number of accounts; two identities of one person are one account. */
const accountsIn =
  (edition: Edition): Operation =>
  ({ world, text }) =>
    bare<number>(
      Number(
        world.people.some(
          (person) => person.phone === text('phone') && person.editions.includes(edition),
        ),
      ),
    )

export default {
  'kmsf-app/checkUser': accountsIn(1),
  'vessa-app/checkUser': accountsIn(2),
  'smsf-app/checkUser': accountsIn(3),
  'tlsf-app/checkUser': accountsIn(4),
} satisfies Operations

/** The home screen's socket: open as long as the client wants it, and silent. */
export const sockets: Sockets = {
  'vessa-app/websocket/{userId}': () => {},
  'smsf-app/websocket/{userId}': () => {},
}
