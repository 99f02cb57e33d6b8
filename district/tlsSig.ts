// Signs users in to the video-call service of the host application.
import { createHmac, randomBytes } from 'node:crypto'
import { ok, type Controller } from './http/controller'
import { appTypeOf } from './world/rights'

const key = randomBytes(32)

export default {
  appType: ({ sent }) => ok(appTypeOf(sent.edition)),
  getSig: ({ text }) => ok(createHmac('sha256', key).update(text('userIdstr')).digest('base64url')),
} satisfies Controller
