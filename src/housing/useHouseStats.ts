// Dangerous houses in figures, level by level; the unit travels in the address.
import { useRoute } from 'vue-router'
import { readStatistics } from '@/archive_stats/figures'
import { rowsOf } from '@/archive_stats/lists'
import { ownUnit, resetDrill } from '@/archive_stats/open'
import type { ArchiveStatistics, HouseRow } from '@/archive_stats/replies'
import { figureOptions } from '@/archive_stats/useLevel'
import { useStats } from '@/archive_stats/useStats'
import { archiveParams, unitTitle } from '@/archives/keys'
import { openArchiveList } from '@/archives/open'
import { ask } from '@/common/asking/ask'
import { open } from '@/common/moving/navigation'
import { user } from '@/common/user'

/**
 * Supplies the shared statistics screen with the figures of one unit, whose id and title come from
 * the route. Choosing a unit goes down to `next` with that unit in the address, or opens its
 * archive list where no `next` was given. Choosing a category stores a house query in
 * `archiveParams` and then opens the list.
 */
export function useHouseStats(next?: '/wf_info2' | '/wf_info3') {
  const { dwId, title } = useRoute().query as { dwId?: string; title?: string }
  return useStats<HouseRow>({
    kind: 'wf',
    begin: () => ({ id: dwId, name: title ?? unitTitle.get() ?? '' }),
    rows: rowsOf('wf'),
    async load({ id }) {
      const reply = await ask<ArchiveStatistics>('/dilapidatedHouse/statistics', {
        query: { userId: user.id, dwId: id },
        ...figureOptions,
      })
      if (!reply?.rows) return
      // Takes these two out of the rest, so that `figures` cannot carry one of them alone.
      const { found, rectified, ...figures } = readStatistics('wf', reply.rows)
      // One of the two alone would say that the other is 0.
      return { ...figures, ...(found && rectified && { found, rectified }) }
    },
    openUnit({ id, name }) {
      if (!next) return openArchiveList('wf', { community: id, name }, '/wf_info3')
      resetDrill()
      return open(next, { dwId: id, title: name })
    },
    openCategory({ id, name }, unit) {
      // A unit without an id falls back to the user's own.
      const dwId = unit.id ?? ownUnit()
      const houses = { dwId, typeId: id, userId: user.id, pageNum: 1, pageRows: 50 }
      // Set before the list opens; `dangerousHouses` spreads `cs_cx` into its request and puts the
      // page being loaded over `pageNum: 1`.
      archiveParams.set({ path: '/wflist', type: name, cs_cx: houses })
      resetDrill()
      return open('/wflist', { title: `${unit.name}危房` })
    },
    map: 'wf',
  })
}
