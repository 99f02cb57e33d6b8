// Residential areas from within: the houses with their flats, and the gardens between them.
import { dice } from './dice'
import { town, type Building } from './ground'
import { archivedHouses, estatesOnPlan, type Estate } from './objects'
import { addressOf } from './placing'
import { inside, once, toDegrees } from './plane'

type Outline = Estate['outline']

export interface House {
  /** Its number behind a gate, else its name. */
  name: string
  address: string
  lng: number
  lat: number
  outline: Outline
  floors: number
  /** Above shops the flats begin on the second floor. */
  firstFloor: 1 | 2
  flatsPerFloor: number
}

interface Homes {
  estate: Estate
  houses: House[]
  gardens: Outline[]
}

/** A house that belongs to no residential area, with the id of its archive. */
interface SingleHouse extends House {
  id: number
  community: number
}

function houseOf(building: Building): House {
  const { sign, middle, ring, floors, block } = building
  const archived = archivedHouses().get(building)
  const address = addressOf(building)
  return {
    name: sign || archived?.name || `${address}楼`,
    address: address + sign,
    ...toDegrees(middle),
    outline: ring.map(toDegrees),
    floors,
    firstFloor: archived?.nature === 3 || block.towers ? 2 : 1,
    // A school's archive knows no flats in its hostel.
    flatsPerFloor: archived?.flatsPerFloor || dice(`${address}${sign}`).whole(2, 6),
  }
}

/** In the old quarters some are still called after whoever built them for their people. */
const isSingle = (building: Building) =>
  /宿舍|家属楼|综合楼/.test(archivedHouses().get(building)?.name ?? '')

const isHome = ({ role, floors }: Building) => role === 'flats' || (role === 'house' && floors > 3)

/** The residential areas, each with its houses. */
export const homes = once((): Homes[] => {
  const { buildings, areas } = town()
  const houses = buildings.filter((one) => isHome(one) && !isSingle(one))
  const parks = areas.filter(({ cover }) => cover === 'park')
  return [...estatesOnPlan()].map(([block, estate]) => ({
    estate,
    houses: houses.filter((one) => one.block === block).map(houseOf),
    gardens: parks
      .filter(({ ring }) => inside(ring[0]!, block.outline))
      .map(({ ring }) => ring.map(toDegrees)),
  }))
})

export const singleHouses = once((): SingleHouse[] =>
  [...archivedHouses()]
    .filter(([building]) => isSingle(building))
    .map(([building, { id, community }]) => ({ ...houseOf(building), id, community })),
)
