// To whom a hazard is handed on: at most one unit and one person among the sections and departments,
// and the same among the communities.
import { ask, quietly, refusalOf, type AskOptions } from '../asking/ask'
import { inTime } from '../asking/inTime'
import { waitFor } from '../asking/waitFor'
import { notice, say } from '../showing/notices'
import { user } from '../user'
import type { Receiver } from '../words/tokens'
import { openSheet } from './sheets'

export interface ReceivingUnit {
  id: number
  name: string
  peopleList?: { id: number; name: string }[]
}

export interface ReceiverDirectory {
  /** Sections and departments. */
  keshi?: ReceivingUnit[]
  /** Communities. */
  shequ?: ReceivingUnit[]
}

async function askReceivers(options: AskOptions = {}): Promise<ReceiverDirectory | undefined> {
  const reply = await ask<ReceiverDirectory>('/partroInspection/yhDwPeople', {
    query: { userId: user.id },
    ok: 'any',
    ...options,
  })
  if (reply && !reply.rows && options.other !== 'silent') void notice(refusalOf(reply))
  return reply?.rows ?? undefined
}

interface Choice {
  needed?: boolean
  single?: boolean
}

/**
 * Lets the user choose; the answer may be empty, unless a unit is `needed`. With `single` there is
 * at most one unit in all.
 */
async function chooseReceivers(
  directory: ReceiverDirectory,
  chosen: Receiver[],
  { needed, single }: Choice,
): Promise<Receiver[] | undefined> {
  const props = { directory, chosen, single }
  const receivers = await openSheet<Receiver[]>(() => import('./ReceiverChooser.vue'), props)
  if (!needed || receivers?.length !== 0) return receivers
  void say('请选择接收单位')
  return undefined
}

/**
 * Asks whom there is while the user still reads; and again, aloud, when it is needed and that has failed.
 * Answers the choice, which takes the receivers chosen so far.
 */
export function prepareReceivers() {
  const first = askReceivers(quietly)
  let known: ReceiverDirectory | undefined
  return async (chosen: Receiver[], options: Choice = {}) => {
    known ??= (await waitFor(inTime(first))) ?? (await askReceivers())
    return known && chooseReceivers(known, chosen, options)
  }
}
