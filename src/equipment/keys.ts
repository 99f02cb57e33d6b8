// What opens the equipment to inspect.
import { launch, saved } from '@/common/store'

/** The user's app type, for the programs that read it of this launch only. */
export const appTypeOfLaunch = launch.text('appType')

/** "/index": the lists lead to the search of the day's board. */
export const boardOpenedFrom = saved.text<'/index'>('sbss_from')

/** 2: the record on display was deleted, so the patrol history that opened it takes out the row. */
export const deletedPatrol = launch.number('sssbxcshow')
