// The patrols of a unit in figures and one by one. They count for the unit of whoever made them, so nobody's
// work counts twice.
import type {
  PatrolRecord,
  PatrolRecords,
  PatrolShares,
  PatrolUnit,
  TrendPoint,
} from '../../src/data_map/replies'
import { ok, paged, refuse, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { isSection, kindOf, side } from '../world/followed'
import type { Person } from '../world/people'
import { ownRow, patrolRecords, type PatrolRecord as Recorded } from '../world/records'
import { oversees } from '../world/rights'
import { district, type Unit } from '../world/units'

/** `type` of a request: the departments in place of the streets; a unit's own staff alone. */
const [departments, ownStaff] = [1, 2]

/** The unit that a request names; the district only stands for its own staff. */
function unitNamed({ world, user, number }: Call): Unit | undefined {
  const unit = world.unit(number('dwId'))
  if (unit && !oversees(world, user, unit.id)) throw refuse('没有权限查看该单位的巡查')
  return unit
}

function unitsMeant(call: Call): Set<number> {
  const { world, user, number } = call
  const [named, type] = [unitNamed(call), number('type')]
  if (named)
    return type === ownStaff || named.id === district ? new Set([named.id]) : world.within(named.id)
  const own = world.unitOf(user)
  return own.lev === 0 ? side(world, type === departments) : world.within(own.id)
}

const staffOf = ({ people }: World, units: Set<number>) =>
  people.filter(({ unit }) => units.has(unit))

/** Those of some people in the year or month that a request names. */
function recordsOf({ world, number }: Call, people: Person[]): Recorded[] {
  const ids = new Set(people.map(({ id }) => id))
  const month = number('month')
  const period = [number('year'), ...(month ? [String(month).padStart(2, '0')] : []), ''].join('-')
  return patrolRecords(world, ({ user, finished }) => ids.has(user) && finished!.startsWith(period))
}

const recordsMeant = (call: Call) => recordsOf(call, staffOf(call.world, unitsMeant(call)))

/** What stands below a unit: the units in it, and people where there are no further ones to choose. */
function rowsBelow(call: Call): { id: number; name: string; people: Person[]; person?: Person }[] {
  const { world, user, number } = call
  const { units } = world
  const named = unitNamed(call)
  const top = named ?? world.unitOf(user)
  const all = ({ id, jc: name }: Unit) => ({ id, name, people: staffOf(world, world.within(id)) })
  const itself = ({ id, jc }: Unit) => ({
    id,
    name: `${jc}本级`,
    people: staffOf(world, new Set([id])),
  })
  const each = (people: Person[]) =>
    people.map((person) => ({ id: person.id, name: person.name, people: [person], person }))

  if (!named && top.lev === 0) {
    const ofDepartments = number('type') === departments
    const kind = ofDepartments ? 1 : 100
    const rows = units.filter(({ lev, dwlxid }) => lev === 1 && dwlxid === kind).map(all)
    return ofDepartments ? [...rows, itself(top)] : rows
  }
  if (number('type') === ownStaff || top.id === district || isSection(top) || top.lev === 3)
    return each(staffOf(world, new Set([top.id])))
  const below = units.filter(({ id, parent }) => parent === top.id && id !== top.id).map(all)
  const inUnits = top.lev === 1 && (!named || top.dwlxid === 100)
  if (inUnits) return [itself(top), ...below]
  if (!named) return each(staffOf(world, world.within(top.id)))
  return [
    ...below.filter(({ people }) => people.length),
    ...each(staffOf(world, new Set([top.id]))),
  ]
}

function row(world: World, record: Recorded): PatrolRecord {
  const { inspection } = record
  const isLeaders = inspection.sort === 'leader'
  return {
    ...ownRow(world, record),
    patrol_categories: isLeaders ? 2 : 1,
    ...(isLeaders && { theme: inspection.name }),
    address: inspection.address,
    ...(inspection.fromPhoto && { imgRecognitionXcpc: 1 }),
  }
}

function page({ world, number }: Call, records: Recorded[]) {
  const [rows, total] = paged(records, number('page'), number('pageSize'))
  return ok<PatrolRecords>({ list: rows.map((record) => row(world, record)), total })
}

export default {
  'partroInspection/piechart'(call) {
    const records = recordsMeant(call)
    const categories = new Map<number, { id: number; name: string; num: number }>()
    for (const record of records) {
      const { id, name } = kindOf(record)
      const { num } = categories.get(id) ?? { num: 0 }
      categories.set(id, { id, name, num: num + 1 })
    }
    return ok<PatrolShares>({
      total: records.length,
      pie: [...categories.values()]
        .sort((a, b) => b.num - a.num || a.id - b.id)
        .map((one) => ({ ...one, percent: one.num / records.length })),
    })
  },

  'partroInspection/linechart'(call) {
    const [from, to] = call.number('month') ? [8, 10] : [5, 7]
    const points = new Map<number, number>()
    for (const { inspection } of recordsMeant(call)) {
      const time = Number(inspection.finished!.slice(from, to))
      points.set(time, (points.get(time) ?? 0) + 1)
    }
    return ok<TrendPoint[]>([...points].map(([time, num]) => ({ time, num })))
  },

  'partroInspection/statisticslist': (call) =>
    ok<PatrolUnit[]>(
      rowsBelow(call).map(({ id, name, people, person }) => ({
        id,
        name,
        num: recordsOf(call, people).length,
        ...(person && { dwId: person.unit, turn: 3 }),
      })),
    ),

  /** Those behind a category. */
  'partroInspection/piechartList': (call) =>
    page(
      call,
      recordsMeant(call).filter((record) => kindOf(record).id === call.number('bigClass')),
    ),

  /** Those of one person, whom `userId` names. */
  'partroInspection/peopleList': (call) => page(call, recordsOf(call, [call.user])),

  'partroInspection/condition'(call) {
    const { world, user, text } = call
    const [wanted, from, to] = [text('content').trim(), text('startTime'), text('endTime')]
    const own = world.unitOf(user)
    const people = new Set(staffOf(world, world.within(own.id)).map(({ id }) => id))
    const records = patrolRecords(world, (one) => {
      const day = one.finished!.slice(0, 10)
      return people.has(one.user) && day >= from && (!to || day <= to)
    })
    return page(
      call,
      records.filter((record) => {
        const { jgconfigname, title, userName } = ownRow(world, record)
        const names = record.inspection.people.map(({ name }) => name)
        return [jgconfigname, title, userName, ...names].some((one) => one.includes(wanted))
      }),
    )
  },
} satisfies Operations
