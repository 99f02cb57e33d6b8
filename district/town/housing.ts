// Old houses that may fall down, and buildings of people whose land became part of the town.
import { dice } from './dice'
import { town as ground, type Building } from './ground'
import { managements, person, phone } from './names'
import type { Archived } from './objects'
import { addressOf, pick, pictures, placed } from './placing'
import { round } from './plane'

/**
 * Fields beyond the shared record are filled by findDangerousHouses, and type is a 1-based
 * position in houseTypes, so that list and the modulo that produces it must stay in step.
 */
export interface TownDangerousHouse extends Archived {
  number: string
  /** Parts of a C house are dangerous, all of a D house. */
  grade: 'C' | 'D'
  /** 1 to 4. */
  type: number
  area: number
  households: number
  residents: number
  remark: string
}

export interface TownHousing extends Archived {
  floors: number
  flatsPerFloor: number
  households: number
  management: string
  right: string
  keeper: string
  phone: string
}

/** What a dangerous house is; their places are part of the records. */
export const houseTypes = ['私有住房', '公有住房', '单位宿舍', '经营用房'] as const

const notes = ['墙体开裂，已设警示牌', '屋面渗漏，雨季每日巡查', '住户已签搬离承诺书', '', '']

/** So many of each community. */
const quotas = (
  counts: Record<number, number>,
  fits: (building: Building) => boolean,
  seed: string,
) => {
  // One stream serves every community in turn, so changing the count of an early one can shift
  // which buildings the later ones get.
  const chance = dice(seed)
  const candidates = ground().buildings.filter(fits)
  return Object.entries(counts).flatMap(([community, count]) => {
    // Object.entries hands out the keys as strings, so they need Number before the strict
    // comparison with the block's community.
    const local = candidates.filter(({ block }) => block.community === Number(community))
    return pick(local, count, ({ middle }) => middle, chance)
  })
}

export function findDangerousHouses(): TownDangerousHouse[] {
  const chance = dice('dangerous')
  const isOld = ({ role, floors, block }: Building) =>
    role === 'house' && floors < 4 && block.use === 'old'
  const counts = { 111: 26, 112: 14, 121: 15, 122: 9, 131: 12 }
  return quotas(counts, isOld, 'dangerous houses').map((building, index) => {
    // The index runs on across communities, so ids and file numbers do not restart: if 111 fills
    // its quota of 26, the first house of 112 gets id 50027 and WF-112-027. Housing ids start at
    // 60001, far above these.
    const id = 50001 + index
    // Drawn before the record because residents multiplies it: 3 households with a draw of 2 make
    // 6 people.
    const households = chance.whole(1, 6)
    return {
      id,
      name: addressOf(building),
      address: addressOf(building),
      ...placed(building.middle, building.block),
      number: `WF-${building.block.community}-${String(index + 1).padStart(3, '0')}`,
      grade: chance.chance(0.7) ? 'C' : 'D',
      type: 1 + (index % houseTypes.length),
      area: round(chance.between(45, 320), 1),
      households,
      residents: households * chance.whole(1, 4),
      remark: chance.one(notes),
      located: !chance.chance(0.02),
      photos: pictures(id, chance, 'oldHouse', 'stairwell', 'switchboard'),
    }
  })
}

/** `archived`: buildings that have a record of their own already. */
export function settleFarmers(archived: Map<Building, unknown>): TownHousing[] {
  const chance = dice('housing')
  // Buildings are looked up by identity, so the map must hold the very objects that ground()
  // returns. Asking for flats also keeps this set apart from the dangerous houses, which have the
  // role house.
  const isFree = (building: Building) => building.role === 'flats' && !archived.has(building)
  const counts = { 111: 18, 112: 64, 121: 21, 122: 16, 131: 9 }
  return quotas(counts, isFree, 'converted housing').map((building, index) => {
    const { block, sign, floors, middle } = building
    const id = 60001 + index
    // Held in a constant because households needs it too: 6 floors of 4 flats less a draw of 3
    // leave 21.
    const flatsPerFloor = chance.whole(2, 8)
    return {
      id,
      name: block.name + sign,
      address: addressOf(building) + sign,
      ...placed(middle, block),
      floors,
      flatsPerFloor,
      households: floors * flatsPerFloor - chance.whole(0, 5),
      management: chance.one(managements).name,
      right: chance.one(['安置房', '集体产权', '自建房', '商品房']),
      keeper: person(chance),
      phone: phone(chance),
      located: !chance.chance(0.02),
      photos: pictures(id, chance, 'block', 'stairwell', 'hydrant', 'exit'),
    }
  })
}
