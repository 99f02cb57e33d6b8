// Hazards as inspectors spoke them, recorded by older phones (8 kHz) and newer ones (16 kHz).
import { readFile } from 'node:fs/promises'
import type { Operations } from '../http/operations'
import { Content, forever, notFound } from '../http/send'

/** The length of each clip as records show it, by the hazard's picture. */
export const voices: Record<string, string> = {
  exit: '4.6"',
  extinguisher: '3.7"',
  switchboard: '4.5"',
  gas: '3.5"',
  stairwell: '4.9"',
  hydrant: '4"',
}

export const voicePath = (picture: string) => `/voices/${picture}.amr`

export default {
  async 'voices/{file}'({ sent: { path } }) {
    const known = Object.keys(voices).some((picture) => voicePath(picture) === path)
    if (!known) return notFound
    const body = await readFile(new URL(`..${path}`, import.meta.url))
    return new Content({ type: 'audio/amr', body, cache: forever })
  },
} satisfies Operations
