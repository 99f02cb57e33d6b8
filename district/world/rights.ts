// What a person may see and do: it all follows from the person and the unit. A right that only one
// subsystem asks for stands with its records.
import { editions, type EditionNumber } from '../../src/common/edition'
import { refuse, type Call } from '../http/operations'
import type { World } from '../world'
import type { Inspection } from './inspections'
import type { Person } from './people'
import { district, rankedStreet, specialStreet, type Unit } from './units'

export const mayEdit = (person: Person) => person.canEdit

/** Belongs to the unit or to one above it. */
export const oversees = (world: World, person: Person, unit: number) =>
  world.within(person.unit).has(unit)

/** A record is changed and deleted by whoever made it, and by whoever leads its unit or one above it. */
export const mayChange = (
  world: World,
  person: Person,
  { user, unit }: Pick<Inspection, 'user' | 'unit'>,
) => mayEdit(person) && (user === person.id || (person.leads && oversees(world, person, unit)))

/** Where a unit works: a section in the whole street or department above it. */
export const areaOf = (world: World, unit: Unit): Unit =>
  unit.lev === 2 && unit.dwlxid !== 2 ? world.unit(unit.parent)! : unit

export const workArea = (world: World, person: Person) => areaOf(world, world.unitOf(person))

/** The ids in a parameter, where -1 and 0 stand for none. What is no id is never read as "none". */
function idsIn({ text }: Call, parameter: string): number[] {
  const ids = text(parameter).split(',').filter(Boolean).map(Number)
  if (ids.some(Number.isNaN)) throw refuse('单位不存在')
  return ids.filter((id) => id > 0)
}

/** The unit that a request names, if it names one. An unknown one is no reason to answer with another. */
export function unitIn(call: Call, parameter = 'dwId'): Unit | undefined {
  const [id] = idsIn(call, parameter)
  const unit = call.world.unit(id)
  if (id && !unit) throw refuse('单位不存在')
  return unit
}

/** An id of a unit or estate, for requests that have no meaning without one. */
export function placeIn(call: Call, parameter = 'dwId'): number {
  const [id] = idsIn(call, parameter)
  if (!id) throw refuse('请选择单位')
  return id
}

/**
 * The units that a request names, joined by commas, with all below them; else those of the user. The
 * first of the parameters that names any counts.
 */
export function unitsNamed(call: Call, ...parameters: string[]): Set<number> {
  const { world, anyone } = call
  const named = parameters.map((name) => idsIn(call, name))
  const own = anyone ? workArea(world, anyone).id : district
  const units = named.find(({ length }) => length) ?? [own]
  return new Set(units.flatMap((unit) => [...world.within(unit)]))
}

export const isGasStation = (unit: Unit) => unit.dwlxid === 5

/** The number that decides which hazard dashboard somebody gets. */
export function roleOf(person: Person, unit: Unit): number {
  if (unit.lev === 0) return 0
  if (unit.lev === 1) return unit.dwlxid === 1 ? 3 : 1
  if (unit.lev === 3) return 7
  if (unit.dwlxid === 2) return person.leads ? 6 : 2
  return unit.dwlxid === 1 ? 4 : 5
}

/** Its enterprises lie there, but don't belong to its staff. */
export const inSpecialStreet = (world: World, person: Person) =>
  world.within(specialStreet).has(person.unit) && !isGasStation(world.unitOf(person))

export const inRankedStreet = (world: World, person: Person) =>
  world.within(rankedStreet).has(person.unit)

/** The app type of an edition, which some people's district overrides. */
export const appTypeOf = (edition: EditionNumber | 0, person?: Person) =>
  person?.appType ?? `SECURITY_${editions[edition || 1].account.toUpperCase()}`

/** The archive kinds that a unit works with, by the flags of the archive hub. */
export function archiveRights(unit: Unit) {
  const department = unit.dwlxid === 1
  const all = !department && !isGasStation(unit)
  return {
    haveConstruction: all,
    haveNineStore: all,
    haveHousingReform: all,
    haveEnterprise: all || department,
    haveGeologicalDisaster: all,
    haveFloodPrevention: all,
    haveVillage: all,
    haveSingleBuilding: all,
    haveNzf: all,
    haveDilapidatedHouse: all,
  }
}
