// Joins what would lie on top of each other on the screen.

interface Spot {
  x: number
  y: number
}

/**
 * Everything within `reach` of the first one that is not in a group yet becomes its group. The first
 * ones, at the head of each group, are farther apart than that.
 */
export function group<Item extends Spot>(items: Item[], reach: number): Item[][] {
  const cells = new Map<number, Item[]>()
  // One number for a cell: the world is less than 2^24 cells wide at every zoom.
  const cell = (x: number, y: number) => x * 2 ** 24 + y
  const column = (value: number) => Math.floor(value / reach)
  for (const item of items) {
    const key = cell(column(item.x), column(item.y))
    const inside = cells.get(key)
    if (inside) inside.push(item)
    else cells.set(key, [item])
  }

  const taken = new Set<Item>()
  const groups: Item[][] = []
  for (const first of items) {
    if (taken.has(first)) continue
    const members = [first]
    taken.add(first)
    for (const dx of [-1, 0, 1])
      for (const dy of [-1, 0, 1])
        for (const item of cells.get(cell(column(first.x) + dx, column(first.y) + dy)) ?? [])
          if (!taken.has(item) && Math.hypot(item.x - first.x, item.y - first.y) <= reach) {
            taken.add(item)
            members.push(item)
          }
    groups.push(members)
  }
  return groups
}
