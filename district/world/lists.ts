// Takes records out of a list that others hold on to.

/** Answers what was taken out. */
export function drop<T>(list: T[], isGone: (one: T) => boolean): T[] {
  const [gone, kept]: [T[], T[]] = [[], []]
  for (const one of list) (isGone(one) ? gone : kept).push(one)
  list.length = 0
  for (const one of kept) list.push(one)
  return gone
}
