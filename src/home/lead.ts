// Leads from the home screen into the other subsystems.
import { waitFor } from '@/common/asking/waitFor'
import { notice } from '@/common/showing/notices'

type Ways = typeof import('./ways')
let ways: Ways | undefined

/** Loads what the first tap needs, once the home screen stands. */
export const loadWays = async () => (ways = await import('./ways'))

/** Takes one of the ways. A tap that comes before them waits for them. */
export async function lead(take: (ways: Ways) => unknown) {
  const known = ways ?? (await waitFor(loadWays().catch(() => undefined)))
  return known ? take(known) : void notice('网络异常!')
}
