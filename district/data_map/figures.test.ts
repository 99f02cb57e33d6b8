// Every figure of patrols and publicity is the length of the list behind it, and a unit is the sum of what is in it.
import { expect, test } from 'vitest'
import { campaignColumns, type CampaignCount } from '../../src/data_map/campaign'
import type {
  CampaignUnit,
  PatrolRecords,
  PatrolShares,
  PatrolUnit,
  PublicityFigures,
  TrendPoint,
} from '../../src/data_map/replies'
import { ask, district, onManyDays, rowsOf, type Query } from '../testDistrict'

/**
 * Asks the statistics endpoints for a person's figures and compares them with what the lists
 * return, walking down from the first unit to single people. Two recursive functions do this, one
 * for patrols and one for publicity: both return the total of their level, which the caller
 * compares with the number on the row it opened. The campaign test needs no recursion, as its
 * counts open a list directly. The tests look at last year and pick their user by label from the
 * shared district.
 */
const sum = (rows: { num: number }[]) => rows.reduce((all, { num }) => all + num, 0)

/**
 * Checks one level and returns its total. It ends at people, whose rows have turn 3 and are
 * compared with their own list instead of being opened again.
 */
async function check(query: Query): Promise<number> {
  const { pie, total } = await rowsOf<PatrolShares>('/partroInspection/piechart', query)
  const points = await rowsOf<TrendPoint[]>('/partroInspection/linechart', query)
  const units = await rowsOf<PatrolUnit[]>('/partroInspection/statisticslist', query)
  // One comparison of three sums shows at once which of the pie, the trend or the units differs,
  // and the message tells for which query.
  expect([sum(pie), sum(points), sum(units)], JSON.stringify(query)).toEqual([total, total, total])
  for (const { id, num } of pie) {
    const behind = await rowsOf<PatrolRecords>('/partroInspection/piechartList', {
      ...query,
      bigClass: id,
    })
    expect(behind.total).toBe(num)
  }
  for (const { id, name, num, turn } of units) {
    // The row of a unit's own staff can carry the same id as the unit itself, so its name decides.
    // Type 2 then asks for staff alone; without it the same unit would be opened again and again.
    const own = name.includes('本级') ? 2 : ''
    const inside =
      turn === 3
        ? (await rowsOf<PatrolRecords>('/partroInspection/peopleList', { ...query, userId: id }))
            .total
        : await check({ ...query, type: own, dwId: id })
    expect(inside, name).toBe(num)
  }
  return total
}

/**
 * The query goes to the statistics and the place to the lists, because the two endpoints name the
 * same unit and view by different parameters.
 */
async function checkPublicity(query: Query, place: Query): Promise<number> {
  const found = await rowsOf<PublicityFigures>('/partroInspection/xcbsStatistics', query)
  const { dwList, userList, typeList, zsList } = found
  const rows = [...(dwList ?? []), ...(userList ?? [])]
  const total = sum(rows)
  // The trend has to add up to the total, but the types don't: an activity with two types counts
  // under both, so they are only compared with their lists below.
  expect(sum(zsList!), JSON.stringify(query)).toBe(total)
  const { userId, year } = query
  const listed = async (more: Query) => {
    // Month 00 asks for the whole year. This query hides the outer one, which is why the user and
    // the year are taken out before.
    const query = { userId, time: `${year}-00-01`, ...place, ...more }
    return (await ask('/partroInspection/grczlb', query)).total
  }
  for (const { id, num } of typeList!) expect(await listed({ cId: id })).toBe(num)
  for (const { userid, num } of userList ?? [])
    expect(await listed({ operatorId: userid, level: 1 })).toBe(num)
  for (const { id, name, num } of dwList ?? []) {
    const own = name.endsWith('本级')
    // View 3 gives people instead of units, so the row of a unit's own staff ends the descent one
    // level further down.
    const below = { ...query, dwId: id, unitType: own ? 3 : 1 }
    expect(await checkPublicity(below, { dwId: id, ...(own && { level: 1 }) }), name).toBe(num)
  }
  return total
}

/** Counts of the campaign whose list has a row for each; the others count people or pieces. */
const listed = [1, 2, 3, 5, 8, 9, 10, 11, 13, 14, 15, 16]

onManyDays(() => {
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
    // Without this an empty district would pass, since nothing equals nothing. December alone may
    // be empty, so the next line asks for no minimum.
    expect(await check({ userId, year, ...more })).toBeGreaterThan(0)
    await check({ userId, year, month: 12, ...more })
  })

  test.each([
    ['district leader', 1],
    ['district leader', 2],
    ['street worker', 1],
    ['department inspector', 1],
    ['grid worker', 1],
  ])('a %s sees the publicity, down to each person (%i)', async (label, unitType) => {
    const { id: userId, unit: dwId } = district.world.people.find((one) => one.label === label)!
    const year = new Date().getFullYear() - 1
    const total = await checkPublicity({ userId, year, unitType }, { dwId, chooseId: unitType })
    expect(total).toBeGreaterThan(0)
  })

  test.each([1, 2])('the campaign opens exactly what it counted (view %i)', async (unitType) => {
    const { id: userId } = district.world.people.find(({ label }) => label === 'district leader')!
    const year = new Date().getFullYear() - 1
    const days = { startDate: `${year}-12-01`, endDate: `${year}-12-31` }
    const asked = { userId, unitType, ...days }
    const units = await rowsOf<CampaignUnit[]>('/hundredDayAction/statistics', asked)
    // At least one count must be above zero, or comparing empty lists would prove nothing.
    expect(units.some(({ checkPoint }) => checkPoint! > 0)).toBe(true)
    for (const unit of units)
      for (const [field, { opens }] of Object.entries(campaignColumns)) {
        const { type } = opens
        if (!listed.includes(type)) continue
        // The statistics were asked for 1 to 31 December and the list takes the month, so both
        // cover the same days.
        const query = { unitId: unit.unitId!, type, timeType: 1, time: `${year}-12`, unitType }
        const { rows } = await ask('/hundredDayAction/list', query)
        // The reply may hold its rows under any of three names; those left out count as empty and
        // the lengths are added.
        const { luoshi = [], guanlian = [], list = [] } = rows
        expect([...luoshi, ...guanlian, ...list], `${unit.unitName} ${field}`).toHaveLength(
          unit[field as CampaignCount]!,
        )
      }
  })
})
