// Figures that belong to a period: those of the last choice count, whichever answer comes last.
import { ref, shallowRef } from 'vue'
import type { Period } from '../words/period'

export type PeriodFigures<Figures> = ReturnType<typeof usePeriodFigures<Figures>>

export function usePeriodFigures<Figures>(
  first: Period,
  /** Answers nothing when the user has been told why there are none. */
  load: (period: Period) => Promise<Figures | null | undefined>,
) {
  const period = shallowRef(first)
  const figures = shallowRef<Figures>()
  const failed = ref(false)

  return {
    period,
    figures,
    failed,
    /** Another period, or the same one anew. */
    async show(next: Period = { ...period.value }) {
      period.value = next
      figures.value = undefined
      failed.value = false
      const found = await load(next)
      if (period.value !== next) return
      figures.value = found ?? undefined
      failed.value = !found
    },
  }
}
