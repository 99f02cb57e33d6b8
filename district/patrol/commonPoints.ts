// Objects that somebody patrols so often that they keep them at hand, and points of hazards.
import { isKindIn, kindAs, kindFrom } from '../../src/common/words/kinds'
import type { PatrolPoint } from '../../src/patrol/open/points'
import type { CommonPoint } from '../../src/patrol/starting/commonPoints'
import { ok, ok0, paged, type Call, type Operations } from '../http/operations'
import { categoryOf, summary, type Archive } from '../world/archives'
import { family } from '../world/family'
import { drop } from '../world/lists'
import { archiveIn } from '../world/patrol'
import { points } from '../world/points'
import { workArea } from '../world/rights'
import { isCalled, shared } from './nearby'

/** When the user patrolled an object last. */
function lastPatrol({ world, user }: Call, object: number) {
  const mine = world.inspections.filter((one) => one.user === user.id && one.object === object)
  return mine
    .flatMap(({ finished }) => finished ?? [])
    .sort()
    .at(-1)
}

function pointRow(archive: Archive): CommonPoint {
  const { id: typeId, name } = categoryOf(archive)
  return {
    ...shared(archive),
    fileCategoryId: kindAs(archive.kind, 'commonPoint'),
    typeId,
    typeName: archive.kind === 'zdqy' ? '' : name,
  }
}

/** Objects that somebody keeps at hand. */
export const commonPoints = family((): { user: number; archive: number }[] => [])

export default {
  'partroInspection/selectIsCommon'(call) {
    const { id } = archiveIn(call, 'commonPoint')
    const { user, world } = call
    return ok<number>(
      Number(commonPoints(world).some((one) => one.user === user.id && one.archive === id)),
    )
  },

  /** `isfix` 0 keeps the object at hand, 1 lets it go. Success is code 0 with 200 in `rows`. */
  'partroInspection/setCommonPoint'(call) {
    const { id: archive } = archiveIn(call, 'commonPoint')
    const { user, world, text } = call
    drop(commonPoints(world), (one) => one.user === user.id && one.archive === archive)
    if (text('isfix') === '0') commonPoints(world).push({ user: user.id, archive })
    return ok0<number>(200)
  },

  /** The objects that the user keeps at hand. */
  'partroInspection/commonPointList'(call) {
    const { world, user, number } = call
    const kept = commonPoints(world).filter((one) => one.user === user.id)
    const mine = kept.flatMap(
      ({ archive }) => world.archives.find(({ id }) => id === archive) ?? [],
    )
    const [rows, total] = paged(mine, number('page'), number('pageSize'))
    return ok<CommonPoint[]>(
      rows.map((one) => ({ ...pointRow(one), addtime: lastPatrol(call, one.id) })),
      total,
    )
  },

  /** Every object of the user's area, each with whether it is kept at hand. */
  'partroInspection/defaultList'({ world, user, text, number }) {
    const area = world.within(workArea(world, user).id)
    const kept = new Set(
      commonPoints(world)
        .filter((one) => one.user === user.id)
        .map(({ archive }) => archive),
    )
    const offered = world.archives.filter(
      (one) =>
        isKindIn(one.kind, 'commonPoint') &&
        area.has(summary(one).unit) &&
        isCalled(one, text('content').trim()),
    )
    const [rows, total] = paged(offered, number('page'), number('pageSize'))
    return ok<CommonPoint[]>(
      rows.map((one) => ({ ...pointRow(one), isEnable: kept.has(one.id) ? 1 : 0 })),
      total,
    )
  },

  /** The points of geological hazards or floods in the user's area. */
  'partroInspection/commonPointListTwo'(call) {
    const { world, user, text } = call
    const kind = kindFrom('heading', text('headingId'))
    const area = world.within(workArea(world, user).id)
    const found = points(world).filter((one) => one.kind === kind && area.has(one.unit))
    return ok<PatrolPoint[]>(
      found.map(({ id, name, address, position: map, type: typeId }): PatrolPoint => ({
        id,
        name,
        address,
        map,
        typeId,
        addtime: lastPatrol(call, id),
      })),
    )
  },
} satisfies Operations
