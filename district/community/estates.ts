// Residential communities and single buildings: their records, and what forms and measurements change in them.
import type {
  Building,
  Estate,
  EstateRow,
  Facility,
  Flat,
  Owner,
  PublicArea,
  Scope,
} from '../../src/community/records'
import { label } from '../../src/common/words/codes'
import { parseJwd } from '../../src/platform/map/points'
import { answer, type Call, type Operations, paged, refuse } from '../http/operations'
import type { World } from '../world'
import {
  archiveNumber,
  circle,
  type EstateHouse,
  type EstateRecord,
  estateNumbered,
  estatesIn,
  estatesOf,
  flatsOf,
  isAbout,
} from '../world/estates'
import { patrolRecords } from '../world/records'
import { placeIn } from '../world/rights'

/** The success code of these records. */
const ok1 = answer(1)

/**
 * Throwing ends the whole request, so callers can use the result without a check, and nothing is
 * changed for an id that is not found.
 */
const known = <T>(found: T | undefined): T => {
  if (!found) throw refuse('档案不存在或已删除')
  return found
}
const estateOf = ({ world, number }: Call) => known(estateNumbered(world, number('id')))

/** A house, public area or facility by its id, in whichever estate it lies. */
const partOf = <Part extends { id: number }>(
  { world, number }: Call,
  parts: (estate: EstateRecord) => Part[],
) =>
  known(
    estatesOf(world)
      .flatMap(parts)
      .find(({ id }) => id === number('id')),
  )

const houseOf = (call: Call) => partOf(call, ({ houses }) => houses)
const publicAreaOf = (call: Call) => partOf(call, ({ gq }) => gq)
const facilityOf = (call: Call) => partOf(call, ({ sssb }) => sssb)

const ownerOf = (call: Call) => {
  // The id of a flat is the id of its house followed by three digits: 42007 lies in house 42. Only
  // the flats of that house then need to be searched.
  const house = Math.floor((call.number('id') ?? 0) / 1000)
  const inside = estatesOf(call.world).flatMap(({ houses }) => houses)
  const home = known(inside.find(({ id }) => id === house))
  return known(flatsOf(call.world, home).find(({ id }) => id === call.number('id')))
}

const building = (world: World, house: EstateHouse): Building => {
  const { id, unit, longitude, latitude } = house
  // Counted from the same flats that `BuildingDec` lists, so the number cannot drift from the
  // list.
  return { id, unit, longitude, latitude, count: flatsOf(world, house).length }
}

/** What was sent, by the names that the record has for it. */
const sent = ({ fields, text }: Call, names: Record<string, string>) =>
  Object.fromEntries(
    Object.entries(names)
      .filter(([, name]) => name in fields)
      .map(([field, name]) => [field, text(name).trim()]),
  )

function measured({ text, number }: Call): Scope {
  const [map, radius] = [text('map'), number('radius') ?? 0]
  // An outline, type 0, is kept as the text that was sent. Everything else must be one point with
  // a radius above zero; a missing radius counts as 0 and is refused, and so is an outline without
  // text.
  if (number('type') === 0 && map) return { map_type: 0, map }
  const centre = parseJwd(map)
  if (!centre || radius <= 0) throw refuse('没有采集到范围')
  return circle(centre, radius)
}

function spot({ number }: Call) {
  const [longitude, latitude] = [number('longitude'), number('latitude')]
  // Compared with undefined because 0 is a valid coordinate.
  if (longitude === undefined || latitude === undefined) throw refuse('没有采集到位置')
  return { longitude, latitude }
}

export default {
  /** 0 communities, 1 single buildings, of a unit and those below it. */
  'archives/ListResidential'(call) {
    const { world, number } = call
    // Any value but 1, even a missing one, lists communities.
    const kind = number('xqtype') === 1 ? 'dtl' : 'xq'
    const found = estatesIn(world, kind, world.within(placeIn(call, 'dwid')))
    const [rows, total] = paged(found, number('page'), number('rows'))
    // Two numbers go out: `id` is the archive number, `dwid` the estate's own id.
    return ok1<EstateRow[]>(
      rows.map((one) => ({ id: archiveNumber(one), dwid: one.id, name: one.name })),
      total,
    )
  },

  'archives/ResidentialDec'(call) {
    const { world } = call
    // The houses are taken out of the spread so that their full records stay behind; `building`
    // carries the short form of each instead.
    const { houses, ...estate } = estateOf(call)
    // `id` has to follow the spread, or the estate's own id would stand where the archive number
    // belongs. That own id moves to `dwid`.
    return ok1<Estate>({
      ...estate,
      id: archiveNumber(estate),
      dwid: estate.id,
      xccount: patrolRecords(world, isAbout(world, estate.id)).length,
      building: houses.map((house) => building(world, house)),
      sssb: estate.sssb.map((one) => ({ ...one, wygsmc: one.pname })),
    })
  },
  'archives/UpdateResidential'(call) {
    const estate = estateOf(call)
    const { world, number, text } = call
    // A company that is already known keeps its id; a new one gets a fresh number.
    const id = number('pid') ?? world.newId()
    const company = { id, name: text('pname').trim(), paddress: text('paddress').trim() }
    // Checked before the first change, so a refused form leaves address and company as they were.
    if (!company.name) return refuse('物业公司名称不能为空')
    Object.assign(estate, sent(call, { address: 'address', ywh: 'ywh' }))
    // The form covers the first company only; the others stay behind it in their order.
    estate.wy = [company, ...estate.wy.slice(1)]
    return ok1()
  },
  'POST form archives/UpdateResidentialMap'(call) {
    // Both arguments are worked out before `Object.assign` writes, so an unknown estate or a
    // useless measurement changes nothing.
    Object.assign(estateOf(call), measured(call))
    return ok1()
  },

  'archives/buildingList': (call) =>
    ok1<Building[]>(estateOf(call).houses.map((house) => building(call.world, house))),
  'archives/UpdateBuildingMap'(call) {
    Object.assign(houseOf(call), spot(call))
    return ok1()
  },

  'archives/BuildingDec'(call) {
    const house = houseOf(call)
    // The flat's id goes out as `pid`, which is the number that `ownerDec` and
    // `UpdatePeopertyOwner` expect back as `id`. The room becomes text.
    return ok1<Flat[]>(
      flatsOf(call.world, house).map(({ id, floor, room, ...owner }) => ({
        ...owner,
        pid: id,
        floor,
        room_number: `${room}`,
      })),
    )
  },
  'archives/ownerDec'(call) {
    // Picked field by field, so that the position of the flat in its house is not sent along.
    const { name, type, number, area, phone, remark, oid } = ownerOf(call)
    return ok1<Owner>({ name, type, number, area, phone, remark, oid })
  },
  'archives/UpdatePeopertyOwner'(call) {
    // On the left is the field of the record, on the right the name in the request. A name that
    // was not sent leaves its field alone, while one sent empty clears it.
    const names = { type: 'certificatesType', number: 'certificatesNumber', name: 'name' }
    const more = { phone: 'phone', remark: 'remark', area: 'area' }
    Object.assign(ownerOf(call), sent(call, { ...names, ...more }))
    return ok1()
  },

  'archives/AreaList': (call) => ok1<PublicArea[]>(estateOf(call).gq),
  'archives/areaDec': (call) => ok1<PublicArea>(publicAreaOf(call)),
  'archives/UpdatePublicArea'(call) {
    const names = { name: 'name', address: 'address', area: 'area', yt: 'yt', remark: 'remark' }
    Object.assign(publicAreaOf(call), sent(call, names))
    return ok1()
  },
  'POST form archives/UpdateAreaMap'(call) {
    Object.assign(publicAreaOf(call), measured(call))
    return ok1()
  },

  'archives/FacilitiesList': (call) => ok1<Facility[]>(estateOf(call).sssb),
  'archives/facilitiesDec': (call) => ok1<Facility>(facilityOf(call)),
  'archives/UpdatePublicFacilities'(call) {
    const names = { address: 'address', remark: 'remark', pname: 'pname', name: 'name' }
    const people = { facilities_persion: 'facilitiesPersion', facilities_phone: 'facilitiesPhone' }
    const facility = facilityOf(call)
    Object.assign(facility, sent(call, { ...names, ...people }))
    // The form sends a code but the record keeps its label. When no label is found, the kind stays
    // as it was.
    const kind = label('lift', call.number('elevatorType'))
    if (kind) facility.Elevator_type = kind
    return ok1()
  },
  'archives/UpdateFacilitiesMap'(call) {
    Object.assign(facilityOf(call), spot(call))
    return ok1()
  },
} satisfies Operations
