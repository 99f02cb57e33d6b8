// Asks for publicity records: those behind a figure, and those of a search.
import type { Fields } from '@/common/asking/ask'
import { askUncoded } from '@/common/asking/askUncoded'
import { user } from '@/common/user'
import type { PublicityRows } from '@/publicity/replies'
import type { PublicityPlace } from './keys'

/** A page of them; `query` names what the two ask for in their own way. */
export async function publicityPage(
  place: PublicityPlace | undefined,
  query: Fields,
  page: number,
  wait = false,
) {
  const { dwId, lev, path, chooseId } = place ?? {}
  const reply = await askUncoded<PublicityRows>('/partroInspection/grczlb', {
    query: {
      userId: user.id,
      dwId,
      lev,
      level: path === '/index_thisLevel' ? 1 : undefined,
      chooseId: chooseId || undefined,
      ...query,
      page,
      num: 20,
    },
    wait,
  })
  return reply && { rows: reply.list, total: reply.total }
}
