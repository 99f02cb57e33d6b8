// Where the home screen leads: the ways into a dozen subsystems. Its first picture needs none of them,
// so they come behind it; see `lead`.
import 'virtual:screens'
import { openDepartmentArchives } from '@/archive_stats/open'
import { openArchiveHub, openEstate } from '@/archives/open'
import { openLeaderDuty, openScores } from '@/assessment/open'
import { does, someDistrict } from '@/common/customs'
import { leftNewsBy } from '@/common/keys'
import { currentVisit } from '@/common/moving/navigation'
import { notice, shown } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { rights, user } from '@/common/user'
import { openEmergencyUses, openHouseholds, openVotes } from '@/community_services/open'
import { dravikPatrols } from '@/data_map/keys'
import { openCampaign, openDataMap } from '@/data_map/open'
import { boardOpenedFrom } from '@/equipment/keys'
import { openProcessReports, openSelfChecks, openStations } from '@/gas_station/open'
import { openWaterLevel } from '@/geohazard/open'
import { openHazardFigures } from '@/hazards/open'
import { openPatrols } from '@/patrol/open/hub'
import { settings } from '@/platform/settings'
import { openPositionedPatrol } from '@/positioned_patrol/open'
import { openPublicity } from '@/publicity/open'
import { openPlanFigures, openStructure, openWorkReport } from '@/supervision/open'
import { openTaskList } from '@/tasks/open'
import { openThreeYearActions } from '@/three_years/open'
import { patrols, type TileId } from './menu'
import type { HomeRights, TileRights } from './rights'

export { openSelfCheck } from '@/gas_station/open'
export { openScanner } from '@/patrol/open/scanner'
export { openTask } from '@/tasks/open'
export { openHazardFigures, openThreeYearActions }

const tileWays: Record<TileId, (to: TileRights) => unknown> = {
  0() {
    const title = rights.unitTitle.get() ?? ''
    return openPlanFigures(title === '区安委会' ? someDistrict : title)
  },
  1: openTaskList,
  2: openPublicity,
  3: openPatrols,
  4: openHazardFigures,
  5({ department }) {
    const title = rights.unitTitle.get() ?? ''
    if (settings.estates.includes(title)) return openEstate(rights.planUnit.get() ?? '', title)
    return department ? openDepartmentArchives(department) : openArchiveHub()
  },
  7: openDataMap,
  8: openScores,
  9: openPositionedPatrol,
  10: openThreeYearActions,
  11: openStructure,
  12: openLeaderDuty,
  13: openEmergencyUses,
  14: ({ told }) => openHouseholds(told?.residential),
  15: openCampaign,
  16: openVotes,
  17: openSelfChecks,
  18: () => openProcessReports(),
  19: openStations,
  20: openWorkReport,
  21: openWaterLevel,
}

type Needed = keyof HomeRights['needed']
/** What decides where a tile leads, or what stands behind it: a tap waits where nobody has told it yet. */
const goesBy: Partial<Record<TileId, Needed[]>> = {
  0: ['rank'],
  3: ['gasStation'],
  5: ['gasStation', 'rank', 'specialStreet'],
  7: ['specialStreet'],
  8: ['specialStreet'],
  9: ['rank'],
  10: ['rank'],
  12: ['specialStreet'],
}

/** What a tap on a tile does. */
export async function openTile(id: TileId, { known, needed }: HomeRights) {
  leftNewsBy.set(1)
  if (!navigator.onLine && does('inspectsEquipment')) {
    if (user.unit?.lev !== 3) return notice('当前无网络，请确定网络连接是否正常')
    if (id !== patrols) return notice('当前无网络，仅巡查排查可做')
  }
  const told = (names: Needed[] = []) =>
    Promise.all(names.map((name) => known.value[name] ?? needed[name].atTap()))
  await told(goesBy[id])
  // Of the patrols only the equipment of an estate goes by its unit.
  if (id === patrols && does('inspectsEquipment') && user.unit?.lev === 3) await told(['rank'])
  const visit = currentVisit()
  const before = [...shown.notices]
  drop(dravikPatrols, boardOpenedFrom)
  await tileWays[id](known.value)
  // Some roles have nothing behind a tile; whoever has tapped it should know.
  const silent = visit === currentVisit() && shown.notices.every((one) => before.includes(one))
  if (silent) void notice('该模块暂未开放')
}
