// The hazards that units follow until they are rectified: whose they are, and in which column they count.
import { kindAs } from '../../src/common/words/kinds'
import { refuse } from '../http/operations'
import type { World } from '../world'
import { categoryOf, type Archive } from './archives'
import { categoryNamed, isAlert } from './catalogue'
import type { Hazard, Inspection } from './inspections'
import type { Person } from './people'
import { headingOf } from './records'
import { oversees } from './rights'
import type { Unit } from './units'

export interface Followed {
  hazard: Hazard
  inspection: Inspection
}

/** Those of finished inspections, the newest first. Gas stations follow what they find themselves. */
export function followedHazards({ hazards, inspections }: World): Followed[] {
  const finished = new Map(
    inspections
      .filter((one) => one.finished && one.sort !== 'station')
      .map((inspection) => [inspection.id, inspection]),
  )
  return hazards
    .flatMap((hazard) => {
      const inspection = finished.get(hazard.inspection)
      return inspection ? [{ hazard, inspection }] : []
    })
    .sort((a, b) => b.hazard.found.localeCompare(a.hazard.found) || b.hazard.id - a.hazard.id)
}

/**
 * An ordinary patrol asks for no disposition. Control measures end with the rectification: from then on
 * the hazard counts among those that took their time, or the chart would tell more of them than the table.
 */
export function dispositionOf({ hazard, inspection }: Followed) {
  if (inspection.sort === 'free') return
  const { disposition, rectified } = hazard
  return disposition === 102 && rectified ? 100 : disposition
}

/** The columns of the tables by unit, by their numbers. Each hazard is in the first and in one more. */
export const columns: Record<number, (one: Followed) => boolean> = {
  1: () => true,
  2: ({ hazard }) => !!hazard.rectified,
  3: (one) => !one.hazard.rectified && dispositionOf(one) === 102,
  4: (one) => !one.hazard.rectified && dispositionOf(one) !== 102,
}

// --- Whose they are ---

export const isSection = ({ lev, dwlxid }: Unit) => lev === 2 && dwlxid !== 2

/** Streets with all below them, or the departments and the district itself. */
export function side({ units, within }: World, departments: boolean): Set<number> {
  const streets = units.filter(({ lev, dwlxid }) => lev === 1 && dwlxid === 100)
  const inStreets = new Set(streets.flatMap(({ id }) => [...within(id)]))
  if (!departments) return inStreets
  return new Set(units.map(({ id }) => id).filter((id) => !inStreets.has(id)))
}

/** What a unit has to see to itself, without the units below it. */
const alone = (id: number) => new Set([id])

/**
 * The units that are meant: `unit` or the viewer's own. `level` 2 leaves out what lies below it, as does
 * a column of a table, whose rows are one unit each, unless `level` is 1. The whole district is looked
 * at from its streets, or with `level` 1 from its departments.
 */
export function unitsMeant(
  world: World,
  viewer: Person,
  { unit: wanted, level, column }: { unit?: number; level?: number; column?: number },
): Set<number> {
  const unit = wanted ? world.unit(wanted) : world.unitOf(viewer)
  if (!unit || !oversees(world, viewer, unit.id)) throw refuse('没有权限查看该单位的隐患')
  if (unit.lev === 0) return wanted ? alone(unit.id) : side(world, level === 1)
  const itself = level === 2 || (level !== 1 && column !== undefined)
  return itself ? alone(unit.id) : world.within(unit.id)
}

// --- Categories ---

interface Category {
  id: number
  name: string
}

/** The kind of the inspected object, or what an ordinary patrol or a camera was about. */
export function kindOf({ inspection }: Pick<Followed, 'inspection'>): Category {
  const { kind, free } = inspection
  if (!free) return { id: kindAs(kind, 'save') ?? 0, name: kindAs(kind, 'label') ?? '其他' }
  const above = categoryNamed(free.category)?.above.id ?? 0
  return { id: isAlert(free.category) ? free.category : 50 + above, name: headingOf(inspection) }
}

/** Within it: what a shop sells, what a flat is used for. */
export function subkindOf(archives: Map<number, Archive>, one: Followed): Category {
  const { free, object } = one.inspection
  if (free) return { id: free.category, name: categoryNamed(free.category)?.kind.name ?? '' }
  const archive = archives.get(object ?? 0)
  const kind = kindOf(one)
  if (!archive) return kind
  const { id, name } = categoryOf(archive)
  return { id: kind.id * 1000 + id, name }
}

export const archivesById = ({ archives }: World) => new Map(archives.map((one) => [one.id, one]))
