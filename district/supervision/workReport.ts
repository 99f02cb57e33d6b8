// The work report: what the people of each community and section have planned, inspected and found.
import type { ReportRecord, ReportRow } from '../../src/supervision/workReport'
import { type Call, ok, okNone, type Operations, paged } from '../http/operations'
import { activityRow } from '../publicity/activities'
import type { World } from '../world'
import { savedActivities, type Activity } from '../world/activities'
import { periodOf } from '../world/clock'
import { planItems, plansOf } from '../world/planWork'
import { ownRow, patrolRecords, type PatrolRecord } from '../world/records'
import { placeIn, workArea } from '../world/rights'

/** What stands behind the figures of one unit, by the `type` of each: 2 inspections, 3 hazards, 4 rectified ones. */
function recordsOf(call: Call, unit: number) {
  const { world, number } = call
  const inside = world.within(unit)
  // A record belongs to a unit through the person who made it, not through the place it concerns.
  const staff = new Set(world.people.filter((one) => inside.has(one.unit)).map(({ id }) => id))
  // The period serves as a prefix for the times below, so both must be written in the same form,
  // beginning with the year. Without a year in the request the current one is taken.
  const period = periodOf(number('year') ?? new Date().getFullYear(), number('month'))
  const all = patrolRecords(
    world,
    ({ user, finished }) => staff.has(user) && finished!.startsWith(period),
  )
  const hazards = all.filter(({ hazard }) => hazard)
  const row = (record: PatrolRecord) => patrolRow(world, record)
  // An inspection can stand in several neighbouring records, and just the first of each run is
  // kept: records of A, A, B leave one for A and one for B. This needs the records of an
  // inspection to be next to each other. For the first record there is none before, so it stays.
  const inspections = all.filter(({ inspection }, at) => all[at - 1]?.inspection !== inspection)
  const publicity = savedActivities(world).filter(
    ({ user, time }) => staff.has(user) && time!.startsWith(period),
  )
  // The keys are the values of `type`, which lets statisticsList pick its list directly while
  // statistics takes the lengths, so figures and lists agree. Type 2 mixes three sources and is
  // therefore sorted, newest first; 3 and 4 keep the order of the patrol records.
  return {
    2: [
      ...inspections.map(row),
      ...reportsOf(call, unit),
      ...publicity.map((one) => publicityRow(world, one)),
    ].sort((a, b) => b.addTime!.localeCompare(a.addTime!)),
    3: hazards.map(row),
    4: hazards.filter(({ hazard }) => hazard!.rectified).map(row),
  }
}

/**
 * Keeps the fields of the row and repeats some under the names that the report reads. `addTime`
 * has to be among them, as recordsOf sorts by it.
 */
function patrolRow(world: World, record: PatrolRecord): ReportRecord {
  const row = ownRow(world, record)
  return {
    ...row,
    StructureID: 14,
    ptId: row.patrol_troubleshoot,
    ptInfoId: row.patrol_troubleshoot_info_id,
    noweInfoId: row.id,
    type: row.jgconfigname,
    patrol_categories: record.inspection.sort === 'leader' ? 2 : 1,
    addTime: row.addtime,
  }
}

/**
 * `StructureID` tells the sources apart in the mixed list: 11 here, 14 for patrols and 1 for
 * reports.
 */
function publicityRow(world: World, activity: Activity): ReportRecord {
  const { type, title, name: userName } = activityRow(world, activity)
  return { StructureID: 11, ptId: activity.id, type, title, userName, addTime: activity.time }
}

/**
 * The year falls back in the same way as in recordsOf, so that what was planned and what was done
 * cover the same time.
 */
const plansOfUnit = ({ world, number }: Call, unit: number) =>
  plansOf(world, {
    unit,
    year: number('year') ?? new Date().getFullYear(),
    month: number('month'),
  })

/** Inspections for which no phone was used. */
const reportsOf = (call: Call, unit: number) =>
  planItems(call.world, plansOfUnit(call, unit), call.number('month'))
    .filter(({ commitId }) => commitId)
    .map(({ commitId, type, unitsName, ptPerson, niAddtime }): ReportRecord => ({
      StructureID: 1,
      ptId: 0,
      commitId,
      type,
      title: unitsName,
      userName: ptPerson,
      addTime: niAddtime,
    }))

export default {
  'workReport/statistics'(call) {
    const { world, user } = call
    // Rows are the units of level 2 in the user's work area.
    const inside = world.within(workArea(world, user).id)
    return ok<ReportRow[]>(
      world.units
        .filter(({ id, lev }) => lev === 2 && inside.has(id))
        .map(({ id, jc, dwlxid, lev }) => {
          // Gathered once for each row, as all three figures below come from it.
          const records = recordsOf(call, id)
          return {
            id,
            jc,
            planNum: plansOfUnit(call, id).length,
            xcNum: records[2].length,
            yhNum: records[3].length,
            yzgNum: records[4].length,
            dwlxid,
            lev,
          }
        }),
    )
  },

  'workReport/statisticsList'(call) {
    const { number } = call
    // The cast doesn't check anything: with another `type`, or none, the lookup gives undefined
    // and the reply is an empty page.
    const found = recordsOf(call, placeIn(call))[number('type') as 2 | 3 | 4] ?? []
    return okNone<ReportRecord[]>(...paged(found, number('page'), number('pageSize')))
  },
} satisfies Operations
