// Brings a row of a check list into view and marks it.
import type { CheckItem } from './keys'

const rowOf = ({ id }: Pick<CheckItem, 'id'>) => document.getElementById(`check-${id}`)

export function pointTo(item: Pick<CheckItem, 'id'>) {
  const row = rowOf(item)
  const show = () => row?.scrollIntoView({ block: 'center' })
  show()
  // The rows around it get their real height only now.
  requestAnimationFrame(show)
  row?.focus({ preventScroll: true })
}

/** The next item without an answer below the middle of the screen; the first one after the last. */
export function pointToOpen(items: CheckItem[]) {
  const open = items.filter(({ isok }) => isok === '')
  const isBelow = (item: CheckItem) => rowOf(item)!.getBoundingClientRect().top > innerHeight / 2
  const next = open.find(isBelow) ?? open[0]
  if (next) pointTo(next)
}
