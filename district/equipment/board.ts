// The equipment to inspect on a day: what the board of its keepers shows, and the search that plans the day.
import type { DayCounts, EquipmentEntry, EquipmentType } from '../../src/equipment/replies'
import { type Call, ok, ok0, okNone, type Operations, paged, refuse } from '../http/operations'
import { day } from '../world/clock'
import {
  equipment,
  equipmentRow,
  equipmentTypes,
  inspectedOn,
  type EquipmentRoom,
} from '../world/equipment'
import { estatesOf } from '../world/estates'
import { family } from '../world/family'
import { placeIn } from '../world/rights'
import { countTypes, equipmentIn } from './lists'

/** What somebody has put on the plan of a day, by the day and the id of the entry. */
const plans = family((world) => {
  // A new world starts with the second and third piece of equipment planned for today, so the
  // board has planned and unplanned entries to show if there are enough of them.
  const lifts = equipment(world).slice(1, 3)
  return new Set(lifts.map(({ id }) => `${day(0)} ${id}`))
})

/** What the search has narrowed down so far. */
function searched({ world, user, number, text }: Call): EquipmentRoom[] {
  // Without a type the search takes the first one. Area and building narrow it only when given,
  // and the building is compared as text because the request brings it so.
  const [type, area, building] = [number('typeId') ?? 1, text('area'), text('building')]
  return equipmentIn(world, user.unit).filter(
    (room) =>
      room.type === type &&
      (!area || room.area === area) &&
      (!building || `${room.building}` === building),
  )
}

export default {
  'partroInspection/equipmentTypeNumx'({ world, user }) {
    // The company is the first one of the estate that has the same id as the user's unit; for a
    // user of another unit the reply has null.
    const company = estatesOf(world).find(({ id }) => id === user.unit)?.wy[0]
    return ok<DayCounts>({
      list: countTypes(world, user.unit).map(({ type: type_id, ...rest }) => ({
        type_id,
        ...rest,
      })),
      wy: company ? { name: company.name } : null,
    })
  },

  'partroInspection/selectEquipmentx'(call) {
    const { world, number, text } = call
    const date = text('date') || day(0)
    // The type comes as `lx` here, and without it no room matches.
    const rooms = equipmentIn(world, placeIn(call)).filter(({ type }) => type === number('lx'))
    const [page, total] = paged(rooms, number('page'), number('pageSize'))
    // An entry planned for the asked day has `extra` 0 and any other has 1. Types count from 1 and
    // names from 0, so type 3 takes the name at place 2.
    return ok<EquipmentEntry[]>(
      page.map((room) => ({
        equipment_id: room.id,
        typeId: room.type,
        typeName: equipmentTypes[room.type - 1]!,
        serialNumber: room.name,
        address: room.address,
        extra: plans(world).has(`${date} ${room.id}`) ? 0 : 1,
        todayNum: inspectedOn(world.inspections, room, date),
      })),
      total,
    )
  },

  'partroInspection/selectByType': () =>
    ok0<EquipmentType[]>(equipmentTypes.map((name, place) => ({ type_id: place + 1, name }))),

  'partroInspection/selectByArea': (call) =>
    okNone<string[]>([...new Set(searched(call).map(({ area }) => area))]),

  'partroInspection/selectByBuilding': (call) =>
    ok<number[]>([...new Set(searched(call).map(({ building }) => building))]),

  'partroInspection/selectEquipmentList': (call) =>
    ok0<EquipmentEntry[]>(searched(call).map((room) => equipmentRow(call.world.inspections, room))),

  'POST json partroInspection/saveEquipment'({ world, sent }) {
    // Anything but a list counts as an empty choice and is refused below.
    const ids = Array.isArray(sent.json) ? sent.json.map(Number) : []
    // Going through the equipment instead of the ids drops unknown ids and repeated ones: 5, 5 and
    // 999 give one entry if just 5 exists.
    const known = equipment(world).filter(({ id }) => ids.includes(id))
    if (!known.length) return refuse('请选择设备')
    // The plan is always that of today, under the same key that the board looks up. Adding an
    // entry twice changes nothing, though the answer still counts it.
    for (const { id } of known) plans(world).add(`${day(0)} ${id}`)
    return ok<string>(`已将${known.length}项设施设备加入今日计划`)
  },
} satisfies Operations
