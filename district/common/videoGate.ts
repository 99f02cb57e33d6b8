// The gate that a live video passes before it opens: "0" lets it through.
import type { Sockets } from '../http/operations'

export const sockets: Sockets = {
  'webSocketBySpring/WebSocket': (socket) => socket.send('0'),
}
