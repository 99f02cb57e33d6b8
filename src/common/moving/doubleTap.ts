// Tells the second half of a double tap from a tap of its own.
import { currentVisit, topLayer } from './navigation'

let tapped: { visit?: number; layer?: unknown; time: number; x: number; y: number } | undefined
let again = false

/** Whether the tap that is being dealt with is the second half of a double tap, on whatever is there now. */
export const isSecondTap = () => again

/**
 * Drops the second half of a double tap that meets the next screen, or another layer: a button there may
 * end a patrol.
 */
export function dropStrayTap(event: MouseEvent) {
  const { timeStamp: time, clientX: x, clientY: y } = event
  const before = tapped
  const layer = topLayer()
  tapped = { visit: currentVisit(), layer, time, x, y }
  const near = !!before && Math.hypot(x - before.x, y - before.y) <= 30
  // A clock that was set back tells nothing.
  again = near && Math.abs(time - before!.time) <= 300
  if (!again || (before!.visit === tapped.visit && before!.layer === layer)) return
  tapped = before
  event.preventDefault()
  event.stopImmediatePropagation()
}
