// The feature tiles of the home screen: how they look, who sees them, where they lead.
import {
  IconAlertTriangle,
  IconBuildings,
  IconChartPie,
  IconClipboardList,
  IconFileAnalytics,
  IconInbox,
  IconMapPinCheck,
  IconRippleUp,
  IconShieldSearch,
  IconSitemap,
  IconSpeakerphone,
  IconTargetArrow,
  IconTrophy,
  IconUserStar,
} from '@tabler/icons-vue'
import { computed, ref, type Component, type Ref } from 'vue'
import { openDepartmentArchives } from '@/archive_stats/open'
import { openArchiveHub, openEstate } from '@/archives/open'
import { openLeaderDuty, openScores } from '@/assessment/open'
import { ask } from '@/common/asking/ask'
import { leftNewsBy } from '@/common/keys'
import { useEntry } from '@/common/moving/navigation'
import { notice } from '@/common/showing/notices'
import { drop } from '@/common/store'
import { rights, user } from '@/common/user'
import { dravikPatrols } from '@/data_map/keys'
import { openDataMap } from '@/data_map/open'
import { boardOpenedFrom } from '@/equipment/keys'
import { openWaterLevel } from '@/geohazard/open'
import { openHazardFigures } from '@/hazards/open'
import { openPatrols } from '@/patrol/open/hub'
import { settings } from '@/platform/settings'
import { openPositionedPatrol } from '@/positioned_patrol/open'
import { openPublicity } from '@/publicity/open'
import { openPlanFigures, openStructure, openWorkReport } from '@/supervision/open'
import { openTaskList, openThreeYearActions } from '@/tasks/open'
import type { TileRights } from './homeRights'

/**
 * The tile's shown and open receive the same TileRights: useTiles filters by the one, and openTile
 * calls the other once its offline checks have passed.
 */
export interface HomeTile {
  /** The number by which a stored menu names it. */
  id: number
  label: string
  icon: Component
  color: string
  /** Used every working day, so it stays in reach of the thumb. */
  daily?: true
  /** Who sees it; everybody unless given. */
  shown?: (to: TileRights) => boolean
  open: (to: TileRights) => unknown
}

const work = '#0966e3'
const figures = '#6a4ce0'
const water = '#0b7f8c'
const people = '#b45309'

/**
 * These two ids are also compared outside the menu: tasks decides which tile can carry the dot,
 * patrols which one still opens offline. Using the constants in the menu keeps both checks in step
 * with it.
 */
const tasks = 1
const patrols = 3

/** In the order of their display. */
export const homeMenu: HomeTile[] = [
  {
    id: 8,
    label: '目标考核',
    icon: IconTrophy,
    color: people,
    shown: ({ assessment, restricted }) => assessment && !restricted,
    open: openScores,
  },
  {
    id: 0,
    label: '监督检查计划',
    icon: IconClipboardList,
    color: work,
    // The title is read at the tap, not when the menu is built, because askUnit stores it only
    // once the backend has answered. Until then the figures open with an empty title. '区安委会' is
    // passed on as 'Ostrin区', any other title unchanged.
    open() {
      const title = rights.unitTitle.get() ?? ''
      return openPlanFigures(title === '区安委会' ? 'Ostrin区' : title)
    },
  },
  {
    id: 10,
    label: '三年行动',
    icon: IconTargetArrow,
    color: work,
    // Only an explicit 0 hides the tile. While the number is undefined, because its request
    // failed, the tile stays visible.
    shown: ({ threeYears }) => threeYears !== 0,
    open: openThreeYearActions,
  },
  { id: tasks, label: '任务交办', icon: IconInbox, color: work, daily: true, open: openTaskList },
  { id: 2, label: '宣传部署', icon: IconSpeakerphone, color: people, open: openPublicity },
  {
    id: patrols,
    label: '巡查排查',
    icon: IconShieldSearch,
    color: work,
    daily: true,
    open: openPatrols,
  },
  {
    id: 4,
    label: '隐患整治',
    icon: IconAlertTriangle,
    color: work,
    daily: true,
    open: openHazardFigures,
  },
  {
    id: 12,
    label: '领导履职',
    icon: IconUserStar,
    color: people,
    // A role that is not known yet is undefined and passes both comparisons, so the tile shows
    // until role 2 or 5 is told.
    shown: ({ role }) => role !== 2 && role !== 5,
    open: openLeaderDuty,
  },
  {
    id: 5,
    label: '辖企档案',
    icon: IconBuildings,
    color: figures,
    // The order matters: a unit whose title is listed in settings.estates goes to its estate even
    // if it is also a department. Next come departments, for which askUnit sets an id, and
    // everybody else gets the hub.
    open({ department }) {
      const title = rights.unitTitle.get() ?? ''
      if (settings.estates.includes(title)) return openEstate(rights.planUnit.get() ?? '', title)
      return department ? openDepartmentArchives(department) : openArchiveHub()
    },
  },
  {
    id: 11,
    label: '管理架构',
    icon: IconSitemap,
    color: people,
    shown: ({ specialStreet }) => specialStreet,
    open: openStructure,
  },
  { id: 7, label: '数据查询', icon: IconChartPie, color: figures, open: openDataMap },
  {
    id: 9,
    label: '点位巡查',
    icon: IconMapPinCheck,
    color: work,
    shown: ({ positionedPatrol }) => positionedPatrol !== 0,
    open: openPositionedPatrol,
  },
  {
    id: 20,
    label: '工作通报',
    icon: IconFileAnalytics,
    color: figures,
    shown: ({ appType }) => appType === 'SECURITY_TOLLAN',
    open: openWorkReport,
  },
  {
    id: 21,
    label: '水位预警',
    icon: IconRippleUp,
    color: water,
    shown: ({ waterLevel }) => waterLevel,
    open: openWaterLevel,
  },
]

/** What a tap on a tile does. */
function openTile(tile: HomeTile, to: TileRights) {
  // Set and dropped before the offline checks, so this happens even when the tap ends in a notice
  // and opens nothing.
  leftNewsBy.set(1)
  drop(dravikPatrols, boardOpenedFrom)
  // Only this app type is held back offline; others go straight to tile.open. A user without a
  // known unit counts as not being of level 3 and gets the first notice, whichever tile was
  // tapped. At level 3 the patrols tile alone passes.
  if (!navigator.onLine && user.appType === 'SECURITY_DRAVIK') {
    if (user.unit?.lev !== 3) return notice('当前无网络，请确定网络连接是否正常')
    if (tile.id !== patrols) return notice('当前无网络，仅巡查排查可做')
  }
  return tile.open(to)
}

/** The tiles of the user, with a dot while there are tasks that nobody has opened. */
export function useTiles(known: Ref<TileRights | undefined>, failed: Ref<boolean>) {
  const newTasks = ref(false)
  useEntry({
    async enter() {
      const reply = await ask<number>('/taskAssign/showIsCheck', {
        query: { userId: user.id },
        wait: false,
        other: 'silent',
        broken: 'silent',
      })
      // Without a reply the dot keeps its last state, so a failed request neither shows nor clears
      // it.
      if (reply) newTasks.value = reply.rows === 1
    },
  })

  return computed(() => {
    const to = known.value
    // A failed refresh empties the screen even if rights from an earlier answer are still in
    // known.
    if (!to || to.gasStation || failed.value) return []
    return homeMenu
      .filter(({ shown }) => !shown || shown(to))
      .map((tile) => ({
        ...tile,
        dot: tile.id === tasks && newTasks.value,
        // The tap keeps the rights of this computation; when known is replaced, the list is
        // computed anew and its taps get the new ones.
        tap: () => openTile(tile, to),
      }))
  })
}
