// Whose plans a screen shows, and of which period.
import type { LocationQuery } from 'vue-router'
import { someDistrict } from '@/common/customs'
import { period } from '@/common/keys'
import { fromContext } from '@/common/words/period'
import { ownPlans, planTableTitle, planTitle } from './keys'

/** The unit: its names, of which the second one counts where there are both. */
export interface PlansOf {
  title?: string
  tableTitle?: string
  /** The bureau of the district looks after the plans of the others; its own bear no marks. */
  own?: boolean
}
export const shownPlans = (): PlansOf => ({
  title: planTitle.get(),
  tableTitle: planTableTitle.get(),
  own: { 1: true, 2: false }[ownPlans.get() ?? 0],
})

export const planHeading = ({ title, tableTitle }: PlansOf) =>
  `${tableTitle || title || someDistrict}监督检查计划`

/** The period of the figures before it; plans that a search found have a year of their own. */
export const planPeriod = ({ year }: LocationQuery) =>
  fromContext(year ? { years: String(year) } : period.get())
