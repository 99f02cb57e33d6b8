// What the user may see of figures.
import { user } from '../user'
import { ask } from './ask'

/**
 * 0 the district, 1 a department, 2 a street, 3 and above single people, NaN when the backend names no right;
 * nothing when the user has been told that nobody knows.
 */
export async function askViewRight(): Promise<number | undefined> {
  const reply = await ask<number>('/partroInspection/isRight', {
    query: { userId: user.id },
    wait: false,
    other: '获取权限信息失败!',
  })
  return reply && (typeof reply.rows === 'number' ? reply.rows : NaN)
}
