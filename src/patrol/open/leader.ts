// The inspection of a district leader, who gets a form in place of the check list.
import { leaderType } from '@/common/words/kinds'
import { openLeaderForm } from '@/patrol_records/open'
import { createInspection } from '../createInspection'
import * as keys from '../keys'
import type { PatrolObject } from '../keys'

/** Creates the inspection at once. */
export async function inspectAsLeader(object: PatrolObject, start: 'map' | 'list') {
  const id = await createInspection(object, leaderType(object.b_type, start))
  // Who tries again after a failure is still a leader.
  if (!id) return
  keys.leaderInspects.drop()
  if (start === 'map' && keys.startedFrom.get() === '/hard_detail') keys.entered.set('results')
  return openLeaderForm(id)
}
