// Watching the district's cameras. The backend lets one user at a time watch each of them, and tells over a
// socket when a viewing has to end.
import { ask, type Fields } from '@/common/asking/ask'
import { liveSocket, type LiveSocket } from '@/common/asking/liveSocket'
import { watchAddress } from '@/common/asking/useCheckSpzt'
import { tooLate } from '@/common/moving/errand'
import { back, useEntry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { useLivePlayer } from './livePlayer'
import type { Camera } from './replies'
import { tellMessages } from './viewing'

/**
 * For a screen with cameras. `gate`: the socket is open as long as the screen, and not only for the camera that
 * is watched.
 */
export function useCameraLock({ gate = false } = {}) {
  const player = useLivePlayer()
  /** The camera that was watched last. */
  let camera: Camera | undefined
  let socket: LiveSocket | undefined

  const lock = (status: 0 | 1, { id, group }: Partial<Camera> = {}): Fields => ({
    userId: user.id,
    id,
    grouping: group,
    status,
  })

  /** Must go out whatever becomes of the page: nobody else could watch the camera. */
  const giveBack = (taken = camera) =>
    ask('/RealTimeVideo/serviceVideo', {
      query: lock(1, taken),
      ok: 'any',
      wait: false,
      empty: 'silent',
      broken: 'silent',
      always: true,
      keepalive: true,
    })

  function listen(taken?: Camera) {
    socket?.end()
    socket = liveSocket({
      address: () => watchAddress(taken?.id),
      message: (text) => text !== '0' && void endViewing(),
      pause: (failures) => Math.min(30_000, 500 * 2 ** failures),
    })
  }

  /** The backend wants the camera back. The player says so, and whatever else there is to say comes behind it. */
  async function endViewing() {
    void giveBack()
    await player.tellEnd()
    // The user has left the screen, and the player with it.
    if (!socket) return
    const told = await tellMessages()
    if (told !== 'confirmed' && told !== 'closed') return
    void giveBack()
    back()
  }

  async function watch(wanted: Camera) {
    const reply = await ask<string | { url?: string } | null>('/RealTimeVideo/serviceVideo', {
      query: lock(0, wanted),
      ok: [0, 505],
      empty: '查询失败',
      always: true,
      broken({ message }) {
        void notice(message)
        // The camera may be ours without our knowing.
        void giveBack(wanted)
      },
    })
    if (!reply) return
    const { code, rows } = reply
    const text = typeof rows === 'string' ? rows : rows?.url
    if (code === 505 || !text) return void (text && notice(text))
    if (tooLate()) return void giveBack(wanted)
    camera = wanted
    if (!gate) listen(wanted)
    await player.play(text)
    void giveBack()
  }

  function closePage() {
    if (!player.isOpen()) return
    player.close()
    if (!gate)
      void ask('/RealTimeVideo/serviceCloseToClient', {
        query: { userId: user.id },
        ok: 'any',
        wait: false,
        empty: 'silent',
        broken: 'silent',
        always: true,
        keepalive: true,
      })
  }

  useEntry({
    enter() {
      if (gate) listen()
      addEventListener('pagehide', closePage)
    },
    leave() {
      socket?.end()
      socket = undefined
      removeEventListener('pagehide', closePage)
    },
  })

  return { watch }
}
