// Geological-hazard and flood points: counted, listed, and each with its patrols.
import { kindFrom } from '../../src/common/words/kinds'
import type { PointName, PointRecord, PointRow, PointTotals } from '../../src/geohazard/replies'
import type { ObjectRecord } from '../../src/patrol/records/replies'
import { byUnit, monthly, timed } from '../archive_stats/figures'
import { bare, type Call, ok, ok0, type Operations, paged, refuse } from '../http/operations'
import { objectRecords } from '../patrol/objectRecords'
import { newToken } from '../services/pointPhotos'
import { photoPath } from '../town/index'
import type { World } from '../world'
import { stamp } from '../world/clock'
import { endInspection } from '../world/ending'
import { noEvidence } from '../world/evidence'
import { startInspection } from '../world/patrol'
import { pointSort, points, pointsIn, type HazardPoint } from '../world/points'
import { patrolCounts } from '../world/records'
import { unitsNamed, workArea } from '../world/rights'
import { areasBelow } from '../world/units'

/**
 * The heading decides between the two kinds of points. Any other heading gives an empty list
 * rather than a refusal, so the figures are then zero.
 */
const meant = ({ world, text }: Call, units: Set<number>) => {
  const kind = kindFrom('heading', text('headingId'))
  return kind === 'dzzh' || kind === 'fxd' ? pointsIn(world, kind, units) : []
}

const rowOf = (world: World) => {
  // Patrols are counted once here, and the function returned reuses the result for every row.
  // Calling rowOf anew for each point would repeat the count each time. A point that was never
  // patrolled gets 0.
  const counts = patrolCounts(world)
  return (point: HazardPoint): PointRow => ({
    id: point.id,
    name: point.name,
    address: point.address,
    map: point.position,
    remark: point.remark,
    xcNum: counts.get(point.id) ?? 0,
  })
}

export default {
  'QueryStatisticalRatio/dzzhFxData'(call) {
    const { world, user } = call
    const unit = workArea(world, user)
    // Reaches over the unit and all that world.within counts to it; the same points then serve for
    // the total, for the units below and for the patrols.
    const found = meant(call, world.within(unit.id))
    const below = areasBelow(world.units, unit.id)
    const counted = byUnit(world, unit, below, found, (point, units) => units.has(point.unit))
    // Patrols are matched to points by these ids, so the monthly figures cover the same points as
    // the total. An inspection without an object becomes NaN, which isn't in the set.
    const ids = new Set(found.map(({ id }) => id))
    return ok0<PointTotals>({
      daCount: found.length,
      dwId: unit.id,
      dwCount: counted.below.map(({ id, jc: mc, count }) => ({ id, mc, fxAndDzzhNumber: count })),
      list: timed(monthly(world, ({ object }) => ids.has(Number(object))).patrols),
    })
  },

  'QueryStatisticalRatio/dzzhFxList'(call) {
    const { world, number } = call
    // The page is cut before rows are built, while the total still counts all points that were
    // meant.
    const [rows, total] = paged(
      meant(call, unitsNamed(call, 'dwId')),
      number('page'),
      number('pageSize'),
    )
    return ok0<PointRow[]>(rows.map(rowOf(world)), total)
  },

  'QueryStatisticalRatio/selectGetById'({ world, number }) {
    const point = points(world).find(({ id }) => id === number('id'))
    if (!point) return refuse('点位不存在或已删除')
    return ok0<PointRecord>({
      ...rowOf(world)(point),
      dwMc: world.unit(world.unit(point.unit)?.parent)?.jc ?? '',
      dizhi: point.address,
      // Some have it in one place alone.
      jwd: point.id % 2 ? point.position : '',
      fileInfos: [{ id: point.id, path: photoPath('block', point.id), remark: pointSort(point) }],
    })
  },

  /** For the text recognition, whose keys the sample district does without. */
  getAssessToken: () => bare<string>(newToken()),

  'partroInspection/GeologicalDisasterGetByName'({ world, text }) {
    // The name must match exactly; if two points share it, the first is answered.
    const point = points(world).find(({ name }) => name === text('name'))
    if (!point) return refuse('没有这个灾害点')
    return ok<PointName>({ id: point.id, name: point.name })
  },

  /** A patrol that a photo proves. */
  'partroInspection/saveImgRecognition'({ world, editor, number, text }) {
    const point = points(world).find(({ id }) => id === number('id'))
    // Only the beginning is matched, so "2024-03-05 08:30" passes with or without seconds.
    // Anything else becomes an empty text and is refused below together with an unknown point.
    const time = /^\d{4}-\d\d-\d\d \d\d:\d\d/.test(text('date')) ? text('date') : ''
    if (!point || !time) return refuse('照片信息不完整')
    const inspection = startInspection(world, editor, {
      kind: point.kind,
      object: point.id,
      name: point.name,
      address: point.address,
    })
    // The patrol is dated by the photo, not by the request; fromPhoto keeps the moment at which it
    // was sent in.
    inspection.started = time
    inspection.fromPhoto = stamp()
    // There are no pictures to store here, so the summary is empty evidence with a fixed text that
    // tells where the patrol came from.
    inspection.summary = { id: world.newId(), ...noEvidence(), text: '照片识别' }
    endInspection(world, inspection)
    // Has to follow endInspection, so that the time of the photo is what remains, whatever the
    // ending has written. Start and finish are then the same.
    inspection.finished = time
    return ok0()
  },

  'QueryStatisticalRatio/selectPtInfo': (call) =>
    ok0<ObjectRecord[]>(...objectRecords(call, ({ object }) => object === call.number('id'))),
} satisfies Operations
