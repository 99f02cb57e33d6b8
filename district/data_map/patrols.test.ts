// Every figure of the patrols is the length of the list behind it, and a unit is the sum of what is in it.
import { afterAll, beforeAll, expect, test } from 'vitest'
import type {
  PatrolRecords,
  PatrolShares,
  PatrolUnit,
  TrendPoint,
} from '../../src/data_map/replies'
import { type District, startDistrict } from '../server'

/**
 * Starts one small district for all tests here, asks its patrol endpoints over HTTP and compares
 * figures with lists. The check calls itself for units until it reaches people, and returns the
 * total of its level for comparison with the row above. The district has to be started before a
 * test looks up its user, and it is closed after the last one.
 */
let district: District
beforeAll(async () => (district = await startDistrict({ town: 'small' })))
afterAll(() => district.close())

type Query = Record<string, string | number>

async function ask<Rows>(path: string, query: Query): Promise<Rows> {
  // Numbers become text here, and an empty type is still sent, as "type=".
  const parameters = new URLSearchParams(query as Record<string, string>)
  const url = `${district.url}/SecurityKelmor/partroInspection/${path}?${parameters}`
  return (await (await fetch(url)).json()).rows
}
const sum = (rows: { num: number }[]) => rows.reduce((all, { num }) => all + num, 0)

async function check(query: Query): Promise<number> {
  const { pie, total } = await ask<PatrolShares>('piechart', query)
  const points = await ask<TrendPoint[]>('linechart', query)
  const units = await ask<PatrolUnit[]>('statisticslist', query)
  expect([sum(pie), sum(points), sum(units)], JSON.stringify(query)).toEqual([total, total, total])
  for (const { id, num } of pie) {
    const behind = await ask<PatrolRecords>('piechartList', { ...query, bigClass: id })
    expect(behind.total).toBe(num)
  }
  for (const { id, name, num, turn } of units) {
    // A unit's own staff needs type 2, or its row would open the whole unit instead of its people.
    const own = name.includes('本级') ? 2 : ''
    const inside =
      turn === 3
        ? (await ask<PatrolRecords>('peopleList', { ...query, userId: id })).total
        : await check({ ...query, type: own, dwId: id })
    expect(inside, name).toBe(num)
  }
  return total
}

test.each([
  ['district leader', {}],
  ['district leader', { type: 1 }],
  ['street worker', {}],
  ['department inspector', {}],
  ['section inspector', {}],
  ['grid worker', {}],
])('a %s sees what was done, down to each person (%o)', async (label, more) => {
  const { id: userId } = district.world.people.find((one) => one.label === label)!
  const year = new Date().getFullYear() - 1
  // A year with no patrols would satisfy the comparisons without testing them; for December alone
  // that is accepted.
  expect(await check({ userId, year, ...more })).toBeGreaterThan(0)
  await check({ userId, year, month: 12, ...more })
})
