// Finds text that can't be read: it reaches out of the screen, of its button, or of what hides the rest.

/** Runs in the page, so it uses nothing from outside. */
export async function cutTexts(): Promise<string[]> {
  const moving = document.getAnimations().filter(({ effect }) => {
    return effect!.getComputedTiming().endTime !== Infinity
  })
  await Promise.allSettled(moving.map(({ finished }) => finished))

  const found = new Set<string>()
  const texts = document.createTreeWalker(document.querySelector('#app')!, NodeFilter.SHOW_TEXT)
  while (texts.nextNode()) {
    const text = texts.currentNode
    const parent = text.parentElement!
    const visible = parent.checkVisibility({
      visibilityProperty: true,
      contentVisibilityAuto: true,
    })
    // A map is moved under its frame.
    const elsewhere = parent.closest('canvas, .leaflet-container')
    if (!text.textContent!.trim() || !visible || elsewhere) continue
    const range = document.createRange()
    range.selectNodeContents(text)
    const box = range.getBoundingClientRect()
    // Above and below its letters a line has some room.
    const spare = 3 + 0.15 * parseFloat(getComputedStyle(parent).fontSize)
    /** What lies further out can be scrolled to. */
    const scrolls = { x: false, y: false }
    for (let around: Element | null = parent; around; around = around.parentElement) {
      const { overflowX, overflowY, webkitLineClamp, clipPath } = getComputedStyle(around)
      const { left, right, top, bottom, height } = around.getBoundingClientRect()
      scrolls.x ||= /auto|scroll/.test(overflowX)
      scrolls.y ||= /auto|scroll/.test(overflowY) || webkitLineClamp !== 'none'
      // Folded away, or there only for those who can't see the screen.
      if ((overflowY === 'hidden' && height < 1) || clipPath !== 'none') break
      if (!around.matches('button, #app') && !/hidden|clip/.test(overflowX + overflowY)) continue
      const beside = !scrolls.x && (box.left < left - 2 || box.right > right + 2)
      const beyond = !scrolls.y && (box.top < top - spare || box.bottom > bottom + spare)
      if (beside || beyond) found.add(text.textContent!.trim())
    }
  }
  return [...found]
}
