// Covers the screen while something goes on that the user has to wait for; who leaves it waits no more.
import { onDeparture } from './navigation'
import { wait } from './notices'

export function waitFor<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  const done = wait(text)
  onDeparture(done)
  return work.finally(done)
}
