// Covers the screen while something goes on that the user has to wait for.
import { onDeparture } from '@/common/navigation'
import { wait } from '@/common/notices'

export function waitFor<Result>(work: Promise<Result>): Promise<Result> {
  const done = wait()
  onDeparture(done)
  return work.finally(done)
}
