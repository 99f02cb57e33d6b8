// Converted rural housing in figures, level by level.
import type { UnitFigures } from '@/archive_stats/figures'
import { rowsOf } from '@/archive_stats/lists'
import type { HousingTotals } from '@/archive_stats/replies'
import { figureOptions } from '@/archive_stats/useLevel'
import { useStats } from '@/archive_stats/useStats'
import { unitTitle } from '@/archives/keys'
import { openArchiveList } from '@/archives/open'
import { ask, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { open } from '@/common/moving/navigation'
import { saved } from '@/common/store'
import { user } from '@/common/user'
import { heading } from '@/geohazard/keys'
import { housingStreet } from './keys'
import type { HousingBuilding } from './records'

/** Where the figures of the user's unit, of a street and of a community were scrolled to. */
const offsets = {
  own: saved.number('bzt_list_scrollTopnzf1'),
  street: saved.number('bzt_list_scrollTopnzf3'),
  community: saved.number('list_scrollTopnzf2'),
}

/** `last`: the units below have no units of their own. */
const readTotals = (reply: HousingTotals, last: boolean): UnitFigures<HousingBuilding> => ({
  total: reply.daCount,
  categories: [],
  units: listIn(reply.dwCount).map(({ id, mc: name, nzfNumber: count }) => ({
    id,
    name,
    count,
    last,
  })),
  objects: [],
  mapUnits: String(reply.dwId ?? ''),
  patrols: reply.list,
  found: reply.yh,
  rectified: reply.yzg,
})

/** A page of the buildings of a community, or of those that a search has `found`. */
export async function loadHousing(
  communityId: number | string | undefined,
  page: number,
  found?: Fields | false,
) {
  const query = { ...(found || { communityId }), page, rows: 50 }
  const path = '/farmingTurnNot/selectFarmingTurnNotList'
  const reply = await ask<HousingBuilding[]>(path, { query, wait: false })
  return reply && { rows: reply.rows, total: reply.total }
}

/** `community`: its buildings are listed in place of units. */
export function useHousingStats(of: keyof typeof offsets) {
  return useStats<HousingBuilding>({
    kind: 'nzf',
    offset: offsets[of],
    unit: of === 'street' ? housingStreet : undefined,
    by: heading,
    rows: rowsOf('nzf'),
    async load({ id = '' }) {
      const query = { userId: user.id, headingId: heading.get(), dwId: id }
      const reply = await ask<HousingTotals>('/farmingTurnNot/nzfData', { query, ...figureOptions })
      if (!reply?.rows) return
      const mapLevel = { own: (user.rank ?? 2) - 1, street: 1, community: 2 }[of]
      const found = { ...readTotals(reply.rows, mapLevel > 0), mapLevel }
      return of === 'community' ? { ...found, units: [], community: reply.rows.dwId } : found
    },
    more: loadHousing,
    openUnit({ id, name, last }) {
      if (last) return openArchiveList('nzf', { community: id, name }, '/nzf')
      housingStreet.set(id)
      unitTitle.set(name)
      return open('/nzf_3')
    },
    map: 'nzf',
  })
}
