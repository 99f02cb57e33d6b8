// The archives of one kind in a unit, counted from the records: every reply with figures is made of these.
import { enterpriseCategories, houseTypes, natures, shopKinds, usages } from '../town/index'
import type { World } from '../world'
import { categoryOf, liesIn, type Archive, type Kind } from '../world/archives'
import { stamp } from '../world/clock'
import { followedHazards } from '../world/followed'
import type { Inspection } from '../world/inspections'
import { objectsOf } from '../world/records'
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

type ArchiveOf<K extends Kind> = Extract<Archive, { kind: K }>

export const archivesIn = <K extends Kind>({ archives }: World, kind: K, units: Set<number>) =>
  archives.filter((one) => one.kind === kind && liesIn(one, units)) as ArchiveOf<K>[]

/** Enterprises belong to departments (1) or to streets (2). */
export type Grouping = 1 | 2

/** The units whose figures stand below those of another one. */
function unitsBelow({ units }: World, { id, lev }: Unit, kind: Kind): Unit[] {
  const departments = units.filter((one) => one.lev === 1 && one.dwlxid === 1)
  return [...(lev === 0 && kind === 'zdqy' ? departments : []), ...areasBelow(units, id)]
}

export function figures<K extends Kind>(world: World, kind: K, unit: Unit, grouping?: Grouping) {
  const objects = archivesIn(world, kind, world.within(unit.id))
  const below = unitsBelow(world, unit, kind).map((one) => {
    const inside = world.within(one.id)
    return { unit: one, objects: objects.filter((object) => liesIn(object, inside)) }
  })
  const ofOthers = new Set(below.flatMap((one) => one.objects))
  const wanted = grouping === 1 ? 1 : 100
  return {
    objects,
    below: grouping
      ? below.filter(({ unit: { lev, dwlxid } }) => lev > 1 || dwlxid === wanted)
      : below,
    /** What belongs to the unit itself. */
    own: objects.filter((one) => !ofOthers.has(one)),
    categories: categories[kind].map(({ id, name }) => {
      const num = objects.filter((one) => categoryOf(one).id === id).length
      return { id, name, num, percentage: share(num, objects.length) }
    }),
    ...monthly(world, objects),
  }
}

/** Patrols of some objects, hazards found on them and rectified, in each month of this year. */
function monthly(world: World, objects: Archive[]) {
  const ids = new Set(objects.map(({ id }) => id))
  const isAbout = (one: Inspection) => objectsOf(one).some((id) => ids.has(id))
  const hazards = followedHazards(world).filter(({ inspection }) => isAbout(inspection))
  return {
    patrols: byMonth(world.inspections.filter(isAbout).map(({ finished }) => finished)),
    found: byMonth(hazards.map(({ finding }) => finding.found)),
    rectified: byMonth(hazards.map(({ finding }) => finding.rectified)),
  }
}

/** January first. */
function byMonth(moments: (string | undefined)[]): number[] {
  const year = stamp().slice(0, 4)
  const months = Array<number>(12).fill(0)
  for (const moment of moments)
    if (moment?.startsWith(year)) months[Number(moment.slice(5, 7)) - 1]!++
  return months
}
