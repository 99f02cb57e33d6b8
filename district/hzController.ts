// Complaints and suggestions, typed or spoken.
import { ok0, refuse, type Controller } from './http/controller'
import { stamp } from './world/clock'
import { keepFile } from './world/uploads'

export default {
  hzInsertComPlain(call) {
    const { world, text, number, files } = call
    // The sender is whoever `personAppId` names, not the session's user; a missing or unknown
    // number is refused before anything is stored.
    const user = world.people.find(({ id }) => id === number('personAppId'))
    if (!user) return refuse('用户不存在，请重新登录')
    // A recording is kept only if a file came along; otherwise `voice` is empty.
    world.complaints.push({
      id: world.newId(),
      user: user.id,
      text: text('mc'),
      voice: files.length ? keepFile(call, 'audio') : '',
      time: stamp(),
    })
    return ok0()
  },
} satisfies Controller
