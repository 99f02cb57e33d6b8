// Covers the screen while the user has to wait for something; who moves on waits no more.
import { moveOn, sendFor, tooLate } from '../moving/errand'
import { onDeparture } from '../moving/navigation'
import { wait } from '../showing/notices'

const running = new Set<() => void>()

/** Answers the function that ends it. */
export function cover(text?: string): () => void {
  // Nobody waits for what comes too late.
  if (tooLate()) return () => {}
  const end = wait(text)
  const done = () => {
    running.delete(done)
    end()
  }
  running.add(done)
  onDeparture(done)
  return done
}

/** The user gives up waiting and stays; answers whether there was anything to wait for. */
export function stopWaiting(): boolean {
  if (!running.size) return false
  running.forEach((done) => done())
  moveOn()
  return true
}

export async function waitFor<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  const come = sendFor()
  const done = cover(text)
  try {
    return await work
  } finally {
    done()
    await come()
  }
}
