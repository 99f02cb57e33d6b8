// The objects on the two maps from which patrols start: their kinds, and what requests say of them.
import { factsOf, nearby } from '@/archives/kinds'
import { worksWith } from '@/archives/rights'
import { choicesOf, type CodeList } from '@/common/words/codes'
import { isKindIn, kindAs, kindFrom, kindsIn, type Kind, type KindIn } from '@/common/words/kinds'
import { distance, parseJwd, type Point } from '@/platform/map'
import type { MapSearch, PatrolObject } from '../keys'

/** Subkinds by kind, in the order of the kind bar. */
export type Subkinds = MapSearch['types']
type MapKind = KindIn<'permission'> & KindIn<'save'>

/** An object that a map or a search knows. */
export interface MapObject extends PatrolObject {
  b_type?: Kind
  fileCategory?: string
  type?: string | number
}

/** What tells an object from all others: each kind counts its own. */
export const idOf = ({ b_type, id }: MapObject) => `${b_type} ${id}`

/** Metres around the user within which objects stand on the map. */
const reach = 200

export const kindLabel = (kind: Kind | undefined) =>
  kindAs(kind, 'noSubkindOnSpot') ?? kindAs(kind, 'label') ?? ''

const fixed: Partial<Record<Kind, CodeList>> = { jxmd: 'lb', jzw: 'cqxz' }

/** The kinds that the user works with. The subkinds of some come from the backend. */
export function ownKinds(): Subkinds {
  const kinds = kindsIn('permission').filter(
    (kind): kind is MapKind => isKindIn(kind, 'save') && worksWith(kind),
  )
  return Object.fromEntries(
    kinds.map((kind) => {
      const list = fixed[kind]
      return [kind, list ? choicesOf(list).map(({ id, name: mc }) => ({ id, mc, img: id })) : []]
    }),
  )
}

/** The subkind of an object, by its number or its name. */
export const subkindOf = (
  types: Subkinds,
  kind: Kind | undefined,
  value: unknown,
  by: 'id' | 'mc' = 'id',
) => (kind && types[kind])?.find((one) => one[by] === value)

/** An object as the request for the surroundings returns it. */
export const nearbyObject = (kind: keyof typeof nearby, row: object): MapObject => ({
  ...row,
  ...factsOf(kind, row),
  b_type: kind,
})

/** A row of the search over all kinds. */
export interface FoundObject {
  id: number | string
  mc: string
  address?: string
  /** Its position. */
  map?: string
  fileCategory: string
  /** Number of the subkind of a small shop, its name on all others. */
  type?: string | number
}

export interface FoundObjects {
  data?: FoundObject[]
  total?: number
}

/** The number of its subkind. Hits but for small shops name theirs, also before the list of them has come. */
const subkindIn = (types: Subkinds, { b_type, s_type, type }: MapObject) =>
  s_type ?? (b_type === 'jxmd' ? type : subkindOf(types, b_type, type, 'mc')?.id)

export function foundObject(types: Subkinds, row: FoundObject): MapObject {
  const hit = { ...row, b_type: kindFrom('label', row.fileCategory), jwd: row.map ?? '' }
  return { ...hit, s_type: subkindIn(types, hit) }
}

/** What an `ObjectRow` says of an object, to somebody who stands at `here`. */
export function rowOf(types: Subkinds, object: MapObject, here: Point | undefined) {
  const { b_type, s_type, mc: name, address, jwd } = object
  const at = parseJwd(jwd)
  return {
    name,
    facts: [subkindOf(types, b_type, s_type)?.mc ?? kindLabel(b_type), address],
    distance: here && at && distance(here, at),
  }
}

/** The objects that stand on the map around a position, with where they stand. */
export function around<Object extends PatrolObject>(here: Point | undefined, objects: Object[]) {
  if (!here) return []
  return objects.flatMap((object) => {
    const at = parseJwd(object.jwd)
    return at && distance(here, at) <= reach ? { object, ...at } : []
  })
}

/** The object with the name of its subkind, as a patrol and the archive forms want it. */
export function withSubkind(types: Subkinds, object: MapObject): MapObject {
  const { b_type, s_type_mc } = object
  const s_type = subkindIn(types, object)
  const name = kindAs(b_type, 'noSubkind') ?? subkindOf(types, b_type, s_type)?.mc ?? s_type_mc
  return { ...object, s_type, s_type_mc: name }
}

/** Whether somebody can start the patrol of an object that is described on the spot. */
export const isDescribed = ({ b_type, s_type, mc, address }: PatrolObject) =>
  !!b_type &&
  (!!kindAs(b_type, 'noSubkindOnSpot') || (s_type !== undefined && s_type !== '')) &&
  !!(mc?.trim() || address?.trim())
