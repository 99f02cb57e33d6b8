// What is read at the devices of power distributions and generators. Each device has a record of its own.
import type { EquipmentDevice, StoredReading } from '../../src/equipment/replies'
import type { Reading } from '../../src/equipment/keys'
import { ok, ok0, refuse, type Call, type Operations } from '../http/operations'
import { endInspection } from '../world/ending'
import { devicesOf, equipment } from '../world/equipment'
import { inspectionIn, startInspection } from '../world/patrol'
import { mayChange } from '../world/rights'

/** Corrects one of them; the request doesn't say who does. */
export function changeReading({ world, number, json }: Call) {
  // The id belongs to a reading, not to an inspection, so the inspections are searched through
  // their lists of readings.
  const inspection = world.inspections.find(({ readings }) =>
    readings.some(({ id }) => id === number('id')),
  )
  if (!inspection) return refuse('检查记录不存在或已删除')
  // What was sent is laid over the stored reading, so a field that was left out keeps its old
  // value. The list is rebuilt with that single entry, in line with the saving below, which gives
  // an inspection exactly one reading.
  inspection.readings = [{ ...inspection.readings[0], ...json() }]
  return ok0()
}

export default {
  'partroInspection/selectRoomEquipment'({ world, number }) {
    const room = equipment(world).find(({ id }) => id === number('id'))
    return room ? ok<EquipmentDevice[]>(devicesOf(room)) : refuse('设施设备不存在或已删除')
  },

  /** All devices of an entry at once. */
  'POST json partroInspection/equipmentInspection'({ world, editor, json }) {
    const { equipmentInfoVoList: readings = [] } = json<{ equipmentInfoVoList: Reading[] }>()
    // All devices are looked up before the first record is written. One unknown ptid throws here,
    // and nothing of the entry is half saved.
    const read = readings.map((reading) => {
      const isRead = ({ id }: { id: number }) => id === Number(reading.ptid)
      const room = equipment(world).find(({ devices }) => devices.some(isRead))
      if (!room) throw refuse('设施设备不存在')
      return { reading, room, device: room.devices.find(isRead)! }
    })
    if (!read.length) return refuse('没有检查数据')
    // Each reading becomes an inspection of its own, started and ended within the same step: three
    // devices of one room give three records.
    for (const { reading, room, device } of read) {
      const about = { kind: 'sssb', object: room.id, name: '', address: '' } as const
      const inspection = startInspection(world, editor, about)
      // The record points to the room by its id but carries the name of the device, which the
      // details later answer as unitsName.
      inspection.name = device.name
      inspection.readings = [{ id: world.newId(), ...reading }]
      endInspection(world, inspection)
    }
    return ok()
  },

  'partroInspection/getEquipmentInspectionInfo/{inspection}/{userId}'(call) {
    const { world, user } = call
    const inspection = inspectionIn(call, 'inspection')
    // The id and ptid are taken out because the reply has other names for them; the rest is passed
    // on as it is. An inspection without readings falls back to an empty object, so ptid is
    // undefined and the request is refused.
    const { id, ptid, ...read } = inspection.readings[0] ?? {}
    if (!ptid) return refuse('没有检查数据')
    const inspector = world.people.find((one) => one.id === inspection.user)!
    return ok0<{ rows: StoredReading }>({
      rows: {
        ...read,
        equipmentInfoId: Number(id),
        ptId: Number(ptid),
        unitsName: inspection.name,
        address: inspection.address,
        isEdit: Number(mayChange(world, user, inspection)),
        isDelete: Number(mayChange(world, user, inspection)),
        communityName: world.unitOf(inspector).jc,
        userName: inspector.name,
        addtime: inspection.finished,
      },
    })
  },
} satisfies Operations
