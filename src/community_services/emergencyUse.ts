// The maintenance fund in an emergency: requests and their steps, as the backend tells them.
import { ask, at, inDoubt, type AskOptions } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { useLoaded } from '@/common/showing/useLoaded'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import type { EmergencySubmission } from './emergencyForm'
import { emergencyUse } from './keys'

/** A photo, a video or a recording. */
export interface EmergencyFile {
  id: Id
  path: string
  /** What is said of a photo; of a recording its length in milliseconds. */
  remark?: string | null
}

export interface EmergencyRow {
  id: Id
  content: string
  createUnitName: string
  createTime: string
  /** 已完结, 已终止, or how far it is. */
  statusName: string
}
export interface EmergencyRows {
  list: EmergencyRow[]
}

export interface EmergencyStep {
  id: Id
  processName: string
  /** 1: it is done. */
  status: number
  createTime?: string | null
  /** The user may change what was recorded of it. */
  canEdit: boolean
  /** 1: nothing was recorded of it yet, and the user may do so. */
  canInsert: number
}

export interface EmergencyRequest extends EmergencyRow {
  address: string
  createUserName: string
  fileList?: EmergencyFile[] | null
  emergencyUseRecordList?: EmergencyStep[] | null
}

/** What was recorded of a step. */
export interface StepRecord {
  createUnitName?: string
  createUserName?: string
  createTime?: string
  content?: string | null
  fileList?: EmergencyFile[] | null
  voice?: EmergencyFile | null
}

/** Those of the user's area; empty texts leave all of them. */
export async function askRequests(
  query: { keyword: string; startDate: string; endDate: string },
  options: AskOptions = { wait: false },
) {
  const path = at`/emergencyUse/list/${user.id}`
  const reply = await ask<EmergencyRows | null>(path, { query, ok: 0, ...options })
  return reply && { rows: reply.rows?.list }
}

const pathOf = (id: Id) => at`/emergencyUse/get/${id}/${user.id}`

/** The one that was opened last. */
export function useRequest() {
  const path = pathOf(emergencyUse.id.get() ?? 0)
  return useLoaded(async () => (await ask<EmergencyRequest | null>(path, { ok: 0 }))?.rows)
}

/** Those that are shown: of a request that was ended, only what was done. */
export function stepsOf({ statusName, emergencyUseRecordList }: EmergencyRequest): EmergencyStep[] {
  const steps = listIn(emergencyUseRecordList)
  return statusName === '已终止' ? steps.filter(({ status }) => status === 1) : steps
}

// --- Whether something has arrived whose answer was lost: files have a number of their own ---

type Sent = Pick<EmergencySubmission, 'content' | 'fileList'>

const isSame = (stored: StepRecord | null | undefined, { content, fileList }: Sent) =>
  stored?.content === content && listIn(stored.fileList).some((file) => file.id === fileList[0]?.id)

export async function hasRequest(sent: Sent) {
  const found = await askRequests({ keyword: '', startDate: '', endDate: '' }, inDoubt)
  const alike = listIn(found?.rows).filter(({ content }) => content === sent.content)
  const requests = await Promise.all(
    alike.map(({ id }) => ask<EmergencyRequest>(pathOf(id), { ok: 0, ...inDoubt })),
  )
  if (requests.some((reply) => isSame(reply?.rows, sent))) return true
  return found && requests.every((reply) => reply) ? false : undefined
}

export async function hasRecord(step: Id, sent: Sent) {
  const path = at`/emergencyUse/getRecord/${step}`
  const reply = await ask<StepRecord | null>(path, { ok: 0, ...inDoubt })
  return reply && isSame(reply.rows, sent)
}
