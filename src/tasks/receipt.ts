// The receipt that a unit writes for an assigned task: how it is stored, and how it is sent.
import { ask, refusalOf, type AskOptions } from '@/common/asking/ask'
import { submit } from '@/common/asking/submit'
import { listIn } from '@/common/asking/listIn'
import { arrived, newFinding, type Finding } from '@/common/recording/finding'
import { isStoredAs, readFiles } from '@/common/recording/findingFields'
import type { Attachment } from '@/common/showing/attachments'
import { notice } from '@/common/showing/notices'
import { readId, type Id } from '@/common/store'
import { user } from '@/common/user'

interface StoredReceipt {
  returnReceiptContent?: string | null
  unitsName?: string | null
  recepitName?: string | null
  addtime?: string | null
}

export interface ReceiptState {
  /** Anything but the number 0: the task has no receipt. */
  ishz?: number
  hz?: StoredReceipt | null
  /** 1 photo, 2 video, anything else a document. */
  mrrFiles?: { fileName: string; filePath: string; fileType: number; remark?: string }[] | null
  /** The specific task to which a new receipt belongs. */
  tsid?: number | string | null
}

/** What is known of the receipt: null where there is none, and none is asked for. */
export async function loadReceipt(
  task: string,
  unit?: number | string,
  options?: AskOptions,
): Promise<ReceiptState | null | undefined | 'refused'> {
  const reply = await ask<ReceiptState | null>('/taskAssign/queryTaskAssignById', {
    query: { id: task, userid: user.id, dwid: unit },
    ok: 'any',
    wait: false,
    ...options,
  })
  if (!reply) return
  if (reply.code === 200) return reply.rows?.ishz === 0 ? reply.rows : null
  if (reply.code === 300) return null
  if (options?.other !== 'silent') void notice(refusalOf(reply))
  return 'refused'
}

const filesOf = (state: ReceiptState | null, isMeant: (type: number) => boolean) =>
  readFiles(listIn(state?.mrrFiles).filter(({ fileType }) => isMeant(fileType)))

/** Words, photos and videos of a stored receipt; a form begins with them. */
export const readReceipt = (state: ReceiptState | null): Finding => ({
  ...newFinding(),
  text: state?.hz?.returnReceiptContent ?? '',
  photos: filesOf(state, (type) => type === 1),
  videos: filesOf(state, (type) => type === 2).map(({ path, name }) => ({ path, name })),
})

/** Those that the desktop added to it. */
export const documentsOf = (state: ReceiptState | null): Attachment[] =>
  state?.hz ? filesOf(state, (type) => type !== 1 && type !== 2) : []

/** What "/meetingReturnReceipt/insert" is sent. */
export interface NewReceipt {
  taskSpecificId: number | string | null
  recepitId: Id
  recepitName: string
  taskFiles: { filePath: string; fileName: string; remark?: string }[]
  returnReceiptContent: string
  taid: string
}

/** Whether a task has just this receipt already. What was said of its photos doesn't come back. */
export const hasReceipt = (found: ReceiptState | null, written: Finding) =>
  isStoredAs(readReceipt(found), written)

export async function sendReceipt(
  task: string,
  state: ReceiptState | null | undefined,
  written: Finding,
) {
  const file = ({ path: filePath, name = '' }: { path: string; name?: string }) => ({
    filePath,
    fileName: name,
  })
  const taskFiles = [
    ...arrived(written.photos).map((photo) => ({ ...file(photo), remark: photo.caption })),
    ...arrived(written.videos).map(file),
  ]
  const receipt: NewReceipt = {
    taskSpecificId: state?.hz ? null : (state?.tsid ?? null),
    recepitId: readId(user.id),
    recepitName: user.name,
    taskFiles,
    returnReceiptContent: written.text,
    taid: task,
  }
  return submit('/meetingReturnReceipt/insert', { json: receipt, empty: '保存失败' })
}
