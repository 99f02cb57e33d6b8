// What leaders have to do in a year, as the backend tells it, and what the screens make of it.
import { listIn } from '@/common/asking/listIn'
import type { Share } from '@/common/showing/RingStats.vue'
import type { Id } from '@/common/store'
import { personToken } from '@/common/words/tokens'
import type { PatrolTeam } from '@/patrol/keys'
import type { ActivityType } from '@/publicity/replies'

// --- The district ---

/** The records of one kind of work. */
interface DutyCategory {
  mc: string
  /** Its part of all records, from 0 to 1. */
  percent?: number | null
  num?: number
  jgconfigid: number
}

export interface DutyCategories {
  list?: (DutyCategory | null)[] | null
  /** All records of the year. */
  total?: number | null
}

/** How many duties each role has, and how many of them are fulfilled. */
const roles = { zy: '党组织负责人', xz: '行政负责人', aq: '分管负责人', bz: '班子其他负责人' }
type Role = keyof typeof roles

export type LeadersProgress = { dwid: number; mc: string } & Partial<
  Record<`${Role}Total${'Finish' | ''}Num`, number | null>
>

/** Streets and departments. */
export interface DistrictProgress {
  jiedao?: LeadersProgress[] | null
  bumen?: LeadersProgress[] | null
}

/** How far the leaders of each role are, in percent. */
export const progressOf = (unit: LeadersProgress) =>
  (Object.keys(roles) as Role[]).map((role) => {
    const [done, all] = [unit[`${role}TotalFinishNum`], unit[`${role}TotalNum`]].map(Number)
    return { role: roles[role], percent: all ? (100 * (done || 0)) / all : 0 }
  })

const categories = (analysis: string, coordination: string) => [
  '巡查排查',
  analysis,
  '警示约谈',
  coordination,
  '现场安全宣传',
  '入户安全宣传',
  '网络安全宣传',
  '安排部署',
]

const colors = '#ffa800 #a1e300 #01dbaf #b500db #ffeb01 #1adb00 #002edb #db00d9'.split(' ')

/** The categories that have records, and after them those that have none. The special street names two otherwise. */
export function dutyShares(found: DutyCategories['list'], inSpecialStreet: boolean) {
  const names = inSpecialStreet
    ? categories('风险预警', '紧急处置')
    : categories('风险研判', '隐患协调')
  const known = listIn(found) as DutyCategory[]
  const missing = names.filter((name) => !known.some(({ mc }) => mc === name))
  return [
    ...known.map(({ mc: name, percent, num, jgconfigid: id }) => {
      const share = 100 * (Number(percent) || 0)
      return { name, id, percent: share, text: `${share.toFixed(2)}%(${num ?? 0}次)` }
    }),
    ...missing.map((name) => ({ name, id: undefined, percent: 0, text: '0%(0次)' })),
  ].map((share, place): Share & { id?: Id } => ({
    ...share,
    color: colors[place],
    still: !share.id,
  }))
}

// --- One unit ---

/** 2: all is done, 1: something is late, 3: something is still to come. */
export type Light = number | string | null

export interface Leader {
  username: string
  /** Position. */
  zhiwu?: string | null
  dwid: number
  lev: number
  teamUser: number | null
  userid: number
}

export interface LeaderRole {
  type: string
  userType: Id
  light?: Light
  users?: Pick<Leader, 'username'>[] | null
}

export interface UnitLeaders {
  mc: string
  list?: LeaderRole[] | null
}

/** The roles as they stand on the screen; one without leaders is left out. */
export const shownRoles = (list: LeaderRole[]) =>
  [0, 4, 2, 1, 3].flatMap((place) => {
    const role = list[place]
    return role?.users?.length ? [role] : []
  })

// --- The duties of a role ---

/** A kind of work that fulfils a duty. */
interface DutyWork extends ActivityType {
  fid?: Id | null
}

export interface Duty {
  content: string
  light?: Light
  /** How it is fulfilled. */
  assessContent?: string | null
  jgConfigList?: DutyWork[] | null
  /** How many patrols were made for it. */
  xcpcNum?: number | string | null
  /** What a tap can start for it: 0 a patrol, 1 publicity. */
  show?: number | string | null
  /** 1: the backend takes it for fulfilled, and there is no record behind it. */
  finishType?: number | string | null
  relationType?: Id | null
  reportId?: Id | null
}

/** The one duty behind a deduction has two fields of other names. */
export interface ScoredDuty extends Omit<Duty, 'finishType'> {
  id: number
  status?: Duty['finishType']
}

export interface RoleDuties {
  mc: string
  /** Empty: the positions of the leaders aren't shown. */
  zhiwu?: string | null
  list?: Duty[] | null
  users?: Leader[] | null
}

export interface LeadersDuty {
  mc: string
  label?: ScoredDuty | null
}

export interface UnitDuty extends LeadersDuty {
  zhiwu?: string | null
  /** Name of the role. */
  type?: string | null
  users?: Leader[] | null
}

const isPublicity = ({ fid }: DutyWork) => fid === 1037
export const publicityFor = ({ jgConfigList }: Duty) => listIn(jgConfigList).filter(isPublicity)

/** What a tap can start for a duty: the last kind of its work decides. */
export function startedFor({ jgConfigList }: Duty): number | undefined {
  const last = listIn(jgConfigList).at(-1)
  return last && Number(isPublicity(last))
}

export const fromScored = ({ status, ...duty }: ScoredDuty): Duty => ({
  ...duty,
  finishType: status,
})

/**
 * The people of a patrol that leaders have to make. The duties of a role name them all with level 1; the one
 * duty behind a deduction names them as they are, and whoever patrols with them.
 */
export function dutyTeam(leaders: Leader[], inspector: Leader, whole: boolean): PatrolTeam {
  const token = (leader: Leader, lev = leader.lev) =>
    personToken({ ...leader, lev, id: leader.userid })
  const names = leaders.filter(({ teamUser }) => teamUser).map(({ username }) => username)
  return {
    District: [],
    Districts: '',
    Street: names,
    Streets: names.join(),
    community: [],
    communitys: '',
    residential: [],
    residentials: '',
    commonPersonnel: whole
      ? leaders.map((leader) => token(leader, 1))
      : [...leaders, inspector].map((leader) => token(leader)),
    commonPersonnelText: [],
    personnel: [...leaders.map(({ userid }) => userid), inspector.userid],
    personnum: 1,
    patrolData_lb: '小商场',
    patrolTroubleshootId: '',
    zhuanname: '',
    juname: '',
    renwuchuan: '',
    router: '/community_list',
  }
}

// --- Records ---

/** A record by which leaders have fulfilled a duty. */
export interface DutyRecord {
  /** 巡查排查, 落实 of a plan, or a type of activity. */
  type: string
  content?: string | null
  username?: string | null
  addTime?: string | null
  patrolTroubleshootId?: Id | null
  patrolTroubleshootInfoId?: Id | null
  /** Of a patrol in free form. */
  noewInfoId?: Id | null
}
