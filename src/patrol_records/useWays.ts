// Asks the user what is done about a hazard, and whatever that needs.
import { ask, type AskOptions } from '@/common/asking/ask'
import * as receivers from '@/common/choosing/receivers'
import { choose, chooseDueDay } from '@/common/choosing/sheets'
import { user } from '@/common/user'
import { ways, type Hazard, type Way } from './hazards'
import type { useHazards } from './useHazards'

/**
 * Puts the way `onTheSpot` first and keeps the order of the others: A, onTheSpot, B becomes
 * onTheSpot, A, B. Without a reply the result is undefined.
 */
async function askWays(options?: AskOptions) {
  const reply = await ask<Way[]>('/partroInspection/selectDangerType', {
    query: { userId: user.id },
    ok: 'any',
    ...options,
  })
  const all = reply?.rows
  const first = all?.find(({ cxbh }) => cxbh === ways.onTheSpot)
  return first ? [first, ...all!.filter((way) => way !== first)] : all
}

/** Asks while the user still reads; and again when it is needed and that has failed. */
function ahead<Found>(load: (options?: AskOptions) => Promise<Found | undefined>) {
  let known: Found | undefined
  // Only a result is kept. After a failure `known` is still undefined, so the next call asks
  // again.
  const get = async (options?: AskOptions) => (known ??= await load(options))
  void get({ wait: false, empty: 'silent', broken: 'silent' })
  // Passes no options, so a failure that was silent ahead of time is now handled in the usual way.
  return () => get()
}

export function useWays({
  settle,
  setDeadline,
  setReceivers,
}: Pick<ReturnType<typeof useHazards>, 'settle' | 'setDeadline' | 'setReceivers'>) {
  const allWays = ahead(askWays)
  const directory = ahead(receivers.askReceivers)
  // Shared by all hazards of the screen: the day chosen for one is handed to the sheet for the
  // next.
  let day: string | undefined

  async function chooseDeadline(hazard: Hazard) {
    const chosen = await chooseDueDay(day)
    if (chosen) setDeadline(hazard, (day = chosen))
  }

  async function chooseReceivers(hazard: Hazard) {
    const offer = await directory()
    const chosen = offer && (await receivers.chooseReceivers(offer, hazard.yhPeopleList))
    if (chosen) setReceivers(hazard, chosen)
  }

  async function chooseWay(hazard: Hazard) {
    const all = await allWays()
    if (!all) return
    const choices = all.map(({ cxbh: id, name }) => ({ id, name }))
    const way = await choose({ title: '请选择类别', choices, chosen: hazard.yhlbId })
    if (!way) return
    // The way that it has already keeps what belongs to it.
    if (way.id !== hazard.yhlbId) settle(hazard, way.id, way.name)
    // Comes after settle, which empties the deadline and the receivers and would wipe an answer
    // given before it. It also runs when the way is the same, so choosing it again changes the
    // day. Closing the sheet without a day leaves the way settled.
    if (way.id === ways.byDeadline) await chooseDeadline(hazard)
    if (way.id === ways.handedOn) await chooseReceivers(hazard)
  }

  return { chooseWay, chooseDeadline, chooseReceivers }
}
