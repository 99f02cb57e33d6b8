// Patrols of equipment rooms, also those that were made without a network.
import { changeReading } from '../equipment/readings'
import { ok, ok0, refuse, type Call, type Operations } from '../http/operations'
import { questionOf } from '../world/checkLists'
import { endInspection, settleAll } from '../world/ending'
import { equipment } from '../world/equipment'
import type { Inspection } from '../world/inspections'
import { inspectionIn, startInspection } from '../world/patrol'
import { readPeople } from '../world/tokens'

/** The readings of a room, with the indoor climate where its type takes it. */
function readingsOf({ text }: Call, { readings }: Inspection) {
  const [temperature, humidity] = [text('temperature'), text('humidity')]
  return temperature || humidity ? [{ ...readings[0], temperature, humidity }] : readings
}

/** Ends the patrol of a room with what was read there; each reading can be corrected by its id. */
function end({ world }: Call, inspection: Inspection, readings: object[]) {
  inspection.readings = readings.map((reading) => ({ id: world.newId(), ...reading }))
  settleAll(world, inspection)
  endInspection(world, inspection)
}

const start = ({ world, editor }: Call, object: number | undefined) => {
  if (!equipment(world).some(({ id }) => id === object)) throw refuse('设施设备不存在')
  return startInspection(world, editor, { kind: 'sssb', object, name: '', address: '' })
}

export default {
  'partroInspection/saveEquipment'(call) {
    const inspection = inspectionIn(call, 'ptId')
    if (inspection.kind !== 'sssb') return refuse('巡查对象不是设施设备')
    end(call, inspection, readingsOf(call, inspection))
    return ok()
  },

  /** A patrol that was made without a network: whatever arrives becomes an inspection. */
  'POST json partroInspection/unnetEquipmentSave'(call) {
    const { world, json, number, text } = call
    const inspection = start(call, number('id'))
    const { yh = [] } = json<{ yh: { name: string; patrolConfigId: number; isok: number }[] }>()
    inspection.items = yh.map(({ name, patrolConfigId, isok }) => ({
      id: world.newId(),
      question: questionOf(patrolConfigId)?.id,
      standard: questionOf(patrolConfigId)?.standard ?? 3,
      name,
      answer: isok === 1 ? 1 : 0,
    }))
    inspection.people = readPeople(text('userInfoVos'), inspection.user)
    inspection.headCount = number('number') ?? 1
    end(call, inspection, readingsOf(call, inspection))
    return ok()
  },

  /** Ends the edit of a patrol, with what is read there now. */
  'PUT json partroInspection/updateEquipmentInspectionInfo'(call) {
    if (call.text('ptid')) return changeReading(call)
    const inspection = inspectionIn(call, 'ptId')
    end(call, inspection, readingsOf(call, inspection))
    return ok0()
  },
} satisfies Operations
