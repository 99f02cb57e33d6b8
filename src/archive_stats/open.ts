// Ways to the figures of archived objects.
import {
  archiveParams,
  areaKind,
  areaWord,
  deletedArchive,
  openedIndex,
  unitTitle,
} from '@/archives/keys'
import { archiveAs, type ArchiveIn } from '@/archives/kinds'
import { openArchiveHub } from '@/archives/open'
import type { UnitArchives } from '@/archives/replies'
import { ask } from '@/common/asking/ask'
import { changedRecord, listOffset } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { rights, user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { ownBuilding } from '@/community/keys'
import type { Unit } from './figures'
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

/** The figures of a unit below the one on display, on the screen of its level. */
export function openLevel(kind: keys.ArchiveKind, unit: Unit, level: 2 | 3) {
  resetDrill()
  keys.statsUnit[kind].set(unit.id)
  unitTitle.set(unit.name)
  return open(`${archiveAs(kind, 'statsTag')}_${level}`)
}

/** The objects of one category. `asked` goes into the request of the list. */
export function openCategory(kind: ArchiveIn<'categoryList'>, name: string, asked: object) {
  drop(changedRecord, listOffset, deletedArchive, openedIndex)
  archiveParams.set({ path: archiveAs(kind, 'statsTag'), type: name, cs_cx: { ...asked } })
  return open(archiveAs(kind, 'categoryList'))
}

/** The unit of the user, for what opens from figures that name none. */
export const ownUnit = () => rights.planUnit.get() ?? user.unit?.dwid ?? ''

/** The objects of some units on the map; `units` are their ids, joined by commas. */
export function openArchiveMap(kind: ArchiveIn<'statsTag'>, units: string, lev?: number) {
  const cs_cx = { dwId: units, userId: user.id, lev }
  archiveParams.set({ path: archiveAs(kind, 'statsTag'), cs_cx, cx_type: kindAs(kind, 'query') })
  return open('/mode_map')
}

/** The archives of a department: the enterprises at once, where it has nothing else. */
export async function openDepartmentArchives(department: number | string) {
  keys.enterpriseDepartment.set(department)
  const failed = '数据异常，请刷新页面重试'
  const reply = await ask<UnitArchives | null>('/yjzgf/selectAllZgfCount', {
    form: { userId: user.id },
    other: failed,
    empty: failed,
  })
  if (!reply) return
  if (!reply.rows) return void notice(failed)
  const { dw, count, jxCount, jzwCount } = reply.rows
  unitTitle.set(dw)
  if (count || jxCount || jzwCount) return openArchiveHub()
  keys.enterprisesBy.set(1)
  keys.statsUnit.zdqy.drop()
  areaKind.set(kindAs('zdqy', 'deletion'))
  resetDrill()
  return open('/qiye_ti_tu_2')
}
