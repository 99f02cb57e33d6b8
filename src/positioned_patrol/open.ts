// Ways to the positioned patrols, which follow routes of points.
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import * as keys from './keys'

/** The month of one unit's patrols; without a unit, that of the user. */
export function openCalendar(unit?: { id: number | string; name: string }) {
  keys.calendarMonth.set('')
  return open('/dwxc_1_calendar', unit ? { ...unit } : { id: '' })
}

/** Where the user starts: street users choose a community first, except in one edition. */
export function openPositionedPatrol() {
  const street = keys.ofStreet.get() === '1'
  if (user.appType === 'SECURITY_OSTRIN') {
    keys.ofStreet.set('')
    return openCalendar(street ? { id: '', name: user.unit?.jc ?? '' } : undefined)
  }
  if (!street) return openCalendar()
  keys.calendarMonth.set('')
  return open('/dwxc_jd')
}
