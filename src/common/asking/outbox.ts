// Requests kept for later: an entry leaves only when its own request was accepted, or when its user
// gives it up.
import { onScopeDispose, shallowRef } from 'vue'
import { edition, hostOf, type EditionNumber } from '../edition'
import { drafts } from '../keys'
import { confirm, say } from '../showing/notices'
import { saved, type StoreKey } from '../store'
import { user } from '../user'
import { Failure } from '@/platform/transfer'
import { hush } from '@/platform/unheard'
import { accepted, refusalOf, send, type AskOptions, type Fields, type Reply } from './ask'
import { isRefusal } from './submit'
import { inTime } from './inTime'
import type { Known } from './newSince'
import { createPatience } from './patience'
import { isOffline, isUnderWay, untilEnded, type Sending } from './sendOnce'

/** Whose entry it is: the account that made it, whoever is signed in when it goes out. */
export interface Owner {
  userId: string
  edition: EditionNumber
}

type Request = { path: string } & AskOptions

/** A list in the persistent store whose entries still have to reach the backend. */
export interface Queue<Entry> {
  /** What an entry is, in the words of its user. */
  name: string
  list: StoreKey<Entry[]>
  /**
   * The request that brings an entry to the edition of its owner; nothing when there is no need any more.
   * It fails while the entry has to wait for another one.
   */
  request(entry: Entry, owner: Owner): Request | undefined | Promise<Request | undefined>
  /**
   * Whether an entry that went out before has arrived, and only its answer got lost. Without it an entry may
   * arrive twice, which does no harm.
   */
  arrived?(entry: Entry, owner: Owner, known?: Known): Promise<boolean>
  /** The records among which an entry would show, asked before it goes out first: `arrived` gets them. */
  known?(entry: Entry, owner: Owner): Promise<Known | undefined>
  /** Its entries go one after the other: without a network none overtakes an earlier one. */
  inOrder?: boolean
  /**
   * A further one does less harm than one that is missing: what isn't there goes out again at once, though the
   * backend may still be at work on it.
   */
  urgent?: boolean
}

const queues: Queue<unknown>[] = []

/** Declares a queue; all are replayed in the order of their declaration. */
export function declareQueue<Entry>(queue: Queue<Entry>): Queue<Entry> {
  queues.push(queue)
  return queue
}

// --- Whose entries are where ---

/** What signed-out users left unsent, by account and queue. */
const left = saved.list<Owner & { key: string; entries: unknown[] }>('outbox')

const owner = (): Owner | undefined =>
  user.id && edition.number ? { userId: user.id, edition: edition.number } : undefined

const same = (one: Owner | undefined, other: Owner) =>
  one?.userId === other.userId && one.edition === other.edition

/** Who signs in again gets back what they left unsent. */
function takeBack() {
  const account = owner()
  const all = left.get() ?? []
  const others = all.filter((one) => {
    const queue = queues.find(({ list }) => list.key === one.key)
    if (!queue || !same(account, one)) return true
    queue.list.set([...one.entries, ...(queue.list.get() ?? [])])
    return false
  })
  if (others.length < all.length) left.set(others.length ? others : undefined)
}

/** The entries of an account, wherever they are stored at this moment. */
function entriesOf(queue: Queue<unknown>, account: Owner) {
  takeBack()
  if (same(owner(), account))
    return {
      entries: queue.list.get() ?? [],
      write: (rest: unknown[]) => queue.list.set(rest.length ? rest : undefined),
    }
  const all = left.get() ?? []
  const mine = all.find((one) => same(one, account) && one.key === queue.list.key)
  return {
    entries: mine?.entries ?? [],
    write(rest: unknown[]) {
      const others = all.filter((one) => one !== mine)
      const next = rest.length ? [...others, { ...mine!, entries: rest }] : others
      left.set(next.length ? next : undefined)
    },
  }
}

/** What an account has in a queue, and what became of it: for requests that wait for others. */
export function entriesWith<Entry>(queue: Queue<Entry>, account: Owner) {
  const known = notes.get()
  const entries = entriesOf(queue as Queue<unknown>, account).entries as Entry[]
  return entries.map((entry) => ({ entry, ...known?.[JSON.stringify(entry)] }))
}

/** Entries are known by their text: others may be added while one is on its way. */
function remove(queue: Queue<unknown>, account: Owner, text: string) {
  const { entries, write } = entriesOf(queue, account)
  const index = entries.findIndex((one) => JSON.stringify(one) === text)
  if (index >= 0) write(entries.filter((_, at) => at !== index))
}

// --- What their user can see ---

interface Note extends Sending {
  /** What the entry is, if more than its queue can tell. */
  about?: string
  since: number
  /** Why the backend did not take it, and whether the user knows. */
  refused?: string
  told?: boolean
}
/** By the text of the entry, which other programs know as it is. */
const notes = saved.json<Record<string, Note>>('outbox_notes')

const note = (text: string, news: Partial<Note>) =>
  notes.set({ ...notes.get(), [text]: { since: Date.now(), ...notes.get()?.[text], ...news } })

export interface Waiting<Entry = unknown> extends Omit<Note, 'about'> {
  text: string
  /** The same object as long as it waits. */
  entry: Entry
  what: string
  queue: Queue<Entry>
}
/** What the signed-in user has done and the backend doesn't have. */
export const waiting = shallowRef<Waiting[]>([])

/** What the signed-in user has in one queue. */
export const waitingIn = <Entry>(queue: Queue<Entry>) =>
  waiting.value.filter((one) => one.queue === queue) as Waiting<Entry>[]

/** Brings `waiting` up to date, and forgets the notes of what is gone. */
function look() {
  takeBack()
  const known = notes.get() ?? {}
  const current: typeof known = {}
  const noteOf = (text: string) => (current[text] = known[text] ?? { since: Date.now() })
  const before = new Map(waiting.value.map(({ text, entry }) => [text, entry]))

  for (const { entries } of left.get() ?? [])
    entries.forEach((entry) => noteOf(JSON.stringify(entry)))
  waiting.value = (owner() ? queues : []).flatMap((queue) =>
    (queue.list.get() ?? []).map((entry) => {
      const text = JSON.stringify(entry)
      const { about, ...rest } = noteOf(text)
      return { text, entry: before.get(text) ?? entry, queue, what: about || queue.name, ...rest }
    }),
  )
  notes.set(Object.keys(current).length ? current : undefined)
}

const judges = new Map<Queue<unknown>, () => Promise<unknown>>()

/**
 * Lets a screen look into what a queue's entries were refused for before the user is told. What it gives up
 * then needs no words.
 */
export function useRefusals<Entry>(queue: Queue<Entry>, judge: () => Promise<unknown>) {
  judges.set(queue as Queue<unknown>, judge)
  onScopeDispose(() => judges.delete(queue as Queue<unknown>))
}

/** The same reason for the same thing is told once, as long as it is listed. */
async function tellRefusals() {
  const isNew = ({ refused, told }: Waiting) => refused && !told
  for (const queue of new Set(waiting.value.filter(isNew).map((one) => one.queue)))
    // Whoever leaves the screen meanwhile is told.
    await inTime(Promise.resolve(judges.get(queue)?.()).catch(() => {}))
  const news = waiting.value.filter(isNew)
  if (!news.length) return
  const reason = ({ what, refused }: Waiting) => `${what}：${refused}`
  const known = new Set(waiting.value.filter(({ told }) => told).map(reason))
  const reasons = new Set(news.map(reason).filter((one) => !known.has(one)))
  for (const { text } of news) note(text, { told: true })
  look()
  if (reasons.size)
    void say([...reasons, '记录还在手机上，见“我”的“待上传”。'].join('\n'), '没有上传成功')
}

/** The user does without it. */
export function giveUp({ queue, text }: Waiting) {
  remove(queue, owner()!, text)
  look()
}

/** Drops what waits after a question: nobody else has it. Answers whether the user agreed. */
export async function askToGiveUp(what: string, all: Waiting[]): Promise<boolean> {
  const message = `“${what}”不会再上传，手机上的记录也会删除。`
  const sure = await confirm({ message, title: '放弃这条记录？', yes: '放弃' })
  if (sure) all.forEach(giveUp)
  return sure
}

/**
 * Keeps an entry until the backend has it; `about` tells the user what it is. Answers whether the
 * phone has room for it: otherwise it is gone when the app ends.
 */
export function enqueue<Entry>({ list }: Queue<Entry>, entry: Entry, about?: string) {
  list.set([...(list.get() ?? []), entry])
  // The same may have been refused on another day.
  note(JSON.stringify(entry), { about, refused: undefined, told: undefined })
  look()
  return list.lasts()
}

// --- On their way ---

type Ear = (queue: Queue<unknown>, entry: unknown, reply?: Reply) => void
const ears = new Set<Ear>()

/**
 * Tells a screen which entries of a queue the backend has taken, with its answer; without one where that
 * got lost.
 */
export function useTaken<Entry>(
  queue: Queue<Entry>,
  hear: (entry: Entry, reply?: Reply) => unknown,
) {
  const ear: Ear = (from, entry, reply) => void (from === queue && hear(entry as Entry, reply))
  ears.add(ear)
  onScopeDispose(() => ears.delete(ear))
}

interface Sender {
  /** What there was before, where that was asked while the user wrote: then the entry goes out at once. */
  known?: Known
  tell: (answer?: { refused?: string }) => void
}
/** Whoever has just made an entry and can still correct it, by its text: a refusal goes back to them. */
export const senders = new Map<string, Sender>()

interface Answer {
  /** Why the backend did not take an entry. */
  refused?: string
  /** What it said; nothing where the entry had arrived before. */
  reply?: Reply
}

/** Nobody was there, as far as the phone knows. */
const isUnreached = (cause: unknown) => cause instanceof Failure && !cause.status

/** No entry waits for a backend that doesn't tell, or not soon. Fails where nobody is reached. */
const toldBy = <Told>(look: Promise<Told>, within?: number) =>
  inTime(
    look.catch((cause) => {
      if (isUnreached(cause)) throw cause
      hush(cause)
      return undefined
    }),
    within,
  )

/** When the first entry can go that was held back: the backend may still be at work on it. */
let free = Infinity

/** Answers nothing where the entry has to wait; fails where the backend was not reached. */
async function bring(
  queue: Queue<unknown>,
  entry: unknown,
  account: Owner,
): Promise<Answer | undefined> {
  const request = await queue.request(entry, account)
  if (!request) return {}
  const text = JSON.stringify(entry)
  const before = notes.get()?.[text]?.tried
  if (before) {
    // Where nobody has told what there was before, an older one would pass for it: twice is better than never.
    const tells = !queue.known || before.known
    if (tells && (await toldBy(queue.arrived!(entry, account, before.known), 20_000))) return {}
    if (!queue.urgent && isUnderWay(before)) return void (free = Math.min(free, before.until))
  }
  const known = before
    ? before.known
    : (senders.get(text)?.known ?? (queue.known && (await toldBy(queue.known(entry, account)))))
  // The mark of a try stays with the entry, whatever becomes of the page.
  const mark = (slow?: boolean) =>
    queue.arrived && note(text, { tried: { known, until: untilEnded(slow) } })
  const unmark = () => note(text, { tried: before })
  const offline = isOffline()

  const { path, ok, ...options } = request
  mark()
  try {
    const reply = (await send(path, { root: hostOf(account.edition), ...options })) as Reply
    const taken = ok === undefined ? accepted(reply ?? '') : [ok].flat().includes(reply?.code)
    if (taken) return { reply }
    // Without a code nobody has refused it.
    if (reply?.code === undefined) return void mark()
    unmark()
    return { refused: refusalOf(reply) }
  } catch (cause) {
    const { status = 0, kind } = cause as Partial<Failure>
    if (isRefusal(status) || offline()) unmark()
    else mark(kind === 'timeout')
    // Nothing makes it smaller.
    if (status === 413) return { refused: '内容太大，服务器不接收' }
    throw cause
  }
}

/** Sends the entries that an account has in a queue, one after the other. */
async function replayEntries(queue: Queue<unknown>, account: Owner, refusedToo: boolean) {
  const tried = new Set<string>()
  for (;;) {
    const known = notes.get()
    const open = (text: string) => !tried.has(text) && (refusedToo || !known?.[text]?.refused)
    const { entries } = entriesOf(queue, account)
    const entry = entries.find((one) => open(JSON.stringify(one)))
    if (entry === undefined) return
    const text = JSON.stringify(entry)
    let reached = true
    const answer = await bring(queue, entry, account).catch((cause) => {
      reached = !isUnreached(cause)
      return undefined
    })
    const sender = senders.get(text)
    sender?.tell(answer)
    if (!reached && queue.inOrder) return
    if (!answer || answer.refused) tried.add(text)
    if (!answer) continue
    // The same may stand there once more, for another time: that one has yet to go out.
    note(text, { refused: answer.refused, ...(!answer.refused && { tried: undefined }) })
    if (answer.refused && !sender) continue
    remove(queue, account, text)
    look()
    if (!answer.refused) ears.forEach((ear) => ear(queue, entry, answer.reply))
  }
}

async function replayQueue(queue: Queue<unknown>, refusedToo: boolean) {
  takeBack()
  for (const { userId, edition, key } of left.get() ?? [])
    if (key === queue.list.key) await replayEntries(queue, { userId, edition }, refusedToo)
  const account = owner()
  if (account) await replayEntries(queue, account, refusedToo)
}

/** The client may be open twice, and both share the store: nothing may go out from both. */
const alone = ({ list }: Queue<unknown>, act: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request(`outbox ${list.key}`, act) : act()

/** The queues that are on their way, and whether they begin anew afterwards. */
const running = new Map<Queue<unknown>, { end: Promise<void>; again?: { refusedToo: boolean } }>()

/** Each queue has a way of its own, so that a long video doesn't hold up what is small. */
function run(queue: Queue<unknown>, refusedToo: boolean): Promise<void> {
  const before = running.get(queue)
  if (before) {
    before.again = { refusedToo: refusedToo || !!before.again?.refusedToo }
    return before.end
  }
  const end = alone(queue, () => replayQueue(queue, refusedToo)).finally(() => {
    const { again } = running.get(queue)!
    running.delete(queue)
    return again && run(queue, again.refusedToo)
  })
  running.set(queue, { end })
  return end
}

async function attempt(refusedToo = false, only = queues) {
  look()
  for (const queue of only) await run(queue, refusedToo)
  look()
  await tellRefusals()
  const open = Object.values(notes.get() ?? {}).some(({ refused }) => !refused)
  patience.goOn(open, free - Date.now())
  free = Infinity
}

const patience = createPatience(() => attempt())

/**
 * Sends what waits, one entry after the other, in one queue or in all; what was not brought is tried again
 * as long as it waits. What was refused goes only with `refusedToo`: it might arrive again and again. Asked
 * for while it runs, it begins anew afterwards: the network may just have come back.
 */
export function replay(refusedToo = false, only?: Queue<unknown>): Promise<void> {
  patience.hope()
  return attempt(refusedToo, only && [only])
}

/** The user's account has been cancelled: nothing of it can be sent any more, and nobody else may find it. */
export function forgetAccount() {
  const account = owner()
  if (!account) return
  for (const { list } of queues) list.drop()
  left.set((left.get() ?? []).filter((one) => !same(account, one)))
  const ofAccount = `${account.edition} ${account.userId} `
  const others = Object.entries(drafts.get() ?? {}).filter(([name]) => !name.startsWith(ofAccount))
  drafts.set(others.length ? Object.fromEntries(others) : undefined)
}

/** Empties the persistent store when a user goes; what was never sent stays, under its account. */
export function clearSaved() {
  const account = owner()
  const unsent = left.get() ?? []
  for (const { list } of account ? queues : []) {
    const entries = list.get()
    if (!entries?.length) continue
    const earlier = unsent.find((one) => same(one, account!) && one.key === list.key)
    if (earlier) earlier.entries.push(...entries)
    else unsent.push({ ...account!, key: list.key, entries })
  }
  const [written, known] = [drafts.get(), notes.get()]
  saved.clear()
  left.set(unsent.length ? unsent : undefined)
  drafts.set(written)
  notes.set(known)
  look()
}

// --- Single requests, kept by any screen ---

interface DelayedRequest {
  uuid: string
  type: 'get' | 'post'
  url: string
  params: Fields
}

/** What follows a record that is stored: `follow` sends it. */
export const delayed = declareQueue<DelayedRequest>({
  name: '巡查记录',
  list: saved.list('delayAxiosList'),
  request: ({ type, url, params }) => ({
    path: url,
    ...(/^https?:/.test(url) && { root: '' }),
    ...(type === 'post' ? { form: params } : { query: params }),
  }),
})

/** A random identifier (version 4); `crypto.randomUUID` needs a secure address. */
function getUUID(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

export const delayedRequest = (
  type: DelayedRequest['type'],
  url: string,
  params: Fields = {},
): DelayedRequest => ({ uuid: getUUID(), type, url, params })
