// What the user may do with archives, and which kinds are theirs.
import { ask } from '@/common/asking/ask'
import { rights, user } from '@/common/user'
import { kindAs, type KindIn } from '@/common/words/kinds'

/** Whether the user may add, change and delete records. Nothing when they were told that nobody knows. */
export async function mayEdit(): Promise<boolean | undefined> {
  const query = { userid: user.id }
  const reply = await ask('/construction/isCanBj', { query, ok: 'any', wait: false })
  return reply && reply.code === 200
}

/** Whether objects of a kind belong to the user's work. */
export const worksWith = (kind: KindIn<'permission'>) =>
  Number(rights.archives.get()?.[kindAs(kind, 'permission')]) === 1
