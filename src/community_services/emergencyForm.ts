// What is written for a request to use the maintenance fund, and for its steps.
import { listIn } from '@/common/asking/listIn'
import type { Fault } from '@/common/choosing/useCheck'
import { arrived, hasMedia, newFinding, type Finding, type Photo } from '@/common/recording/finding'
import { readFiles, splitVideos } from '@/common/recording/findingFields'
import { lengthLabel } from '@/common/recording/voice'
import type { Id } from '@/common/store'
import { user } from '@/common/user'
import type { StepRecord } from './emergencyUse'

export interface EmergencyForm extends Finding {
  /** The words of the recording, which serve where nothing is written. */
  spoken: string
  /** Photos that had a description when they came. */
  described: Id[]
  /** Length of the recording that came with it, as it was sent. */
  storedLength?: string
}

/** What a form holds of a record; of none, nothing. */
export function beginStep(record: StepRecord | null): EmergencyForm {
  const { content, fileList, voice } = record ?? {}
  const length = voice?.remark ?? undefined
  // Other clients measure to the millisecond.
  const tenths = Math.round((Number(length) || 0) / 100)
  return {
    ...newFinding(),
    ...splitVideos(readFiles(fileList)),
    text: content ?? '',
    voice: voice?.path ? { url: voice.path, label: lengthLabel(tenths * 100) } : { label: '' },
    spoken: '',
    described: listIn(fileList)
      .filter(({ remark }) => remark)
      .map(({ id }) => id),
    storedLength: length,
  }
}

export const faultsOfEmergency = (form: EmergencyForm, text = form.text): Fault[] => [
  ...(text ? [] : [{ field: 'text', text: '情况说明未填写' }]),
  ...(hasMedia(form) ? [] : [{ field: 'media', text: '图片或视频未上传' }]),
]

/** Photos, then videos. What was never described is sent without a description. */
export const writeFiles = ({ photos, videos, described }: EmergencyForm) =>
  arrived([...photos, ...videos] as Photo[]).map(({ id, caption }) => ({
    id: id!,
    ...((caption || described.includes(id!)) && { remark: caption }),
  }))

/** What a step sends, beside a new recording: `type` 2 ends the request. */
export function writeStep(form: EmergencyForm, step: Id, type: 1 | 2) {
  const { text, spoken, voice, storedLength, removed } = form
  return {
    createUserId: user.id,
    id: String(step),
    content: text || spoken,
    type,
    fileList: writeFiles(form),
    deleteFileIds: removed.map(({ id }) => id),
    // Without a length the recording that is stored would go.
    voiceDuration: voice.file
      ? Math.round(parseFloat(voice.label) * 1000)
      : voice.url && (storedLength ?? 0),
  }
}
export type StepSubmission = ReturnType<typeof writeStep>

/** A new request. */
export interface EmergencySubmission {
  createUserId: string
  address: string
  content: string
  fileList: ReturnType<typeof writeFiles>
}
