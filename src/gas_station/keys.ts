// What opens the forms of gas stations, and how the form of a check speaks with that of a hazard.
import { launch } from '@/common/store'
import type { CheckItem } from './replies'
import type { SelfCheckHazard } from './selfCheck'

/** What was found at each check item; the hazard's form writes into it. */
export const foundHazards = launch.list<SelfCheckHazard>('hiddenDangerList')
/** Place of the item whose hazard is written, its options, and the name of the check. */
export const hazardPlace = launch.number('listindex')
export const hazardOptions =
  launch.list<NonNullable<CheckItem['subPatrolConfigList']>[number]>('checkTypelist')
export const checkName = launch.text('jyztext')

/** 1: a new report, 2: the one that the query names. */
export const reportMode = launch.number('jyz_zdgy_xzshow')
