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

/** Asks the edition that writes numbers as such, unless another one is named; what has no value is left out. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- many tests look at a field or two
export async function ask<Rows = any>(
  path: string,
  query: Query = {},
  {
    edition = 'PellorApp',
    json,
    form,
    ...options
  }: RequestInit & { edition?: string; json?: object; form?: Query } = {},
): Promise<Reply<Rows>> {
  const text = encode(query)
  const headers = { 'Content-Type': 'application/json' }
  const post = json
    ? { method: 'POST', headers, body: JSON.stringify(json) }
    : form && { method: 'POST', body: encode(form) }
  const url = `${district.url}/${edition}${path}${text.size ? `?${text}` : ''}`
  return (await fetch(url, { ...post, ...options })).json()
}

const encode = (fields: Query) =>
  new URLSearchParams(
    Object.entries(fields)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => [name, String(value)]),
  )

/** Its content alone. */
export const rowsOf = async <Rows>(...request: Parameters<typeof ask>) =>
  (await ask<Rows>(...request)).rows
