/*
 * Runs the compiled codec outside the browser, with a fresh instance for each call, so no memory
 * carries over from writing to reading.
 */
import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { decode, encode } from './codec'

const read = async (path: string) => readFile(new URL(path, import.meta.url))
const codec = async () => (await WebAssembly.instantiate(await read('amr.wasm'), {})).instance

/** How often a sound swings in a second: the pitch of a single tone. */
function pitch(samples: Int16Array, rate: number) {
  // Counts rises from below zero; the first sample has none before it, and comparing `undefined`
  // gives false.
  const swings = samples.filter((value, index) => value >= 0 && samples[index - 1]! < 0).length
  return (swings * rate) / samples.length
}

test('a tone survives being written and read', async () => {
  const tone = Int16Array.from({ length: 16_100 }, (_, at) => 9000 * Math.sin(at * 0.2))
  const clip = encode(await codec(), { samples: tone, rate: 16_000 })
  const heard = decode(await codec(), clip)
  expect(heard.rate).toBe(16_000)
  // 16,100 samples fill 50.3 frames of 320, so the last is padded to make 51.
  expect(heard.samples.length).toBe(51 * 320)
  // Precision -1 allows a difference below 5 Hz.
  expect(pitch(heard.samples, 16_000)).toBeCloseTo(pitch(tone, 16_000), -1)
})

test('a clip of an older phone is read, also when its end is missing', async () => {
  const clip = await read('../../../../district/voices/exit.amr')
  const whole = decode(await codec(), clip)
  expect(whole.rate).toBe(8000)
  expect(whole.samples.length).toBe(231 * 160)
  expect(Math.max(...whole.samples)).toBeGreaterThan(5000)
  const cut = decode(await codec(), clip.subarray(0, 1000))
  expect(cut.samples).toEqual(whole.samples.subarray(0, cut.samples.length))
  // Without this, an empty result would pass as a matching beginning.
  expect(cut.samples.length).toBeGreaterThan(6000)
})
