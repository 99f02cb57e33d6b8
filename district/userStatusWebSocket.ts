// The socket that tells the district which users have the client open.
import type { Sockets } from './http/controller'

export const sockets: Sockets = {
  '{userId}'(socket, { world, anyone }) {
    if (!anyone) return
    const { id } = anyone
    world.present.push(id)
    socket.on('close', () => world.present.splice(world.present.indexOf(id), 1))
  },
}
