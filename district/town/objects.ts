// The objects that are inspected, and all that is known of them.
import { dice } from './dice'
import { town as ground, type Block, type Building } from './ground'
import {
  findDangerousHouses,
  settleFarmers,
  type TownDangerousHouse,
  type TownHousing,
} from './housing'
import {
  firm,
  flatBrands,
  managements,
  oldHouses,
  person,
  phone,
  shop,
  shopKinds,
  usageNames,
  usages,
} from './names'
import { addressOf, fromCentre, pick, pictures, placed } from './placing'
import { once, round, toDegrees, toPlane, type Point } from './plane'

export interface Place {
  name: string
  address: string
  /** GCJ-02 degrees. */
  lng: number
  lat: number
  /** Unit ids. */
  street: number
  community: number
}

export interface Picture {
  kind: string
  seed: number
  remark: string
}

export interface Named {
  id: number
  name: string
}

export interface Archived extends Place {
  /** Unique in the whole town. */
  id: number
  /** False for the few whose position nobody has recorded yet. */
  located: boolean
  photos: Picture[]
}

export interface TownBuilding extends Archived {
  /** 1 住宅, 2 商用, 3 商住混合, 4 其他. */
  nature: 1 | 2 | 3 | 4
  use: string
  floors: number
  basements: number
  flatsPerFloor: number
  households: number
  /** 1 in order, 2 incomplete but with water, 3 without water. */
  fireControl: 1 | 2 | 3
  /** Yuan in the repair fund. */
  repairFund: number
  management: Named
  estate?: Named
}

export interface TownShop extends Archived {
  /** 1 to 10. */
  kind: number
  kindName: string
  keeper: string
  phone: string
  /**
   * Left out if the house has no record of its own, and undefined in an excerpt that lacks the
   * building.
   */
  building?: Named
}

export interface TownResidence extends Archived {
  use: string
  useId: number
  /** Square metres. */
  area: number
  owner: string
  tenant: string
  phone: string
  shopfront: string
  estate: Named
  management: Named
  building?: Named
}

export interface TownEnterprise extends Archived {
  category: { code: number; name: string }
  keeper: string
  phone: string
  scope: string
  /** Supervised by a department of the district instead of a street and community. */
  department?: Named
}

/** A residential area, with a gate or grown around old lanes. */
export interface Estate extends Place {
  id: number
  management: Named
  /** Its border in GCJ-02 degrees. */
  outline: { lng: number; lat: number }[]
}

export interface Town {
  buildings: TownBuilding[]
  shops: TownShop[]
  residences: TownResidence[]
  enterprises: TownEnterprise[]
  dangerousHouses: TownDangerousHouse[]
  housing: TownHousing[]
  estates: Estate[]
}

export const natures = ['住宅', '商用', '商住混合', '其他'] as const

const [emergencyOffice, buildingOffice] = [
  { id: 21, name: '应急管理局' },
  { id: 22, name: '住建局' },
]

/** Everything that stands in the town; made once, not to be changed. */
export const standing = once(populate)

/** The objects of the town: the same at every start, a fresh copy at every call. */
export const buildTown = (size: 'full' | 'small'): Town =>
  structuredClone(size === 'full' ? standing() : excerpt(standing()))

/**
 * One map over all the lists, so an id used twice would hide the earlier name. Buildings count
 * from 10001, shops from 20001, residences from 30001 and enterprises from 40001.
 */
const names = once(() => {
  const { estates, ...objects } = standing()
  return new Map([estates, ...Object.values(objects)].flat().map(({ id, name }) => [id, name]))
})

/** The name of an object by its id. */
export const nameOf = (id: number): string | undefined => names().get(id)

/** The residential areas by the block of the plan that each fills, and the houses with a record. */
export const estatesOnPlan = once(nameEstates)
export const archivedHouses = once(() => archiveBuildings(estatesOnPlan()))

/**
 * Estates come before buildings, which copy their id, name and management. Shops and flats then
 * find the records by the plan's own building objects as keys, so all of them must work from the
 * same map.
 */
function populate(): Town {
  const estates = estatesOnPlan()
  const buildings = archivedHouses()
  return {
    buildings: [...buildings.values()],
    shops: openShops(buildings),
    residences: convertFlats(buildings),
    enterprises: foundEnterprises(),
    dangerousHouses: findDangerousHouses(),
    housing: settleFarmers(buildings),
    estates: [...estates.values()],
  }
}

/**
 * Goes through the blocks in the order of the plan. Names and ids depend on what came before, so
 * another order would rename and renumber estates.
 */
function nameEstates(): Map<Block, Estate> {
  const estates = new Map<Block, Estate>()
  const names = new Set<string>()
  for (const block of ground().blocks) {
    if (block.use !== 'estate' && block.use !== 'old') continue
    // Tries the streets from last to first; reversing a copy leaves the plan as it is.
    const free = [...block.streets]
      .reverse()
      .map(({ name }) => `${name}小区`)
      .find((name) => !names.has(name))
    // A block's own name wins without being compared with the others. If the names of all its
    // streets are gone, the first street is joined with the count of names so far, such as 12号院.
    const name = block.name || free || `${block.streets[0]!.name}${names.size}号院`
    names.add(name)
    // Their number makes the id: the first estate in 111 gets 11101, the third in 121 gets 12103.
    // The one with a fixed id still counts as a neighbour.
    const neighbours = [...estates.values()].filter(
      ({ community }) => community === block.community,
    )
    // The manager is drawn from dice made from the name alone, so other estates don't affect it.
    // Old blocks take the last entry of managements, which the draw leaves out; that entry must
    // stay last.
    estates.set(block, {
      id: name === '云栖苑' ? 1111 : block.community * 100 + neighbours.length + 1,
      name,
      address: addressOf({ door: block.gate }),
      ...placed(block.middle, block),
      management:
        block.use === 'old' ? managements.at(-1)! : dice(name).one(managements.slice(0, -1)),
      outline: block.outline.map(toDegrees),
    })
  }
  return estates
}

function archiveBuildings(estates: Map<Block, Estate>): Map<Building, TownBuilding> {
  const chance = dice('buildings')
  const candidates = ground().buildings.filter(
    ({ role, floors, block, frontage, sign }) =>
      role === 'flats' ||
      (role === 'house' && floors >= 4 && frontage > 0 && block.use === 'old') ||
      (role === 'office' && block.use !== 'works') ||
      (role === 'shops' && block.use === 'market') ||
      (role === 'public' && sign),
  )
  // Records wanted in each community, 570 in all. Integer keys run in ascending order, so the ids
  // rise from community 111 to 131.
  const quotas = { 111: 190, 112: 120, 121: 110, 122: 90, 131: 60 }
  const archives = new Map<Building, TownBuilding>()
  // Some old houses are still called after whoever built them.
  const halls = oldHouses(chance)
  for (const [community, count] of Object.entries(quotas)) {
    const local = candidates.filter(({ block }) => block.community === Number(community))
    for (const building of pick(local, count, ({ middle }) => middle, chance)) {
      const { block, sign, floors, role, middle } = building
      const estate = estates.get(block)
      // The whole object is built before the role selects from it, so a draw is spent on every
      // building and not just on houses. Drawing for houses alone would change everything that
      // follows.
      const nature = {
        flats: block.towers ? 3 : 1,
        house: chance.chance(0.7) ? 3 : 1,
        office: 2,
        shops: 2,
        hall: 4,
        public: 4,
      }[role]
      const flatsPerFloor =
        nature === 2 || nature === 4
          ? 0
          : role === 'house'
            ? chance.whole(1, 4)
            : chance.whole(4, 8)
      // The size is read before the entry is added, so the id and the pictures share a number.
      // Mixed use leaves out one floor: 6 floors with 4 flats each give 20 households, against 24
      // in pure housing. Names of old houses are used up one by one, and when none is left the
      // address serves. Fire control comes out as 1 for about 80 in 100, 2 for 14 and 3 for 6.
      archives.set(building, {
        id: 10001 + archives.size,
        name: block.name
          ? block.name + sign
          : (chance.chance(0.3) && halls.pop()) || `${addressOf(building)}楼`,
        address: addressOf(building) + (block.use === 'estate' ? sign : ''),
        ...placed(middle, block),
        nature: nature as TownBuilding['nature'],
        use: natures[nature - 1]!,
        floors,
        basements: floors > 12 ? chance.whole(1, 3) : nature === 2 ? 1 : 0,
        flatsPerFloor,
        households: flatsPerFloor * (nature === 3 ? floors - 1 : floors),
        fireControl: chance.chance(0.8) ? 1 : chance.chance(0.7) ? 2 : 3,
        repairFund: chance.chance(0.15) ? 0 : chance.whole(200, 9000) * 100.5,
        management: estate?.management ?? chance.one(managements),
        ...(estate && { estate: { id: estate.id, name: estate.name } }),
        located: !chance.chance(0.02),
        photos: pictures(
          10001 + archives.size,
          chance,
          'block',
          'stairwell',
          'extinguisher',
          'hydrant',
        ),
      })
    }
  }
  return archives
}

/** Shops stand side by side along the fronts. */
function openShops(archives: Map<Building, TownBuilding>): TownShop[] {
  const chance = dice('shops')
  const rooms = ground()
    .buildings.filter(
      ({ frontage, role }) => frontage > 0 && ['house', 'shops', 'office'].includes(role),
    )
    .flatMap((building) => {
      // One shop for each full 7 units of front, but at least 1 and at most 6: a front of 20 gives
      // 2, at shares 0.25 and 0.75, and one of 60 gives 6.
      const count = Math.max(1, Math.min(6, Math.floor(building.frontage / 7)))
      return Array.from({ length: count }, (_, i) => ({
        building,
        address: addressOf(building) + (count > 1 ? `附${i + 1}号` : ''),
        at: behindFront(building, (i + 0.5) / count),
      }))
    })
  const names = new Set<string>()
  return pick(rooms, 900, ({ at }) => at, chance).map(({ building, address, at }, index) => {
    const street = building.door.street.name
    const { kind, keeper, name } = shop(chance, street)
    // Adds the street, then the door number as well, until a name is new. If all three are taken
    // the plain name is used again, so only the id tells such shops apart.
    const unique =
      [name, `${name}（${street}店）`, `${name}（${street}${building.door.number}号）`].find(
        (n) => !names.has(n),
      ) ?? name
    names.add(unique)
    const archive = archives.get(building)
    return {
      id: 20001 + index,
      name: unique,
      address,
      ...placed(at, building.block),
      kind,
      kindName: shopKinds[kind - 1]!,
      keeper,
      phone: phone(chance),
      ...(archive && { building: { id: archive.id, name: archive.name } }),
      located: !chance.chance(0.02),
      photos: pictures(20001 + index, chance, 'shop', 'extinguisher', 'switchboard', 'gas', 'exit'),
    }
  })
}

/** A place just inside the front of a building, so far along it. */
function behindFront({ door, middle, frontage }: Building, share: number): Point {
  // The vector from the middle of the house to its door gives the way forward and, turned by a
  // quarter, the way along the front. Its length must not be 0, since it is divided by below.
  const [dx, dy] = [door.at[0] - middle[0], door.at[1] - middle[1]]
  const depth = Math.hypot(dx, dy)
  // Measured in parts of the depth, because the turned vector is that long: a front of 20 and a
  // share of 0.25 end up 5 units to one side.
  const along = ((share - 0.5) * frontage) / depth
  // Stops 2.5 units short of the door's line: at a depth of 10 that is 0.75 of the way.
  const forward = 1 - 2.5 / depth
  return [middle[0] + dx * forward - dy * along, middle[1] + dy * forward + dx * along]
}

/** Flats in which nobody lives any more. */
function convertFlats(archives: Map<Building, TownBuilding>): TownResidence[] {
  const chance = dice('residences')
  const homes = [...archives].filter(([, { estate, flatsPerFloor }]) => estate && flatsPerFloor)
  // Each house is listed twice, so that one can supply two flats.
  const picked = pick([...homes, ...homes], 200, ([{ middle }]) => middle, chance)
  return picked.map(([building, archive], index) => {
    const usage = chance.one(usages)
    const [x, y] = building.middle
    // Floor and flat, such as 5-3. Floors start at 2, which leaves out the ground floor.
    const flat = `${chance.whole(2, building.floors)}-${chance.whole(1, archive.flatsPerFloor)}`
    return {
      id: 30001 + index,
      name: chance.one(flatBrands) + chance.one(usageNames[usage.id]!),
      address: archive.address + flat,
      ...placed([x + chance.between(-4, 4), y + chance.between(-4, 4)], building.block),
      use: usage.name,
      useId: usage.id,
      area: round(chance.between(38, 168), 1),
      owner: person(chance),
      tenant: person(chance),
      phone: phone(chance),
      shopfront: chance.chance(0.3) ? `${addressOf(building)}附${chance.whole(1, 9)}号` : '',
      estate: archive.estate!,
      management: archive.management,
      building: { id: archive.id, name: archive.name },
      located: !chance.chance(0.02),
      photos: pictures(30001 + index, chance, 'stairwell', 'exit', 'switchboard', 'extinguisher'),
    }
  })
}

/** Enterprises sit in works, in offices and above the shops. */
function foundEnterprises(): TownEnterprise[] {
  const chance = dice('enterprises')
  const { buildings } = ground()
  const plants = buildings.filter(({ role, block }) => role === 'office' && block.use === 'works')
  // Repeats a building once for each seat it offers: an office of 8 floors 8 times, one of 20
  // floors 12 times, a house of more than 3 floors with a front once. The rest give an empty array
  // and vanish in flatMap.
  const offices = buildings.flatMap((building) => {
    const { role, floors, frontage, block } = building
    const rooms = role === 'office' && block.use !== 'works' ? Math.min(12, floors) : 0
    return Array<Building>(role === 'house' && floors > 3 && frontage ? 1 : rooms).fill(building)
  })
  const at = ({ middle }: Building) => middle
  const seats = [...pick(offices, 230, at, chance), ...pick(plants, 100, at, chance)]
  const names = new Set<string>()
  return seats.map((building, index) => {
    const { block, middle, floors, sign } = building
    const works = block.use === 'works'
    const make = () => firm(chance, works ? [1, 1, 2, 4, 6] : [3, 5, 5, 7, 8, 8])
    let made = make()
    // This ends because names far outnumber seats: 40 firm names, with or without the town, and
    // the 14 trades open to offices make 1120 for 230 seats.
    while (names.has(made.name)) made = make()
    names.add(made.name)
    const { code, name } = made.category
    // Code 2 has its department without a draw. Code 3 spends one, and about 30 in 100 get the
    // building office. For the others the key is left out of the record.
    const department =
      code === 2 ? emergencyOffice : code === 3 && chance.chance(0.3) ? buildingOffice : undefined
    return {
      id: 40001 + index,
      name: made.name,
      address:
        addressOf(building) +
        (works ? '' : `${sign}${chance.whole(2, floors)}-${chance.whole(1, 6)}`),
      ...placed([middle[0] + chance.between(-4, 4), middle[1] + chance.between(-3, 3)], block),
      category: { code, name },
      keeper: person(chance),
      phone: phone(chance),
      scope: made.scope,
      ...(department && { department }),
      located: !chance.chance(0.02),
      photos: works
        ? pictures(40001 + index, chance, 'hall', 'switchboard', 'hydrant', 'gas')
        : pictures(40001 + index, chance, 'block', 'exit', 'extinguisher', 'switchboard'),
    }
  })
}

/** A handful of everything: most of it around the centre, something in every community. */
function excerpt(town: Town): Town {
  const { buildings, shops, residences, enterprises, dangerousHouses, housing, estates } = town
  // Takes up to the given number within 200 of the centre, then the first entry of each community
  // named here. That search is unchecked, so a list needs an entry in all four.
  const few = <T extends Archived>(list: T[], central: number) => [
    ...list.filter(({ lng, lat }) => fromCentre(toPlane(lng, lat)) < 200).slice(0, central),
    ...[112, 121, 122, 131].map((id) => list.find(({ community }) => community === id)!),
  ]
  const chosen = [
    ...few(buildings, 13),
    ...[2, 4].map((nature) => buildings.find((one) => one.nature === nature)!),
  ]
  const known = new Set(chosen.map(({ id }) => id))
  // A building outside the excerpt can't be referred to.
  const settled = <T extends { building?: Named }>(item: T): T =>
    item.building && !known.has(item.building.id) ? { ...item, building: undefined } : item
  // Put in front of the rest, so that few comes upon flats in chosen buildings first. The Set
  // drops their second mention and keeps the order.
  const atHome = residences.filter(({ building }) => building && known.has(building.id))
  // A shop without a recorded position and an enterprise with a department are added, since so
  // small a choice could miss them. Items are copied when they lose their building, because the
  // town passed in is the shared one. Estates are kept whole, so references to them still hold.
  return {
    buildings: chosen,
    shops: [...few(shops, 15), shops.find(({ located }) => !located)!].map(settled),
    residences: few([...new Set([...atHome, ...residences])], 5).map(settled),
    enterprises: [...few(enterprises, 7), enterprises.find(({ department }) => department)!],
    dangerousHouses: few(dangerousHouses, 8),
    // The centre has none.
    housing: [
      ...housing.filter(({ community }) => community === 111).slice(0, 3),
      ...few(housing, 0),
    ],
    estates,
  }
}
