// What opens the data map and the statistics of patrols and publicity.
import type { PeriodContext } from '@/common/keys'
import { launch, saved } from '@/common/store'

/** The period of the patrol statistics, with the unit or person they are about. */
export interface PatrolPeriod extends PeriodContext {
  isChange?: number
  isChanges?: number
  dwId?: number | string
  bigClass?: number
}
export const patrolPeriod = launch.json<PatrolPeriod>('xctime')

/** 1: the statistics stand within the data map, 2: behind the patrol or publicity hub. */
export const withinPatrols = launch.number('sjcxtjshow')

/** Tab of the data map: 1 map, 2 patrols, 3 publicity. */
export const dataMapTab = launch.number('sjcxindex')

/** "Y": patrol statistics of the edition that inspects equipment. */
export const dravikPatrols = saved.text<'Y'>('dk_sbss_xcpctj')
