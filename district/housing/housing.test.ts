// Dangerous houses and converted rural housing: listed by unit, saved with their files, deleted.
import { expect, test } from 'vitest'
import { ask, district } from '../testDistrict'

const who = (label: string) => district.world.person(label).id

test.each([
  [0, 'dilapidatedHouse/list?pageNum=1&pageRows=500&dwId=', 'dilapidatedHouse/list?userId=ID'],
  [
    200,
    'farmingTurnNot/selectFarmingTurnNotList?page=1&rows=500&communityId=',
    'farmingTurnNot/selectFarmingTurnNotList?userId=ID',
  ],
])('code %i: a list holds one unit, several, or that of the user: %s', async (ok, of, own) => {
  const rowsOf = async (units: string) => {
    const { code, rows, total } = await ask(`/${of}${units}`)
    expect({ code, total }).toEqual({ code: ok, total: rows.length })
    return rows.map(({ communityId }: { communityId: number }) => communityId)
  }
  const inBoth = await rowsOf('111,122')
  expect(new Set(inBoth)).toEqual(new Set([111, 122]))
  expect(new Set(await rowsOf('12'))).toEqual(new Set([121, 122]))
  const { total } = await ask(`/${own.replace('ID', `${who('grid worker')}`)}`)
  expect(total).toBe((await rowsOf('111')).length)
})
