// A water level in words and in the chart: the gauge reads from 174 to 184 metres.

export const lowest = 174
export const highest = 184

/** What stands before the metres: 190 reads "大于 184m". 0 means that nobody has read it. */
export function readLevel(level: number): { beyond: '' | '大于' | '小于'; metres: number } {
  if (level > highest) return { beyond: '大于', metres: highest }
  if (level && level < lowest) return { beyond: '小于', metres: lowest }
  return { beyond: '', metres: level }
}

/** A point of the trend; a day without a reading has none. */
export const trendPoint = (level: number | null | undefined) =>
  level ? readLevel(level).metres : null

export const levelText = (level: number) => {
  const { beyond, metres } = readLevel(level)
  return `${beyond}${metres}`
}
