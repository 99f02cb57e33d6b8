// Whether the user may add, change and delete archive records.
import { ask } from '@/common/ask'
import { user } from '@/common/user'

export async function mayEdit(): Promise<boolean> {
  const reply = await ask('/construction/isCanBj', { query: { userid: user.id }, ok: 'any' })
  return reply?.code === 200
}
