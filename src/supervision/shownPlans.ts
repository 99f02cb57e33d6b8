// The name of the unit whose plans are shown.
import { planTableTitle, planTitle } from './keys'

export const planHeading = () =>
  `${planTableTitle.get() || planTitle.get() || 'Ostrin区'}监督检查计划`
