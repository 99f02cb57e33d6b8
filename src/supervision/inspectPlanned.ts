// Starts the inspection that a plan asks for, from the hub of a unit and from what a search found.
import { ask } from '@/common/asking/ask'
import { whereabouts } from '@/common/places/whereabouts'
import { notice, say } from '@/common/showing/notices'
import { kindFrom } from '@/common/words/kinds'
import type { PatrolObject } from '@/patrol/keys'
import { categoryObject, startPatrol } from '@/patrol/open/checkList'
import { openObjectMap } from '@/patrol/open/objectMap'
import type { PlannedPatrol, PlanRow } from './plans'

const roads = {
  hub: { object: 'plan', random: 'randomPlan' },
  search: { object: 'foundPlan', random: 'foundRandomPlan' },
} as const

/** A random check leaves the object to the inspector, who chooses it on the map. */
export async function inspectPlanned(row: PlanRow, from: keyof typeof roads, random: boolean) {
  if (row.canPatrol !== true) return say('该被检查对象不属于您的工作计划')
  if (random) return openObjectMap(roads[from].random)
  const reply = await ask<PlannedPatrol | null>('/enterprise/getArchivesByPlanDetailId', {
    query: { id: row.id, cxbh: row.fileCategoryId },
    ok: 0,
  })
  if (!reply) return
  if (!reply.rows?.data) return void notice('查询失败')
  const here = await whereabouts()
  return startPatrol(objectOf(reply.rows), { road: roads[from].object, here })
}

function objectOf({ type, data }: PlannedPatrol): PatrolObject {
  if (type !== 1) return categoryObject(data)
  const { id, fileCategory, mc, map } = data
  return {
    id,
    b_type: kindFrom('label', fileCategory),
    s_type: 1,
    s_type_mc: fileCategory,
    mc,
    jwd: map ?? '',
  }
}
