// When an archived object was patrolled last, and by whom.
import { ask, quietly } from '@/common/asking/ask'
import { isKindIn, kindAs, type Kind } from '@/common/words/kinds'
import type { ObjectRecord } from '@/patrol/records/replies'
import type { Id } from './definitions/definition'
import { archiveAs } from './kinds'

/** What a request for records says besides the object. */
const recordsQuery = (kind: Kind) =>
  isKindIn(kind, 'point') ? { headingId: kindAs(kind, 'heading') } : { type: 0 }

/** The first of its patrol records; the screen can do without it. */
export async function lastPatrol(kind: Kind, id: Id): Promise<ObjectRecord | undefined> {
  const reply = await ask<ObjectRecord[]>(archiveAs(kind, 'records')!, {
    query: { id, page: 1, pageSize: 1, ...recordsQuery(kind) },
    ok: 0,
    ...quietly,
  })
  return reply?.rows?.[0]
}
