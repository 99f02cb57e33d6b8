// What opens the publicity records and their forms.
import { launch, saved } from '@/common/store'
import type { ActivityType } from './replies'

/** The record on display, and the list that opened it. */
export const shownPublicity = launch.json<{ id: number | string; lujing?: string }>('todetail')

/** The type that was tapped last, and the screen on which. */
export const chosenType = launch.json<ActivityType & { router: string }>('choosestyle')
/** Ids of all chosen types, joined by commas. */
export const chosenTypes = launch.text('xcbslistid')

/** The leaders whose duty a new record fulfils: their ids, joined by commas. */
export const dutyLeaders = launch.text('allid')

/** Types of the records that count for an assigned task, where only some do. */
export const taskTypes = saved.text('deploymentId')
