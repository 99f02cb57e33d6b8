// What the screens of a patrol say about it at their top: its object, tasks and people.
import type { HeadLine } from '@/common/showing/InspectionHead.vue'
import { kindAs } from '@/common/words/kinds'
import { patrolObject, patrolTeam, type PatrolObject } from '../keys'

/** Named where no subkind tells what the object is. */
const named = ['zjgd', 'sssb', 'qt']

/** "小餐饮场所-小面馆". */
export function objectLine({ s_type_mc, b_type, b_type_mc, mc }: PatrolObject) {
  const kind = named.includes(String(b_type)) && kindAs(b_type, 'label')
  return [s_type_mc || b_type_mc || kind, mc || '无对象'].filter(Boolean).join('-')
}

/** The running patrol, for an `InspectionHead`. */
export function patrolHead(): { object: string; lines: HeadLine[] } {
  const object = patrolObject.get()
  const { zhuanname, juname, Districts, Streets, communitys } = patrolTeam.get() ?? {}
  return {
    object: object ? objectLine(object) : '',
    lines: [
      ['专项任务-', zhuanname],
      ['具体任务-', juname],
      ['参加领导-', Districts],
      ['街道部门-', Streets],
      ['社区-', communitys],
    ],
  }
}
