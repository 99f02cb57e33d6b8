// Whose plans a screen shows, and of which period.
import type { LocationQuery } from 'vue-router'
import { period } from '@/common/keys'
import { fromContext } from '@/common/words/period'
import { planTableTitle, planTitle } from './keys'

/** Names of the unit that head its plans: the second one where there are both. */
export interface PlanNames {
  title?: string
  tableTitle?: string
}
export const planNames = (): PlanNames => ({
  title: planTitle.get(),
  tableTitle: planTableTitle.get(),
})

export const planHeading = ({ title, tableTitle }: PlanNames) =>
  `${tableTitle || title || 'Ostrin区'}监督检查计划`

/** The period of the figures before it; plans that a search found have a year of their own. */
export const planPeriod = ({ year }: LocationQuery) =>
  fromContext(year ? { years: String(year) } : period.get())
