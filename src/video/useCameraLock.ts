// Watching the district's cameras. The backend lets one user at a time watch each of them, and tells over a
// socket when a viewing has to end.
import { ask, type Fields } from '@/common/asking/ask'
import { liveSocket, type LiveSocket } from '@/common/asking/liveSocket'
import { watchAddress } from '@/common/asking/useCheckSpzt'
import { back, onDeparture, useEntry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import { useLivePlayer } from './livePlayer'
import type { Camera } from './replies'
import { tellMessages } from './viewing'

/** The one that somebody looks at now, on whatever screen. */
let shown: Camera | undefined

/**
 * For a screen with cameras. `gate`: the socket is open as long as the screen, and not only for the camera that
 * is watched.
 */
export function useCameraLock({ gate = false } = {}) {
  const player = useLivePlayer()
  /** The camera that was watched last. */
  let camera: Camera | undefined
  let socket: LiveSocket | undefined
  let ending: Promise<void> | undefined

  const lock = (status: 0 | 1, { id, group }: Partial<Camera> = {}): Fields => ({
    userId: user.id,
    id,
    grouping: group,
    status,
  })

  /**
   * Must arrive whatever becomes of the page and of the network: nobody else could watch the camera. By then
   * the user may have taken it again.
   */
  function giveBack(taken = camera) {
    const query = lock(1, taken)
    const send = (pause: number) =>
      void ask('/RealTimeVideo/serviceVideo', {
        query,
        ok: 'any',
        wait: false,
        empty: 'silent',
        broken: () => setTimeout(() => shown?.id === taken?.id || send(2 * pause), pause),
        always: true,
        keepalive: true,
      })
    send(1000)
  }

  function listen(taken?: Camera) {
    socket?.end()
    socket = liveSocket({
      // Whoever opens it again is taken for somebody who goes on watching.
      address: () => (!taken || taken === shown ? watchAddress(taken?.id) : undefined),
      message(text) {
        if (text !== '0') ending ??= endViewing().finally(() => (ending = undefined))
      },
      pause: (failures) => Math.min(30_000, 500 * 2 ** failures),
    })
  }

  /** The backend wants the camera back. The player says so, and whatever else there is to say comes behind it. */
  async function endViewing() {
    giveBack()
    await player.tellEnd()
    // The user has left the screen, and the player with it.
    if (!socket) return
    // Nobody has asked for anything.
    const told = await tellMessages({ other: 'silent', broken: 'silent' })
    if (told !== 'confirmed' && told !== 'closed') return
    giveBack()
    back()
  }

  async function watch(wanted: Camera) {
    let left = false
    onDeparture(() => (left = true))
    const reply = await ask<string | { url?: string } | null>('/RealTimeVideo/serviceVideo', {
      query: lock(0, wanted),
      ok: [0, 505],
      empty: '查询失败',
      always: true,
      broken({ message }) {
        void notice(message)
        // The camera may be ours without our knowing, or become so in a moment.
        giveBack(wanted)
        setTimeout(() => shown?.id === wanted.id || giveBack(wanted), 15_000)
      },
    })
    if (!reply) return
    const { code, rows } = reply
    const text = typeof rows === 'string' ? rows : rows?.url
    if (code === 505 || !text) return void (text && notice(text))
    if (left) return giveBack(wanted)
    camera = shown = wanted
    if (!gate) listen(wanted)
    await player.play(text)
    shown = undefined
    giveBack(wanted)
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
