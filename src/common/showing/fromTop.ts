/**
 * What can be shown of parts that are asked for apart: each one once those above it are there, so that nothing
 * moves down under a finger. Null is a part that won't come.
 */
export function fromTop<Parts extends object>(parts: Parts, order: (keyof Parts)[]) {
  const waits = order.findIndex((name) => parts[name] === undefined)
  const known = waits < 0 ? order : order.slice(0, waits)
  return Object.fromEntries(
    known.filter((name) => parts[name] !== null).map((name) => [name, parts[name]]),
  ) as { [Name in keyof Parts]?: NonNullable<Parts[Name]> }
}
