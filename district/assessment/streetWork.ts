// What the units of the special street have done in a month, a week or a day, and the records behind each count.
import type { StreetWork, UnitWork, WorkCount, WorkRecord } from '../../src/assessment/street'
import { workCounts } from '../../src/assessment/street'
import { daysOf, fromRoute } from '../../src/common/words/period'
import { workIn } from '../data_map/staff'
import { ok, paged, type Call, type Operations } from '../http/operations'
import type { World } from '../world'
import { activityTypes, type Activity } from '../world/activities'
import { objectRow, type PatrolRecord } from '../world/records'
import { specialStreet, type Unit } from '../world/units'
import { staffOf } from './patrols'

/** The street's own staff, its communities and its sections. */
export const streetUnits = ({ units }: World) =>
  units.filter(({ id, parent }) => id === specialStreet || parent === specialStreet)

const patrolRow = (world: World, record: PatrolRecord): WorkRecord => {
  // The two ids get the names that `publicityRow` uses, so that patrols and activities can stand
  // in one list; `StructureID` tells them apart, 14 here and 11 there.
  const { patrolTroubleshootId, patrolTroubleshootInfoId, ...row } = objectRow(world, record)
  return {
    ...row,
    StructureID: 14,
    ptId: patrolTroubleshootId,
    ptInfoId: patrolTroubleshootInfoId,
    niAddtime: row.niAddtime?.slice(0, 16),
  }
}

/**
 * An activity of several types is headed by the one that comes first in `activityTypes`, whatever
 * the order of its own. An empty theme gives way to the text.
 */
const publicityRow = (
  world: World,
  { id, types, theme, text, user, time }: Activity,
): WorkRecord => ({
  StructureID: 11,
  ptId: id,
  broadHeadingName: activityTypes.find((type) => types.includes(type.id))?.mc,
  unitsName: theme || text,
  ptPerson: world.nameOf(user),
  niAddtime: time?.slice(0, 16),
})

/** What the staff of a unit has done in the period of a request, as the counts of the tables name it. */
function workOf({ world, number, text }: Call, unit: Unit) {
  const period = fromRoute({ timeType: number('timeType'), dateTime_time: text('time') })
  const staff = staffOf(world, [unit])
  const { inspections, hazards, activities } = workIn(world, staff, daysOf(period))
  // An inspection without an object is known by its name, so two of them with the same name count
  // as one place.
  const places = inspections.map(({ inspection }) => inspection.object ?? inspection.name)
  // An activity with two of the given types is counted once, because the filter only asks whether
  // some type matches. It can still appear in several counts when its types belong to different
  // ones.
  const ofTypes = (...names: string[]) =>
    activities
      .filter(({ types }) =>
        activityTypes.some(({ id, mc }) => types.includes(id) && names.includes(mc)),
      )
      .map((one) => publicityRow(world, one))
  const rows = (some: PatrolRecord[]) => some.map((one) => patrolRow(world, one))

  // The counts overlap, so their sum means nothing: `bhNum` and `wbhNum` split `yhNum` between
  // them, and the other hazard counts pick from the same hazards. `jcdwNum` keeps the first
  // inspection of each place; with places 7, 9, 7 the third is dropped and two remain.
  const counts: Record<WorkCount, WorkRecord[]> = {
    jccsNum: rows(inspections),
    jcdwNum: rows(inspections.filter((_, at) => places.indexOf(places[at]!) === at)),
    gkcsNum: rows(hazards.filter(({ hazard }) => hazard!.disposition === 102)),
    yhNum: rows(hazards),
    bhNum: rows(hazards.filter(({ hazard }) => hazard!.rectified)),
    sbyhNum: rows(
      hazards.filter(({ inspection }) =>
        inspection.free?.followUps.some(({ status }) => status === 2),
      ),
    ),
    yjNum: rows(
      hazards.filter(({ hazard }) => world.transfers.some((one) => one.hazard === hazard!.id)),
    ),
    wbhNum: rows(hazards.filter(({ hazard }) => !hazard!.rectified)),
    xccsNum: ofTypes('现场安全宣传', '入户安全宣传', '网络安全宣传'),
    ylcsNum: ofTypes('桌面推演', '实战演练'),
    pxcsNum: ofTypes('安全培训'),
    yjcsNum: ofTypes('隐患协调'),
  }
  // Built from inspections and activities rather than from the counts, so each is listed once, and
  // an activity that fits none of the counts is still included. Hazards are not added again.
  const all = [...counts.jccsNum, ...activities.map((one) => publicityRow(world, one))]
  // Newest first, by comparing the times as text; this relies on every row having one.
  return { counts, all: all.sort((a, b) => b.niAddtime!.localeCompare(a.niAddtime!)) }
}

/**
 * The order of these keys is what `selectType` refers to: moving a key in `workCounts` changes
 * which list a number opens.
 */
const fields = Object.keys(workCounts) as WorkCount[]

export default {
  /** `type` 1: everything in one count, 2: twelve counts. */
  'performancereport/BehaviorAssessment'(call) {
    const { world, number } = call
    const list = streetUnits(world).map((unit): UnitWork => {
      const { counts, all } = workOf(call, unit)
      const row = { id: unit.id, mc: unit.id === specialStreet ? '街道本级' : unit.jc }
      if (number('type') === 1) return { ...row, num: all.length }
      // These are the lengths of the same lists that `BehaviorAssessmentList` pages through, which
      // is why a figure and its list agree.
      return Object.assign(row, ...fields.map((field) => ({ [field]: counts[field].length })))
    })
    return ok<StreetWork>({ dwName: world.unit(specialStreet)!.jc, list })
  },

  'performancereport/BehaviorAssessmentList'(call) {
    const { world, number } = call
    const unit = streetUnits(world).find(({ id }) => id === number('dwId'))
    // Without a `selectType` the first count is taken; a number past the last finds no field and
    // leads to an empty list.
    const field = fields[(number('selectType') ?? 1) - 1]
    const work = unit && workOf(call, unit)
    // Type 1 lists everything and needs no field. An unknown unit has no work and also ends in an
    // empty list.
    const found = (number('type') === 1 ? work?.all : field && work?.counts[field]) ?? []
    return ok<WorkRecord[]>(...paged(found, number('page'), number('pageSize')))
  },
} satisfies Operations
