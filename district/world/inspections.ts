// Inspections, the hazards found on them, and how those were dealt with.
import { dice } from '../town/dice'
import { landmarks, photoPath, type StoredPhoto, type StoredVideo } from '../town/index'
import { summary, type Archive, type Kind, type Summary } from './archives'
import { day, daysAgo } from './clock'
import type { Person } from './people'
import { district, type Unit } from './units'

export interface CheckItem {
  id: number
  name: string
  /** Absent: not answered, or not applicable. */
  compliant?: boolean
}

export interface Inspection {
  id: number
  /** Of an object, an ordinary patrol, a district leader's check, a gas station's own check. */
  sort: 'object' | 'free' | 'leader' | 'station'
  /** The inspected record, where there is one: an archive or an equipment room. */
  object?: number
  kind: Kind | 'sssb' | ''
  name: string
  address: string
  position: string
  /** Where it lies. */
  unit: number
  user: number
  /** Others who took part: people of the district, and names that were typed. */
  people: number[]
  guests: string[]
  tasks: number[]
  started: string
  /** Absent while it is open: only finished ones count and are listed. */
  finished?: string
  situation: string
  /** Shown to everybody as an example. */
  shared: boolean
  items: CheckItem[]
  /** What was read off the devices of an equipment room. */
  readings: Record<string, unknown>[]
}

/** How a hazard is dealt with. */
export const dispositions = {
  100: '限期整改',
  101: '即查即改',
  102: '落实管控',
  106: '流转',
} as const

export interface FollowUp {
  id: number
  user: number
  time: string
  disposition: number
  text: string
  voice: string
  photos: StoredPhoto[]
  videos: StoredVideo[]
}

export interface Finding {
  id: number
  inspection: number
  /** The check item it belongs to; none for the summary of an ordinary patrol. */
  item?: number
  text: string
  voice: string
  photos: StoredPhoto[]
  videos: StoredVideo[]
  found: string
  /** Who has to see to it. */
  unit: number
  disposition: keyof typeof dispositions
  deadline?: string
  /** Absent while it is open. */
  rectified?: string
  followUps: FollowUp[]
}

/** A hazard handed from one unit to another. */
export interface Transfer {
  id: number
  finding: number
  from: { unit: number; user: number }
  to: { unit: number; user?: number }
  sent: string
  deadline: string
  state: 'waiting' | 'received' | 'refused' | 'recalled'
}

const checks: [item: string, hazard: string, picture: string][] = [
  ['疏散通道、安全出口是否畅通', '安全出口堆放杂物，影响疏散', 'exit'],
  ['灭火器是否在有效期内', '灭火器压力不足，需更换', 'extinguisher'],
  ['电气线路敷设是否规范', '配电箱线路老化、私拉乱接', 'switchboard'],
  ['燃气使用是否规范', '液化气瓶与灶台距离不足', 'gas'],
  ['楼道内是否停放电动自行车', '楼道内停放电动自行车并充电', 'stairwell'],
  ['室内消火栓是否完好', '消火栓无水压，箱门损坏', 'hydrant'],
]

export function buildInspections(
  units: Unit[],
  people: Person[],
  archives: Archive[],
  /** The special task that some of them belong to. */
  task: number,
  newId: () => number,
): { inspections: Inspection[]; findings: Finding[]; transfers: Transfer[] } {
  const roll = dice('inspections')
  const inspections: Inspection[] = []
  const findings: Finding[] = []

  function inspect(
    sort: Inspection['sort'],
    at: Summary,
    user: number,
    days: number,
    object?: Archive,
  ) {
    const [hour, minute] = [roll.whole(9, 16), roll.whole(0, 40)]
    const inspection: Inspection = {
      id: newId(),
      sort,
      object: object?.id,
      kind: object?.kind ?? '',
      ...at,
      user,
      people: [],
      guests: [],
      tasks: roll.chance(0.2) ? [task] : [],
      started: daysAgo(days, hour, minute),
      finished: daysAgo(days, hour, minute + roll.whole(5, 19)),
      situation: '',
      shared: roll.chance(0.1),
      items: checks.map(([name]) => ({ id: newId(), name, compliant: true })),
      readings: [],
    }
    inspections.push(inspection)
    return inspection
  }

  function find(
    { id, items, started, finished, unit }: Inspection,
    disposition: Finding['disposition'],
    rectified?: string,
  ) {
    const place = roll.whole(0, checks.length - 1)
    const [, text, picture] = checks[place]!
    const item = items[place]!
    item.compliant = false
    const finding: Finding = {
      id: newId(),
      inspection: id,
      item: item.id,
      text,
      voice: '',
      photos: [{ id: newId(), path: photoPath(picture, roll.whole(1, 9999)), remark: '' }],
      videos: [],
      found: started,
      unit,
      disposition,
      deadline: disposition === 100 ? day(7) : undefined,
      rectified: disposition === 101 ? finished : rectified,
      followUps: [],
    }
    findings.push(finding)
    return finding
  }

  for (const archive of archives) {
    const place = summary(archive)
    const inspectors = people.filter(({ unit, canEdit }) => unit === place.unit && canEdit)
    for (let visits = roll.one([0, 0, 1, 1, 2]); inspectors.length && visits > 0; visits--) {
      const days = roll.whole(0, 150)
      const inspection = inspect('object', place, roll.one(inspectors).id, days, archive)
      if (!roll.chance(0.4)) continue
      const settled = days > 7 && roll.chance(0.8) ? daysAgo(days - 5, 15) : undefined
      find(inspection, roll.one([100, 100, 101, 102]), settled)
    }
  }

  // Every community has an open hazard of each sort, and every gas station checks itself.
  const leader = people.find(({ unit, leads }) => unit === district && leads)!
  const handedOn: { finding: Finding; user: number }[] = []
  for (const { id: unit, jc: name, dwlxid } of units) {
    const staff = people.find((person) => person.unit === unit && person.canEdit)
    const archive = archives.find((one) => summary(one).unit === unit)
    const station = landmarks().find((landmark) => landmark.name === name)
    if (staff && archive && dwlxid === 2) {
      const place = summary(archive)
      const finding = find(inspect('object', place, staff.id, 4, archive), 100)
      handedOn.push({ finding, user: staff.id })
      find(inspect('leader', place, leader.id, 3), 100)
      find(inspect('free', { ...place, name: `${name}巡查` }, staff.id, 2), 102)
    } else if (staff && station) {
      const { address, lng, lat } = station
      const place = { name, address, position: `${lng},${lat}`, unit }
      find(inspect('station', place, staff.id, 1), 100)
      find(inspect('station', place, staff.id, 0), 101)
    }
  }

  const transfers = handedOn.map(({ finding, user }, place): Transfer => ({
    id: newId(),
    finding: finding.id,
    from: { unit: finding.unit, user },
    to: { unit: handedOn[(place + 1) % handedOn.length]!.finding.unit },
    sent: daysAgo(1),
    deadline: day(6),
    state: 'waiting',
  }))
  return { inspections, findings, transfers }
}
