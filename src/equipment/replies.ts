// What the backend answers about equipment.
import type { EquipmentCount } from '@/home/keys'

/** The rooms of one type in a residential community. */
export interface EquipmentKind {
  typeId: number
  name: string
  num?: number
}

/** A type to choose from. */
export interface EquipmentType {
  type_id: number
  name: string
}

/** A lift or a room with equipment, as lists have it. */
export interface EquipmentEntry {
  id?: number
  /** Its id on the daily board. */
  equipment_id?: number
  typeId: number
  typeName: string
  /** Its name. */
  serialNumber: string
  address: string
  /** How often it was inspected today. */
  num?: number
  /** How often it was inspected on the day that the board shows. */
  todayNum?: number
  /** 0: it is marked on the board. */
  extra?: number
}

export interface EquipmentRoom extends EquipmentEntry {
  id: number
  list: EquipmentDevice[]
}

export interface EquipmentDevice {
  id: number
  typeName: string
  /** Its name. */
  seriaNumber: string
  position: string
}

/** How many entries of each type there are to inspect, and for whom. */
export interface DayCounts {
  list: EquipmentCount[]
  wy: { name: string } | null
}

/** The archive card of an entry. */
export interface EquipmentCard {
  id: number
  typeName?: string
  productNumber?: string
  seriaNumber?: string
  position?: string
  registrationCode?: string
  brand?: string
  useTime?: string
  installationUnit?: string
  useUnit?: string
  phone?: string | number
  remark?: string
  /** Number of its patrol records. */
  xcNum?: number
}

/** One of these records. */
export interface EquipmentRecord {
  patrolTroubleshootId: number
  patrolTroubleshootInfoId?: number
  broadHeadingName?: string
  unitsName?: string
  ptPerson?: string
  addtime?: string
  /** 2 readings of a power distribution, 4 of a generator, anything else a common patrol. */
  types: number
}

/** What was read at one device, as it is stored. */
export interface StoredReading {
  equipmentInfoId: number
  /** The device, and what it is called. */
  ptId: number
  unitsName?: string
  address?: string
  isEdit?: number
  isDelete?: number
  communityName?: string
  userName?: string
  addtime?: string
  [value: string]: unknown
}
