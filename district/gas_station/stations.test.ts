// What a gas station does, and what its supervisor sees of it, as the requests of their phones.
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { CheckedDay, SelfCheckRow, StationStats } from '../../src/gas_station/replies'
import type { SelfCheck } from '../../src/gas_station/selfCheck'
import { type District, startDistrict } from '../server'

let district: District
beforeAll(async () => (district = await startDistrict({ town: 'small' })))
afterAll(() => district.close())

const person = (label: string) => district.world.person(label)

async function ask(path: string, label: string, json?: object) {
  const headers = { 'Content-Type': 'application/json' }
  const post = json && { method: 'POST', headers, body: JSON.stringify(json) }
  const url = `${district.url}/SecurityKelmor/gasStation/${path.replace('ID', `${person(label).id}`)}`
  return (await fetch(url, post)).json()
}

const keeper = 'gas-station keeper'
const rows = async (type: number): Promise<SelfCheckRow[]> =>
  (await ask(`checkList/ID?type=${type}&pageNum=1&pageSize=500`, keeper)).rows
const counts = async () => Object.values((await ask('checkStatistics/ID', keeper)).rows)
const lengths = async () => (await Promise.all([1, 2, 3, 4].map(rows))).map((all) => all.length)

async function seenByDistrict() {
  const { unit } = person(keeper)
  const all: StationStats[] = (await ask('statistics/ID', 'district leader')).rows
  const path = `dailyCheckCalendar?userId=ID&dwId=${unit}`
  const days: CheckedDay[] = (await ask(path, 'district leader')).rows
  const { monthCheckDays, monthUnCheckDays } = all.find(({ dwId }) => dwId === unit)!
  const today = new Date().getDate()
  const checked = days.filter(({ day, num }) => day <= today && num).length
  expect([monthCheckDays, monthUnCheckDays]).toEqual([checked, today - checked])
  return checked
}

const check = (more: Partial<SelfCheck>) => ({
  userId: person(keeper).id,
  checkType: 1,
  type: 1,
  imageList: [],
  ...more,
})

test('the check of the day shows in the figures of the station and of its supervisor', async () => {
  const [before, seen] = [await counts(), await seenByDistrict()]
  expect(before).toEqual(await lengths())
  expect((await ask('saveCheck', keeper, check({}))).code).toBe(500)

  const allWell = check({ imageList: ['/a.jpg', '/b.mp4'] })
  expect((await ask('saveCheck', keeper, allWell)).code).toBe(0)
  // The reply was lost, and the phone sends it again.
  expect((await ask('saveCheck', keeper, allWell)).code).toBe(0)
  expect(await counts()).toEqual([(before[0] as number) + 1, ...before.slice(1)])
  expect(await counts()).toEqual(await lengths())
  expect(await seenByDistrict()).toBe(seen + 1)
  expect(
    (await ask('saveCheck', 'grid worker', { ...allWell, userId: person('grid worker').id })).code,
  ).toBe(500)
})
