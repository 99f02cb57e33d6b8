// Sends at once what would otherwise wait in a queue.
import { onDeparture } from '../moving/navigation'
import { notice } from '../showing/notices'
import { inTime } from './inTime'
import { enqueue, replay, senders, type Queue } from './outbox'

/** Tells whether what waits for a network is safe on the phone. */
export async function tellKept(...kept: Promise<boolean>[]) {
  const all = (await Promise.all(kept)).every(Boolean)
  void notice(
    all ? '巡查已保存，联网后自动上传' : '手机存储已满，巡查没有保存：请联网上传后再关闭应用',
  )
}

/**
 * Sends an entry through its queue, so that it can't get lost on its way, nor overtake an earlier one.
 * Answers whether the user has done with it: the backend has it, or it waits for a network. After a
 * refusal it isn't kept. The user is told of both.
 */
export async function deliver<Entry>(queue: Queue<Entry>, entry: Entry, about?: string) {
  const text = JSON.stringify(entry)
  const answered = new Promise<{ refused?: string } | undefined>((resolve) => {
    senders.set(text, resolve)
    onDeparture(() => resolve(undefined))
  })
  const kept = enqueue(queue, entry, about)
  void replay(false, queue)
  const answer = await inTime(answered)
  senders.delete(text)
  if (!answer) void tellKept(kept)
  else if (answer.refused) void notice(answer.refused)
  return !answer?.refused
}
