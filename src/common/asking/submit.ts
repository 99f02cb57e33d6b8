// Sends what would be stored twice if it went out again, and tells what became of it: `sendOnce` goes by that.
import { ask, react, refusalOf, type AskOptions, type Outcome, type Reply } from './ask'

/** A server, or a gateway before it, has refused a request without a word. */
export const isRefusal = (status: number) => status >= 400 && status < 500

/** Nobody knows what became of a save: its answer got lost. */
export class Lost {
  constructor(
    /** Tells the user, as `ask` would have done. */
    readonly tell: () => unknown,
    /** Somebody on the way has stopped waiting for the backend, which may still be at work. */
    readonly slow = false,
  ) {}
}
/** What became of a save: taken, refused, which the user has been told, or lost. */
export type Fate<Taken = Outcome> = Taken | 'refused' | Lost

export const isTaken = <Taken>(fate: Fate<Taken>): fate is Taken =>
  fate !== 'refused' && !(fate instanceof Lost)

/** Like `ask`, for what would be stored twice if it went out again: `sendOnce` asks for its fate. */
export async function submit<Rows = unknown>(
  path: string,
  options: AskOptions = {},
): Promise<Fate<Reply<Rows>>> {
  const { other = 'notice', empty = 'notice', broken = 'notice' } = options
  let fate: 'refused' | Lost = 'refused'
  const reply = await ask<Rows>(path, {
    ...options,
    // What was saved is saved, wherever the user has gone meanwhile.
    always: true,
    other(reply) {
      const tell = () => react(other, reply, refusalOf(reply))
      if (reply.code === undefined) fate = new Lost(tell)
      else tell()
    },
    empty: () => (fate = new Lost(() => react(empty, undefined, '查询失败'))),
    broken(cause) {
      const tell = () => react(broken, cause, cause.message)
      if (isRefusal(cause.status)) tell()
      else fate = new Lost(tell, cause.kind === 'timeout')
    },
  })
  return reply ?? fate
}
