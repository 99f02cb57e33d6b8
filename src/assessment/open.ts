// Ways to the scores of units and the duties of their leaders.
import { ask } from '@/common/asking/ask'
import { edition } from '@/common/edition'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import type { Permission } from '@/shell/home/rights'
import * as keys from './keys'

/** How the units score; users of the special street get the work counts of their own. */
export function openScores() {
  keys.dutyYear.drop()
  if (user.inSpecialStreet) return open('/tjlb')
  return open('/mbkh-pfjg', { timeType: 4, dateTime_time: '' })
}

/** The leaders of one unit by role. */
export function openLeaders(unit: number | string, year = new Date().getFullYear()) {
  keys.dutyUnit.set(unit)
  keys.assessedUnit.set(unit)
  keys.dutyYear.set(year)
  return open('/mbkh-intro')
}

/** Leader duty: the whole district, or in one edition the unit that the user answers for. */
export async function openLeaderDuty() {
  const reply = await ask<Permission | null>('/user/permission', {
    query: { userId: user.id },
    ok: 'any',
  })
  if (!reply?.rows) return
  const unit = reply.rows.performanceReportDwId
  if (edition.number === 4) return unit ? openLeaders(unit) : undefined
  return unit ? undefined : open('/mbkh')
}

/** What one role of leaders in one unit has to do in a year. */
export interface Duties {
  dwId: number | string
  year: number | string
  userType: number | string
  userTypeName: string
}

export const openDuties = (duties: Duties) => {
  const { userTypeName: typenname, ...query } = duties
  return open('/mbkh-table', { ...query, typenname })
}
