// Sends a reply: packed where that pays, a part of it where a player asks for a part.
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Readable } from 'node:stream'
import { pipeline } from 'node:stream/promises'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import { memo } from './memo'

export interface Reply {
  status?: number
  type: string
  body: Buffer | string
  /** In place of the body: what goes on until the other side has heard enough. */
  endless?: Readable
  /** How long a browser may keep it; by default not at all. */
  cache?: string
  /** Names this very content: its packed form is then made once and kept. */
  tag?: string
}

/** What an operation answers in place of JSON: a picture, a recording, a page. */
export class Content {
  readonly reply: Reply
  constructor(reply: Reply) {
    this.reply = reply
  }
}

export const notFound = new Content({ type: 'text/plain', body: 'Not found', status: 404 })

export const forever = 'public, max-age=31536000, immutable'

const pack = { br: promisify(brotliCompress), gzip: promisify(gzip) }
const packed = memo<Promise<Buffer>>(2000)

export async function send(request: IncomingMessage, response: ServerResponse, reply: Reply) {
  const headers: Record<string, string | number> = {
    'Content-Type': reply.type,
    'Cache-Control': reply.cache ?? 'no-store',
    'X-Content-Type-Options': 'nosniff',
    // In a foreign page people would tap what they don't see.
    'Content-Security-Policy': "frame-ancestors 'self'",
  }
  if (reply.tag) {
    headers.ETag = `"${reply.tag}"`
    if (request.headers['if-none-match']?.includes(headers.ETag))
      return void response.writeHead(304, headers).end()
  }

  if (reply.endless) {
    response.writeHead(200, headers)
    return pipeline(reply.endless, response)
  }

  let body = typeof reply.body === 'string' ? Buffer.from(reply.body) : reply.body
  let status = reply.status ?? 200
  const text = /^text\/|json|javascript|svg|xml|wasm/.test(reply.type)
  // Within one machine packing takes longer than the way.
  const far = !isLoopback(request.socket.remoteAddress)
  if (text && far && body.length > 1024) {
    const accepted = String(request.headers['accept-encoding'] ?? '')
    const encoding = /\bbr\b/.test(accepted) ? 'br' : /\bgzip\b/.test(accepted) ? 'gzip' : undefined
    headers.Vary = 'Accept-Encoding'
    if (encoding) {
      headers['Content-Encoding'] = encoding
      body = await packedOf(body, encoding, reply.tag)
    }
  } else if (!text) {
    headers['Accept-Ranges'] = 'bytes'
    const part = partOf(request.headers.range, body.length)
    if (part === 'none') {
      headers['Content-Range'] = `bytes */${body.length}`
      status = 416
      body = Buffer.alloc(0)
    } else if (part) {
      headers['Content-Range'] = `bytes ${part.from}-${part.to}/${body.length}`
      status = 206
      body = body.subarray(part.from, part.to + 1)
    }
  }
  headers['Content-Length'] = body.length
  response.writeHead(status, headers).end(request.method === 'HEAD' ? undefined : body)
}

const isLoopback = (address = '') => /^(::ffff:)?127\.|^::1$/.test(address)

function packedOf(body: Buffer, encoding: 'br' | 'gzip', tag?: string): Promise<Buffer> {
  // What is sent again and again is packed as small as it gets, a passing reply quickly.
  const quality = { [constants.BROTLI_PARAM_QUALITY]: tag ? 9 : 3 }
  const work = () =>
    encoding === 'br' ? pack.br(body, { params: quality }) : pack.gzip(body, { level: tag ? 9 : 3 })
  return tag ? packed(`${encoding} ${tag}`, work) : work()
}

/** The bytes that a "Range" header asks for; players of videos and recordings need it. */
function partOf(range: string | undefined, size: number) {
  const match = /^bytes=(\d*)-(\d*)$/.exec(range ?? '')
  if (!match || (!match[1] && !match[2])) return
  const from = match[1] ? Number(match[1]) : Math.max(size - Number(match[2]), 0)
  const to = match[1] && match[2] ? Math.min(Number(match[2]), size - 1) : size - 1
  return from > to ? 'none' : { from, to }
}
