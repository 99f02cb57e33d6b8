// What the positioned patrols hand on: which month, which patrol, and where it was opened.
import { launch, saved, type Id } from '@/common/store'

export { ofStreet } from '@/home/keys'

/** The month on display as 2024/03; "" is the current one. */
export const calendarMonth = saved.text('dwxc_1_time')

/** The title of a patrol's route, and the list that opened it. */
export interface PatrolHeading {
  name: string
  path: '/dwxc_4_maplist' | '/dwxc_2_linelist'
}

/** The patrol that is walked. */
export const livePatrol = saved.id('dwxc_4_maplist_mapdataid')
export const liveHeading = saved.json<PatrolHeading>('dwxc_5_back')

/** The patrol whose track is shown again. */
export const replayedPatrol = saved.id('dwxc_7_dataid')
export const replayHeading = saved.json<PatrolHeading>('dwxc_7_back')

/** What the list of patrols shows; a field that is missing is not asked for. */
export const patrolQuery = saved.json<{
  userId?: string
  /** Part of a name. */
  mc?: string
  /** 0 running, 1 ended, "" both. */
  zt?: 0 | 1 | ''
  /** yyyy-MM-dd */
  beginDate?: string
  endDate?: string
  phone?: string
  dwId?: string
}>('dwxc_2_linelist_params')

/** The route that is shown on a map. */
export const shownRoute = launch.json<{ name: string; dataid: Id; dwId: Id }>('dwxc_3_data')

/** The route that is changed, its place in the list, and where the list was scrolled to. */
export const editedRoute = saved.id('dwxc_bj_id')
export const editedPlace = saved.number('dwxc_bj_index')
export const routesOffset = launch.number('dwxc_2_Pointcreation_scroll')

/** How the editor left a route, for the list that opened it: `changedRecord` holds it. */
export interface EditedRoute {
  title: string
  /** Number of points. */
  dianwei: number
  /** Names of its weekdays. */
  dataList: string[]
  time1?: string
  time2?: string
  time3?: string
  time4?: string
}
