// What runs behind every screen: reports of the user's position, the socket that tells that they are
// there, and what was done without a network on its way out.
import { liveSocket } from '@/common/asking/liveSocket'
import { edition } from '@/common/edition'
import { filesSwept } from '@/common/recording/keptFiles'
import { session, user } from '@/common/user'
import { networkState } from '@/home/keys'
import { host } from '@/platform/host'
import { adjustReports, startReports, takeReportsOver } from './positionReport'
import { replay } from './queues'
import { signInToCalls } from './videoCalls'

/** Once, at the start of the client. */
export function startBackground() {
  const presence = liveSocket({
    address: () =>
      user.id && edition.statusSocket
        ? `${edition.statusSocket}/userStatusWebSocket/${encodeURIComponent(user.id)}`
        : undefined,
  })

  const signIn = () => user.id && `${user.id} ${session.signedInAt.get()}`
  let latest = signIn()
  /** Whose position is reported, and when. */
  let reported: string | undefined
  /** Whoever signs somebody in or out, or changes the hours, need not know of all this. */
  function look() {
    const before = latest
    latest = signIn()
    // Who comes back finds what they left unsent, also when nobody else was there meanwhile.
    if (latest && latest !== before) void replay(true)
    followReports()
  }
  function followReports() {
    // The position of the last user is reported until the client ends or somebody else signs in.
    if (!user.id) {
      reported ??= ''
      return presence.end()
    }
    const before = reported
    reported = `${user.id} ${session.positionHours.get()}`
    if (reported === before) return
    return before === undefined ? startReports(true) : adjustReports()
  }
  takeReportsOver()
  setInterval(look, 2000)

  let calls: ReturnType<typeof setTimeout> | undefined
  function followNetwork() {
    networkState.set(navigator.onLine)
    clearTimeout(calls)
    if (!navigator.onLine) return host.post({ action: 'TRTCLoginOut', params: {} })
    void replay()
    calls = setTimeout(() => user.phone && signInToCalls(user.phone), 2000)
  }
  addEventListener('online', followNetwork)
  addEventListener('offline', followNetwork)
  // It may have come or gone while the first screen was built.
  if (networkState.get() !== navigator.onLine) followNetwork()
  void replay(true)
  void filesSwept()
  // A phone that runs short of room clears away what its browser doesn't hold for important.
  void navigator.storage?.persist?.()
  // From then on the whole client is on the phone, and nothing of it can fail to come.
  void navigator.serviceWorker?.ready.then(() => setTimeout(() => import('./soon'), 1500))
}
