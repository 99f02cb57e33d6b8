// Households of residential communities: from the community down to the room, and what was sent about its owners.
import type {
  CommunityRow,
  FloorRow,
  HouseRow,
  RoomRecord,
  RoomRow,
} from '../../src/community_services/households'
import type { RoomSubmission } from '../../src/community_services/roomForm'
import { ok, refuse, type Call, type Operations } from '../http/operations'
import { dice } from '../town/dice'
import { person } from '../town/names'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { estatesIn, flatsOf, type EstateFlat, type EstateHouse } from '../world/estates'
import { family } from '../world/family'

/** What was sent about the owners of a flat, and what became of it: 1 certified, 2 in audit, 3 returned. */
interface Registration {
  /**
   * Ids have two sources: what `earlier` makes up reuses the id of the flat, while a form that is
   * sent in gets one from `world.newId()`. `roomRow` hands the id out as `poId`.
   */
  id: number
  state: 1 | 2 | 3
  record: RoomRecord
}

/** All that were sent, by their flat; the last one counts. */
const registrations = family(() => new Map<number, Registration[]>())

/**
 * Front and back of one card. Flat 5012 gets the photos 50121 and 50122, and 50120 is left for the
 * picture of the person.
 */
const card = (flat: number) => [
  photoPath('document', flat * 10 + 1),
  photoPath('document', flat * 10 + 2),
]

/**
 * The list is stored even when it was just made up, because `initiateAuditCertifica` pushes onto
 * the returned array; without the `set` that push would be lost.
 */
function registrationsOf(world: World, flat: EstateFlat): Registration[] {
  const known = registrations(world).get(flat.id) ?? earlier(flat)
  registrations(world).set(flat.id, known)
  return known
}
const registrationOf = (world: World, flat: EstateFlat) => registrationsOf(world, flat).at(-1)

/** Half of the flats were registered before; what was returned has two owners. */
function earlier(flat: EstateFlat): Registration[] {
  const chance = dice(`household ${flat.id}`)
  // Three of the eight entries are 0, for nothing sent, three are certified, one is in audit and
  // one was returned.
  const state = chance.one([1, 1, 1, 2, 3, 0, 0, 0] as const)
  if (!state || !flat.name) return []
  const both = state === 3
  // With two owners, names and certificate numbers are joined by commas in the same order, and the
  // second number is the first with its last four characters replaced. `homePhoto` then holds four
  // entries, two for each owner, the last one empty.
  const registration: Registration = {
    id: flat.id,
    state,
    record: {
      area: flat.area,
      name: both ? `${flat.name},${person(chance)}` : flat.name,
      certificatesNumber: both ? `${flat.number},${flat.number.slice(0, -4)}2046` : flat.number,
      phone: flat.phone,
      // Of the second card one side is missing.
      homePhoto: [...card(flat.id), ...(both ? [card(flat.id + 1)[0]!, ''] : [])],
      peoplePhoto: [photoPath('document', flat.id * 10)],
      propertyRightCertificateNo: `渝(2021)云栖区不动产权第00${flat.id % 100000}号`,
    },
  }
  return [registration]
}

interface Room {
  flat: EstateFlat
  house: EstateHouse
  estate: ReturnType<typeof estatesIn>[number]
}

/**
 * Passing the ids of all units makes this search independent of the user; rights have to be
 * checked by the caller.
 */
const everywhere = (world: World) =>
  estatesIn(world, 'xq', new Set(world.units.map(({ id }) => id)))

const roomsOf = (world: World, estate: Room['estate'], unit: string): Room[] =>
  estate.houses
    .filter((house) => house.unit === unit)
    .flatMap((house) => flatsOf(world, house).map((flat) => ({ flat, house, estate })))

/** A room by the number of its flat, of which the house is a part. */
function roomWith(world: World, id: number | undefined): Room | undefined {
  // The last three digits count the flats within a house: 12034005 lies in house 12034. Without an
  // id the house is 0, and as no flat has the id undefined, nothing is found.
  const home = Math.floor((id ?? 0) / 1000)
  for (const estate of everywhere(world)) {
    const house = estate.houses.find((one) => one.id === home)
    const flat = house && flatsOf(world, house).find((one) => one.id === id)
    if (flat) return { flat, house, estate }
  }
}

function placeOf(world: World, { flat, house, estate }: Room): RoomRecord {
  const community = world.unit(estate.community)
  return {
    streetName: world.unit(community?.parent)?.jc,
    communityName: community?.jc,
    xqName: estate.name,
    unit: house.unit,
    floor: flat.floor,
    roomNumber: flat.room,
  }
}

/** What the register says: photos only of owners who were certified. */
function registered(world: World, room: Room): RoomRecord {
  // Owner and phone come from the flat itself, not from what was sent. Because the last
  // registration decides about the photos, a new one in audit hides those of a certified one
  // before it.
  const { area, name, number, phone } = room.flat
  const found = registrationOf(world, room.flat)
  const { homePhoto, peoplePhoto } = found?.state === 1 ? found.record : {}
  const owner = { area, name, certificatesNumber: number, phone }
  return { ...placeOf(world, room), ...owner, homePhoto, peoplePhoto }
}

function roomRow(world: World, { flat, house }: Room): RoomRow {
  const found = registrationOf(world, flat)
  const room = `${house.unit}${flat.floor}-${flat.room}`
  return { id: flat.id, room, roomNumber: flat.room, isCommit: found?.state, poId: found?.id }
}

export default {
  'vote/selectXqOrFloor'(call) {
    const { world, number, text } = call
    // Each type goes one level deeper and needs the parameters of the levels above: 1 estates, 2
    // houses, 3 floors, 4 rooms, and anything else the record of one room.
    const type = number('type')
    if (type === 1) return ok<CommunityRow[]>(communitiesOf(call))
    const estate = everywhere(world).find(({ id }) => id === number('xqId'))
    if (!estate) return refuse('小区不存在')
    if (type === 2) return ok<HouseRow[]>(estate.houses.map(({ unit }) => ({ unit })))
    const rooms = roomsOf(world, estate, text('unit'))
    if (type === 3) {
      // The set drops repeated floors and keeps them in the order in which the flats come.
      const floors = new Set(rooms.map(({ flat }) => flat.floor))
      return ok<FloorRow[]>([...floors].map((floor) => ({ floor })))
    }
    // Numbers are turned into text for the comparison, so floor 3 matches "3" but not "03".
    const onFloor = rooms.filter(({ flat }) => `${flat.floor}` === text('floor'))
    if (type === 4) return ok<RoomRow[]>(onFloor.map((room) => roomRow(world, room)))
    const found = onFloor.filter(({ flat }) => `${flat.room}` === text('roomNumber'))
    return ok<RoomRecord[]>(found.map((room) => registered(world, room)))
  },

  /** What was sent about a room before. */
  'vote/informationConfirmDec'({ world, number }) {
    const isIt = ({ id }: Registration) => id === number('id')
    // Only flats whose list was asked for before are in this map, so an id made up by `earlier` is
    // found once `roomRow` or `registered` has read that flat. With no match both names stay
    // undefined and the request is refused below.
    const [flat, all] = [...registrations(world)].find(([, sent]) => sent.some(isIt)) ?? []
    const [room, sent] = [roomWith(world, flat), all?.find(isIt)]
    if (!room || !sent) return refuse('认证信息不存在')
    return ok<RoomRecord>({ ...placeOf(world, room), ...sent.record })
  },

  'POST json vote/initiateAuditCertifica'({ world, user, number, json }) {
    const room = roomWith(world, number('ownerInfoId'))
    if (!room) return refuse('房屋不存在')
    const { community, id } = room.estate
    // The user's area has to contain the community or the estate itself; this is settled before
    // anything is stored.
    const near = world.within(user.unit)
    if (!near.has(community) && !near.has(id)) return refuse('没有该小区的权限')
    const sent = json<RoomSubmission>()
    const owners = sent.propertyOwnerList ?? []
    if (!owners.length || owners.some(({ name }) => !name)) return refuse('请填写产权人')
    // Going through `registrationsOf` keeps earlier entries in front, so that this one becomes the
    // last and the room shows as in audit. An owner without a certificate number leaves an empty
    // place between the commas, which keeps numbers and names aligned.
    registrationsOf(world, room.flat).push({
      id: world.newId(),
      state: 2,
      record: {
        area: sent.area,
        name: owners.map(({ name }) => name).join(),
        certificatesNumber: owners.map(({ certificatesNumber }) => certificatesNumber).join(),
        phone: sent.phone,
        homePhoto: sent.homePhotoList,
        peoplePhoto: sent.cardPhotoList,
        propertyRightCertificateNo: sent.propertyRightCertificateNo,
      },
    })
    return ok()
  },
} satisfies Operations

/** Those near the user, who is known by the phone here, by a part of their name. */
function communitiesOf({ world, text }: Call) {
  // Several people may share a phone; the set merges their areas, so an estate is not looked up
  // once for each of them.
  const people = world.people.filter(({ phone }) => phone === text('phone'))
  const units = new Set(people.flatMap(({ unit }) => [...world.within(unit)]))
  return estatesIn(world, 'xq', units)
    .filter(({ name }) => name.includes(text('xqName').trim()))
    .map(({ id, name }) => ({ id, name }))
}
