// The figures of buildings, small shops, converted residences and enterprises, level by level: the user's
// own unit, a unit of it, and a unit of that one.
import { archiveAs } from '@/archives/kinds'
import { openArchiveList } from '@/archives/open'
import { ask, type Fields } from '@/common/asking/ask'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { readStatistics, type Category } from './figures'
import { enterprisesBy, statsOffsets, statsUnit } from './keys'
import { rowsOf } from './lists'
import { openArchiveMap, openCategory, openLevel } from './open'
import type { ArchiveRows, ArchiveStatistics } from './replies'
import type { ArchiveKind } from './rows'
import { useStats, type StatsUnit } from './useStats'

/** The objects of a community that stands alone, page by page, and how the request names it. */
const communityRows: Record<ArchiveKind, [path: string, unit: string]> = {
  jzw: ['/construction/selectConstructionByExample', 'dwCommunityId'],
  jxmd: ['/nineStore/selectNineStroeByExample', 'communityId'],
  zgf: ['/zgfinfo/findZgfinfoListByMultiConditions', 'sqid'],
  zdqy: ['/enterprise/selectEnterpriseByVague', 'communityId'],
}

interface Variant {
  /** What else the request of the figures says. */
  query?: () => Fields
  /** What the list of a category asks for. */
  category?: (category: Category, unit: StatsUnit) => object
}

/** Buildings are listed by their use, or by their height. */
export const buildingCategory = ({ id = '', code = '' }: Category, unit: StatsUnit) => ({
  dwId: unit.id ?? '',
  type: id,
  gd: code,
})

export function useLevel<K extends ArchiveKind>(kind: K, level: 1 | 2 | 3, variant: Variant = {}) {
  const { query, category = ({ id }, unit) => ({ dwId: unit.id ?? '', type: id }) } = variant
  const route = (number: number) => archiveAs(kind, 'stats').replace(/\d$/, String(number))

  return useStats<ArchiveRows[K]>({
    kind,
    offset: statsOffsets[kind][level - 1],
    unit: level > 1 ? statsUnit[kind] : undefined,
    rows: rowsOf(kind),
    async load({ id }) {
      const reply = await ask<ArchiveStatistics>(`/archives/${kindAs(kind, 'query')}/statistics`, {
        query: { userId: user.id, dwId: id, ...query?.() },
        ok: 0,
        wait: false,
        latest: 'figures',
        other: '服务器数据异常!',
      })
      return reply?.rows && readStatistics(kind, reply.rows)
    },
    async more(community, page) {
      const [path, unit] = communityRows[kind]
      const reply = await ask<ArchiveRows[K][]>(path, {
        query: { [unit]: community, page, pageSize: 50, ...(kind === 'zdqy' && { type: 0 }) },
        ok: 0,
        wait: false,
      })
      return reply && { rows: reply.rows, total: reply.total }
    },
    openUnit(unit) {
      if (!unit.last) return openLevel(kind, unit, route(level + 1))
      const by = enterprisesBy.get()
      return openArchiveList(kind, { community: unit.id, name: unit.name, by }, route(level))
    },
    openCategory: (one, unit) => openCategory(kind, one.name, category(one, unit)),
    openMap: ({ mapUnits }) => openArchiveMap(kind, mapUnits),
  })
}
