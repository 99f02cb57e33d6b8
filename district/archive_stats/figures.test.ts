// Goes down from the figures of each unit to the lists behind them.
import { expect, test } from 'vitest'
import type {
  ArchivePage,
  ArchiveStatistics,
  ArchiveTotals,
  EnterpriseTotals,
  EstateTotals,
  HousingTotals,
  ResidenceTotals,
} from '../../src/archive_stats/replies'
import type { DangerousHouse } from '../../src/housing/records'
import { district, rowsOf, type Query } from '../testDistrict'
import { stamp } from '../world/clock'
import { newHazard, newInspection } from '../world/inspections'

/**
 * Walks the statistics as a user would by tapping, from the widest unit to the narrowest, and
 * compares each figure with the length or total of what it leads to. Most tests gather mismatches
 * in a list of faults and expect it to be empty at the end, so one run shows them all. The walks
 * recurse through the units a reply names and stop at a list. The last test instead adds records
 * to the shared district and watches the figures move.
 */
const sum = (list: { num: number }[]) => list.reduce((all, { num }) => all + num, 0)

/** Notes each figure that is not the length of what its tap opens; answers the total. */
async function check(kind: string, query: Query, faults: unknown[]): Promise<number> {
  // An equal pair ends at the first operand; otherwise the fault is pushed, with enough of the
  // query to find it again.
  const compare = (figure: string, said: unknown, found: unknown) =>
    said === found || faults.push([kind, query, figure, said, found])
  // Only the total of the reply is read, so a list longer than one page of 50 is still compared in
  // full.
  const listed = async (more: Query) => {
    const page = { ...query, ...more, pageNum: 1, pageSize: 50 }
    return (await rowsOf<ArchivePage<unknown>>(`/archives/${kind}/list`, page)).total
  }
  const counted = await rowsOf<ArchiveStatistics>(`/archives/${kind}/statistics`, query)
  const { total, dwStatistics, categoryStatistics, lowRiseBuilding, highRiseBuilding } = counted
  for (const { typeId, typeName, num } of categoryStatistics)
    compare(typeName, num, await listed({ type: typeId }))
  if (kind === 'jzw') {
    // The empty `type` switches the category filter off, leaving height alone to decide.
    compare('low', lowRiseBuilding, await listed({ gd: 1, type: '' }))
    compare('high', highRiseBuilding, await listed({ gd: 2, type: '' }))
  }
  for (const { dwId, dwName, num, toArchivesList } of dwStatistics) {
    // A unit with units below it is checked in turn by the same function, which adds to the same
    // faults and answers its total. The new dwId replaces that of the query, while userId and
    // dwType are passed on.
    const behind = toArchivesList ? listed({ dwId }) : check(kind, { ...query, dwId }, faults)
    compare(dwName, num, await behind)
  }
  // An archive must fall into exactly one category: one counted twice or in none would upset this
  // sum.
  compare('categories', total, sum(categoryStatistics))
  const { jzwList, jxmdList, zgfList, qyList } = counted
  // The reply carries one of these four lists, according to the kind asked for.
  const own = (jzwList ?? jxmdList ?? zgfList ?? qyList)!
  // Units below and the unit's own archives must make up the total: 40 in the units and 2 of its
  // own need a total of 42. With a dwType some units are left out, so the sum could fall short.
  if (!query.dwType) compare('units', total, sum(dwStatistics) + own.length)
  return total
}

const people = [
  'district leader',
  'street worker',
  'street section worker',
  'grid worker',
  'estate manager',
  'department inspector',
]

test.each(people)('every figure of a %s opens as many archives as it says', async (label) => {
  const { id: userId } = district.world.person(label)
  const hub = await rowsOf<Record<string, number>>('/archives/statistics', { userId })
  const faults: unknown[] = []
  const totals = {
    jzwCount: await check('jzw', { userId }, faults),
    jxCount: await check('jxmd', { userId }, faults),
    zgfCount: await check('zgf', { userId }, faults),
    qyCount: await check('qy', { userId }, faults),
  }
  // These runs check just the narrowed lists of units; their totals are not needed for the hub.
  for (const dwType of [1, 2]) await check('qy', { userId, dwType }, faults)
  expect(faults).toEqual([])
  expect(hub).toMatchObject(totals)
})

/** Older requests: for the user's own unit, and for another one. */
const older = [
  ['jzw', 'total/selectConstructions', 'total/selectConstructionByDwId'],
  ['jxmd', 'total/selectNineStatistics', 'total/selectNineStoreByDwId'],
  ['zgf', 'QueryStatisticalRatio/produceCompensate', 'QueryStatisticalRatio/selectZgfInfoByDwId'],
  ['qy', 'enterprise/qyList', 'enterprise/XjList'],
] as const

/**
 * The three shapes have no common tag, so the code below tells them apart by the fields they
 * contain.
 */
type OlderReply = ArchiveTotals | ResidenceTotals | EnterpriseTotals

/** Each place with its count, and whether its objects are listed. */
function placesIn(reply: OlderReply): [id: number, count: number, isListed: boolean][] {
  // Whether a place ends in a list is told by level 2 in this shape and by the word for a
  // community in the other two.
  if ('maps1' in reply) return reply.maps1.map(({ id, count, lev }) => [id, count, lev === 2])
  if ('Data' in reply)
    return reply.Data.map(({ dwid, count, lxmc }) => [dwid, count, lxmc === '社区'])
  return reply.ratioList.map((one) => [one.unitsId, one.houseAmount, one.lxmc === '社区'])
}

test.each(people)('the older figures of a %s lead to as many archives', async (label) => {
  const { id: userId } = district.world.person(label)
  const faults: unknown[] = []
  for (const [kind, own, other] of older) {
    // Answers the total of a reply after comparing every place in it with what lies behind it,
    // going deeper until a list is reached.
    const down = async (path: string, query: Query): Promise<number> => {
      const reply = await rowsOf<OlderReply>(`/${path}`, query, { method: 'POST' })
      let sum = 0
      for (const [dwId, count, isListed] of placesIn(reply)) {
        const list = { userId, dwId, pageNum: 1, pageSize: 50 }
        // The first request goes to the path for the user's own unit; all deeper ones go to the
        // path that takes a dwId.
        const behind = isListed
          ? (await rowsOf<ArchivePage<unknown>>(`/archives/${kind}/list`, list)).total
          : await down(other, { userId, dwId })
        if (behind !== count) faults.push([kind, dwId, count, behind])
        sum += count
      }
      const total = 'count' in reply ? reply.count : reply.houseAmount
      // The places must add up to the total, so archives that belong to no lower unit have to
      // appear as a place of their own.
      if (sum !== total) faults.push([kind, query, total, sum])
      return total
    }
    await down(own, { userId })
  }
  expect(faults).toEqual([])
})

test.each(people)('the housing figures of a %s lead to as many houses', async (label) => {
  const { id: userId } = district.world.person(label)
  const faults: unknown[] = []
  const compare = (...figure: [string, unknown, unknown]) =>
    figure[1] === figure[2] || faults.push(figure)

  // The recursion ends by itself at a unit whose reply names no units below.
  const houses = async (query: Query) => {
    const counted = await rowsOf<ArchiveStatistics>('/dilapidatedHouse/statistics', query)
    const { total, dwStatistics, categoryStatistics, dilapidatedHouseList } = counted
    for (const { typeId, num } of categoryStatistics) {
      const page = { ...query, typeId, pageNum: 1, pageRows: 500 }
      const list = await rowsOf<DangerousHouse[]>('/dilapidatedHouse/list', page)
      compare(`type ${typeId}`, num, list.length)
    }
    for (const { dwId, dwName, num } of dwStatistics)
      compare(dwName, num, await houses({ userId, dwId }))
    // A unit either lists its houses itself or spreads them over the units below; an empty list
    // gives 0 and so falls through to the sum.
    const below = dilapidatedHouseList!.length || sum(dwStatistics)
    compare('houses', total, below)
    return total
  }
  const hub = await rowsOf<Record<string, number>>('/archives/statistics', { userId })
  compare('dangerous houses', hub.wfCount, await houses({ userId }))

  // The empty dwId starts the walk without naming a unit; the calls further down give a number.
  const buildings = async (dwId: number | '') => {
    const query = { userId, headingId: 17, dwId }
    const counted = await rowsOf<HousingTotals>('/farmingTurnNot/nzfData', query)
    for (const { id, mc, nzfNumber } of counted.dwCount) {
      const list = { communityId: id, page: 1, rows: 500 }
      const found = await rowsOf<unknown[]>('/farmingTurnNot/selectFarmingTurnNotList', list)
      compare(mc, nzfNumber, found.length)
      // A reply may name its own unit among the counts. Following that one would ask the same
      // question again without end.
      if (id !== counted.dwId) compare(mc, nzfNumber, await buildings(id))
    }
    return counted.daCount
  }
  compare('rural housing', hub.nzfCount, await buildings(''))
  expect(faults).toEqual([])
})

test.each([
  ['residential communities', 0],
  ['single buildings', 1],
])('the figures of %s lead to as many', async (_, xqtype) => {
  const { id } = district.world.person('district leader')
  const faults: unknown[] = []
  // This reply is a bare array without a total, so its length is the figure and the page has to be
  // large enough for all rows.
  const listed = async (dwid: number) =>
    (await rowsOf<unknown[]>('/archives/ListResidential', { dwid, xqtype, page: 1, rows: 500 }))
      .length
  const down = async (query: Query) => {
    const counted = await rowsOf<EstateTotals>('/archives/lookResidential', { ...query, xqtype })
    for (const { id, jc, lev, count } of counted.dw!) {
      // The first query names a user and hence has type 1; from here on the id is that of a unit,
      // so the type becomes 2.
      const behind = lev === 2 ? await listed(id) : await down({ id, lev, type: 2 })
      if (behind !== count) faults.push([jc, count, behind])
    }
    const all = counted.dw!.reduce((sum, { count }) => sum + count, 0)
    if (all !== counted.houseAmount) faults.push([query, counted.houseAmount, all])
    return counted.houseAmount
  }
  // The walk down from the leader must reach the same number as one list asked for unit 1
  // directly.
  expect(await down({ id, type: 1 })).toBe(await listed(1))
  expect(faults).toEqual([])
})

test('a patrol, its hazard and the rectification count from the street down to the shop', async () => {
  const { world } = district
  const worker = world.person('street worker')
  const shop = world.archives.find((one) => one.kind === 'jxmd' && one.record.communityId === 111)!
  const load = async () => {
    const rows = await rowsOf<ArchiveStatistics>('/archives/jxmd/statistics', { userId: worker.id })
    const { patrolStatistics, dangerStatistics, rectificationStatistics } = rows
    const query = { userId: worker.id, pageSize: 500 }
    const page = await rowsOf<ArchivePage<{ id: number; xcNum: number }>>(
      '/archives/jxmd/list',
      query,
    )
    // Four figures in a fixed order: patrols, hazards and rectifications summed over the months,
    // then the patrols on the shop's own row.
    return [
      ...[patrolStatistics, dangerStatistics, rectificationStatistics].map(sum),
      page.list.find(({ id }) => id === shop.id)!.xcNum,
    ]
  }
  const before = await load()
  const at = { name: '', address: '', position: '', unit: 111, user: worker.id }
  const now = stamp()
  const patrol = newInspection(world.newId, { ...at, object: shop.id, kind: 'jxmd' })
  world.inspections.push(patrol)
  // The hazard is already rectified, but its patrol is not finished yet, so none of the four
  // figures may change so far.
  world.hazards.push(newHazard(world.newId, patrol, { rectified: now }))
  expect(await load()).toEqual(before)
  // The stored inspection is this same object, so finishing it here is enough to make the patrol,
  // its hazard and the rectification count: 5, 3, 2 and 1 would become 6, 4, 3 and 2.
  patrol.finished = now
  expect(await load()).toEqual(before.map((count) => count + 1))
})
