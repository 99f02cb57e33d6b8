// What the screens of different subsystems say about one unit and one month agrees, before and after somebody
// has done something.
import { beforeEach, expect, test } from 'vitest'
import type { HazardRate, PatrolCount, ScoreDeduction, Deductions } from '../src/assessment/scores'
import type { CampaignUnit, PatrolShares, PatrolUnit } from '../src/data_map/replies'
import type { Completion } from '../src/supervision/completion'
import { ask, district, onManyDays, rowsOf, type Query } from './testDistrict'
import { stamp } from './world/clock'
import { newHazard, newInspection } from './world/inspections'

/**
 * Asks several screens for the same figures and expects equal answers. The first test compares
 * patrols and hazards of one street, then adds a patrol with a hazard and deletes it again,
 * reading the figures after each step. The second compares the points deducted for plans with the
 * plans the dashboard counts as unfinished. Both rely on the month and its bounds, which are set
 * before each test.
 */
let month: { year: number; month: number }
let first: string
let last: string
beforeEach(() => {
  const now = new Date()
  // getMonth counts from 0, while the requests count months from 1.
  month = { year: now.getFullYear(), month: now.getMonth() + 1 }
  ;[first, last] = ['01', '31'].map((day) => stamp(now).slice(0, 8) + day) as [string, string]
})

/**
 * The query is spread last, so a caller may replace the district leader's userId with another.
 */
const load = <Rows>(path: string, query: Query) =>
  rowsOf<Rows>(path, { userId: district.world.person('district leader').id, ...query })

/** What each screen says about the patrols and hazards of a street in this month. */
async function patrolsOf(dwId: number) {
  const share = await load<PatrolShares>('/partroInspection/piechart', { dwId, ...month })
  const units = await load<PatrolUnit[]>('/partroInspection/statisticslist', month)
  const counts = await load<PatrolCount[]>('/performancereport/selectXcNumDw', month)
  const rates = await load<HazardRate[]>('/performancereport/selectIssueLowest', month)
  const campaign = await load<CampaignUnit[]>('/hundredDayAction/statistics', {
    ...{ unitType: 1, startDate: first, endDate: last },
  })
  // A street missing from a reply makes the reading of its figure throw, so the test fails there
  // too.
  const ofUnit = <Row extends { dwId: unknown }>(rows: Row[]) =>
    rows.find((row) => row.dwId === dwId)!
  // Each position is one screen's answer, and agreement means that all numbers within a list are
  // equal.
  return {
    patrols: [
      share.total,
      units.find(({ id }) => id === dwId)!.num,
      ofUnit(counts).xcNum,
      ofUnit(rates).num,
    ],
    hazards: [ofUnit(rates).yhNum, campaign.find(({ unitId }) => unitId === dwId)!.hiddenDangers],
  }
}

onManyDays(() => {
  test('patrols and hazards of a street count the same everywhere', async () => {
    const { world } = district
    const street = 11
    const before = await patrolsOf(street)
    const [patrols, hazards] = [before.patrols[0]!, before.hazards[0]!]
    // The first figure stands for all: if it is 7, the patrols must read 7, 7, 7, 7.
    expect(before).toEqual({ patrols: Array(4).fill(patrols), hazards: Array(2).fill(hazards) })

    const { id: user, unit } = world.person('grid worker')
    const at = { kind: 'jxmd', object: 1, name: '新店', address: '', position: '', unit } as const
    const item = { id: world.newId(), standard: 0, name: '消防通道是否畅通', answer: 1 } as const
    // The patrol is finished now, and so falls into the month that is asked about.
    const done = newInspection(world.newId, { ...at, user, items: [item], finished: stamp() })
    world.inspections.push(done)
    const found = { item: item.id, text: '通道堵塞', disposition: 100, deadline: last } as const
    const hazard = newHazard(world.newId, done, found)
    world.hazards.push(hazard)
    expect(await patrolsOf(street)).toEqual({
      patrols: Array(4).fill(patrols + 1),
      hazards: Array(2).fill(hazards + 1),
    })

    // The request names the hazard, yet the patrol has to go as well, since both lists must return
    // to their earlier figures.
    const deletion = { userId: user, noweInfoId: hazard.id }
    await ask('/partroInspection/deletePatrolById', deletion, { method: 'POST' })
    expect(await patrolsOf(street)).toEqual(before)
  })

  test('plans that are open in the dashboard cost points, and no others', async () => {
    for (const dwId of [11, 21]) {
      const { list } = await load<Deductions>('/performancereport/selectDwNumDec', {
        ...{ dwId, ...month, pageSize: 1000 },
      })
      // The position picks the dashboard route and the value the class of deduction: 6 goes with
      // planFinishStatus1, 7 with planFinishStatus2 and 1 with planFinishStatus3.
      for (const [kind, sort] of [6, 7, 1].entries()) {
        const { total, num } = await load<Completion>(
          `/monitoringPlan/planFinishStatus${kind + 1}`,
          {
            ...{ dwId, ...month },
          },
        )
        // Doubling turns points into plans at half a point each: three open plans cost 1.5 points,
        // which gives 3.
        const open = (list as ScoreDeduction[])
          .filter(({ classConfigId }) => classConfigId === sort)
          .reduce((sum, { fraction }) => sum + fraction * 2, 0)
        // Unit and kind stand on both sides only so that a failure shows which pair disagrees.
        expect([dwId, kind, open]).toEqual([dwId, kind, total - num])
      }
    }
  })
})
