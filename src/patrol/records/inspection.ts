// What the record of an inspection holds, and which of its findings is shown how.
import { listIn } from '@/common/asking/listIn'
import type { HeadLine } from '@/common/showing/InspectionHead.vue'
import { dateFormat } from '@/common/words/dates'
import type { StoredInspection } from '../open/storedCheckList'

/** Text, voice, photos and videos; `readFinding` reads them. */
export interface Evidence {
  title?: string | null
  contract?: string | null
  contractime?: string | null
  imgurl?: string | null
  imgText?: string | null
  videourl?: string | null
  /** What was done on the spot spells them so. */
  imgUrl?: string | null
  videoUrl?: string | null
}

interface FollowUp extends Evidence {
  name?: string | null
  /** How the hazard was dealt with then. */
  yhlbName?: string | null
  dwname?: string | null
  username?: string | null
  participantNumber?: number | null
  addtime?: string | null
}

export interface StoredFinding extends Evidence {
  id: number
  /** Disposition of the hazard; 0 where nothing was wrong. */
  yhlb: number | null
  /** Kind of the hazard, and its check item. */
  name?: string | null
  ptiName?: string | null
  /** Deadline in milliseconds. */
  rectificationTime?: number | null
  /** What was done about it on the spot. */
  child?: Evidence | null
  remediaHiddenDangers?: FollowUp[] | null
}

export interface RecordedItem {
  name: string
  /** 1 a hazard, 4 not applicable. */
  isok: number | ''
  ptId: number
  ptInfoId: number
}

export interface InspectionRecord extends StoredInspection {
  isRectifica?: number | null
  taskName?: { taskName: string; child?: { concretenessName: string }[] | null }[] | null
  person?: { level: number; name: string }[] | null
  /** Findings of the check item on display. */
  NoweInfo?: StoredFinding[] | null
  /** Further ones, shown as they come. */
  ConstructInfo?: StoredFinding[] | null
  /** 2: checked by a district leader. */
  patrol_categories?: number
  /** When the photo arrived that it was made from. */
  imgRecognitionDate?: string | null
  /** Whom the leader charged with it, by when (1 this week, 2 this month, 3 this year), and with what. */
  unit_name?: string | null
  isdate?: number | null
  requirement?: string | null
  isEdit?: number
  isDelete?: number
  communityName?: string | null
  addtime?: string | null
  /** 1: there are no check items to show. */
  isLDLZ?: number
  jcxList?: RecordedItem[] | null
}

/** One that the district sends down to a unit. */
export interface DispatchedRecord extends InspectionRecord {
  /** 1 and 2: settled; `sfjs` 2: refused. */
  status?: number
  sfjs?: number
  /** The two units to choose from, and the one that was chosen. */
  xfdw?: { id: number; jc: string } | null
  jsdw?: { id: number; jc: string } | null
  fpdw?: { jc: string } | null
}

/** The finding that the record is about: its mark, its follow-ups and its deletion follow from it. */
export const firstFinding = ({ NoweInfo, ConstructInfo }: InspectionRecord) =>
  NoweInfo?.[0] ?? ConstructInfo?.[0]

const contents = [
  'contract',
  'contractime',
  'imgText',
  'imgurl',
  'name',
  'ptiName',
  'title',
  'videourl',
] as const

/** The hazards; where there are none, how the inspection was described. */
export function sortFindings({ NoweInfo }: InspectionRecord) {
  const isHazard = ({ yhlb }: StoredFinding) => String(yhlb) !== '0'
  const all = listIn(NoweInfo)
  const hazards = all.filter(isHazard)
  const isEmpty = (finding: StoredFinding) => contents.every((field) => !finding[field])
  const described = !hazards.length && !all.some(isEmpty)
  return { hazards, description: described ? all.at(-1) : undefined }
}

/** Older clients stored one of these words where nobody typed or chose anything. */
export const written = (text: string | null | undefined) =>
  !!text && text !== 'undefined' && text !== 'null'

/** Lines of which the empty ones are left out. */
export const lines = (...all: [label: string, text?: string | null][]) =>
  all.flatMap(([label, text]) => (written(text) ? label + text : []))

/** "李明 · 桥头社区 · 2人". */
const joined = (...parts: unknown[]) => parts.filter(Boolean).join(' · ')

/** Who recorded something, and when. */
export const signed = (time: number | string | null | undefined, ...who: unknown[]) => [
  joined(...who),
  dateFormat(time, 'yyyy-MM-dd hh:mm:ss'),
]

/** Who came back to a hazard, and when. */
export const followedBy = ({ username, dwname, participantNumber, addtime }: FollowUp) =>
  signed(addtime, username, dwname, participantNumber && `${participantNumber}人`)

/** The special tasks that a record serves, each with its parts; some records show only the first of these. */
export const taskLines = (
  tasks: InspectionRecord['taskName'],
  parts: 'numbered' | 'plain' | 'first' = 'numbered',
) =>
  listIn(tasks).flatMap(({ taskName, child }): HeadLine[] => [
    ['专项任务-', taskName],
    ...listIn(child)
      .slice(0, parts === 'first' ? 1 : undefined)
      .map(({ concretenessName }, index): HeadLine => [
        `具体任务${parts === 'numbered' ? index + 1 : ''}-`,
        concretenessName,
      ]),
  ])

/** Who took part, by level. */
export const peopleLines = (people: InspectionRecord['person']) =>
  ['参加领导-', '街道部门-', '社区-', '小区-'].map((label, level): HeadLine => {
    const there = listIn(people).filter((one) => one.level === level)
    return [label, there.map(({ name }) => name).join('、')]
  })

/** Who inspected and when, for which tasks and with whom. */
export function headLines(record: InspectionRecord, withTasks: boolean): HeadLine[] {
  const { userName, communityName, participantNumber, addtime, taskName, person } = record
  return [
    ['巡查人-', joined(userName, communityName, participantNumber && `${participantNumber}人`)],
    ['巡查日期-', addtime],
    ...(withTasks ? taskLines(taskName) : []),
    ...peopleLines(person),
  ]
}

/** What a district leader may name in place of a day. */
export const periods: Record<number, string> = { 1: '本周', 2: '本月', 3: '本年' }

/** By when a hazard is to be rectified; a leader may have named a period instead of a day. */
export function deadlineOf(finding: StoredFinding, period?: number | null, pattern = 'yyyy-MM-dd') {
  const time = Number(finding.rectificationTime)
  if (finding.yhlb !== 100 || !(time > 0)) return ''
  return period ? periods[period] : dateFormat(time, pattern)
}

/** What an inspector notes about a whole inspection, as records hold it and as requests carry it. */
export interface Marks {
  /** Number of experts, as typed; empty when none took part. */
  expertServices: string
  isFx: 0 | 1
}

export const readMarks = (record: {
  expertServices?: number | string | null
  isFx?: number | string | null
}): Marks => ({
  expertServices: Number(record.expertServices) ? String(record.expertServices) : '',
  isFx: record.isFx ? 1 : 0,
})
