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

export function exchange(url: string, options?: Exchange, answer?: 'text'): Promise<string>
export function exchange(url: string, options: Exchange, answer: 'blob'): Promise<Blob>
export function exchange(url: string, options: Exchange = {}, answer: 'text' | 'blob' = 'text') {
  const { method = 'GET', body, type, sent, received, abort } = options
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
      if (request.status >= 400 || request.status === 0)
        reject(new Failure('status', `服务器出错了（${request.status}）`))
      else resolve(request.response)
    }
    request.onerror = () => reject(new Failure('network', '网络异常!'))
    request.ontimeout = () => reject(new Failure('timeout', '网络超时,请重试!'))
    request.onabort = dropped
    abort?.addEventListener('abort', () => request.abort())
    request.send(body)
  })
}
