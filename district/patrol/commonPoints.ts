// Objects that somebody patrols so often that they keep them at hand.
import { kindFrom } from '../../src/common/kinds'
import { ok, ok0, refuse, type Call, type Controller } from '../http/controller'
import { drop } from '../world/lists'

function archiveIn({ world, number, text }: Call) {
  const kind = kindFrom('commonPoint', text('type'))
  const archive = world.archives.find((one) => one.id === number('id') && one.kind === kind)
  if (!archive) throw refuse('巡查对象不存在或已删除')
  return archive
}

export default {
  selectIsCommon(call) {
    const { id } = archiveIn(call)
    const { user, world } = call
    return ok(Number(world.commonPoints.some((one) => one.user === user.id && one.archive === id)))
  },

  /** `isfix` 0 keeps the object at hand, 1 lets it go. Success is code 0 with 200 in `rows`. */
  setCommonPoint(call) {
    const { id: archive } = archiveIn(call)
    const { user, world, text } = call
    drop(world.commonPoints, (one) => one.user === user.id && one.archive === archive)
    if (text('isfix') === '0') world.commonPoints.push({ user: user.id, archive })
    return ok0(200)
  },
} satisfies Controller
