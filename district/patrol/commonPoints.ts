// Objects that somebody patrols so often that they keep them at hand, and points of hazards.
import { kindFrom } from '../../src/common/words/kinds'
import { ok, ok0, paged, type Call, type Controller } from '../http/controller'
import { summary } from '../world/archives'
import { drop } from '../world/lists'
import { archiveIn } from '../world/patrol'
import { workArea } from '../world/rights'
import { foundRow, isCalled } from './nearby'

/** When the user patrolled an object last. */
function lastPatrol({ world, user }: Call, object: number) {
  const mine = world.inspections.filter((one) => one.user === user.id && one.object === object)
  return mine
    .flatMap(({ finished }) => finished ?? [])
    .sort()
    .at(-1)
}

export default {
  selectIsCommon(call) {
    const { id } = archiveIn(call, 'commonPoint')
    const { user, world } = call
    return ok(Number(world.commonPoints.some((one) => one.user === user.id && one.archive === id)))
  },

  /** `isfix` 0 keeps the object at hand, 1 lets it go. Success is code 0 with 200 in `rows`. */
  setCommonPoint(call) {
    const { id: archive } = archiveIn(call, 'commonPoint')
    const { user, world, text } = call
    drop(world.commonPoints, (one) => one.user === user.id && one.archive === archive)
    if (text('isfix') === '0') world.commonPoints.push({ user: user.id, archive })
    return ok0(200)
  },

  /** The objects that the user keeps at hand. */
  commonPointList(call) {
    const { world, user, number } = call
    const kept = world.commonPoints.filter((one) => one.user === user.id)
    const points = kept.flatMap(
      ({ archive }) => world.archives.find(({ id }) => id === archive) ?? [],
    )
    const [rows, total] = paged(points, number('page'), number('pageSize'))
    return ok(
      rows.map((one) => ({ ...foundRow(one), addtime: lastPatrol(call, one.id) })),
      total,
    )
  },

  /** Every object of the user's area, each with whether it is kept at hand. */
  defaultList({ world, user, text, number }) {
    const area = world.within(workArea(world, user).id)
    const kept = new Set(
      world.commonPoints.filter((one) => one.user === user.id).map(({ archive }) => archive),
    )
    const offered = world.archives.filter(
      (one) => area.has(summary(one).unit) && isCalled(one, text('content').trim()),
    )
    const [rows, total] = paged(offered, number('page'), number('pageSize'))
    return ok(
      rows.map((one) => ({ ...foundRow(one), isEnable: Number(kept.has(one.id)) })),
      total,
    )
  },

  /** The points of geological hazards or floods in the user's area. */
  commonPointListTwo(call) {
    const { world, user, text } = call
    const kind = kindFrom('heading', text('headingId'))
    const area = world.within(workArea(world, user).id)
    const points = world.points.filter((one) => one.kind === kind && area.has(one.unit))
    return ok(
      points.map(({ id, name, address, position: map, type: typeId }) => ({
        id,
        name,
        address,
        map,
        typeId,
        addtime: lastPatrol(call, id),
      })),
    )
  },
} satisfies Controller
