// Takes records out of a list that others hold on to.

export function drop<T>(list: T[], isGone: (one: T) => boolean) {
  const kept = list.filter((one) => !isGone(one))
  list.length = 0
  for (const one of kept) list.push(one)
}
