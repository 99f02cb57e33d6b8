// Covers the screen while something goes on that the user has to wait for; who leaves it waits no more.
import { onDeparture } from '../moving/navigation'
import { wait } from '../showing/notices'

export function waitFor<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  const done = wait(text)
  onDeparture(done)
  return work.finally(done)
}
