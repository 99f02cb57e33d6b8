/*
 * Builds the sample town in both sizes and checks its data as a whole, then the functions that
 * read it. The full and the small town go through the same checks over one flat list of buildings,
 * shops, residences and enterprises. Positions are turned into plane coordinates and tested
 * against the river and communities from `town()`. Several tests build the town again, so they
 * depend on `buildTown` giving fresh objects, which one test confirms by changing a name.
 */
import { describe, expect, it } from 'vitest'
import { town } from './ground'
import {
  addressOf,
  buildTown,
  buildingRecord,
  enterpriseRecord,
  near,
  search,
  shopRecord,
  type Town,
} from './index'
import { distance, inside, toPlane } from './plane'

const objectsOf = ({ buildings, shops, residences, enterprises }: Town) => [
  ...buildings,
  ...shops,
  ...residences,
  ...enterprises,
]

describe.each(['full', 'small'] as const)('the %s town', (size) => {
  const objects = objectsOf(buildTown(size))

  it('puts every object on dry land, in its own community', () => {
    const { river, communities } = town()
    for (const { name, lng, lat, community, street } of objects) {
      const at = toPlane(lng, lat)
      const home = communities.find(({ id }) => id === community)!
      // The name stands on both sides of the comparison so that a failure shows which object it
      // was.
      expect([name, inside(at, river), inside(at, home.ring)]).toEqual([name, false, true])
      // A community's id is its street's id with one digit added: 123 lies in street 12.
      expect(street).toBe(Math.floor(community / 10))
    }
  })

  it('refers only to buildings that it has', () => {
    const { buildings, shops, residences } = buildTown(size)
    const names = new Map(buildings.map(({ id, name }) => [id, name]))
    for (const { building } of [...shops, ...residences]) {
      if (building) expect(names.get(building.id)).toBe(building.name)
    }
    expect(new Set(objects.map(({ id }) => id)).size).toBe(objects.length)
  })

  it('fits the fields of the editors', () => {
    for (const { name, address } of objects) {
      expect([name, name.length <= 20, address.length <= 30]).toEqual([name, true, true])
    }
  })

  it('has words that a search finds never, once, a few, several and many times', () => {
    const hits = (word: string) =>
      objects.filter(({ name, address }) => (name + address).includes(word)).length
    // The address loses everything from its first digit, so 米市巷1号 yields the street name 米市巷,
    // which can match more objects. The first word is there for the case without hits.
    const counts = [
      '无此处',
      ...new Set(objects.flatMap(({ name, address }) => [name, address.replace(/\d.*/, '')])),
    ].map(hits)
    for (const [from, to] of [
      [0, 0],
      [1, 1],
      [2, 5],
      [6, 10],
      [11, 999],
    ] as const) {
      expect(counts.some((count) => count >= from && count <= to)).toBe(true)
    }
  })
})

it('hands out copies: what one run changes, the next does not see', () => {
  buildTown('small').buildings[0]!.name = 'changed'
  expect(buildTown('small').buildings[0]!.name).not.toBe('changed')
})

describe('records', () => {
  const { buildings, shops, enterprises } = buildTown('full')

  it('leave the position empty where nobody has recorded it', () => {
    const lost = buildings.find(({ located }) => !located)!
    expect(buildingRecord(lost).map).toBe('')
    const shop = shops.find(({ located }) => located)!
    expect(shopRecord(shop)).toMatchObject({ map: `${shop.lng},${shop.lat}` })
  })

  it('name the department of an enterprise in place of its street and community', () => {
    const supervised = enterprises.find(({ department }) => department)!
    expect(enterpriseRecord(supervised)).toMatchObject({
      isbumen: 1,
      streetId: supervised.department!.id,
      communityId: 0,
      communityName: '',
    })
  })
})

describe('places', () => {
  it('nearby come in the order of their distance, none from farther away', () => {
    const places = near(106.63, 29.72, 100)
    // Measuring from [0, 0] relies on the point searched from being the origin of the plane.
    const metres = places.map(({ lng, lat }) => distance(toPlane(lng, lat), [0, 0]))
    expect(places.length).toBeGreaterThan(5)
    expect(Math.max(...metres)).toBeLessThan(101)
    // The sort needs its comparison: without it numbers are ordered as text, and 100 would stand
    // before 9.
    expect(places.map((place) => place.metres)).toEqual(
      metres.map(Math.round).sort((a, b) => a - b),
    )
  })

  it('have the address under which their houses are registered', () => {
    const flats = buildTown('full').buildings.filter(
      ({ estate, name }) => estate && /栋$/.test(name),
    )
    for (const { lng, lat, name, address } of flats.slice(0, 20)) {
      // The address ends in a building number such as 3栋; that part gives way to the full name.
      expect(addressOf(lng, lat)).toBe(address.replace(/\d+栋$/, name))
    }
  })

  it.each([
    ['a landmark', '桥头农贸市场', '桥头农贸市场'],
    ['two words', '中山路 面馆', '面馆'],
    ['a bare house number', '米市巷1号', '米市巷1号'],
  ])('are found by %s', (_, text, name) => {
    expect(search(text)[0]!.name).toContain(name)
  })

  it('are not found by blanks', () => expect(search('  ')).toEqual([]))
})
