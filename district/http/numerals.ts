// Three of the four districts write their numbers as texts, which the client has to read all the same.

/** These count only as the numbers that they are; a client may rely on that. */
const exact =
  'code isedit isShow isChange isChanges isAbnormal ishz 身份 propertyNature fireControlInfo'
const isExact = (name: string) => exact.split(' ').includes(name)

/** Times and readings stay numbers. */
const isCountable = (value: unknown) => Number.isInteger(value) && Math.abs(Number(value)) < 1e10

/** A reply with its ids, codes, flags and counts as texts. */
export function inNumerals(value: unknown, name = ''): unknown {
  if (isCountable(value) && !isExact(name)) return String(value)
  if (Array.isArray(value)) return value.map((one) => inNumerals(one, name))
  if (!value || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.entries(value).map(([name, one]) => [name, inNumerals(one, name)]),
  )
}
