// Loads how far the plans of a unit are in one period, which all screens of them share.
import type { Id } from '@/common/store'
import { ref, shallowRef } from 'vue'
import { ask } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { period as handedOver } from '@/common/keys'
import { useEntry } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { fromContext, yearAndMonth, type Period } from '@/common/words/period'
import type { Completion, UnitCompletion } from './completion'

export function useCompletion({ units: withUnits }: { units: boolean }) {
  const period = shallowRef(fromContext())
  /** By kind: key, general, random. */
  const kinds = shallowRef<Partial<Completion>[]>()
  const units = shallowRef<UnitCompletion[]>()
  const failed = ref(false)
  let dwId: Id | undefined

  async function show(next: Period) {
    period.value = next
    const { year, month } = yearAndMonth(next)
    handedOver.set(
      month ? { timeType: 2, years: year, year: month } : { timeType: 1, years: year, chooseId: 0 },
    )
    kinds.value = units.value = undefined
    failed.value = false
    const load = <Rows>(path: string) =>
      ask<Rows | null>(path, {
        query: { userId: user.id, year, dwId, month },
        wait: false,
        latest: path,
      })
    const [below, ...counts] = await Promise.all([
      withUnits ? load<UnitCompletion[]>('/monitoringPlan/planStatistics1') : undefined,
      load<Completion>('/monitoringPlan/planFinishStatus1'),
      load<Completion>('/monitoringPlan/planFinishStatus2'),
      load<Completion>('/monitoringPlan/planFinishStatus3'),
    ])
    if (period.value !== next) return
    units.value = below && listIn(below.rows)
    // A kind without any plan may come empty.
    if (counts.every((reply) => reply)) kinds.value = counts.map((reply) => reply!.rows ?? {})
    failed.value = !kinds.value || (withUnits && !units.value)
  }

  // The home screen's other figures have periods of their own.
  useEntry({ leave: ({ to }) => to === '/index' && handedOver.drop() })

  return {
    period,
    kinds,
    units,
    failed,
    show,
    /** Begins with the period that was shown last; without a unit it is the whole district. */
    begin(unit?: Id) {
      dwId = unit
      return show(fromContext(handedOver.get()))
    },
  }
}
