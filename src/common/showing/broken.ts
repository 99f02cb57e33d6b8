// What a reply brings can't always be drawn: one odd answer costs the part of the page that it was for.
import { onErrorCaptured, ref, type FunctionalComponent } from 'vue'

/** Draws its slot by itself, so that the component around it hears when that fails. */
export const Drawn: FunctionalComponent = (_, { slots }) => slots.default?.()

/** Vue's words for the errors that leave a gap in the page, and their numbers in a built client. */
const leavesGap = /^(setup function|render function|component update)$|#runtime-(0|1|15)$/

/** Runs when something within this component could not be drawn; what lies around it hears nothing. */
export function onBroken(act: () => unknown) {
  onErrorCaptured((cause, _, when) => {
    if (!leavesGap.test(when)) return
    reportError(cause)
    act()
    return false
  })
}

/** Changes when the screen on display is to be built anew, and to ask anew for what it shows. */
export const attempt = ref(0)
