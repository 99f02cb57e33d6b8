// What the tests beside these files share: a district that stands while they run, and what a phone asks it.
import { afterAll, beforeAll } from 'vitest'
import { startDistrict, type District } from './server'

export let district: District
beforeAll(async () => (district = await startDistrict({ town: 'small' })))
afterAll(() => district.close())

export type Query = Record<string, unknown>

interface Reply<Rows> {
  code: number
  msg?: string
  rows: Rows
  total: number
}

/** Asks the first edition, unless another one is named; what has no value is left out. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- many tests look at a field or two
export async function ask<Rows = any>(
  path: string,
  query: Query = {},
  {
    edition = 'SecurityKelmor',
    json,
    ...options
  }: RequestInit & { edition?: string; json?: object } = {},
): Promise<Reply<Rows>> {
  const given = Object.entries(query).filter(([, value]) => value !== undefined)
  const text = new URLSearchParams(given.map(([name, value]) => [name, String(value)]))
  const headers = { 'Content-Type': 'application/json' }
  const post = json && { method: 'POST', headers, body: JSON.stringify(json) }
  const url = `${district.url}/${edition}${path}${text.size ? `?${text}` : ''}`
  return (await fetch(url, { ...post, ...options })).json()
}

/** Its content alone. */
export const rowsOf = async <Rows>(...request: Parameters<typeof ask>) =>
  (await ask<Rows>(...request)).rows
