// Lists of the records that were made for plans.
import { ask, type Fields } from '@/common/asking/ask'
import { period } from '@/common/keys'
import type { RowListOptions } from '@/common/showing/useRowList'
import { user } from '@/common/user'
import { fromContext, yearAndMonth } from '@/common/words/period'
import { useRecordList } from '@/patrol/records/useRecordList'
import { figuresCommunity } from './keys'
import { openPlanItem } from './open'
import { recordOf, type PlanItemRow, type PlanItems } from './planItems'

export const usePlanItems = (options: Omit<RowListOptions<PlanItemRow>, 'open'>) =>
  useRecordList<PlanItemRow>({
    record: recordOf,
    open: openPlanItem,
    ...options,
  })

/** One page of those for the plans of one kind. */
export async function askPlanItems(query: Fields) {
  const reply = await ask<PlanItems | null>('/monitoringPlan/planList', {
    query,
    wait: false,
  })
  return reply && { rows: reply.rows?.list, total: reply.rows?.total ?? 0 }
}

/** Those for one kind, 1 to 3, in the community and the period whose figures are shown. */
export function useFiguresItems(type: number, begin?: () => unknown) {
  const size = 10
  return usePlanItems({
    size,
    beside: true,
    begin,
    load: (page) =>
      askPlanItems({
        userId: user.id,
        dwId: user.rank === 3 ? '' : (figuresCommunity.id.get() ?? ''),
        type,
        page,
        pageSize: size,
        ...yearAndMonth(fromContext(period.get())),
      }),
  })
}
