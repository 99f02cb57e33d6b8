// The town on the ground, built once from its plan: land, water, streets and buildings.
import { dice } from './dice'
import { fillers } from './fillers'
import { bank, blocks, brook, communities, isle, lay, type BlockPlan } from './plan'
import { boxOf, clockwise, distance, inside, once, type Box, type Point } from './plane'
import { blob, openSite, sheet } from './site'
import { layStreets, number, type Door, type Street } from './streets'

/** What covers the land, in the order in which it is drawn. */
export const covers = [
  'wood',
  'field',
  'yard',
  'campus',
  'paving',
  'park',
  'height',
  'track',
  'pitch',
  'water',
  'isle',
] as const
export type Cover = (typeof covers)[number]

interface Area {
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
  /** Metres of front where shops can open. */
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
  river: Point[]
}

export const town = once(build)

export const communityAt = (at: Point): number =>
  town().communities.find(({ ring }) => inside(at, ring))?.id ??
  [...town().communities].sort((a, b) => distance(a.middle, at) - distance(b.middle, at))[0]!.id

function build(): Ground {
  const built: Ground = {
    streets: layStreets(),
    paths: [],
    areas: [],
    blocks: [],
    buildings: [],
    river: riverRing(),
    communities: communities.map(({ id, edges: [west, east, south, north] }) => ({
      id,
      ring: sheet(west, east, south, north, 60),
      middle: lay(
        (Math.max(west, -2300) + Math.min(east, 2300)) / 2,
        (Math.max(south, -1000) + Math.min(north, 1900)) / 2,
      ),
    })),
  }
  const cover = (kind: Cover, ring: Point[]) =>
    built.areas.push({ cover: kind, ring: clockwise(ring), box: boxOf(ring) })

  plantWoods(cover)
  const doors: Door[] = []
  // What stands at a corner of the ring road keeps to the inside of its bend.
  const ringRoad = built.streets.find(({ name }) => name === '环城路')!.line
  for (const plan of blocks) {
    const site = openSite(plan, built, doors, ringRoad)
    fillers[plan.use](site)
  }
  for (const [from, to] of [
    [-1760, -1360],
    [-1290, -30],
    [30, 1255],
    [1325, 2000],
  ] as const) {
    built.paths.push(promenade(from, to, cover))
  }
  cover('water', built.river)
  cover('water', brookRing(0))
  cover('park', brookRing(11))
  cover('isle', blob(isle.u, isle.v, isle.width, isle.height, isle.name))
  number(doors)
  return built
}

function riverRing(): Point[] {
  const north: Point[] = []
  const south: Point[] = []
  for (let u = -16000; u <= 16000; u += Math.abs(u) < 3000 ? 30 : 80) {
    north.push(lay(u, bank(u)))
    south.unshift(lay(u, -bank(u + 300)))
  }
  return [...north, ...south]
}

/** The brook, or the green strip along it. */
function brookRing(margin: number): Point[] {
  const [right, left]: [Point[], Point[]] = [[], []]
  for (let v = brook.from; v >= 60; v -= 20) {
    const middle =
      brook.u + (v > 1250 ? 12 : 3.5) * Math.sin(v / 57) + (v > 1250 ? (1250 - v) * 0.45 : 0)
    const half = margin + (brook.width / 2) * (1.15 - v / 3000)
    right.push(lay(middle + half, v))
    left.unshift(lay(middle - half, v))
  }
  return [...right, ...left]
}

/** A green walk between the river and its road. */
function promenade(from: number, to: number, cover: (kind: Cover, ring: Point[]) => void) {
  const water: Point[] = []
  const road: Point[] = []
  const walk: Point[] = []
  for (let u = from; u <= to; u += 15) {
    water.push(lay(u, bank(u) + 2))
    road.unshift(lay(u, 116))
    walk.push(lay(u, (bank(u) + 118) / 2))
  }
  cover('park', [...water, ...road])
  return walk
}

/** Wooded ridges pass the town on both sides, and single hills lie between them. */
function plantWoods(cover: (kind: Cover, ring: Point[]) => void) {
  const chance = dice('woods')
  for (const [foot, head] of [
    [-7600, -2900],
    [3200, 8200],
  ] as const) {
    const [west, east]: [Point[], Point[]] = [[], []]
    const [a, b, c] = [chance.between(0, 6), chance.between(0, 6), chance.between(0, 6)]
    for (let v = -15000; v <= 15000; v += 60) {
      const middle = (foot + head) / 2 + ((head - foot) / 2) * Math.tanh(v / 6000) * 1.3
      const rough = Math.sin(v / 330 + b) * 45 + Math.sin(v / 140 + c) * 22
      const half = 560 + 150 * Math.sin(v / 1300 + a)
      west.push(lay(middle - half + rough, v))
      east.unshift(lay(middle + half + 60 * Math.sin(v / 410 + c) - rough / 2, v))
    }
    cover('wood', [...west, ...east])
  }
  for (let i = 0; i < 26; i++) {
    const [u, v] = [chance.between(-7000, 7000), chance.between(2900, 8000) * (i % 2 ? 1 : -1)]
    const size = chance.between(160, 420)
    cover('wood', blob(u, v, size, size * chance.between(0.7, 1), `wood ${i}`))
  }
}
