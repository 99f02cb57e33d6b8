// What units give each other to do: assigned tasks with their approvals, three-year tasks, plans.
import { summary, type Archive } from './archives'
import { day, daysAgo } from './clock'
import type { Person } from './people'

/** 1 notice of a meeting, 2 special task, 4 bulletin, 5 warning. */
export type AssignmentKind = 1 | 2 | 4 | 5

export interface Assignment {
  id: number
  kind: AssignmentKind
  name: string
  content: string
  /** What a special task consists of; inspections are booked on these. */
  parts: { id: number; name: string }[]
  from: number
  to: number[]
  sent: string
  /** A warning holds until this day. */
  until?: string
  /** Units that have opened it, and that have answered. */
  readBy: number[]
  answeredBy: number[]
}

export interface Approval {
  id: number
  assignment: number
  approver: number
  state: 'pending' | 'approved' | 'returned'
  opinion: string
}

/** A unit's part in the three-year action. */
export interface ThreeYearTask {
  id: number
  unit: number
  name: string
  deadline: string
  done: boolean
  /** Inspections and publicity records that were made for it. */
  records: number[]
}

/** What the owners of an estate vote on. */
export interface Vote {
  id: number
  unit: number
  title: string
  start: string
  end: string
}

/** An inspection that a unit has planned: 1 key, 2 general, 3 random. */
export interface Plan {
  id: number
  kind: 1 | 2 | 3
  unit: number
  /** The inspected archive, or a patrol category in place of one. */
  archive?: number
  category?: number
  year: number
  month: number
}

/** What can be patrolled without an archived object. */
export const patrolCategories = [
  { id: 8, name: '森林防火' },
  { id: 9, name: '防汛防旱' },
  { id: 10, name: '动物防疫' },
  { id: 11, name: '铁路' },
  { id: 12, name: '施工单位' },
]

const assignments: [
  kind: AssignmentKind,
  name: string,
  content: string,
  from: number,
  parts?: string[],
][] = [
  [1, '第一季度安全生产例会', '请各单位负责人准时参加，会议地点：区政府二楼会议室。', 1],
  [
    2,
    '冬春火灾防控专项检查',
    '对辖区九小门店、住改非逐户检查，建立台账。',
    21,
    ['九小门店排查', '住改非排查', '高层建筑消防检查', '电动自行车整治'],
  ],
  [4, '近期安全生产情况通报', '通报上月隐患整改情况，请对照整改。', 1],
  [5, '强降雨预警通知', '未来24小时有中到大雨，请加强低洼地带和地质灾害点巡查。', 21],
  [
    2,
    '安全生产百日攻坚行动',
    '组织专家上门服务，督促企业自查自改。',
    1,
    ['专家服务', '企业自查督导', '安全宣传进企业'],
  ],
]

export function buildTasks(people: Person[], archives: Archive[], newId: () => number) {
  const now = new Date()
  const [year, month] = [now.getFullYear(), now.getMonth() + 1]
  const receivers = [11, 12, 13, 111, 112, 121, 122, 131]
  const given = assignments.map(([kind, name, content, from, parts = []], place): Assignment => ({
    id: newId(),
    kind,
    name,
    content,
    parts: parts.map((part) => ({ id: newId(), name: part })),
    from,
    to: receivers,
    sent: daysAgo(place + 1, 9),
    until: kind === 5 ? day(1) : undefined,
    readBy: place ? [] : receivers,
    answeredBy: [],
  }))
  const leaders = people.filter(({ leads }) => leads)
  return {
    assignments: given,
    // Of each leader one approval is still to be given, another has been.
    approvals: leaders.flatMap(({ id }): Approval[] => [
      { id: newId(), assignment: given[1]!.id, approver: id, state: 'pending', opinion: '' },
      { id: newId(), assignment: given[0]!.id, approver: id, state: 'approved', opinion: '同意' },
    ]),
    threeYearTasks: receivers.map((unit): ThreeYearTask => ({
      id: newId(),
      unit,
      name: '开展消防通道专项整治',
      deadline: `${year}-12-31`,
      done: false,
      records: [],
    })),
    // A key inspection names its object, a general one a category, a random one neither.
    plans: receivers.flatMap((unit): Plan[] => {
      const archive = archives.find((one) => summary(one).unit === unit)?.id
      const plan = { unit, year, month }
      return [
        { ...plan, id: newId(), kind: 1, archive },
        { ...plan, id: newId(), kind: 2, category: patrolCategories[0]!.id },
        { ...plan, id: newId(), kind: 3 },
      ]
    }),
    votes: [
      {
        id: newId(),
        unit: 1111,
        title: '云栖苑物业服务企业选聘表决',
        start: day(-10),
        end: day(20),
      },
    ] satisfies Vote[],
  }
}
