// Covers the screen while something goes on that the user has to wait for.
import { onDeparture } from '@/common/navigation'
import { wait } from '@/common/notices'

/**
 * In a cellar the phone may have a signal through which nothing passes: whoever can go on without
 * an answer gives it a limit in milliseconds.
 */
export function waitFor<Result>(
  work: Promise<Result>,
  limit?: number,
): Promise<Result | undefined> {
  const done = wait()
  onDeparture(done)
  const late = new Promise<undefined>((resolve) => limit && setTimeout(resolve, limit))
  return Promise.race([work, late]).finally(done)
}
