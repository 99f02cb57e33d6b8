// Ends a sign-in, so that nothing of this user is left for the next one.
import { leftNewsBy } from '@/common/keys'
import { startOver } from '@/common/navigation'
import { clearSaved, replay } from '@/common/outbox'
import { launch } from '@/common/store'
import { homeOffset } from './keys'
import { emptyScreenCache } from './screenCache'

const day = 86_400_000

/** A sign-in ends seven whole days after the last visit to the home screen, or when nobody knows of one. */
export const isForgotten = (lastVisit = '', now = Date.now()) =>
  !(Math.trunc((now - Date.parse(lastVisit)) / day) < 7)

/** For sign-out, a cancelled account, and a forgotten sign-in. */
export async function leaveAccount() {
  clearSaved()
  launch.clear()
  leftNewsBy.set(1)
  await startOver('/login')
  // The news note their offset as they are left.
  homeOffset.drop()
  emptyScreenCache()
  // What was done without a network still goes out, under the account that has left.
  void replay()
}
