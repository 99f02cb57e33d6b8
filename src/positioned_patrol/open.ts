// Ways to the positioned patrols, which follow routes of points.
import { does } from '@/common/customs'
import { open } from '@/common/moving/navigation'
import type { Id } from '@/common/store'
import { session, user } from '@/common/user'
import * as keys from './keys'
import type { PatrolSearch } from './queryPopup.vue'

/** The month of one unit's patrols; without a unit, that of the user. */
export function openCalendar(unit?: { id: number | string; name: string }) {
  keys.calendarMonth.set('')
  return open('/dwxc_1_calendar', unit ? { ...unit } : { id: '' })
}

/**
 * Whether the user may walk and change routes: in a street only where that walks too. The home screen may learn that
 * it is one when these screens are open already.
 */
export const walksRoutes = () => keys.ofStreet.get() !== '1' || does('streetWalks')

/** Where the user starts: street users choose a community first, except in one edition. */
export function openPositionedPatrol() {
  const street = keys.ofStreet.get() === '1'
  if (does('streetWalks')) {
    keys.ofStreet.set('')
    return openCalendar(street ? { id: '', name: user.unit?.jc ?? '' } : undefined)
  }
  if (!street) return openCalendar()
  keys.calendarMonth.set('')
  return open('/dwxc_jd')
}

interface OpenedPatrol {
  record: Id
  /** Of its route. */
  title: string
  from: keys.PatrolHeading['path']
  /** The unit that a street user looks at; the patrols of the user's own unit have none. */
  unit?: Id
}

/** A patrol to walk; to look at, for whoever comes from another unit. */
export function openLivePatrol({ record, title, from, unit = '' }: OpenedPatrol) {
  keys.livePatrol.set(record)
  keys.liveHeading.set({ name: title, path: from })
  return open('/dwxc_5_inspectionpoint', { id: unit })
}

/** The track of a patrol that has ended. */
export function openReplay({ record, title, from, unit = '' }: OpenedPatrol) {
  keys.replayedPatrol.set(record)
  keys.replayHeading.set({ name: title, path: from })
  return open('/dwxc_7_trajectories', { id: unit })
}

/** Which patrols of a unit their list shows: of some days, or what a search asks for. */
export function listPatrols(
  unit: string,
  { name = '', state, from, to }: Partial<PatrolSearch> = {},
) {
  keys.patrolQuery.set({
    userId: user.id,
    mc: name,
    zt: state ?? '',
    beginDate: from,
    endDate: to,
    phone: session.tel.get(),
    dwId: unit,
  })
}

/** Their list; a unit of "" is the user's own. */
export const openPatrols = (unit: string) => open('/dwxc_2_linelist', { id: unit })

/** The routes of a unit, and the cards from which the user's own patrols begin. */
export const openRoutes = (unit: string) => open('/dwxc_2_Pointcreation', { id: unit })
export const openRouteCards = () => open('/dwxc_4_maplist')

/** The points of a route on a map. */
export function openRoute(route: { name: string; dataid: Id; dwId: Id }) {
  keys.shownRoute.set(route)
  return open('/dwxc_3_Pointline')
}

/** Changes a route. */
export function openRouteEditor(route: Id) {
  keys.editedRoute.set(route)
  return open('/dwxc_6_xg')
}
