// Equipment rooms of the estates, with the devices in them.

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

export const buildEquipment = (newId: () => number): EquipmentRoom[] =>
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
  )
