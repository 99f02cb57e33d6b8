// What the backend answers about equipment.

/** The rooms of one type in a residential community. */
export interface EquipmentKind {
  typeId: number
  name: string
  num?: number
}

export interface EquipmentRoom {
  id: number
  typeId: number
  typeName: string
  /** Its name. */
  serialNumber: string
  address: string
  /** How often it was inspected today. */
  num?: number
  list: EquipmentDevice[]
}

export interface EquipmentDevice {
  id: number
  typeName: string
  /** Its name. */
  seriaNumber: string
  position: string
}
