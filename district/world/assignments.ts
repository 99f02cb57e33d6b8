// What units give each other to do, and the approvals that it needs.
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

export function buildAssignments(receivers: number[], people: Person[], newId: () => number) {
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
  }
}
