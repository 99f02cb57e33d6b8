// Photos and videos: taken, picked, made small, sent, and saved into the phone's gallery.
import { exchangeFile } from '../exchangeFile'
import { readJson } from '../readJson'
import { Failure, multipart } from '../transfer'
import { shrinkInTurn } from './shrinkInTurn'

/** Opens the phone's camera or gallery; answers no files when the user turns back. */
function choose(accept: string, { camera = false, several = false }): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = several
    input.hidden = true
    if (camera) input.capture = 'environment'
    const end = () => {
      resolve([...(input.files ?? [])])
      input.remove()
    }
    input.onchange = end
    input.oncancel = end
    // Some phones forget an input that isn't part of the page.
    document.body.append(input)
    input.click()
  })
}

/** Takes one photo. */
export const paizhao = async (): Promise<File | undefined> =>
  (await choose('image/*', { camera: true }))[0]

/** Picks from the gallery. */
export const xiangce = (filter: 'image' | 'video', several = false) =>
  choose(`${filter}/*`, { several })

/** Films a video. */
export const recordVideo = async (): Promise<File | undefined> =>
  (await choose('video/*', { camera: true }))[0]

/** Length of a video in seconds. */
export function videoInfo(video: Blob): Promise<{ duration: number }> {
  return new Promise((resolve, reject) => {
    const player = document.createElement('video')
    const address = URL.createObjectURL(video)
    const end = (duration: number) => {
      URL.revokeObjectURL(address)
      if (Number.isFinite(duration)) resolve({ duration })
      else reject(new Error('无法读取视频'))
    }
    player.preload = 'metadata'
    player.onerror = () => end(NaN)
    player.onloadedmetadata = () => {
      if (Number.isFinite(player.duration)) return end(player.duration)
      // A recording without a length in its head: the player learns it at the end.
      player.onseeked = () => end(player.duration)
      player.currentTime = Number.MAX_SAFE_INTEGER
    }
    player.src = address
  })
}

/** Sends a file as the part `key` of a form; answers the server's reply. */
type Upload = (
  url: string,
  method: string,
  fields: Record<string, unknown>,
  file: File,
  key: string,
  progress?: { sent?: (share: number) => void; abort?: AbortSignal },
) => Promise<{ code: number; msg?: string; rows?: unknown }>

const upload: Upload = async (url, method, fields, file, key, { sent, abort } = {}) => {
  const body = multipart(fields, { [key]: file })
  try {
    // What isn't JSON is the page of some server in between.
    return readJson(await exchangeFile(url, { method, body, sent, abort }, 'text'))
  } catch (cause) {
    if (cause instanceof Failure && cause.kind === 'dropped') throw cause
    throw new Failure('network', '网络异常')
  }
}

const named = (file: File, type: string) => file.name.replace(/(\.[^.]*)?$/, `.${type}`)

/** Stands in place of its time on a photo that was made small, also after a restart. */
const small = { lastModified: 1 }

/** Makes a photo small; one that is stays as it is. */
export async function shrinkPhoto(photo: File): Promise<File> {
  if (photo.lastModified === small.lastModified) return photo
  const picture = await shrinkInTurn(photo).catch(() => {
    throw new Error('图片压缩失败，无法读取这张图片')
  })
  return new File([picture], named(photo, 'jpg'), { type: picture.type, ...small })
}

/** Sends a photo that was made small. */
export const uploadImg = upload

/** Sends a video as it is. */
export const uploadVideo: Upload = (url, method, fields, src, key, progress) => {
  // Lists that mix photos and videos know a video by these three letters.
  const isMp4 = /mp4|quicktime|m4v/.test(src.type)
  const file = isMp4 ? new File([src], named(src, 'mp4'), { type: src.type }) : src
  return upload(url, method, fields, file, key, progress)
}

/** Fetches a file. Its name may have a "%" that stands for itself. */
export async function download(url: string, received?: (share: number) => void): Promise<File> {
  const address = url.replace(/%(?![\da-f]{2})/gi, '%25')
  const content = await exchangeFile(address, { received }, 'blob')
  const name = new URL(address, location.href).pathname.split('/').at(-1)!
  return new File([content], decoded(name), { type: content.type })
}

function decoded(name: string) {
  try {
    return decodeURIComponent(name)
  } catch {
    return name
  }
}

/** Saves pictures into the phone's gallery; answers whether it took them. */
export async function saveToGallery(pictures: File[]): Promise<boolean> {
  // iPhones put downloads among the documents; only their share sheet leads to the gallery.
  if (/iPhone|iPad/.test(navigator.userAgent) && navigator.canShare?.({ files: pictures }))
    return navigator.share({ files: pictures }).then(
      () => true,
      () => false,
    )
  pictures.forEach(openFile)
  return true
}

/**
 * Hands a file to the phone, which opens it with whatever app knows its kind. Here it is a download: shown
 * in the client's own place, a file could run scripts with the user's rights.
 */
export function openFile(file: File) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
