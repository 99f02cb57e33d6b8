// Brings the answers of a check list to the backend: at once, again after a broken transfer, none overtaken.
import { shallowReactive } from 'vue'
import { accepted, askBare, refusalOf, type Fields, type Reply } from '@/common/asking/ask'
import { notice } from '@/common/showing/notices'
import { answerText } from '@/common/words/tokens'
import type { Failure } from '@/platform/transfer'
import { unsent, type CheckItem, type Unsent } from '../keys'

type Given = Unsent['answers'][number]
/** Whatever comes tells that the answer has arrived; `rows` may say something to the user. */
type Answered = Partial<Reply<string>>

export type Delivery = ReturnType<typeof createDelivery>
let current: Delivery | undefined

/** The delivery of an inspection, which goes on while a hazard is recorded and after a restart. */
export function deliveryFor(inspection: number): Delivery {
  const kept = unsent.get()
  const known = kept?.inspection === inspection
  if (known && current?.inspection === inspection) return current
  current = createDelivery(known ? kept : { inspection, answers: [], names: [] })
  current.keep()
  return current
}

/** The delivery for whoever may come late: nothing once another patrol has begun, whose answers it would replace. */
export const deliveryUnderWay = (inspection: number) =>
  unsent.get()?.inspection === inspection ? deliveryFor(inspection) : undefined

function createDelivery({ inspection, answers: before, names: texts }: Unsent) {
  /** By item, until they have arrived. */
  const answers = shallowReactive(new Map(before.map((given) => [given.item, given])))
  const failed = shallowReactive(new Set(answers.keys()))
  /** On their way for so long that the user sees it; on a good network nobody needs to. */
  const slow = shallowReactive(new Set<number>())
  /** Changed texts of added items. */
  const names = new Map(texts)
  /** What is on its way, by item. */
  const running = new Map<number, Promise<unknown>>()

  async function post(given: Given[]): Promise<Answered | undefined> {
    // One notice for a dead network; the rows tell the rest.
    const broken = ({ message }: Failure) => failed.size || notice(message)
    const ask = async (path: string, query: Fields) => {
      const options = { query, broken, wait: false, always: true }
      const reply = await askBare<Answered | '' | null>(path, options)
      return reply === undefined ? undefined : reply || {}
    }
    const cleared = given.filter(({ clears }) => clears)
    const answersOnly = given.length > 0 && !cleared.length
    const reply = await ask('/Xx/updateSearchInformation', {
      patrolCheckTheDictionaryVo: answerText(given),
      patrolTroubleshootId: answersOnly ? inspection : undefined,
    })
    if (!reply || answersOnly) return reply
    const id = cleared.map(({ item }) => item).join()
    const deleted = await ask('/partroInspection/deleteDangerDec', { patrol: inspection, id })
    // The answer itself has arrived, whatever becomes of the hazard.
    if (!accepted(deleted)) void notice(refusalOf(deleted!))
    return deleted
  }

  async function deliver(given: Given[], earlier: Promise<unknown>) {
    await earlier
    const timer = setTimeout(() => given.forEach(({ item }) => slow.add(item)), 1000)
    const reply = await post(given)
    clearTimeout(timer)
    for (const one of given) {
      slow.delete(one.item)
      // Answered anew in the meantime?
      if (answers.get(one.item) !== one) continue
      if (reply) answers.delete(one.item)
      else failed.add(one.item)
    }
    delivery.keep()
    return reply
  }

  const delivery = {
    inspection,
    answers,
    failed,
    slow,
    names,
    /** Remembers what hasn't arrived. */
    keep() {
      if (current !== delivery) return
      unsent.set({ inspection, answers: [...answers.values()], names: [...names] })
      delivery.kept?.()
    },
    /** Runs whenever that has changed. */
    kept: undefined as (() => void) | undefined,
    /** The list as it was shown last: who comes back to it without a network goes on with it. */
    shown: undefined as { items: CheckItem[]; reversed: boolean } | undefined,

    /** Sends answers, after what is still on its way for the same items. The reply, if they arrived. */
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

    /** Sends again what failed; tells whether it has arrived. */
    async retry(): Promise<boolean> {
      const again = [...failed].map((item) => answers.get(item)!)
      return !again.length || !!(await delivery.send(again))
    },

    /** Waits for what is on its way, and sends again what failed; tells whether all has arrived. */
    async finish(): Promise<boolean> {
      await Promise.all(running.values())
      return (await delivery.retry()) && !answers.size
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
