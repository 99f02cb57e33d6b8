// Creates an inspection on the backend, for the check list, a district leader's form and points.
import { ask, refusalOf, type AskOptions } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import type { PatrolObject } from '../keys'
import type { Created } from './replies'

/**
 * Answers the id of the new inspection, or nothing when there is none and the user has been told.
 * `type` numbers the kind; the senders differ in it, see `saveType` and `leaderType`.
 */
export async function createInspection(
  object: PatrolObject,
  type: string | number,
  { point, ...options }: AskOptions & { point?: boolean } = {},
): Promise<number | undefined> {
  const reply = await ask<Created | null>('/partroInspection/noPointPatrolSave', {
    query: {
      userId: user.id,
      type,
      id: Number(object.id) || 0,
      // Points have no subkind.
      xiaoType: point ? undefined : Number(object.s_type) || 4,
      address: object.address ?? '',
      xcdx: object.mc,
    },
    ok: 'any',
    ...options,
  })
  const id = reply?.rows?.patrolTroubleshootId
  if (reply && !id) void notice(refusalOf(reply))
  return id || undefined
}
