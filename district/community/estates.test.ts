// The figures of residential communities, and the lists behind them.
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type District, startDistrict } from '../server'

let district: District
beforeAll(async () => (district = await startDistrict({ town: 'small' })))
afterAll(() => district.close())

const ask = async (path: string, options?: RequestInit) =>
  (await fetch(`${district.url}/SecurityKelmor/archives/${path}`, options)).json()

test.each(['grid worker', 'street worker', 'district leader', 'estate manager'])(
  'a %s finds as many of each kind as the hub counts',
  async (label) => {
    const { id, unit } = district.world.person(label)
    const { rows } = await ask(`statistics?userId=${id}`)
    const total = async (kind: number) =>
      (await ask(`ListResidential?dwid=${unit}&xqtype=${kind}&page=1&rows=50`)).total
    expect([await total(0), await total(1)]).toEqual([rows.xqCount, rows.dtlCount])
  },
)

test('a record counts what its lists hold', async () => {
  const { rows: estate } = await ask('ResidentialDec?id=1111')
  const length = async (list: string) => (await ask(`${list}?id=1111`)).rows.length
  expect(estate).toMatchObject({
    building: { length: await length('buildingList') },
    gq: { length: await length('AreaList') },
    sssb: { length: await length('FacilitiesList') },
    xccount: (await ask('xunChaList?id=1111&page=1&pageSize=20')).total,
  })
  const [house] = estate.building
  expect((await ask(`BuildingDec?id=${house.id}`)).rows).toHaveLength(house.count)
})

test('what was measured comes back as a shape, and nothing is stored without a position', async () => {
  const save = (fields: Record<string, string>) =>
    ask('UpdateResidentialMap', {
      method: 'POST',
      body: new URLSearchParams({ id: '1111', ...fields }),
    })
  expect(await save({ map: '106.63,29.72', type: '1', radius: '100' })).toMatchObject({ code: 1 })
  const circle = { map_type: 1, longitude: 106.63, latitude: 29.72, radius: 100 }
  expect((await ask('ResidentialDec?id=1111')).rows).toMatchObject(circle)
  expect(await save({ map: '', type: '1', radius: '100' })).toMatchObject({ code: 500 })
  expect((await ask('ResidentialDec?id=1111')).rows).toMatchObject(circle)
})
