// Covers the screen while something goes on that the user has to wait for.
import { onDeparture } from './navigation'
import { wait } from './notices'

export function waitFor<Result>(work: Promise<Result>): Promise<Result> {
  const done = wait()
  onDeparture(done)
  return work.finally(done)
}
