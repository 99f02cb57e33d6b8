// Ends a sign-in, so that nothing of this user is left for the next one.
import { inTime } from '@/common/asking/inTime'
import { chosenEdition } from '@/common/edition'
import { leftNewsBy } from '@/common/keys'
import { startOver } from '@/common/moving/navigation'
import { wait } from '@/common/showing/notices'
import { launch, type StoreKey } from '@/common/store'
import { rights, session } from '@/common/user'
import { writeLayout } from '@/frame/layout'
import { emptyScreenCache } from '@/frame/screenCache'
import { homeOffset, networkState, workListShown } from '@/home/keys'
import type { Identity } from './replies'
// Also without a network: nobody must be left between two accounts.
import './screens/login.vue'

/** Gives what was done without a network a moment to go out; the rest follows, under its account. */
export async function sendUnsent() {
  const { replay } = await import('@/frame/queues')
  const done = wait('正在上传...')
  // Whatever goes wrong with it, nobody is kept from leaving.
  await inTime(replay(), 5000).catch(() => {})
  done()
}

/** What the identities of one person share. */
const ofPerson: StoreKey<unknown>[] = [
  chosenEdition,
  session.tel,
  session.phone,
  session.username,
  session.positionHours,
  session.signedInAt,
  session.lastVisit,
  workListShown,
  // Only users of that street have several.
  rights.specialStreet,
]

/** For sign-out, a cancelled account and a forgotten sign-in; with `next`, the person stays signed in. */
export async function leaveAccount(next?: Identity) {
  await sendUnsent()
  const { clearSaved } = await import('@/frame/queues')
  const kept = ofPerson.map((key) => key.get())
  clearSaved()
  launch.clear()
  leftNewsBy.set(1)
  if (next) {
    ofPerson.forEach((key, place) => key.set(kept[place]))
    session.unit.set(next.jc)
    session.userId.set(String(next.userid))
    networkState.set(navigator.onLine)
    void writeLayout()
  } else await startOver('/login')
  // The news note their offset as they are left.
  homeOffset.drop()
  emptyScreenCache()
}
