// Finds what answers a path: the controller file named by its first word, and the operation in it.
import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Controller, Sockets } from './controller'
import type { Sent } from './receive'

export interface Module {
  default?: Controller
  sockets?: Sockets
}

const district = new URL('../', import.meta.url)

/** Files beside the controllers that are none. */
const others = ['main', 'server', 'world']

const controllers = filesIn('./').filter((name) => !others.includes(name))
const services = filesIn('./services/')

function filesIn(folder: string) {
  return readdirSync(fileURLToPath(new URL(folder, district)))
    .filter((file) => file.endsWith('.ts') && !file.endsWith('.test.ts'))
    .map((file) => file.slice(0, -3))
}

const modules = new Map<string, Promise<Module>>()

/** Read when it is first asked for: a test needs few of them and starts at once. */
function load(file: string): Promise<Module> {
  const known = modules.get(file) ?? import(new URL(file, district).href)
  modules.set(file, known)
  return known
}

/**
 * What answers a request, from the table that it is looked up in. Below an edition base a path names
 * its controller, or is one word and belongs to the account routes; services have whole paths.
 */
export async function findRoute<T>(
  { method, path, edition }: Sent,
  table: (module: Module) => Record<string, T> | undefined,
) {
  const pick = async (file: string, words: string[]) => {
    const routes = table(await load(file)) ?? {}
    const match = matchPath(Object.keys(routes), method, words)
    return match && { handle: routes[match.pattern]!, parameters: match.parameters }
  }
  const words = path.split('/').slice(1)
  const controller = words.length > 1 ? words[0]! : 'account'
  if (edition && controllers.includes(controller)) {
    const found = await pick(`./${controller}.ts`, words.slice(words.length > 1 ? 1 : 0))
    if (found) return found
  }
  for (const service of services) {
    const found = await pick(`./services/${service}.ts`, words)
    if (found) return found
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
