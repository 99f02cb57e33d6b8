// Ways to the tasks of the three-year action.
import { ask } from '@/common/asking/ask'
import { fromScore, listOffset } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { endLink, followLink } from '@/common/moving/useDeepLink'
import { notice } from '@/common/showing/notices'
import { drop, type Id } from '@/common/store'
import { user } from '@/common/user'
import type { ScreenPath } from '@/frame/routes'
import * as keys from './keys'

/** The tasks of one unit. */
export function openUnitTasks(unit: Id) {
  keys.threeYearUnit.set(unit)
  return open('/snxd_list')
}

/** What a search for tasks finds. */
export function openFoundTasks(search: keys.ThreeYearSearch) {
  keys.threeYearSearch.set(search)
  return open('/snxd_searchlist')
}

/** What was done for the task on display. */
export const openTaskRecords = () => open('/snxd_ls')

/** One task, by the id of its log. */
export function openThreeYearTask(log: Id, { scored = false } = {}) {
  keys.threeYearTask.set(log)
  fromScore.set(scored ? 'Y' : undefined)
  return open('/snxd_detail')
}

/** One task from the work list; the way back passes the tasks of its unit. */
export function followThreeYearTask(log: Id, unit: { jc?: string; dwId?: Id }) {
  keys.threeYearTask.set(log)
  fromScore.drop()
  keys.linkedUnit.set(unit)
  return followLink('snxdxq')
}

/** Ends that link at the task. */
export function arriveAtThreeYearTask() {
  if (!endLink('snxdxq')) return
  keys.threeYearUnit.set(keys.linkedUnit.take()?.dwId ?? '')
  listOffset.drop()
}

export interface ThreeYearPermission {
  permission: Id
  id: Id
  mc: string
  code?: Id
}

const figures = '/snxd_tongji'
const ownTasks = '/snxd_list'
/** What each role sees; sections differ by their code. */
const threeYearRoles: Record<
  string,
  [word: ReturnType<typeof keys.threeYearRole.word.get>, route?: ScreenPath]
> = {
  0: ['区级', figures],
  1: ['街道', figures],
  2: ['社区'],
  6: ['部门', ownTasks],
  '3 1': ['科室', figures],
  '3 100': ['科室', ownTasks],
}

/** The tasks of the three-year action: unit by unit, or those of the user's own unit. */
export async function openThreeYearActions() {
  if (user.rank === 4) return void notice('该模块暂未开放')
  const reply = await ask<ThreeYearPermission | null>(
    '/ThreeYearsController/selectUserPermission',
    { query: { userId: user.id } },
  )
  if (!reply?.rows) return void (reply && notice('查询失败'))
  const { permission, id, mc, code } = reply.rows
  const role = keys.threeYearRole
  role.role.set(permission)
  role.unit.set(id)
  role.unitName.set(mc)
  role.roleOfLaunch.set(permission)
  drop(keys.linkedRecords, keys.threeYearUnit)

  const ofSection = String(permission) === '3'
  const [word, route] = threeYearRoles[ofSection ? `3 ${code}` : permission] ?? []
  if (!word) return void (ofSection || notice('查询失败'))
  role.word.set(word)
  if (ofSection) role.section.set(Number(code))
  if (route !== figures) keys.threeYearYear.drop()
  return route ? open(route) : void notice('该模块暂未开放')
}
