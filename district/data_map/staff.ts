// Whose work the statistics of a unit count. It counts for the unit of whoever did it, so nothing counts twice.
import type { TrendPoint } from '../../src/data_map/replies'
import { refuse, type Call } from '../http/operations'
import type { World } from '../world'
import { savedActivities } from '../world/activities'
import { isSection, side } from '../world/followed'
import type { Person } from '../world/people'
import { patrolRecords } from '../world/records'
import { oversees, unitIn } from '../world/rights'
import { district, type Unit } from '../world/units'

/** The district is looked at by its streets or its departments, any unit also without those below it. */
export type View = 'streets' | 'departments' | 'staff'

/** The unit that a request names; the district only stands for its own staff. */
function unitNamed(call: Call): Unit | undefined {
  const unit = unitIn(call)
  if (unit && !oversees(call.world, call.user, unit.id)) throw refuse('没有权限查看该单位')
  return unit
}

const alone = (unit: Unit) => new Set([unit.id])

function unitsMeant({ world, user }: Call, view: View, named: Unit | undefined): Set<number> {
  if (named)
    return view === 'staff' || named.id === district ? alone(named) : world.within(named.id)
  const own = world.unitOf(user)
  return own.lev === 0 ? side(world, view === 'departments') : world.within(own.id)
}

const staffOf = ({ people }: World, units: Set<number>) =>
  people.filter(({ unit }) => units.has(unit))

/** Some requests name the district also when they mean all of it. */
export function staffMeant(call: Call, view: View, { wholeDistrict = false } = {}) {
  const named = unitNamed(call)
  const isWhole = wholeDistrict && named?.id === district
  return staffOf(call.world, unitsMeant(call, view, isWhole ? undefined : named))
}

interface Group {
  unit: Unit
  /** Only its own staff, without the units below it. */
  own: boolean
  people: Person[]
}

/** The units in a unit, with its own staff; none where there are only people. */
export function groupsBelow(call: Call, view: View): Group[] {
  const { world, user } = call
  const named = unitNamed(call)
  const top = named ?? world.unitOf(user)
  const whole = (unit: Unit) => ({
    unit,
    own: false,
    people: staffOf(world, world.within(unit.id)),
  })
  const itself = { unit: top, own: true, people: staffOf(world, alone(top)) }

  if (!named && top.lev === 0) {
    const kind = view === 'departments' ? 1 : 100
    const units = world.units.filter(({ lev, dwlxid }) => lev === 1 && dwlxid === kind)
    return [...units.map(whole), ...(view === 'departments' ? [itself] : [])]
  }
  if (view === 'staff' || top.id === district || isSection(top)) return []
  const below = world.units
    .filter(({ id, parent }) => parent === top.id && id !== top.id)
    .map(whole)
    .filter(({ people }) => people.length)
  return below.length ? [itself, ...below] : []
}

/** From the first to the last, as yyyy-MM-dd. */
export type Days = readonly [first: string, last: string]
export const isWithin = ([first, last]: Days, time = '') =>
  time.slice(0, 10) >= first && time.slice(0, 10) <= last

/** What some people did in some days. */
export function workIn(world: World, people: Person[], days: Days) {
  const staff = new Set(people.map(({ id }) => id))
  const records = patrolRecords(
    world,
    ({ user, finished }) => staff.has(user) && isWithin(days, finished),
  )
  return {
    /** Each once, however many hazards it found. */
    inspections: records.filter(({ inspection }, at) => records[at - 1]?.inspection !== inspection),
    hazards: records.filter(({ hazard }) => hazard),
    activities: savedActivities(world).filter(
      ({ user, time }) => staff.has(user) && isWithin(days, time),
    ),
  }
}

/** How many moments lie in each month of a year, or on each day of a month. */
export function overTime(moments: string[], month?: number): TrendPoint[] {
  const places = moments.map((time) => Number(month ? time.slice(8, 10) : time.slice(5, 7)))
  return [...new Set(places)].map((time) => ({
    time,
    num: places.filter((one) => one === time).length,
  }))
}
