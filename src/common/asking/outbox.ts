// Requests kept for later: an entry leaves only when its own request was accepted.
import { edition, hostOf, type EditionNumber } from '../edition'
import { drafts } from '../keys'
import { saved, type StoreKey } from '../store'
import { user } from '../user'
import { accepted, send, type Fields } from './ask'

/** Whose entry it is: the account that made it, whoever is signed in when it goes out. */
export interface Owner {
  userId: string
  edition: EditionNumber
}

/** A list in the persistent store whose entries still have to reach the backend. */
export interface Queue<Entry> {
  list: StoreKey<Entry[]>
  /** Sends one entry to its edition (`root`); answers whether the backend accepted it. */
  send(entry: Entry, owner: Owner & { root: string }): Promise<boolean>
}

/** What signed-out users left unsent, by account and queue. */
const left = saved.json<(Owner & { key: string; entries: unknown[] })[]>('outbox')

const queues: Queue<unknown>[] = []

/** Declares a queue; all are replayed in the order of their declaration. */
export function declareQueue<Entry>(queue: Queue<Entry>): Queue<Entry> {
  queues.push(queue)
  return queue
}

export function enqueue<Entry>({ list }: Queue<Entry>, entry: Entry) {
  list.set([...(list.get() ?? []), entry])
}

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

async function replayQueue(queue: Queue<unknown>, account: Owner, most = Infinity) {
  // Entries are known by their text, since others may be added while one is on its way.
  const refused = new Set<string>()
  for (let sent = 0; sent < most; sent++) {
    const entry = entriesOf(queue, account).entries.find((one) => !refused.has(JSON.stringify(one)))
    if (entry === undefined) return
    const text = JSON.stringify(entry)
    const root = hostOf(account.edition)
    if (await queue.send(entry, { ...account, root }).catch(() => false)) {
      const { entries, write } = entriesOf(queue, account)
      const index = entries.findIndex((one) => JSON.stringify(one) === text)
      if (index >= 0) write(entries.filter((_, at) => at !== index))
    } else refused.add(text)
  }
}

async function replayAll() {
  takeBack()
  for (const { userId, edition, key } of left.get() ?? []) {
    const queue = queues.find(({ list }) => list.key === key)
    if (queue) await replayQueue(queue, { userId, edition })
  }
  const account = owner()
  for (const queue of account ? queues : []) await replayQueue(queue, account!)
}

/** The client may be open twice, and both share the store: nothing may go out from both. */
const alone = (act: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request('outbox', act) : act()

let replaying: Promise<void> | undefined
let wanted = false

/**
 * Sends what waits, one entry after the other; what is refused waits for the next time. Asked for
 * while it runs, it begins anew afterwards: the network may just have come back.
 */
export function replay(): Promise<void> {
  wanted = true
  replaying ??= alone(async () => {
    while (wanted) {
      wanted = false
      await replayAll()
    }
  }).finally(() => (replaying = undefined))
  return replaying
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
  const written = drafts.get()
  saved.clear()
  left.set(unsent.length ? unsent : undefined)
  drafts.set(written)
}

// --- Single requests, kept by any screen ---

export interface DelayedRequest {
  uuid: string
  type: 'get' | 'post'
  url: string
  params: Fields
}

const delayed = declareQueue<DelayedRequest>({
  list: saved.json('delayAxiosList'),
  send: async ({ type, url, params }, { root }) =>
    accepted(
      await send(url, {
        root: /^https?:/.test(url) ? '' : root,
        ...(type === 'post' ? { form: params } : { query: params }),
      }),
    ),
})

/** A random identifier (version 4); `crypto.randomUUID` needs a secure address. */
export function getUUID(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('')
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-')
}

/** Keeps a request for later. */
export const delay = (type: DelayedRequest['type'], url: string, params: Fields) =>
  enqueue(delayed, { uuid: getUUID(), type, url, params })

/** Sends the oldest kept request; it leaves the queue when it succeeded. */
export async function check() {
  const account = owner()
  if (account) await alone(() => replayQueue(delayed, account, 1))
}
