// The patrols of a unit in figures and one by one.
import type {
  PatrolRecord,
  PatrolRecords,
  PatrolShares,
  PatrolUnit,
  TrendPoint,
} from '../../src/data_map/replies'
import { ok, paged, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { periodOf } from '../world/clock'
import { kindOf } from '../world/followed'
import type { Person } from '../world/people'
import { ownRow, patrolRecords, type PatrolRecord as Recorded } from '../world/records'
import { groupsBelow, overTime, staffMeant, type View } from './staff'

/**
 * Answers requests for patrol figures and for the records behind them. A call is first turned into
 * a view, then into the people it means, and then into their records in a period; the pie, the
 * trend and the list of a category share this path, so they agree. The rows of units take their
 * people from the groups below instead, and count them in the same period. Lists are cut into
 * pages last, after any filter, so that the total covers what was found. The search goes its own
 * way, by days and text within the user's unit.
 */
const views: Record<number, View> = { 1: 'departments', 2: 'staff' }
/**
 * A missing type becomes 0, which has no entry, so it means the streets like any other unknown
 * number.
 */
const viewOf = ({ number }: Call): View => views[number('type') ?? 0] ?? 'streets'

/** Those of some people in the year or month that a request names. */
function recordsOf({ world, number }: Call, people: Person[]): Recorded[] {
  const ids = new Set(people.map(({ id }) => id))
  const period = periodOf(number('year'), number('month'))
  // The period is the beginning of a date, so a year and a month can be matched by the same
  // comparison.
  return patrolRecords(world, ({ user, finished }) => ids.has(user) && finished!.startsWith(period))
}

const recordsMeant = (call: Call) => recordsOf(call, staffMeant(call, viewOf(call)))

/** The rows below the figures: units, and single people where there are no others to choose. */
function rowsBelow(call: Call): { id: number; name: string; people: Person[]; person?: Person }[] {
  // A row for one person also carries that person, by which the statistics later tell it from a
  // unit and mark it with turn 3.
  const each = (people: Person[]) =>
    people.map((person) => ({ id: person.id, name: person.name, people: [person], person }))
  const { world, user, number } = call
  const view = viewOf(call)
  const groups = groupsBelow(call, view)
  const named = world.unit(number('dwId'))
  const top = named ?? world.unitOf(user)
  // People are listed when there is nothing below to open, and also when a user from below the
  // second level has named no unit.
  if (!groups.length || (!named && top.lev > 1)) return each(staffMeant(call, view))
  // Below a street its own staff is a unit like the others, elsewhere its people stand beside them.
  const isUnit = !named || (top.lev === 1 && top.dwlxid === 100)
  // The own staff either becomes one row, named after the unit with 本级 added, or is spread out
  // into a row for each person. That single row keeps the unit's id, so just the name tells the
  // two apart.
  return groups.flatMap(({ unit, own, people }) =>
    own && !isUnit ? each(people) : { id: unit.id, name: unit.jc + (own ? '本级' : ''), people },
  )
}

function row(world: World, record: Recorded): PatrolRecord {
  const { inspection } = record
  // A leader's inspection is category 2 and brings its name as the theme; the others are category
  // 1 and have no theme.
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
    // Counts by category id: the first record of a category starts from 0, and each later one
    // replaces the entry with a number one higher. Records of kinds 4, 7 and 4 give 2 for kind 4
    // and 1 for kind 7.
    const categories = new Map<number, { id: number; name: string; num: number }>()
    for (const record of records) {
      const { id, name } = kindOf(record)
      const { num } = categories.get(id) ?? { num: 0 }
      categories.set(id, { id, name, num: num + 1 })
    }
    const { world, user, number } = call
    // The largest share comes first and equal ones go by id, which keeps their order stable. A
    // share is a fraction, 3 of 12 being 0.25; with no records the pie is empty, so nothing is
    // divided by zero.
    return ok<PatrolShares>({
      name: (world.unit(number('dwId')) ?? world.unitOf(user)).jc,
      total: records.length,
      isChange: 1,
      pie: [...categories.values()]
        .sort((a, b) => b.num - a.num || a.id - b.id)
        .map((one) => ({ ...one, percent: one.num / records.length })),
    })
  },

  'partroInspection/linechart'(call) {
    // An inspection can stand in several records, and its moment is then repeated here, so that
    // the points add up to the total of the pie.
    const moments = recordsMeant(call).map(({ inspection }) => inspection.finished!)
    return ok<TrendPoint[]>(overTime(moments, call.number('month')))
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
    // The search covers the user's own unit and those below it, whatever unit the request may
    // name.
    const near = world.within(own.id)
    const people = new Set(world.people.filter((one) => near.has(one.unit)).map(({ id }) => id))
    const records = patrolRecords(world, (one) => {
      // Cutting off the time lets the last day count in full: a patrol finished at 18:00 on the
      // end day is still found. Days written year first can be compared as text.
      const day = one.finished!.slice(0, 10)
      return people.has(one.user) && day >= from && (!to || day <= to)
    })
    return page(
      call,
      records.filter((record) => {
        const { jgconfigname, title, userName } = ownRow(world, record)
        const names = record.inspection.people.map(({ name }) => name)
        // One match in any of the names or the title is enough, including the name of somebody who
        // took part in the inspection.
        return [jgconfigname, title, userName, ...names].some((one) => one.includes(wanted))
      }),
    )
  },
} satisfies Operations
