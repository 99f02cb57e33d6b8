// One exchange that carries a file, there or back: it tells how far it is, and takes its time.
import { Failure, noNetwork, statusFailure, timeout, tooLate, type Exchange } from './transfer'

interface FileExchange extends Omit<Exchange, 'type' | 'keepalive'> {
  /** What share of the body has been sent, from 0 to 1. */
  sent?: (share: number) => void
  /** What share of the answer has arrived. */
  received?: (share: number) => void
}

export function exchangeFile(url: string, options: FileExchange, answer: 'text'): Promise<string>
export function exchangeFile(url: string, options: FileExchange, answer: 'blob'): Promise<Blob>
export function exchangeFile(url: string, options: FileExchange, answer: 'text' | 'blob') {
  const { method = 'GET', body, sent, received, abort } = options
  return new Promise((resolve, reject) => {
    const dropped = () => reject(new Failure('dropped', ''))
    if (abort?.aborted) return dropped()
    const request = new XMLHttpRequest()
    request.open(method, url)
    request.responseType = answer
    request.timeout = timeout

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
