// The records of residential communities and single buildings, with everything in them, as they travel.

/** Where something lies on the map: a path around it, or a circle. Nothing where nobody has measured it. */
export interface Scope {
  /** 0 a path around it, 1 a circle. */
  map_type?: 0 | 1 | null
  /** Positions joined by "|"; of a circle only its centre. */
  map?: string | null
  /** Centre and metres of a circle. */
  longitude?: number | null
  latitude?: number | null
  radius?: number | null
}

/** Where something stands; 0 is a position, nothing and an empty text are none. */
export interface Spot {
  longitude?: number | '' | null
  latitude?: number | '' | null
}

interface PropertyCompany {
  id: number
  name: string
  /** Its address. */
  paddress: string
}

/** A residential community or a single building. */
export interface Estate extends Scope {
  id: number
  name: string
  address: string
  /** The unit that equipment and cameras know a community by. */
  dwid: number
  /** The first one manages it now. */
  wy: PropertyCompany[]
  /** The owners' committee. */
  ywh: string
  /** Number of patrol records. */
  xccount: number
  building: Building[]
  gq: PublicArea[]
  sssb: Facility[]
}

/** In a list: a community has its unit, and some a short name, which heads what the row opens. */
export type EstateRow = Pick<Estate, 'id' | 'name'> & { dwid?: number; jc?: string }

export interface Building extends Spot {
  id: number
  /** Name or number. */
  unit: string
  /** Number of households. */
  count: number
}

/** Whoever owns a flat. */
export interface Owner {
  name: string
  /** Sort and number of the certificate. */
  type: string
  number: string
  /** Square metres of the flat. */
  area: number | string
  phone: string
  remark: string
  /** Only the record itself has it. */
  oid?: number
}

/** A flat with its owner, as a building lists them. */
export interface Flat extends Owner {
  floor: number | string
  room_number: string
  /** The owner's id. */
  pid: number
}

export interface PublicArea extends Scope {
  id: number
  name: string
  address: string
  /** Square metres. */
  area: number | string
  /** What it is used for. */
  yt: string
  remark: string
  yid: number
}

export interface Facility extends Spot {
  id: number
  /** "电梯" is a lift, which alone has a kind and a name. */
  type: string
  name: string
  /** 客梯, 货梯 or 扶梯; a form sends its number. */
  Elevator_type?: string | number
  /** 客梯, 货梯 or 扶梯 in words, as screens show it. */
  Elevator_typemc?: string
  /** The property company, under its second name where the record of the community lists it. */
  pname?: string
  wygsmc?: string
  pid?: number
  address: string
  facilities_persion: string
  facilities_phone: string
  remark: string
}
