// A socket that stays open: it is opened again when it closes, without hammering a bad network.

export interface LiveSocket {
  /** Closes it for good. */
  end(): void
}

export function liveSocket(options: {
  /** Read anew at every opening; nothing ends the socket. */
  address: () => string | undefined
  message?: (text: string) => void
  /** Milliseconds before it opens again; `failures` counts attempts in a row that never connected. */
  pause?: (failures: number) => number
  /** Called once when it has been closed for good, and the connection with it. */
  ended?: () => void
}): LiveSocket {
  const { pause = (failures: number) => Math.min(30_000, failures && 1000 * 2 ** (failures - 1)) } =
    options
  let socket: WebSocket | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let failures = 0
  let over = false

  function open() {
    // Trying without a network only drains the battery.
    if (!over && !navigator.onLine) return addEventListener('online', open, { once: true })
    const address = over ? undefined : options.address()
    if (!address) return end()
    let connectedAt = Infinity
    socket = new WebSocket(address)
    socket.onopen = () => (connectedAt = Date.now())
    socket.onmessage = ({ data }) => options.message?.(String(data))
    // An error is always followed by a close: one of the two is enough.
    socket.onclose = () => {
      if (over) return
      // A server that hangs up at once has not let anybody in.
      failures = Date.now() - connectedAt > 1000 ? 0 : failures + 1
      timer = setTimeout(open, pause(failures))
    }
  }

  function end() {
    if (over) return
    over = true
    clearTimeout(timer)
    removeEventListener('pagehide', end)
    const ended = () => options.ended?.()
    if (!socket || socket.readyState === WebSocket.CLOSED) return ended()
    socket.onclose = ended
    socket.close()
  }

  addEventListener('pagehide', end)
  open()
  return { end }
}
