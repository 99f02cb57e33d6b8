// Finds what answers a path: every subsystem has its operations in files of a folder of its own.
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Operations, Sockets } from './operations'
import type { Sent } from './receive'

type Handler = { default: Operations[string]; sockets: Sockets[string] }
type Kind = keyof Handler

type Place = 'query' | 'form' | 'json'

/** What a pattern says about the requests that it stands for. */
export interface Pattern {
  method: string
  /** Where their parameters stand, beside those in the path. */
  places: Place[]
  words: string[]
}
/** The pattern that a request fits, with what stands in its path. */
export type Found = Pick<Pattern, 'places'> & { parameters: Record<string, string> }

type Route = Pattern & { handle: Handler[Kind] }

const district = new URL('../', import.meta.url)

/** Folders that are no subsystem; `services` answers what lies outside the four editions. */
const others = ['http', 'services', 'town', 'voices', 'world']

const subsystems = readdirSync(fileURLToPath(district), { withFileTypes: true })
  .filter((one) => one.isDirectory() && !others.includes(one.name))
  .map(({ name }) => name)

/** All operations and sockets of some folders. */
async function read(folders: string[]): Promise<Record<Kind, Route[]>> {
  const files = folders.flatMap((folder) =>
    readdirSync(fileURLToPath(new URL(folder, district)))
      .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
      .map((file) => new URL(`${folder}/${file}`, district).href),
  )
  const modules: Partial<{ default: Operations; sockets: Sockets }>[] = await Promise.all(
    files.map((file) => import(file)),
  )
  const routes: Record<Kind, Route[]> = { default: [], sockets: [] }
  for (const kind of ['default', 'sockets'] as const) {
    const answered = new Set<string>()
    for (const module of modules)
      for (const [pattern, handle] of Object.entries(module[kind] ?? {})) {
        // Whatever a parameter is called, it is the same path.
        const bare = pattern.replace(/\{\w+\}/g, '{}')
        if (answered.has(bare)) throw new Error(`Two files answer ${pattern}`)
        answered.add(bare)
        routes[kind].push({ ...readPattern(pattern), handle })
      }
  }
  return routes
}

/** Reads "POST json gasStation/saveCheck"; without a method it is a GET, without a place a query. */
export function readPattern(pattern: string): Pattern {
  const form = /^(?:(POST|PUT|DELETE) )?(?:((?:query )?(?:form|json)) )?([^\s?]+)$/
  const [, method = 'GET', places = 'query', path] = form.exec(pattern) ?? []
  if (!path) throw new Error(`No request is called "${pattern}"`)
  return { method, places: places.split(' ') as Place[], words: path.replace(/^\//, '').split('/') }
}

let known: Promise<Record<Kind, Route[]>[]> | undefined

/** What answers a request, and where its parameters stand. */
export async function findRoute<Wanted extends Kind>(sent: Sent, kind: Wanted) {
  known ??= Promise.all([read(subsystems), read(['services'])])
  const [operations, services] = await known
  const words = sent.path.split('/').slice(1)
  for (const routes of sent.edition ? [operations, services] : [services]) {
    const found = findPattern(routes![kind], sent, words)
    if (found) return { ...found, handle: found.handle as Handler[Wanted] }
  }
}

/** The pattern that fits a request; a word of the path as it stands goes before a parameter. */
export function findPattern<One extends Pattern>(
  patterns: One[],
  { method, body }: Pick<Sent, 'method' | 'body'>,
  words: string[],
) {
  let best: (One & { parameters: Record<string, string>; rank: string }) | undefined
  for (const pattern of patterns) {
    const inBody = pattern.places.find((place) => place !== 'query')
    if (
      pattern.words.length !== words.length ||
      pattern.method !== (/^(HEAD|SOCKET)$/.test(method) ? 'GET' : method) ||
      (inBody && inBody !== body)
    )
      continue
    const parameters: Record<string, string> = {}
    const fits = pattern.words.every((word, place) => {
      const name = /^\{(\w+)\}$/.exec(word)?.[1]
      if (name) parameters[name] = decode(words[place]!)
      return name || word === words[place]
    })
    const rank =
      pattern.words.map((word) => (word.startsWith('{') ? 0 : 1)).join('') + (inBody ? 1 : 0)
    if (fits && (!best || rank > best.rank)) best = { ...pattern, parameters, rank }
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
