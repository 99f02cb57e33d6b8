// Figures that open a unit in place: the user's own unit first, then a street of it. These come in the
// older replies, each kind in its own.
import { useRoute } from 'vue-router'
import { unitTitle } from '@/archives/keys'
import { openArchiveList } from '@/archives/open'
import { ask, type Fields } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { listOffset } from '@/common/keys'
import { back } from '@/common/moving/navigation'
import { categoryColor } from '@/common/showing/colors'
import { monthFields } from '@/common/showing/monthly'
import { user } from '@/common/user'
import { categoriesOf, heightsOf, mapUnits, type UnitFigures } from './figures'
import {
  drillDepth,
  drillPath,
  enterprisesBy,
  handedOn,
  statsOffsets,
  type ArchiveKind,
} from './keys'
import { rowsOf, type RowsOf } from './lists'
import { openLevel } from './open'
import type { ArchiveRows, ArchiveTotals, EnterpriseTotals, ResidenceTotals } from './replies'
import { figureOptions, loadCommunity, loadStatistics, wayToCategory } from './useLevel'
import { useStats, type StatsUnit } from './useStats'

/** Figures as the older replies have them, before it is known what stands below them. */
type Read = Omit<UnitFigures, 'objects' | 'community' | 'mapUnits'> & {
  /** Where there are no units, the objects of this one are listed. */
  alone?: UnitFigures['community']
  /** The street whose enterprises are listed, whatever units there are, and how they are asked for. */
  street?: { id: number; type: 0 | 1 }
}

interface Source {
  own: (level?: number) => [path: string, query: Fields]
  unit: (id: StatsUnit['id'], step: NonNullable<StatsUnit['step']>) => [path: string, query: Fields]
  read: (reply: never) => Read
}

/** What is below a unit: a street opens in place, a community leads to its objects. */
const levelOf = (word: string) => ({ level: { 街道: 1, 社区: 2 }[word], last: word === '社区' })

const totals = (kind: 'jzw' | 'jxmd') => (reply: ArchiveTotals) => ({
  total: reply.houseAmount,
  categories: categoriesOf(
    kind,
    listIn(reply.ratioList).map(({ type, percentage, count }) => ({
      id: type,
      name: '',
      percent: Number(percentage) || 0,
      count,
    })),
  ),
  units: listIn(reply.Data).map(({ dwid, dwMc, count, lxmc }) => ({
    id: dwid,
    name: dwMc,
    count,
    ...levelOf(lxmc),
  })),
  patrols: reply.xunchaList ?? monthFields(reply.sysTrendChart),
  found: reply.yhList?.yhList,
  rectified: reply.yhList?.zgList,
})

/** The uses of a converted residence, as its replies name them. */
const uses = {
  threeInOne: '三合一场所',
  resideChangeStorehouse: '住改仓',
  run: '经营',
  flockRent: '群租',
  webAppointRoom: '网约房',
  work: '办公',
  rests: '其他',
}

const sources: Record<ArchiveKind, Source> = {
  jzw: {
    own: () => ['/total/selectConstructions', { userid: user.id }],
    unit: (dwId, { count }) => ['/total/selectConstructionByDwId', oneUnit(dwId, count)],
    read: (reply: ArchiveTotals) => ({
      ...totals('jzw')(reply),
      heights: heightsOf(reply.dc, reply.gc),
    }),
  },
  jxmd: {
    own: () => ['/total/selectNineStatistics', { userid: user.id }],
    unit: (dwId, { count }) => ['/total/selectNineStoreByDwId', oneUnit(dwId, count)],
    read: totals('jxmd'),
  },
  zgf: {
    own: () => ['/QueryStatisticalRatio/produceCompensate', { userId: user.id }],
    unit: (dwId, { count }) => ['/QueryStatisticalRatio/selectZgfInfoByDwId', oneUnit(dwId, count)],
    read: (reply: ResidenceTotals) => ({
      total: reply.houseAmount,
      // Their list takes the name of a use.
      categories: Object.entries(uses).map(([field, name], place) => ({
        id: name,
        name,
        percent: Number(reply.percent?.[field]) || 0,
        count: reply.percentPurpose?.[`${field}Purpose`] ?? 0,
        color: categoryColor('zgf', { place }),
      })),
      units: listIn(reply.ratioList).map(({ unitsId, unitsName, houseAmount, lxmc }) => ({
        id: unitsId,
        name: unitsName,
        count: houseAmount,
        ...levelOf(lxmc),
      })),
      patrols: monthFields(reply.sysTrendChart),
      found: monthFields(reply.sysTrendChartTwo),
      rectified: monthFields(reply.sysTrendChartThreeList),
    }),
  },
  zdqy: {
    own: (level) => [
      '/enterprise/qyList',
      { userId: user.id, type: level === undefined ? undefined : 0 },
    ],
    unit: (dwId, { level }) => ['/enterprise/XjList', { dwId, lev: level }],
    read: (reply: EnterpriseTotals) => ({
      street: streetOf(reply),
      total: reply.count,
      categories: [],
      units: listIn(reply.maps1).map(({ id, jc, count, lev }) => ({
        id,
        name: jc,
        count,
        level: lev,
        last: lev === 2,
      })),
      patrols: reply.xcpc,
      found: reply.yh,
      rectified: reply.yzg,
      alone: reply.user?.dwid,
    }),
  },
}

/** A section works for its whole street (`type` 1), and a unit that stands alone may itself be one (0). */
function streetOf({ userInfoVo: section, user: own, maps1 }: EnterpriseTotals): Read['street'] {
  // Here a level may come as a text, see `asSent`.
  if (section?.dwlxid === 100 && Number(section.lev) === 2) return { id: section.fid, type: 1 }
  const units = maps1 ? listIn(maps1) : own ? [{ id: own.dwid, dwlxid: own.dwlxid, lev: 2 }] : []
  const [only] = units
  const isStreet = units.length === 1 && only?.lev === 2 && only.dwlxid === 100
  return isStreet ? { id: only.id, type: 0 } : undefined
}

/** Whom the rows of the screens with all levels call; buildings have nobody. */
const calledRows: { [K in ArchiveKind]?: Partial<RowsOf<ArchiveRows[K]>> } = {
  jxmd: { phone: ({ phone }) => phone },
  zgf: { phone: ({ lxdh }) => lxdh },
  zdqy: {
    phone: ({ personPhone }) => personPhone,
    facts: ({ enterprisePerson, personPhone }) => [enterprisePerson, personPhone],
  },
}

const oneUnit = (dwId: StatsUnit['id'], count = 0): Fields => ({
  dwId,
  count,
  userId: user.id,
  type: drillDepth.get() ?? 0,
})

/** The unit into which an earlier screen has drilled; enterprises name its fields otherwise. */
function drilled(): StatsUnit | undefined {
  const [step] = drillPath.get() ?? []
  if (drillDepth.get() !== 1 || !step) return
  const { id, dwId = id, jc = '', name = jc, count, lev = 1 } = step
  return { id: dwId, name, step: { count, level: lev }, above: { name: unitTitle.get() ?? '' } }
}

/** The levels below the first are also opened for a unit, whose newer figures they show then. */
export function useDrill<K extends ArchiveKind>(kind: K, level?: 2 | 3) {
  const offset = kind === 'zdqy' ? listOffset : statsOffsets.jzw[0]
  /** The street whose objects stand in place of the units; without one they are a community's. */
  let listed: Read['street']
  const stats = useStats<ArchiveRows[K]>({
    kind,
    offset: level ? statsOffsets[kind][level - 1] : offset,
    ...(level && handedOn(kind)),
    begin: drilled,
    rows: level
      ? rowsOf(kind, level === 2 ? 'figures' : undefined)
      : { ...rowsOf(kind), ...calledRows[kind], patrol: undefined },

    async load({ id, step }) {
      if (!step && (id !== undefined || level === 2)) return loadStatistics(kind, { dwId: id })
      const { own, unit, read } = sources[kind]
      const [path, query] = step ? unit(id, step) : own(level)
      const asSent = kind === 'zdqy' ? 'lev' : undefined
      const reply = await ask<object>(path, { method: 'POST', query, asSent, ...figureOptions })
      if (!reply?.rows) return
      const { alone, street, ...found } = read(reply.rows as never)
      const [first, ...others] = found.units
      const single = first ? (!others.length && first.last && first.id) || undefined : alone
      listed = level === 3 ? street : undefined
      const community = listed ? listed.id : single
      return {
        ...found,
        total: step?.count ?? found.total,
        units: community === undefined ? found.units : [],
        objects: [],
        community,
        mapUnits: step
          ? String(id)
          : mapUnits(kind, found.units.length ? found.units.map((below) => below.id) : [community]),
      }
    },
    more: (unit, page) => loadCommunity(kind, unit, page, listed?.type),

    openUnit(unit, from) {
      const { id, name, count, last, level: lev } = unit
      const street = from.step && from.id
      const by = enterprisesBy.get()
      if (last) return openArchiveList(kind, { street, community: id, name, by }, route)
      if (level === 2) return openLevel(kind, unit, 3)
      if (lev === 1) {
        drillPath.set([{ dwId: id, count, name, lxmc: '街道', id, lev, jc: name }])
        drillDepth.set(1)
      }
      // Newer figures name no level, which the older ones of enterprises need: what lies below comes from the same.
      const asBefore = kind === 'zdqy' && from.id !== undefined && !from.step
      const step = asBefore ? undefined : { count, level: lev }
      void stats.show({ id, name, step, above: from.above ?? from })
    },
    openCategory: wayToCategory(kind),
    map: kind,
  })
  const route = useRoute().path

  return {
    ...stats,
    /** The back arrow: from a street to the user's own unit, from there to the screen before. */
    climb() {
      const { above } = stats.unit.value
      if (!above) return back()
      drillDepth.set(0)
      void stats.show(above)
    },
  }
}
