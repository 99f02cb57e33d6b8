// The feature tiles of the home screen: how they look, who sees them, what a tap does.
import {
  IconAlertTriangle,
  IconBuildings,
  IconChartPie,
  IconClipboardCheck,
  IconClipboardList,
  IconFileAnalytics,
  IconFlame,
  IconGasStation,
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
import { computed, ref, shallowRef, watch, type Component } from 'vue'
import { ask } from '@/common/asking/ask'
import { does } from '@/common/customs'
import { useEntry } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { lead } from './lead'
import type { HomeRights, TileRights } from './rights'

/** The numbers by which a stored menu names its tiles. */
export type TileId =
  0 | 1 | 2 | 3 | 4 | 5 | 7 | 8 | 9 | 10 | 11 | 12 | 13 | 14 | 15 | 16 | 17 | 18 | 19 | 20 | 21

export interface HomeTile {
  id: TileId
  label: string
  icon: Component
  color: string
  /** Used every working day, so it stays in reach of the thumb. */
  daily?: true
  /** The keepers of gas stations have these, and no others. */
  station?: boolean
  /** For whom there is nothing behind it: a tap only says so. */
  closed?: (to: TileRights) => boolean
  /** Who sees it; everybody unless given. */
  shown?: (to: TileRights) => boolean
}

/** Only streets and what ranks above them have such figures. */
const ranksLow = ({ rank = 0 }: TileRights) => rank > 2

const work = '#0966e3'
const figures = '#6a4ce0'
const water = '#0b7f8c'
const people = '#b45309'

const tasks = 1
export const patrols = 3

/** In the order of their display. */
export const homeMenu: HomeTile[] = [
  {
    id: 8,
    label: '目标考核',
    icon: IconTrophy,
    color: people,
    shown: ({ assessment, restricted }) => !!assessment && !restricted,
  },
  {
    id: 0,
    label: '监督检查计划',
    icon: IconClipboardList,
    color: work,
    closed: ranksLow,
  },
  {
    id: 10,
    label: '三年行动',
    icon: IconTargetArrow,
    color: work,
    closed: ranksLow,
    shown: ({ threeYears }) => threeYears !== undefined && threeYears !== 0,
  },
  { id: tasks, label: '任务交办', icon: IconInbox, color: work, daily: true },
  { id: 2, label: '宣传部署', icon: IconSpeakerphone, color: people },
  {
    id: patrols,
    label: '巡查排查',
    icon: IconShieldSearch,
    color: work,
    daily: true,
  },
  {
    id: 4,
    label: '隐患整治',
    icon: IconAlertTriangle,
    color: work,
    daily: true,
    closed: ({ role }) => role === null,
  },
  {
    id: 12,
    label: '领导履职',
    icon: IconUserStar,
    color: people,
    shown: ({ role }) => role !== undefined && role !== 2 && role !== 5,
  },
  {
    id: 5,
    label: '辖企档案',
    icon: IconBuildings,
    color: figures,
  },
  {
    id: 11,
    label: '管理架构',
    icon: IconSitemap,
    color: people,
    shown: ({ specialStreet }) => !!specialStreet,
  },
  { id: 7, label: '数据查询', icon: IconChartPie, color: figures },
  {
    id: 9,
    label: '点位巡查',
    icon: IconMapPinCheck,
    color: work,
    shown: ({ positionedPatrol }) => positionedPatrol !== 0,
  },
  {
    id: 20,
    label: '工作通报',
    icon: IconFileAnalytics,
    color: figures,
    shown: ({ appType }) => does('reportsWork', appType ?? ''),
  },
  {
    id: 21,
    label: '水位预警',
    icon: IconRippleUp,
    color: water,
    shown: ({ waterLevel }) => !!waterLevel,
  },
  {
    id: 19,
    label: '加油站',
    icon: IconGasStation,
    color: figures,
    shown: ({ supervisesStations }) => !!supervisesStations,
  },
  { id: 18, label: '重点工艺上报', icon: IconFlame, color: work, station: true, daily: true },
  {
    id: 17,
    label: '日周月检查',
    icon: IconClipboardCheck,
    color: work,
    station: true,
    daily: true,
  },
]

/** Behind them stand those that few people have, which come with `HomeVisit`. */
export const moreTiles = shallowRef<HomeTile[]>([])

/** Whether somebody with these rights sees a tile. */
export const isShown = ({ station = false, shown }: HomeTile, to: TileRights) =>
  station === !!to.gasStation && (!shown || shown(to))

/** The tiles that stand stay where they are; what comes late goes behind them. */
const joined = <Tile>(standing: Tile[], allowed: Tile[]): Tile[] => [
  ...standing.filter((tile) => allowed.includes(tile)),
  ...allowed.filter((tile) => !standing.includes(tile)),
]

/** The tiles of the user, with a dot while there are tasks that nobody has opened. */
export function useTiles(to: HomeRights) {
  const newTasks = ref(false)
  const standing = shallowRef<HomeTile[]>([])
  const allowed = computed(() =>
    to.menu.value === 'told'
      ? [...homeMenu, ...moreTiles.value].filter((tile) => isShown(tile, to.known.value))
      : [],
  )
  watch(allowed, (now) => (standing.value = joined(standing.value, now)), { immediate: true })

  useEntry({
    async enter() {
      standing.value = allowed.value
      const reply = await ask<number>('/taskAssign/showIsCheck', {
        query: { userId: user.id },
        wait: false,
        other: 'silent',
        broken: 'silent',
      })
      if (reply) newTasks.value = reply.rows === 1
    },
  })

  return computed(() =>
    standing.value.map((tile) => ({
      ...tile,
      closed: tile.closed?.(to.known.value),
      dot: tile.id === tasks && newTasks.value,
      tap: () => lead(({ openTile }) => openTile(tile.id, to)),
    })),
  )
}
