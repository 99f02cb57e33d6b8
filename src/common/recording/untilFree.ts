// When the work of others may join a form that somebody is writing in.
import { topLayer } from '../moving/navigation'
import { thisVisit } from '../moving/stay'

/** An input method puts back the whole text as it was when it began; Vue marks its field. */
const isComposing = () => !!(document.activeElement as { composing?: boolean } | null)?.composing

/**
 * Waits while a sheet holds what was there when it opened, while a word is being composed, and while a save is on
 * its way: that would send what nobody has seen.
 */
export async function untilFree(saving = () => false) {
  const stillThere = thisVisit()
  while (topLayer() || isComposing() || saving())
    await new Promise((resolve) => setTimeout(resolve, 300))
  await stillThere()
}
