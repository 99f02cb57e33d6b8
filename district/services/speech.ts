// Stands in for the speech-recognition service: whatever is said, it hears the same sentence.
import { randomUUID } from 'node:crypto'
import { bare, type Operations } from '../http/operations'

const tokens = new Set<string>()
const heads: Record<string, string> = { amr: '#!AMR-WB', wav: 'RIFF' }

export default {
  'speech/oauth/2.0/token'() {
    const token = randomUUID()
    tokens.add(token)
    return bare<unknown>({ access_token: token, expires_in: 2592000 })
  },

  'speech/pro_api'({ text, number }) {
    if (!tokens.has(text('token')))
      return bare<unknown>({ err_no: 3302, err_msg: 'authentication failed' })
    const clip = Buffer.from(text('speech'), 'base64')
    const head = heads[text('format')]
    if (!head || !clip.toString('latin1', 0, 8).startsWith(head) || clip.length !== number('len'))
      return bare<unknown>({ err_no: 3001, err_msg: 'speech quality error' })
    return bare<unknown>({
      err_no: 0,
      err_msg: 'success.',
      result: ['灭火器压力不足，请及时更换。'],
    })
  },
} satisfies Operations
