// What units give each other to do: who approved it, who received it, and what came of it.
import { voicePath } from '../services/voices'
import { dice } from '../town/dice'
import { photoPath, type StoredPhoto, type StoredVideo } from '../town/index'
import { answers, drafts, senders, sums, type Draft } from './assignmentDrafts'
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
interface Receipt extends Written {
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

  /** Every approver has agreed, or those before the one with whom it is. */
  function approve(assignment: number, draft: Draft, approvers: Person[]) {
    const { kind, days, approved = approvers.length, returned = '' } = draft
    for (const [step, { id: approver }] of approvers.slice(0, approved + 1).entries()) {
      const state = step < approved ? 'approved' : returned ? 'returned' : 'pending'
      const time = state === 'pending' ? undefined : daysAgo(days, 9, 20 + 15 * step)
      const opinion = { approved: '同意。', returned, pending: '' }[state]
      const isSpoken = state === 'approved' && !step && kind === 2
      approvals.push({
        id: newId(),
        assignment,
        approver,
        state,
        opinion: isSpoken ? '同意，检查中注意这一类问题。' : opinion,
        ...(isSpoken && { voice: voicePath('stairwell'), voiceLength: 4900 }),
        time,
      })
    }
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
      points: kind === 5 ? 1 : 2,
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

    approve(given.id, draft, approvers)
    return given
  }

  return { assignments: drafts.map(give), approvals }
}
