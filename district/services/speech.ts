// The speech service: it takes a recording apart as far as its head, and answers what inspectors say.
import type { Controller } from '../http/controller'
import { Content } from '../http/send'

const sentences = [
  '二楼楼道堆放纸箱，堵住了安全出口。',
  '配电箱没有盖板，电线裸露在外。',
  '灭火器压力不足，已经通知店主更换。',
  '餐馆后厨的燃气软管老化，需要马上整改。',
]
const heads = { amr: '#!AMR', wav: 'RIFF' }

const tokens = new Set<string>()
const refused = (err_no: number, err_msg: string) => ({ err_no, err_msg })

export default {
  'POST speech/oauth/2.0/token'({ text }) {
    if (text('grant_type') !== 'client_credentials')
      return new Content({ type: 'text/plain', body: 'unsupported_grant_type', status: 400 })
    const token = crypto.randomUUID()
    tokens.add(token)
    return { access_token: token, expires_in: 2_592_000 }
  },

  'POST speech/pro_api'({ text, number }) {
    const clip = Buffer.from(text('speech'), 'base64')
    const head = heads[text('format') as keyof typeof heads]
    if (!tokens.has(text('token'))) return refused(3302, 'authentication failed')
    if (text('rate') !== '16000') return refused(3311, 'sample rate is not supported')
    if (clip.length !== number('len') || !head || !clip.toString('latin1').startsWith(head))
      return refused(3301, 'the recording is not what it says')
    return { err_no: 0, err_msg: 'success.', result: [sentences[clip.length % sentences.length]] }
  },
} satisfies Controller
