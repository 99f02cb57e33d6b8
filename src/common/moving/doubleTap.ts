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

const follows = ({ timeStamp, clientX, clientY }: MouseEvent) =>
  !!tapped &&
  Math.hypot(clientX - tapped.x, clientY - tapped.y) <= 30 &&
  // A clock that was set back tells nothing.
  Math.abs(timeStamp - tapped.time) <= 300

/** Whether another screen or layer stands here than at the tap before. */
const isElsewhere = () => tapped?.visit !== currentVisit() || tapped?.layer !== topLayer()

function drop(event: MouseEvent) {
  event.preventDefault()
  event.stopImmediatePropagation()
}

function take(event: MouseEvent) {
  // The program itself clicks what opens the camera, between the two halves.
  if (!event.isTrusted) {
    again = false
    return
  }
  const button = words(event.target)
  again = follows(event)
  if (again && (isElsewhere() || tapped!.button !== button)) return drop(event)
  const { timeStamp: time, clientX: x, clientY: y } = event
  tapped = { visit: currentVisit(), layer: topLayer(), button, time, x, y }
}

/**
 * Drops the second half of a double tap that meets the next screen, another layer, or a button that means
 * something else by now: it may end a patrol, or take back what the first half has chosen.
 */
export function dropStrayTaps() {
  addEventListener('click', take, true)
  // Its press alone would call up the keyboard for a field, or record a moment of silence.
  for (const press of ['pointerdown', 'mousedown'] as const)
    addEventListener(press, (event) => follows(event) && isElsewhere() && drop(event), true)
}
