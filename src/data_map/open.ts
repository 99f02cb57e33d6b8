// Ways to the data map and the statistics of patrols and publicity.
import { period, tappedFigure } from '@/common/keys'
import { open } from '@/common/moving/navigation'
import { drop } from '@/common/store'
import { user } from '@/common/user'
import * as keys from './keys'
import type { PatrolLevel, PatrolPeriod, PublicityPlace, PublicityQuery } from './keys'
import type { PatrolShare, PatrolUnit, PublicityUnit } from './replies'

/** The data map, with both statistics as its tabs. */
export function openDataMap() {
  keys.dataMapTab.set(1)
  keys.withinPatrols.set(1)
  keys.dravikPatrols.drop()
  drop(keys.patrolPeriod, period)
  return open('/data_map')
}

/** The patrols of the user's area in figures, from the patrol hub. */
export function openPatrolStats() {
  keys.patrolPeriod.drop()
  return open('/statistical_patrol')
}

/** The patrols of a unit below the one on display, in figures. */
export function openPatrolLevel(route: PatrolLevel, unit: PatrolUnit, shown: PatrolPeriod) {
  keys.patrolPeriod.set(shown)
  keys.patrolUnits[route].set(unit)
  return open(route)
}

/** The patrols behind a category. */
export function openCategoryPatrols({ id, name }: PatrolShare, shown: PatrolPeriod) {
  keys.patrolPeriod.set({ ...shown, bigClass: id })
  tappedFigure.set({ mc: name })
  keys.patrolPerson.drop()
  return open('/statistical_lists')
}

/** The patrols of one person. */
export function openPersonPatrols({ id: userId, name: mc, dwId }: PatrolUnit, shown: PatrolPeriod) {
  keys.patrolPeriod.set(shown)
  const ofUnit = shown.dwId !== undefined
  keys.patrolPerson.set(ofUnit ? { dwId, userId, mc } : { userId, operatorId: user.id })
  tappedFigure.set({ mc })
  return open('/statistical_lists')
}

/** Looks for patrols by days and a text. */
export const openPatrolSearch = () => open('/patrol_query')

/** The publicity of the user's area in figures, from the types of activity. */
export function openPublicityStats() {
  period.drop()
  return open('/statistical')
}

/** The publicity of a unit below the one on display, in figures; `staff`: only its own. */
export function openPublicityLevel(
  route: '/index_subordinate' | '/index_community' | '/index_thisLevel',
  { id: dwId, lev }: PublicityUnit,
  { name, staff, grouping }: { name: string; staff?: boolean; grouping?: number },
) {
  if (grouping) keys.publicityGrouping.set(grouping)
  keys.publicityLevel.set(lev)
  return open(route, { dwId, name, ...(staff && { type: 3 }) })
}

/** The publicity records behind a figure. */
export function openPublicityList(query: PublicityQuery) {
  keys.publicityQuery.set(query)
  return open('/statistical_list')
}

/** Looks for publicity records in a unit, by days and a text. */
export function openPublicitySearch(scope: PublicityPlace) {
  keys.publicityScope.set(scope)
  return open('/statistical_query')
}

/** The conditions of a search on the data map, which start from where the user works; see `readScope`. */
export function openMapSearch() {
  keys.mapSearch.drop()
  return open('/data_map_search')
}

/** The hundred-day campaign, in figures. */
export const openCampaign = () => open('/brxd_tj')

/** What stands behind a count of the campaign: of one unit, or without `unitId` of all. */
export function openCampaignList(
  route: '/brxd_list' | '/byxc_list',
  word: string,
  drill: keys.CampaignDrill,
) {
  keys.campaignDrill.set(drill)
  keys.campaignWord.set(word)
  keys.campaignOfUnit.set(drill.unitId === undefined ? 1 : 2)
  return open(route)
}
