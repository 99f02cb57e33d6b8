// A frame that scrolls: keys reach it only through what has the focus, so it takes that itself as long as
// nothing in it can.
import type { Directive } from 'vue'

export const vScrollsByKeys: Directive<HTMLElement, boolean | undefined> = {
  mounted(frame, { value = true }) {
    if (!value) return
    const look = () => {
      if (frame.querySelector(':enabled, a, [tabindex="0"]')) frame.removeAttribute('tabindex')
      else frame.tabIndex = 0
    }
    look()
    new MutationObserver(look).observe(frame, { childList: true, subtree: true })
  },
}
