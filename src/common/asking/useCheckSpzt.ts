// The gate before live video: the backend lets only so many people watch at a time.
import { watch } from 'vue'
import { does } from '../customs'
import { edition } from '../edition'
import { useEntry } from '../moving/navigation'
import { say } from '../showing/notices'
import { user } from '../user'
import { encode } from './ask'
import { liveSocket, type LiveSocket } from './liveSocket'
import { givenUp, waitFor } from './waitFor'

/** One for the whole client. */
let gate: LiveSocket | undefined

/** The socket that tells whether a user may watch; with a camera it belongs to the viewing of that one. */
export function watchAddress(camera?: number) {
  if (!does('ownCameras')) return undefined
  const query = encode({ mchNo: user.id, vid: camera })
  return `${edition.statusSocket}/webSocketBySpring/WebSocket?${query}`
}

/**
 * Answers whether live video may open now; the user has been told if not. Keeps asking on a bad
 * network until the user leaves the screen.
 */
async function check(): Promise<boolean> {
  gate?.end()
  if (!watchAddress()) return true
  // The next screen opens a socket of its own, so this one has to be gone before.
  const told = new Promise<string | undefined>((resolve) => {
    let heard: string | undefined
    const socket = liveSocket({
      address: () => watchAddress(),
      message(text) {
        heard ??= text
        socket.end()
      },
      pause: (failures) => (failures ? 500 : 0),
      ended: () => resolve(heard),
    })
    gate = socket
  })
  const answer = await waitFor(told)
  if (answer !== undefined && answer !== '0') void say('因带宽限制，该监控暂无法查看。')
  return answer === '0'
}

/** For the screens that lead to live video: `if (await check()) open('/spjk_list')`. */
export function useCheckSpzt() {
  const end = () => gate?.end()
  useEntry({ leave: end })
  watch(givenUp, end)
  return { check }
}
