// When an archived object was patrolled last, and by whom.
import { ask, quietly } from '@/common/asking/ask'
import type { Kind } from '@/common/words/kinds'
import type { Id } from './definitions/definition'
import { archiveAs } from './kinds'

export interface LastPatrol {
  ptPerson?: string | null
  niAddtime?: string | null
}

/** The first of its patrol records; the screen can do without it. */
export async function lastPatrol(kind: Kind, id: Id): Promise<LastPatrol | undefined> {
  const reply = await ask<LastPatrol[]>(archiveAs(kind, 'records')!, {
    query: { id, page: 1, pageSize: 1, type: 0 },
    ok: 0,
    ...quietly,
  })
  return reply?.rows?.[0]
}
