// Equipment rooms of the estates, with the devices in them.
import { day } from './clock'
import { family } from './family'
import type { Inspection } from './inspections'

export interface Device {
  id: number
  name: string
  position: string
}

export interface EquipmentRoom {
  id: number
  unit: number
  type: number
  name: string
  address: string
  devices: Device[]
}

/** By type number, from 1. */
export const equipmentTypes = [
  '电梯机房',
  '专用配电设备',
  '配电房',
  '柴油发电机',
  '柴发室',
  '消防控制室',
  '消防水泵房',
]

const estate = 1111

export const equipment = family(({ newId }): EquipmentRoom[] =>
  equipmentTypes.flatMap((name, place) =>
    [1, 2].map((number) => ({
      id: newId(),
      unit: estate,
      type: place + 1,
      name: `${number}号${name}`,
      address: `云栖苑${number}栋负一层`,
      devices: [1, 2, 3].map((device) => ({
        id: newId(),
        name: `${device}号${name === '柴油发电机' ? '机组' : '柜'}`,
        position: `云栖苑${number}栋${name}`,
      })),
    })),
  ),
)

/** A room as lists show it, with the number of its inspections today. */
export const equipmentRow = (inspections: Inspection[], room: EquipmentRoom) => ({
  id: room.id,
  typeId: room.type,
  typeName: equipmentTypes[room.type - 1],
  serialNumber: room.name,
  address: room.address,
  num: inspections.filter(
    ({ object, finished }) => object === room.id && finished?.startsWith(day(0)),
  ).length,
  list: room.devices.map(({ id, name, position }) => ({
    id,
    seriaNumber: name,
    position,
    typeName: equipmentTypes[room.type - 1],
  })),
})
