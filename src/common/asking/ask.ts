// Every request of the client: waiting dialog, reply code, the server's message, the error notice.
import { readJson } from '@/platform/readJson'
import { exchange, Failure, multipart } from '@/platform/transfer'
import { edition } from '../edition'
import { currentVisit } from '../moving/navigation'
import { movedOn, thisStay, thisVisit } from '../moving/stay'
import { notice, tellAnew } from '../showing/notices'
import { readId } from '../store'
import { cover, coverSave } from './waitFor'

/** Whether the backend did what it was asked, and what it says to the user. */
export interface Outcome {
  code: number
  msg?: string
}

/** What the backend answers. `rows` is the payload of nearly every route. */
export interface Reply<Rows = unknown> extends Outcome {
  rows: Rows
  total?: number
}

type Value = string | number | boolean | null | undefined
export type Fields = Record<string, Value>

/** What a failure does: the usual notice, nothing, a text of its own, or a function. */
type Reaction<Cause> = 'notice' | 'silent' | (string & {}) | ((cause: Cause) => unknown)

export interface AskOptions {
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** Absent values are left out, empty texts are sent. The same holds for `form`. */
  query?: Fields
  form?: Fields
  /** Sent as JSON; an empty text is an empty body that is called JSON. */
  json?: unknown
  /** Files of a multipart request; `form` gives its other fields. */
  files?: Record<string, Blob | Blob[] | null | undefined>
  /**
   * The route's success code. Where it has none, 'read' takes what the reply holds for an answer (`isAnswer`),
   * and 'saved' goes by the usual codes alone (`accepted`). 'any' where the caller looks at the code itself.
   */
  ok?: number | number[] | 'read' | 'saved' | 'any'
  /** A field that counts only as it came on this route: what comes as text stays so. */
  asSent?: string
  /** Waiting dialog: on by default, with another text, or off. */
  wait?: boolean | string
  /** A reply with another code. */
  other?: Reaction<Outcome>
  /** A reply without content. */
  empty?: Reaction<void>
  /** No reply, or an error status. */
  broken?: Reaction<Failure>
  /** A newer request with the same word takes the place of this one, whose reply never comes. */
  latest?: string
  /** The reply comes wherever the user is by then: saves and background work. */
  always?: boolean
  /** Goes out even if the page closes at this moment: what else would stay locked or open. */
  keepalive?: boolean
  /** Root address of another server than the edition's. */
  root?: string
}

/** Options for what a screen can do without: nobody waits for it, and nobody is told when it fails. */
export const quietly = { wait: false, other: 'silent', empty: 'silent', broken: 'silent' } as const

/**
 * The same for whether something has arrived whose answer was lost: `sendOnce` and the queues look for it. That
 * counts also when the user has left, and a network that is gone tells nothing.
 */
export const inDoubt = {
  ...quietly,
  always: true,
  broken(cause: Failure) {
    throw cause
  },
} as const

/** Encodes the values in a path: at`/Information/getYjtz/${id}`. */
export const at = (texts: TemplateStringsArray, ...values: Value[]) =>
  String.raw({ raw: texts }, ...values.map((value) => encodeURIComponent(String(value ?? ''))))

/** Name-value pairs as a query or a form carries them. */
export function encode(fields: Fields): string {
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&')
}

/** JSON as a request carries it: a field that isn't known goes out as null, since a strict backend misses it. */
export const jsonText = (content: unknown) =>
  JSON.stringify(content, (_, value: unknown) => value ?? null)

function bodyOf({ form, json, files }: AskOptions): { body?: string | FormData; type?: string } {
  if (files) return { body: multipart(form ?? {}, files) }
  if (json !== undefined)
    return { body: json === '' ? '' : jsonText(json), type: 'application/json' }
  if (form) return { body: encode(form), type: 'application/x-www-form-urlencoded' }
  return {}
}

/** On this field null says something: the hazard was carried on, and only a record without it needs no mark. */
const tellingNull = 'isRectifica'

/** What these fields hold is an id, a code, a flag or a count: a number, whether it comes as one or as its digits. */
const numeric =
  /(id|types?|levs?|level|status|states?|num|counts?|total|category|categories|right|yhlb|cxbh|flag|istask|authority|permission|receipt|troubleshoot|turn|zgfNumber|participantNumber|persons|expertServices|teamUser|situation|whether|handel|sfjs|qx|xsdw|powerDelete|powerUpdate|IsShow)$|^(is|if|can|code$|rows$|xh$|extra$|recall$|imgRecognitionXcpc$)/i

/** An empty text is no count: a sum would become a text by it. */
const counted = /(num|counts?|total)$/i

/** A telephone number is a text: there may be several in one. */
const dialled = /(phone|tel|lxr?dh)$/i

/** These count only as the numbers that they are. */
const exact = /^(isedit|isShow|isChanges?|isAbnormal|ishz|s_type)$/

const withLines = (text: string) => text.replaceAll('\r\n', '\n')

/**
 * Gives every reply one form, so that nobody else has to think of the others. A backend says null for what it
 * doesn't know: here that is undefined, and each default stands in for it. Its key stays, since a record that
 * goes back whole needs it, and a count that isn't known is no missing one. One backend says 3 where another
 * says "3": here that is a number. An id that is none, like "S2", stays as it is. Texts of several lines travel
 * in forms with line ends of their own.
 */
export function inOneForm<Body>(body: Body, asSent?: string): Body {
  if (!body || typeof body !== 'object') return body
  // The gaps of a list keep their places.
  if (Array.isArray(body))
    body.forEach(
      (one, place) =>
        (body[place] = typeof one === 'string' ? withLines(one) : inOneForm(one, asSent)),
    )
  else
    for (const [name, value] of Object.entries(body)) {
      if (value === null ? name !== tellingNull : value === '' && counted.test(name))
        body[name as keyof Body] = undefined as never
      else if (typeof value === 'object') inOneForm(value, asSent)
      else if (value && typeof value === 'number' && dialled.test(name))
        body[name as keyof Body] = String(value) as never
      else if (typeof value !== 'string') continue
      else if (!numeric.test(name)) body[name as keyof Body] = withLines(value) as never
      else if (name !== asSent && !exact.test(name))
        body[name as keyof Body] = readId(value) as never
    }
  return body
}

/** Sends one request and answers the body: read as JSON, or as the bare text that it is. */
export async function send(
  path: string,
  options: AskOptions = {},
  abort?: AbortSignal,
): Promise<unknown> {
  const root = options.root ?? edition.host
  if (root === undefined) throw new Failure('network', '网络异常!')
  const { body, type } = bodyOf(options)
  const query = encode(options.query ?? {})
  const text = await exchange(root + path + (query && (path.includes('?') ? '&' : '?') + query), {
    method: options.method ?? (body === undefined ? 'GET' : 'POST'),
    body,
    type,
    abort,
    keepalive: options.keepalive,
  })
  try {
    return inOneForm(readJson(text), options.asSent)
  } catch {
    // The page of a hotspot that wants a sign-in, in place of the backend's answer.
    if (/^\s*</.test(text)) throw new Failure('network', '网络异常!')
    return text
  }
}

export function react<Cause>(reaction: Reaction<Cause>, cause: Cause, usual: string) {
  if (typeof reaction === 'function') reaction(cause)
  else if (reaction === 'notice') {
    if (usual) void notice(usual)
  } else if (reaction !== 'silent') void notice(reaction)
}

/** Some backends say so with every reply, also where nothing came of it. */
const success = /^.{0,4}成功.?$|^(success|ok)$/i

/** Why the backend refused, in words for the user. */
export const refusalOf = ({ msg }: Pick<Outcome, 'msg'>, usual = '操作失败，请重试') =>
  msg && !success.test(msg) ? msg : usual

/** The same for `other`, where there is nothing to show without the answer. */
export const tellNoData = ({ msg }: Pick<Outcome, 'msg'>) =>
  void notice(msg || '获取数据失败,请刷新页面重试')

const running = new Map<string, AbortController>()

async function request(path: string, options: AskOptions, usable: (body: unknown) => boolean) {
  const { wait: waits = true, always, latest } = options
  // What the user waits for leads on; whatever comes by itself, or in place of an earlier one, is shown.
  const arrive = waits && !latest ? thisStay() : thisVisit()
  const covers = always ? coverSave : cover
  const done = waits ? covers(waits === true ? undefined : waits) : undefined
  const lane = latest && `${currentVisit()} ${latest}`
  const control = new AbortController()
  if (lane) {
    running.get(lane)?.abort()
    running.set(lane, control)
  }
  try {
    const body = await send(path, options, control.signal)
      .catch((cause: unknown) => {
        if (cause instanceof Failure) return cause
        throw cause
      })
      .finally(done)
    if (!always) await arrive()
    if (control.signal.aborted) throw movedOn
    const told = tellAnew(`${path}?${encode(options.query ?? {})}`)
    try {
      if (body instanceof Failure) react(options.broken ?? 'notice', body, body.message)
      else if (usable(body)) return body
    } finally {
      told()
    }
  } finally {
    if (lane && running.get(lane) === control) running.delete(lane)
  }
}

/**
 * Asks the backend. Answers the reply, or nothing when the user has been told; it never comes to whoever has
 * moved on (see `moving/stay.ts`). Whoever reads its content names the type, which the sample district is
 * checked against; `Beside` is for the few routes that have more to say beside `rows`.
 */
export function ask(path: string, options?: AskOptions): Promise<Outcome | undefined>
export function ask<Rows, Beside = unknown>(
  path: string,
  options?: AskOptions,
): Promise<(Reply<Rows> & Beside) | undefined>
export async function ask(path: string, options: AskOptions = {}): Promise<Reply | undefined> {
  const { ok = 200 } = options
  return (await request(path, options, (body) => {
    if (!body || typeof body !== 'object') {
      react(options.empty ?? 'notice', undefined, '查询失败')
      return false
    }
    const reply = body as Reply
    if (succeeded(reply, ok)) return true
    react(options.other ?? 'notice', reply, refusalOf(reply))
    return false
  })) as Reply | undefined
}

function succeeded(reply: Reply, ok: NonNullable<AskOptions['ok']>) {
  if (ok === 'any') return true
  if (ok === 'read') return isAnswer(reply)
  if (ok === 'saved') return accepted(reply)
  return [ok].flat().includes(reply.code)
}

/**
 * Whether a route that names no success code did what it was asked: code 0, 200 or none. A page is no
 * reply: it comes from a network that wants the user to sign in first. Without a reply nobody knows.
 */
export const accepted = (reply: NonNullable<unknown>) =>
  [0, 200, undefined].includes((reply as Partial<Outcome>).code) && !/^\s*</.test(String(reply))

/**
 * Whether such a route tells what it was asked for: then its code doesn't matter. A refusal may have its
 * reason, or an empty list, in that place.
 */
export const isAnswer = (reply: unknown) => accepted(reply ?? '') || hasContent(reply as object)

const hasContent = (reply: object) =>
  Object.entries(reply).some(
    ([name, value]) =>
      !['code', 'msg', 'total'].includes(name) &&
      (value instanceof Object
        ? Object.values(value).some((one) => one !== undefined)
        : /^\d+$/.test(String(value))),
  )

/** Asks one of the few routes whose reply is a bare number, word or list. */
export async function askBare<Body>(
  path: string,
  options: Omit<AskOptions, 'ok' | 'other'> = {},
): Promise<Body | undefined> {
  return (await request(path, options, () => true)) as Body | undefined
}
