// Reads codes: the one that the camera sees, or the one in a picture.
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader'
import reader from 'zxing-wasm/reader/zxing_reader.wasm?url'

prepareZXingModule({ overrides: { locateFile: () => reader } })

export interface Scan {
  /** The element that the camera's picture fills. */
  area: HTMLElement
  /** Whether a code is the right one; the scan goes on until then. */
  accepts?: (text: string) => boolean
  abort: AbortSignal
}

const camera = {
  video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
}

/** Why there is no picture, in words for the user. */
function reasonOf({ name, message }: DOMException): string {
  if (name === 'NotAllowedError') return '请在手机或浏览器的设置中允许使用摄像头'
  if (name === 'NotFoundError') return '没有找到摄像头'
  if (name === 'NotReadableError') return '摄像头正被其他应用占用'
  return `无法打开摄像头: ${message}`
}

async function openCamera(): Promise<MediaStream> {
  if (!isSecureContext) throw new Error('浏览器只允许在 https 地址上使用摄像头')
  if (!navigator.mediaDevices) throw new Error('此浏览器不能使用摄像头')
  return navigator.mediaDevices.getUserMedia(camera).catch((cause: DOMException) => {
    throw new Error(reasonOf(cause))
  })
}

const canvas = document.createElement('canvas')
const brush = canvas.getContext('2d', { willReadFrequently: true })!
/** Pixels on the longer side: more of them only cost time. */
const enough = 1200

type Part = [left: number, top: number, width: number, height: number]

/** The code in a part of a picture. */
async function codeIn(picture: CanvasImageSource, [left, top, width, height]: Part) {
  const scale = Math.min(1, enough / Math.max(width, height))
  canvas.width = width * scale
  canvas.height = height * scale
  brush.drawImage(picture, left, top, width, height, 0, 0, canvas.width, canvas.height)
  const pixels = brush.getImageData(0, 0, canvas.width, canvas.height)
  const codes = await readBarcodes(pixels, { maxNumberOfSymbols: 1 }).catch(() => {
    throw new Error('扫码出错，请稍后再试！')
  })
  return codes[0]?.text
}

/** Answers the code that the camera sees first, or nothing when the scan was ended. */
export async function scan({ area, accepts = () => true, abort }: Scan) {
  const stream = await openCamera()
  const video = document.createElement('video')
  Object.assign(video, { muted: true, playsInline: true, srcObject: stream })
  video.style.cssText = 'position: absolute; width: 100%; height: 100%; object-fit: cover'
  const close = () => {
    stream.getTracks().forEach((track) => track.stop())
    video.remove()
  }
  abort.addEventListener('abort', close)
  try {
    if (abort.aborted) return
    area.prepend(video)
    await video.play()
    while (!abort.aborted) {
      if (!stream.active) throw new Error('摄像头正被其他应用占用')
      // What the user holds into the middle.
      const { videoWidth: width, videoHeight: height } = video
      const side = Math.min(width, height)
      const text = await codeIn(video, [(width - side) / 2, (height - side) / 2, side, side])
      if (text !== undefined && accepts(text)) return text
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
  } finally {
    close()
  }
}

/** The code in a picture; nothing where none can be read. */
export async function readCode(picture: Blob): Promise<string | undefined> {
  const image = await createImageBitmap(picture).catch(() => undefined)
  return image && codeIn(image, [0, 0, image.width, image.height])
}
