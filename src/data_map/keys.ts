// What opens the data map and the statistics of patrols and publicity.
import type { PeriodContext } from '@/common/keys'
import { launch, saved } from '@/common/store'
import type { PatrolUnit } from './replies'

/** What the patrol statistics show: their period, and the unit or category that it is about. */
export interface PatrolPeriod extends PeriodContext {
  /** How they count, 1 or 2; and 1 if the backend offers a choice. */
  isChange?: number
  isChanges?: number
  dwId?: number | string
  /** The category whose records are listed. */
  bigClass?: number
}
export const patrolPeriod = launch.json<PatrolPeriod>('xctime')

/** The rows that led down to a unit: from the district, to a community, to the staff of a unit. */
export const patrolUnits = {
  '/index_subordinates': saved.json<PatrolUnit>('subordinateData'),
  '/index_communityS': saved.json<PatrolUnit>('subordinateData1'),
  '/index_thisLevels': saved.json<PatrolUnit>('subordinateData2'),
}
export type PatrolLevel = keyof typeof patrolUnits

/** The person whose patrols are listed; `operatorId` is who looks at them from the top. */
export interface PatrolPerson {
  userId: number
  operatorId?: string
  dwId?: number
  mc?: string
}
export const patrolPerson = launch.json<PatrolPerson>('patrol')

/** 1: the statistics stand within the data map, 2: behind the patrol or publicity hub. */
export const withinPatrols = launch.number('sjcxtjshow')

/** Tab of the data map: 1 map, 2 patrols, 3 publicity. */
export const dataMapTab = launch.number('sjcxindex')

/** "Y": patrol statistics of the edition that inspects equipment. */
export const dravikPatrols = saved.text<'Y'>('dk_sbss_xcpctj')
