// Writes and reads AMR clips with the compiled codec, amr.wasm.

/** One channel of sound. */
export interface Sound {
  samples: Int16Array<ArrayBuffer>
  /** Samples a second. */
  rate: number
}

/** What amr.c offers; places are addresses in its memory. */
interface Codec {
  memory: WebAssembly.Memory
  room(bytes: number): number
  encode(sound: number, count: number, clip: number): number
  rate(clip: number, size: number): number
  decode(clip: number, size: number, sound: number): number
}

const codecOf = ({ exports }: WebAssembly.Instance) => exports as unknown as Codec

/** Writes sound of 16 kHz as a clip. */
export function encode(instance: WebAssembly.Instance, { samples }: Sound) {
  const { memory, room, encode } = codecOf(instance)
  const sound = room(samples.byteLength)
  const clip = room(9 + 61 * Math.ceil(samples.length / 320))
  new Int16Array(memory.buffer).set(samples, sound / 2)
  const size = encode(sound, samples.length, clip)
  return new Uint8Array(memory.buffer).slice(clip, clip + size)
}

/** Reads a clip of 16 or 8 kHz, as far as it is whole. */
export function decode(instance: WebAssembly.Instance, bytes: Uint8Array): Sound {
  const { memory, room, rate, decode } = codecOf(instance)
  const clip = room(bytes.length)
  new Uint8Array(memory.buffer).set(bytes, clip)
  const sound = room(2 * decode(clip, bytes.length, 0))
  const count = decode(clip, bytes.length, sound)
  const samples = new Int16Array(memory.buffer).slice(sound / 2, sound / 2 + count)
  return { samples, rate: rate(clip, bytes.length) }
}
