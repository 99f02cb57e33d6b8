// What is shown of one assigned task, out of what its receivers and its approvers are told.
import { listIn } from '@/common/asking/listIn'
import { readFiles } from '@/common/recording/findingFields'
import type { Attachment } from '@/common/showing/attachments'
import type { FieldRow } from '@/common/showing/FieldRows.vue'
import { dateFormat } from '@/common/words/dates'
import type { TaskKind } from './keys'

/** A part of it, in the order in which it is shown. */
export interface TaskBlock {
  rows?: FieldRow[]
  /** What has to be done for it, and when. */
  steps?: { name: string; start: string; end: string }[]
  text?: string | null
  files?: Attachment[]
  photos?: ReturnType<typeof readFiles>
}

interface TaskFile {
  fileName?: string | null
  filePath: string
}
interface TaskPhoto {
  filePath: string
  remark?: string | null
}

const attachments = (files: TaskFile[] | null | undefined): Attachment[] =>
  listIn(files).map(({ filePath: path, fileName: name }) => ({ path, name }))

const longDate = (date: string | null | undefined) => dateFormat(date, 'yyyy年M月d日')
const cycles: Record<number, string> = { 1: '按月', 3: '按季', 12: '按年' }
const untilDay = (day: string | null | undefined) => `(截止日期${dateFormat(day, 'yyyy-MM-dd')})`

const isNotice = (kind: string | null | undefined) =>
  ['会议通知', '情况通报', '预警通知'].includes(kind ?? '')

// --- As receivers and issuers see it ---

export interface SentTask {
  postUnit?: string
  taskType?: TaskKind
  fileNum?: string | null
  taskName?: string
  /** 1: the user may write the receipt. */
  isReturnRight?: number
  listTask?: TaskItem[] | null
}

/** A specific task; a notice has one, which holds its text. */
export interface TaskItem {
  name?: string | null
  cycle?: number | null
  startTime?: string | null
  endTime?: string | null
  pointDeduction?: number | null
  content?: string | null
  /** Whether a receipt is asked for, in words. */
  returnRecpet?: string | null
  taskWorkInfos?: { name: string; time: string | null }[] | null
  files?: TaskFile[] | null
  img?: TaskPhoto[] | null
}

/**
 * The first block is the task itself, each further one an item of it. The documents of its receipt stand
 * among the files of the first item, unless that hides them.
 */
export function blocksOfSent(task: SentTask, documents: Attachment[] = []): TaskBlock[] {
  const items = listIn(task.listTask)
  const [first] = items
  const notice = isNotice(task.taskType)
  const head = [
    { label: '发文单位', value: task.postUnit },
    { label: '类型', value: task.taskType },
    { label: '文件号', value: task.fileNum },
    { label: '任务名称', value: task.taskName },
  ]
  const asked = first?.returnRecpet
  const ofNotice = [
    { label: '通知内容', value: first?.content },
    { label: '扣分分值', value: first?.pointDeduction },
    { label: '回执', value: asked === '是' ? asked + untilDay(first?.endTime) : asked },
  ]
  return [
    { rows: [...head, ...(notice ? ofNotice : [])] },
    ...items.map((item, place): TaskBlock => ({
      rows: notice ? undefined : rowsOf(item, place),
      steps: notice ? undefined : stepsOf(item),
      text: task.taskType === '专项任务' ? item.content : undefined,
      files: hidesFiles(item) ? [] : [...attachments(item.files), ...(place ? [] : documents)],
      photos: readFiles(item.img),
    })),
  ]
}

/** Only an item that was given an empty text hides what hangs on it. */
const hidesFiles = (item: TaskItem | undefined) => !item || item.content === ''

export const showsDocuments = ({ listTask }: SentTask) => !hidesFiles(listIn(listTask)[0])

const rowsOf = (item: TaskItem, place: number): FieldRow[] => [
  { label: `具体任务${place + 1}`, value: item.name },
  { label: '周期', value: cycles[item.cycle ?? 0] },
  { label: '开始时间', value: longDate(item.startTime) },
  { label: '截止时间', value: longDate(item.endTime) },
  { label: '扣分分值', value: item.pointDeduction },
]

const stepsOf = ({ startTime, taskWorkInfos }: TaskItem) =>
  listIn(taskWorkInfos).map(({ name, time }) => ({
    name,
    start: longDate(startTime),
    end: longDate(time),
  }))

// --- As approvers see it ---

export interface SubmittedTask {
  taskDictionaryName?: string
  taskName?: string
  fileNumber?: string | null
  createUnitName?: string
  addtime?: string
  taskSpecific?: {
    /** 0: a receipt is asked for, 1: none. */
    returnReceipt?: number | null
    endTime?: string | null
    content?: string | null
    pointDeduction?: number | null
  } | null
  otherFileList?: TaskFile[] | null
  imageList?: TaskPhoto[] | null
  taskSpecificList?: SubmittedItem[] | null
}

export interface SubmittedItem {
  concretenessName?: string
  periodId?: number | null
  startTime?: string | null
  endTime?: string | null
  pointDeduction?: number | null
  content?: string | null
  otherFileList?: TaskFile[] | null
  imageList?: TaskPhoto[] | null
}

export function blocksOfSubmitted(task: SubmittedTask, kind: TaskKind | ''): TaskBlock[] {
  const { returnReceipt, endTime, content, pointDeduction } = task.taskSpecific ?? {}
  const receipt = { 0: `是${untilDay(endTime)}`, 1: '否' }[returnReceipt ?? -1]
  const head = [
    { label: '类型', value: task.taskDictionaryName || kind },
    { label: '任务名称', value: task.taskName },
    { label: '文件号', value: task.fileNumber },
  ]
  const ofNotice = {
    rows: [
      { label: '回执', value: receipt },
      { label: '内容', value: content },
      { label: '扣分分值', value: pointDeduction },
    ],
    files: attachments(task.otherFileList),
    photos: readFiles(task.imageList),
  }
  const items = listIn(task.taskSpecificList).map((item, place) => ({
    rows: rowsOf({ ...item, name: item.concretenessName, cycle: item.periodId }, place),
    text: item.content,
    files: attachments(item.otherFileList),
    photos: readFiles(item.imageList),
  }))
  const issued = [
    { label: '下发单位', value: task.createUnitName },
    { label: '提交日期', value: dateFormat(task.addtime, 'yyyy-MM-dd') },
  ]
  return [
    { rows: head },
    ...(kind === '专项任务' ? items : []),
    // Nothing more is told about a warning.
    ...(kind === '会议通知' || kind === '情况通报' ? [ofNotice] : []),
    { rows: issued },
  ]
}
