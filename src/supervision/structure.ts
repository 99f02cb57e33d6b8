// The units of the management structure, as the backend tells of them.
import type { Id } from '@/common/store'

/** A unit by its short name. */
export interface NamedUnit {
  id: Id
  jc: string
}

export interface Structure {
  unit: NamedUnit | null
  /** The units directly below it. */
  subordinateUnitList: NamedUnit[] | null
  /** Of the user's unit: 1 a street, 2 a community, 3 an estate or enterprise. */
  lev: number
}

/** A unit by its full name. */
export interface Unit {
  id: Id
  mc: string
}

interface Headed {
  /** Who is in charge, and their number. */
  lxrxm?: string | null
  lxrdh?: string | null
  /** 0: the unit whose structure is shown, and not one below it. */
  thisLev: number
  /** Its converted residences. */
  zgfNumber?: number | null
}

/** A row in the list of the units below another. */
export type ListedUnit = Unit & Headed

export interface UnitRecord extends Headed {
  mc: string
  dizhi?: string | null
  /** What there is to say about it, formatted. */
  dwjj?: string | null
  userList?: { username: string; zhiwu?: string | null; phone?: string | null }[] | null
}

export interface UnitDetail {
  dw: UnitRecord | null
  /** The units to go on to. */
  dwList: (Unit & { lev: number })[] | null
}

/** A home in business use. */
export interface ConvertedResidence {
  id: number
  /** What it is used for, and who rents it. */
  yt: string
  czr: string
  lxdh: string
  dizhi: string
}
