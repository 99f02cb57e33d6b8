// What the home screen does for the system at every visit, while the user is already at work.
import { onMounted, onUnmounted } from 'vue'
import { ask } from '@/common/asking/ask'
import { edition } from '@/common/edition'
import { useEntry } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { hush } from '@/platform/unheard'

export function useHomeBackground() {
  // Tells two editions that the user is there; a closed one stays closed until the next start.
  let socket: WebSocket | undefined
  onMounted(() => {
    const { homeSocket } = edition
    if (homeSocket && user.id)
      socket = new WebSocket(`${homeSocket}/websocket/${encodeURIComponent(user.id)}`)
  })
  onUnmounted(() => socket?.close())

  let here = false
  useEntry({ enter: work, leave: () => (here = false) })

  function work() {
    here = true
    void import('@/frame/videoCalls')
      .then(({ signInToCalls }) =>
        signInToCalls(user.id, { username: user.name, dw: user.unitName }),
      )
      .catch(hush)
    // The answer changes nothing, but a refusal tells the user why.
    const query = { userId: user.id }
    void ask('/vote/qlxStreet', { query, wait: false, empty: 'silent', broken: 'silent' })
    setTimeout(async () => {
      // Without a network there is nothing to look for.
      const updater = navigator.onLine && (await import('@/frame/updater').catch(hush))
      if (updater) void updater.updateItself(() => here)
    }, 500)
  }
}
