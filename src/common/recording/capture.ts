// Taking photos and videos: with the camera or from the gallery.
import { host, terminals } from '@/platform/host'
import { choose } from '../choosing/sheets'
import { notice } from '../showing/notices'

export interface CaptureOptions {
  /** Whether a video can be taken; some records take one from Android phones only. */
  video?: 'always' | 'android' | 'never'
  /** How many photos one visit to the gallery may bring. */
  gallery?: 'many' | 'one'
}

export interface Captured {
  files: File[]
  video: boolean
  /** By the camera: the phone's gallery doesn't have them. */
  taken?: true
}

const film = '上传视频'
const shoot = '拍照'
const pick = '从手机相册选择'

/** Asks how to take photos or a video, and takes them; answers no files when the user turned back. */
export async function capture(options: CaptureOptions): Promise<Captured> {
  const { video = 'never', gallery = 'many' } = options
  const mayFilm = video === 'always' || (video === 'android' && terminals().android)
  const choice = await choose({ choices: mayFilm ? [film, shoot, pick] : [shoot, pick] })
  if (choice?.id === film) return { files: await filmed(), video: true, taken: true }
  if (choice?.id === shoot) return photographed()
  if (choice?.id === pick)
    return { files: await host.xiangce('image', gallery === 'many'), video: false }
  return { files: [], video: false }
}

/** Opens the camera at once. */
export async function photographed(): Promise<Captured> {
  const photo = await host.paizhao()
  return { files: photo ? [photo] : [], video: false, taken: true }
}

async function filmed(): Promise<File[]> {
  const video = await host.recordVideo()
  if (!video) return []
  try {
    const { duration } = await host.videoInfo(video)
    // Cameras stop a little late.
    if (duration <= 11) return [video]
    void notice('上传的视频时间请在10秒以内')
  } catch (cause) {
    void notice((cause as Error).message)
  }
  return []
}
