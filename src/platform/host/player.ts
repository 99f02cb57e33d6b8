// Plays one clip at a time, AMR clips too.

let audio: HTMLAudioElement | undefined
let end: (() => void) | undefined

/** The clip in a form that every browser plays. */
async function playable(clip: Blob | string): Promise<Blob> {
  let blob = clip as Blob
  if (typeof clip === 'string') {
    const response = await fetch(clip).catch(() => {
      throw new Error('网络异常')
    })
    if (!response.ok) throw new Error(`找不到录音（${response.status}）`)
    blob = await response.blob()
  }
  const bytes = new Uint8Array(await blob.arrayBuffer())
  const { isAmr, readAmr } = await import('./amr')
  if (!isAmr(bytes)) return blob
  const { writeWav } = await import('./wav')
  return writeWav(await readAmr(bytes))
}

/** Ends what plays. */
export function stopPlaying() {
  end?.()
  end = undefined
}

/** Plays a clip or the file at an address; ends with the sound, or when something stops it. */
export async function play(clip: Blob | string): Promise<void> {
  stopPlaying()
  const player = (audio ??= new Audio())
  let stopped = false
  const stop = new Promise<void>((resolve) => {
    end = () => {
      stopped = true
      player.pause()
      resolve()
    }
  })
  // A phone lets sound begin only within a tap. So it begins now, with nothing, and goes on with
  // the clip when that has been read.
  player.src = 'data:audio/wav;base64,UklGRiQAAABXQVZFZm10IBAAAAABAAEAgD4AAAB9AAACABAAZGF0YQAAAAA='
  void player.play().catch(() => {})

  async function sound() {
    const blob = await playable(clip)
    if (stopped) return
    const address = URL.createObjectURL(blob)
    const played = new Promise<void>((resolve, reject) => {
      player.onended = () => resolve()
      player.onerror = () => reject(new Error('无法播放这段录音'))
      player.src = address
      player.play().catch(reject)
    })
    await Promise.race([played, stop]).finally(() => URL.revokeObjectURL(address))
  }
  await Promise.race([sound(), stop])
}
