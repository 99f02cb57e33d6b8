// One request as the district received it: address, parameters and body, read whole.
import type { IncomingMessage } from 'node:http'
import { editionNumbers, editions, type EditionNumber } from '../../src/common/edition'
import { readMultipart, type UploadedFile } from './multipart'

export interface Sent {
  method: string
  /** Path without the edition base: "/partroInspection/uploadFiles". */
  path: string
  /** 0: a service without an edition. */
  edition: EditionNumber | 0
  query: Record<string, string>
  /** What the body is said to be. */
  body?: 'form' | 'json'
  form: Record<string, string>
  json: unknown
  files: UploadedFile[]
}

const maxBody = 256 * 1024 * 1024

/** A request that can't be read; the status says why. */
export class Unreadable extends Error {
  readonly status: number
  constructor(status: number, message: string) {
    super(message)
    this.status = status
  }
}

export function readAddress(request: IncomingMessage): Sent {
  const address = request.url ?? '/'
  const [path = '/', query = ''] = splitOnce(address.replace(/#.*$/, ''), '?')
  const edition = editionNumbers.find((one) => path.startsWith(`${editions[one].path}/`))
  return {
    method: request.method ?? 'GET',
    path: edition ? path.slice(editions[edition].path.length) : path,
    edition: edition ?? 0,
    query: fields(query),
    form: {},
    json: undefined,
    files: [],
  }
}

export async function readBody(request: IncomingMessage, sent: Sent): Promise<void> {
  const chunks: Buffer[] = []
  let size = 0
  for await (const chunk of request as AsyncIterable<Buffer>) {
    size += chunk.length
    if (size <= maxBody) chunks.push(chunk)
    else chunks.length = 0
  }
  const type = request.headers['content-type'] ?? ''
  const isMultipart = /^multipart\/form-data/i.test(type)
  if (isMultipart || /^application\/x-www-form-urlencoded/i.test(type)) sent.body = 'form'
  else if (/^application\/(?:[\w.-]+\+)?json/i.test(type)) sent.body = 'json'
  if (!size) return
  // Said only now: a browser reads no reply before it has sent everything.
  if (size > maxBody) throw new Unreadable(413, '请求内容过大')
  const body = Buffer.concat(chunks)
  if (isMultipart) Object.assign(sent, readMultipart(type, body))
  else if (sent.body === 'form') sent.form = fields(body.toString())
  else if (sent.body === 'json') {
    try {
      sent.json = JSON.parse(body.toString())
    } catch {
      throw new Unreadable(400, '请求内容不是有效的 JSON')
    }
  }
}

const fields = (text: string) => Object.fromEntries(new URLSearchParams(text))

function splitOnce(text: string, mark: string) {
  const at = text.indexOf(mark)
  return at < 0 ? [text] : [text.slice(0, at), text.slice(at + 1)]
}
