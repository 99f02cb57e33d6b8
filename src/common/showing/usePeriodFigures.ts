// Figures that belong to a period: those of the last choice count, whichever answer comes last.
import { ref, shallowRef } from 'vue'
import type { Period } from '../words/period'

export type PeriodFigures<Figures> = ReturnType<typeof usePeriodFigures<Figures>>

export function usePeriodFigures<Figures>(
  first: Period,
  /** Answers nothing when the user has been told why there are none. */
  load: (period: Period) => Promise<Figures | null | undefined>,
  /** Keeps the period that the user has chosen. */
  keep?: (period: Period) => unknown,
) {
  const period = shallowRef(first)
  const figures = shallowRef<Figures>()
  const failed = ref(false)

  async function fill(next: Period) {
    period.value = next
    failed.value = false
    const found = await load(next)
    if (period.value !== next) return
    figures.value = found || undefined
    failed.value = !found
  }

  return {
    period,
    figures,
    failed,
    /** Another period, or the same one anew. */
    show(next?: Period) {
      if (next) keep?.(next)
      figures.value = undefined
      return fill(next ?? { ...period.value })
    },
    /** Asks again for what is on display; it stays, and keeps its place, until the answer is there. */
    renew: () => fill({ ...period.value }),
  }
}
