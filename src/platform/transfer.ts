// One exchange with a server: how far it got, and why it ended without an answer.

/** Why a request got no usable reply; `message` is what the error notice shows. */
export class Failure extends Error {
  constructor(
    readonly kind: 'network' | 'timeout' | 'status' | 'dropped',
    message: string,
    /** What a server answered in place of a reply. */
    readonly status = 0,
  ) {
    super(message)
  }
}

export interface Exchange {
  method?: string
  body?: string | FormData
  /** Content type of a text body. */
  type?: string
  abort?: AbortSignal
  /** Goes out even if the page closes at this moment; for a small text body. */
  keepalive?: boolean
}

export const timeout = 150_000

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
export const statusFailure = (status: number) =>
  new Failure(status === 504 ? 'timeout' : 'status', `服务器出错了（${status}）`, status)
export const noNetwork = () => new Failure('network', '网络异常!')
export const tooLate = () => new Failure('timeout', '网络超时,请重试!')

/**
 * Without a look at the browser's cache: there, a request waits up to 20 seconds for an earlier one with the
 * same address, which may never be answered. `exchangeFile` can't do that, nor outlive its page.
 */
export async function exchange(url: string, options: Exchange = {}): Promise<string> {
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
    // A page that is loaded anew breaks its own requests: it has no next moment, and keeps all as it is.
    await new Promise((resolve) => setTimeout(resolve))
    ended ??= noNetwork()
  } finally {
    clearTimeout(timer)
  }
  throw ended
}
