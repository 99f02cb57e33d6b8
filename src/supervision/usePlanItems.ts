// The records that were made for the plans of one kind, in the unit whose figures are shown.
import { ask } from '@/common/asking/ask'
import { period } from '@/common/keys'
import { user } from '@/common/user'
import { fromContext, yearAndMonth } from '@/common/words/period'
import { useRecordList } from '@/patrol_records/useRecordList'
import { figuresCommunity } from './keys'
import { openPlanItem } from './open'
import type { PlanItemRow, PlanItems } from './planItems'

export function usePlanItems(kind: 1 | 2 | 3, begin?: () => unknown) {
  const size = 10
  return useRecordList<PlanItemRow>({
    size,
    beside: true,
    begin,
    async load(page) {
      const { year, month } = yearAndMonth(fromContext(period.get()))
      const dwId = user.rank === 3 ? '' : (figuresCommunity.id.get() ?? '')
      const reply = await ask<PlanItems | null>('/monitoringPlan/planList', {
        query: { userId: user.id, dwId, type: kind, page, pageSize: size, year, month },
        wait: false,
      })
      return reply && { rows: reply.rows?.list, total: reply.rows?.total ?? 0 }
    },
    record: (row) => ({
      inspection: row.patrolTroubleshootId,
      item: row.patrolTroubleshootInfoId,
      free: row.noweInfoId,
    }),
    open: openPlanItem,
  })
}
