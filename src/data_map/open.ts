// Ways to the data map and the statistics of patrols and publicity.
import { tappedFigure } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import * as keys from './keys'
import type { PatrolLevel, PatrolPeriod } from './keys'
import type { PatrolShare, PatrolUnit } from './replies'

/** The data map, with both statistics as its tabs. */
export function openDataMap() {
  keys.dataMapTab.set(1)
  keys.withinPatrols.set(1)
  keys.dravikPatrols.drop()
  keys.patrolPeriod.drop()
  return open('/data_map')
}

/** The patrols of the user's area in figures, from the patrol hub. */
export function openPatrolStats() {
  keys.patrolPeriod.drop()
  return open('/statistical_patrol')
}

/** The same of a unit below it. */
export function openPatrolLevel(route: PatrolLevel, unit: PatrolUnit, period: PatrolPeriod) {
  keys.patrolPeriod.set(period)
  keys.patrolUnits[route].set(unit)
  return open(route)
}

/** The patrols behind a category. */
export function openCategoryPatrols({ id, name }: PatrolShare, period: PatrolPeriod) {
  keys.patrolPeriod.set({ ...period, bigClass: id })
  tappedFigure.set({ mc: name })
  keys.patrolPerson.drop()
  return open('/statistical_lists')
}

/** The patrols of one person. */
export function openPersonPatrols(
  { id: userId, name: mc, dwId }: PatrolUnit,
  period: PatrolPeriod,
) {
  keys.patrolPeriod.set(period)
  const ofUnit = period.dwId !== undefined
  keys.patrolPerson.set(ofUnit ? { dwId, userId, mc } : { userId, operatorId: user.id })
  tappedFigure.set({ mc })
  return open('/statistical_lists')
}

/** Looks for patrols by days and a text. */
export const openPatrolSearch = () => open('/patrol_query')

/** The publicity of the user's area in figures, from the types of activity. */
export const openPublicityStats = () => open('/statistical')

/** The conditions of a search on the data map, which start from where the user works. */
export function openMapSearch(scope: keys.SearchScope) {
  keys.searchScope.set(scope)
  keys.mapSearch.drop()
  return open('/data_map_search')
}
