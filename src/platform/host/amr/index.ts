// AMR, the format of voice clips on Android, which no browser writes or plays by itself.
import type { Sound } from './codec'

function run<Result>(job: Sound | Uint8Array): Promise<Result> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  return new Promise<Result>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message || '无法处理录音'))
    worker.postMessage(job)
  }).finally(() => worker.terminate())
}

/** Writes sound of 16 kHz as a clip. */
export const writeAmr = (sound: Sound) => run<Uint8Array<ArrayBuffer>>(sound)

export const readAmr = (clip: Uint8Array) => run<Sound>(clip)

export const isAmr = (clip: Uint8Array) => String.fromCharCode(...clip.subarray(0, 5)) === '#!AMR'
