// Whether the user may add, change and delete archive records.
import { ask } from '@/common/asking/ask'
import { user } from '@/common/user'

/** Answers nothing when the user has been told that nobody knows. */
export async function mayEdit(): Promise<boolean | undefined> {
  const reply = await ask('/construction/isCanBj', { query: { userid: user.id }, ok: 'any' })
  return reply && reply.code === 200
}
