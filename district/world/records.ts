// The records of finished inspections, as lists and the detail show them.
import { kindAs } from '../../src/common/words/kinds'
import type { World } from '../world'
import { categoryNamed, isAlert } from './catalogue'
import { inWords } from './clock'
import { equipmentTypes } from './equipment'
import { evidenceFields } from './evidence'
import { hazardsOf, noweInfo, rectificationFields, rectificationOf, titleOf } from './hazards'
import {
  dispositions,
  followUpKinds,
  type Hazard,
  type FollowUp,
  type Inspection,
} from './inspections'
import type { Person } from './people'
import { mayChange } from './rights'

export interface PatrolRecord {
  inspection: Inspection
  /** None where nothing was wrong. */
  hazard?: Hazard
}

/** One for every hazard, and one for an inspection that found none; the newest first. */
export function patrolRecords(world: World, isWanted: (one: Inspection) => boolean) {
  const hazards = new Map<number, Hazard[]>()
  for (const hazard of world.hazards)
    hazards.set(hazard.inspection, [...(hazards.get(hazard.inspection) ?? []), hazard])
  return world.inspections
    .filter((one) => one.finished && one.sort !== 'station' && isWanted(one))
    .sort((a, b) => b.finished!.localeCompare(a.finished!) || b.id - a.id)
    .flatMap((inspection): PatrolRecord[] =>
      (hazards.get(inspection.id) ?? [undefined]).map((hazard) => ({ inspection, hazard })),
    )
}

/** The archives that it was about: an ordinary patrol may have been to several residences. */
export const objectsOf = ({ object, free }: Inspection) =>
  free?.homes ?? (object === undefined ? [] : [object])

/** How many records the objects have, by their ids: the length of the list that each opens. */
export function patrolCounts(world: World) {
  const counts = new Map<number, number>()
  for (const { inspection } of patrolRecords(world, (one) => objectsOf(one).length > 0))
    for (const id of objectsOf(inspection)) counts.set(id, (counts.get(id) ?? 0) + 1)
  return counts
}

/** Name of the kind of object, of the type of equipment, or of what an ordinary patrol was about. */
export function headingOf({ kind, category, free }: Inspection) {
  if (free) {
    const { above, kind } = categoryNamed(free.category) ?? {}
    return (isAlert(free.category) ? kind : above)?.name ?? ''
  }
  return (kind === 'sssb' ? equipmentTypes[(category ?? 0) - 1] : kindAs(kind, 'label')) ?? ''
}

/** What decides the mark of a record. An ordinary patrol has codes of its own. */
function stateOf(world: World, { inspection, hazard }: PatrolRecord) {
  const status = Number(!hazard || Boolean(hazard.rectified))
  if (inspection.free) return { yhlb: inspection.free.mark, status }
  return {
    yhlb: hazard?.disposition ?? 0,
    // Where nothing was wrong, some have no value at all.
    isRectifica: hazard ? rectificationOf(world, hazard) : inspection.id % 5 ? -1 : null,
    status,
  }
}

/** Ids of a record: an ordinary patrol has no inspection that could be opened. */
const idsOf = ({ inspection, hazard }: PatrolRecord) => ({
  inspection: inspection.free ? 0 : inspection.id,
  item: hazard?.item ?? 0,
  own: hazard?.id ?? inspection.summary?.id ?? 0,
})

/** What a record is called: by its object, and by what was found or noted there. */
export function recordTitle({ inspection, hazard }: PatrolRecord) {
  const found = hazard ? titleOf(inspection, hazard) : inspection.summary?.text
  return [inspection.name, found].filter(Boolean).join('：')
}

/** A row of the user's own records. */
export function ownRow(world: World, record: PatrolRecord) {
  const { inspection } = record
  const ids = idsOf(record)
  return {
    id: ids.own,
    patrol_troubleshoot: ids.inspection,
    patrol_troubleshoot_info_id: ids.item,
    jgconfigname: headingOf(inspection),
    title: recordTitle(record),
    ...stateOf(world, record),
    userName: world.nameOf(inspection.user),
    addtime: inspection.finished,
  }
}

/** A row of the records of an object or a task. */
export function objectRow(world: World, record: PatrolRecord) {
  const { inspection } = record
  const ids = idsOf(record)
  return {
    patrolTroubleshootId: ids.inspection,
    patrolTroubleshootInfoId: ids.item,
    noweInfoId: ids.own,
    broadHeadingName: headingOf(inspection),
    unitsName: inspection.name,
    ...stateOf(world, record),
    ptPerson: world.nameOf(inspection.user),
    niAddtime: inspection.finished,
  }
}

/** Who wrote something, and for which unit. */
export function authorOf(world: World, { user }: { user: number }) {
  const author = world.people.find(({ id }) => id === user)
  return { dwname: author && world.unitOf(author).jc, username: author?.name }
}

/** Who went along. */
export const companionsOf = ({ people }: Inspection) =>
  people.map(({ unit, level, name, team, user }) => ({
    level,
    levelId: unit,
    name,
    lev: team,
    userId: user,
  }))

function followUp(world: World, one: FollowUp) {
  const kind = followUpKinds[one.disposition] ?? ''
  return {
    ...evidenceFields(one),
    name: kind,
    yhlbName: kind,
    ...authorOf(world, one),
    participantNumber: 1,
    addtime: one.time,
  }
}

const hazardDetail = (world: World, { items }: Inspection, hazard: Hazard) => ({
  ...noweInfo(world, hazard),
  name: hazard.disposition ? dispositions[hazard.disposition] : '',
  ptiName: items.find(({ id }) => id === hazard.item)?.name ?? '',
  child: rectificationFields(hazard),
  remediaHiddenDangers: hazard.followUps.map((one) => ({
    ...followUp(world, one),
    addtime: inWords(one.time),
  })),
})

/** The special tasks that an inspection serves, each with its parts. */
export const taskNames = (world: World, { tasks }: Pick<Inspection, 'tasks'>) =>
  world.assignments
    .map(({ id, name, parts }) => ({
      taskName: name,
      theNewTaskAssignId: id,
      child: parts
        .filter((part) => tasks.includes(part.id))
        .map((part) => ({ id: part.id, concretenessName: part.name })),
    }))
    .filter(({ child }) => child.length)

/** One inspection with the hazards of one of its items, as somebody may see and change it. */
export function recordDetail(world: World, person: Person, inspection: Inspection, item?: number) {
  const { id, sort, kind, items, summary, readings } = inspection
  const hazards = hazardsOf(world, inspection)
  const wanted = items.some((one) => one.id === item) ? item : hazards[0]?.item
  const shown = hazards.filter((hazard) => hazard.item === wanted)
  const inspector = world.people.find((one) => one.id === inspection.user)
  const isLeader = sort === 'leader'
  return {
    unitsName: inspection.name,
    dizhi: inspection.address,
    [kind === 'fxd' ? 'dutyLead' : 'area']: inspection.area,
    isRectifica: shown[0] ? rectificationOf(world, shown[0]) : -1,
    taskName: taskNames(world, inspection),
    person: companionsOf(inspection),
    NoweInfo: shown.length
      ? shown.map((hazard) => hazardDetail(world, inspection, hazard))
      : summary
        ? [{ ...evidenceFields(summary), id: summary.id, yhlb: 0, name: '', ptiName: '' }]
        : [],
    ConstructInfo: [],
    patrol_categories: isLeader ? 2 : 1,
    unit_name: isLeader && shown[0] ? world.unit(shown[0].unit)?.jc : '',
    isdate: inspection.due ?? null,
    requirement: inspection.requirement?.text ?? '',
    situation: inspection.situation ?? null,
    isEdit: Number(mayChange(world, person, inspection)),
    isDelete: Number(mayChange(world, person, inspection)),
    communityName: inspector && world.unitOf(inspector).jc,
    userName: inspector?.name,
    participantNumber: inspection.headCount,
    addtime: inWords(inspection.finished!),
    imgRecognitionDate: inspection.fromPhoto,
    isLDLZ: Number(isLeader),
    jcxList: items.map((one) => ({
      name: one.name,
      isok: one.answer ?? ('' as const),
      ptId: id,
      ptInfoId: one.id,
    })),
    bigClass: kindAs(kind, 'bigClass') ?? 0,
    broadHeadingName: headingOf(inspection),
    operatorId: Number(readings[0]?.id ?? 0),
    temperature: String(readings[0]?.temperature ?? ''),
    humidity: String(readings[0]?.humidity ?? ''),
    // Anything but 0 leads the edit of a point to a form of its own, which has no check items.
    nineStoreId: items.length ? 0 : id,
  }
}
