// How a newer package of the client's pages and scripts takes the place of those that run.
import { versionIn } from './version'

/** Where public/worker.js finds what was installed. */
const store = 'installed'
const startPage = 'index.html'

/** The files of a zip archive by name. */
async function unzip(archive: Blob): Promise<Map<string, Blob>> {
  const data = new DataView(await archive.arrayBuffer())
  const short = (at: number) => data.getUint16(at, true)
  const long = (at: number) => data.getUint32(at, true)
  const files = new Map<string, Blob>()

  // The directory of the archive stands at its end, and its own place behind it.
  let end = data.byteLength - 22
  while (long(end) !== 0x06054b50) end--
  let entry = long(end + 16)
  for (let left = short(end + 10); left > 0; left--) {
    const [packed, size, nameLength] = [short(entry + 10), long(entry + 20), short(entry + 28)]
    const name = new TextDecoder().decode(new Uint8Array(data.buffer, entry + 46, nameLength))
    const head = long(entry + 42)
    const start = head + 30 + short(head + 26) + short(head + 28)
    const content = archive.slice(start, start + size)
    const plain = () => content.stream().pipeThrough(new DecompressionStream('deflate-raw'))
    if (!name.endsWith('/')) files.set(name, packed ? await new Response(plain()).blob() : content)
    entry += 46 + nameLength + short(entry + 30) + short(entry + 32)
  }
  return files
}

const types: Record<string, string> = {
  html: 'text/html',
  js: 'text/javascript',
  css: 'text/css',
  svg: 'image/svg+xml',
  png: 'image/png',
  wasm: 'application/wasm',
}

/**
 * Installs a package, a zip archive of the built client, for the next start. Answers its version, which `check`
 * may refuse before anything is written.
 */
export async function install(
  archive: Blob,
  check: (version: string) => Promise<void>,
): Promise<string> {
  if (!navigator.serviceWorker?.controller) throw new Error('此浏览器不能安装更新')
  const files = await unzip(archive).catch(() => new Map<string, Blob>())
  const page = files.get(startPage)
  if (!page) throw new Error('更新包不完整')
  const version = versionIn(new DOMParser().parseFromString(await page.text(), 'text/html'))
  await check(version)

  const installed = await caches.open(store)
  const earlier = await installed.keys()
  // The start page comes last: until then the client that runs is whole.
  files.delete(startPage)
  for (const [name, content] of [...files, [startPage, page] as const]) {
    const type = types[name.split('.').at(-1)!] ?? 'application/octet-stream'
    const headers = {
      'Content-Type': type,
      // As the server sends it: no foreign page shows the client within itself.
      'Content-Security-Policy': "frame-ancestors 'self'",
    }
    await installed.put(new URL(name, document.baseURI), new Response(content, { headers }))
  }
  const kept = new Set(
    [...files.keys(), startPage].map((name) => new URL(name, document.baseURI).href),
  )
  for (const { url } of earlier) if (!kept.has(url)) await installed.delete(url)
  return version
}
