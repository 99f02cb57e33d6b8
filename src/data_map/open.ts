// Ways to the data map and the statistics of patrols and publicity.
import { open } from '@/common/moving/navigation'
import * as keys from './keys'

/** The data map, with both statistics as its tabs. */
export function openDataMap() {
  keys.dataMapTab.set(1)
  keys.withinPatrols.set(1)
  keys.dravikPatrols.drop()
  return open('/data_map')
}

/** The patrols of the user's area in figures, from the patrol hub. */
export function openPatrolStats() {
  keys.patrolPeriod.drop()
  return open('/statistical_patrol')
}

/** The publicity of the user's area in figures, from the types of activity. */
export const openPublicityStats = () => open('/statistical')
