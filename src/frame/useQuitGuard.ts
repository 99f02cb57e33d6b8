// The phone's back key on the first screen: one press asks, a second one ends the client.
import { stopWaiting } from '@/common/asking/waitFor'
import { onFloor } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'

/** The phone's part of the client comes behind the first screen. */
export const quit = async () => (await import('@/platform/host')).host.quit()

export function useQuitGuard() {
  let pressed = 0
  onFloor((from) => {
    // The address book refuses without a word.
    if (stopWaiting() || from === '/address') return
    const now = Date.now()
    if (now - pressed < 1000) return quit()
    pressed = now
    void notice('再按一次退出应用')
  })
}
