// The sample district: a small backend in one process, to run the client with and to test it against.
import {
  createServer,
  type IncomingMessage,
  type Server,
  type ServerResponse,
  STATUS_CODES,
} from 'node:http'
import type { AddressInfo, Socket } from 'node:net'
import { WebSocketServer } from 'ws'
import { smsCodes } from './account/account'
import { clientFile } from './http/client'
import { asKnown, asWritten } from './http/numerals'
import { Answer, Call, Refusal } from './http/operations'
import { readAddress, readBody, type Sent, Unreadable } from './http/receive'
import { findRoute } from './http/routes'
import { Content, type Reply, send } from './http/send'
import { buildWorld, type World } from './world'

export type { Sent, World }

export interface District {
  /** http://127.0.0.1:PORT */
  url: string
  /** The records; tests may read and change them. */
  world: World
  /** What arrived for a path, or for a path below it, oldest first. */
  sent(path: string): Sent[]
  /** Answers a path differently, `times` times or until the returned function is called. */
  reply(
    path: string,
    answer: unknown | ((request: Sent) => unknown | Promise<unknown>),
    times?: number,
  ): () => void
  /** Answers a path with an HTTP error status. */
  status(path: string, code: number, times?: number): () => void
  /** Changes the content of everything that is answered, until the returned function is called. */
  distort(change: (content: unknown) => unknown): () => void
  /** Replies to a path wait until the returned function is called. */
  hold(path: string): () => void
  /** The last code "sent" to a phone. */
  smsCode(phone: string): string | undefined
  /** Paths that nothing here answers; with the error where answering failed. */
  unanswered: string[]
  /** Connections are refused from now on, and those that are open break. */
  down(): void
  up(): void
  close(): Promise<void>
}

interface Options {
  /** Without one the district takes a free port and listens to this machine alone. */
  port?: number
  /** Folder of the built client. */
  client?: string
  log?: (line: string) => void
  town?: 'full' | 'small'
}

/** One change to what a path answers; the youngest comes first. */
interface Bend {
  path: string
  times: number
  answer?: unknown
  status?: number
}

const remembered = 5000

export async function startDistrict(options: Options = {}): Promise<District> {
  const { client, log = () => {}, town = 'full' } = options
  const world = buildWorld(town)
  const received: Sent[] = []
  const unanswered: string[] = []
  const bends: Bend[] = []
  const held: { path: string; released: Promise<void>; release: () => void }[] = []
  const connections = new Set<Socket>()
  let distorted = (content: unknown) => content

  const isUnder = (path: string, request: Sent) =>
    request.path === path || request.path.startsWith(`${path}/`)

  function bend(change: Bend) {
    bends.unshift(change)
    return () => {
      if (bends.includes(change)) bends.splice(bends.indexOf(change), 1)
    }
  }

  /** What a test has changed about this request; waits while it is held. */
  async function bent(request: Sent) {
    for (const wait of held.filter(({ path }) => isUnder(path, request))) await wait.released
    const change = bends.find(({ path }) => isUnder(path, request))
    if (change && --change.times <= 0) bends.splice(bends.indexOf(change), 1)
    return change
  }

  function remember(request: Sent) {
    received.push(request)
    if (received.length > remembered) received.shift()
  }

  function missing(request: Sent) {
    unanswered.push(request.path)
    log(`Nothing answers ${request.method} ${request.path}`)
  }

  async function answer(request: Sent): Promise<Reply> {
    const change = await bent(request)
    if (change?.status) return failure(change.status, STATUS_CODES[change.status] ?? '')
    if (change) {
      const body = change.answer
      return toReply(typeof body === 'function' ? await body(request) : body)
    }

    const known = asKnown(request)
    const route = await findRoute(known, 'default')
    if (route) {
      try {
        const given = await route.handle(new Call(world, known, route, log))
        if (!(given instanceof Answer)) return toReply(given)
        const isUnit = (id: number) => world.units.some((unit) => unit.id === id)
        const body = asWritten(request, given.body, isUnit)
        return toReply(new Answer(distorted(body)))
      } catch (error) {
        if (error instanceof Refusal) return toReply(error)
        const cause = `${request.path} ${error instanceof Error ? error.stack : error}`
        unanswered.push(cause)
        log(`Failed: ${cause}`)
        return failure(500, '系统异常，请稍后再试')
      }
    }
    if (client && !request.edition && /^(GET|HEAD)$/.test(request.method)) {
      const file = await clientFile(client, request.path)
      if (file) return file
    }
    // A browser looks for pictures of its own accord; that is no gap in the district.
    if (!request.edition && /\.\w+$/.test(request.path)) return failure(404, '文件不存在')
    missing(request)
    return failure(501, `没有接口 ${request.path}`)
  }

  async function onRequest(message: IncomingMessage, response: ServerResponse) {
    const request = readAddress(message)
    try {
      await readBody(message, request)
      remember(request)
      await send(message, response, await answer(request))
    } catch (error) {
      // The browser has gone away, or what it sent can't be read.
      if (response.destroyed || response.headersSent) return
      const status = error instanceof Unreadable ? error.status : 500
      if (status === 500) log(`Failed: ${request.path} ${String(error)}`)
      await send(message, response, failure(status, (error as Error).message))
    }
  }

  const sockets = new WebSocketServer({ noServer: true })

  async function onSocket(message: IncomingMessage, connection: Socket, head: Buffer) {
    connection.on('error', () => connection.destroy())
    const request: Sent = { ...readAddress(message), method: 'SOCKET' }
    remember(request)
    const change = await bent(request)
    const route = await findRoute(request, 'sockets')
    if (!route) missing(request)
    const status = change?.status ?? (route ? undefined : 501)
    if (status)
      return void connection.end(
        `HTTP/1.1 ${status} ${STATUS_CODES[status]}\r\nConnection: close\r\n\r\n`,
      )
    sockets.handleUpgrade(message, connection, head, async (socket) => {
      socket.on('error', () => socket.terminate())
      if (!change) return route!.handle(socket, new Call(world, request, route!, log))
      const body = change.answer
      socket.send(String(typeof body === 'function' ? await body(request) : body))
    })
  }

  const server: Server = createServer(
    // Whole records travel in the address.
    { maxHeaderSize: 1024 * 1024 },
    (message, response) => void onRequest(message, response),
  )
  server.on('upgrade', (message, connection, head) => {
    void onSocket(message, connection as Socket, head)
  })
  server.on('connection', (connection) => {
    connections.add(connection)
    connection.on('close', () => connections.delete(connection))
  })

  const host = options.port === undefined ? '127.0.0.1' : undefined
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen({ port: options.port ?? 0, host }, resolve)
  })
  server.removeAllListeners('error')
  const { port } = server.address() as AddressInfo

  function down() {
    server.close()
    connections.forEach((connection) => connection.destroy())
  }

  return {
    url: `http://127.0.0.1:${port}`,
    world,
    unanswered,
    sent: (path) => received.filter((request) => isUnder(path, request)),
    reply: (path, answer, times = Infinity) => bend({ path, times, answer }),
    status: (path, code, times = Infinity) => bend({ path, times, status: code }),
    distort(change) {
      distorted = change
      return () => (distorted = (content) => content)
    },
    hold(path) {
      let release = () => {}
      const released = new Promise<void>((resolve) => (release = resolve))
      const wait = { path, released, release }
      held.push(wait)
      return () => {
        if (held.includes(wait)) held.splice(held.indexOf(wait), 1)
        release()
      }
    },
    smsCode: (phone) => smsCodes(world).get(phone)?.code,
    down,
    up: () => void server.listen({ port, host }),
    async close() {
      held.forEach(({ release }) => release())
      if (!server.listening) return
      const closed = new Promise((resolve) => server.once('close', resolve))
      down()
      await closed
    },
  }
}

/** What a record doesn't hold is null on its way, as a database has it; the places of a list stay. */
function unknown(this: unknown, name: string, value: unknown) {
  return value === '' && name !== 'rows' && !Array.isArray(this) ? null : value
}

function toReply(result: unknown): Reply {
  if (result instanceof Content) return result.reply
  if (result instanceof Refusal) return toReply({ code: result.code, msg: result.message })
  const isRecord = result instanceof Answer
  const body = isRecord ? result.body : result
  if (typeof body === 'string') return { type: 'text/plain; charset=utf-8', body }
  const text = JSON.stringify(body, isRecord ? unknown : undefined)
  return { type: 'application/json; charset=utf-8', body: text ?? '' }
}

function failure(status: number, msg: string): Reply {
  const reply = toReply({ code: status, msg })
  return { ...reply, status }
}
