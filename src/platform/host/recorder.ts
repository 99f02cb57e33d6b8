// Records the microphone as a clip of 16 kHz, in the format that the phone's kind uses.
import { writeAmr } from './amr'
import { writeWav } from './wav'

export interface Clip {
  file: File
  /** Milliseconds, in steps of 100. */
  duration: number
}

export interface Recording {
  stop(): void
  /** The clip, once `stop` was called or the phone took the microphone away, as for a call. */
  clip: Promise<Clip>
}

/** Why there is no clip; `message` is for the user. */
export class RecorderFault extends Error {
  constructor(
    message: string,
    /** `short`: the user let go too early. `asked`: because the phone asked for the permission. */
    readonly kind: 'short' | 'asked' | 'fault' = 'fault',
  ) {
    super(message)
  }
}

const rate = 16_000
const shortest = 1000

/** Whether the user has allowed the microphone since the page was opened; not every browser tells. */
let allowed = false

const permission = async () =>
  navigator.permissions
    ?.query({ name: 'microphone' })
    .then(({ state }) => state)
    .catch(() => undefined)

async function openMicrophone(): Promise<MediaStream> {
  if (!isSecureContext) throw new RecorderFault('录音错误：浏览器只允许在 https 地址上录音')
  if (!navigator.mediaDevices || !window.MediaRecorder) throw new RecorderFault('录音错误')
  try {
    return await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
  } catch (cause) {
    const { name, message } = cause as DOMException
    if (name === 'NotAllowedError')
      throw new RecorderFault(
        (await permission()) === 'prompt'
          ? '权限临时拒绝 麦克风'
          : '权限被拒绝 麦克风\n请在手机或浏览器的设置中允许使用麦克风',
      )
    if (name === 'NotFoundError') throw new RecorderFault('录音失败: 没有找到麦克风')
    if (name === 'NotReadableError') throw new RecorderFault('录音失败: 麦克风正被其他应用占用')
    throw new RecorderFault(`录音失败: ${message}`)
  }
}

/** The browser's own recording as samples of 16 kHz. */
async function samplesOf(recorded: Blob) {
  const context = new OfflineAudioContext(1, 1, rate)
  const sound = await context.decodeAudioData(await recorded.arrayBuffer())
  return Int16Array.from(sound.getChannelData(0), (value) =>
    Math.max(-32_768, Math.min(32_767, Math.round(value * 32_768))),
  )
}

export async function record(format: 'amr' | 'wav'): Promise<Recording> {
  const asks = !allowed && (await permission()) !== 'granted'
  const stream = await openMicrophone()
  allowed = true

  const pieces: Blob[] = []
  const recorder = new MediaRecorder(stream, { audioBitsPerSecond: 128_000 })
  recorder.ondataavailable = ({ data }) => pieces.push(data)
  const close = () => stream.getTracks().forEach((track) => track.stop())
  const ended = new Promise((resolve) => (recorder.onstop = resolve)).then(close)
  await new Promise((resolve) => {
    recorder.onstart = resolve
    recorder.start()
  }).catch((cause) => {
    close()
    throw new RecorderFault(`录音失败: ${cause.message}`)
  })
  const start = performance.now()
  let end = 0

  async function finish(): Promise<Clip> {
    await ended
    const duration = Math.floor(((end || performance.now()) - start) / 100) * 100
    if (duration < shortest)
      throw asks
        ? new RecorderFault('申请权限成功，请重新尝试录音', 'asked')
        : new RecorderFault('说话时间太短', 'short')
    const sound = { samples: await samplesOf(new Blob(pieces)), rate }
    const content = format === 'amr' ? await writeAmr(sound) : writeWav(sound)
    const type = `audio/${format}`
    return { file: new File([content], `${Date.now()}.${format}`, { type }), duration }
  }

  return {
    stop() {
      if (recorder.state === 'inactive') return
      end = performance.now()
      recorder.stop()
    },
    clip: finish().catch((cause) => {
      throw cause instanceof RecorderFault ? cause : new RecorderFault(`录音失败: ${cause.message}`)
    }),
  }
}
