// Photos and videos on their way to the backend. Until one has arrived, its finding holds the
// picture's local address, so that it can be seen, captioned, parked with its form, and sent again.
import { shallowReactive, watch } from 'vue'
import { host } from '@/platform/host'
import { Failure } from '@/platform/transfer'
import { at, inOneForm, refusalOf, type Fields } from '../asking/ask'
import { createPatience } from '../asking/patience'
import { edition, fileUrl } from '../edition'
import { currentVisit, visitBelow, visitGoesOn } from '../moving/navigation'
import { notice } from '../showing/notices'
import { user } from '../user'
import { isLocal, type StoredFile } from './finding'
import { readFiles } from './findingFields'
import { dropKeptFile, fileOfForm, isNeeded, keepFile } from './keptFiles'
import { giveBack, keepOwn, ownAddress } from './ownFiles'

/** Where one kind of file goes, and what the request calls it. */
interface UploadRoute {
  path: string
  part: string
  ok?: number
  form?: Fields
  /** What went out may be stored already, and would be twice: only the user sends it again. */
  once?: true
}
export interface UploadTarget {
  photo: UploadRoute
  video?: UploadRoute
  /** Characters that captions can't hold, since they stand between them in the record. */
  separators?: string
  /** Photos of papers that nobody else may see: the phone does not keep them, not even until they arrive. */
  secret?: true
}

const patrolFiles = {
  photo: { path: '/partroInspection/uploadImg', part: 'multipartFile' },
  video: { path: '/partroInspection/uploadMV', part: 'multipartFile' },
}

export const uploadTargets = {
  patrol: () => ({ ...patrolFiles, separators: ',' }),
  archive: () => ({
    photo: { path: '/queryFile/uploadImg', part: 'img' },
    video: { path: '/queryFile/uploadMV', part: 'mv' },
    separators: '|^',
  }),
  papers: () => ({ ...patrolFiles, secret: true }),
  receipt: () => ({
    photo: { path: '/meetingReturnReceipt/uploadImg', part: 'multipartFile' },
    video: { path: '/meetingReturnReceipt/uploadMV', part: 'multipartFile' },
  }),
  emergency() {
    const route = { path: at`/emergencyUse/uploadFile/${user.id}`, part: 'file', ok: 0 }
    return { photo: route, video: route }
  },
} satisfies Record<string, () => UploadTarget>

interface Upload {
  /** By which its finding knows it until it has arrived. */
  readonly path: string
  file: File
  /** Where it can be seen. A photo was made small by then. */
  address?: string
  readonly video: boolean
  readonly secret?: true
  readonly route: UploadRoute
  /** The visit of the screen that waits for it. */
  visit: number | undefined
  state: 'waiting' | 'sending' | 'failed' | 'stored'
  /** It failed because nobody was reached: then it goes again by itself. */
  unreached?: boolean
  /** Nobody has asked for this attempt. */
  quiet?: boolean
  /** The share that has been sent. */
  sent: number
  stored?: StoredFile
  abort?: AbortController
}

const uploads = shallowReactive(new Map<string, Upload>())
const atOnce = 3

export const uploadOf = ({ path }: StoredFile) => uploads.get(path)

/** Address at which a file can be shown, sent or not; empty while a photo is made small. */
export function urlOf({ path }: StoredFile) {
  const upload = uploads.get(path)
  return upload ? (upload.address ?? '') : (ownAddress(path) ?? fileUrl(path))
}

/** Begins to send a file; answers the local path by which it is known until it has arrived. */
export function upload(file: File, video: boolean, target: UploadTarget): string {
  // Only a name: no other file has it, also after a restart.
  const path = URL.createObjectURL(file)
  URL.revokeObjectURL(path)
  const { secret } = target
  const route = (video && target.video) || target.photo
  const visit = currentVisit()
  const upload: Upload = { path, file, video, secret, route, visit, state: 'waiting', sent: 0 }
  uploads.set(path, shallowReactive(upload))
  if (!secret) keepFile(path, file)
  void begin(uploads.get(path)!)
  return path
}

/**
 * Makes a photo small, once: that one is shown, kept and sent. Ten as the camera has taken them are more than
 * a cheap phone can hold.
 */
async function begin(upload: Upload) {
  const { path, file, video, secret, address } = upload
  try {
    const ready = video || address ? file : await host.shrinkPhoto(file)
    // It may have been taken out meanwhile.
    if (!uploads.has(path)) return
    if (!secret && ready !== file) keepFile(path, ready)
    upload.file = ready
    upload.address ??= URL.createObjectURL(ready)
    next()
  } catch (cause) {
    fail(upload, cause as Error)
  }
}

/** Begins again with files that a reload has stopped; for forms that come back with their content. */
export async function resumeUploads<Shown extends StoredFile>(
  files: Shown[],
  video: boolean,
  target: UploadTarget,
): Promise<Shown[]> {
  const found = await Promise.all(
    files.map(async (one) => {
      if (!isLocal(one) || uploadOf(one)) return one
      const file = await fileOfForm(one.path)
      if (!isNeeded(one.path)) void dropKeptFile(one.path)
      if (!file) return
      const path = upload(file, video, target)
      const again = uploads.get(path)!
      if (again.route.once) again.state = 'failed'
      return { ...one, path }
    }),
  )
  return found.filter((one) => one !== undefined)
}

export function sendAgain(upload: Upload) {
  upload.state = 'waiting'
  upload.quiet = false
  void begin(upload)
}

function next() {
  const all = [...uploads.values()]
  const free = atOnce - all.filter(({ state }) => state === 'sending').length
  all
    .filter(({ state, address }) => state === 'waiting' && address)
    .slice(0, Math.max(0, free))
    .forEach((one) => void send(one))
}

async function send(upload: Upload) {
  const abort = (upload.abort = new AbortController())
  const sent = (share: number) => (upload.sent = share)
  upload.state = 'sending'
  upload.sent = 0
  try {
    upload.stored = await sendFile(upload, { sent, abort: abort.signal })
    upload.state = 'stored'
    if (uploads.has(upload.path)) keepOwn(upload.stored.path, upload.address!)
  } catch (cause) {
    fail(upload, cause as Error)
  }
  next()
  patience.goOn(unreached().length > 0)
}

function fail(upload: Upload, cause: Error) {
  upload.state = 'failed'
  upload.unreached = cause instanceof Failure
  const watched = uploads.has(upload.path) && upload.visit === currentVisit()
  if (watched && !upload.quiet) void notice(cause.message)
}

const unreached = () =>
  [...uploads.values()].filter((one) => one.state === 'failed' && one.unreached && !one.route.once)

// Who comes out of a cellar need not tap every photo.
function retry() {
  for (const upload of unreached()) {
    sendAgain(upload)
    upload.quiet = true
  }
}
const patience = createPatience(retry)
addEventListener('online', () => {
  patience.hope()
  retry()
})

/** Sends one photo or video; a failure has words for the user. */
async function sendFile(
  { file, video, route }: Pick<Upload, 'file' | 'video' | 'route'>,
  progress?: { sent?: (share: number) => void; abort?: AbortSignal },
): Promise<StoredFile> {
  const { path, part, form = {}, ok = 200 } = route
  const call = video ? host.uploadVideo : host.uploadImg
  const reply = inOneForm(await call(edition.host + path, 'POST', form, file, part, progress))
  const [row] = [reply.rows].flat() as (string | object | undefined)[]
  const { path: stored, id } =
    (typeof row === 'string' ? { path: row } : readFiles([row!])[0]) ?? {}
  // Without a path nobody would find it again.
  if (reply.code !== ok || !stored) throw new Error(refusalOf(reply, '上传失败！'))
  return { path: stored, name: file.name, id }
}

function forget(path: string, keep = false) {
  if (!keep) void dropKeptFile(path)
  const { address, stored, secret, abort } = uploads.get(path) ?? {}
  uploads.delete(path)
  abort?.abort()
  if (!stored) URL.revokeObjectURL(address ?? '')
  else if (secret) giveBack(stored.path)
}

/** What is on its way here goes on for the screen below, which shows it and waits for it. */
export function handUploadsBack() {
  for (const upload of uploads.values())
    if (upload.visit === currentVisit()) upload.visit = visitBelow() ?? upload.visit
}

/** Ends what belongs to screens that the user has left for good. */
export function endLeftUploads() {
  for (const [path, { visit }] of uploads) if (!visitGoesOn(visit)) forget(path, isNeeded(path))
}

/** Takes a file out of a list, also while it is being sent. */
export function takeOut(files: StoredFile[], file: StoredFile) {
  const place = files.indexOf(file)
  if (place >= 0) files.splice(place, 1)
  if (isLocal(file)) forget(file.path)
}

/** Gives files that have arrived their stored path, in the order of arrival, ahead of the others. */
export function settle(files: StoredFile[]) {
  for (const file of files.filter(isLocal)) {
    const upload = uploadOf(file)
    if (upload && !upload.stored) continue
    files.splice(files.indexOf(file), 1)
    // One that nobody knows was left out of a save, or its form comes from an earlier start.
    if (!upload) continue
    void dropKeptFile(file.path)
    const place = files.findIndex(isLocal)
    files.splice(place < 0 ? files.length : place, 0, Object.assign(file, upload.stored))
  }
}

// --- What a save waits for ---

/** Anything else that is on its way. */
const others = shallowReactive(new Set<{ visit: number | undefined; state: 'sending' }>())

/** Registers another upload, so that a save waits for it. */
export function trackUpload<Result>(running: Promise<Result>): Promise<Result> {
  const one = { visit: currentVisit(), state: 'sending' as const }
  others.add(one)
  const ended = () => others.delete(one)
  running.then(ended, ended)
  return running
}

const isGoingOn = ({ visit, state }: Pick<Upload, 'visit' | 'state'>) =>
  visit === currentVisit() && (state === 'waiting' || state === 'sending')

/** What was just said is still being written down, as a recording or as text. */
export const writingSpeech = () => [...others].some(isGoingOn)

export const uploading = () => writingSpeech() || [...uploads.values()].some(isGoingOn)

/** Saves that wait at this moment, and how often such have been stopped. */
let [waiting, stops] = [0, 0]

/** What they wait for has come to nothing: the user does it again first. Answers whether there was any. */
export function stopSaves(): boolean {
  stops++
  return waiting > 0
}

/** Ends when nothing of this screen is on its way any more; answers whether the save can go on. */
export async function uploadsEnded(): Promise<boolean> {
  const before = stops
  waiting++
  if (uploading())
    await new Promise<void>((resolve) => {
      const stop = watch(uploading, () => {
        stop()
        resolve()
      })
    })
  waiting--
  return stops === before
}

/** Files of this screen that did not arrive. */
export const failedUploads = () =>
  [...uploads.values()].filter(({ visit, state }) => visit === currentVisit() && state === 'failed')
