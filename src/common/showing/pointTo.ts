// Brings a row of a long list into view and marks it. Rows are named by the id of their element.

export function pointTo(row: string) {
  const element = document.getElementById(row)
  const show = () => element?.scrollIntoView({ block: 'center' })
  show()
  // The rows around it get their real height only now.
  requestAnimationFrame(show)
  element?.focus({ preventScroll: true })
}

/** The next of these rows below the middle of the screen; the first one after the last. */
export function pointToNext(rows: string[]) {
  const isBelow = (row: string) =>
    document.getElementById(row)!.getBoundingClientRect().top > innerHeight / 2
  const next = rows.find(isBelow) ?? rows[0]
  if (next) pointTo(next)
}
