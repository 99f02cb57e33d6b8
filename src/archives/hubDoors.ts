// The doors of the archive hub: what each of them counts, who sees it, and where it leads.
import { IconDeviceCctv } from '@tabler/icons-vue'
import { openStats } from '@/archive_stats/open'
import { does } from '@/common/customs'
import { notice } from '@/common/showing/notices'
import type { Tile } from '@/common/showing/TileGrid.vue'
import { rights, user } from '@/common/user'
import { kindAs, type KindIn } from '@/common/words/kinds'
import { ownBuilding } from '@/community/keys'
import { openCommunityStats, openSingleBuildingStats } from '@/community/open'
import { openPointStats } from '@/geohazard/open'
import { openDangerousHouses, openHousingStats } from '@/housing/open'
import {
  openCameras,
  openCameraStats,
  openMonitoringPage,
  openOutsideCameraStats,
} from '@/video/open'
import { kindIcon } from './icons'
import { areaWord } from './keys'
import { archiveAs, type ArchiveIn } from './kinds'
import type { ArchiveCounts } from './replies'
import { worksWith } from './rights'

/** The hub as its doors see it. */
interface Hub {
  counts: ArchiveCounts
  /** Whether the user belongs to an estate or a single building, and sees no figures of other objects. */
  ofEstate: () => Promise<boolean>
  /** Asks whether live video may open now. */
  mayWatch: () => Promise<boolean>
}

interface Door {
  kind: KindIn<'permission'> & ArchiveIn<'count'>
  color: string
  open: (hub: Hub) => unknown
}

const objects = '#0966e3'
const nature = '#0b7f8c'
const homes = '#b45309'
const watch = '#6a4ce0'

const stats = (kind: ArchiveIn<'stats'>) => async (hub: Hub) =>
  (await hub.ofEstate()) ? notice('无查看权限') : openStats(kind)

async function openSingleBuildings({ counts, ofEstate }: Hub) {
  const { dwId, type, dwName } = counts
  return openSingleBuildingStats({ id: dwId, lev: Number(type), jc: dwName }, await ofEstate())
}

async function openVideo({ counts, mayWatch }: Hub) {
  const ofEstate = counts.type === 3 && counts.dwlxid !== 5
  // One edition has cameras of its own; the others use an outside service.
  if (!does('ownCameras')) return ofEstate ? openMonitoringPage() : openOutsideCameraStats()
  if (!ofEstate) return openCameraStats()
  if (await mayWatch()) return openCameras()
}

const objectDoors: Door[] = [
  { kind: 'jzw', color: objects, open: stats('jzw') },
  { kind: 'jxmd', color: objects, open: stats('jxmd') },
  { kind: 'zgf', color: objects, open: stats('zgf') },
  { kind: 'zdqy', color: objects, open: stats('zdqy') },
  { kind: 'dzzh', color: nature, open: () => openPointStats('dzzh') },
  { kind: 'fxd', color: nature, open: () => openPointStats('fxd') },
  { kind: 'xq', color: homes, open: openCommunityStats },
  { kind: 'dtl', color: homes, open: openSingleBuildings },
]
const housingDoors: Door[] = [
  { kind: 'nzf', color: homes, open: openHousingStats },
  {
    kind: 'wf',
    color: homes,
    open: ({ counts }) => openDangerousHouses(counts.type),
  },
]

/** The tiles that the user sees. */
export function tilesOf(hub: Hub): Tile[] {
  const { counts } = hub
  const special = user.inSpecialStreet
  const tiles = (doors: Door[]) =>
    doors
      .filter(({ kind }) => worksWith(kind) && (kind !== 'dtl' || special))
      .map(({ kind, open, ...look }) => ({
        ...look,
        icon: kindIcon(kind),
        label: kindAs(kind, 'label'),
        count: counts[archiveAs(kind, 'count')] ?? 0,
        unit: kindAs(kind, 'unit'),
        tap: () => open(hub),
      }))
  const video = {
    label: '视频监控',
    icon: IconDeviceCctv,
    color: watch,
    count: counts.monitorNum ?? 0,
    unit: '个',
    tap: () => openVideo(hub),
  }
  const watches = rights.cameras.get() || (does('streetWatches') && special)
  const all = [...tiles(objectDoors), ...(watches ? [video] : []), ...tiles(housingDoors)]
  return all.map((tile) => ({
    ...tile,
    tap() {
      // What lies behind asks through which door the user came.
      areaWord.set(tile.label)
      ownBuilding.drop()
      return tile.tap()
    },
  }))
}
