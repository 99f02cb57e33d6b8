// The figures of residential communities, and the lists behind them.
import { expect, test } from 'vitest'
import { ask, district } from '../testDistrict'

test.each(['grid worker', 'street worker', 'district leader', 'estate manager'])(
  'a %s finds as many of each kind as the hub counts',
  async (label) => {
    const { id, unit } = district.world.person(label)
    const { rows } = await ask('/archives/statistics', { userId: id })
    // The total is compared rather than the number of rows, since a page holds at most 50 of them.
    const total = async (xqtype: number) => {
      const query = { dwid: unit, xqtype, page: 1, rows: 50 }
      return (await ask('/archives/ListResidential', query)).total
    }
    expect([await total(0), await total(1)]).toEqual([rows.xqCount, rows.dtlCount])
  },
)

test('a record counts what its lists hold', async () => {
  const { rows: estate } = await ask('/archives/ResidentialDec', { id: 5_001_111 })
  // These three lists come whole, so their rows can be counted; the patrols come in pages, so
  // their total is used below.
  const length = async (list: string) =>
    (await ask(`/archives/${list}`, { id: 5_001_111 })).rows.length
  expect(estate).toMatchObject({
    building: { length: await length('buildingList') },
    gq: { length: await length('AreaList') },
    sssb: { length: await length('FacilitiesList') },
    xccount: (await ask('/archives/xunChaList', { id: 5_001_111, page: 1, pageSize: 20 })).total,
  })
  const [house] = estate.building
  // The count of a house and its list of flats are worked out by separate requests and must agree.
  expect((await ask('/archives/BuildingDec', { id: house.id })).rows).toHaveLength(house.count)
})

test('what was measured comes back as a shape, and nothing is stored without a position', async () => {
  // Everything travels as form text, as in `radius` '100', and has to come back as numbers.
  const save = (fields: Record<string, string>) =>
    ask(
      '/archives/UpdateResidentialMap',
      {},
      { method: 'POST', body: new URLSearchParams({ id: '5001111', ...fields }) },
    )
  expect(await save({ map: '106.63,29.72', type: '1', radius: '100' })).toMatchObject({ code: 1 })
  const circle = { map_type: 1, longitude: 106.63, latitude: 29.72, radius: 100 }
  expect((await ask('/archives/ResidentialDec', { id: 5_001_111 })).rows).toMatchObject(circle)
  // An empty `map` has no centre and is refused. The circle saved before must still be there
  // afterwards, which shows that the refusal comes before anything is written.
  expect(await save({ map: '', type: '1', radius: '100' })).toMatchObject({ code: 500 })
  expect((await ask('/archives/ResidentialDec', { id: 5_001_111 })).rows).toMatchObject(circle)
})
