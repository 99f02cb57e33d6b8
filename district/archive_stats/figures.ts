// The archives of one kind in a unit, counted from the records: every reply with figures is made of these.
import type { MonthFigure } from '../../src/archive_stats/replies'
import { enterpriseCategories, houseTypes, natures, shopKinds, usages } from '../town/index'
import type { Call } from '../http/operations'
import type { World } from '../world'
import { archivesIn, categoryOf, liesIn, type Archive, type Kind } from '../world/archives'
import { stamp } from '../world/clock'
import { followedHazards } from '../world/followed'
import type { Inspection } from '../world/inspections'
import { objectsOf } from '../world/records'
import { unitIn, workArea } from '../world/rights'
import { share } from '../world/share'
import { areasBelow, type Unit } from '../world/units'

const named = (names: readonly string[]) => names.map((name, at) => ({ id: at + 1, name }))

const categories: Record<Kind, readonly { id: number; name: string }[]> = {
  jzw: named(natures),
  jxmd: named(shopKinds),
  zgf: usages,
  zdqy: enterpriseCategories.map(({ code: id, name }) => ({ id, name })),
  wf: named(houseTypes),
  nzf: [],
}

/** The unit that a request names, or where the user works. */
export const unitMeant = (call: Call) => unitIn(call) ?? workArea(call.world, call.user)

/** `dwType`: the departments or the streets of a district, by the kind of unit. */
const groupings: Record<number, number> = { 1: 1, 2: 100 }

export type Figures = ReturnType<typeof figures>

/** The units whose figures stand below those of another one. */
function unitsBelow({ units }: World, { id, lev }: Unit, kind: Kind): Unit[] {
  const departments = units.filter((one) => one.lev === 1 && one.dwlxid === 1)
  return [...(lev === 0 && kind === 'zdqy' ? departments : []), ...areasBelow(units, id)]
}

/** With a `grouping` only some of the units below a district are listed. */
export function figures<K extends Kind>(world: World, kind: K, unit: Unit, grouping = 0) {
  const objects = archivesIn(world.archives, kind, world.within(unit.id))
  const ids = new Set(objects.map(({ id }) => id))
  const { below, ...more } = byUnit(world, unit, unitsBelow(world, unit, kind), objects, liesIn)
  const wanted = groupings[grouping]
  return {
    ...more,
    below: below.filter(({ lev, dwlxid }) => !wanted || lev > 1 || dwlxid === wanted),
    categories: categories[kind].map(({ id, name }) => {
      const num = objects.filter((one) => categoryOf(one).id === id).length
      return { id, name, num, percentage: share(num, objects.length) }
    }),
    ...monthly(world, (one) => objectsOf(one).some((id) => ids.has(id))),
  }
}

/** Objects of a unit, counted for each unit below it. */
export function byUnit<T>(
  world: World,
  unit: Unit,
  units: Unit[],
  objects: T[],
  liesIn: (object: T, units: Set<number>) => boolean,
) {
  const own = new Set(objects)
  const below = units.map((one) => {
    const inside = world.within(one.id)
    const those = objects.filter((object) => liesIn(object, inside))
    for (const object of those) own.delete(object)
    return { ...one, count: those.length }
  })
  return {
    objects,
    below,
    /** What belongs to the unit itself. */
    own: [...own],
    /** The same as one more unit, which leads to a list as a community does. */
    places: [...below, ...(own.size ? [{ ...unit, lev: 2, lxMc: '社区', count: own.size }] : [])],
  }
}

export const isHighRise = ({ kind, record }: Archive) => kind === 'jzw' && record.floornum >= 10

/** Patrols, hazards found on them and rectified. */
export function monthly(world: World, isMeant: (one: Inspection) => boolean) {
  const hazards = followedHazards(world).filter(({ inspection }) => isMeant(inspection))
  return {
    patrols: byMonth(world.inspections.filter(isMeant).map(({ finished }) => finished)),
    found: byMonth(hazards.map(({ hazard }) => hazard.found)),
    rectified: byMonth(hazards.map(({ hazard }) => hazard.rectified)),
  }
}

/** How many lie in each month of this year; months without any are left out. */
function byMonth(moments: (string | undefined)[]): MonthFigure[] {
  const year = stamp().slice(0, 4)
  return Array.from({ length: 12 }, (_, at) => {
    const month = `${year}-${String(at + 1).padStart(2, '0')}`
    return { month: at + 1, num: moments.filter((one) => one?.startsWith(month)).length }
  }).filter(({ num }) => num)
}

/** Months as older formats spell them. */
export const timed = (months: MonthFigure[]) =>
  months.map(({ month: time, num }) => ({ time, num }))
export const counts = (months: MonthFigure[]) =>
  months.map(({ month: momth, num: count }) => ({ momth, count }))
