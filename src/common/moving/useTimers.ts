// Timers of a screen: all of them end when it is left, kept alive or not.
import { onScopeDispose } from 'vue'
import { useEntry } from './navigation'

export function useTimers() {
  const running = new Set<ReturnType<typeof setTimeout>>()
  const stop = () => {
    running.forEach(clearTimeout)
    running.clear()
  }
  useEntry({ leave: stop })
  onScopeDispose(stop)
  return {
    after(milliseconds: number, act: () => void) {
      const timer = setTimeout(() => {
        running.delete(timer)
        act()
      }, milliseconds)
      running.add(timer)
    },
    every(milliseconds: number, act: () => void) {
      running.add(setInterval(act, milliseconds))
    },
    stop,
  }
}
