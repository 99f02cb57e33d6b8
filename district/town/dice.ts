// Seeded chance: the same seed gives the same town, names and photos at every start.

export interface Dice {
  /** From 0 up to 1. */
  (): number
  /** A whole number, both ends included. */
  whole(from: number, to: number): number
  between(from: number, to: number): number
  one<T>(of: readonly T[]): T
  chance(share: number): boolean
}

export function dice(seed: number | string): Dice {
  let state = 2166136261
  for (const letter of String(seed)) state = Math.imul(state ^ letter.charCodeAt(0), 16777619)
  const roll = (() => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), 1 | state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }) as Dice
  roll.between = (from, to) => from + roll() * (to - from)
  roll.whole = (from, to) => Math.floor(roll.between(from, to + 1))
  roll.one = (of) => of[Math.floor(roll() * of.length)]!
  roll.chance = (share) => roll() < share
  return roll
}
