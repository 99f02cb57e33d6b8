// Residential communities and single buildings: their houses with flats and owners, public areas, facilities.
import type {
  Building,
  Estate,
  Facility,
  Owner,
  PublicArea,
  Scope,
} from '../../src/community/records'
import { areaOf, formatJwd, formatPath, middleOf, type Point } from '../../src/platform/map/points'
import { dice, type Dice } from '../town/dice'
import { homes, singleHouses, type House } from '../town/homes'
import { managements, person, phone } from '../town/names'
import { round } from '../town/plane'
import type { World } from '../world'
import { family } from './family'
import type { Inspection } from './inspections'

/**
 * Houses of estates and single buildings alike, built in estateOn. The flats aren't stored here:
 * flatsOf makes them from id, floors and flatsPerFloor.
 */
export interface EstateHouse extends Omit<Building, 'count'> {
  /**
   * Both ends count, so [2, 5] means four floors.
   */
  floors: [first: number, last: number]
  flatsPerFloor: number
}

export interface EstateRecord extends Omit<Estate, 'dwid' | 'xccount' | 'building'> {
  /**
   * estateOn sets 'xq' unless told otherwise; only the single houses in records are made as 'dtl'.
   */
  kind: 'xq' | 'dtl'
  /** The unit that it lies in. */
  community: number
  houses: EstateHouse[]
}

/** A flat, which goes by the id of its owner. */
export interface EstateFlat extends Owner {
  /**
   * Same value as oid, set by settle from the house id and the flat's place.
   */
  id: number
  floor: number
  room: number
}

// --- Made from the town ---

interface Site {
  id: number
  name: string
  community: number
  address?: string
  outline?: Point[]
  houses?: House[]
  gardens?: Point[][]
  management?: { id: number; name: string }
}

/**
 * Turns a site into a full record. The dice is seeded with the name and handed on to scopeOf,
 * publicAreas and facilities, so adding or moving a draw can change the values drawn after it. Ids
 * derive from the estate's: for 12, houses count from 12000, facilities from 12600 and public
 * areas from 12800, so a house list must stay below 600 entries to keep the ranges apart.
 */
function estateOn(site: Site, kind: EstateRecord['kind'] = 'xq'): EstateRecord {
  const { id, name, community, address = '', outline, houses = [], management } = site
  const chance = dice(`estate ${name}`)
  // A list with one entry, or an empty one where the site has no management.
  const wy = management ? [{ ...management, paddress: `中山路${chance.whole(1, 400)}号` }] : []
  // For a 'dtl' the second half isn't evaluated, so no draw is spent on it.
  const hasCommittee = kind === 'xq' && chance.chance(0.7)
  return {
    id,
    kind,
    name,
    community,
    address,
    ...(outline && scopeOf(outline, chance)),
    wy,
    ywh: hasCommittee ? `第${chance.one('一二三'.split(''))}届，主任${person(chance)}` : '',
    houses: houses.map(({ name, lng, lat, floors, firstFloor, flatsPerFloor }, place) => ({
      id: id * 1000 + place,
      unit: name,
      // Nobody has been there yet.
      ...(!chance.chance(0.03) && { longitude: lng, latitude: lat }),
      floors: [firstFloor, floors],
      flatsPerFloor,
    })),
    gq: publicAreas(site, chance),
    sssb: facilities(site, chance),
  }
}

/** Most were walked around, some were set as a circle, a few nobody has measured. */
function scopeOf(path: Point[], chance: Dice): Scope {
  // The second draw applies to the remaining 92 percent, which gives about 81 percent paths, 11
  // percent circles and 8 percent empty scopes.
  if (chance.chance(0.08)) return {}
  if (chance.chance(0.88)) return { map_type: 0, map: formatPath(path) }
  // The circle has the area of the outline: 10,000 gives a radius of √(10,000 / π), rounded to 56.
  return circle(middleOf(path), Math.round(Math.sqrt(areaOf(path) / Math.PI)))
}

export function circle(centre: Point, radius: number): Scope {
  const { lng: longitude, lat: latitude } = centre
  // The centre is kept twice, as text in map and as separate coordinates.
  return { map_type: 1, map: formatJwd(centre), longitude, latitude, radius }
}

const uses = [
  ['健身广场', '健身、广场舞'],
  ['儿童乐园', '儿童游乐'],
  ['垃圾分类投放点', '生活垃圾投放'],
  ['电动车充电区', '电动车停放和充电'],
  ['快递柜', '快递存取'],
  ['地下车库入口', '车辆通行'],
] as const

function publicAreas({ id, houses = [], gardens = [] }: Site, chance: Dice): PublicArea[] {
  const area = (
    place: number,
    name: string,
    yt: string,
    near: House,
    scope: Scope,
    size: number,
  ) => ({
    id: id * 1000 + 800 + place,
    yid: id * 1000 + 900 + place,
    name,
    address: `${near.name}旁`,
    area: size,
    yt,
    remark: chance.chance(0.2) ? '夜间照明不足' : '',
    ...scope,
  })
  // Spread over the estate, each between two houses.
  const step = Math.max(2, Math.floor(houses.length / uses.length))
  // Twenty houses give a step of 3 and all six uses, at houses 0 and 1, 3 and 4, up to 15 and 16.
  // Five houses give a step of 2 and two uses; a single house gives none. As the step is at least
  // 2 and only full steps count, both houses of a pair exist.
  const between = uses.slice(0, Math.floor(houses.length / step)).map(([name, yt], place) => {
    const [one, next] = houses.slice(place * step, place * step + 2) as [House, House]
    const radius = chance.whole(7, 11)
    const size = round(3.14 * radius ** 2, 1)
    return area(place, name, yt, one, circle(middleOf([one, next]), radius), size)
  })
  // Numbered from 50 within the public areas, clear of the six uses at most. The address names the
  // first house, so a site with gardens needs at least one house.
  const green = gardens.map((path, place) => {
    const scope = { map_type: 0, map: formatPath(path) } as const
    return area(50 + place, '中心花园', '休闲绿化', houses[0]!, scope, round(areaOf(path), 1))
  })
  return [...green, ...between]
}

function facilities({ id, houses = [], management }: Site, chance: Dice): Facility[] {
  // A house with exactly seven floors gets no lift.
  const lifts = houses
    .filter(({ floors }) => floors > 7)
    .map((house) => ({ type: '电梯', name: `${house.name}客梯`, kind: '客梯', house }))
  // No more kinds than there are houses, so a single house gets only the first and an empty list
  // gets none.
  const others = ['配电房', '消防水泵房', '消火栓', '监控室', '健身器材']
    .slice(0, houses.length)
    .map((type, place) => {
      // Spreads the five kinds over the estate: with 12 houses they stand at places 0, 2, 4, 7 and
      // 9.
      const house = houses[Math.floor(place * (houses.length / 5))]!
      return { type, name: '', kind: undefined, house }
    })
  // Ids follow the joined list, so lifts are numbered after the others. The small shift in
  // longitude keeps a facility from lying on the very point of its house; about one in twenty has
  // no position.
  return [...others, ...lifts].map(({ type, name, kind, house }, place) => ({
    id: id * 1000 + 600 + place,
    type,
    name,
    Elevator_type: kind,
    pid: management?.id,
    pname: management?.name,
    address: `${house.name}一层`,
    facilities_persion: person(chance),
    facilities_phone: chance.chance(0.1) ? '' : phone(chance),
    remark: '',
    ...(!chance.chance(0.05) && { longitude: round(house.lng + 0.00004, 6), latitude: house.lat }),
  }))
}

const records = family(() => {
  const estates = homes().map(({ estate, ...inside }) => estateOn({ ...estate, ...inside }))
  const single = singleHouses().map((house) => {
    // Drawn from dice of its own, seeded with the address, so it takes nothing from the draws in
    // estateOn.
    const management = dice(house.address).one(managements)
    return estateOn({ ...house, houses: [house], management }, 'dtl')
  })
  return [...estates, ...single]
})

/** All of them, also those that the form of a converted residence has added. */
export function estatesOf(world: World): EstateRecord[] {
  // This is the kept array itself, not a copy. Added estates are pushed into it once and skipped
  // by id on later calls, so their records stay the same objects, and later changes to the entry
  // in world.estates don't reach them.
  const known = records(world)
  const ids = new Set(known.map(({ id }) => id))
  known.push(...world.estates.filter(({ id }) => !ids.has(id)).map((one) => estateOn(one)))
  return known
}

/** The number of its archive: as a unit an estate has another one. */
export const archiveNumber = ({ id }: Pick<EstateRecord, 'id'>) => id + 5_000_000

/**
 * An undefined id matches nothing. The number is the archive's: 5001111 finds the estate with id
 * 1111.
 */
export const estateNumbered = (world: World, id: number | undefined) =>
  estatesOf(world).find((one) => archiveNumber(one) === id)

/** Those of one kind that lie in some units. */
export const estatesIn = (world: World, kind: EstateRecord['kind'], units: Set<number>) =>
  estatesOf(world).filter(
    (one) => one.kind === kind && (units.has(one.community) || units.has(one.id)),
  )

// --- Flats ---

const flats = family(() => new Map<number, EstateFlat[]>())

/** The flats of a house, floor by floor; made when somebody first asks for them. */
export function flatsOf(world: World, house: EstateHouse): EstateFlat[] {
  // One map for each world, by house id. Callers share the flats in it, so a change to one shows
  // up in later calls.
  const kept = flats(world)
  const known = kept.get(house.id) ?? settle(house)
  kept.set(house.id, known)
  return known
}

/**
 * Seeded with the house id, and counted along each floor before going up. With floors 2 to 5 and
 * four flats on each, place 6 is floor 3, room 3. Flat ids leave room for 1000 flats in a house.
 */
function settle({ id, floors: [first, last], flatsPerFloor }: EstateHouse): EstateFlat[] {
  const chance = dice(`flats ${id}`)
  // One size for each room number, so flats above one another have the same area.
  const sizes = Array.from({ length: flatsPerFloor }, () => round(chance.between(52, 138), 2))
  return Array.from({ length: (last - first + 1) * flatsPerFloor }, (_, place) => {
    // An unsold flat has an empty name, number and phone, but may still have a type and a remark.
    const sold = !chance.chance(0.04)
    // Days end at 28 so that the date exists in every month; 3 becomes 03.
    const [month, day] = [chance.whole(1, 12), chance.whole(1, 28)].map((n) =>
      `${n}`.padStart(2, '0'),
    )
    return {
      id: id * 1000 + place,
      oid: id * 1000 + place,
      floor: first + Math.floor(place / flatsPerFloor),
      room: 1 + (place % flatsPerFloor),
      name: sold ? person(chance) : '',
      type: chance.chance(0.9) ? '居民身份证' : '',
      // No county has the number 99.
      number: sold
        ? `500199${chance.whole(1945, 2001)}${month}${day}${chance.whole(1000, 9999)}`
        : '',
      area: sizes[place % flatsPerFloor]!,
      phone: sold ? phone(chance) : '',
      remark: chance.chance(0.08) ? chance.one(['出租', '独居老人', '空置', '办公']) : '',
    }
  })
}

// --- Patrols ---

/** Whether an inspection was about an estate, or about something in it. */
export function isAbout({ archives }: World, estate: number | undefined) {
  // Collected once, so the returned test can run over many inspections without searching the
  // archives again. For an undefined estate this gathers archives that belong to none, which is
  // why the test below rules undefined out first.
  const inside = new Set(archives.filter((one) => one.estate === estate).map(({ id }) => id))
  return ({ object, unit }: Inspection) =>
    estate !== undefined && (object === estate || unit === estate || inside.has(object!))
}
