// Tries again as long as something waits, with growing pauses: a phone doesn't always say that its
// network is back.
export function createPatience(act: () => unknown) {
  let pause = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  return {
    /** After each attempt: is there something left to try? */
    goOn(left: boolean) {
      clearTimeout(timer)
      pause = left ? Math.min(pause * 2 || 15_000, 300_000) : 0
      if (left) timer = setTimeout(act, pause)
    },
    /** Something has changed, so the pauses are short again. */
    hope: () => void (pause = 0),
  }
}
