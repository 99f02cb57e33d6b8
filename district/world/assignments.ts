// What units give each other to do: who approved it, who received it, and what came of it.
import { voicePath } from '../services/voices'
import { dice } from '../town/dice'
import { photoPath, type StoredPhoto, type StoredVideo } from '../town/index'
import { day, daysAgo } from './clock'
import type { Person } from './people'
import { type StoredFile, storedText } from './uploads'

/** 1 notice of a meeting, 2 special task, 4 bulletin, 5 warning. */
export type AssignmentKind = 1 | 2 | 4 | 5

export interface Document {
  path: string
  name: string
}

export interface Assignment {
  id: number
  kind: AssignmentKind
  name: string
  /** Of the document that it goes back to. */
  number: string
  content: string
  files: Document[]
  photos: StoredPhoto[]
  /** What a special task consists of; inspections are booked on these. */
  parts: Part[]
  /** What it costs a unit to miss it. */
  points: number
  from: number
  to: number[]
  author: number
  written: string
  /** Who has to approve it, in this order, before it goes out. */
  approvers: number[]
  /** When it went out to the receivers; absent until everybody has approved it. */
  sent?: string
  /** The last day for a receipt; absent where none is asked for. */
  answerBy?: string
  /** A warning holds until this day. */
  until?: string
  /** Units that have opened it. */
  readBy: number[]
  receipts: Receipt[]
}

/** One of the specific tasks of a special task. */
export interface Part {
  id: number
  name: string
  content: string
  /** Months from one report to the next. */
  cycle: 1 | 3 | 12
  start: string
  end: string
  points: number
  steps: { name: string; due: string }[]
  files: Document[]
  photos: StoredPhoto[]
  /** What units summed up when they were done with it. */
  commits: Commit[]
}

/** What a unit wrote about a task. */
interface Written {
  id: number
  unit: number
  user: number
  time: string
  text: string
  photos: StoredPhoto[]
  files: Document[]
}
export type Commit = Written
export interface Receipt extends Written {
  videos: StoredVideo[]
}

/** One step of an approval; the next one begins when it is given. */
export interface Approval {
  id: number
  assignment: number
  approver: number
  state: 'pending' | 'approved' | 'returned'
  opinion: string
  /** The opinion as it was spoken, and its length in milliseconds. */
  voice?: string
  voiceLength?: number
  /** When it was given. */
  time?: string
}

const streets = [11, 12, 13]
const departments = [21, 22]
const communities = [111, 112, 121, 122, 131]
const everybody = [...streets, ...departments, ...communities]
const ofWillowStreet = [111, 112, 119]

/** The units whose leaders approve what a unit sends, and the words of its documents. */
const senders: Record<number, { approving: number[]; word: string }> = {
  1: { approving: [211, 1], word: '云安委办' },
  21: { approving: [211, 1], word: '云应急' },
  22: { approving: [22, 1], word: '云建' },
  11: { approving: [119, 11], word: '柳街' },
  111: { approving: [111], word: '桥头社' },
}

interface Draft {
  kind: AssignmentKind
  name: string
  content: string
  from: number
  to: number[]
  /** How long ago it was written. */
  days: number
  /** How much of it the units have done: from 0, nobody has opened it, to 1. */
  done?: number
  /** Days that units have for a receipt, or for which a warning holds. */
  answer?: number
  until?: number
  parts?: [name: string, content: string][]
  /** How many have approved it, where that isn't everybody, and whether the next one refused. */
  approved?: number
  returned?: string
}

const drafts: Draft[] = [
  {
    kind: 1,
    name: '第一季度安全生产例会',
    content: '请各单位负责人准时参加，会议地点：区政府二楼会议室。',
    from: 1,
    to: everybody,
    days: 1,
    done: 0.4,
    answer: 4,
  },
  {
    kind: 2,
    name: '冬春火灾防控专项检查',
    content: '对辖区九小门店、住改非逐户检查，建立台账。',
    from: 21,
    to: everybody,
    days: 2,
    parts: [
      ['九小门店排查', '逐户检查灭火器、疏散通道和用电线路，问题当场交办。'],
      ['住改非排查', '核对房屋用途，重点检查住人店铺的逃生窗口。'],
      ['高层建筑消防检查', '检查消火栓水压、防火门和消防电梯。'],
      ['电动自行车整治', '清理楼道停放和飞线充电，劝导到充电棚充电。'],
    ],
  },
  {
    kind: 4,
    name: '近期安全生产情况通报',
    content: '通报上月隐患整改情况，请对照整改。',
    from: 1,
    to: everybody,
    days: 3,
    answer: 7,
  },
  {
    kind: 5,
    name: '强降雨预警通知',
    content: '未来24小时有中到大雨，请加强低洼地带和地质灾害点巡查。',
    from: 21,
    to: everybody,
    days: 4,
    until: 1,
  },
  {
    kind: 2,
    name: '安全生产百日攻坚行动',
    content: '组织专家上门服务，督促企业自查自改。',
    from: 1,
    to: everybody,
    days: 48,
    done: 0.3,
    parts: [
      ['专家服务', '为重点企业安排专家上门，每家至少一次。'],
      ['企业自查督导', '督促企业对照清单自查，收回自查表。'],
      ['安全宣传进企业', '在班前会上讲解事故案例，发放宣传资料。'],
    ],
  },
  {
    kind: 1,
    name: '网格员月度例会',
    content: '通报上月巡查情况，安排本月重点。请带好巡查台账。',
    from: 11,
    to: ofWillowStreet,
    days: 6,
    done: 0.6,
    answer: 8,
  },
  {
    kind: 2,
    name: '楼道堆物集中清理',
    content: '以楼栋为单位清理楼道杂物，保持疏散通道畅通。',
    from: 11,
    to: ofWillowStreet,
    days: 20,
    done: 0.7,
    parts: [
      ['楼栋摸底', '逐栋登记堆物的位置和责任人。'],
      ['集中清运', '联系清运车辆，三天内清完。'],
    ],
  },
  {
    kind: 4,
    name: '社区微型消防站抽查通报',
    content: '抽查发现两处器材过期、一处值班人员不在岗，请立即整改并报送照片。',
    from: 11,
    to: ofWillowStreet,
    days: 24,
    done: 1,
    answer: 10,
  },
  {
    kind: 5,
    name: '寒潮大风预警通知',
    content: '请检查户外广告牌、脚手架和临时棚屋，提醒居民安全取暖。',
    from: 21,
    to: everybody,
    days: 27,
    done: 1,
    answer: 2,
    until: -24,
  },
  {
    kind: 1,
    name: '建筑工地安全约谈会',
    content: '约谈近期隐患较多的工地负责人，请属地街道派员参加。',
    from: 22,
    to: streets,
    days: 33,
    done: 1,
    answer: 5,
  },
  {
    kind: 2,
    name: '有限空间作业专项整治',
    content: '摸清化粪池、污水井等有限空间，杜绝盲目施救。',
    from: 1,
    to: [...streets, ...departments],
    days: 75,
    done: 1,
    parts: [
      ['建立有限空间台账', '逐处登记位置、责任单位和警示标识。'],
      ['作业审批检查', '抽查作业票、气体检测记录和监护人员。'],
    ],
  },
  {
    kind: 2,
    name: '地下空间消防安全整治',
    content: '检查地下车库、地下商铺的消防设施和出口。',
    from: 21,
    to: [...streets, ...communities],
    days: 1,
    approved: 1,
    parts: [
      ['地下车库检查', '检查喷淋、排烟和充电区域的防火分隔。'],
      ['地下商铺检查', '检查安全出口数量和应急照明。'],
    ],
  },
  {
    kind: 1,
    name: '春季森林防火工作会',
    content: '部署清明前后火源管控，请分管负责人参加。',
    from: 1,
    to: streets,
    days: 2,
    approved: 0,
    answer: 6,
  },
  {
    kind: 4,
    name: '小区消防通道占用情况通报',
    content: '上周巡查发现云栖苑东门消防通道停放车辆，请物业三天内划线并安排专人管理。',
    from: 111,
    to: [1111],
    days: 1,
    approved: 0,
    answer: 5,
  },
  {
    kind: 1,
    name: '小区充电棚建设协调会',
    content: '商定充电棚选址和施工时间，请物业经理参加。',
    from: 111,
    to: [1111],
    days: 9,
    done: 1,
    answer: 3,
  },
  {
    kind: 2,
    name: '沿街店铺燃气安全检查',
    content: '检查气瓶存放、软管和报警器。',
    from: 11,
    to: ofWillowStreet,
    days: 4,
    approved: 1,
    returned: '请补充每家店铺的检查期限后再报。',
    parts: [['餐饮店铺检查', '检查气瓶间、连接软管和燃气报警器。']],
  },
]

const answers = {
  meeting: ['已收到，负责人准时参加。', '分管负责人和安全员两人参加。'],
  report: ['已收到，按要求落实。', '已逐项对照整改，照片附后。'],
}
const sums = [
  '已全部检查完毕，问题均已督促整改，台账已更新。',
  '共检查三轮，未发现新的隐患，后续转入日常巡查。',
]

/** The parts of special tasks that a unit has on a day. */
export const partsOn = (assignments: Assignment[], unit: number, on: string): number[] =>
  assignments
    .filter(({ sent, to }) => sent && to.includes(unit))
    .flatMap(({ parts }) => parts.filter(({ start }) => start <= on).map(({ id }) => id))

interface Records {
  people: Person[]
  files: Map<string, StoredFile>
  newId: () => number
}

export function buildAssignments({ people, files, newId }: Records) {
  const approvals: Approval[] = []

  function document(name: string, lines: string[]): Document {
    const path = `/upload/tasks/${day(0)}/${newId()}.txt`
    files.set(path, storedText(lines))
    return { path, name }
  }
  const photo = (kind: string, remark: string): StoredPhoto => {
    const id = newId()
    return { id, path: photoPath(kind, id), remark }
  }

  function give(draft: Draft, place: number): Assignment {
    const { kind, name, content, from, to, days, done = 0, answer, until, parts = [] } = draft
    const roll = dice(`task ${name}`)
    const { approving, word } = senders[from]!
    const approvers = approving.map((unit) => people.find((one) => one.unit === unit && one.leads)!)
    const number = `${word}〔${day(-days).slice(0, 4)}〕${place + 3}号`
    const isOut = draft.approved === undefined
    const staff = people.filter(({ unit }) => unit === from)

    /** What the units wrote that are so far, some days after it went out. */
    const write = (share: number, texts: string[], after: number): Written[] =>
      to
        .filter(() => roll.chance(share))
        .map((unit) => ({
          id: newId(),
          unit,
          user: people.find((one) => one.unit === unit)!.id,
          time: daysAgo(Math.max(days - after, 0), roll.whole(8, 11), roll.whole(0, 59)),
          text: roll.one(texts),
          photos: kind === 1 ? [] : [photo(roll.one(['hall', 'site', 'shop']), '现场照片')],
          files: [],
        }))

    const receipts =
      answer === undefined ? [] : write(done, kind === 1 ? answers.meeting : answers.report, 1)
    const given: Assignment = {
      id: newId(),
      kind,
      name,
      number,
      content,
      files: [document(`${name}.txt`, [name, number, '', content])],
      photos:
        kind === 4 ? [photo('exit', '安全出口堵塞'), photo('extinguisher', '灭火器失压')] : [],
      parts: parts.map(([part, text], at): Part => ({
        id: newId(),
        name: part,
        content: text,
        cycle: ([1, 3, 12] as const)[at % 3]!,
        start: day(-days),
        end: day(60 - days + 10 * at),
        points: 1 + (at % 2),
        steps: [
          { name: '摸底登记', due: day(20 - days) },
          { name: '检查整改', due: day(50 - days) },
        ],
        files: at ? [] : [document('检查表.txt', [part, text])],
        photos: at ? [] : [photo('site', '检查示例')],
        commits: write(done, sums, 12).map((commit) => ({
          ...commit,
          files: [document(`${part}工作总结.txt`, [part, '', commit.text])],
        })),
      })),
      points: kind === 5 ? 0 : 2,
      from,
      to,
      author: (staff.find(({ leads }) => !leads) ?? staff[0]!).id,
      written: daysAgo(days, 9),
      approvers: approvers.map(({ id }) => id),
      sent: isOut ? daysAgo(days, 10) : undefined,
      answerBy: answer === undefined ? undefined : day(answer - days),
      until: until === undefined ? undefined : day(until),
      readBy: [],
      receipts: receipts.map((receipt) => ({ ...receipt, videos: [] })),
    }
    const answered = [...given.receipts, ...given.parts.flatMap(({ commits }) => commits)]
    given.readBy = to.filter(
      (unit) => place === 0 || done === 1 || answered.some((one) => one.unit === unit),
    )

    const approved = draft.approved ?? approvers.length
    for (const [step, { id: approver }] of approvers.slice(0, approved + 1).entries()) {
      const state = step < approved ? 'approved' : draft.returned ? 'returned' : 'pending'
      const time = state === 'pending' ? undefined : daysAgo(days, 9, 20 + 15 * step)
      const opinion = { approved: '同意。', returned: draft.returned ?? '', pending: '' }[state]
      const isSpoken = state === 'approved' && !step && kind === 2
      approvals.push({
        id: newId(),
        assignment: given.id,
        approver,
        state,
        opinion: isSpoken ? '同意，检查中注意这一类问题。' : opinion,
        ...(isSpoken && { voice: voicePath('stairwell'), voiceLength: 4900 }),
        time,
      })
    }
    return given
  }

  return { assignments: drafts.map(give), approvals }
}
