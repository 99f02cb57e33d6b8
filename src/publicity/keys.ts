// What opens the publicity records.
import { launch } from '@/common/store'

/** The record on display, and the list that opened it. */
export const shownPublicity = launch.json<{ id: number | string; lujing?: string }>('todetail')
