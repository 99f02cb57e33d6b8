// The hub of the outside monitoring service: a connection with named calls in both directions, as JSON texts
// that end with the character 1E.
import type { WebSocket } from 'ws'
import type { Operations, Sockets } from '../http/operations'
import { Content } from '../http/send'
import { family } from '../world/family'

const end = '\x1e'

interface Message {
  type?: number
  target?: string
  arguments?: string[]
}

/** The messages of a text; whatever else somebody sends is none. */
const messagesIn = (text: string) =>
  text.split(end).flatMap((one): Message[] => {
    try {
      const message: unknown = JSON.parse(one)
      return message instanceof Object ? [message] : []
    } catch {
      return []
    }
  })

/** Phones that are connected, with the cameras whose pictures they have asked for. */
const phones = family(
  () => [] as { user: string; role: number; socket: WebSocket; cameras: Set<string> }[],
)

export default {
  'POST notify/negotiate'() {
    const id = crypto.randomUUID()
    const body = JSON.stringify({
      negotiateVersion: 1,
      connectionId: id,
      connectionToken: id,
      availableTransports: [{ transport: 'WebSockets', transferFormats: ['Text'] }],
    })
    return new Content({ type: 'application/json', body })
  },
} satisfies Operations

export const sockets: Sockets = {
  notify(socket, { world, text, number, log }) {
    const phone = {
      user: text('userId'),
      role: number('role') ?? 2,
      socket,
      cameras: new Set<string>(),
    }
    const all = phones(world)
    all.push(phone)
    const tell = (to: WebSocket, message: object) => to.send(JSON.stringify(message) + end)
    // Whoever hears nothing for half a minute takes the connection for dead.
    const alive = setInterval(() => tell(socket, { type: 6 }), 10_000)
    socket.on('close', () => {
      clearInterval(alive)
      all.splice(all.indexOf(phone), 1)
    })

    const calls: Record<string, (camera: string) => void> = {
      CheckOnline: () => {},
      StartPush(camera) {
        phone.cameras.add(camera)
        // Whoever stands higher gets the picture alone.
        for (const other of all)
          if (other.cameras.has(camera) && other.role > phone.role && other.user !== phone.user)
            tell(other.socket, { type: 1, target: 'StopPlay', arguments: [camera, phone.user] })
      },
      StopPush: (camera) => void phone.cameras.delete(camera),
    }
    socket.on('message', (data) => {
      for (const message of messagesIn(String(data))) {
        if (!message.type) tell(socket, {})
        else if (message.type === 1) {
          const call = calls[message.target ?? '']
          if (call) call(String(message.arguments?.[0] ?? ''))
          else log(`The monitoring service has no call ${message.target}`)
        }
      }
    })
  },
}
