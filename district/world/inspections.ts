// Inspections, the hazards found on them, and how those were dealt with.
import type { Kind } from '../../src/common/words/kinds'
import { stamp } from './clock'
import { noEvidence, type Evidence } from './evidence'

/** 0 no hazard, 1 a hazard, 4 not applicable. */
export type Answer = 0 | 1 | 4

export interface CheckItem {
  id: number
  /** The question that it asks; none for an item that an inspector added. */
  question?: number
  /** 0 of the district; added by a unit (2) or by an inspector (3). */
  standard: 0 | 2 | 3
  name: string
  /** Absent while it is not answered. */
  answer?: Answer
}

/** Somebody who took part, beside the inspector. */
export interface Participant {
  unit: number | null
  /** 0 district, 1 street or department, 2 community, 3 estate. */
  level: number
  name: string
  team: number | null
  /** Null for a name that was typed. */
  user: number | null
}

export interface Signature {
  id: number
  /** 1 the inspector, 2 the inspected party. */
  side: number
  path: string
  time: string
}

export interface Inspection {
  id: number
  /** Of an object, an ordinary patrol, a district leader's check, a gas station's own check. */
  sort: 'object' | 'free' | 'leader' | 'station'
  /** The inspected record, where there is one: an archive or an equipment room. */
  object?: number
  kind: Kind | ''
  /** Of a gas station's own check: that of the day (1), the week (2) or the month (3). */
  selfCheck?: 1 | 2 | 3
  /** Number of the category within the kind. */
  category?: number
  name: string
  address: string
  /** Of a point: what the inspector names as the patrolled area. */
  area?: string
  position: string
  /** Where it lies. */
  unit: number
  user: number
  people: Participant[]
  /** How many took part, the inspector included. */
  headCount: number
  /** Parts of special tasks that it serves. */
  tasks: number[]
  started: string
  /** Absent while it is open: only finished ones count and are listed. */
  finished?: string
  /** Overall evaluation of its hazards: 1 serious, 2 considerable, 3 slight. */
  situation?: number
  /** When the photo that it was made from arrived. */
  fromPhoto?: string
  /** Shown to everybody as an example. */
  shared: boolean
  /** Made for the flood season. */
  flood: boolean
  /** Experts who came along. */
  experts: number
  items: CheckItem[]
  /** How it was closed when nothing was wrong. */
  summary?: Evidence & { id: number }
  /** Of an ordinary patrol. */
  free?: FreeForm
  /** What a district leader asked for. */
  requirement?: Evidence
  /** The period by whose end it is to be done, in place of a day: 1 week, 2 month, 3 year. */
  due?: 1 | 2 | 3
  signatures: Signature[]
  /** What was read off the devices of an equipment room. */
  readings: Record<string, unknown>[]
  /** Its hazards as it was finished with them, while an edit is under way. */
  before?: Hazard[]
}

/** What an ordinary patrol says beside what was written and photographed. */
export interface FreeForm {
  /** The record goes by this number, whether it is a hazard or not. */
  record: number
  /** Category of the second level, and its check items that were ticked. */
  category: number
  ticked: number[]
  /** 1 a hazard, 99 a control measure. */
  mark: 0 | 1 | 99
  /** The residential area and its converted residences that were inspected. */
  estate?: number
  homes: number[]
  /** Where something fell from, as far as a camera could tell. */
  household?: string
  followUps: FreeFollowUp[]
}

/** Somebody came back to it, or dealt with it: 1 closed, 2 reported upward, 3 handed over. */
export interface FreeFollowUp extends Evidence {
  id: number
  user: number
  headCount: number
  time: string
  status: '' | 1 | 2 | 3
}

/** How a hazard is dealt with. */
export const dispositions = {
  100: '限期整改',
  101: '即查即改',
  102: '落实管控',
  105: '流转',
} as const

/** What somebody reports who comes back to a hazard. */
export const followUpKinds: Record<number, string> = {
  100: '限期整改',
  102: '落实管控',
  103: '整改完成',
  104: '下发',
  106: '流转',
}

export interface FollowUp extends Evidence {
  id: number
  user: number
  time: string
  disposition: number
  deadline?: string
}

/** A hazard. Like its inspection it counts only when that is finished. */
export interface Hazard extends Evidence {
  id: number
  inspection: number
  /** The check item it belongs to; none for a hazard of an ordinary patrol. */
  item?: number
  /** Code of the hazard category. */
  category?: number
  /** Options of the check item that were ticked. */
  options: number[]
  found: string
  /** Who has to see to it. */
  unit: number
  /** Absent until the inspector has settled it. */
  disposition?: keyof typeof dispositions
  deadline?: string
  /** To whom it is to be transferred when the inspection is finished. */
  receivers: { unit: number; user?: number }[]
  /** What was done about it on the spot. */
  rectification?: Evidence
  /** Absent while it is open. */
  rectified?: string
  followUps: FollowUp[]
}

/** A hazard handed from one unit to another. */
export interface Transfer {
  id: number
  hazard: number
  from: { unit: number; user: number }
  to: { unit: number; user?: number }
  sent: string
  deadline: string
  state: 'waiting' | 'received' | 'refused' | 'recalled'
}

type Needed = 'name' | 'address' | 'position' | 'unit' | 'user'

/** An inspection that has just begun. */
export const newInspection = (
  newId: () => number,
  given: Pick<Inspection, Needed> & Partial<Inspection>,
): Inspection => ({
  id: newId(),
  sort: 'object',
  kind: '',
  people: [],
  headCount: 1,
  tasks: [],
  started: stamp(),
  shared: false,
  flood: false,
  experts: 0,
  items: [],
  signatures: [],
  readings: [],
  ...given,
})

/** A hazard that was found just now; whoever looks after the object has to see to it. */
export const newHazard = (
  newId: () => number,
  { id: inspection, unit }: Inspection,
  given: Partial<Hazard>,
): Hazard => ({
  ...noEvidence(),
  id: newId(),
  inspection,
  options: [],
  found: stamp(),
  unit,
  receivers: [],
  followUps: [],
  ...given,
})
