// What the leaders of a unit have to do in a year, and the records by which they have done it.
import type { DutyRecord } from '../../src/assessment/duties'
import type { World } from '../world'
import { activityTypes, savedActivities } from './activities'
import type { Participant } from './inspections'
import type { Person } from './people'
import { ownRow, patrolRecords } from './records'
import type { Unit } from './units'

/** The heads of sections answer to the street or department above them. */
const ofSections = 5
const roleNames = {
  1: '党组织负责人',
  2: '行政负责人',
  3: '分管负责人',
  4: '班子其他负责人',
  [ofSections]: '科室负责人',
}
export type DutyRole = keyof typeof roleNames
export const roleName = (role: DutyRole) => roleNames[role]

export const dutyRole = ({ post }: Person): DutyRole =>
  /书记/.test(post) ? 1 : /^副/.test(post) ? 3 : /(主任|[区局科]长)$/.test(post) ? 2 : 4

export const patrolWork = '巡查排查'
/** What was written down for an inspection plan. */
const planWork = '落实'

export interface Duty {
  id: number
  role: DutyRole
  content: string
  /** What fulfils it; nothing has to be recorded for the others. */
  work: string[]
  /** How often in a year. */
  times: number
}

const duties: Duty[] = (
  [
    [1, '主持召开会议，部署全年安全生产工作', 1, '安排部署'],
    [1, '约谈安全隐患突出的单位负责人', 1, '警示约谈'],
    [1, '带头参加安全宣传', 1, '现场安全宣传', '入户安全宣传', '网络安全宣传'],
    [2, '签订年度安全生产责任书', 0],
    [2, '每季度研判辖区安全风险', 4, '风险研判'],
    [2, '每季度带队检查，督促隐患整改', 4, patrolWork],
    [2, '牵头协调解决重大隐患', 1, '隐患协调'],
    [3, '每两月带队检查，落实监督检查计划', 6, planWork, patrolWork],
    [3, '组织现场和入户安全宣传', 2, '现场安全宣传', '入户安全宣传'],
    [3, '及时报送安全生产工作信息', 1, '信息报送'],
    [4, '带队检查分管行业的单位', 1, patrolWork],
    [4, '参加安全宣传活动', 1, '现场安全宣传', '网络安全宣传'],
    [ofSections, '每月巡查重点单位', 12, patrolWork],
    [ofSections, '每季度开展入户安全宣传', 4, '入户安全宣传'],
  ] satisfies [role: DutyRole, content: string, times: number, ...work: string[]][]
).map(([role, content, times, ...work], place) => ({
  id: 101 + place,
  role,
  content,
  times,
  work: work as string[],
}))

const dutiesOf = (role: number | undefined) => duties.filter((duty) => duty.role === role)
/** Whether a kind of work fulfils any of them. */
export const isDuty = (kind: string) => duties.some(({ work }) => work.includes(kind))
export const dutyNamed = (id: number | undefined) => duties.find((duty) => duty.id === id)

export function leadersOf({ units, people }: World, { id }: Unit, role: number): Person[] {
  if (role !== ofSections)
    return people.filter((one) => one.leads && one.unit === id && dutyRole(one) === role)
  const sections = units.filter(
    ({ parent, lev, dwlxid }) => parent === id && lev === 2 && dwlxid !== 2,
  )
  return people.filter((one) => one.leads && sections.some((section) => section.id === one.unit))
}

// --- What they have done ---

interface LeadersWork {
  /** What it counts as. */
  kinds: string[]
  row: Omit<DutyRecord, 'type'>
}

/** What some people have recorded in a year, or taken part in; the newest first. */
export function workOf(world: World, leaders: Person[], year: number): LeadersWork[] {
  const ids = new Set<number | null>(leaders.map(({ id }) => id))
  const isTheirs = ({ user, people }: { user: number; people: Participant[] }) =>
    ids.has(user) || people.some((one) => ids.has(one.user))
  const isThen = (time = '') => time.startsWith(`${year}-`)

  const patrols = patrolRecords(world, (one) => isThen(one.finished) && isTheirs(one))
    // One for each hazard: the inspection counts once.
    .filter(({ inspection }, at, all) => all[at - 1]?.inspection !== inspection)
    .map((record): LeadersWork => {
      const { id, title, userName, addtime, ...row } = ownRow(world, record)
      return {
        kinds: [patrolWork],
        row: {
          content: title,
          username: userName,
          addTime: addtime,
          patrolTroubleshootId: row.patrol_troubleshoot,
          patrolTroubleshootInfoId: row.patrol_troubleshoot_info_id,
          noewInfoId: id,
        },
      }
    })
  const publicity = savedActivities(world)
    .filter((one) => isThen(one.time) && isTheirs(one))
    .map(({ id, types, theme, text, user, time }): LeadersWork => ({
      kinds: activityTypes.filter((type) => types.includes(type.id)).map(({ mc }) => mc),
      row: {
        content: [theme, text].filter(Boolean).join('：'),
        username: world.nameOf(user),
        addTime: time,
        patrolTroubleshootId: id,
      },
    }))
  const planned = world.plans
    .flatMap(({ reports }) => reports)
    .filter(
      ({ time, user, companions }) =>
        isThen(time) && (ids.has(user) || leaders.some(({ name }) => companions.includes(name))),
    )
    .map(({ id, text, user, time }): LeadersWork => ({
      kinds: [planWork],
      row: {
        content: text,
        username: world.nameOf(user),
        addTime: time,
        patrolTroubleshootId: id,
      },
    }))
  return [...patrols, ...publicity, ...planned].sort((a, b) =>
    b.row.addTime!.localeCompare(a.row.addTime!),
  )
}

/** Those that are of one of some kinds. */
export const recordsOf = (work: LeadersWork[], wanted: string[]): DutyRecord[] =>
  work.flatMap(({ kinds, row }) => {
    const type = wanted.find((one) => kinds.includes(one))
    return type ? [{ type, ...row }] : []
  })

// --- How far they are ---

/** 2: as often as asked for; 1: not as often as the months that are over ask for; else 3. */
export function lightOf(done: number, times: number, year: number, today = new Date()): 1 | 2 | 3 {
  if (done >= times) return 2
  const over = 12 * (today.getFullYear() - year) + today.getMonth()
  return done < Math.floor((times * Math.min(over, 12)) / 12) ? 1 : 3
}

/** One duty of the leaders of a unit in a year: the records behind it, and how far it is. */
export function fulfilment(duty: Duty, work: LeadersWork[], year: number) {
  const records = recordsOf(work, duty.work)
  return { duty, records, light: lightOf(records.length, duty.times, year) }
}

/** All that a role has to do; nothing where nobody has it. */
export function roleDuties(world: World, unit: Unit, role: number, year: number) {
  const leaders = leadersOf(world, unit, role)
  const work = workOf(world, leaders, year)
  const duties = leaders.length ? dutiesOf(role) : []
  return { leaders, duties: duties.map((duty) => fulfilment(duty, work, year)) }
}
