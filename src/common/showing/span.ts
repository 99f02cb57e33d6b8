// Which parts of a long list are on the page.

/** The first part, and the one after the last. */
export type Span = readonly [first: number, end: number]

/** The parts that lie between two places of the list, in pixels from its top; one at least. */
export function partsBetween(
  [top, bottom]: [top: number, bottom: number],
  count: number,
  heightOf: (part: number) => number,
): Span {
  let first = 0
  let edge = 0
  while (first < count - 1 && edge + heightOf(first) <= top) edge += heightOf(first++)
  let end = first
  while (end < count && (end === first || edge < bottom)) edge += heightOf(end++)
  return [first, end]
}

/** Adds the parts that are needed now; what lies farthest from them goes when there are too many. */
export function moved([first, end]: Span, needed: Span, most: number): Span {
  // The user has jumped: what lies between is not needed.
  if (needed[0] > end || needed[1] < first) return needed
  const all: Span = [Math.min(first, needed[0]), Math.max(end, needed[1])]
  const room = Math.max(most, needed[1] - needed[0])
  return needed[1] > end
    ? [Math.max(all[0], all[1] - room), all[1]]
    : [all[0], Math.min(all[1], all[0] + room)]
}
