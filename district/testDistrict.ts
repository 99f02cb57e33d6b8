// What the tests beside these files share: a district that stands while they run, and what a phone asks it.
import { afterAll, beforeAll, describe } from 'vitest'
import { day, goTo } from '../scripts/daytime.js'
import { startDistrict, type District } from './server'

export let district: District
const start = async () => void (district = await startDistrict({ town: 'small' }))
beforeAll(start)
afterAll(() => district.close())

/** Months and years begin and end; the day of all other tests comes last, and stays. */
const days = ['2027-01-02', '2027-02-28', '2027-03-31', '2027-12-31', '2028-02-29', day]

/** For figures, which differ from day to day: each of these days has a district of its own. */
export const onManyDays = (tests: () => void) =>
  describe.each(days)('on %s', (day) => {
    beforeAll(async () => {
      await district.close()
      goTo(day)
      await start()
    })
    tests()
  })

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
