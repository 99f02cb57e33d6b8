// The figures of buildings, small shops, converted residences and enterprises, level by level: the user's
// own unit, a unit of it, and a unit of that one.
import { useRoute } from 'vue-router'
import { openArchiveList } from '@/archives/open'
import { ask, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { user } from '@/common/user'
import { kindAs } from '@/common/words/kinds'
import { readStatistics, type Category, type UnitFigures } from './figures'
import { enterprisesBy, handedOn, statsOffsets, type ArchiveKind } from './keys'
import { rowsOf, searchRows } from './lists'
import { openCategory, openLevel } from './open'
import type { ArchiveRows, ArchiveStatistics } from './replies'
import { useStats, type StatsUnit } from './useStats'

/** How the search of each kind names a community. */
const communityField: Record<ArchiveKind, string> = {
  jzw: 'dwCommunityId',
  jxmd: 'communityId',
  zgf: 'sqid',
  zdqy: 'communityId',
}

/** A unit that is a single community has no units to choose from: its objects come in pages. */
function singleCommunity({ Data }: ArchiveStatistics) {
  const [only, ...others] = listIn(Data)
  return only?.lxmc === '社区' && !others.length && { units: [], community: only.dwid }
}

/** The figures of a unit; without an id those of the user's own. */
export async function loadStatistics<K extends ArchiveKind>(
  kind: K,
  query: Fields,
  paged = false,
): Promise<UnitFigures<ArchiveRows[K]> | undefined> {
  const grouped = kind === 'zdqy' && { dwType: enterprisesBy.get() ?? 0 }
  const reply = await ask<ArchiveStatistics>(`/archives/${kindAs(kind, 'query')}/statistics`, {
    query: { userId: user.id, ...grouped, ...query },
    ...figureOptions,
  })
  if (!reply?.rows) return
  return { ...readStatistics(kind, reply.rows), ...(paged && singleCommunity(reply.rows)) }
}

/** A newer request takes the place of an older one; nobody is kept from stepping back meanwhile. */
export const figureOptions = {
  ok: 0,
  wait: false,
  latest: 'figures',
  other: '服务器数据异常!',
} as const

/** A page of the objects of a community that stands alone; with a `type` the enterprises of a street. */
export async function loadCommunity<K extends ArchiveKind>(
  kind: K,
  community: number | string,
  page: number,
  type?: 0 | 1,
) {
  const unit = type === undefined ? communityField[kind] : 'streetId'
  return searchRows(kind, page, {
    [unit]: community,
    type: kind === 'zdqy' ? (type ?? 0) : undefined,
  })
}

interface Variant {
  /** What else the request of the figures says; nothing when nobody knows. */
  query?: () => Fields | undefined | Promise<Fields | undefined>
  /** What the list of a category asks for. */
  category?: (category: Category, unit: StatsUnit) => object
}

const inUnit = ({ id = '', height }: Category, unit: StatsUnit) => ({
  dwId: unit.id ?? '',
  type: id,
  gd: height,
})

/** The way from a category to its list. That of enterprises knows no unit: only the user's own leads there. */
export const wayToCategory = (
  kind: ArchiveKind,
  asked: Variant['category'] = kind === 'zdqy' ? undefined : inUnit,
) => asked && ((one: Category, unit: StatsUnit) => openCategory(kind, one.name, asked(one, unit)))

export function useLevel<K extends ArchiveKind>(
  kind: K,
  level: 1 | 2 | 3,
  { query, category }: Variant = {},
) {
  const route = useRoute().path

  return useStats<ArchiveRows[K]>({
    kind,
    offset: statsOffsets[kind][level - 1],
    ...(level > 1 && handedOn(kind)),
    rows: rowsOf(kind, 'figures'),
    async load({ id }) {
      const more = query ? await query() : {}
      return more && loadStatistics(kind, { dwId: id, ...more }, kind === 'jzw' && level > 1)
    },
    more: (community, page) => loadCommunity(kind, community, page),
    openUnit(unit) {
      if (!unit.last && level < 3) return openLevel(kind, unit, level === 1 ? 2 : 3)
      const by = enterprisesBy.get()
      return openArchiveList(kind, { community: unit.id, name: unit.name, by }, route)
    },
    openCategory: wayToCategory(kind, category),
    map: kind,
  })
}
