// Residential communities (`xq`) and single buildings (`dtl`) in figures, level by level.
import { hiddenUnit, readFigures, type UnitFigures } from '@/archive_stats/figures'
import { drillPath, statsOffsets } from '@/archive_stats/keys'
import type { ArchiveStatistics, EstateTotals } from '@/archive_stats/replies'
import { figureOptions } from '@/archive_stats/useLevel'
import { useStats, type StatsUnit } from '@/archive_stats/useStats'
import { unitTitle } from '@/archives/keys'
import { ask } from '@/common/asking/ask'
import { askViewRight } from '@/common/asking/askViewRight'
import { listIn } from '@/common/asking/listIn'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'
import { ownBuilding, statsCommunity } from './keys'
import { estateRows, loadEstates } from './lists'
import { openEstates } from './open'
import type { EstateRow } from './records'

type Figures = UnitFigures<EstateRow>

/** The figures of a unit; without one those of the user's own. */
async function loadTotals(kind: 'xq' | 'dtl', { id, step }: StatsUnit) {
  // The kind of id travels with it: 1 goes with the user's id, 2 with a unit's. Only `undefined`
  // falls back to the user.
  const unit = id === undefined ? { id: user.id, type: 1 } : { id, type: 2 }
  // For `xq` the array has one element, which leaves `asSent` undefined.
  const [xqtype, asSent] = kind === 'dtl' ? [1, 'lev'] : [0]
  const query = { ...unit, lev: step?.level, xqtype }
  const options = { query, asSent, ...figureOptions }
  const reply = await ask<EstateTotals>('/archives/lookResidential', options)
  return reply?.rows
}

function readTotals(reply: EstateTotals): Figures {
  // `Data` takes two forms: an array holds counts per unit, while a single object is a building,
  // which `useBuildingStats` picks up itself.
  const counts = Array.isArray(reply.Data) ? reply.Data : []
  /** Of several the last one holds. */
  const countOf = (id: number) =>
    counts.filter((one) => one.community_id === id || one.street_id === id).at(-1)?.COUNT
  // A count from `Data` goes before the unit's own: with entries of 2 and then 5 for unit 7, it
  // shows 5, even if its own `count` is 9. A counted 0 stays 0, because `??` passes over only null
  // and undefined. `last` marks units of level 2, whose tap in `useBuildingStats` opens a list
  // instead of more figures.
  return {
    total: reply.houseAmount,
    categories: [],
    units: listIn(reply.dw)
      .filter(({ jc }) => jc !== hiddenUnit)
      .map(({ id, jc, lev, count }) => ({
        id,
        name: jc,
        count: countOf(id) ?? count ?? 0,
        level: lev,
        last: lev === 2,
      })),
    objects: [],
    mapUnits: String(reply.dwId ?? ''),
    patrols: reply.xunchaList,
    found: reply.yhList?.yhList,
    rectified: reply.yhList?.zgList,
  }
}

/** Residential communities: of the user's unit, of a unit of it, and of one below that. */
export function useCommunityStats(level: 1 | 2 | 3) {
  return useStats<EstateRow>({
    kind: 'xq',
    offset: statsOffsets.zdqy[level - 1],
    unit: level > 1 ? statsCommunity : undefined,
    rows: estateRows('xq'),
    async load(unit) {
      // The lowest level asks for totals with `lev` 2 whatever step the unit had. It empties
      // `units` and names a `community` instead, the unit's own id serving where the reply has no
      // `dwId`.
      if (level === 3) {
        const reply = await loadTotals('xq', { ...unit, step: { count: 0, level: 2 } })
        return reply && { ...readTotals(reply), units: [], community: reply.dwId ?? unit.id }
      }
      if ((await askViewRight()) === undefined) return
      const query = { userId: user.id, dwId: unit.id }
      const path = '/equipmentArchive/statistics'
      const reply = await ask<ArchiveStatistics>(path, { query, ...figureOptions })
      if (!reply?.rows) return
      // The id is given twice because `openRow` opens a community's archive by `dwid`.
      const estates = listIn(reply.rows.xqList).map(({ id, mc, jc }) => ({
        id,
        dwid: id,
        name: mc,
        jc,
      }))
      return readFigures('xq', reply.rows, estates)
    },
    more: (community, page) => loadEstates('xq', community, page),
    // The unit must be stored before the screen opens, since levels 2 and 3 take theirs from
    // `statsCommunity`.
    openUnit({ id, name }) {
      statsCommunity.set(id)
      unitTitle.set(name)
      return open(level === 1 ? '/xq_ti_tu_2' : '/xq_ti_tu_3')
    },
    map: 'zdqy',
  })
}

/** Residential communities of the user's unit, which lead to their list at once. */
export const useOwnCommunityStats = () =>
  useStats<EstateRow>({
    kind: 'xq',
    rows: estateRows('xq'),
    async load(unit) {
      const reply = await loadTotals('xq', { ...unit, step: { count: 0, level: 0 } })
      return reply && readTotals(reply)
    },
    // A unit that comes without a level is listed as level 2.
    openUnit: ({ id, name, level = 2 }) => openEstates('xq', { id, lev: level, name }),
    map: 'zdqy',
  })

/** Single buildings: of the district, of a street, and of a community. */
export function useBuildingStats(level: 1 | 2 | 3) {
  const stats = useStats<EstateRow>({
    kind: 'dtl',
    offset: statsOffsets.zdqy[level - 1],
    // Only level 2 starts from the drill path, and only from its first entry. An entry written by
    // `openSingleBuildingStats` has no `count`, so 0 stands in; without an id there is no starting
    // unit.
    begin() {
      const [step] = (level === 2 && drillPath.get()) || []
      const { id, jc = '', lev = 1, count = 0 } = step ?? {}
      return id ? { id, name: jc, step: { count, level: lev } } : undefined
    },
    rows: estateRows('dtl'),
    async load(unit) {
      // The right to view is asked for at level 1 only, and an undefined answer ends the load
      // before any figures are requested.
      if (level === 1 && (await askViewRight()) === undefined) return
      const reply = await loadTotals('dtl', unit)
      if (!reply) return
      // An empty `dw` array is truthy, so above level 3 it still returns here, with no units and
      // no community.
      const found = readTotals(reply)
      // A unit without others below it lists its own.
      if (level < 3 && reply.dw) return found
      // Just the single-object form of `Data` is a building; an array of counts must not become a
      // row.
      const own = reply.Data && !Array.isArray(reply.Data) ? [reply.Data] : []
      return ownBuilding.get() === 'Y'
        ? { ...found, units: [], objects: own }
        : { ...found, units: [], community: reply.dwId ?? unit.id ?? reply.user?.dwid }
    },
    more: (community, page) => loadEstates('dtl', community, page),
    // The path is written before anything opens, because level 2 reads it in `begin`. From level 1
    // that screen opens; further down the same screen shows the tapped unit, whose level becomes
    // the `lev` of the next request. A unit marked `last` leaves the path untouched.
    openUnit({ id, name, count, level: lev, last }) {
      if (last) return openEstates('dtl', { id, lev: 2, name })
      drillPath.set([{ id, count, lev, jc: name, ct_cunt: 1 }])
      if (level === 1) return open('/dtl_ti_tu_2')
      void stats.show({ id, name, step: { count, level: lev } })
    },
  })
  return stats
}
