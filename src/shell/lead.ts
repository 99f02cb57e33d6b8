// Leads from the home screen into the other subsystems.
import { waitFor } from '@/common/asking/waitFor'
import { notice } from '@/common/showing/notices'

type Ways = typeof import('./homeWays')
let ways: Ways | undefined

/** Once the home screen stands: the ways are worth loading before anybody taps. */
export const loadWays = async () => (ways ??= await import('./homeWays'))

/** Takes one of the ways. A tap that comes before them waits for them. */
export async function lead(take: (ways: Ways) => unknown) {
  const known = ways ?? (await waitFor(loadWays()).catch(() => undefined))
  return known ? take(known) : void notice('网络异常!')
}
