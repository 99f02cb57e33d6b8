// What opens the duties of a unit's leaders.
import { saved } from '@/common/store'

/** The unit whose leaders are shown, and the year. */
export const dutyUnit = saved.id('abandonid')
export const dutyYear = saved.number('year')

/** The same unit for other programs. */
export const assessedUnit = saved.id('mbkhinfoid')
