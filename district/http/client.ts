// Serves the built client from its folder.
import { readFile, stat } from 'node:fs/promises'
import { extname, join } from 'node:path'
import { memo } from './memo'
import { forever, type Reply } from './send'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.webmanifest': 'application/manifest+json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
}

/** A browser that starts asks for dozens of them, and a test is always its first start. */
const contents = memo<Promise<Buffer>>(1000)

/** The file at a path, or nothing where the client has none. */
export async function clientFile(folder: string, path: string): Promise<Reply | undefined> {
  let name: string
  try {
    name = decodeURIComponent(path)
  } catch {
    return
  }
  if (name.endsWith('/')) name += 'index.html'
  // No way out of the folder, on any system.
  if (name.includes('\0') || name.split(/[\\/]/).includes('..')) return
  const file = join(folder, name)
  const found = await stat(file).catch(() => undefined)
  if (!found?.isFile()) return

  const version = `${found.size}-${found.mtimeMs}`
  const reply = {
    type: types[extname(file).toLowerCase()] ?? 'application/octet-stream',
    body: await contents(`${file} ${version}`, () => readFile(file)),
  }
  if (name === '/settings.json') return reply
  // Vite names what lies in "assets" by its content; everything else is asked for anew each time.
  const cache = name.startsWith('/assets/') ? forever : 'no-cache'
  return {
    ...reply,
    cache,
    tag: `${name.replace(/[^\w./-]/g, '_')}-${version}`,
  }
}
