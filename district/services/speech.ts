// Stands in for the speech-recognition service: whatever is said, it hears the same sentence.
import { randomUUID } from 'node:crypto'
import type { Heard, Token } from '../../src/platform/speech'
import { bare, type Operations } from '../http/operations'

/**
 * Hands out tokens and answers each acceptable clip with one fixed sentence. A clip is accepted
 * only with a token from this set, which is held in memory.
 */
const tokens = new Set<string>()
const heads: Record<string, string> = { amr: '#!AMR-WB', wav: 'RIFF' }

export default {
  'POST form speech/oauth/2.0/token'() {
    const token = randomUUID()
    tokens.add(token)
    return bare<Token>({ access_token: token })
  },

  'POST json speech/pro_api'({ text, number }) {
    if (!tokens.has(text('token'))) return bare<Heard>({ err_no: 3302 })
    const clip = Buffer.from(text('speech'), 'base64')
    const head = heads[text('format')]
    // `len` must be the number of decoded bytes, not of base64 characters. Eight bytes are
    // compared because the longer head, `#!AMR-WB`, fills them all.
    if (!head || !clip.toString('latin1', 0, 8).startsWith(head) || clip.length !== number('len'))
      return bare<Heard>({ err_no: 3001 })
    return bare<Heard>({ err_no: 0, result: ['灭火器压力不足，请及时更换。'] })
  },
} satisfies Operations
