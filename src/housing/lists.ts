// The lists of dangerous houses and of converted rural housing.
import { rowsOf, type ArchiveListing } from '@/archive_stats/lists'
import { unitTitle } from '@/archives/keys'
import { ask, type Fields } from '@/common/asking/ask'
import { housingCommunity, housingCommunityName, housingListBy, housingQuery } from './keys'
import type { DangerousHouse, HousingBuilding } from './records'
import { loadHousing } from './useHousingStats'

/** What was asked for stands in the query that the list was opened with; `size` names its page size. */
const dangerousHouses = (size: 'pageSize' | 'pageRows') => ({
  ...rowsOf('wf'),
  async load(page: number, { cs_cx }: { cs_cx?: object }) {
    const reply = await ask<DangerousHouse[]>('/dilapidatedHouse/list', {
      query: { ...(cs_cx as Fields), pageNum: page, [size]: 50 },
      ok: 0,
      wait: false,
    })
    return reply && { rows: reply.rows, total: reply.total }
  },
  searched: 'qy',
  tabless: true as const,
})

/** Of a community. */
export const housesOfUnit: ArchiveListing<DangerousHouse> = {
  ...dangerousHouses('pageSize'),
  title: ({ title }) => (title ? `${title}危房` : `${unitTitle.get() ?? ''}危房档案`),
}

/** Of one nature; the figures that lead here give the heading. */
export const housesOfType = (heading: string): ArchiveListing<DangerousHouse> => ({
  ...dangerousHouses('pageRows'),
  title: () => heading,
})

export const housingOfCommunity: ArchiveListing<HousingBuilding> = {
  ...rowsOf('nzf'),
  title: () => `${housingCommunityName.get() ?? ''}农转非档案`,
  load: (page) =>
    loadHousing(housingCommunity.get(), page, housingListBy.get() === 1 && housingQuery.get()),
  searched: 'nzf',
}
