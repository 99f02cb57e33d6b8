// The archives of the district, area by area.
import { expect, test } from 'vitest'
import { ask, district, rowsOf, type Query } from '../testDistrict'

// Checks that enterprise counts add up on the way down: the streets together give the district's
// own figure, and the places under each street give that street's. A second test sends unit ids
// that name no unit.
test('the hub, its 切换 and the lists behind count the same enterprises', async () => {
  const { id: userId } = district.world.person('district leader')
  const areas = (path: string, query: Query) =>
    rowsOf<{ dwid: number; qyCount: number }[]>(
      `/yjzgf/${path}`,
      {},
      { form: { userId, ...query } },
    )
  const sum = (rows: { qyCount: number }[]) => rows.reduce((all, { qyCount }) => all + qyCount, 0)
  const streets = await areas('selectStreet', {})
  expect(sum(streets)).toBe(
    (await rowsOf<{ qyCount: number }>('/archives/statistics', { userId })).qyCount,
  )
  // The id stands in both arrays so that a failure shows which street does not add up.
  for (const { dwid: jdId, qyCount } of streets) {
    const places = await areas('selectCommunity', { jdId })
    expect([jdId, sum(places)]).toEqual([jdId, qyCount])
  }
})

// A `dwId` that is sent but names nothing must end in code 500, not in figures of the user's own
// unit.
test.each([
  ['/archives/jzw/statistics', { dwId: 999 }],
  ['/archives/jzw/list', { dwId: 'undefined', pageNum: 1 }],
  ['/remediaHiddenDangers/dwList', { dwId: 'null' }],
  ['/archives/statistics', { dwId: '' }],
  ['/partroInspection/selectEquipmentArchives', { dwId: '' }],
])('%s never takes %o for the unit of the user', async (path, query) => {
  const { id: userId } = district.world.person('grid worker')
  expect(await ask(path, { userId, ...query })).toMatchObject({ code: 500 })
})
