// Accounts: the SMS code, the sign-in, identities that share a phone, the client's version.
import { randomInt } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Account, Identities, SignIn } from '../../src/account/replies'
import type { Packages } from '../../src/frame/updater'
import type { Call, Operations } from '../http/operations'
import { bare, ok, refuse } from '../http/operations'
import { desktopSignIns } from '../services/desktop'
import { family } from '../world/family'

const codeLasts = 5 * 60 * 1000

interface SmsCode {
  code: string
  /** When it was sent, in milliseconds. */
  sent: number
}
/** The last code sent to each phone. */
export const smsCodes = family(() => new Map<string, SmsCode>())

const { version } = JSON.parse(
  readFileSync(new URL('../../package.json', import.meta.url), 'utf8'),
) as { version: string }

/** Who has an account under a phone number in the edition that is asked. */
const identities = ({ world, sent, text }: Call) =>
  world.people.filter(
    (person) =>
      person.phone === text('phone') && sent.edition && person.editions.includes(sent.edition),
  )

/** The sign-in routes put their text for the user in `message`. */
const reply = (code: number, message: string, data?: Account) =>
  bare<SignIn>({ code, message, data })

/** The newest packages: always the running version, so that no client replaces itself. */
const newest = () => ok<Packages>({ xzgxNumber: version, zdgxNumber: version, zdgxUrl: '' })

export default {
  'POST getAuthNum'(call) {
    const phone = call.text('phone')
    const [person] = identities(call)
    if (!person) return reply(300, '该手机号尚未注册，请联系管理员！')
    const code = String(randomInt(10_000)).padStart(4, '0')
    smsCodes(call.world).set(phone, { code, sent: Date.now() })
    call.log(`SMS to ${phone} (${person.name}): ${code}, valid for 5 minutes`)
    return reply(200, '验证码已发送')
  },

  'POST loginyz'(call) {
    const phone = call.text('phone')
    const [person] = identities(call)
    const known = smsCodes(call.world).get(phone)
    if (!person || !known || Date.now() - known.sent > codeLasts)
      return reply(400, '验证码已失效，请重新获取！')
    if (known.code !== call.text('authnum')) return reply(500, '验证码错误')
    const { jc } = call.world.unitOf(person)
    return reply(200, '登录成功', { userid: person.id, username: person.name, jc, phone })
  },

  showAllUser: (call) =>
    bare<Identities>({
      code: 200,
      datalist: identities(call).map((person) => ({
        jc: call.world.unitOf(person).jc,
        phone: person.phone,
        userid: person.id,
      })),
    }),

  changeUser(call) {
    const chosen = identities(call).find((person) => person.id === call.number('userid'))
    return chosen ? ok() : refuse('该手机号没有此身份')
  },

  /** Cancels the account, once; other identities of the phone keep theirs. */
  logoutUser({ user, sent }) {
    const left = user.editions.filter((edition) => edition !== sent.edition)
    if (left.length === user.editions.length) return refuse('用户不存在，请重新登录')
    user.editions = left
    return ok()
  },

  /** Tells which user has scanned the code of a waiting desktop sign-in. */
  'POST updateQrcode'({ world, text, user }) {
    const waiting = desktopSignIns(world).get(text('uuid'))
    if (!waiting || waiting.until < Date.now()) return bare<'yes' | 'no'>('no')
    waiting.scannedBy = user.id
    return bare<'yes' | 'no'>('yes')
  },

  showedition: newest,
  'POST showedition': newest,

  addLogs({ user, text }) {
    user.version = text('after')
    return ok()
  },
} satisfies Operations
