// Ways to the figures of archived objects.
import { areaKind, areaWord, unitTitle } from '@/archives/keys'
import { archiveAs, type ArchiveIn } from '@/archives/kinds'
import { openArchiveHub } from '@/archives/open'
import { ask } from '@/common/asking/ask'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { ownBuilding } from '@/community/keys'
import * as keys from './keys'

/** A statistics screen starts at its own unit, not where the one before had drilled to. */
export function resetDrill() {
  ownBuilding.drop()
  keys.drillPath.set([])
  keys.drillDepth.set(0)
}

/** The objects of one kind in the user's area, in figures. */
export function openStats(kind: ArchiveIn<'stats'>) {
  areaWord.set(kindAs(kind, 'label'))
  areaKind.set(kindAs(kind, 'deletion'))
  resetDrill()
  return open(archiveAs(kind, 'stats'))
}

interface AreaCounts {
  /** Name of the unit. */
  dw: string
  /** Converted residences, small shops and buildings. */
  count: number
  jxCount: number
  jzwCount: number
}

/** The archives of a department: the enterprises at once, where it has nothing else. */
export async function openDepartmentArchives(department: number | string) {
  keys.enterpriseDepartment.set(department)
  const reply = await ask<AreaCounts>('/yjzgf/selectAllZgfCount', {
    form: { userId: user.id },
    other: '数据异常，请刷新页面重试',
  })
  if (!reply) return
  const { dw, count, jxCount, jzwCount } = reply.rows
  unitTitle.set(dw)
  if (count || jxCount || jzwCount) return openArchiveHub()
  keys.enterprisesBy.set(1)
  keys.statsUnit.zdqy.drop()
  areaKind.set(kindAs('zdqy', 'deletion'))
  resetDrill()
  return open('/qiye_ti_tu_2')
}
