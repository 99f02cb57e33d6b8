// Ways to the residential communities and single buildings, in figures.
import { drillPath } from '@/archive_stats/keys'
import { resetDrill } from '@/archive_stats/open'
import { areaKind, areaWord } from '@/archives/keys'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import * as keys from './keys'

/** The residential communities of the user's area. */
export function openCommunityStats() {
  areaWord.set(kindAs('xq', 'label'))
  keys.ownBuilding.drop()
  return open('/xq_ti_tu_1')
}

const levels: Record<number, string> = { 1: '/dtl_ti_tu_1', 2: '/dtl_ti_tu_2', 3: '/dtl_ti_tu_3' }

/** The single buildings of the user's area, or the one that the user belongs to. */
export function openSingleBuildingStats(
  unit: { id: number | string; lev: number; jc: string },
  ownBuilding: boolean,
) {
  const route = ownBuilding ? levels[3] : levels[user.rank ?? 0]
  if (!route) return
  areaWord.set(kindAs('dtl', 'label'))
  areaKind.set(kindAs('dtl', 'deletion'))
  resetDrill()
  if (ownBuilding) keys.ownBuilding.set('Y')
  // A street's screen takes its unit from the path that the district's would have written.
  else if (route === levels[2]) drillPath.set([unit])
  return open(route)
}
