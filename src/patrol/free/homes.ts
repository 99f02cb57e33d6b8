// Where converted residences are: the residential areas of the user, and the residences of one.
import { ask, tellNoData } from '@/common/asking/ask'
import { user } from '@/common/user'

export interface Homes {
  /** Heads the list. */
  name?: string
  list?: { id: number; mc: string }[] | null
}

export async function askHomes(area?: string): Promise<Homes | undefined> {
  const reply = await ask<Homes | null>('/partroInspection/selectZgfByUserId', {
    query: { userId: user.id, xqId: area },
    other: tellNoData,
  })
  return reply && (reply.rows ?? {})
}
