// The search of the data map: objects of four kinds, each with the hazards that are open there.
import type { AtlasObject, AtlasObjects } from '../../src/data_map/replies'
import { kindAs } from '../../src/common/words/kinds'
import { ok, ok0, type Operations } from '../http/operations'
import type { World } from '../world'
import { categoryOf, keeperOf, liesIn, summary, type Archive } from '../world/archives'
import { dispositionOf, followedHazards } from '../world/followed'
import { objectsOf } from '../world/records'
import { unitsNamed } from '../world/rights'

/**
 * Archives of other kinds are passed over by both operations. The order here is also the order of
 * the groups in the search reply.
 */
const kinds = ['jxmd', 'jzw', 'zdqy', 'zgf'] as const

/** How the hazards that are open at each object are dealt with, by its id. */
function openHazards(world: World) {
  // An entry may be undefined where no disposition is known; it still counts as an open hazard,
  // because `row` goes by the length of the list.
  const open = new Map<number, (number | undefined)[]>()
  // A hazard is entered at each object of its inspection, so one found at two objects raises the
  // count of both.
  for (const one of followedHazards(world).filter(({ hazard }) => !hazard.rectified))
    for (const id of objectsOf(one.inspection))
      open.set(id, [...(open.get(id) ?? []), dispositionOf(one)])
  return open
}

/** A converted flat goes by the name of its compound. */
const nameOf = (archive: Archive) =>
  archive.kind === 'zgf' ? archive.record.xq : summary(archive).name

/**
 * A part of any of these texts is enough, and an empty search matches everything. The compound of
 * a converted flat is searched besides its own name.
 */
const holds = (archive: Archive, text: string) => {
  const { name, address } = summary(archive)
  return [nameOf(archive), name, address, keeperOf(archive), categoryOf(archive).name].some((one) =>
    one.includes(text),
  )
}

function row(archive: Archive, hazards: unknown[] = []): AtlasObject {
  // `type` is the id of the category for `jxmd`, empty for `zdqy` and the category's name
  // otherwise. `??` is needed here: the empty text has to stay, and `||` would replace it by the
  // name.
  const { address, position: map } = summary(archive)
  const { id, name } = categoryOf(archive)
  return {
    id: archive.id,
    fileCategory: kindAs(archive.kind, 'label') ?? '',
    mc: nameOf(archive),
    address,
    type: { jxmd: id, zdqy: '' }[archive.kind as string] ?? name,
    ...(archive.kind === 'jzw' && { floorNum: archive.record.floornum }),
    map,
    isdanger: hazards.length,
  }
}

/** What `dangerId` stands for. */
const dispositions: Record<number, number> = { 4: 100, 2: 102 }

export default {
  'dataAtlas/selectDataAtlas'(call) {
    const { world, text } = call
    const units = unitsNamed(call, 'communityId', 'streetId')
    const open = openHazards(world)
    const found = world.archives.filter(
      (one) => liesIn(one, units) && holds(one, text('queryName').trim()),
    )
    // Each kind gets its key even when nothing was found, with an empty list behind it.
    const rows = kinds.map((kind) => [
      kindAs(kind, 'query'),
      found.filter((one) => one.kind === kind).map((one) => row(one, open.get(one.id))),
    ])
    return ok0<AtlasObjects>(Object.fromEntries(rows) as AtlasObjects)
  },

  'dataAtlas/accurateQuery'(call) {
    const { world, text, number } = call
    const units = unitsNamed(call, 'communityId', 'streetId')
    const open = openHazards(world)
    const [type, subkind] = [text('type'), number('typeId')]
    // A missing or unlisted `dangerId` gives undefined, which switches that filter off; 4 looks
    // for hazards with disposition 100.
    const [dangerous, disposition] = [number('dangerType'), dispositions[number('dangerId') ?? 0]]
    // All conditions have to hold. `dangerType` has three cases: 1 asks for objects with open
    // hazards, 0 for those without, and leaving it out takes both, which is why 0 is compared
    // explicitly. Likewise `subkind` is tested against undefined, so that an id of 0 would still
    // filter.
    const found = world.archives.filter((one) => {
      const hazards = open.get(one.id) ?? []
      return (
        kinds.some((kind) => kind === one.kind && (!type || kindAs(kind, 'query') === type)) &&
        (subkind === undefined || categoryOf(one).id === subkind) &&
        liesIn(one, units) &&
        holds(one, text('content').trim()) &&
        (dangerous !== 1 || hazards.length > 0) &&
        (dangerous !== 0 || !hazards.length) &&
        (!disposition || hazards.includes(disposition))
      )
    })
    return ok<AtlasObject[]>(found.map((one) => row(one, open.get(one.id))))
  },
} satisfies Operations
