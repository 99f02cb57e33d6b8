// For tests of the ways in: two stores in memory, and a router that only notes where it was sent.
import type { LocationQueryRaw, Router } from 'vue-router'
import { followRouter } from './navigation'

function memoryStorage(contents: Record<string, unknown>) {
  const texts = new Map<string, string>()
  const setItem = (key: string, text: string) => void texts.set(key, text)
  const textOf = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))
  for (const [key, value] of Object.entries(contents)) setItem(key, textOf(value))
  return {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem,
    removeItem: (key: string) => void texts.delete(key),
    contents: () => Object.fromEntries([...texts].map(([key, text]) => [key, valueOf(text)])),
  }
}

function valueOf(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Runs a way in on top of what an earlier visit left; tells where it led and what the stores hold. */
export async function watchHandover(
  way: () => unknown,
  left: { saved?: Record<string, unknown>; launch?: Record<string, unknown> } = {},
) {
  const saved = memoryStorage(left.saved ?? {})
  const launch = memoryStorage(left.launch ?? {})
  Object.assign(globalThis, { localStorage: saved, sessionStorage: launch })

  let route = ''
  const go = (how: string) => async (to: { path: string; query?: LocationQueryRaw }) => {
    const named = Object.entries(to.query ?? {}).filter(([, value]) => value !== undefined)
    const query = new URLSearchParams(named as [string, string][]).toString()
    route = how + to.path + (query && `?${query}`)
  }
  const router = { push: go(''), replace: go('instead: '), afterEach: () => {}, onError: () => {} }
  followRouter(router as unknown as Router, () => false)
  await way()
  return { route, saved: saved.contents(), launch: launch.contents() }
}
