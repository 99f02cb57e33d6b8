// How replies and requests carry a finding: each names its parts in its own way.
import { listIn } from '../asking/listIn'
import type { Id } from '../store'
import {
  arrived,
  hasMedia,
  hasVoice,
  isAdded,
  newFinding,
  type Finding,
  type Photo,
  type StoredFile,
} from './finding'

// --- Reading ---

type Stored = Record<string, unknown>

const textOf = (value: unknown) =>
  // Older clients stored a text that was never typed as this word.
  value === null || value === undefined || value === 'undefined' ? '' : String(value)

/** Photos with their captions, in either form that records hold. */
function readPhotos(paths: string, captions: string): Photo[] {
  if (paths.includes('^'))
    return paths.split('|').map((piece) => {
      const cut = piece.indexOf('^')
      if (cut < 0) return { path: piece, caption: '' }
      // The caption is followed by two characters that belong to the form.
      return { path: piece.slice(0, cut), caption: piece.slice(cut + 1, -2) }
    })
  const names = captions.split(',')
  return paths
    .split(',')
    .map((path, index) => ({ path, caption: names[index] ?? '' }))
    .filter(({ path }) => path)
}

/** Earlier clients stored where a recording lay on their own phone: nobody else can play it. */
const onPhone = /^file:|_doc\/audio\//

/** Reads the finding that a reply holds, whichever spelling its fields have. */
export function readFinding(record: object | null | undefined): Finding {
  const found = (record ?? {}) as Stored
  const field = (...names: string[]) => textOf(names.map((name) => found[name]).find(Boolean))
  const voice = field('contract')
  return {
    ...newFinding(),
    text: field('title', 'content'),
    voice: {
      url: onPhone.test(voice) ? undefined : voice || undefined,
      label: field('contractime'),
    },
    photos: readPhotos(field('imgurl', 'imgUrl'), field('imgText', 'imgtext')),
    videos: readPhotos(field('videourl', 'videoUrl'), '').map(({ path }) => ({ path })),
  }
}

/** What a form begins with: the stored finding, or an empty one that sends `unspoken` as its length. */
export function beginFinding(record: object | null, unspoken = ''): Finding {
  if (!record) return { ...newFinding(), unspoken }
  const finding = readFinding(record)
  // Records know the length 0 only in this form.
  finding.voice.label ||= '0"'
  return { ...finding, unspoken: '0"' }
}

/** A list of file records, as archives and tasks hold them. */
export const readFiles = (files: object[] | null | undefined): Photo[] =>
  (listIn(files) as Stored[]).map((file) => ({
    path: textOf(file.path ?? file.filePath),
    caption: textOf(file.remark),
    ...(file.id !== undefined && { id: file.id as Id }),
    ...(file.fileName !== undefined && { name: textOf(file.fileName) }),
    ...(file.fixed === true && { fixed: true }),
  }))

/** Sorts a mixed list: a video's path ends in exactly "mp4". What has no path isn't there. */
export function splitVideos<File extends StoredFile>(files: File[]) {
  const stored = files.filter(({ path }) => path)
  const isVideo = ({ path }: File) => path.slice(path.lastIndexOf('.') + 1) === 'mp4'
  return { photos: stored.filter((file) => !isVideo(file)), videos: stored.filter(isVideo) }
}

// --- Writing ---

/** What a request calls the parts of a finding; a part without a name is not sent. */
interface FindingNames {
  text?: string
  /** Characters that the text may have; speech may have made it longer. */
  limit?: number
  photos?: string
  captions?: string
  /** The captions end with the last one that was written. */
  shortCaptions?: boolean
  videos?: string
  /** Stands between paths; a comma unless given. */
  between?: string
  /** File part for a clip that was recorded here. */
  voiceFile?: string
  /** Path of a clip that was stored before the form is sent. */
  voicePath?: string
  voiceLabel?: string
}

const recorded = {
  text: 'title',
  photos: 'imgurl',
  captions: 'imgText',
  videos: 'videourl',
  voiceFile: 'multipartFile',
  voiceLabel: 'contractime',
}
const spoken = { voicePath: 'contract', voiceLabel: 'contractime' }

/** The field names of each request: of those that only send a finding by its path, see `saveFinding`. */
export const findingNames = {
  '/partroInspection/uploadFiles': recorded,
  '/partroInspection/finish': { ...recorded, shortCaptions: true },
  '/partroInspection/saveRectificaContent': { ...recorded, limit: 500 },
  '/partroInspection/saveLdlz': { ...recorded, limit: 500 },
  /** The second text of `saveLdlz`. */
  requirement: {
    text: 'requirement',
    limit: 500,
    voiceFile: 'multipartFile1',
    voiceLabel: 'contractime1',
  },
  '/partroInspection/deloymentSave': { ...recorded, shortCaptions: true, limit: 500 },
  '/partroInspection/deloymentupdate': recorded,
  '/partroInspection/saveGeneryXunCha': {
    ...recorded,
    photos: 'imgUrl',
    captions: 'imgContent',
    videos: 'videoUrl',
  },
  '/partroInspection/floowAndLoop': { ...recorded, photos: 'imgUrl', videos: 'videoUrl' },
  /** An information report, which has no captions. */
  submission: { ...recorded, photos: 'imgUrl', captions: undefined, videos: 'videoUrl' },
  addHazard: {
    text: 'title',
    photos: 'imgurl',
    captions: 'imgtext',
    videos: 'videourl',
    ...spoken,
  },
  /** A hazard of a station's self-check; its media are `mediaPaths`. */
  saveCheck: { text: 'content', ...spoken },
  trackingPatrol: { text: 'title', photos: 'imgurl', ...spoken },
  /** A station's report on a risky process. */
  processReport: { text: 'content', voicePath: 'voice', voiceLabel: 'voiceTime' },
  waitUpload: { photos: 'imgUrls', between: ';' },
  batchUpload: { photos: 'url' },
} satisfies Record<string, FindingNames>

const wide: Record<string, string> = { ',': '，', '|': '｜', '^': '＾' }

/** A caption without the characters that separate captions on the way. */
export const withoutSeparators = (caption: string, separators = '') =>
  caption.replace(/[,|^]/g, (sign) => (separators.includes(sign) ? wide[sign]! : sign))

/** The finding as the fields and files of a request; what `ask` takes as `form` and `files`. */
export function writeFinding(finding: Finding, names: FindingNames) {
  const { text, voice, unspoken = '', ...media } = finding
  const { between = ',' } = names
  const [photos, videos] = [arrived(media.photos), arrived(media.videos)]
  const captions = photos.map(({ caption }) => withoutSeparators(caption, ','))
  if (names.shortCaptions) while (captions.length && !captions.at(-1)) captions.pop()
  const parts: [string | undefined, string][] = [
    [names.text, text.slice(0, names.limit)],
    [names.photos, photos.map(({ path }) => path).join(between)],
    [names.captions, captions.join(',')],
    [names.videos, videos.map(({ path }) => path).join(between)],
    [names.voicePath, voice.url ?? ''],
    [names.voiceLabel, hasVoice(finding) ? voice.label : unspoken],
  ]
  const form: Record<string, string> = Object.fromEntries(parts.filter(([name]) => name))
  const files: Record<string, Blob> =
    names.voiceFile && voice.file ? { [names.voiceFile]: voice.file } : {}
  return { form, files }
}

/** All paths in one list, photos first. */
export const mediaPaths = ({ photos, videos }: Finding) =>
  arrived([...photos, ...videos]).map(({ path }) => path)

/**
 * Whether a record holds just what a form does now: it may have been changed since it was sent. Not every reply
 * tells of recordings: these count where it does, and where there is nothing else to know the record by.
 */
export function isStoredAs(stored: Finding, written: Finding) {
  // Backends drop the blanks around a text.
  const told = (one: Finding) => JSON.stringify([one.text.trim(), mediaPaths(one).sort()])
  if (told(stored) !== told(written)) return false
  if (!hasVoice(stored)) return !hasVoice(written) || !!written.text || hasMedia(written)
  return hasVoice(written) && [undefined, stored.voice.url].includes(written.voice.url)
}

/** Photos and videos as the five texts with which an archive record is saved. */
export function writeArchiveFiles({ photos, videos, removed }: Finding) {
  const entry = (key: Id, caption: string) => `${key}^${withoutSeparators(caption, '|^')}`
  const ids = (video: boolean) =>
    removed
      .filter((one) => one.video === video)
      .map(({ id }) => id)
      .join(',')
  return {
    imgStr: photos
      .filter(isAdded)
      .map(({ path, caption }) => entry(path, caption))
      .join('|'),
    oldImgStr: photos
      .filter(({ id }) => id !== undefined)
      .map(({ id, caption }) => entry(id!, caption))
      .join('|'),
    delImgStr: ids(false),
    mvStr: videos
      .filter(isAdded)
      .map(({ path }) => path)
      .join('|'),
    delMvStr: ids(true),
  }
}
