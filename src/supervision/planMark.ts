// How a plan stands: a planned month that has passed without an inspection makes it late.
import type { Period } from '@/common/words/period'

export type PlanMark = 'late' | 'open'

interface Standing {
  /** Exactly true when all of it is done. */
  state?: boolean | null
  /** The planned months in any writing: "3,9", "3月、9月", or "1到6" for some time within these. */
  month?: string | number | null
  /** How many of the months have an inspection. */
  done?: number | null
}

const monthsIn = (text: Standing['month']) => {
  const months = (String(text ?? '').match(/\d+/g) ?? []).map(Number)
  return String(text).includes('到') ? months.slice(-1) : months
}

/** The mark of a plan within a year or a month; a finished one needs none. */
export function planMark(
  { state, month, done }: Standing,
  { kind, year, month: shown }: Pick<Period, 'kind' | 'year' | 'month'>,
  today = new Date(),
): PlanMark | undefined {
  if (state === true) return
  const asked = kind === 'month' ? [shown] : monthsIn(month)
  const passed = asked.filter((one) => new Date(year, one) <= today).length
  // Two inspections may have been made in one month, and none in another.
  const isOver = passed > 0 && passed === asked.length
  return isOver || passed > (done ?? 0) ? 'late' : 'open'
}
