// What a search form finds, and what a map shows behind a figure.
import { expect, test } from 'vitest'
import { ask, district, type Query } from '../testDistrict'

/**
 * Asks as the district leader, so that each kind of archive is searched over the whole district.
 * For each kind the test takes one well-filled record from the world, searches by its fields, and
 * compares the ids with a plain filter over the same archives. It then checks the paging and the
 * objects behind a figure against the totals of the search.
 */
const find = (path: string, query: Query) =>
  ask(`/${path}`, { userId: district.world.person('district leader').id, ...query })

/**
 * In `texts` and `codes` the key is the parameter of the form and the value the field of the
 * record, so `addrOrname` is tried with the `person` of a shop.
 */
const kinds = {
  jzw: {
    search: 'construction/selectConstructionByExample',
    behindFigure: 'total/selectConstructionsMoreAndMore',
    area: 'dwCommunityId',
    texts: { name: 'name', address: 'address', managementName: 'managementName' },
    codes: { propertyNature: 'propertyNature', fireControlInfo: 'fireControlInfo' },
  },
  jxmd: {
    search: 'nineStore/selectNineStroeByExample',
    behindFigure: 'total/selectLongitudeAndLatitudeByDwId',
    area: 'communityId',
    texts: { dwMc: 'dwMc', addrOrname: 'person', phone: 'phone' },
    codes: { type: 'type' },
  },
  zgf: {
    search: 'zgfinfo/findZgfinfoListByMultiConditions',
    behindFigure: 'QueryStatisticalRatio/selectLongitudeAndLatitudeByDwId',
    area: 'sqid',
    texts: { addrOrName: 'dizhi', wyName: 'wy', xqName: 'xq' },
    codes: {},
  },
  zdqy: {
    search: 'enterprise/selectEnterpriseByVague',
    behindFigure: 'enterprise/selectEnterpriseMoreAndMore',
    area: 'communityId',
    texts: { parameter: 'enterpriseName', personPhone: 'personPhone' },
    codes: { enterpriseCategory: 'enterpriseCategory' },
  },
} as const

test.each(Object.entries(kinds))(
  '%s by each field of its form, and on the map',
  async (kind, of) => {
    const all = district.world.archives.filter((one) => one.kind === kind)
    const searched: string[] = Object.values({ ...of.texts, ...of.codes })
    // A field that is empty or 0 would search for anything, so the record must have all of them
    // filled.
    const record = all
      .map((one) => one.record as unknown as Record<string, string | number>)
      .findLast((one) => searched.every((field) => one[field]))!
    const ids = async (query: Query) =>
      (await find(of.search, query)).rows.map(({ id }: { id: number }) => id)
    // The search matches parts of a text while `same` compares whole values, so the world must
    // hold no longer text that contains the one searched for.
    for (const [name, field] of Object.entries({ ...of.texts, ...of.codes })) {
      const same = all.filter((one) => (one.record as never)[field] === record[field])
      expect(await ids({ [name]: record[field]! }), name).toEqual(same.map(({ id }) => id))
    }
    expect(await ids({ [Object.keys(of.texts)[0]!]: '无此对象' })).toEqual([])
    const [located, others] = [await ids({ haveMap: 1 }), await ids({ haveMap: 0 })]
    expect(located.length + others.length).toBe(all.length)

    // Page 2 starts after three rows: a total of 8 leaves 3 of them, a total of 4 leaves 1.
    const page = await find(of.search, { [of.area]: 111, page: 2, pageSize: 3, haveMap: -1 })
    expect(page.rows).toHaveLength(Math.min(3, page.total - 3))
    const { rows } = await find(of.behindFigure, { dwId: '111,112' })
    const inOther = await find(of.search, { [of.area]: 112 })
    expect(rows).toHaveLength(page.total + inOther.total)
  },
)
