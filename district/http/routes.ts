// Finds what answers a path: every subsystem has its operations in files of a folder of its own.
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Operations, Sockets } from './operations'
import type { Sent } from './receive'

interface Routes {
  default: Operations
  sockets: Sockets
}

const district = new URL('../', import.meta.url)

/** Folders that are no subsystem; `services` answers what lies outside the four editions. */
const others = ['http', 'services', 'town', 'voices', 'world']

const subsystems = readdirSync(fileURLToPath(district), { withFileTypes: true })
  .filter((one) => one.isDirectory() && !others.includes(one.name))
  .map(({ name }) => name)

/** All operations and sockets of some folders, by path. */
async function read(folders: string[]): Promise<Routes> {
  const files = folders.flatMap((folder) =>
    readdirSync(fileURLToPath(new URL(folder, district)))
      .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
      .map((file) => new URL(`${folder}/${file}`, district).href),
  )
  const modules: Partial<Routes>[] = await Promise.all(files.map((file) => import(file)))
  const routes: Routes = { default: {}, sockets: {} }
  for (const kind of ['default', 'sockets'] as const) {
    const answered = new Set<string>()
    for (const module of modules)
      for (const [path, handle] of Object.entries(module[kind] ?? {})) {
        // Whatever a parameter is called, it is the same path.
        const bare = path.replace(/\{\w+\}/g, '{}')
        if (answered.has(bare)) throw new Error(`Two files answer ${path}`)
        answered.add(bare)
        Object.assign(routes[kind], { [path]: handle })
      }
  }
  return routes
}

let known: Promise<Routes[]> | undefined

/** What answers a request, from the table that it is looked up in. */
export async function findRoute<Kind extends keyof Routes>(
  { method, path, edition }: Sent,
  kind: Kind,
) {
  known ??= Promise.all([read(subsystems), read(['services'])])
  const [operations, services] = await known
  const words = path.split('/').slice(1)
  for (const routes of edition ? [operations, services] : [services]) {
    const table = routes![kind]
    const match = matchPath(Object.keys(table), method, words)
    if (match)
      return { handle: table[match.pattern] as Routes[Kind][string], parameters: match.parameters }
  }
}

/** The pattern that fits the words of a path; a word as it stands goes before a parameter. */
export function matchPath(patterns: string[], method: string, words: string[]) {
  let best: { pattern: string; parameters: Record<string, string>; rank: string } | undefined
  for (const pattern of patterns) {
    const [, only, path = ''] = /^(?:([A-Z]+) )?(.*)$/.exec(pattern)!
    const expected = path.replace(/^\//, '').split('/')
    if ((only && only !== method) || expected.length !== words.length) continue
    const parameters: Record<string, string> = {}
    const fits = expected.every((word, place) => {
      const name = /^\{(\w+)\}$/.exec(word)?.[1]
      if (name) parameters[name] = decode(words[place]!)
      return name || word === words[place]
    })
    const rank = expected.map((word) => (word.startsWith('{') ? 0 : 1)).join('') + (only ? 1 : 0)
    if (fits && (!best || rank > best.rank)) best = { pattern, parameters, rank }
  }
  return best
}

function decode(word: string) {
  try {
    return decodeURIComponent(word)
  } catch {
    return word
  }
}
