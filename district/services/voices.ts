// Recordings that belong to the district's records, as older and newer phones made them.
import { readFile } from 'node:fs/promises'
import type { Controller } from '../http/controller'
import { Content, forever } from '../http/send'

/** What stored records say of a clip: its path and its length. */
export const voices = [
  { path: '/voices/blocked-exit.amr', label: '4.6"' },
  { path: '/voices/open-switchboard.amr', label: '5.1"' },
]

export default {
  async 'voices/{file}'({ sent }) {
    const known = voices.some(({ path }) => path === sent.path)
    if (!known) return new Content({ type: 'text/plain', body: 'Not found', status: 404 })
    const body = await readFile(new URL(`..${sent.path}`, import.meta.url))
    return new Content({ type: 'audio/amr', body, cache: forever })
  },
} satisfies Controller
