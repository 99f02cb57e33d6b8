// Equipment is inspected where no network reaches. What the home screen of its keepers shows is
// written down while there is one, and read when there is none.
import { onUnmounted, type Ref } from 'vue'
import { listIn } from '@/common/asking/listIn'
import { does } from '@/common/customs'
import { useEntry } from '@/common/moving/navigation'
import { rights, user } from '@/common/user'
import type { EquipmentRoom } from '@/equipment/replies'
import {
  equipmentCounts,
  equipmentRooms,
  homeSnapshot,
  type EquipmentCount,
  type StoredTile,
} from './keys'
import { homeMenu, isShown } from './menu'
import { askOwn, type TileRights } from './rights'

/** The rights that a stored menu was drawn by. */
function rightsOf(tiles: StoredTile[], appType: string): TileRights {
  const shown = (id: number) => tiles.some((tile) => tile.id === id && tile.isShow)
  return {
    appType,
    // Everybody else patrols.
    gasStation: !shown(3),
    supervisesStations: shown(19),
    assessment: shown(8),
    restricted: false,
    waterLevel: shown(21),
    specialStreet: shown(11),
    role: shown(12) ? null : 2,
    positionedPatrol: Number(shown(9)),
    threeYears: Number(shown(10)),
  }
}

const tenMinutes = 600_000

export function useHomeSnapshot(known: Ref<TileRights>, news: () => unknown[]) {
  let timer: ReturnType<typeof setTimeout> | undefined

  /** Answers whether a further try would bring no more: then all is written, or it was refused. */
  async function write(): Promise<boolean> {
    const to = known.value
    if (to.gasStation === undefined) return false
    if (!does('inspectsEquipment')) return true
    const before = homeSnapshot.get() ?? {}
    homeSnapshot.set({
      ...before,
      listArry: homeMenu.map((tile) => ({
        id: tile.id,
        txt: tile.label,
        imgurl: String(tile.id),
        onclick: true,
        isShow: isShown(tile, to),
      })),
      list: news(),
      userInfo: user.unit ?? null,
      appType: user.appType,
      sbss_type_list: equipmentCounts.get() ?? [],
    })
    const whole = { status: 0, page: '', pageSize: '', content: '' }
    let reached = true
    const rooms = await askOwn<EquipmentRoom[]>('/partroInspection/selectEquipmentVague', {
      query: { dwId: before.dwid ?? '', ...whole },
      broken: () => (reached = false),
    })
    if (rooms !== undefined) equipmentRooms.set(listIn(rooms))
    return reached
  }

  /** Every ten minutes; before it is whole sooner, since the next way may lead into a cellar. */
  function keepWriting(pause = 10_000) {
    const next = (timer = setTimeout(keepWriting, pause, Math.min(2 * pause, tenMinutes)))
    void write().then((ended) => {
      // A later try has begun meanwhile, or the screen is gone.
      if (!ended || timer !== next) return
      clearTimeout(next)
      timer = setInterval(write, tenMinutes)
    })
  }

  /** Before the first snapshot, and where another edition wrote it, what is known stays as it is. */
  function read() {
    const { appType, listArry = [], userInfo, sbss_type_list } = homeSnapshot.get() ?? {}
    if (!appType || !does('inspectsEquipment', appType)) return
    known.value = { ...rightsOf(listArry, appType), ...known.value }
    rights.appType.set(appType)
    rights.unit.set(userInfo)
    equipmentCounts.set(sbss_type_list)
  }

  async function count() {
    const counts = await askOwn<EquipmentCount[]>('/partroInspection/equipmentTypeNum', {
      query: { userId: user.id },
      other: 'notice',
      empty: '查询设备设施类别数量',
      broken: 'silent',
    })
    if (counts !== undefined) equipmentCounts.set(listIn(counts))
  }

  onUnmounted(() => {
    clearTimeout(timer)
    timer = undefined
  })

  useEntry({
    enter() {
      if (!navigator.onLine) return read()
      void count()
      timer ??= setTimeout(keepWriting, 5000)
    },
  })
}
