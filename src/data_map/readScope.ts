// Where the user works, as the search on the data map wants to know it.
import { ask } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { user } from '@/common/user'
import type { SearchedUnits } from '@/supervision/plans'
import { searchCommunities, searchScope, searchStreets, type SearchScope } from './keys'

/** Nothing when they have been told that nobody knows. */
export async function readScope(): Promise<SearchScope | undefined> {
  const reply = await ask<SearchedUnits | null>('/nineStore/selectStreetAndBumen', {
    query: { userId: user.id },
    ok: 'any',
    empty: '没有获取到街道和社区信息',
  })
  if (!reply) return
  if (!reply.rows) return void notice('没有获取到街道和社区信息')
  const lev = String(reply.rows.lev)
  const [jd, sq] = [[reply.rows.jd ?? []].flat(), [reply.rows.sq ?? []].flat()]
  const street = lev === '0' ? undefined : jd[0]
  const community = lev === '2' ? sq[0] : undefined
  searchStreets.set(jd)
  searchCommunities.set(lev === '2' ? sq : [])
  const scope: SearchScope = {
    get_flag: '完成',
    lev,
    jd_id: street?.id ?? '',
    jd_mc: street?.mc ?? '',
    sq_id: community?.id ?? '',
    sq_mc: community?.mc ?? '',
    jd_select_flag: lev === '0' ? '是' : '否',
    sq_select_flag: lev === '2' ? '否' : '是',
  }
  searchScope.set(scope)
  return scope
}
