// The three-year action: tasks of units, how far they are, and the role in which somebody sees them.
import type { Report } from '../../src/common/showing/report'
import type { CountedRecord } from '../../src/patrol/records/replies'
import type { ThreeYearPermission } from '../../src/three_years/open'
import {
  taskStates,
  type Progress,
  type ProgressOfUnits,
  type SearchedIn,
  type ThreeYearDetail,
  type ThreeYearRows,
} from '../../src/three_years/replies'
import {
  answer,
  type Call,
  ok,
  ok0,
  okNone,
  type Operations,
  paged,
  refuse,
} from '../http/operations'
import { countedActivity, countedPatrol } from '../publicity/counted'
import type { World } from '../world'
import { activities, savedActivities } from '../world/activities'
import { day } from '../world/clock'
import { patrolRecords } from '../world/records'
import { oversees, unitIn, workArea } from '../world/rights'
import { share } from '../world/share'
import { doneOn, type ThreeYearTask } from '../world/threeYears'
import { choice, type Unit } from '../world/units'

/**
 * Derives the state anew at each call from the day of completion and the deadline, so no state is
 * stored that could grow old. Both days are compared as text.
 */
function stateOf(world: World, task: ThreeYearTask) {
  const done = doneOn(world, task)
  // A task done on the very day of its deadline is still in time.
  if (done) return done > task.deadline ? taskStates.doneLate : taskStates.done
  // The deadline itself counts as open; a task is overdue from the day after.
  return task.deadline < day(0) ? taskStates.overdue : taskStates.open
}

/**
 * Counts tasks by the numbers under which a search asks for their state. `asked` is a list, so one
 * state can answer to several numbers and the three counts need not add up to `counts`.
 */
function progress(world: World, tasks: ThreeYearTask[]): Progress {
  const states = tasks.map((task) => stateOf(world, task))
  const count = (asks: number) => states.filter(({ asked }) => asked.includes(asks)).length
  return {
    already: count(1),
    Noimplementation: count(2),
    Overdue: count(3),
    counts: tasks.length,
    percentage: share(count(1), tasks.length),
  }
}

/**
 * Keeps the order of the world's tasks and takes a task once even if its unit is named twice.
 * Without units the result is empty.
 */
const tasksOf = ({ threeYearTasks }: World, ...units: Unit[]) =>
  threeYearTasks.filter(({ unit }) => units.some(({ id }) => id === unit))

/** Streets or departments for the district, else what lies in the user's own. */
function unitsOf({ world, user, number }: Call): Unit[] {
  const area = workArea(world, user)
  // For the district the two sides of the comparison must agree: with `types` 1 it takes units of
  // level 1 whose `dwlxid` is not 1, with any other value or none those where it is 1. Units
  // without tasks stay in this list.
  if (area.lev === 0)
    return world.units.filter(
      ({ lev, dwlxid }) => lev === 1 && (dwlxid === 1) === (number('types') !== 1),
    )
  const near = world.within(area.id)
  // Below the district, units without tasks are dropped.
  return world.units.filter((unit) => near.has(unit.id) && tasksOf(world, unit).length)
}

/** Those of a unit, or all that the user may see, by everything that a search names. */
function found(call: Call) {
  const { world, anyone, number, text } = call
  const unit = unitIn(call)?.id
  // The area is used where no unit is named. With neither a unit nor a user it stays unset, and
  // the filter below finds nothing.
  const near = anyone && world.within(workArea(world, anyone).id)
  const state = number('state')
  const [first, last] = [text('beginTime'), text('endTime')]
  // All conditions must hold, and a field that the search leaves empty excludes nothing. `addTime`
  // is the beginning of a deadline, so `2027-03` finds the whole month.
  const isWanted = (task: ThreeYearTask) => {
    // An open task gets the empty text, which sorts before any day. It therefore fails `done >=
    // first` by itself, but would pass `done <= last`, which is why that condition also asks for
    // `done`.
    const done = doneOn(world, task) ?? ''
    return (
      (!number('typeId') || task.scope === number('typeId')) &&
      task.deadline.startsWith(text('addTime')) &&
      (!state || stateOf(world, task).asked.includes(state)) &&
      (!first || done >= first) &&
      (!last || (done && done <= last)) &&
      [task.name, task.aim, task.measures].some((part) => part.includes(text('name')))
    )
  }
  return world.threeYearTasks.filter(
    (task) => (unit ? task.unit === unit : near?.has(task.unit)) && isWanted(task),
  )
}

/**
 * Throws the refusal instead of returning it, so callers can use the task without a check. `field`
 * is the name under which the request sends the id.
 */
function taskIn({ world, number }: Call, field = 'logId') {
  const task = world.threeYearTasks.find(({ id }) => id === number(field))
  if (!task) throw refuse('三年行动任务不存在')
  return task
}

/** The patrols and publicity records that were made for a task; an open patrol doesn't count yet. */
function countedFor(world: World, { records }: ThreeYearTask): CountedRecord[] {
  // Matches by id alone, for activities and patrols alike, so an id must not stand for one of
  // each.
  const isMeant = ({ id }: { id: number }) => records.includes(id)
  // Both kinds are merged before sorting, newest first; the lists page through this order.
  return [
    ...savedActivities(world)
      .filter(isMeant)
      .map((one) => countedActivity(world, one)),
    ...patrolRecords(world, isMeant).map((one) => countedPatrol(world, one)),
  ].sort((a, b) => b.addTime!.localeCompare(a.addTime!))
}

/** For some tasks only the month is set. */
const deadlineOf = ({ id, deadline }: ThreeYearTask) => (id % 3 ? deadline : deadline.slice(0, 7))

export default {
  /** 0 district, 1 street, 2 community, 3 section (with the kind of its unit), 6 department. */
  'ThreeYearsController/selectUserPermission'({ world, user }) {
    const { id, jc: mc, lev, dwlxid } = world.unitOf(user)
    // Level 3 and unknown levels give undefined and are refused. Compare with `undefined`, not for
    // truth: the district's role is 0. A unit of level 2 with `dwlxid` 4 gets role 3 and code 4.
    const role = { 0: 0, 1: dwlxid === 1 ? 6 : 1, 2: dwlxid === 2 ? 2 : 3, 3: undefined }[lev]
    if (role === undefined) return refuse('您的单位没有三年行动任务')
    return ok<ThreeYearPermission>({
      permission: role,
      id,
      mc,
      code: role === 3 ? dwlxid : undefined,
    })
  },

  /** How far the units are; for the district `types` 0 names departments, 1 streets. */
  'ThreeYearsController/selectUnitsByUserId'(call) {
    const { world } = call
    // The total is counted over the tasks of all these units together, not averaged: 1 of 1 and 1
    // of 3 done make 2 of 4.
    const units = unitsOf(call)
    return okNone<ProgressOfUnits>({
      mapOne: progress(world, tasksOf(world, ...units)),
      mapList: units.map((unit) => ({
        jc: unit.jc,
        dwId: unit.id,
        ...progress(world, tasksOf(world, unit)),
      })),
    })
  },

  /** The tasks of one unit, or what a search has found. Without any the code is 1. */
  'ThreeYearsController/selectWorkableUnitId'(call) {
    const { world, anyone, number } = call
    const tasks = found(call)
    if (!tasks.length) return answer(1)()
    // Names the unit of the summary: the one asked for, else the user's area. With neither, the
    // summary is left out.
    const unit = unitIn(call) ?? (anyone && workArea(world, anyone))
    const [rows, total] = paged(tasks, number('page'), number('rows'))
    // Counts all tasks of this one unit, whatever the search or the page shows. Tasks of units
    // below it are not included.
    const summary = unit && { jc: unit.jc, ...progress(world, tasksOf(world, unit)) }
    return ok<ThreeYearRows>(
      {
        mapOne: summary,
        mapList: rows.map((task) => ({
          id: task.id,
          states: stateOf(world, task).inList,
          // Every unit has the same tasks.
          title: number('dwId') ? task.name : `${world.unit(task.unit)?.jc}：${task.name}`,
          serialNumber: task.serial,
          endTimes: deadlineOf(task),
          workMeasures: task.measures,
        })),
      },
      total,
    )
  },

  'ThreeYearsController/selectForDetailsById'(call) {
    const { world } = call
    const task = taskIn(call)
    // The reply is a list of two different parts: the task first, then the day on which it was
    // done.
    return ok<ThreeYearDetail>([
      {
        logId: task.id,
        serialNumber: task.serial,
        name: task.name,
        title: task.aim,
        workMeasures: task.measures,
        responsibleDepartment: task.department,
        endTime: deadlineOf(task),
        state: stateOf(world, task).inTask,
        commitCounts: task.filings.length,
        detailCounts: countedFor(world, task).length,
        relationType: task.ways,
      },
      { workable: doneOn(world, task) },
    ])
  },

  /** What the unit wrote down for a task. */
  'ThreeYearsController/selectThreeYearnLuoShiList'(call) {
    const { world } = call
    const task = taskIn(call)
    return ok0<Report[]>(
      task.filings.map(({ user, time, companions, text, photos, files }) => ({
        dwName: world.unit(task.unit)?.jc,
        addTime: time,
        userName: world.nameOf(user),
        patrolParticipantList: companions.map((name) => ({ name })),
        content: text,
        imageList: photos,
        otherFileList: files.map(({ path, name }) => ({ path, remark: name })),
      })),
    )
  },

  'ThreeYearsController/selectThreeYearnGuanLianList'(call) {
    const { world, number } = call
    const records = countedFor(world, taskIn(call))
    // `paged` gives the rows and the total, which become the two arguments of `ok`.
    return ok<CountedRecord[]>(...paged(records, number('page'), number('rows')))
  },

  /** A unit and those below it, to search in; the user's own unless one is named. */
  'ThreeYearsController/selectNextUnit'(call) {
    const { world, user } = call
    const top = (unitIn(call) ?? workArea(world, user)).id
    // Goes one level down: units below the children are not listed.
    const units = world.units.filter(({ id, parent }) => id === top || parent === top)
    return ok<SearchedIn[]>(units.filter((unit) => tasksOf(world, unit).length).map(choice))
  },

  'ThreeYearsController/selectThreeYearActionYearInfo'({ world }) {
    // Deadlines begin with the year. The set removes repeats, and the ids are places in the sorted
    // list, so they shift when an earlier year is added.
    const years = new Set(world.threeYearTasks.map(({ deadline }) => deadline.slice(0, 4)))
    return ok<SearchedIn[]>([...years].sort().map((mc, place) => ({ id: place + 1, mc })))
  },

  /** A record that was made for a task shows that it is done. */
  'POST ThreeYearsController/completeThreeYearAction'(call) {
    const { world, user, number } = call
    const task = taskIn(call, 'threeYearActionLogId')
    const record = number('patrolTroubleshootId')
    const isMeant = ({ id }: { id: number }) => id === record
    // The id may belong to an inspection or an activity; it must exist before it is tied to the
    // task.
    if (!world.inspections.some(isMeant) && !activities(world).some(isMeant))
      return refuse('关联的记录不存在')
    if (!oversees(world, user, task.unit)) return refuse('该任务不属于您的单位')
    // Sending the same record again changes nothing. No state is set here, as `stateOf` works it
    // out from `doneOn`.
    if (!task.records.includes(record!)) task.records.push(record!)
    return ok()
  },
} satisfies Operations
