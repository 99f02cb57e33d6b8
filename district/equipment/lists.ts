// Equipment by type and by name, the card of each entry, and its patrol records.
import type {
  EquipmentCard,
  EquipmentEntry,
  EquipmentKind,
  EquipmentRecord,
  EquipmentRoom,
} from '../../src/equipment/replies'
import type { EquipmentCount } from '../../src/home/keys'
import { ok, ok0, paged, refuse, type Operations } from '../http/operations'
import type { World } from '../world'
import { equipment, equipmentRow, equipmentTypes } from '../world/equipment'
import { estatesOf } from '../world/estates'
import { objectRow, patrolRecords } from '../world/records'
import { placeIn } from '../world/rights'
import { district } from '../world/units'

/** The equipment of a unit and of all below it; without one, of the district. */
export function equipmentIn(world: World, unit = district) {
  // The units are collected once, so each room needs a single lookup, and the rooms keep the order
  // of the whole list.
  const units = world.within(unit)
  return equipment(world).filter((room) => units.has(room.unit))
}

/** The types of equipment that a unit has, with the number of their entries. */
export const countTypes = (world: World, unit?: number) =>
  equipmentTypes
    .map((typeName, place) => ({
      type: place + 1,
      typeName,
      num: equipmentIn(world, unit).filter(({ type }) => type === place + 1).length,
    }))
    .filter(({ num }) => num)

/**
 * Without an id there are no records. The check is needed because a record without an object would
 * otherwise equal the missing id.
 */
const recordsOf = (world: World, id: number | undefined) =>
  patrolRecords(world, ({ object }) => id !== undefined && object === id)

/**
 * The types come from one count, in which a type is its place in the list plus one and types
 * without entries are dropped. The handlers only rename its fields, so a type keeps its number
 * even when those before it are missing.
 */
export default {
  'partroInspection/equipmentTypeNum': ({ world, user }) =>
    ok<EquipmentCount[]>(
      countTypes(world, user.unit).map(({ type: type_id, ...rest }) => ({ type_id, ...rest })),
    ),

  /** The same for one estate, under other names. */
  'partroInspection/selectEquipmentArchives': (call) =>
    ok<EquipmentKind[]>(
      countTypes(call.world, placeIn(call)).map(({ type: typeId, typeName: name, num }) => ({
        typeId,
        name,
        num,
      })),
    ),

  /** Without a page it is the whole list. */
  'partroInspection/selectEquipmentVague'({ world, text, number }) {
    // Without a unit the search falls back to the whole district, by the default of the function
    // it calls.
    const found = equipmentIn(world, number('dwId')).filter(({ name }) =>
      name.includes(text('content')),
    )
    // The size of a page defaults to the number of matches, so that one page holds them all; the
    // name filter has to come first for that.
    const [rows, total] = paged(found, number('page'), number('pageSize') ?? found.length)
    return ok<EquipmentRoom[]>(
      rows.map((room) => equipmentRow(world.inspections, room)),
      total,
    )
  },

  'partroInspection/equipmentArchivesTypeList'(call) {
    const { world, number } = call
    // Without a type nothing is found, since no entry has an undefined one. The filter comes
    // before the paging, so the total is that of the type.
    const found = equipmentIn(world, placeIn(call)).filter(({ type }) => type === number('typeId'))
    const [rows, total] = paged(found, number('page'), number('pageSize'))
    return ok<EquipmentEntry[]>(
      rows.map((room) => equipmentRow(world.inspections, room)),
      total,
    )
  },

  'partroInspection/equipmentArchives'({ world, number }) {
    // The card is looked up in all equipment, not just that of the user's unit.
    const room = equipment(world).find(({ id }) => id === number('id'))
    if (!room) return refuse('设施设备不存在或已删除')
    const { product, unit } = room
    // The using company is the first of the estate the equipment belongs to, and stays undefined
    // when there is no such estate or company. The number of patrols comes from the same selection
    // as the list of records below, so the two agree.
    return ok<EquipmentCard>({
      id: room.id,
      typeName: equipmentTypes[room.type - 1],
      productNumber: product.number,
      seriaNumber: room.name,
      position: room.address,
      registrationCode: product.registration,
      brand: product.brand,
      useTime: product.since,
      installationUnit: product.installer,
      useUnit: estatesOf(world).find(({ id }) => id === unit)?.wy[0]?.name,
      phone: product.phone,
      remark: product.remark,
      xcNum: recordsOf(world, room.id).length,
    })
  },

  'partroInspection/selectNoweInfo'({ world, number }) {
    const [rows, total] = paged(recordsOf(world, number('id')), number('page'), number('pageSize'))
    return ok0<EquipmentRecord[]>(
      rows.map((record) => {
        // The time of the record is taken out and put back under the name this reply uses, so the
        // old name doesn't appear beside it.
        const { niAddtime: addtime, ...row } = objectRow(world, record)
        const { category = 0, readings } = record.inspection
        // The category is passed on only if the first reading has a `ptid`. Without readings, or
        // without a category, the result is 0.
        return { ...row, addtime, types: readings[0]?.ptid ? category : 0 }
      }),
      total,
    )
  },
} satisfies Operations
