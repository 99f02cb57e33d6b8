// When an archived object was patrolled last, and by whom.
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { readDate } from '@/common/words/dates'
import { isKindIn, kindAs, type Kind } from '@/common/words/kinds'
import type { ObjectRecord } from '@/patrol/records/replies'
import type { Id } from './definitions/definition'
import { archiveAs } from './kinds'

/** What a request for records says besides the object. */
const recordsQuery = (kind: Kind) =>
  isKindIn(kind, 'point') ? { headingId: kindAs(kind, 'heading') } : { type: 0 }

/** The newest of its patrol records, which come in any order; the screen can do without it. */
export async function lastPatrol(kind: Kind, id: Id): Promise<ObjectRecord | undefined> {
  const reply = await ask<ObjectRecord[]>(archiveAs(kind, 'records')!, {
    query: { id, page: 1, pageSize: 100, ...recordsQuery(kind) },
    ok: 0,
    ...quietly,
  })
  const timeOf = ({ niAddtime }: ObjectRecord) => +readDate(niAddtime ?? '')
  return listIn(reply?.rows).sort((one, other) => timeOf(other) - timeOf(one))[0]
}
