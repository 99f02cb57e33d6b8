// How the leaders of the units fulfil their duties: by category, by unit, by role, and record by record.
import type {
  Duty,
  DutyCategories,
  DutyRecord,
  DistrictProgress,
  Leader,
  LeadersDuty,
  RoleDuties,
  ScoredDuty,
  UnitDuty,
  UnitLeaders,
  LeadersProgress,
} from '../../src/assessment/duties'
import { type Call, ok, ok0, okNone, type Operations, paged, refuse } from '../http/operations'
import type { World } from '../world'
import { activityTypes, reportType } from '../world/activities'
import {
  dutyNamed,
  dutyRole,
  fulfilment,
  isDuty,
  leadersOf,
  patrolWork,
  recordsOf,
  roleDuties,
  roleName,
  workOf,
  type Duty as AskedDuty,
  type DutyRole,
} from '../world/duties'
import type { Person } from '../world/people'
import { inSpecialStreet } from '../world/rights'
import type { Unit } from '../world/units'

/**
 * Reports how far leaders have fulfilled their duties, from totals of the district down to single
 * records. The handlers resolve the year and mostly a unit from the request, let `roleDuties` or
 * `fulfilment` match the leaders' work against their duties, and shape the result into rows. The
 * lights computed there drive the summaries, while `dutyRow` gives the client the numbers it sends
 * back to open the records behind a duty. Nothing is stored here; every reply is worked out from
 * the world.
 */
const yearIn = ({ number }: Call) => number('year') ?? new Date().getFullYear()

/**
 * Throws the refusal instead of returning it, so that callers can go on with a `Unit` without
 * checking.
 */
function unitIn({ world, number }: Call): Unit {
  const unit = world.unit(number('dwId'))
  if (!unit) throw refuse('单位不存在')
  return unit
}

/** Patrols, and the publicity that some duty asks for. Reports are no category. */
const categories = [
  { id: 1036, mc: patrolWork },
  ...activityTypes.filter(({ id, mc }) => id !== reportType && isDuty(mc)),
]
/**
 * The `fid` of work that is an activity type; patrols get 1 instead. `dutyRow` compares against it
 * to set `show`.
 */
const publicity = 1037
/** The special street calls two of them otherwise. */
const specialNames: Record<string, string> = { 风险研判: '风险预警', 隐患协调: '紧急处置' }
/**
 * Used for display only. Records are stored under the usual name, so searches must use `mc` itself
 * and rename afterwards.
 */
const nameFor = ({ world, user }: Call, mc: string) =>
  (inSpecialStreet(world, user) && specialNames[mc]) || mc

/** The kinds of work that fulfil a duty, as the client offers to begin them. */
const workKinds = (work: string[]) =>
  work.map((mc) => {
    // A name that is no activity type is treated as patrol work and gets the number 1036.
    const type = activityTypes.find((one) => one.mc === mc)
    return { id: type?.id ?? 1036, fid: type ? publicity : 1, mc }
  })

/** How far some leaders are with one duty, in the year of a request. */
const progressWith = (call: Call, duty: AskedDuty, leaders: Person[]) =>
  fulfilment(duty, workOf(call.world, leaders, yearIn(call)), yearIn(call))

/** `whose` is the unit or the leader whose records are listed. */
function dutyRow(
  { duty, records, light }: ReturnType<typeof fulfilment>,
  whose: number,
): Duty & ScoredDuty {
  const { id, content, times, work } = duty
  // A duty that asks for no work is complete by itself, so `finishType` and `status` both become
  // 1.
  const byDefault = Number(!work.length)
  // Only the last kind of work decides `show`. With no work there is no last one, and `show` stays
  // undefined.
  const [last] = workKinds(work).slice(-1)
  return {
    id,
    content,
    light,
    assessContent: work.length
      ? `每年不少于${times}次，以“${work.join('”或“')}”记录为准。`
      : '由系统默认完成，无需上报。',
    jgConfigList: workKinds(work),
    xcpcNum: records.filter(({ type }) => type === patrolWork).length,
    show: last && Number(last.fid === publicity),
    finishType: byDefault,
    status: byDefault,
    relationType: id,
    reportId: whose,
  }
}

const leaderRow = (world: World, person: Person): Leader => ({
  username: person.name,
  zhiwu: person.post,
  dwid: person.unit,
  lev: world.unitOf(person).lev,
  teamUser: person.teamUser,
  userid: person.id,
})

/** All records of leaders in a year, of one category. */
function categoryRecords(call: Call) {
  const { world } = call
  // The work of all leaders is gathered once; the function returned below then filters that same
  // list for each category, so a caller should keep it rather than ask again for each one.
  const work = workOf(
    world,
    world.people.filter(({ leads }) => leads),
    yearIn(call),
  )
  return (mc: string) => recordsOf(work, [mc])
}

/**
 * The start of the field names for each role. Role 5 has none, so its duties don't appear in the
 * progress of units, though `order` does include it.
 */
const roleFields = { 1: 'zy', 2: 'xz', 3: 'aq', 4: 'bz' } as const

function progress(call: Call, unit: Unit): LeadersProgress {
  const row: LeadersProgress = { dwid: unit.id, mc: unit.jc }
  // Object keys come back as strings, hence the conversion to a number before `roleDuties` is
  // asked.
  for (const [role, field] of Object.entries(roleFields)) {
    const { duties } = roleDuties(call.world, unit, Number(role), yearIn(call))
    row[`${field}TotalNum`] = duties.length
    // Only light 2 counts as finished. With lights 2, 2 and 3 the row says 2 of 3.
    row[`${field}TotalFinishNum`] = duties.filter(({ light }) => light === 2).length
  }
  return row
}

/** The place of each role in the reply, where the client looks for it. */
const order: DutyRole[] = [1, 4, 3, 5, 2]

export default {
  'performance/categoryStatistics'(call) {
    const recordsIn = categoryRecords(call)
    // Categories without records are dropped. If all are, the list is empty and the division by
    // `total` below never runs with zero.
    const counted = categories
      .map(({ id, mc }) => ({ mc: nameFor(call, mc), jgconfigid: id, num: recordsIn(mc).length }))
      .filter(({ num }) => num)
    const total = counted.reduce((sum, { num }) => sum + num, 0)
    // A fraction of 1 and not a percentage: 3 records of 4 give 0.75.
    const list = counted.map((one) => ({ ...one, percent: one.num / total }))
    return ok<DutyCategories>({ list, total })
  },

  'performance/completionList'(call) {
    const { number } = call
    const category = categories.find(({ id }) => id === number('typeId'))
    if (!category) return refuse('履职类别不存在')
    const type = nameFor(call, category.mc)
    // The search uses the category's own name; only then is `type` replaced by the name that this
    // user's street goes by.
    const records = categoryRecords(call)(category.mc).map((record) => ({ ...record, type }))
    return ok<DutyRecord[]>(...paged(records, number('pageNum'), number('pageSize')))
  },

  'performance/departmentalStatistics'(call) {
    const units = call.world.units.filter(({ lev }) => lev === 1)
    // The order of the two kinds must match the names on the left: 1 for departments, 100 for
    // streets.
    const [bumen, jiedao] = [1, 100].map((kind) =>
      units.filter(({ dwlxid }) => dwlxid === kind).map((unit) => progress(call, unit)),
    )
    return ok<DistrictProgress>({ jiedao, bumen })
  },

  'performance/dwDec'(call) {
    const unit = unitIn(call)
    const list = order.map((userType) => {
      const { leaders, duties } = roleDuties(call.world, unit, userType, yearIn(call))
      // A role shows the most pressing light of its duties: any 1 wins, then any 3, otherwise 2.
      // So 2, 3, 2 gives 3, and a role without duties gives 2.
      const lights = duties.map(({ light }) => light)
      return {
        type: roleName(userType),
        userType,
        light: lights.includes(1) ? 1 : lights.includes(3) ? 3 : 2,
        users: leaders.map(({ name }) => ({ username: name })),
      }
    })
    return ok0<UnitLeaders>({ mc: unit.mc, list })
  },

  'performance/menmberDec'(call) {
    const { world, number } = call
    const unit = unitIn(call)
    // Without a `userType` role 1 is shown. The post of the first leader stands for the whole
    // role, and is empty if nobody holds it.
    const { leaders, duties } = roleDuties(world, unit, number('userType') ?? 1, yearIn(call))
    return okNone<RoleDuties>({
      mc: unit.mc,
      zhiwu: leaders[0]?.post ?? '',
      list: duties.map((duty) => dutyRow(duty, unit.id)),
      users: leaders.map((leader) => leaderRow(world, leader)),
    })
  },

  /** The records behind one duty; without a year those of this one. */
  'performance/selectTaskList'(call) {
    const { world, number } = call
    const duty = dutyNamed(number('relationType'))
    if (!duty) return refuse('履职内容不存在')
    // `reportId` is what `dutyRow` put there, the number of either a leader or a unit. People are
    // searched first, so a unit reaches its own list only if no person has the same number; `dwId`
    // is needed only in that second case.
    const leader = world.people.find(({ id }) => id === number('reportId'))
    const leaders = leader ? [leader] : leadersOf(world, unitIn(call), duty.role)
    const { records } = progressWith(call, duty, leaders)
    return ok<DutyRecord[]>(...paged(records, number('pageNum'), number('pageSize')))
  },

  /** The duty behind a deduction from the score of a unit. */
  'performance/userTaskUnfinished'(call) {
    const { world, number } = call
    const unit = unitIn(call)
    const duty = dutyNamed(number('configId'))
    if (!duty) return refuse('履职内容不存在')
    const leaders = leadersOf(world, unit, duty.role)
    return ok0<UnitDuty>({
      mc: unit.mc,
      zhiwu: leaders[0]?.post ?? '',
      type: roleName(duty.role),
      users: leaders.map((leader) => leaderRow(world, leader)),
      label: dutyRow(progressWith(call, duty, leaders), unit.id),
    })
  },

  /** The same for a single leader. */
  'performancereport/userTaskUnfinished'(call) {
    const { user, number } = call
    const duty = dutyNamed(number('configId'))
    // An unknown duty is not refused here: the reply still names the user and the role, and
    // `label` is undefined.
    const mine = duty && progressWith(call, duty, [user])
    return ok<LeadersDuty>({
      mc: `${user.name} ${roleName(dutyRole(user))}`,
      label: mine && dutyRow(mine, user.id),
    })
  },
} satisfies Operations
