// Runs the AMR codec away from the screen's own thread: one job, then it ends.
import load from './amr.wasm?init'
import { decode, encode, type Sound } from './codec'

addEventListener('message', async ({ data }: MessageEvent<Sound | Uint8Array>) => {
  const codec = await load()
  postMessage(data instanceof Uint8Array ? decode(codec, data) : encode(codec, data))
})
