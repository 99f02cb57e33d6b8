// Signs users in to the video-call service of the host application.
import { createHmac, randomBytes } from 'node:crypto'
import { ok, type Operations } from '../http/operations'
import { appTypeOf } from '../world/rights'

const key = randomBytes(32)

export default {
  'tlsSig/appType': ({ sent }) => ok<string>(appTypeOf(sent.edition)),
  'tlsSig/getSig': ({ text }) =>
    ok<string>(createHmac('sha256', key).update(text('userIdstr')).digest('base64url')),
} satisfies Operations
