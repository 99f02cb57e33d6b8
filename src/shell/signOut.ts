// Ends a sign-in, so that nothing of this user is left for the next one.
import { leftNewsBy } from '@/common/keys'
import { startOver } from '@/common/navigation'
import { clearSaved, replay } from '@/common/outbox'
import { launch } from '@/common/store'
import { emptyScreenCache } from './screenCache'

/** For sign-out, a cancelled account, and a sign-in that has grown old. */
export async function leaveAccount() {
  clearSaved()
  launch.clear()
  leftNewsBy.set(1)
  await startOver('/login')
  emptyScreenCache()
  // What was done without a network still goes out, under the account that has left.
  void replay()
}
