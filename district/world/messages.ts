// Messages and work items: what the client tells people that they have to see to.
import type { World } from '../world'
import type { Approval, Assignment } from './assignments'
import { day, daysAgo, minutesAgo, stamp } from './clock'
import { titleOf } from './hazards'
import type { Hazard, Inspection, Transfer } from './inspections'
import { headline } from './news'
import type { Person } from './people'
import type { Plan } from './plans'
import { mayEdit } from './rights'
import type { ThreeYearTask } from './threeYears'
import { isOnItsWay, isReceiver } from './transfers'
import { district, type Unit } from './units'
import type { Vote } from './votes'

/** 1 hazard, 2 three-year task, 3 plan, 4 and 5 assigned task, 6 emergency use, 7 approval. */
type MessageType = 1 | 2 | 3 | 4 | 5 | 6 | 7

export interface Message {
  id: number
  to: number
  type: MessageType
  title: string
  content: string
  time: string
  read: boolean
  /** The record that it is about. */
  about?: number
}

/**
 * 1 patrol, 2 hazard, 3 three-year task, 4 plan, 5 assigned task, 6 approval, 7 duty checklist,
 * 8 attachments of a vote, 10 dispatched inspection, 11 transferred hazard.
 */
type WorkItemType = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 10 | 11

export interface WorkItem {
  id: number
  user: number
  type: WorkItemType
  content: string
  /** "2024-03-05" */
  due: string
  about?: number
}

/** An inspection that the district sends to the units which have to see to it. */
export interface Dispatch {
  id: number
  inspection: number
  /** The units among which the district chooses, and the one that it chose. */
  offered: [number, number]
  assigned?: number
  /** What that unit said. */
  answer?: 'accepted' | 'refused'
}

/** Tells somebody what has happened just now. */
export function tell(
  { newId, messages }: World,
  to: number,
  type: MessageType,
  title: string,
  content: string,
  about: number,
) {
  messages.push({ id: newId(), to, type, title, content, about, time: stamp(), read: false })
}

/** Puts something on somebody's work list. */
export function addWorkItem(
  { newId, workItems }: Pick<World, 'newId' | 'workItems'>,
  user: number,
  type: WorkItemType,
  content: string,
  about?: number,
  due = day(0),
) {
  workItems.push({ id: newId(), user, type, content, about, due })
}

interface Records {
  units: Unit[]
  people: Person[]
  inspections: Inspection[]
  hazards: Hazard[]
  transfers: Transfer[]
  assignments: Assignment[]
  approvals: Approval[]
  threeYearTasks: ThreeYearTask[]
  plans: Plan[]
  votes: Vote[]
  within(unit: number): Set<number>
}

const planNames = { 1: '重点检查', 2: '一般检查', 3: '随机抽查' }

/** Everybody hears of what lies in the own unit and below it; who leads a unit also approves. */
export function buildMessages(records: Records, newId: () => number) {
  const messages: Message[] = []
  const dispatches: Dispatch[] = []
  const workItems: WorkItem[] = []
  const inspections = new Map(records.inspections.map((one) => [one.id, one]))
  const titleFor = (hazard: Hazard) => titleOf(inspections.get(hazard.inspection)!, hazard)

  const now = new Date()
  const month = daysAgo(now.getDate() - 1, 8)
  const due = records.plans.filter(
    ({ year, months }) => year === now.getFullYear() && months[0] === now.getMonth() + 1,
  )

  const withHazards = new Set(records.hazards.map(({ inspection }) => inspection))
  const found = records.inspections.filter(
    ({ id, sort }) => sort === 'object' && withHazards.has(id),
  )

  for (const person of records.people) {
    const units = records.within(person.unit)
    const mine = <T extends { unit: number }>(list: T[], count: number) =>
      list.filter(({ unit }) => units.has(unit)).slice(0, count)
    /** What has no `since` reminds of something older. */
    const write = (
      type: MessageType,
      title: string,
      content: string,
      about?: number,
      since?: string,
    ) => {
      const place = messages.length % 9
      const time = since ?? (place ? daysAgo(place, 8 + place, place * 5) : minutesAgo(25))
      messages.push({
        id: newId(),
        to: person.id,
        type,
        title,
        content,
        time,
        read: place > 4,
        about,
      })
    }
    const ask = (type: WorkItemType, content: string, inDays: number, about?: number) =>
      addWorkItem({ newId, workItems }, person.id, type, content, about, day(inDays))

    for (const sort of ['object', 'leader', 'free']) {
      const open = records.hazards.filter(
        (one) =>
          !one.rectified &&
          inspections.get(one.inspection)!.sort === sort &&
          !isOnItsWay(records, one),
      )
      for (const hazard of mine(open, 1)) {
        if (sort !== 'free') write(1, '隐患待整改', titleFor(hazard), hazard.id)
        if (mayEdit(person)) ask(2, `整改隐患：${headline(titleFor(hazard))}`, 0, hazard.id)
      }
    }
    for (const { id, name } of mine(records.threeYearTasks, 1)) {
      write(2, '三年行动任务', `请落实：${name}`, id)
      ask(3, `三年行动：${name}`, 2, id)
    }
    for (const kind of [1, 2, 3] as const) {
      const [plan] = mine(
        due.filter((one) => one.kind === kind),
        1,
      )
      if (!plan) continue
      write(3, '监督检查计划', `本月${planNames[kind]}计划待实施`, plan.id, month)
      ask(4, `实施${planNames[kind]}计划`, kind, plan.id)
    }
    for (const { id, kind, name, to, sent } of records.assignments) {
      if (!sent || sent < daysAgo(7) || !to.includes(person.unit)) continue
      write(kind === 5 ? 5 : 4, kind === 5 ? '预警通知' : '任务交办', name, id, sent)
      ask(5, `办理任务：${name}`, 1, id)
    }
    for (const { id, approver, assignment } of records.approvals) {
      if (approver !== person.id) continue
      const { name } = records.assignments.find((one) => one.id === assignment)!
      write(7, '任务审批', `请审批：${name}`, id)
      ask(6, `审批任务：${name}`, 0, id)
    }
    for (const transfer of records.transfers) {
      if (transfer.state !== 'waiting' || !isReceiver(person, transfer)) continue
      const hazard = records.hazards.find(({ id }) => id === transfer.hazard)!
      ask(11, `接收流转隐患：${headline(titleFor(hazard))}`, 0, transfer.id)
    }
    // Gas stations check themselves, and have nothing on the map to patrol.
    const patrols = ({ user, sort }: Inspection) => user === person.id && sort !== 'station'
    if (records.inspections.some(patrols)) ask(1, '完成今日巡查', 0)
    if (!person.leads) continue

    write(6, '紧急动用申请', '云栖苑申请紧急动用维修资金')
    ask(4, '上传下月监督检查计划', 6)
    ask(7, '填写本年度履职清单', 5)
    const onPaper = records.votes.filter(({ imported }) => imported)
    for (const { id, title } of mine(onPaper, 1)) ask(8, `上传附件：${title}`, 3, id)
    for (const { id: inspection, name, unit } of mine(found, 1)) {
      const id = newId()
      const near = records.units.find((one) => one.id === unit)!
      const assigned = person.unit === district ? undefined : person.unit
      dispatches.push({ id, inspection, offered: [near.parent, unit], assigned })
      ask(10, `查看下发记录：${name}`, 0, id)
    }
  }
  return { messages, workItems, dispatches }
}
