// What opens the calendar of positioned patrols.
import { saved } from '@/common/store'

/** The month on display as 2024/03; "" is the current one. */
export const calendarMonth = saved.text('dwxc_1_time')

/** "1": a street, whose users see no route maps and change no routes. */
export const ofStreet = saved.text<'1' | ''>('index_rankdwlev')
