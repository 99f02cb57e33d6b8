// A building site: one block of the plan with the means to fill it.
import { dice, type Dice } from './dice'
import type { Block, Cover, Ground, Role } from './ground'
import { communities, lay, widths, type BlockPlan } from './plan'
import { boxOf, clockwise, inside, project, type Point } from './plane'
import { laid, pointAlong, streetAlong, type Door, type Street } from './streets'

export type Edge = 'south' | 'north' | 'west' | 'east'
export const edges: Edge[] = ['south', 'north', 'west', 'east']

interface Draft {
  role: Role
  floors: number
  sign?: string
  /** Faces this border and has a door of its own there. */
  faces?: Edge
  /** Corners between -1 and 1, where it isn't a plain rectangle. */
  shape?: Point[]
  /** No shops, although it faces a street. */
  closed?: boolean
}

export interface RowDraft extends Draft {
  width: number
  depth: number
  gap: number
}

export interface Site {
  name: string
  chance: Dice
  block: Block
  /** The borders behind the pavement, on the plan. */
  west: number
  east: number
  south: number
  north: number
  width: number
  depth: number
  sides: Partial<Record<Edge, Street>>
  /** The border with the gate, and how far along it the gate stands. */
  front: Edge
  lead: number
  outline: Point[]
  cover(kind: Cover, ring: Point[]): void
  walk(line: Point[]): void
  /** A path from the gate to a round walk. */
  enter(round: Point[]): void
  /** Sets a building: its middle on the plan, its width along the river and its depth away from it. */
  set(u: number, v: number, width: number, depth: number, draft: Draft): void
  /** Sets buildings side by side along a border. */
  row(edge: Edge, from: number, to: number, draft: () => RowDraft): void
}

/** A rectangle of the plan as an area on the ground. */
export const sheet = (west: number, east: number, south: number, north: number, step = 40) =>
  laid(
    [
      [west, south],
      [east, south],
      [east, north],
      [west, north],
      [west, south],
    ],
    step,
  ).slice(1)

/** A closed curve around a place of the plan, slightly irregular. */
export function blob(u: number, v: number, width: number, height: number, seed: string): Point[] {
  const chance = dice(seed)
  const [a, b, c] = [chance.between(0, 6), chance.between(0, 6), chance.between(0, 6)]
  const points = width > 200 ? 96 : width > 60 ? 48 : 28
  return Array.from({ length: points }, (_, i): Point => {
    const turn = (i / points) * 2 * Math.PI
    const wave =
      Math.sin(2 * turn + a) * 0.09 + Math.sin(3 * turn + b) * 0.07 + Math.sin(5 * turn + c) * 0.03
    return lay(u + (1 + wave) * width * Math.cos(turn), v + (1 + wave) * height * Math.sin(turn))
  })
}

const square: Point[] = [
  [-1, -1],
  [1, -1],
  [1, 1],
  [-1, 1],
]
const outward: Record<Edge, Point> = { south: [0, -1], north: [0, 1], west: [-1, 0], east: [1, 0] }

export function openSite(plan: BlockPlan, ground: Ground, doors: Door[], limit: Point[]): Site {
  const { west, east, south, north, use, name } = plan
  const chance = dice(`${use} ${name} ${west} ${south}`)
  const borders: Record<Edge, [Point, Point]> = {
    south: [
      [west, south],
      [east, south],
    ],
    north: [
      [west, north],
      [east, north],
    ],
    west: [
      [west, south],
      [west, north],
    ],
    east: [
      [east, south],
      [east, north],
    ],
  }
  const sides: Site['sides'] = {}
  for (const edge of edges) sides[edge] = streetAlong(ground.streets, ...borders[edge])
  const inset = (edge: Edge) => {
    const street = sides[edge]
    return street ? widths[street.rank] / 2 + (street.rank === 'lane' ? 1.5 : 4) : 3
  }
  const plot = {
    west: west + inset('west'),
    east: east - inset('east'),
    south: south + inset('south'),
    north: north - inset('north'),
  }
  const [width, depth] = [plot.east - plot.west, plot.north - plot.south]
  const outline = sheet(plot.west, plot.east, plot.south, plot.north, 20).map((at) =>
    south > 0 && (west < -2200 || east > 2200) && !inside(at, limit)
      ? pointAlong(limit, project(at, limit).along)
      : at,
  )

  // The gate opens to the widest street.
  const front = edges
    .filter((edge) => sides[edge])
    .sort((a, b) => widths[sides[b]!.rank] - widths[sides[a]!.rank])[0]!
  const lead = chance.between(0.35, 0.65)
  const gateAt = {
    south: lay(plot.west + lead * width, plot.south),
    north: lay(plot.west + lead * width, plot.north),
    west: lay(plot.west, plot.south + lead * depth),
    east: lay(plot.east, plot.south + lead * depth),
  }[front]

  function openDoor(street: Street, at: Point): Door {
    const { along, side } = project(at, street.line)
    const door = { street, along, side, at, number: 0 }
    doors.push(door)
    return door
  }

  const [u, v] = [(west + east) / 2, (south + north) / 2]
  const block: Block = {
    ...plan,
    middle: lay(u, v),
    outline,
    streets: edges.flatMap((edge) => sides[edge] ?? []),
    community: communities.find(({ edges: [w, e, s, n] }) => u > w && u < e && v > s && v < n)!.id,
    gate: openDoor(sides[front]!, gateAt),
    towers: false,
  }
  ground.blocks.push(block)

  const site: Site = {
    ...plot,
    name,
    chance,
    block,
    width,
    depth,
    sides,
    front,
    lead,
    outline,
    cover: (cover, ring) => ground.areas.push({ cover, ring: clockwise(ring), box: boxOf(ring) }),
    walk: (line) => ground.paths.push(line),
    enter(round) {
      const closed = [...round, round[0]!]
      ground.paths.push(closed, [gateAt, pointAlong(closed, project(gateAt, closed).along)])
    },

    set(u, v, width, depth, draft) {
      const middle = lay(u, v)
      const [ax, ay] = lay(u - 5, v)
      const [bx, by] = lay(u + 5, v)
      // Where a bend squeezes the plan, houses are narrower and never overlap.
      const stretch = Math.hypot(bx - ax, by - ay) / 10
      const [cos, sin] = [(bx - ax) / 10 / stretch, (by - ay) / 10 / stretch]
      const size = Math.min(1.03, stretch) / 2
      const turned = ([a, b]: Point): Point => [
        middle[0] + size * (a * width * cos + b * depth * sin),
        middle[1] + size * (a * width * sin - b * depth * cos),
      ]
      const ring = (draft.shape ?? square).map(turned)
      const { faces, closed } = draft
      const street = faces && sides[faces]
      ground.buildings.push({
        ring,
        box: boxOf(ring),
        middle,
        role: draft.role,
        floors: draft.floors,
        sign: draft.sign ?? '',
        door: street ? openDoor(street, turned(outward[faces])) : block.gate,
        block,
        frontage: !street || closed ? 0 : faces === 'south' || faces === 'north' ? width : depth,
      })
    },

    row(edge, from, to, draft) {
      let next = from + chance.between(0, 2)
      for (;;) {
        const { width, depth, gap, ...rest } = draft()
        if (next + width > to) return
        const along = next + width / 2
        const one = { ...rest, faces: edge }
        if (edge === 'south') site.set(along, plot.south + depth / 2, width, depth, one)
        if (edge === 'north') site.set(along, plot.north - depth / 2, width, depth, one)
        if (edge === 'west') site.set(plot.west + depth / 2, along, depth, width, one)
        if (edge === 'east') site.set(plot.east - depth / 2, along, depth, width, one)
        next += width + gap
      }
    },
  }
  return site
}
