// Dangerous houses and converted rural housing: listed by unit, saved with their files, deleted.
import { expect, test } from 'vitest'
import { ask, district, type Query } from '../testDistrict'

/**
 * Checks which units the two housing lists cover when a request names units or only a user. The
 * grid worker belongs to unit 111, so a list asked for by user has to equal the one asked for by
 * that unit. The tests only read.
 */
const who = (label: string) => district.world.person(label).id

test('a list of rural housing holds one unit, several, or that of the user', async () => {
  const list = async (query: Query) => {
    const { code, rows, total } = await ask('/farmingTurnNot/selectFarmingTurnNotList', {
      ...{ page: 1, rows: 500, ...query },
    })
    // This holds only while everything fits on the one page of 500 rows.
    expect({ code, total }).toEqual({ code: 200, total: rows.length })
    return rows.map(({ communityId }: { communityId: number }) => communityId)
  }
  expect(new Set(await list({ communityId: '111,122' }))).toEqual(new Set([111, 122]))
  // Unit 12 stands for the units below it, here 121 and 122.
  expect(new Set(await list({ communityId: 12 }))).toEqual(new Set([121, 122]))
  const own = await list({ userId: who('grid worker') })
  expect(own).toEqual(await list({ communityId: 111 }))
})

test('a list of dangerous houses holds one unit, or that of the user', async () => {
  const list = (query: Query) =>
    ask('/dilapidatedHouse/list', { pageNum: 1, pageRows: 500, ...query })
  const own = await list({ userId: who('grid worker') })
  expect(own).toMatchObject({ code: 0, total: own.rows.length })
  expect(own.rows).toEqual((await list({ dwId: 111 })).rows)
  expect(await list({ dwId: '111,122' })).toMatchObject({ code: 500 })
})
