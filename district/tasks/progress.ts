// How far the units are with what they were given, counted from what they have recorded.
import type {
  Commit as CommitRecord,
  CommitRow,
  NoticeUnits,
  PartsGrid,
  StreetStatistics,
  WorkSummary,
  PartRecord,
} from '../../src/tasks/progress'
import { type Call, ok, ok0, okNone, type Operations, paged, refuse } from '../http/operations'
import { activityRow } from '../publicity/activities'
import type { World } from '../world'
import type { Assignment, Commit, Part } from '../world/assignments'
import { stamp } from '../world/clock'
import { side } from '../world/followed'
import { hazardsOf } from '../world/hazards'
import type { Inspection } from '../world/inspections'
import { objectsOf, recordTitle } from '../world/records'
import { oversees } from '../world/rights'
import { recordsFor, stateOf, taskFor } from '../world/taskWork'

/**
 * Shows how far units have come with a task or one of its parts, as a grid, a report, street
 * figures or lists of commits. A request names either the task, resolved by taskIn, or a part, for
 * which partIn also finds the task around it. For the tables and lists, receiversFor settles which
 * units the user gets to see. The report and the street figures both draw on workOf and so count
 * in the same way. Nothing is written to the world.
 */
const taskIn = ({ world, user, number }: Call) => taskFor(world, user, number('theNewTaskAssignId'))

/** The part of a special task that a request names. */
function partIn({ world, number }: Call) {
  // The request gives no task, so the part is searched in all of them and its id has to be unique
  // across tasks. The second find can't fail, since the task was chosen for having this part.
  const id = number('taskSpecialId')
  const task = world.assignments.find(({ parts }) => parts.some((part) => part.id === id))
  if (!task) throw refuse('具体任务不存在或已删除')
  return { task, part: task.parts.find((part) => part.id === id)! }
}

/** Whoever gave a task out or approved it. */
const gave = ({ world, user }: Call, { from, approvers }: Assignment) =>
  oversees(world, user, from) || approvers.includes(user.id)

/** They see all that received it; anybody else sees the own unit and those below it. */
function receiversFor(call: Call, task: Assignment) {
  // The list is filtered from `task.to`, so units keep the order in which the task names them. An
  // approver sees all of them even if the sender isn't under the approver's oversight.
  const own = call.world.within(call.user.unit)
  return gave(call, task) ? task.to : task.to.filter((unit) => own.has(unit))
}

/** The rows of a table: who gave the task out sees streets and departments in turn. */
function rowsFor(call: Call, task: Assignment, ofStreets: boolean) {
  const inStreets = side(call.world, false)
  const units = receiversFor(call, task)
  const shown = units.filter((unit) => inStreets.has(unit) === ofStreets)
  // Only a mix of both sides is split. For a giver whose task went to two streets and a
  // department, the set holds true and false, `flag` is 0 and `ofStreets` picks the side. With
  // receivers on one side, or for anybody else, `flag` is 1 and all visible units come at once.
  const inTurn = gave(call, task) && new Set(units.map((unit) => inStreets.has(unit))).size > 1
  return {
    flag: Number(!inTurn),
    units: (inTurn ? shown : units).map((unit) => call.world.unit(unit)!),
  }
}

/**
 * Just the day is shown; the report takes its full time from the commit itself.
 */
const commitRow = (world: World, { id, text, user, time }: Commit): CommitRow => ({
  id,
  commitContent: text,
  username: world.nameOf(user),
  commitDate: time.slice(0, 10),
})

/** The hazards of an inspection, the first photo, and who was there. */
function patrolRow(world: World, inspection: Inspection): PartRecord {
  const { id, free, summary, user, people, finished } = inspection
  const hazards = hazardsOf(world, inspection)
  // Photos of hazards come before those of the summary. All their paths end up in `imgUrl`,
  // separated by commas, which is what join puts in without an argument.
  const evidence = [...hazards, ...(summary ? [summary] : [])]
  // A record is named by `id` or by `noweInfoId`: where `free` is set, the first is 0 and the
  // second holds its record, else it is the other way round. `infoId` is the item of the first
  // hazard, or 0 without one.
  return {
    time: finished,
    type: '巡查排查',
    people: [world.nameOf(user), ...people.map((one) => one.name)].join('、'),
    title: recordTitle({ inspection, hazard: hazards[0] }),
    imgUrl: evidence.flatMap(({ photos }) => photos.map(({ path }) => path)).join(),
    id: free ? 0 : id,
    infoId: hazards[0]?.item ?? 0,
    noweInfoId: free?.record ?? 0,
  }
}

/**
 * Rectified hazards are a part of `hazards`, not an addition to them, so the two figures must not
 * be summed.
 */
function workOf(world: World, part: Part, unit: number) {
  const { inspections, activities } = recordsFor(world, part, unit)
  const hazards = inspections.flatMap((one) => hazardsOf(world, one))
  return { inspections, activities, hazards, rectified: hazards.filter((one) => one.rectified) }
}

export default {
  'taskSpecific/selectCompletionStatus'(call) {
    const { world, number } = call
    const task = taskIn(call)
    const { flag, units } = rowsFor(call, task, number('type') === 1)
    // The states in `data` follow the order of `task.parts`, as do the headings in
    // `taskSpecificList`. The columns fit by position, so sorting one of the two alone would put
    // states under the wrong part.
    return okNone<PartsGrid>({
      flag,
      taskSpecificList: task.parts.map(({ id, name: concretenessName }) => ({
        id,
        theNewTaskAssignId: task.id,
        concretenessName,
      })),
      dataList: units.map(({ id, jc }) => ({
        dwName: jc,
        dwid: id,
        data: task.parts.map((part) => stateOf(world, task, part, id)),
      })),
    })
  },

  /** What a unit has done for a part of a task, as a report to whoever gave it out. */
  'taskSpecific/workSummary'(call) {
    const { world, number } = call
    const { task, part } = partIn(call)
    const unit = world.unit(number('dwId'))
    // Has to come before workOf and the reply, which both need the unit's fields.
    if (!unit) return refuse('单位不存在')
    const { inspections, activities, hazards, rectified } = workOf(world, part, unit.id)
    // Both sources are brought to the same shape, so that they can be sorted together by time
    // below, oldest first.
    const records = [
      ...inspections.map((one) => patrolRow(world, one)),
      ...activities.map((one): PartRecord => {
        const { id, type, title, name } = activityRow(world, one)
        const imgUrl = one.photos.map(({ path }) => path).join()
        return { id, type, title, people: name, time: one.time, imgUrl }
      }),
    ]
    // Only commits of exactly this unit are shown. The report is dated by the last of them in the
    // list, or by the present time if there is none.
    const commits = part.commits.filter((one) => one.unit === unit.id)
    return ok<WorkSummary>({
      taskName: part.name,
      taskContent: part.content,
      startTime: part.start,
      endTime: part.end,
      dwTop: world.unit(task.from)!.mc,
      detail: `根据《${task.name}》（${task.number}）的要求，现将“${part.name}”工作情况报告如下。`,
      gzls: [
        `巡查排查${inspections.length}次`,
        `发现隐患${hazards.length}处，已整改${rectified.length}处`,
        `宣传部署${activities.length}次。`,
      ].join('；'),
      list: records.sort((a, b) => a.time!.localeCompare(b.time!)),
      commitList: commits.map((one) => commitRow(world, one)),
      dwDown: unit.mc,
      time: commits.at(-1)?.time ?? stamp(),
    })
  },

  'taskAssign/selectBanliDetail'({ world, number }) {
    // A commit is asked for by its id alone, so the parts of all tasks are searched.
    const parts = world.assignments.flatMap((task) => task.parts)
    const commit = parts
      .flatMap(({ commits }) => commits)
      .find(({ id }) => id === number('commitId'))
    if (!commit) return refuse('任务总结不存在或已删除')
    return ok<CommitRecord>({
      ...commitRow(world, commit),
      jc: world.unit(commit.unit)!.jc,
      imageList: commit.photos.map(({ path }) => ({ path })),
      fileList: commit.files.map(({ path, name: remark }) => ({ path, remark })),
    })
  },

  'taskAssign/selectBanliList'(call) {
    const { world, number } = call
    const { task, part } = partIn(call)
    const units = receiversFor(call, task)
    // Filtered before the page is cut, so that the total counts just the commits that the user
    // gets to see.
    const commits = part.commits.filter(({ unit }) => units.includes(unit))
    const [rows, total] = paged(commits, number('page'), number('pageSize'))
    return ok<CommitRow[]>(
      rows.map((one) => commitRow(world, one)),
      total,
    )
  },

  /** Who has read a notice and sent the receipt. */
  'taskAssign/mettNotice'(call) {
    const task = taskIn(call)
    const { flag, units } = rowsFor(call, task, call.number('dwlxid') === 100)
    // `returnReceipt` is 0 when an answer is due, as in the approval of a task, while `isReturn`
    // is 1 once the unit has sent its receipt.
    return ok0<NoticeUnits>({
      flag,
      list: units.map(({ id, jc: name }) => ({
        name,
        dwid: id,
        isView: Number(task.readBy.includes(id)),
        returnReceipt: Number(!task.answerBy),
        isReturn: Number(task.receipts.some(({ unit }) => unit === id)),
      })),
    })
  },

  /** What each street has done for a part of a special task. */
  'taskAssign/streetStatistics'(call) {
    const { world } = call
    const { task, part } = partIn(call)
    // Departments and units of lower levels are dropped, even if they received the task
    // themselves.
    const streets = receiversFor(call, task)
      .map((unit) => world.unit(unit)!)
      .filter(({ lev, dwlxid }) => lev === 1 && dwlxid === 100)
    return ok<StreetStatistics>({
      name: part.name,
      streetDec: streets.map(({ id, jc }) => {
        // The Set counts an object once however often it was visited: inspections of objects 7, 7
        // and 9 give 3 for `xc` and 2 for `jgdx`.
        const { inspections, activities, hazards, rectified } = workOf(world, part, id)
        return {
          dw: jc,
          dwId: id,
          qqgz: activities.length,
          jgdx: new Set(inspections.flatMap(objectsOf)).size,
          xc: inspections.length,
          yh: hazards.length,
          zg: rectified.length,
        }
      }),
    })
  },
} satisfies Operations
