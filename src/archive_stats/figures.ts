// What one unit has of a kind, in figures: one record, whichever reply they came in.
import { listIn } from '@/common/asking/listIn'
import type { Dated } from '@/common/showing/monthly'
import { categoryColor } from '@/common/showing/colors'
import type { Id } from '@/common/store'
import { label, type CodeList } from '@/common/words/codes'
import type { Kind as AnyKind } from '@/common/words/kinds'
import type { ArchiveRows, ArchiveStatistics } from './replies'

export interface Category {
  name: string
  percent: number
  count: number
  /** Number of the category; some lists know it by another code. */
  id?: Id
  code?: Id
  color?: string
  /** Of buildings: 1 the ordinary ones, 2 the high ones. */
  height?: 1 | 2
}

export interface Unit {
  id: Id
  name: string
  count: number
  /** It has no units below it: its objects are listed. */
  last?: boolean
  /** 1 a street or department, 2 a community or section. */
  level?: number
}

export interface UnitFigures<Row = unknown> {
  total: number
  /** Ordinary and high-rise buildings. */
  heights?: Category[]
  categories: Category[]
  /** The units below. */
  units: Unit[]
  /** What belongs to the unit itself. */
  objects: Row[]
  /** The unit is a single community, whose objects come in pages. */
  community?: Id
  /** Ids of the units whose objects the map shows, joined by commas; empty: the unit itself. */
  mapUnits?: string
  /** How high that unit stands, where the map asks by it: 0 a district, 1 a street, 2 a community. */
  mapLevel?: number
  patrols?: Dated[] | null
  found?: Dated[] | null
  rectified?: Dated[] | null
}

const objectsIn = {
  jzw: 'jzwList',
  jxmd: 'jxmdList',
  zgf: 'zgfList',
  zdqy: 'qyList',
  wf: 'dilapidatedHouseList',
} as const

/** The enterprises and single buildings of this unit count, and nobody opens it. */
export const hiddenUnit = 'Brisel社区'
export const isHidden = (kind: AnyKind, { name }: Unit) => kind === 'zdqy' && name === hiddenUnit

export const heightsOf = (low?: number | null, high?: number | null): Category[] => [
  { name: '一般', count: low ?? 0, percent: 0, height: 1 },
  { name: '高层', count: high ?? 0, percent: 0, height: 2 },
]

/** Kinds whose categories the client knows, with the list of their words where it has one. */
const known: { [K in AnyKind]?: CodeList | 'named' } = { jzw: 'cqxz', jxmd: 'lb', wf: 'named' }

/** Those of the kinds above are numbered from 1 on. */
const codeOf = ({ id: code }: Category) => Number(code)

/** Categories by their codes, so that each keeps its name, place and colour whichever others a reply has. */
export function categoriesOf(kind: AnyKind, found: Category[]): Category[] {
  const list = known[kind]
  const categories = found.map((one, place) => ({
    ...one,
    color: categoryColor(kind, { id: one.id, place }),
  }))
  // The uses of residences and the trades of enterprises are the district's to name and to order.
  if (!list) return categories
  return categories
    .filter(({ color }) => color)
    .sort((one, other) => codeOf(one) - codeOf(other))
    .map((one) => (list === 'named' ? one : { ...one, name: label(list, codeOf(one)) }))
}

/**
 * Enterprises always have a map, that of the unit itself where none of these is named. That of dangerous
 * houses takes one unit alone.
 */
export function mapUnits(kind: AnyKind, units: (Id | undefined)[]) {
  if (kind === 'wf') return ''
  const named = units.filter((id) => id !== undefined).join()
  return named || (kind === 'zdqy' || kind === 'xq' ? '' : undefined)
}

export const readStatistics = <Kind extends keyof typeof objectsIn>(
  kind: Kind,
  reply: ArchiveStatistics,
) => {
  const objects = listIn(reply[objectsIn[kind]] as ArchiveRows[Kind][] | undefined)
  return readFigures(kind, reply, objects)
}

export function readFigures<Row>(
  kind: AnyKind,
  reply: ArchiveStatistics,
  objects: Row[],
): UnitFigures<Row> {
  const units = listIn(reply.dwStatistics)
  const below = units.map(({ dwId }) => dwId)
  const own = objects.length ? [reply.dwId] : []
  return {
    total: reply.total,
    ...(kind === 'jzw' && { heights: heightsOf(reply.lowRiseBuilding, reply.highRiseBuilding) }),
    categories: categoriesOf(
      kind,
      listIn(reply.categoryStatistics).map((one) => ({
        id: one.typeId,
        name: one.typeName,
        percent: Number(one.percentage) || 0,
        count: one.num,
        code: one.cxbh,
      })),
    ),
    units: units.map(({ dwId, dwName, num, toArchivesList }) => ({
      id: dwId,
      name: dwName,
      count: num,
      last: toArchivesList,
    })),
    objects,
    // The map of enterprises shows those of the unit and of all below it; the others one or the other.
    mapUnits: mapUnits(kind, kind === 'zdqy' || !own.length ? [...own, ...below] : own),
    patrols: reply.patrolStatistics,
    found: reply.dangerStatistics,
    rectified: reply.rectificationStatistics,
  }
}
