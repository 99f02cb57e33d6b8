// A block above a long list: it goes away with the rows, and comes back as soon as the user moves up.
import { nextTick, onMounted, type Ref } from 'vue'
import { useEntry } from '@/common/moving/navigation'

/** Where its upper edge stands after the list was scrolled from `before` to `offset`: 0 down to -height. */
export function foldedTop(top: number, before: number, offset: number, height: number): number {
  const natural = -Math.min(Math.max(offset, 0), height)
  return Math.max(natural, Math.min(0, top - (offset - before)))
}

/** The block must be sticky, and `scroller` the element that scrolls it. */
export function useFolding(block: Ref<HTMLElement | null>, scroller: () => HTMLElement) {
  let before = 0
  let top = 0

  function follow() {
    const { style, offsetHeight: height } = block.value!
    const { scrollTop: offset } = scroller()
    top = foldedTop(top, before, offset, height)
    before = offset
    // It sticks just out of sight; what is to be seen of it is moved down from there.
    style.top = `${-height}px`
    style.transform = `translateY(${top + Math.min(offset, height)}px)`
  }

  // A kept screen comes back at another offset without having been scrolled.
  useEntry({ enter: () => nextTick(follow) })
  onMounted(() => scroller().addEventListener('scroll', follow, { passive: true }))
}
