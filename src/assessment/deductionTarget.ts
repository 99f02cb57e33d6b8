// What caused a deduction, and so where a tap on it leads.
import { notice } from '@/common/showing/notices'
import { openRecord } from '@/patrol/open/records'
import { openPlanHub } from '@/supervision/open'
import { openTask } from '@/tasks/open'
import { openThreeYearTask } from '@/three_years/open'
import * as ways from './open'
import type { ScoreDeduction } from './scores'

/**
 * Class 3 is listed with undefined on purpose of the lookup: its task opens without a type in the
 * query.
 */
const taskKinds = { 3: undefined, 11: '专项任务', 12: '会议通知', 13: '情况通报' } as const

/** The way to it; none where nothing can be opened. */
export function deductionTarget(deduction: ScoreDeduction): (() => unknown) | undefined {
  const { id, dwid, dwname, year } = deduction
  // A deduction of a whole year has a null month, which becomes ''. openDeductionParts then dates
  // it to January: 2021/1/1.
  const month = { year, month: deduction.month || '' }
  const scored = true

  const sort = deduction.classConfigId
  // Choosing has no effect yet: each case returns a function, and stores and route change only
  // when that is called. A class without a case falls out of the switch and gives undefined.
  switch (sort) {
    case 1:
    case 8: {
      const period = { timeType: 1, chooseId: 0, years: year }
      return () => openPlanHub({ jd: dwid, sq: '', active: 2 }, { title: dwname, period })
    }
    case 6:
    case 7:
      // The class itself serves as configId, so class 6 asks for configId=6.
      return () =>
        ways.openDeductionParts({ type: '监督检查计划', dwId: dwid, configId: sort, dwname }, month)
    // This class splits further by configId; a missing or unlisted one goes to the parts, found by
    // the id of the deduction instead of the unit.
    case 2:
      switch (deduction.configId) {
        case 18:
          return () => ways.openPatrolCounts(month)
        case 19:
          return () => ways.openHazardRates(month)
        case 23:
          return () => void notice('该模块暂未开放')
        default:
          return () => ways.openDeductionParts({ type: '巡查排查', id, dwname }, month)
      }
    case 9:
    case 10: {
      const { patrolTroubleshoot, patrolTroubleshootInfoId, infoId } = deduction
      // Both classes hand over all three ids: 31 and 32 lead to the inspection, while 0 with
      // infoId 33 leads to the record in free form.
      const record = { inspection: patrolTroubleshoot, item: patrolTroubleshootInfoId }
      return () => openRecord({ ...record, free: infoId }, { scored })
    }
    case 3:
    case 11:
    case 12:
    case 13:
      return () =>
        openTask({ id: deduction.taskAssignId ?? '', side: 0, kind: taskKinds[sort], scored })
    case 4:
      return () => openThreeYearTask(deduction.formId ?? '', { scored })
    case 5:
      return () => ways.openScoredDuty(dwid, deduction.performanceReportConfigId ?? '')
  }
}
