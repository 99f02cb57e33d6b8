// Brings the answers of a check list to the backend: at once, again after a broken transfer, none overtaken.
import { shallowReactive } from 'vue'
import {
  accepted,
  askBare,
  refusalOf,
  type AskOptions,
  type Fields,
  type Reply,
} from '@/common/asking/ask'
import { inTime } from '@/common/asking/inTime'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { answerText } from '@/common/words/tokens'
import type { Failure } from '@/platform/transfer'
import { unsent, type Answer, type CheckItem, type Unsent } from '../keys'

type Given = Unsent['answers'][number]
/** Nothing describes what these requests answer; `rows` may say something to the user. */
type Answered = Partial<Reply<string>>

/** Answers the reply, be it empty; nothing when the backend was not reached. */
export async function tell(path: string, query: Fields, options?: AskOptions) {
  const reply = await askBare<Answered | '' | null>(path, { query, ...options })
  return reply === undefined ? undefined : reply || {}
}

/** Deletes the hazards of check items. After a refusal they stand, see `keepHazards`. */
export const deleteHazards = (patrol: Id, items: number[], options?: AskOptions) =>
  tell(
    '/partroInspection/deleteDangerDec',
    { patrol, id: items.join() },
    { wait: false, always: true, ...options },
  )

export type Delivery = ReturnType<typeof createDelivery>
let current: Delivery | undefined

/** The delivery of an inspection, which goes on while a hazard is recorded and after a restart. */
export function deliveryFor(inspection: Id): Delivery {
  const kept = unsent.get()
  const known = kept?.inspection === inspection
  if (known && current?.inspection === inspection) return current
  current = createDelivery(known ? kept : { inspection, answers: [], names: [] })
  current.keep()
  return current
}

/** The delivery for whoever may come late: nothing once another patrol has begun, whose answers it would replace. */
export const deliveryUnderWay = (inspection: Id) =>
  unsent.get()?.inspection === inspection ? deliveryFor(inspection) : undefined

/** Hazards that are being saved, with their inspections. No answer waits for them, since one may hang. */
const hazards = new Map<Promise<boolean>, Id>()

/** Notes that a hazard is being saved: its user may step back to the check list meanwhile, and end that. */
export function noteSaving<Saved>(inspection: Id, saving: Promise<Saved>) {
  const stands = saving.then(Boolean, () => false)
  hazards.set(stands, inspection)
  void stands.then(() => hazards.delete(stands))
  return saving
}

/** Waits for them, as the end of an inspection has to. Answers which of them stand, or nothing where one hangs. */
export const hazardsEnded = (inspection: Id) =>
  inTime(
    Promise.all([...hazards].flatMap(([stands, of]) => (of === inspection ? stands : []))),
    12_000,
  )

function createDelivery({
  inspection,
  answers: before,
  names: texts,
  cleared: items,
  noted: unwritten,
}: Unsent) {
  /** By item, until they have arrived. */
  const answers = shallowReactive(new Map(before.map((given) => [given.item, given])))
  const failed = shallowReactive(new Set(answers.keys()))
  /** On their way for so long that the user sees it; on a good network nobody needs to. */
  const slow = shallowReactive(new Set<number>())
  /** Changed texts of added items. */
  const names = new Map(texts)
  /** Items of a stored record whose hazards go once its edit has gone through. */
  const cleared = new Set(items)
  /** Items of equipment that were answered with a hazard, but nobody has written one down. */
  const noted = new Set(unwritten)
  /** What is on its way, by item. */
  const running = new Map<number, Promise<unknown>>()

  async function post(given: Given[]) {
    // One notice for a dead network; the rows tell the rest.
    const broken = ({ message }: Failure) => failed.size || notice(message)
    const options = { broken, wait: false, always: true }
    const clearing = given.filter(({ clears }) => clears).map(({ item }) => item)
    const answersOnly = given.length > 0 && !clearing.length
    const query = {
      patrolCheckTheDictionaryVo: answerText(given),
      patrolTroubleshootId: answersOnly ? inspection : undefined,
    }
    const reply = await tell('/Xx/updateSearchInformation', query, options)
    if (!reply || !accepted(reply) || answersOnly) return reply
    const deleted = await deleteHazards(inspection, clearing, options)
    if (!deleted || accepted(deleted)) return deleted
    const standing = given.filter(({ hazard }) => hazard)
    if (standing.length)
      void delivery.keepHazards(
        standing.map(({ item }) => item),
        deleted,
      )
    // The answer itself has arrived.
    return {}
  }

  /** Notes what became of answers, and tells a refusal. Answers the reply, if they were taken. */
  function settle(given: Given[], reply: Answered | undefined) {
    const taken = reply && accepted(reply)
    if (reply && !taken) void notice(refusalOf(reply))
    for (const one of given) {
      slow.delete(one.item)
      // Answered anew in the meantime?
      if (answers.get(one.item) !== one) continue
      one.refused = !!reply
      if (taken) answers.delete(one.item)
      else failed.add(one.item)
    }
    delivery.keep()
    return taken ? reply : undefined
  }

  async function deliver(given: Given[], earlier: Promise<unknown>) {
    await earlier
    const timer = setTimeout(() => given.forEach(({ item }) => slow.add(item)), 1000)
    const reply = await post(given)
    clearTimeout(timer)
    return settle(given, reply)
  }

  const delivery = {
    inspection,
    answers,
    failed,
    slow,
    names,
    cleared,
    noted,
    /** Remembers what hasn't arrived. */
    keep() {
      if (current !== delivery) return
      unsent.set({
        inspection,
        answers: [...answers.values()],
        names: [...names],
        cleared: [...cleared],
        noted: [...noted],
      })
      delivery.kept?.()
    },
    /** Runs whenever that has changed. */
    kept: undefined as (() => void) | undefined,
    /** The list as it was shown last: who comes back to it without a network goes on with it. */
    shown: undefined as { items: CheckItem[]; reversed: boolean } | undefined,
    /** Given since its last load began, whose reply may not know them. */
    newer: new Map<number, Answer>(),

    /** Sends answers, after what is still on its way for the same items. The reply, if they were taken. */
    async send(given: Given[]): Promise<Answered | undefined> {
      for (const one of given) {
        answers.set(one.item, one)
        failed.delete(one.item)
      }
      delivery.keep()
      // A patrol that began without a network is sent as a whole.
      if (!inspection) return
      const sent = deliver(given, Promise.all(given.map(({ item }) => running.get(item))))
      for (const { item } of given) running.set(item, sent)
      const reply = await sent
      // The network is back.
      if (reply) void delivery.retry()
      return reply
    },

    /**
     * Sends again what failed, each answer by itself: a refused one holds up no other. Those go again only
     * when the user asks for it, who is told anew.
     */
    async retry(refusedToo = false) {
      const again = [...failed].map((item) => answers.get(item)!)
      const sent = again.filter(({ refused }) => refusedToo || !refused)
      await Promise.all(sent.map((one) => delivery.send([{ ...one, refused: false }])))
    },

    /** Waits for what is on its way, and sends again what failed; tells what became of it. */
    async finish(): Promise<'stored' | 'refused' | 'unreached'> {
      await Promise.all(running.values())
      await delivery.retry(true)
      if (!answers.size) return 'stored'
      return [...answers.values()].some(({ refused }) => refused) ? 'refused' : 'unreached'
    },

    /** These hazards could not be deleted: the user is told why, and their items go on saying so. */
    keepHazards(items: number[], refusal: Answered) {
      void notice(refusalOf(refusal))
      for (const one of delivery.shown?.items ?? []) if (items.includes(one.id)) one.isok = 1
      return delivery.send(items.map((item) => ({ item, answer: 1 })))
    },

    /** The hazard of an item is stored, and its answer went out with it. `reply`: what became of that. */
    recorded(item: number, reply: Answered | undefined) {
      const given: Given = { item, answer: 1 }
      // Its user has cleared the item meanwhile: that goes for this hazard too.
      const later = answers.get(item)
      if (later?.clears) return void delivery.send([{ ...later, hazard: true }])
      for (const one of delivery.shown?.items ?? []) if (one.id === item) one.isok = 1
      cleared.delete(item)
      noted.delete(item)
      delivery.newer.set(item, 1)
      // An answer that is still on its way must not overrule the hazard.
      if (answers.has(item) && !failed.has(item)) return void delivery.send([given])
      answers.set(item, given)
      settle([given], reply)
    },

    /** Forgets answers and texts of items that others will answer, or that are gone. */
    forget(items: number[]) {
      for (const item of items) [answers, failed, names].forEach((one) => one.delete(item))
      delivery.keep()
    },

    /** Ends when nothing about an item is on its way. */
    settled: (item: number) => running.get(item),
  }
  return delivery
}
