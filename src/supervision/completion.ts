// How far the inspection plans are, as the backend counts them.

/** Planned in a period, and done of these. */
export interface Completion {
  total: number
  num: number
}

/** The plans of one unit by kind: key, general, random. A kind without any may be empty. */
export interface UnitCompletion {
  mapId: number
  mapMc: string
  mapZd: Partial<Completion>
  mapYb: Partial<Completion>
  mapSj: Partial<Completion>
}

/** The kinds of plan in their order, 1 to 3. */
export const planKinds = [
  { name: '重点检查', color: '#238bff', field: 'mapZd' },
  { name: '一般检查', color: '#23c9ff', field: 'mapYb' },
  { name: '随机抽查', color: '#126cd1', field: 'mapSj' },
] as const
export const doneColor = '#77e469'

/** Bars that show what is done, and behind it what is still open, with both as figures. */
export function barsOf(
  counts: (Partial<Completion> | null | undefined)[],
  { name, color }: { name: string; color: string | string[] },
) {
  const all = counts.map((one) => ({ total: Number(one?.total) || 0, num: Number(one?.num) || 0 }))
  return [
    { name: `${name}完成`, stack: name, color: doneColor, values: all.map(({ num }) => num) },
    {
      name,
      stack: name,
      color,
      values: all.map(({ total, num }) => total - num),
      texts: all.map(({ total, num }) => (total ? `(${num}/${total})` : '')),
    },
  ]
}
