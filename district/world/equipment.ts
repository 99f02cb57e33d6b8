// Equipment of an estate, each entry with its devices: lifts, and the rooms that keep it running.
import { dice } from '../town/dice'
import { phone } from '../town/names'
import { day } from './clock'
import { family } from './family'
import type { Inspection } from './inspections'

interface Device {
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
  /** Where it stands in the estate: its part, and the number of the tower. */
  area: string
  building: number
  devices: Device[]
  /** What its plate and its papers say. */
  product: {
    number: string
    registration: string
    brand: string
    since: string
    installer: string
    phone: string
    remark: string
  }
}

/** By type number, from 1. */
export const equipmentTypes = [
  '电梯',
  '专用配电设备',
  '配电房',
  '柴油发电机',
  '柴发室',
  '消防控制室',
  '消防水泵房',
]
const devices = [
  ['曳引机', '控制柜'],
  ['进线柜', '馈线柜', '电容补偿柜'],
  ['1号变压器', '2号变压器', '低压配电柜'],
  ['1号机组', '2号机组', '3号机组'],
  ['储油箱', '排烟风机', '启动电池组'],
  ['火灾报警控制器', '消防电话主机', '应急广播主机'],
  ['喷淋泵', '消火栓泵', '稳压泵'],
]

const estate = { id: 1111, name: '云栖苑', towers: 14 }

const rooms: { type: number; building: number; name: string }[] = [
  ...Array.from({ length: estate.towers }, (_, place) => ({
    type: 1,
    building: place + 1,
    name: `${place + 1}栋客梯`,
  })),
  ...equipmentTypes
    .slice(1)
    .flatMap((name, place) =>
      [3, 10].map((building, at) => ({ type: place + 2, building, name: `${at + 1}号${name}` })),
    ),
]

/** The equipment of all estates: always the same, since the inspections of the last months name it. */
export const buildEquipment = (): EquipmentRoom[] =>
  rooms.map(({ type, building, name }, place) => {
    const id = estate.id * 1000 + 400 + place * 4
    const chance = dice(`equipment ${id}`)
    const tower = `${estate.name}${building}栋`
    const address = `${tower}${type === 1 ? '顶层' : '负一层'}`
    const brand = chance.one(['永安', '云峰', '恒力', '安捷'])
    return {
      id,
      unit: estate.id,
      type,
      name,
      address,
      area: building > estate.towers / 2 ? '南区' : '北区',
      building,
      devices: devices[type - 1]!.map((name, at) => ({
        id: id + 1 + at,
        name,
        position: `${tower}${equipmentTypes[type - 1]}`,
      })),
      product: {
        number: `YQ${chance.whole(10, 99)}-${chance.whole(1000, 9999)}`,
        registration: `3110500${chance.whole(100_000, 999_999)}`,
        brand,
        since: `${chance.whole(2014, 2021)}-0${chance.whole(1, 9)}-15`,
        installer: `${brand}机电安装公司`,
        phone: chance.chance(0.2) ? '' : phone(chance),
        remark: chance.chance(0.3) ? '每月15日由维保单位保养' : '',
      },
    }
  })

export const equipment = family(buildEquipment)

/** How often an entry was inspected on a day. */
export const inspectedOn = (inspections: Inspection[], { id }: EquipmentRoom, date = day(0)) =>
  inspections.filter(({ object, finished }) => object === id && finished?.startsWith(date)).length

/** A room as lists show it, with the number of its inspections today. */
export const equipmentRow = (inspections: Inspection[], room: EquipmentRoom) => ({
  id: room.id,
  typeId: room.type,
  typeName: equipmentTypes[room.type - 1]!,
  serialNumber: room.name,
  address: room.address,
  num: inspectedOn(inspections, room),
  list: devicesOf(room),
})

/** Its devices, as a check reads them. */
export const devicesOf = ({ type, devices }: EquipmentRoom) =>
  devices.map(({ id, name, position }) => ({
    id,
    seriaNumber: name,
    position,
    typeName: equipmentTypes[type - 1]!,
  }))
