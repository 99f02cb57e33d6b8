// The management structure: streets, their communities, and the estates and enterprises in these.
import type {
  ConvertedResidence,
  ListedUnit,
  NamedUnit,
  Structure,
  UnitDetail,
} from '../../src/supervision/structure'
import { ok0, paged, refuse, type Operations } from '../http/operations'
import { landmarks } from '../town/index'
import type { World } from '../world'
import { countArchives, summary } from '../world/archives'

/**
 * Answers questions about one place in the tree of units: what lies below it, who heads it, which
 * residences it has. Estates are turned into nodes of level 3, so that one search by id or parent
 * covers them along with the real units. That list is built anew on each call of nodes, and below
 * and nodeOf both read from it. Operations that get a `dwId` resolve it with nodeOf first and hand
 * the node to the helpers for staff, archives and address.
 */
interface Node extends NamedUnit {
  id: number
  mc: string
  parent: number
  lev: number
}

/** The units of the district; each estate is one, too, though nobody has an account there. */
function nodes({ units, estates }: World): Node[] {
  // An estate whose id is already among the units is skipped, so it isn't listed twice and the
  // unit's own entry is the one that counts.
  const known = new Set(units.map(({ id }) => id))
  return [
    ...units,
    ...estates
      .filter(({ id }) => !known.has(id))
      .map(({ id, name, community }) => ({ id, jc: name, mc: name, parent: community, lev: 3 })),
  ]
}

/**
 * A unit can be its own parent; without the second test it would appear below itself.
 */
const below = (world: World, id: number) =>
  nodes(world).filter((one) => one.parent === id && one.id !== id)

/**
 * The refusal is thrown, not returned, so callers can go on with a node without checking it. An
 * undefined id matches nothing and ends in the same refusal.
 */
function nodeOf(world: World, id: number | undefined): Node {
  const found = nodes(world).find((one) => one.id === id)
  if (!found) throw refuse('单位不存在')
  return found
}

/** The archives in its area, with those of its buildings for an estate. */
function archivesOf({ archives, within }: World, { id, lev }: Node) {
  // Level 3 compares the estate noted in the archive. At the other levels the unit from the
  // archive's summary must lie within the node.
  const inside = within(id)
  return archives.filter((one) => (lev === 3 ? one.estate === id : inside.has(summary(one).unit)))
}

/**
 * A landmark is matched by name against `jc`. Failing that, the address of the first archive is
 * used, and with no archives the result is undefined.
 */
const addressOf = (world: World, node: Node) =>
  landmarks().find(({ name }) => name === node.jc)?.address ??
  archivesOf(world, node).map((one) => summary(one).address)[0]

/**
 * The empty array drops archives of other kinds, and the test on `kind` lets the compiler know
 * which type `record` has.
 */
const residencesOf = (world: World, node: Node) =>
  archivesOf(world, node).flatMap((one) => (one.kind === 'zgf' ? one.record : []))

/** Who works there; an estate without staff is looked after by one of its community. */
function staffOf({ people }: World, { id, parent }: Node) {
  // The remainder picks the same person each time as long as the list stays the same: id 17 with 5
  // people nearby gives index 2. Nobody nearby must be ruled out first, as a remainder by zero is
  // NaN and would yield a list holding undefined. The choice depends on having no staff, not on
  // the level.
  const own = people.filter(({ unit }) => unit === id)
  const near = people.filter(({ unit }) => unit === parent)
  return own.length || !near.length ? own : [near[id % near.length]!]
}

function headOf(world: World, node: Node) {
  // Without a leader the first of the staff stands in; with no staff at all both fields are
  // undefined.
  const staff = staffOf(world, node)
  const head = staff.find(({ leads }) => leads) ?? staff[0]
  return { lxrxm: head?.name, lxrdh: head?.phone }
}

function description(world: World, { id, mc }: Node) {
  // Estates are counted through their community, which has to lie within the unit, so a unit's
  // figure takes in the communities below it.
  const counts = countArchives(world.archives, world.within(id))
  const estates = world.estates.filter(({ community }) => world.within(id).has(community)).length
  return `<p><strong>${mc}</strong>负责辖区内的安全生产监督管理、消防安全检查和应急值守工作。</p>
<p>辖区现有：</p>
<ul>
<li>居民小区 ${estates} 个</li>
<li>九小门店 ${counts.jxmd} 家</li>
<li>企业 ${counts.zdqy} 家</li>
</ul>`
}

export default {
  'managementStructure/unitStructure'({ world, user }) {
    const { id, jc, lev } = world.unitOf(user)
    const subordinateUnitList = below(world, id).map((one) => ({ id: one.id, jc: one.jc }))
    return ok0<Structure>({ unit: { id, jc }, subordinateUnitList, lev })
  },

  /** With the unit itself as the first row. */
  'managementStructure/subordinateUnitList'({ world, number }) {
    const above = nodeOf(world, number('dwId'))
    // Only the first row gets `thisLev` 0. It is recognised by being the very object `above`,
    // which below never returns again.
    const rows = [above, ...below(world, above.id)].map((node): ListedUnit => ({
      id: node.id,
      mc: node.mc,
      ...headOf(world, node),
      thisLev: node === above ? 0 : 1,
      zgfNumber: residencesOf(world, node).length,
    }))
    // The reply has no place for the total, so just the page is taken from the pair.
    return ok0<ListedUnit[]>(paged(rows, number('pageNum'), number('pageSize'))[0])
  },

  /** Leads on to the communities of the street, and to what lies in the same community. */
  'managementStructure/unitDetail'({ world, number }) {
    const node = nodeOf(world, number('dwId'))
    // An estate steps up to its community, other nodes stand for themselves. For estate 30 in
    // community 12 of street 4, the first list holds what is below 4, including 12, and the second
    // what is below 12, including 30 itself.
    const community = node.lev === 3 ? nodeOf(world, node.parent) : node
    const others = [...below(world, community.parent), ...below(world, community.id)]
    return ok0<UnitDetail>({
      dw: {
        mc: node.mc,
        dizhi: addressOf(world, node),
        ...headOf(world, node),
        dwjj: node.lev < 3 ? description(world, node) : '',
        thisLev: node.lev < 3 ? 0 : 1,
        zgfNumber: residencesOf(world, node).length,
        userList: staffOf(world, node).map(({ name, post, phone }) => ({
          username: name,
          zhiwu: post,
          phone,
        })),
      },
      dwList: others.map(({ id, mc, lev }) => ({ id, mc, lev })),
    })
  },

  'managementStructure/zgfList'({ world, number }) {
    const rows = residencesOf(world, nodeOf(world, number('dwId')))
    return ok0<ConvertedResidence[]>(paged(rows, number('pageNum'), number('pageSize'))[0])
  },
} satisfies Operations
