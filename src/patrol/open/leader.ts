// The inspection of a district leader, who gets a form in place of the check list.
import { useEntry } from '@/common/moving/navigation'
import { leaderType } from '@/common/words/kinds'
import * as keys from '../keys'
import type { PatrolObject } from '../keys'
import { createInspection } from '../starting/createInspection'
import { inspectionFor } from '../starting/unfinished'
import { openLeaderForm } from './ending'

/** Where objects are chosen: a leader who comes back from the form to take another one is still one. */
export function useLeaderRoad() {
  let leads: 'Y' | undefined
  useEntry({
    enter({ returning }) {
      if (returning && leads) keys.leaderInspects.set(leads)
      else leads = keys.leaderInspects.get()
    },
  })
}

/** Creates the inspection at once, unless there is one of today whose form was not sent. */
export async function inspectAsLeader(object: PatrolObject, start: 'map' | 'list') {
  const create = () => createInspection(object, leaderType(object.b_type, start))
  const id = (await inspectionFor('leader', object, create))?.inspection
  // Who tries again after a failure is still a leader.
  if (!id) return
  keys.leaderInspects.drop()
  if (start === 'map' && keys.startedFrom.get() === '/hard_detail') keys.entered.set('results')
  return openLeaderForm(id)
}
