// Tells the second half of a double tap from a tap of its own.
import { currentVisit, topLayer } from './navigation'

interface Tap {
  visit?: number
  layer?: unknown
  button?: string
  time: number
  x: number
  y: number
}
let tapped: Tap | undefined
let again = false

/** What a button says and how it stands: another tap on one that turns something around would undo it. */
function words(target: EventTarget | null) {
  const button = target instanceof Element && target.closest('button, [role=button]')
  if (!button) return
  const states = ['aria-label', 'aria-pressed', 'aria-checked', 'aria-expanded']
  return [button.textContent, ...states.map((name) => button.getAttribute(name))].join('|')
}

/** Whether the tap that is being dealt with is the second half of a double tap, on whatever is there now. */
export const isSecondTap = () => again

/**
 * Drops the second half of a double tap that meets the next screen, another layer, or a button that means
 * something else by now: it may end a patrol, or take back what the first half has chosen.
 */
export function dropStrayTap(event: MouseEvent) {
  // The program itself clicks what opens the camera, between the two halves.
  if (!event.isTrusted) {
    again = false
    return
  }
  const { timeStamp: time, clientX: x, clientY: y } = event
  const before = tapped
  const layer = topLayer()
  tapped = { visit: currentVisit(), layer, button: words(event.target), time, x, y }
  const near = !!before && Math.hypot(x - before.x, y - before.y) <= 30
  // A clock that was set back tells nothing.
  again = near && Math.abs(time - before!.time) <= 300
  const { visit, button } = tapped
  if (!again || (before!.visit === visit && before!.layer === layer && before!.button === button))
    return
  tapped = before
  event.preventDefault()
  event.stopImmediatePropagation()
}
