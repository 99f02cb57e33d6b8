// Sets the names on the map: the same ones for every tile that they touch, none over another.
import { town } from './ground'
import { standing } from './objects'
import { brook, isle, lay, riverName, unitNames, type Rank, type Use } from './plan'
import { boxOf, meets, scale, toPlane, type Box, type Point } from './plane'
import { laid, pointAlong } from './streets'

export type Ink = 'street' | 'place' | 'green' | 'water' | 'area' | 'shop' | 'sign' | 'door'

export interface Label {
  text: string
  ink: Ink
  size: number
  /** One point where the text is centred, or the left foot of each letter. */
  at: Point[]
  /** Degrees of each letter along a line. */
  turn: number[]
  /** Height of the dot above the name, for places. */
  dot?: number
  box: Box
}

/** The first zoom that names them. */
const streetsFrom: Record<Rank, number> = { trunk: 14, main: 15, street: 15, lane: 17 }
/**
 * A use missing here falls back to zoom 99 in placeLabels, which leaves its blocks unnamed at
 * ordinary zooms.
 */
const placesFrom: Partial<Record<Use, [zoom: number, ink: Ink]>> = {
  hill: [14, 'green'],
  park: [14, 'green'],
  hospital: [15, 'place'],
  school: [15, 'place'],
  station: [15, 'place'],
  market: [15, 'place'],
  mall: [15, 'place'],
  estate: [15, 'place'],
  square: [16, 'green'],
  office: [16, 'place'],
  fuel: [16, 'place'],
}

/**
 * Works out the whole town at one zoom without knowing about tiles, so neighbouring tiles can draw
 * from the same list. Every name goes through one shared board, so the order of the calls is the
 * order of precedence: moving a loop changes which names survive.
 */
export function placeLabels(z: number): Label[] {
  const ground = town()
  const pixels = scale(z)
  const px = ([x, y]: Point): Point => [x * pixels, y * pixels]
  const free = board()
  const labels: Label[] = []

  // Centres a level name on a point of the plane. With a dot the text moves 8 pixels down and the
  // box reaches 10 higher: at size 12 the dot sits 12.6 above the middle of the text, 4.6 above
  // the point itself.
  function put(text: string, ink: Ink, size: number, at: Point, { dot = false, room = 4 } = {}) {
    const half = (widthOf(text) * size) / 2
    const [x, middle] = px(at)
    const y = middle + (dot ? 8 : 0)
    const box: Box = [x - half, y - size * 0.6 - (dot ? 10 : 0), x + half, y + size * 0.6]
    if (!free([box], room)) return
    const mark = dot ? { dot: y - size * 1.05 } : {}
    labels.push({ text, ink, size, at: [[x, y + size * 0.36]], turn: [], ...mark, box: grown(box) })
  }

  // Repeats a name about once in so many pixels, each copy in the middle of its share. A line of
  // 1000 pixels with 440 as the distance gives two, centred at 250 and 750.
  function along(
    text: string,
    ink: Ink,
    size: number,
    ground: Point[],
    every: number,
    space = 1.25,
  ) {
    const line = ground.map(px)
    const whole = lengthOf(line)
    const need = size * space * text.length
    // The line must be a quarter longer than the text: four letters of size 12 at a space of 1.25
    // need 60 pixels, hence a line of 75.
    if (whole < need * 1.25) return
    const times = Math.max(1, Math.round(whole / every))
    for (let i = 0; i < times; i++) {
      const middle = ((i + 0.5) / times) * whole
      // Where a crossing or another name is in the way, a little further on will do.
      for (const nudge of [0, 60, -60, 120, -120]) {
        const start = middle + nudge - need / 2
        if (start < 0 || start + need > whole) continue
        const { boxes, ...label } = letters(text, size, line, start, size * space)
        if (!free(boxes, 3)) continue
        labels.push({ text, ink, size, ...label })
        break
      }
    }
  }

  // What comes first keeps its place.
  if (z < 14) {
    // Community ids begin with the id of their street, so 111 and 112 both fall under 11. The name
    // goes to the mean of their middles, which needs at least one community in each street.
    for (const street of [11, 12, 13]) {
      const parts = ground.communities.filter(({ id }) => Math.floor(id / 10) === street)
      const mean = (k: 0 | 1) =>
        parts.reduce((sum, { middle }) => sum + middle[k], 0) / parts.length
      put(unitNames[street]!, 'area', 13, [mean(0), mean(1)])
    }
  } else if (z === 14) {
    for (const { id, middle } of ground.communities) put(unitNames[id]!, 'area', 13, middle)
  }
  for (const { use, name, west, east, south, north, middle } of ground.blocks) {
    const [from = 99, ink = 'place'] = placesFrom[use] ?? []
    // An estate of 250 by 300 comes to 75,000 and waits for zoom 16 instead of 15.
    const small = use === 'estate' && (east - west) * (north - south) < 90_000
    if (!name || z < from + (small ? 1 : 0)) continue
    put(name, ink, z < 17 ? 12 : 13, middle, { dot: ink === 'place' && use !== 'estate' })
  }
  if (z >= 13) {
    along(
      riverName,
      'water',
      z < 15 ? 12 : 15,
      laid([
        [-2600, 0],
        [2600, 0],
      ]),
      700,
      3,
    )
  }
  if (z >= 15) put(isle.name, 'green', 11, lay(isle.u, isle.v))
  for (const { name, rank, line } of ground.streets) {
    if (z >= streetsFrom[rank]) along(name, 'street', rank === 'lane' ? 11 : 12, line, 440)
  }
  if (z >= 16)
    along(
      brook.name,
      'water',
      11,
      laid([
        [brook.u, 1250],
        [brook.u, 130],
      ]),
      600,
      2,
    )
  if (z >= 17) {
    for (const { sign, middle, role } of ground.buildings) {
      if (sign && (z > 17 || role === 'flats')) put(sign, 'sign', 11, middle, { room: 2 })
    }
  }
  if (z >= 18) {
    // At zoom 18 a shop needs 34 pixels free around it, which thins out crowded fronts; further
    // in, 12 will do.
    for (const { name, lng, lat } of standing().shops) {
      if (name.length < 8)
        put(name, 'shop', 11, toPlane(lng, lat), { dot: true, room: z > 18 ? 12 : 34 })
    }
    for (const { door, middle, frontage } of ground.buildings) {
      if (frontage) put(String(door.number), 'door', 10, middle, { room: 1 })
    }
  }
  return labels
}

/** Remembers which places are taken, and refuses what would cover them. */
function board() {
  // Boxes by square cells of 128 pixels, so that a new one is compared with those nearby alone. A
  // box is filed in each cell it touches: one from 120 to 300 covers columns 0, 1 and 2.
  const cells = new Map<number, Box[]>()
  function* keys([left, top, right, bottom]: Box) {
    for (let x = left >> 7; x <= right >> 7; x++) {
      for (let y = top >> 7; y <= bottom >> 7; y++) yield x * 65_536 + y
    }
  }
  return (boxes: Box[], room: number): boolean => {
    for (const [left, top, right, bottom] of boxes) {
      const wanted: Box = [left - room, top - room, right + room, bottom + room]
      for (const key of keys(wanted)) {
        if (cells.get(key)?.some((taken) => meets(taken, wanted))) return false
      }
    }
    // Nothing is stored until all the boxes have passed, so a refused name leaves no letters
    // behind. They are stored without the room, which widens only the newcomer's own test.
    for (const box of boxes) {
      for (const key of keys(box)) {
        const cell = cells.get(key)
        if (cell) cell.push(box)
        else cells.set(key, [box])
      }
    }
    return true
  }
}

/** In letters as wide as they are high. */
const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => sum + (letter.charCodeAt(0) < 256 ? 0.58 : 1), 0)

const lengthOf = (line: Point[]) =>
  line.reduce(
    (sum, [x, y], i) => (i ? sum + Math.hypot(x - line[i - 1]![0], y - line[i - 1]![1]) : 0),
    0,
  )

/** Room for the white edge of the letters. */
const grown = ([left, top, right, bottom]: Box): Box => [left - 3, top - 3, right + 3, bottom + 3]

/** Letters along a line: level streets read from the left, steep ones from above with upright letters. */
function letters(text: string, size: number, line: Point[], start: number, step: number) {
  const end = start + step * text.length
  const [a, b] = [pointAlong(line, start), pointAlong(line, end)]
  const steep = Math.abs(b[1] - a[1]) > Math.abs(b[0] - a[0]) * 1.2
  // Runs against the line where it goes from right to left, or upwards if steep, so that the name
  // still reads forwards.
  const way = (steep ? b[1] < a[1] : b[0] < a[0]) ? -1 : 1
  const at: Point[] = []
  const turn: number[] = []
  const boxes: Box[] = []
  for (let i = 0; i < text.length; i++) {
    const middle = (way > 0 ? start : end) + way * (i + 0.5) * step
    const [x, y] = pointAlong(line, middle)
    // The direction is taken between points 0.7 of a step to either side, which spreads a sharp
    // bend over neighbouring letters.
    const [fromX, fromY] = pointAlong(line, middle - way * step * 0.7)
    const [toX, toY] = pointAlong(line, middle + way * step * 0.7)
    // A line straight down has an angle of 90 degrees; taking off a quarter turn leaves 0, an
    // upright letter.
    const angle = Math.atan2(toY - fromY, toX - fromX) - (steep ? Math.PI / 2 : 0)
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)]
    const [left, foot] = [-size / 2, size * 0.36]
    at.push([x + left * cos - foot * sin, y + left * sin + foot * cos])
    turn.push(Math.round((angle * 180) / Math.PI))
    // One square for each letter, whatever its turn, so a slanting name doesn't reserve the whole
    // rectangle around it.
    boxes.push([x - size / 2, y - size / 2, x + size / 2, y + size / 2])
  }
  const corners = boxes.flatMap(([l, t, r, b]): Point[] => [
    [l, t],
    [r, b],
  ])
  return { at, turn, boxes, box: grown(boxOf(corners)) }
}
