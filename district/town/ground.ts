// Builds the town from its plan: blocks filled with buildings, yards, parks and paths.
import { dice } from './dice'
import { bank, blocks, communities, lay, woods, widths, type BlockPlan, type Use } from './plan'
import { boxOf, distance, inside, project, type Box, type Point } from './plane'
import { laid, layStreets, number, streetAlong, type Door, type Street } from './streets'

export type Cover =
  'water' | 'park' | 'wood' | 'slope' | 'field' | 'yard' | 'campus' | 'track' | 'pitch' | 'paving'

export interface Area {
  cover: Cover
  ring: Point[]
  box: Box
}

export type Role = 'house' | 'flats' | 'shops' | 'hall' | 'public' | 'office'

export interface Building {
  ring: Point[]
  box: Box
  middle: Point
  role: Role
  floors: number
  /** 3栋, for a building behind a gate. */
  sign: string
  door: Door
  block: Block
  /** Frontage in metres where shops can open. */
  frontage: number
}

export interface Block extends BlockPlan {
  middle: Point
  outline: Point[]
  community: number
  gate: Door
  /** The streets around it. */
  streets: Street[]
  /** An estate of tall towers, not of long slabs. */
  towers: boolean
}

export interface Ground {
  streets: Street[]
  paths: Point[][]
  areas: Area[]
  blocks: Block[]
  buildings: Building[]
  communities: { id: number; ring: Point[]; middle: Point }[]
}

type Edge = 'south' | 'north' | 'west' | 'east'
const edges: Edge[] = ['south', 'north', 'west', 'east']

let ground: Ground | undefined

/** The town on the ground; built once. */
export function town(): Ground {
  return (ground ??= build())
}

/** A sheet of the plan as an area on the ground. */
const sheet = (west: number, east: number, south: number, north: number, step = 40) =>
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
function blob(u: number, v: number, width: number, height: number, seed: string, points = 28) {
  const chance = dice(seed)
  const [a, b, c] = [chance.between(0, 6), chance.between(0, 6), chance.between(0, 6)]
  return Array.from({ length: points }, (_, i): Point => {
    const turn = (i / points) * 2 * Math.PI
    const r =
      1 +
      0.09 * Math.sin(2 * turn + a) +
      0.07 * Math.sin(3 * turn + b) +
      0.03 * Math.sin(5 * turn + c)
    return lay(u + r * width * Math.cos(turn), v + r * height * Math.sin(turn))
  })
}

export const communityAt = (at: Point): number =>
  town().communities.find(({ ring }) => inside(at, ring))?.id ??
  [...town().communities].sort((a, b) => distance(a.middle, at) - distance(b.middle, at))[0]!.id

function build(): Ground {
  const streets = layStreets()
  const areas: Area[] = []
  const paths: Point[][] = []
  const buildings: Building[] = []
  const doors: Door[] = []
  const built: Block[] = []

  const cover = (kind: Cover, ring: Point[]) => areas.push({ cover: kind, ring, box: boxOf(ring) })

  function openDoor(street: Street, at: Point): Door {
    const { along, side } = project(at, street.line)
    const door = { street, along, side, at, number: 0 }
    doors.push(door)
    return door
  }

  for (const [u, v, width, height] of woods) {
    cover('wood', blob(u, v, width, height, `wood ${u}`))
  }
  const shore: Point[] = []
  const farShore: Point[] = []
  for (let u = -16000; u <= 16000; u += Math.abs(u) < 3000 ? 40 : 200) {
    shore.push(lay(u, bank(u)))
    farShore.unshift(lay(u, -bank(u + 300)))
  }
  const river = [...shore, ...farShore]

  for (const plan of blocks) {
    const { west, east, south, north, use, name } = plan
    const chance = dice(`${use} ${name} ${west} ${south}`)
    const middle = lay((west + east) / 2, (south + north) / 2)
    const corners: Record<Edge, [Point, Point]> = {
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
    const sides = {} as Record<Edge, Street | undefined>
    const inset = {} as Record<Edge, number>
    for (const edge of edges) {
      const street = (sides[edge] = streetAlong(streets, ...corners[edge]))
      inset[edge] = street ? widths[street.rank] / 2 + (street.rank === 'lane' ? 1.5 : 4) : 3
    }
    const plot = {
      west: west + inset.west,
      east: east - inset.east,
      south: south + inset.south,
      north: north - inset.north,
    }
    const outline = sheet(plot.west, plot.east, plot.south, plot.north)
    // The gate opens to the widest street.
    const front = edges
      .filter((edge) => sides[edge])
      .sort((a, b) => widths[sides[b]!.rank] - widths[sides[a]!.rank])[0]!
    const lead = chance.between(0.35, 0.65)
    const gateAt = {
      south: lay(plot.west + lead * (plot.east - plot.west), plot.south),
      north: lay(plot.west + lead * (plot.east - plot.west), plot.north),
      west: lay(plot.west, plot.south + lead * (plot.north - plot.south)),
      east: lay(plot.east, plot.south + lead * (plot.north - plot.south)),
    }[front]
    const gate = openDoor(sides[front]!, gateAt)
    const block: Block = {
      ...plan,
      middle,
      outline,
      streets: edges.flatMap((edge) => sides[edge] ?? []),
      community: communities.find(({ edges: [w, e, s, n] }) => {
        const [u, v] = [(west + east) / 2, (south + north) / 2]
        return u > w && u < e && v > s && v < n
      })!.id,
      gate,
      towers: false,
    }
    built.push(block)

    interface Draft {
      role: Role
      floors: number
      sign?: string
      /** Faces this border and has a door of its own there. */
      faces?: Edge
      /** Corners within the building's own half sizes, where it isn't a plain rectangle. */
      shape?: Point[]
    }
    /** Sets a building on a place of the plan: width along the river, depth away from it. */
    function set(u: number, v: number, width: number, depth: number, draft: Draft) {
      const at = lay(u, v)
      const [ax, ay] = lay(u - 5, v)
      const [bx, by] = lay(u + 5, v)
      const stretch = Math.hypot(bx - ax, by - ay) / 10
      const [cos, sin] = [(bx - ax) / 10 / stretch, (by - ay) / 10 / stretch]
      const [w, d] = [(width / 2) * Math.min(1.03, stretch), (depth / 2) * Math.min(1.03, stretch)]
      const turned = ([a, b]: Point): Point => [
        at[0] + a * w * cos + b * d * sin,
        at[1] + a * w * sin - b * d * cos,
      ]
      const ring = (
        draft.shape ?? [
          [-1, -1],
          [1, -1],
          [1, 1],
          [-1, 1],
        ]
      ).map((p) => turned(p as Point))
      const { faces } = draft
      const own = faces && sides[faces]
      const doorstep =
        faces &&
        turned({ south: [0, -1], north: [0, 1], west: [-1, 0], east: [1, 0] }[faces] as Point)
      buildings.push({
        ring,
        box: boxOf(ring),
        middle: at,
        role: draft.role,
        floors: draft.floors,
        sign: draft.sign ?? '',
        door: own && doorstep ? openDoor(own, doorstep) : gate,
        block,
        frontage: own ? (faces === 'south' || faces === 'north' ? width : depth) : 0,
      })
    }

    /** A row of buildings along a border; answers how deep it got. */
    function row(
      edge: Edge,
      from: number,
      to: number,
      draft: () => Draft & { width: number; depth: number; gap: number },
    ) {
      let next = from + chance.between(0, 2)
      for (;;) {
        const { width, depth, gap, ...rest } = draft()
        if (next + width > to) return
        const along = next + width / 2
        if (edge === 'south')
          set(along, plot.south + depth / 2, width, depth, { ...rest, faces: edge })
        if (edge === 'north')
          set(along, plot.north - depth / 2, width, depth, { ...rest, faces: edge })
        if (edge === 'west')
          set(plot.west + depth / 2, along, depth, width, { ...rest, faces: edge })
        if (edge === 'east')
          set(plot.east - depth / 2, along, depth, width, { ...rest, faces: edge })
        next += width + gap
      }
    }

    const across = plot.east - plot.west
    const deep = plot.north - plot.south

    const fill: Record<Use, () => void> = {
      old() {
        const house = (): Draft & { width: number; depth: number; gap: number } => ({
          width: chance.between(8, 16),
          depth: chance.between(9.5, 13.5),
          gap: chance.chance(0.12) ? chance.between(3, 9) : 0.4,
          role: 'house',
          floors: chance.whole(2, 6),
        })
        for (const edge of edges) {
          if (!sides[edge]) continue
          const upright = edge === 'west' || edge === 'east'
          if (upright) row(edge, plot.south + 15, plot.north - 15, house)
          else row(edge, plot.west, plot.east, house)
        }
        // Yards and back houses.
        for (let v = plot.south + 24; v < plot.north - 21; v += 17) {
          for (let u = plot.west + 24; u < plot.east - 20; u += 18) {
            if (chance.chance(0.3)) continue
            const faces = v < (plot.south + plot.north) / 2 ? 'south' : 'north'
            set(
              u + chance.between(-2, 2),
              v + chance.between(-1.5, 1.5),
              chance.between(9, 15),
              chance.between(8, 13),
              {
                role: 'house',
                floors: chance.whole(1, 5),
                ...(sides[faces] && { faces }),
                ...(chance.chance(0.3) && {
                  shape: [
                    [-1, -1],
                    [1, -1],
                    [1, 0.1],
                    [0, 0.1],
                    [0, 1],
                    [-1, 1],
                  ],
                }),
              },
            )
            buildings.at(-1)!.frontage = 0
          }
        }
      },
      estate() {
        cover('yard', outline)
        block.towers = chance.chance(0.42)
        const shops = (): Draft & { width: number; depth: number; gap: number } => ({
          width: chance.between(26, 44),
          depth: 11,
          gap: chance.chance(0.3) ? 12 : 2,
          role: 'shops',
          floors: 2,
        })
        const busy = (edge: Edge) => sides[edge] && sides[edge].rank !== 'lane'
        const margin = (edge: Edge) => (busy(edge) ? 27 : 11)
        for (const edge of edges) {
          if (!busy(edge)) continue
          const [from, to] =
            edge === 'west' || edge === 'east'
              ? [plot.south + 14, plot.north - 14]
              : [plot.west, plot.east]
          // The gate stays free.
          const gap = edge === front ? from + lead * (to - from) : to + 99
          row(edge, from, Math.min(to, gap - 8), shops)
          if (gap < to) row(edge, gap + 8, to, shops)
        }
        const [w, e, s, n] = [
          plot.west + margin('west'),
          plot.east - margin('east'),
          plot.south + margin('south'),
          plot.north - margin('north'),
        ]
        const [width, depth] = block.towers
          ? [chance.between(25, 30), chance.between(19, 23)]
          : [chance.between(40, 58), 12.5]
        const columns = Math.max(1, Math.floor((e - w + 12) / (width + (block.towers ? 20 : 12))))
        const rows = Math.max(1, Math.floor((n - s + 18) / (depth + (block.towers ? 28 : 20))))
        const [stepU, stepV] = [(e - w) / columns, (n - s) / rows]
        const floors = block.towers ? chance.whole(18, 33) : chance.whole(6, 11)
        const garden =
          rows > 2 && columns > 2 ? [Math.floor(rows / 2), Math.floor(columns / 2)] : []
        let count = 0
        for (let r = rows - 1; r >= 0; r--) {
          const shift = block.towers && r % 2 ? stepU * 0.14 : 0
          for (let c = 0; c < columns; c++) {
            const [u, v] = [w + (c + 0.5) * stepU + shift, s + (r + 0.5) * stepV]
            if (r === garden[0] && c === garden[1]) {
              cover('park', blob(u, v, stepU * 0.36, stepV * 0.36, `garden ${name}`, 14))
              if (block.towers)
                cover('water', blob(u, v, stepU * 0.17, stepV * 0.15, `pond ${name}`, 12))
              continue
            }
            set(u, v, width, depth, {
              role: 'flats',
              floors: floors + chance.whole(0, 1) * (block.towers ? 2 : 0),
              sign: `${++count}栋`,
              shape: block.towers
                ? [
                    [-1, -0.6],
                    [-0.35, -0.6],
                    [-0.35, -1],
                    [0.35, -1],
                    [0.35, -0.6],
                    [1, -0.6],
                    [1, 0.8],
                    [0.3, 0.8],
                    [0.3, 1],
                    [-0.3, 1],
                    [-0.3, 0.8],
                    [-1, 0.8],
                  ]
                : [
                    [-1, -1],
                    [1, -1],
                    [1, 0.75],
                    [0.6, 0.75],
                    [0.6, 1],
                    [0.4, 1],
                    [0.4, 0.75],
                    [-0.4, 0.75],
                    [-0.4, 1],
                    [-0.6, 1],
                    [-0.6, 0.75],
                    [-1, 0.75],
                  ],
            })
          }
        }
        const round = [w - 5, e + 5, s - 5, n + 5] as const
        const loop = sheet(...round, 25)
        paths.push([...loop, loop[0]!])
        for (let r = 1; r < rows; r++)
          paths.push(
            laid(
              [
                [round[0], s + r * stepV],
                [round[1], s + r * stepV],
              ],
              30,
            ),
          )
        const inner = project(gateAt, [...loop, loop[0]!])
        paths.push([gateAt, pointAlong([...loop, loop[0]!], inner.along)])
      },
      mall() {
        cover('paving', outline)
        set(plot.west + across * 0.5, plot.south + deep * 0.62, across * 0.84, deep * 0.6, {
          role: 'office',
          floors: 6,
          faces: front,
          shape: [
            [-1, -0.7],
            [-0.6, -1],
            [0.6, -1],
            [1, -0.7],
            [1, 1],
            [-1, 1],
          ],
        })
        if (deep > 120)
          set(plot.west + across * 0.3, plot.south + deep * 0.17, across * 0.42, deep * 0.16, {
            role: 'shops',
            floors: 3,
            faces: 'south',
          })
        if (deep > 120)
          set(plot.west + across * 0.78, plot.south + deep * 0.17, across * 0.3, deep * 0.16, {
            role: 'shops',
            floors: 3,
            faces: 'south',
          })
      },
      office() {
        cover('campus', outline)
        const many = Math.max(1, Math.round(across / 95))
        for (let i = 0; i < many; i++) {
          const u = plot.west + ((i + 0.5) / many) * across
          const tall = chance.whole(9, 24)
          set(
            u,
            plot.south + deep * 0.64,
            Math.min(62, (across / many) * 0.74),
            Math.min(46, deep * 0.4),
            {
              role: 'office',
              floors: tall,
              sign: many > 1 ? `${'ABCDEF'[i]}座` : '',
              shape: [
                [-1, -0.5],
                [-0.4, -0.5],
                [-0.4, -1],
                [0.4, -1],
                [0.4, -0.5],
                [1, -0.5],
                [1, 1],
                [-1, 1],
              ],
            },
          )
          if (deep > 130)
            set(u, plot.south + deep * 0.22, Math.min(58, (across / many) * 0.7), 17, {
              role: 'office',
              floors: 5,
              sign: many > 1 ? `${'GHJKLM'[i]}座` : '裙楼',
            })
        }
        paths.push(
          laid(
            [
              [plot.west + 6, plot.south + deep * 0.38],
              [plot.east - 6, plot.south + deep * 0.38],
            ],
            30,
          ),
        )
      },
      works() {
        cover('campus', outline)
        const plots = Math.max(1, Math.round(across / 150))
        const rows = Math.max(1, Math.round(deep / 150))
        const [stepU, stepV] = [across / plots, deep / rows]
        for (let r = 0; r < rows; r++) {
          const faces: Edge = rows > 1 && r ? 'north' : sides.south ? 'south' : 'north'
          for (let p = 0; p < plots; p++) {
            const [u, v] = [plot.west + p * stepU, plot.south + r * stepV]
            const halls = chance.whole(1, 3)
            const depth = (stepV - 44) / halls
            const up = faces === 'south'
            set(u + stepU * 0.3, up ? v + 12 : v + stepV - 12, stepU * 0.38, 13, {
              role: 'office',
              floors: chance.whole(3, 5),
              ...(sides[faces] && { faces }),
            })
            buildings.at(-1)!.frontage = 0
            for (let h = 0; h < halls; h++) {
              set(
                u + stepU / 2,
                (up ? v + 34 : v + 8) + (h + 0.5) * depth,
                stepU * chance.between(0.62, 0.84),
                depth - 9,
                {
                  role: 'hall',
                  floors: 1,
                  sign: `${h + 1}号厂房`,
                  ...(chance.chance(0.3) && {
                    shape: [
                      [-1, -1],
                      [1, -1],
                      [1, 0.3],
                      [0.45, 0.3],
                      [0.45, 1],
                      [-1, 1],
                    ],
                  }),
                },
              )
              buildings.at(-1)!.door = buildings.at(-2 - h)!.door
            }
          }
        }
        for (let p = 1; p < plots; p++)
          paths.push(
            laid(
              [
                [plot.west + p * stepU, plot.south],
                [plot.west + p * stepU, plot.north],
              ],
              30,
            ),
          )
      },
      school() {
        cover('campus', outline)
        const big = deep > 150
        const length = Math.min(big ? 172 : 96, across * 0.48)
        const wide = Math.min(big ? 92 : 50, deep * 0.72, length * 0.56)
        const [u, v] = [plot.east - length / 2 - 10, plot.south + deep / 2]
        const lane = big ? 9 : 5
        cover('track', stadium(u, v, length, wide))
        cover('pitch', stadium(u, v, length - 2 * lane, wide - 2 * lane))
        const room = across - length - 34
        const rows = Math.max(1, Math.floor((deep - 16) / 38))
        for (let r = 0; r < rows; r++) {
          set(
            plot.west + 10 + room / 2,
            plot.south + 8 + (r + 0.5) * ((deep - 16) / rows),
            room * chance.between(0.72, 0.95),
            15,
            {
              role: 'public',
              floors: chance.whole(4, 6),
              sign: ['教学楼', '综合楼', '实验楼', '图书馆', '宿舍楼', '食堂', '体育馆'][r] ?? '',
            },
          )
        }
      },
      hospital() {
        cover('campus', outline)
        set(plot.west + across * 0.5, plot.south + deep * 0.26, across * 0.76, deep * 0.24, {
          role: 'public',
          floors: 5,
          sign: '门诊楼',
          shape: [
            [-1, -0.4],
            [-0.3, -0.4],
            [-0.3, -1],
            [0.3, -1],
            [0.3, -0.4],
            [1, -0.4],
            [1, 1],
            [-1, 1],
          ],
        })
        set(plot.west + across * 0.32, plot.south + deep * 0.62, across * 0.46, 20, {
          role: 'public',
          floors: 16,
          sign: '住院楼',
        })
        set(plot.west + across * 0.8, plot.south + deep * 0.62, across * 0.24, 30, {
          role: 'public',
          floors: 4,
          sign: '急诊楼',
        })
        set(plot.west + across * 0.5, plot.south + deep * 0.87, across * 0.8, 14, {
          role: 'public',
          floors: 6,
          sign: '行政楼',
        })
      },
      market() {
        cover('paving', outline)
        const halls = Math.max(1, Math.round(across / 110))
        for (let h = 0; h < halls; h++) {
          const step = across / halls
          const rows = deep > 150 ? 3 : 1
          for (let r = 0; r < rows; r++) {
            set(
              plot.west + (h + 0.5) * step,
              plot.south + ((r + 0.5) / rows) * deep,
              step * 0.84,
              (deep / rows) * 0.7,
              {
                role: 'shops',
                floors: 2,
                ...(r === 0 && sides.south
                  ? { faces: 'south' as const }
                  : r === rows - 1 && sides.north
                    ? { faces: 'north' as const }
                    : {}),
                sign: halls * rows > 1 ? `${r * halls + h + 1}号楼` : '',
              },
            )
          }
        }
      },
      square() {
        cover('paving', outline)
        cover(
          'park',
          blob(
            plot.west + across * 0.27,
            plot.south + deep * 0.75,
            across * 0.16,
            deep * 0.13,
            'square a',
            14,
          ),
        )
        cover(
          'park',
          blob(
            plot.west + across * 0.73,
            plot.south + deep * 0.75,
            across * 0.16,
            deep * 0.13,
            'square b',
            14,
          ),
        )
        cover(
          'water',
          blob(
            plot.west + across * 0.5,
            plot.south + deep * 0.42,
            across * 0.13,
            across * 0.13,
            'fountain',
            16,
          ),
        )
      },
      station() {
        cover('paving', outline)
        set(plot.west + across * 0.5, plot.south + deep * 0.3, across * 0.66, 34, {
          role: 'public',
          floors: 3,
          sign: '候车楼',
          faces: 'south',
        })
        for (const r of [0.56, 0.74, 0.9])
          set(plot.west + across * 0.5, plot.south + deep * r, across * 0.8, 8, {
            role: 'hall',
            floors: 1,
          })
      },
      fuel() {
        cover('paving', outline)
        set((plot.west + plot.east) / 2, plot.south + Math.min(40, deep * 0.4), across * 0.62, 18, {
          role: 'public',
          floors: 1,
        })
        set((plot.west + plot.east) / 2, plot.south + Math.min(72, deep * 0.8), across * 0.5, 10, {
          role: 'public',
          floors: 1,
        })
      },
      park() {
        cover('park', outline)
        const [u, v] = [plot.west + across * 0.56, plot.south + deep * 0.47]
        const size = Math.min(across, deep)
        cover('water', blob(u, v, across * 0.25, deep * 0.21, `lake ${name}`))
        const round = blob(u, v, across * 0.33, deep * 0.31, `lake ${name}`)
        paths.push([...round, round[0]!])
        paths.push([
          gateAt,
          pointAlong([...round, round[0]!], project(gateAt, [...round, round[0]!]).along),
        ])
        paths.push(
          laid(
            [
              [plot.west + 8, plot.south + deep * 0.9],
              [plot.west + across * 0.2, plot.south + deep * 0.6],
              [plot.west + across * 0.1, plot.south + deep * 0.12],
            ],
            15,
          ),
        )
        set(plot.west + across * 0.14, plot.south + deep * 0.5, size * 0.06, size * 0.06, {
          role: 'public',
          floors: 1,
        })
        set(plot.west + across * 0.8, plot.south + deep * 0.88, size * 0.1, size * 0.05, {
          role: 'public',
          floors: 1,
        })
      },
      hill() {
        cover('park', outline)
        for (const [i, size] of [0.42, 0.31, 0.2, 0.1].entries()) {
          cover(
            'slope',
            blob(
              west + across * (0.46 + i * 0.02),
              south + deep * (0.54 + i * 0.02),
              across * size,
              deep * size,
              `hill ${i}`,
              36,
            ),
          )
        }
        const climb = Array.from({ length: 60 }, (_, i): Point => {
          const t = i / 59
          return lay(
            plot.east - 6 - across * 0.46 * t,
            plot.south + 40 + deep * 0.5 * t + 46 * Math.sin(t * 15) * (1 - t),
          )
        })
        paths.push(climb)
        set(west + across * 0.53, south + deep * 0.6, 16, 16, {
          role: 'public',
          floors: 2,
          shape: [
            [-1, -0.4],
            [-0.4, -1],
            [0.4, -1],
            [1, -0.4],
            [1, 0.4],
            [0.4, 1],
            [-0.4, 1],
            [-1, 0.4],
          ],
        })
      },
      field() {
        const strips = Math.max(2, Math.round(across / 90))
        for (let i = 0; i < strips; i++) {
          const [a, b] = [
            plot.west + (i * across) / strips + 4,
            plot.west + ((i + 1) * across) / strips - 4,
          ]
          if (chance.chance(0.75))
            cover('field', sheet(a, b, plot.south + 34, plot.north - chance.between(6, 40)))
        }
        const edge: Edge = sides.south ? 'south' : 'north'
        if (!sides[edge]) return
        row(edge, plot.west + 20, plot.east - 20, () => ({
          width: chance.between(10, 15),
          depth: chance.between(9, 12),
          gap: chance.between(6, 60),
          role: 'house',
          floors: chance.whole(1, 3),
        }))
      },
    }
    fill[use]()
  }

  // The promenade between the river and its road.
  for (const [from, to] of [
    [-1760, -40],
    [40, 1250],
    [1330, 2000],
  ] as const) {
    const [walk, edge]: Point[][] = [[], []]
    const line: Point[] = []
    for (let u = from; u <= to; u += 30) {
      walk!.push(lay(u, bank(u) + 2))
      edge!.unshift(lay(u, 114))
      line.push(lay(u, (bank(u) + 116) / 2))
    }
    cover('park', [...walk!, ...edge!])
    paths.push(line)
  }
  cover('water', river)
  number(doors)

  return {
    streets,
    paths,
    areas,
    blocks: built,
    buildings,
    communities: communities.map(({ id, edges: [west, east, south, north] }) => ({
      id,
      ring: sheet(west, east, south, north, 60),
      middle: lay(
        (Math.max(west, -2300) + Math.min(east, 2300)) / 2,
        (Math.max(south, -1000) + Math.min(north, 1900)) / 2,
      ),
    })),
  }
}

/** A running track: two straights and two half circles. */
function stadium(u: number, v: number, length: number, width: number): Point[] {
  const r = width / 2
  const points: Point[] = []
  for (let i = 0; i <= 20; i++) {
    const turn = ((i % 21) / 20) * Math.PI - Math.PI / 2
    points.push(lay(u + length / 2 - r + r * Math.cos(turn), v + r * Math.sin(turn)))
  }
  for (let i = 0; i <= 20; i++) {
    const turn = (i / 20) * Math.PI + Math.PI / 2
    points.push(lay(u - length / 2 + r + r * Math.cos(turn), v + r * Math.sin(turn)))
  }
  return points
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
