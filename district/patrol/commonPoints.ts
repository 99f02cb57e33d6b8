// Objects that somebody patrols so often that they keep them at hand.
import { ok, ok0, type Controller } from '../http/controller'
import { drop } from '../world/lists'
import { archiveIn } from '../world/patrol'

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
} satisfies Controller
