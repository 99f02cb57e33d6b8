// Ends a sign-in, so that nothing of this user is left for the next one.
import { watch } from 'vue'
import { inTime } from '@/common/asking/inTime'
import { savesEnded } from '@/common/asking/useSave'
import { chosenEdition } from '@/common/edition'
import { leftNewsBy } from '@/common/keys'
import { startOver } from '@/common/moving/navigation'
import { filesWritten } from '@/common/recording/keptFiles'
import { shown, wait } from '@/common/showing/notices'
import { launch, saved, type StoreKey } from '@/common/store'
import { rights, session } from '@/common/user'
import { handReportsOn, stopReports } from '@/frame/positionReport'
import { emptyScreenCache } from '@/frame/screenCache'
import { homeOffset, workListShown } from '@/home/keys'
import { beginAnew } from '@/platform/beginAnew'
import type { Identity } from './replies'
// Also without a network: nobody must be left between two accounts.
import './screens/login.vue'

/** Gives what was done a moment to go out; the rest waits on the phone, under its account. */
export async function sendUnsent() {
  const { replay } = await import('@/frame/queues')
  const done = wait('正在上传...')
  // Whatever goes wrong with it, nobody is kept from leaving.
  await inTime(Promise.all([savesEnded(), replay()]), 5000).catch(() => {})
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

/** The person has another identity since the page began; it tells them so. */
export const switched = launch.text<'Y'>('switched')

/** Ends when the user has read what they were told: a page that begins anew says it no more. */
const read = () =>
  new Promise<void>((resolve) =>
    watch(shown.dialog, (dialog) => dialog || resolve(), { immediate: true }),
  )

/** Whether a page can be loaded: from the phone, where the client is kept, or from the network. */
async function loads() {
  if (navigator.serviceWorker?.controller) return true
  const reached = fetch('', { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )
  return !!(await inTime(reached, 3000))
}

/**
 * For sign-out, a cancelled account and a forgotten sign-in; with `next`, the person stays signed in. Of an
 * account that is `cancelled` nothing is left on the phone.
 */
export async function leaveAccount(next?: Identity, cancelled = false) {
  if (!cancelled) await sendUnsent()
  await read()
  const { clearSaved, forgetAccount } = await import('@/frame/queues')
  const anew = !!next || (await loads())
  const kept = ofPerson.map((key) => key.get())
  if (cancelled) {
    forgetAccount()
    stopReports()
  }
  clearSaved()
  launch.clear()
  leftNewsBy.set(1)
  if (next) {
    ofPerson.forEach((key, place) => key.set(kept[place]))
    session.unit.set(next.jc)
    session.userId.set(String(next.userid))
    switched.set('Y')
  }
  // What is still under way would go on in the name of whoever comes next.
  if (anew) {
    wait()
    if (!next) handReportsOn()
    const written = inTime(Promise.all([saved.written(), filesWritten()]), 5000)
    return beginAnew(next ? written : written.then(() => startOver('/login')))
  }
  await startOver('/login')
  // The news note their offset as they are left.
  homeOffset.drop()
  emptyScreenCache()
  // Nobody can sign in before there is a network again.
  const look = setInterval(async () => {
    if (!(await loads())) return
    clearInterval(look)
    void beginAnew()
  }, 5000)
}
