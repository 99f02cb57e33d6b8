// What the backend says to somebody who watches or wants to watch.
import { ask, type AskOptions } from '@/common/asking/ask'
import { listIn } from '@/common/asking/listIn'
import { say } from '@/common/showing/notices'
import { user } from '@/common/user'
import type { ViewingMessage } from './replies'

/** Why a viewing has ended, or can't begin; answers whether there was anything, and the user confirmed it. */
export async function tellMessages(
  options?: AskOptions,
): Promise<'none' | 'confirmed' | 'closed' | undefined> {
  const reply = await ask<ViewingMessage[] | null>('/RealTimeVideo/serviceVideoMessage', {
    query: { userId: user.id },
    ok: 0,
    other: '查询失败',
    empty: 'silent',
    ...options,
  })
  if (!reply) return
  const texts = listIn(reply.rows).map(({ infoStatus }) => infoStatus)
  if (!texts.length) return 'none'
  return (await say(texts.join('\n'))) ? 'confirmed' : 'closed'
}

/** Whether the user may watch now, after reading what there is to say. */
export async function mayWatch(): Promise<boolean> {
  const told = await tellMessages()
  if (told !== 'none' && told !== 'confirmed') return false
  const reply = await ask<{ status?: number | string } | null>('/RealTimeVideo/serviceToClient', {
    query: { userId: user.id },
    ok: 0,
    other: 'silent',
    empty: '查询失败',
  })
  return ![undefined, '1'].includes(reply?.rows?.status?.toString())
}
