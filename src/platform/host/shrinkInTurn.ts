// Makes photos small one after the other: a phone has memory for few of them at full size.
import { shrink } from './shrink'
// Part of this file, since a photo may be taken where nothing can be loaded.
import ShrinkWorker from './shrink.worker?worker&inline'

async function apart(photo: Blob): Promise<Blob> {
  if (typeof OffscreenCanvas !== 'function') return shrink(photo)
  const worker = new ShrinkWorker()
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<Blob | string>) =>
        typeof data === 'string' ? reject(new Error(data)) : resolve(data)
      worker.onerror = ({ message }) => reject(new Error(message))
      worker.postMessage(photo)
    })
  } finally {
    worker.terminate()
  }
}

let last: Promise<unknown> = Promise.resolve()

export function shrinkInTurn(photo: Blob): Promise<Blob> {
  const mine = last.then(() => apart(photo))
  last = mine.catch(() => {})
  return mine
}
