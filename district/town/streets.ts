// The streets as lines on the ground, and the numbered doors along them.
import { dice } from './dice'
import { lay, streets as plans, widths, type Rank } from './plan'
import { distance, project, type Point } from './plane'

export interface Street {
  name: string
  rank: Rank
  /** On the plan's sheet, for looking things up. */
  corners: Point[]
  /** On the ground. */
  line: Point[]
}

export interface Door {
  street: Street
  /** Metres from the street's first corner. */
  along: number
  side: number
  at: Point
  number: number
}

/** Bends every corner of a line by this radius. */
function rounded(corners: Point[], radius: number): Point[] {
  const points: Point[] = [corners[0]!]
  for (let i = 1; i < corners.length - 1; i++) {
    const [before, corner, after] = [corners[i - 1]!, corners[i]!, corners[i + 1]!]
    const towards = (to: Point): Point => {
      const t = Math.min(0.5, radius / distance(corner, to))
      return [corner[0] + t * (to[0] - corner[0]), corner[1] + t * (to[1] - corner[1])]
    }
    const [a, b] = [towards(before), towards(after)]
    for (let t = 0; t <= 1.001; t += 1 / 12) {
      const mix = (k: 0 | 1) => (1 - t) ** 2 * a[k] + 2 * t * (1 - t) * corner[k] + t * t * b[k]
      points.push([mix(0), mix(1)])
    }
  }
  return [...points, corners.at(-1)!]
}

/** Points every few metres, so that a line follows the lie of the land; fewer far out of town. */
export function laid(corners: Point[], step = 20): Point[] {
  const points: Point[] = [lay(...corners[0]!)]
  for (let i = 1; i < corners.length; i++) {
    const [from, to] = [corners[i - 1]!, corners[i]!]
    const length = distance(from, to)
    const at = (along: number): Point => [
      from[0] + ((to[0] - from[0]) * along) / length,
      from[1] + ((to[1] - from[1]) * along) / length,
    ]
    for (let along = 0; along < length;) {
      const far = Math.max(...at(along).map(Math.abs)) > 3000
      along += far ? 5 * step : step
      // No crumb of a step at the end.
      if (along > length - step / 2) along = length
      points.push(lay(...at(along)))
    }
  }
  return points
}

export function layStreets(): Street[] {
  return plans.map(({ name, rank, corners, radius = 500 }) => {
    const chance = dice(name)
    const line = laid(corners.length > 2 ? rounded(corners, radius) : corners)
    // Old lanes were never drawn with a ruler.
    if (rank === 'lane') {
      const sway = chance.between(1.5, 3) * (chance.chance(0.5) ? 1 : -1)
      line.forEach((point, i) => {
        const wave = Math.sin((i / (line.length - 1)) * Math.PI * 2) * sway
        point[0] += wave
        point[1] += wave
      })
    }
    return { name, rank, corners, line }
  })
}

/** The street along which a border of a block runs, if there is one. */
export function streetAlong(streets: Street[], from: Point, to: Point): Street | undefined {
  const middle: Point = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
  return streets
    .filter(
      ({ corners }) =>
        project(middle, corners).off < 3 &&
        // A street that only crosses here does not run along the border.
        project([middle[0] + (to[0] - from[0]) / 8, middle[1] + (to[1] - from[1]) / 8], corners)
          .off < 3,
    )
    .sort((a, b) => widths[b.rank] - widths[a.rank])[0]
}

/** Odd numbers on the left, even ones on the right, counted from the street's beginning. */
export function number(doors: Door[]): void {
  const sides = new Map<string, Door[]>()
  for (const door of doors) {
    const key = `${door.street.name} ${door.side}`
    const side = sides.get(key)
    if (side) side.push(door)
    else sides.set(key, [door])
  }
  for (const side of sides.values()) {
    side.sort((a, b) => a.along - b.along)
    side.forEach((door, i) => (door.number = 2 * i + (door.side < 0 ? 1 : 2)))
  }
}

export function pointAlong(line: Point[], along: number): Point {
  let left = along
  for (let i = 1; i < line.length; i++) {
    const [from, to] = [line[i - 1]!, line[i]!]
    const length = distance(from, to)
    if (left <= length) {
      const t = length ? left / length : 0
      return [from[0] + t * (to[0] - from[0]), from[1] + t * (to[1] - from[1])]
    }
    left -= length
  }
  return line.at(-1)!
}
