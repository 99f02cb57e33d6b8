// The socket that tells the district which users have the client open.
import type { Sockets } from '../http/operations'
import { family } from '../world/family'

/** Users who have the client open, once for each of their sockets. */
export const present = family((): number[] => [])

export const sockets: Sockets = {
  'userStatusWebSocket/{userId}'(socket, { world, anyone }) {
    if (!anyone) return
    const { id } = anyone
    const users = present(world)
    users.push(id)
    socket.on('close', () => users.splice(users.indexOf(id), 1))
  },
}
