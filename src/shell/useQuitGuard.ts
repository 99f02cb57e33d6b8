// The phone's back key on the first screen: one press asks, a second one ends the client.
import { onFloor } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { host } from '@/platform/host'

export function useQuitGuard() {
  let pressed = 0
  onFloor((from) => {
    // The address book refuses without a word.
    if (from === '/address') return
    const now = Date.now()
    if (now - pressed < 1000) return host.quit()
    pressed = now
    void notice('再按一次退出应用')
  })
}
