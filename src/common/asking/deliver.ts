// Sends at once what would otherwise wait in a queue.
import { onDeparture } from '../moving/navigation'
import { notice } from '../showing/notices'
import { inTime } from './inTime'
import { encode, type Fields } from './ask'
import type { Known } from './newSince'
import { delayed, delayedRequest, enqueue, replay, senders, waitingIn, type Queue } from './outbox'

async function tell(what: string, kept: Promise<boolean>[]) {
  const all = (await Promise.all(kept)).every(Boolean)
  void notice(
    all ? `${what}已保存，联网后自动上传` : `手机存储已满，${what}没有保存：请联网上传后再关闭应用`,
  )
}

/** Tells whether patrols that wait for a network are safe on the phone. */
export const tellKept = (...kept: Promise<boolean>[]) => tell('巡查', kept)

/**
 * Sends an entry through its queue, so that it can't get lost on its way, nor overtake an earlier one. Answers
 * nothing after a refusal, which the user is told: then it isn't kept. With everything else the user has done: the
 * backend has it, or it is `kept` until there is a network. Of that too they are told here, so that `tellAndLeave`
 * has nothing to add. `known` is what `noteKnown` has heard; without it the queue asks first.
 */
export async function deliver<Entry>(
  queue: Queue<Entry>,
  entry: Entry,
  about?: string,
  known?: Known,
): Promise<'stored' | 'kept' | undefined> {
  const text = JSON.stringify(entry)
  const answered = new Promise<{ refused?: string } | undefined>((resolve) => {
    senders.set(text, { known, tell: resolve })
    onDeparture(() => resolve(undefined))
  })
  const kept = enqueue(queue, entry, about)
  void replay(false, queue)
  const answer = await inTime(answered)
  senders.delete(text)
  if (answer?.refused) return void notice(answer.refused)
  if (answer) return 'stored'
  void tell(queue.name, [kept])
  return 'kept'
}

/** Sends what a stored record needs beside itself. From here on it can't get lost, also where it is refused. */
export async function follow(path: string, query: Fields, about: string) {
  const entry = delayedRequest('post', `${path}?${encode(query)}`)
  const kept = enqueue(delayed, entry, about)
  await inTime(replay(false, delayed))
  const left = waitingIn(delayed).find((one) => one.entry.uuid === entry.uuid)
  if (left && !left.refused) void tell(delayed.name, [kept])
}
