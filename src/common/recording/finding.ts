// What an inspector records: a text, a voice clip, photos with captions, videos.
//
// A form holds one finding; its fields change it in place, so that an upload which ends late never
// overwrites what was typed meanwhile.
import type { Fault } from '../choosing/useCheck'
import type { Id } from '../store'

export interface StoredFile {
  /** As the backend knows it; `fileUrl` makes an address of it. A local address until it is sent. */
  path: string
  /** Number of a file that belongs to a stored record. */
  id?: Id
  /** It belongs to a stored record that doesn't number it: nothing could take it out. */
  fixed?: boolean
  /** File name on the phone that took it. */
  name?: string
  /** From the camera: the phone's gallery doesn't have it. */
  taken?: true
}

export interface Photo extends StoredFile {
  caption: string
}

export interface Voice {
  /** Recorded here and not stored yet. */
  file?: Blob
  /** Path of a stored clip; it is never sent again as a file. */
  url?: string
  /** Where a draft keeps the file. */
  kept?: string
  /** Length as it is shown and sent: `12.5"`. */
  label: string
}

export interface Finding {
  text: string
  /** With neither `file` nor `url` there is no recording. */
  voice: Voice
  /** What is sent as the length while there is none. */
  unspoken?: string
  photos: Photo[]
  videos: StoredFile[]
  /** Stored files that the user took out, in that order. */
  removed: { id: Id; video: boolean }[]
  /** A second text with a recording of its own, in the same form. */
  further?: Finding
}

export const newFinding = (): Finding => ({
  text: '',
  voice: { label: '' },
  photos: [],
  videos: [],
  removed: [],
})

/** Still on its way, or it didn't arrive: only the phone has it. */
export const isLocal = ({ path }: StoredFile) => path.startsWith('blob:')
export const arrived = <File extends StoredFile>(files: File[]) =>
  files.filter((file) => !isLocal(file))

/** Uploaded in this form: no stored record has it yet. */
export const isAdded = (file: StoredFile) => file.id === undefined && !file.fixed && !isLocal(file)

/** Whether there is a photo or video to save. */
export const hasMedia = ({ photos, videos }: Finding) => arrived([...photos, ...videos]).length > 0

export const hasVoice = ({ voice }: Finding) => Boolean(voice.file || voice.url || voice.kept)

/** What a form can't be saved without, for `useCheck`: words, written or spoken. */
export const missingText = (finding: Finding): Fault[] =>
  finding.text || hasVoice(finding) ? [] : [{ field: 'text', text: '请填写巡查内容或按住语音说话' }]

/** What a form can't be saved without, for `useCheck`: a photo or a video. */
export const missingMedia = (finding: Finding): Fault[] =>
  hasMedia(finding) ? [] : [{ field: 'media', text: '请添加图片或上传视频' }]

/** What the user is told when the work of others has joined a form, and asked where nobody tells it. */
export const othersJoined = '已加入之前保存的内容，请核对后再提交'
export const replacesOthers = {
  message: '之前保存的内容无法读取，提交后会被替换。',
  yes: '提交',
}

const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

function joinTexts(stored: string, written: string, before: string) {
  if (written === before) return stored
  if (stored === before || written.includes(stored)) return written
  return [stored, written].filter(Boolean).join('\n')
}

function joinFiles<File extends StoredFile>(stored: File[], written: File[], before: File[]) {
  const among = (files: File[], { path }: File) => files.find((file) => file.path === path)
  const kept = stored.flatMap((file) => {
    const [mine, old] = [among(written, file), among(before, file)]
    if (!mine) return old ? [] : [file]
    return same(mine, old) ? [file] : [mine]
  })
  return [...kept, ...written.filter((file) => !among(stored, file) && !among(before, file))]
}

/**
 * Puts what the user has changed over the record of today, and nothing else. `before` is the form as it was when
 * somebody began to write; the fields of a group belong together.
 */
export function joinFields<Form extends object>(
  stored: Form,
  written: Form,
  before: Form,
  groups: (keyof Form)[][] = [],
): Form {
  const differs = (name: keyof Form) => !same(written[name], before[name])
  // What was taken out of a form is missing in its draft.
  const names = Object.keys({ ...before, ...written }) as (keyof Form)[]
  const changed = names.filter((name) =>
    (groups.find((group) => group.includes(name)) ?? [name]).some(differs),
  )
  return { ...stored, ...Object.fromEntries(changed.map((name) => [name, written[name]])) }
}

/** Brings a form up to date. What stays as it is may be under the user's hands at this moment. */
export function renew<Form extends object>(form: Form, now: Form) {
  for (const name of Object.keys(now) as (keyof Form)[])
    if (!same(form[name], now[name])) form[name] = now[name]
}

/** People and tasks, experts and season: whoever has changed one of them has left the other alone. */
interface InParts {
  party?: object
  marks?: object
}

/** The same for a finding: of its texts and files neither those of the user nor those of others are lost. */
export function joinFindings<Form extends Finding>(
  stored: Form,
  written: Form,
  before: Form,
  groups?: (keyof Form)[][],
): Form {
  const joint: Form & InParts = joinFields(stored, written, before, groups)
  for (const name of ['party', 'marks'] as const) {
    const [now, mine, old] = ([stored, written, before] as InParts[]).map((form) => form[name])
    if (!now || !mine || !old || same(joint[name], now)) continue
    // What is the same has to read the same: the order stays that of the form.
    joint[name] = { ...mine, ...joinFields(now, mine, old) }
  }
  return {
    ...joint,
    text: joinTexts(stored.text, written.text, before.text),
    photos: joinFiles(stored.photos, written.photos, before.photos),
    videos: joinFiles(stored.videos, written.videos, before.videos),
  }
}
