// Complaints and suggestions, typed or spoken.
import { ok0, refuse, type Operations } from '../http/operations'
import { stamp } from '../world/clock'
import { family } from '../world/family'
import { keepFile } from '../world/uploads'

/**
 * Takes in a complaint sent as a form and appends it to the list of the call's world, provided the
 * sender is a known person.
 */
interface Complaint {
  id: number
  user: number
  text: string
  voice: string
  time: string
}
const complaints = family((): Complaint[] => [])

export default {
  'POST form hzController/hzInsertComPlain'(call) {
    const { world, text, number, files } = call
    const user = world.people.find(({ id }) => id === number('personAppId'))
    if (!user) return refuse('用户不存在，请重新登录')
    // A refused request has already returned here, so a recording is kept only for a known sender.
    complaints(world).push({
      id: world.newId(),
      user: user.id,
      text: text('mc'),
      voice: files.length ? keepFile(call, 'audio') : '',
      time: stamp(),
    })
    return ok0()
  },
} satisfies Operations
