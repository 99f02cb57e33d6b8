// Ways to the scores of units and the duties of their leaders.
import { ask } from '@/common/asking/ask'
import { choose } from '@/common/choosing/sheets'
import { does } from '@/common/customs'
import { open } from '@/common/moving/navigation'
import type { Id } from '@/common/store'
import { rights, user } from '@/common/user'
import { toRoute, type Period } from '@/common/words/period'
import type { Permission } from '@/home/rights'
import * as keys from './keys'
import type { CountedPerson, CountedUnit, DeductionParts, ScoredMonth } from './scores'

// --- Scores ---

/** How the units score; users of the special street get the work counts of their own. */
export function openScores() {
  keys.dutyYear.drop()
  return user.inSpecialStreet ? open('/tjlb') : openRanking()
}

/** The units by their score, in the year of a period; this year unless given. */
const openRanking = (shown?: Period) =>
  open('/mbkh-pfjg', { timeType: 4, dateTime_time: shown ? toRoute(shown).dateTime_time : '' })

/** What one unit lost points for. Who belongs to the street that ranks itself has a screen of its own. */
export function openDeductions(
  { id, name }: { id: Id; name: string },
  shown: Period,
  own: boolean,
) {
  keys.scoredUnit.set(name)
  return open(own ? '/mbkh-nj-pfxq' : '/mbkh-pfxq', { ...toRoute(shown), dwId: id })
}

/** One deduction in parts: by person, or by the objects that nobody inspected. */
export const openDeductionParts = (of: DeductionParts, { year, month }: ScoredMonth) =>
  open('/pfjg_list', { ...of, timeType: 1, dateTime_time: `${year}/${month || 1}/1` })

/** The patrols of a month by unit, or the rates at which these find hazards. */
export const openPatrolCounts = (month: ScoredMonth) => open('/mbkh_xcs1', { ...month })
export const openHazardRates = (month: ScoredMonth) => open('/mbkh_yhs1', { ...month })

/** The patrols of a month, or their hazard rates, within one unit. */
export const openCountsWithin = (
  route: '/mbkh_xcs2' | '/mbkh_yhs2',
  { dwId, dwName }: CountedUnit,
  month: ScoredMonth,
) => open(route, { dwId, dwName, ...month })

/** The patrols behind the rate of a unit. */
export function openUnitRecords({ dwId, dwName }: CountedUnit, month: ScoredMonth) {
  keys.scoredRecordsOffset.drop()
  return open('/mbkh_yhslist', { dwId, dwName, ...month })
}

/** Those of one person. */
export function openPersonRecords({ dwId, userId }: CountedPerson, month: ScoredMonth) {
  keys.scoredRecordsOffset.drop()
  return open('/community_list_pfjg', { dwId, userId, ...month })
}

/** The duty behind a deduction, of a whole unit or of one leader. */
export const openScoredDuty = (unit: Id, duty: Id) =>
  open('/mbkh-table2', { dwId: unit, configId: duty })
export const openLeadersDuty = (leader: Id, year: number, duty: Id) =>
  open('/mbkh-table', { id: leader, year, configId: duty, ispfjg: 'true' })

// --- Duties ---

/** The leaders of one unit by role. */
export function openLeaders(unit: number | string, year = new Date().getFullYear()) {
  keys.dutyUnit.set(unit)
  keys.dutyYear.set(year)
  return open('/mbkh-intro')
}

/** Leader duty: the whole district, or in one edition the unit that the user answers for. */
export async function openLeaderDuty() {
  const reply = await ask<Permission | null>('/user/permission', {
    query: { userId: user.id },
    ok: 'read',
  })
  if (!reply) return
  const unit = reply.rows?.performanceReportDwId
  if (!does('dutiesByUnit')) return unit ? undefined : open('/mbkh')
  if (!unit) return
  keys.assessedUnit.set(unit)
  return openLeaders(unit)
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

// --- The tables of the special street ---

const tables = {
  '/tjlb': '工作汇总表',
  '/tjlb_mx': '工作汇总表(明细)',
  '/dwkhtjb': '单位考核统计表',
}

/** Lets the user choose another table for the same period, or the scores. */
export async function switchTable(shown: keyof typeof tables, period: Period) {
  const others = (Object.keys(tables) as (keyof typeof tables)[]).filter((path) => path !== shown)
  const chosen = await choose({
    choices: [
      ...others.map((id) => ({ id, name: tables[id] })),
      ...(rights.restricted.get() ? [] : [{ id: 'scores' as const, name: '考核结果' }]),
    ],
  })
  if (!chosen) return
  if (chosen.id === 'scores') return openRanking(period)
  keys.assessedMonth.drop()
  return open(chosen.id, toRoute(period))
}

/** The records behind one count of a unit. */
export function openStreetWork(
  { id: dwId, mc: title }: { id: Id; mc: string },
  count: { type: 1 | 2; selectType: number },
  period: Period,
) {
  const { timeType, dateTime_time: time } = toRoute(period)
  return open('/tjlb_list', { timeType, time, ...count, dwId, title })
}

/** The days of a month on which a unit has not patrolled. */
export function openMissedDays(
  unit: { id: number; mc: string } | null | undefined,
  { year: nian, month: yue }: Period,
) {
  keys.missedDaysOf.set({ id: unit?.id ?? '', mc: unit?.mc ?? '', nian, yue })
  keys.assessedStreet.set('Quellis街道')
  return open('/dwkhtjb_sq')
}

/** Who has lost the points of these days, or of one of them. */
export function openPersonPoints({ id: unitId, ...of }: keys.UnitMonth, day?: number) {
  keys.assessedPeople.set({ ...of, unitId, type: day ? 2 : 1, unitAssessmentId: day })
  return open('/dwkhtjb_sq_khxq')
}
