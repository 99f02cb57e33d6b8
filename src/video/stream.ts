// Addresses of live pictures, and what a browser makes of them.

/** A camera of the outside service names the server and the stream in the query of an address. */
export function streamIn(address: string | null | undefined): string | undefined {
  const at = address?.indexOf('?') ?? -1
  if (at < 0) return
  const values = Object.fromEntries(
    address!
      .slice(at + 1)
      .split('&')
      .map((pair) => pair.split('=')),
  ) as Record<string, string | undefined>
  return `rtmp://${values.url ?? ''}/live/${values.id ?? ''}`
}

/**
 * No browser plays rtmp. The server of such a stream offers the same one as http-flv or HLS, at an address that
 * `pattern` describes with {host} and {path}; without one the address stays as it is.
 */
export function playable(address: string, pattern: string): string {
  const [, server, path] = /^rtmp:\/\/([^/:?]+)[^/?]*(\/[^?]*)/i.exec(address) ?? []
  if (!server || !path || !pattern) return address
  return pattern.replaceAll('{host}', server).replaceAll('{path}', path)
}

/** What plays a stream; nothing where a browser can't, or where the address is none of a stream. */
export function playerFor(address: string): 'hls' | 'flv' | 'film' | undefined {
  if (!/^(\/|https?:|wss?:)/i.test(address)) return
  if (/\.m3u8(\?|$)/i.test(address)) return 'hls'
  return /\.flv(\?|$)|^wss?:/i.test(address) ? 'flv' : 'film'
}
