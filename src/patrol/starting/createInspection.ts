// Creates an inspection on the backend, for the check list, a district leader's form and points.
import { ask, refusalOf, type AskOptions } from '@/common/asking/ask'
import { reach } from '@/common/asking/inTime'
import { waitFor } from '@/common/asking/waitFor'
import { notice } from '@/common/showing/notices'
import { isId } from '@/common/store'
import { user } from '@/common/user'
import { dateFormat } from '@/common/words/dates'
import type { PatrolObject } from '../keys'
import type { Created } from './replies'

const underWay = new Map<string, Promise<number | undefined>>()

/**
 * Asks for an inspection, whose id `create` answers. Whoever steps back before it comes, and starts `what` again
 * on the same day, gets that one in place of a second.
 */
export async function createOnce(what: object, create: () => Promise<number | undefined>) {
  const name = JSON.stringify([dateFormat(new Date(), 'yyyy-MM-dd'), what])
  const making = underWay.get(name) ?? create()
  underWay.set(name, making)
  const forget = () => void underWay.delete(name)
  void making.then((id) => id || forget(), forget)
  const id = await waitFor(making)
  forget()
  return id
}

/**
 * Answers the id of the new inspection, or nothing when there is none and the user has been told.
 * `type` numbers the kind; the senders differ in it, see `saveType` and `leaderType`. `anywhere`: the answer is 0
 * where the backend can't be reached.
 */
export function createInspection(
  object: PatrolObject,
  type: string | number,
  { point, anywhere }: { point?: boolean; anywhere?: boolean } = {},
): Promise<number | undefined> {
  const query = {
    userId: user.id,
    type,
    id: object.id || 0,
    // Points have no subkind.
    xiaoType: point ? undefined : isId(object.s_type) ? object.s_type : 4,
    address: object.address ?? '',
    xcdx: object.mc,
  }
  const create = async (broken?: AskOptions['broken']) => {
    const options = { query, ok: 'any', wait: false, always: true, broken } as const
    const reply = await ask<Created | null>('/partroInspection/noPointPatrolSave', options)
    const id = reply?.rows?.patrolTroubleshootId
    if (reply && !id) void notice(refusalOf(reply))
    return id || undefined
  }
  return createOnce(query, async () => {
    const id = await (anywhere ? reach(create) : create())
    return id === 'unreached' ? 0 : id
  })
}
