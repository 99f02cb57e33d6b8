// Tries again as long as something waits, with growing pauses: a phone doesn't always say that its
// network is back.
export function createPatience(act: () => unknown) {
  let pause = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  let due = Infinity

  return {
    /**
     * After each attempt: is there something left to try? `within`: so soon something can go that was only held back.
     */
    goOn(left: boolean, within = Infinity) {
      const next = left ? Math.min(pause * 2 || 15_000, 300_000) : 0
      const wait = Math.min(next, within)
      const then = left ? performance.now() + wait : Infinity
      // Whoever tries one thing again and again must not put off the others, nor lengthen their pauses.
      if (left && due <= then) return
      clearTimeout(timer)
      due = then
      pause = next
      if (!left) return
      timer = setTimeout(() => {
        due = Infinity
        act()
      }, wait)
    },
    /** Something has changed, so the pauses are short again. */
    hope: () => void (pause = 0),
  }
}
