// The gate that a live video passes before it opens: "0" lets it through.
import type { Sockets } from './http/controller'

export const sockets: Sockets = {
  WebSocket: (socket) => socket.send('0'),
}
