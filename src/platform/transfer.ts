// One exchange with a server: how far it got, and why it ended without an answer.

/** Why a request got no usable reply; `message` is what the error notice shows. */
export class Failure extends Error {
  constructor(
    readonly kind: 'network' | 'timeout' | 'status' | 'dropped',
    message: string,
  ) {
    super(message)
  }
}

interface Exchange {
  method?: string
  body?: string | FormData
  /** Content type of a text body. */
  type?: string
  /** What share of the body has been sent, from 0 to 1. */
  sent?: (share: number) => void
  /** What share of the answer has arrived. */
  received?: (share: number) => void
  abort?: AbortSignal
  /** Goes out even if the page closes at this moment; for a small text body, without progress. */
  keepalive?: boolean
}

const timeout = 150_000

/** A multipart body; absent values are left out. */
export function multipart(
  fields: Record<string, unknown>,
  files: Record<string, Blob | Blob[] | null | undefined>,
): FormData {
  const body = new FormData()
  for (const [name, value] of Object.entries(fields))
    if (value !== undefined && value !== null) body.append(name, String(value))
  for (const [name, value] of Object.entries(files))
    for (const file of [value ?? []].flat()) body.append(name, file)
  return body
}

/** 504: a gateway has waited long enough, while the server behind it may still be at work. */
const statusFailure = (status: number) =>
  new Failure(status === 504 ? 'timeout' : 'status', `服务器出错了（${status}）`)
const noNetwork = () => new Failure('network', '网络异常!')
const tooLate = () => new Failure('timeout', '网络超时,请重试!')

/**
 * Without a look at the browser's cache: there, a request waits up to 20 seconds for an earlier one with the
 * same address, which may never be answered. The other kind of request can't do that, nor outlive its page,
 * but tells how far it is.
 */
async function askDirectly(url: string, options: Exchange): Promise<string> {
  const { method, body, type, keepalive, abort } = options
  const control = new AbortController()
  let ended: Failure | undefined
  const end = (cause: Failure) => {
    ended = cause
    control.abort()
  }
  const drop = () => end(new Failure('dropped', ''))
  if (abort?.aborted) drop()
  abort?.addEventListener('abort', drop)
  const timer = setTimeout(() => end(tooLate()), timeout)
  const headers = type ? { 'Content-Type': type } : undefined
  try {
    const { signal } = control
    const reply = await fetch(url, { method, body, headers, signal, keepalive, cache: 'no-store' })
    // An answer that nobody reads to its end holds the connection.
    const text = await reply.text()
    if (reply.status < 400) return text
    ended = statusFailure(reply.status)
  } catch {
    ended ??= noNetwork()
  } finally {
    clearTimeout(timer)
  }
  throw ended
}

export function exchange(url: string, options?: Exchange, answer?: 'text'): Promise<string>
export function exchange(url: string, options: Exchange, answer: 'blob'): Promise<Blob>
export function exchange(url: string, options: Exchange = {}, answer: 'text' | 'blob' = 'text') {
  const { method = 'GET', body, type, sent, received, abort } = options
  if (answer === 'text' && !sent && !received) return askDirectly(url, options)
  return new Promise((resolve, reject) => {
    const dropped = () => reject(new Failure('dropped', ''))
    if (abort?.aborted) return dropped()
    const request = new XMLHttpRequest()
    request.open(method, url)
    request.responseType = answer
    request.timeout = timeout
    if (type) request.setRequestHeader('Content-Type', type)

    const begun = performance.now()
    const follow = (tell: (share: number) => void) => (event: ProgressEvent) => {
      // Slow is not broken: the time runs anew while anything moves.
      request.timeout = performance.now() - begun + timeout
      tell(event.total ? event.loaded / event.total : 0)
    }
    if (sent) request.upload.onprogress = follow(sent)
    if (received) request.onprogress = follow(received)

    request.onload = () => {
      if (request.status >= 400 || request.status === 0) reject(statusFailure(request.status))
      else resolve(request.response)
    }
    request.onerror = () => reject(noNetwork())
    request.ontimeout = () => reject(tooLate())
    request.onabort = dropped
    abort?.addEventListener('abort', () => request.abort())
    request.send(body)
  })
}
