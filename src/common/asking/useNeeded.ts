// What a screen asks for at its arrival and needs only at some taps: a right, the own unit, a list to choose from.
import { shallowRef } from 'vue'
import { inTime } from './inTime'
import { waitFor } from './waitFor'

/** `ask` answers nothing where nobody has told. What was told last holds until something else is. */
export function useNeeded<Told>(ask: () => Promise<Told | null | undefined>) {
  const told = shallowRef<Told>()
  /** Whether a tap may still ask, which it does once for each arrival. */
  let open = true
  /** Ends the wait of a tap, whichever request tells it. */
  let come = () => {}

  async function look() {
    const answer = await ask()
    if (answer == null) return
    told.value = answer
    come()
  }

  return {
    told,
    /** For each arrival, and for 重试: nobody waits for it. */
    load() {
      open = true
      return look()
    },
    /**
     * For a tap that can't do without it: asks once more where it hasn't come, by a request of its own, since the
     * first may hang. Then the user goes on, with or without it.
     */
    async atTap(): Promise<Told | undefined> {
      if (told.value === undefined && open) {
        open = false
        const known = new Promise<void>((resolve) => (come = resolve))
        await waitFor(inTime(Promise.race([look(), known]), 10_000))
      }
      return told.value
    },
  }
}
