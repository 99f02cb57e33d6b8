// When an archived object was patrolled last, and by whom.
import { ask, quietly } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import type { Id } from '@/common/store'
import { readDate } from '@/common/words/dates'
import { isKindIn, kindAs, type Kind } from '@/common/words/kinds'
import type { ObjectRecord } from '@/patrol/records/replies'
import { archiveAs } from './kinds'

/** What a request for records says besides the object. */
const recordsQuery = (kind: Kind) =>
  isKindIn(kind, 'point') ? { headingId: kindAs(kind, 'heading') } : { type: 0 }

/**
 * The newest of its patrol records, which come in any order: nothing where there may be further ones, or where the
 * day of one isn't known. The screen can do without it.
 */
export async function lastPatrol(kind: Kind, id: Id): Promise<ObjectRecord | undefined> {
  const pageSize = 100
  const reply = await ask<ObjectRecord[]>(archiveAs(kind, 'records')!, {
    query: { id, page: 1, pageSize, ...recordsQuery(kind) },
    ok: 0,
    ...quietly,
  })
  const rows = listIn(reply?.rows)
  const { total = rows.length < pageSize ? 0 : Infinity } = reply ?? {}
  if (rows.length < total) return
  const times = rows.map(({ niAddtime }) => +readDate(niAddtime ?? ''))
  // The only one is the last one, whenever that was.
  return rows.length > 1 ? rows[times.indexOf(Math.max(...times))] : rows[0]
}
