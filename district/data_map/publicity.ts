// The publicity of a unit in figures, and the records behind them.
import type { DepartmentFigures, PublicityFigures } from '../../src/data_map/replies'
import type { PublicityRows } from '../../src/publicity/replies'
import { bare, ok, paged, type Call, type Operations } from '../http/operations'
import { activityTypes, savedActivities, type Activity } from '../world/activities'
import { periodOf } from '../world/clock'
import type { Person } from '../world/people'
import type { Unit } from '../world/units'
import { listedActivity } from '../publicity/activities'
import { groupsBelow, overTime, staffMeant, type View } from './staff'

/**
 * Counts the saved activities of a unit's staff by unit or person, by type and over time, and
 * lists the activities behind a count. A request is turned into a view, the view into people, and
 * these with a period into activities; figures and lists go through the same selection. Where
 * there are groups below, the reply has units, otherwise people. The numbers of the views differ
 * from those of the patrols, so they can't be exchanged.
 */
const views: Record<number, View> = { 2: 'departments', 3: 'staff' }

/**
 * The period is matched against the beginning of the time. An empty one fits them all, which the
 * search below uses before it compares days itself.
 */
function activitiesOf({ world }: Call, people: Person[], period: string) {
  const ids = new Set(people.map(({ id }) => id))
  return savedActivities(world).filter(
    ({ user, time }) => ids.has(user) && time!.startsWith(period),
  )
}

const trend = (some: Activity[], month?: number) =>
  overTime(
    some.map(({ time }) => time!),
    month,
  )

/**
 * An activity with two types counts under both, so these numbers can add up to more than the
 * total. Types without activities stay in the list with 0.
 */
const byType = (some: Activity[]) =>
  activityTypes.map(({ id, mc }) => ({
    id,
    mc,
    num: some.filter(({ types }) => types.includes(id)).length,
  }))

/** The row of a unit's own staff. */
const ownName = ({ lev, dwlxid }: Unit) =>
  lev === 0 || dwlxid === 1 ? '部门本级' : lev === 1 ? '街道本级' : '社区本级'

export default {
  /** `unitType` 1 the streets, 2 the departments, 3 only the unit's own staff. */
  'partroInspection/xcbsStatistics'(call) {
    const { number } = call
    const view = views[number('unitType') ?? 1] ?? 'streets'
    const month = number('month')
    const period = periodOf(number('year'), month)
    const people = staffMeant(call, view)
    const all = activitiesOf(call, people, period)
    // Each row is counted anew from its own people, in the same period as the whole.
    const count = (some: Person[]) => activitiesOf(call, some, period).length
    const groups = groupsBelow(call, view)
    // The reply has units or people, not both. The field `if` is 1 when somebody counted in the
    // row belongs to a unit further down, and 0 for the own staff.
    return ok<PublicityFigures>({
      ...(groups.length
        ? {
            dwList: groups.map(({ unit, own, people }) => ({
              id: unit.id,
              name: own ? ownName(unit) : unit.jc,
              dwName: unit.jc,
              num: count(people),
              lev: unit.lev,
              if: Number(!own && people.some((person) => person.unit !== unit.id)),
            })),
          }
        : {
            userList: people.map((person) => ({
              userName: person.name,
              num: count([person]),
              userid: person.id,
            })),
          }),
      typeList: byType(all),
      zsList: trend(all, month),
    })
  },

  /** The same of a department, under other names and for a period like 2026-03-01. */
  'partroInspection/xcbsdw'(call) {
    const { world, number, text } = call
    // The day is ignored: 2026-03-01 gives 2026 and 3, and a month of 00 gives 0, which is treated
    // as no month when the trend is named and grouped.
    const [year, month] = text('time').split('-').map(Number)
    const period = periodOf(year, month)
    const all = activitiesOf(call, staffMeant(call, 'streets'), period)
    // The unit's own staff is left out of the rows but still counted in the trend and the types,
    // so the rows may add up to less.
    const groups = groupsBelow(call, 'streets').filter(({ own }) => !own)
    const counts = groups.map(({ unit, people }) => ({
      id: unit.id,
      xsdw: activitiesOf(call, people, period).length,
    }))
    // Both lists of units come from the same counts, matched by position, so neither may be sorted
    // or filtered alone.
    return bare<DepartmentFigures>({
      dw: groups.map(({ unit }, place) => ({
        id: unit.id,
        name: unit.jc,
        lev: unit.lev,
        num: counts[place]!.xsdw,
      })),
      xsdw: counts,
      yzs: trend(all, month).map(({ time, num: xcbsyzs }) => ({
        [month ? 'day' : 'momth']: time,
        xcbsyzs,
      })),
      xcbszl: byType(all).map(({ num: fxyp, ...type }) => ({ ...type, fxyp })),
      dwVo: { jc: world.unit(number('dwId'))?.jc },
    })
  },

  /**
   * Behind a figure: those of a type (`cId`) or a person (`operatorId`), in a period like 2026-00-01. The
   * search asks for days and a text in their place.
   */
  'partroInspection/grczlb'(call) {
    const { world, number, text } = call
    // Without a time the request is a search, and then the level no longer narrows it to the
    // unit's own staff.
    const searches = !text('time')
    const own = number('level') === 1 && !searches
    const view = own ? 'staff' : number('chooseId') === 2 ? 'departments' : 'streets'
    const person = world.people.find(({ id }) => id === number('operatorId'))
    const [year, month] = text('time').split('-').map(Number)
    const [from, to] = [text('startTime'), text('endTime')]
    const type = number('cId')
    // A person who is found takes the place of the unit. Otherwise the district stands for all of
    // its streets or departments, unless level 1 asks for its own staff, as the row for it does.
    const found = activitiesOf(
      call,
      person ? [person] : staffMeant(call, view, { wholeDistrict: !own }),
      searches ? '' : periodOf(year, month),
    ).filter(({ types, time }) => {
      // The days matter only to a search, where a missing end leaves the period open; otherwise
      // the period has already been applied.
      const day = time!.slice(0, 10)
      return (
        (type === undefined || types.includes(type)) &&
        (!searches || (day >= from && (!to || day <= to)))
      )
    })
    // People are turned into names first, because the text is looked for in them as well as in the
    // type, the title and the name.
    const rows = found
      .map((one) => ({ ...listedActivity(world, one), people: one.people.map(({ name }) => name) }))
      .filter(({ type, title, name, people }) =>
        [type, title, name, ...people].some((one) => one.includes(text('parameter').trim())),
      )
    // The page is cut after the text filter, so the total counts matches. Its size is called `num`
    // in this request.
    const [list, total] = paged(rows, number('page'), number('num'))
    return bare<PublicityRows>({ list, total })
  },
} satisfies Operations
