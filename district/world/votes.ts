// Votes of the owners of residential communities.
import { dice } from '../town/dice'
import { day } from './clock'

/** What the owners of an estate vote on. */
export interface Vote {
  id: number
  estate: number
  /** The community that it lies in. */
  unit: number
  kind: VoteKind
  title: string
  cause: string
  questions: { id: number; name: string }[]
  /** "2024-03-05 09:00:00" */
  start: string
  end: string
  /** When the votes on paper were brought in; their photos are asked for then. */
  imported?: string
  /** Photos that go with them. */
  attachments: string[]
}

/** 1 asks several questions, 2 a single one, 3 only whether the owners agree. */
type VoteKind = 1 | 2 | 3
export const voteKinds: Record<VoteKind, string> = { 1: '表决事项', 2: '单项表决', 3: '维修资金' }

type Subject = [kind: VoteKind, title: string, cause: string, questions: string[]]

const management: Subject = [
  1,
  '物业服务企业选聘表决',
  '选聘物业服务企业',
  ['选聘安居物业服务有限公司', '物业服务费为每平方米每月1.80元', '服务合同期限为三年'],
]
const rules: Subject = [2, '管理规约修订表决', '修订小区管理规约', ['同意修订后的管理规约']]
const lifts: Subject = [3, '电梯大修资金使用表决', '使用维修资金更换电梯', ['使用维修资金更换电梯']]
const committee: Subject = [
  1,
  '业主委员会换届表决',
  '选举业主委员会',
  ['业主委员会由五人组成', '任期为五年', '委员不领取津贴'],
]
const subjects = [management, rules, lifts, committee]

export function buildVotes(estates: { id: number; name: string; community: number }[]): Vote[] {
  type Estate = (typeof estates)[number]
  const vote = (estate: Estate, place: number, subject: Subject, ago: number, days: number) => {
    const [kind, title, cause, questions] = subject
    const id = estate.id * 10_000 + place
    return {
      id,
      estate: estate.id,
      unit: estate.community,
      kind,
      title: estate.name + title,
      cause,
      questions: questions.map((name, place) => ({ id: id * 10 + place, name })),
      start: `${day(-ago)} 09:00:00`,
      end: `${day(days - ago)} 18:00:00`,
      imported: ago > 1 ? `${day(-ago + 1)} 15:20:00` : undefined,
      attachments: [],
    }
  }
  const known = estates.filter(({ id }) => id === 1111)
  const others = estates.filter(({ id }) => id !== 1111)
  return [
    ...known.flatMap((estate) => [
      vote(estate, 1, management, 10, 30),
      vote(estate, 2, rules, 60, 20),
      vote(estate, 3, lifts, -6, 15),
    ]),
    ...others.flatMap((estate) => {
      const chance = dice(`votes ${estate.id}`)
      const count = chance.whole(0, 2)
      return Array.from({ length: count }, (_, place) =>
        vote(estate, place + 1, chance.one(subjects), chance.whole(-5, 330), chance.whole(14, 30)),
      )
    }),
  ]
}
