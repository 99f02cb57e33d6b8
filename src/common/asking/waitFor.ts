// Covers the screen while something goes on that the user has to wait for; who leaves it waits no more.
import { sendFor, tooLate } from '../moving/errand'
import { onDeparture } from '../moving/navigation'
import { wait } from '../showing/notices'

export async function waitFor<Result>(work: Promise<Result>, text?: string): Promise<Result> {
  const come = sendFor()
  const done = tooLate() ? () => {} : wait(text)
  onDeparture(done)
  try {
    return await work
  } finally {
    done()
    await come()
  }
}
