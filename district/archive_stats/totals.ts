// The figures of one unit in the formats of older requests. Each answers for the user's own unit under
// one path, and for another one under a second.
import type {
  ArchiveTotals,
  EnterpriseTotals,
  MonthFigure,
  ResidenceTotals,
  YearRecord,
} from '../../src/archive_stats/replies'
import { monthNames } from '../../src/common/showing/monthly'
import { ok, ok0, type Operation, type Operations } from '../http/operations'
import type { Unit } from '../world/units'
import { counts, figures, isHighRise, timed, unitMeant } from './figures'

/**
 * Reshapes the figures of one unit into the three older reply formats: buildings and shops,
 * residences, enterprises. Each operation settles the unit with `unitMeant`, has `figures` count
 * for it, and renames the parts. Months become a record keyed by month name, where the name at
 * index 0 takes month 1 and a month without an entry gets 0.
 */
const asYear = (months: MonthFigure[]): YearRecord =>
  Object.fromEntries(
    monthNames.map((name, at) => [name, months.find(({ month }) => month === at + 1)?.num ?? 0]),
  )

/**
 * The kind is fixed when the table below is built, and the unit is found anew for each call. That
 * is why two paths can share one operation.
 */
const totals =
  (kind: 'jzw' | 'jxmd'): Operation =>
  (call) => {
    const unit = unitMeant(call)
    const counted = figures(call.world, kind, unit)
    const { objects, places, categories, patrols, found, rectified } = counted
    // The rest of the buildings follow by subtraction: 10 with 3 high-rises give `gc` 3 and `dc`
    // 7. Shops get neither key, because spreading `false` adds nothing.
    const highRise = objects.filter(isHighRise).length
    return ok0<ArchiveTotals>({
      houseAmount: objects.length,
      dwId: unit.id,
      lev: unit.lev,
      Data: places.map(({ id, jc, lxMc, count }) => ({ dwid: id, dwMc: jc, count, lxmc: lxMc })),
      ratioList: categories.map(({ id, num, percentage }) => ({
        type: id,
        percentage,
        count: num,
      })),
      ...(kind === 'jzw' && { dc: objects.length - highRise, gc: highRise }),
      xunchaList: timed(patrols),
      sysTrendChart: asYear(patrols),
      yhList: { yhList: timed(found), zgList: timed(rectified) },
    })
  }

/** The fields of the uses, in the order of their codes. */
const uses = [
  'threeInOne',
  'resideChangeStorehouse',
  'run',
  'flockRent',
  'webAppointRoom',
  'work',
  'rests',
]

const residences: Operation = (call) => {
  const unit = unitMeant(call)
  const counted = figures(call.world, 'zgf', unit)
  const { objects, places, categories, patrols, found, rectified } = counted
  // Category ids start at 1 and the array at 0, so id 1 gives `threeInOne`, and with the ending
  // `threeInOnePurpose`. The order of `uses` must not change, and an id needs a name there, or its
  // key would begin with "undefined".
  const byUse = (ending: string, value: (one: (typeof categories)[number]) => number) =>
    Object.fromEntries(categories.map((one) => [uses[one.id - 1] + ending, value(one)]))
  return ok0<ResidenceTotals>({
    houseAmount: objects.length,
    dwId: unit.id,
    lev: unit.lev,
    ratioList: places.map(({ id, jc, lxMc, count }) => ({
      unitsId: id,
      unitsName: jc,
      houseAmount: count,
      lxmc: lxMc,
    })),
    percent: byUse('', ({ percentage }) => percentage),
    percentPurpose: byUse('Purpose', ({ num }) => num),
    sysTrendChart: asYear(patrols),
    sysTrendChartTwo: asYear(found),
    sysTrendChartThreeList: asYear(rectified),
  })
}

const enterprises: Operation = (call) => {
  const { world, anyone } = call
  const unit = unitMeant(call)
  const counted = figures(world, 'zdqy', unit)
  // This is the unit of the person, not the unit whose figures are counted. Without a person both
  // `user` and `userInfoVo` are left out of the reply.
  const own = anyone && world.unitOf(anyone)
  return ok0<EnterpriseTotals>({
    count: counted.objects.length,
    dwId: unit.id,
    lev: unit.lev,
    maps1: counted.places.map(({ id, jc, count, lev, dwlxid }) => ({ id, jc, count, lev, dwlxid })),
    xcpc: counts(counted.patrols),
    yh: counts(counted.found),
    yzg: counts(counted.rectified),
    ...(own && {
      user: { dwid: own.id, dwlxid: own.dwlxid },
      userInfoVo: { dwlxid: own.dwlxid, lev: own.lev, fid: own.parent },
    }),
  })
}

/** How somebody looks at figures; only the district (0) chooses between departments and streets. */
function viewOf({ lev, dwlxid }: Unit) {
  if (lev === 0) return 0
  if (lev === 1) return dwlxid === 1 ? 1 : 2
  // At level 2 a `dwlxid` of 1 gives 20, while 2 falls through to 3 and any other gives 21. Levels
  // below that give 3 as well.
  if (lev === 2 && dwlxid !== 2) return dwlxid === 1 ? 20 : 21
  return 3
}

export default {
  'POST total/selectConstructions': totals('jzw'),
  'POST total/selectConstructionByDwId': totals('jzw'),
  'POST total/selectNineStatistics': totals('jxmd'),
  'POST total/selectNineStoreByDwId': totals('jxmd'),
  'POST QueryStatisticalRatio/produceCompensate': residences,
  'POST QueryStatisticalRatio/selectZgfInfoByDwId': residences,
  'POST enterprise/qyList': enterprises,
  'POST enterprise/XjList': enterprises,

  'partroInspection/isRight': ({ world, user }) => ok<number>(viewOf(world.unitOf(user))),
} satisfies Operations
