// What the district answers with: operations, what each of them gets, and the forms of a reply.
import type { WebSocket } from 'ws'
import type { Person, World } from '../world'
import { mayEdit } from '../world/rights'
import type { Sent } from './receive'
import type { Found } from './routes'
import type { Content } from './send'

/** Answers one request. */
export type Operation = (call: Call) => Result | Promise<Result>
type Result = Answer | Refusal | Content

/**
 * Operations by the requests that they answer: method, what the parameters stand in, path. `'queryFile/selectYt'`
 * is a GET with a query, `'POST taskList/upStatus'` a POST with one, `'POST form partroInspection/finish'` and
 * `'POST json gasStation/saveCheck'` have a body; what stands elsewhere isn't seen. Parts of the path count always:
 * `'Information/getYjtz/{userId}'`.
 */
export type Operations = Record<string, Operation>

/** Sockets are found like operations; a handler gets the open socket. */
export type Sockets = Record<string, (socket: WebSocket, call: Call) => void>

/** A reply whose content was checked against what the client reads. */
export class Answer {
  readonly body: unknown
  constructor(body: unknown) {
    this.body = body
  }
}

/** `ok()` where the client reads no more than the code, else `ok<Vote[]>(votes, total)`. */
interface Success {
  (): Answer
  /** The type is the one that the client reads with `ask<Vote[]>`. */
  <Rows = never>(rows: NoInfer<Rows>, total?: number): Answer
}

/** For the few routes with a success code of their own: `answer(1)<Voice[]>(voices)`. */
export const answer =
  (code: number | undefined): Success =>
  (rows?: unknown, total?: number) =>
    new Answer({ code, msg: '操作成功', rows, total })
/** Success, for the routes whose code is 200. */
export const ok = answer(200)
/** Success, for the routes whose code is 0. */
export const ok0 = answer(0)

/**
 * Success without a code. Where no client goes by the code, one route says this, another 0 and a third 200: a new
 * one takes any of them.
 */
export const okNone = answer(undefined)

/** A body of another form, as `askBare<Body>` reads it: a number, a word, a list, fields beside `rows`. */
export const bare = <Body = never>(body: NoInfer<Body>) => new Answer(body)

/** A refusal that the user reads; it can be returned, and thrown from anywhere below. */
export function refuse(msg: string, code = 500) {
  return new Refusal(msg, code)
}

export class Refusal extends Error {
  readonly code: number
  constructor(msg: string, code: number) {
    super(msg)
    this.code = code
  }
}

/** One page of a list, with the length of the whole, as `ok<Vote[]>(...paged(votes, page, 20))`. */
export function paged<T>(list: T[], page = 1, size = 10): [rows: T[], total: number] {
  const start = (Math.max(page, 1) - 1) * size
  return [list.slice(start, start + size), list.length]
}

/** A request as an operation sees it. Its functions can be taken apart: `({ world, text }) => …`. */
export class Call {
  readonly world: World
  readonly sent: Sent
  readonly files: Sent['files']
  readonly log: (line: string) => void
  /** What was sent where this operation looks for it. */
  readonly fields: Record<string, unknown>
  private readonly body: unknown

  constructor(
    world: World,
    sent: Sent,
    { places, parameters }: Found,
    log: (line: string) => void,
  ) {
    this.world = world
    this.sent = sent
    this.files = sent.files
    this.log = log
    this.body = places.includes('json') ? sent.json : undefined
    this.fields = { ...this.json() }
    if (places.includes('form')) Object.assign(this.fields, sent.form)
    if (places.includes('query')) Object.assign(this.fields, sent.query)
    Object.assign(this.fields, parameters)
  }

  /** A parameter as text. Absent: empty. */
  readonly text = (name: string): string =>
    Object.hasOwn(this.fields, name) ? String(this.fields[name] ?? '') : ''

  readonly number = (name: string): number | undefined => numberIn(this.text(name))

  /** The JSON body; nothing in it is certain. */
  readonly json = <T extends object>(): Partial<T> =>
    this.body && typeof this.body === 'object' ? this.body : {}

  /** Several numbers joined by commas. */
  readonly numbers = (name: string): number[] =>
    this.text(name)
      .split(',')
      .map(numberIn)
      .filter((value) => value !== undefined)

  /** Who acts, or nobody: for the few requests that are also sent before the sign-in. */
  get anyone(): Person | undefined {
    const names = ['userId', 'userid', 'addUserid', 'adduserid', 'delUserid']
    const id = names.map(this.number).find((value) => value !== undefined)
    return this.world.people.find((person) => person.id === id)
  }

  /** Who acts; a request that names nobody we know is refused. */
  get user(): Person {
    const person = this.anyone
    if (!person) throw refuse('用户不存在，请重新登录')
    return person
  }

  /** Who acts and may change records; anybody else is refused. */
  get editor(): Person {
    const person = this.user
    if (!mayEdit(person)) throw refuse('没有编辑权限')
    return person
  }
}

function numberIn(text: string) {
  const value = text.trim() === '' ? NaN : Number(text)
  return Number.isFinite(value) ? value : undefined
}
