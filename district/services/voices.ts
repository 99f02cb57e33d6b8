// Recordings that belong to the district's records, as older and newer phones made them.
import { readFile } from 'node:fs/promises'
import type { Controller } from '../http/controller'
import { Content, forever } from '../http/send'

/** What stored findings say: the path of the clip, its length, and the same in words. */
export const voices = [
  { path: '/voices/blocked-exit.amr', label: '4.6"', text: '楼道里堆着纸箱，堵住了安全出口。' },
  {
    path: '/voices/open-switchboard.amr',
    label: '5.1"',
    text: '配电箱没有盖板，已经要求店主整改。',
  },
]

export default {
  async 'voices/{file}'({ sent }) {
    const known = voices.some(({ path }) => path === sent.path)
    if (!known) return new Content({ type: 'text/plain', body: 'Not found', status: 404 })
    const body = await readFile(new URL(`..${sent.path}`, import.meta.url))
    return new Content({ type: 'audio/amr', body, cache: forever })
  },
} satisfies Controller
