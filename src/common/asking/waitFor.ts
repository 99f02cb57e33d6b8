// Covers the screen while the user has to wait for something; who moves on waits no more.
import { ref, type Ref } from 'vue'
import { onDeparture } from '../moving/navigation'
import { moveOn, thisStay } from '../moving/stay'
import { wait } from '../showing/notices'

const running = new Set<() => void>()

/** Saves whose form was left: what they still have to send covers no other screen. */
export const leftSaves = new Set<object>()

let byItself = false

/** What a screen asks for by itself covers it only where the user waits already: they may be writing there. */
export function uncovered(ask: () => unknown) {
  byItself = true
  try {
    void ask()
  } finally {
    byItself = false
  }
}

/** Answers the function that ends it. `share` is how much has come, from 0 to 1. */
export function cover(text?: string, share?: Ref<number>): () => void {
  if (byItself && !running.size) return () => {}
  const end = wait(text, share)
  const done = () => {
    running.delete(done)
    end()
  }
  running.add(done)
  onDeparture(done)
  return done
}

/** The same for a save: once its form was left it covers no other screen. */
export const coverSave = (text?: string) => (leftSaves.size ? () => {} : cover(text))

/** Counts how often the user has given up waiting, for a screen that got nothing to show. */
export const givenUp = ref(0)

/** The user gives up waiting and stays; answers whether there was anything to wait for. */
export function stopWaiting(): boolean {
  if (!running.size) return false
  running.forEach((done) => done())
  moveOn()
  givenUp.value++
  return true
}

/** What comes when the user has moved on ends whoever has waited for it. */
export async function waitFor<Result>(
  work: Promise<Result>,
  text?: string,
  share?: Ref<number>,
): Promise<Result> {
  const stillHere = thisStay()
  const done = cover(text, share)
  try {
    return await work
  } finally {
    done()
    stillHere()
  }
}
