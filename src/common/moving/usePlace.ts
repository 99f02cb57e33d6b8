// Keeps the place in what scrolls: whoever comes back finds it again, also on a screen that was built anew.
import { inject, provide } from 'vue'
import { shownVisit, useEntry } from './navigation'

const inner = Symbol()

export function usePlace(element: () => HTMLElement | null) {
  // Of a frame within another one nothing outlives the screen.
  const isInner = inject(inner, false)
  provide(inner, true)
  let offset = 0
  let stop: (() => void) | undefined

  /** Scrolls on as the content comes, until the place is there or somebody else scrolls. */
  function seek(main: HTMLElement) {
    let reached = main.scrollTop
    const grown = new MutationObserver(go)
    const touches = ['pointerdown', 'wheel', 'keydown']
    // The browser would follow what it shows now, which is not what the user saw.
    main.style.overflowAnchor = 'none'
    const end = () => {
      stop = undefined
      main.style.overflowAnchor = ''
      grown.disconnect()
      main.removeEventListener('load', go, true)
      touches.forEach((touch) => main.removeEventListener(touch, end))
    }
    function go() {
      const { scrollTop, scrollHeight, clientHeight } = main
      // Content that gets shorter takes the place up with it, to its new end.
      const atEnd = scrollTop > scrollHeight - clientHeight - 2
      const moved = scrollTop > reached + 1 || (scrollTop < reached - 1 && !atEnd)
      if (!moved) main.scrollTo(0, offset)
      reached = main.scrollTop
      if (moved || reached > offset - 1) end()
    }
    grown.observe(main, { childList: true, subtree: true })
    main.addEventListener('load', go, true)
    touches.forEach((touch) => main.addEventListener(touch, end, { passive: true }))
    stop = end
    go()
  }

  useEntry({
    enter({ returning }) {
      if (!isInner) offset = shownVisit()!.offset ?? 0
      else if (!returning) offset = 0
      const main = element()
      if (main) seek(main)
    },
    leave() {
      // Whoever leaves before the content has come finds the same place the next time.
      if (stop) stop()
      else offset = element()?.scrollTop ?? 0
      if (!isInner) shownVisit()!.offset = offset
    },
  })
}
