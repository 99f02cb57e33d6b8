// Sets the names on the map, the same ones in every tile that they touch.
import { pointAlong, town, type Ground } from './ground'
import { boxOf, meets, scale, type Box, type Point } from './plane'
import { riverName, unitNames, type Rank, type Use } from './plan'

export type Ink = 'street' | 'place' | 'green' | 'water' | 'area' | 'sign' | 'door'

export interface Label {
  text: string
  ink: Ink
  size: number
  /** One point where the text is centred, or one for the left foot of each letter. */
  at: Point[]
  turn: number[]
  dot: boolean
  box: Box
}

const letterWidth = (letter: string) => (letter.charCodeAt(0) < 256 ? 0.58 : 1)
export const textWidth = (text: string) => [...text].reduce((sum, l) => sum + letterWidth(l), 0)

/** Keeps a list of taken places and refuses what would cover them. */
function board() {
  const cells = new Map<string, Box[]>()
  const keys = (box: Box) => {
    const list: string[] = []
    for (let x = Math.floor(box[0] / 128); x <= Math.floor(box[2] / 128); x++) {
      for (let y = Math.floor(box[1] / 128); y <= Math.floor(box[3] / 128); y++)
        list.push(`${x},${y}`)
    }
    return list
  }
  return (boxes: Box[], room = 0): boolean => {
    const wanted = boxes.map((b): Box => [b[0] - room, b[1] - room, b[2] + room, b[3] + room])
    if (wanted.some((box) => keys(box).some((key) => cells.get(key)?.some((b) => meets(b, box)))))
      return false
    for (const box of boxes)
      for (const key of keys(box)) cells.set(key, [...(cells.get(key) ?? []), box])
    return true
  }
}

const streetsFrom: Record<Rank, number> = { trunk: 14, main: 15, street: 15, lane: 17, path: 99 }

const placeStyle: Partial<Record<Use, [from: number, ink: Ink]>> = {
  hill: [14, 'green'],
  park: [14, 'green'],
  hospital: [15, 'place'],
  school: [15, 'place'],
  station: [15, 'place'],
  market: [15, 'place'],
  mall: [15, 'place'],
  square: [16, 'green'],
  office: [16, 'place'],
  fuel: [16, 'place'],
  estate: [15, 'place'],
}

export function placeLabels(z: number): Label[] {
  const ground = town()
  const pixels = scale(z)
  const px = ([x, y]: Point): Point => [x * pixels, y * pixels]
  const free = board()
  const labels: Label[] = []

  function put(text: string, ink: Ink, size: number, at: Point, dot = false, room = 4) {
    const half = (textWidth(text) * size) / 2
    const [x, y] = px(at)
    const low = dot ? 9 : 0
    const box: Box = [
      x - half,
      y - size * 0.6 + low - (dot ? 14 : 0),
      x + half,
      y + size * 0.6 + low,
    ]
    if (!free([box], room)) return
    labels.push({
      text,
      ink,
      size,
      at: [[x, y + low + size * 0.36]],
      turn: [],
      dot,
      box: grown(box),
    })
  }

  if (z < 15) areaNames(ground, z, put)
  for (const block of ground.blocks) {
    const [from = 99, ink = 'place'] = placeStyle[block.use] ?? []
    if (!block.name || z < from) continue
    if (
      z === 15 &&
      block.use === 'estate' &&
      (block.east - block.west) * (block.north - block.south) < 90000
    )
      continue
    put(
      block.name,
      ink,
      z < 17 ? 11.5 : 13,
      block.middle,
      ink === 'place' && block.use !== 'estate',
    )
  }

  // Names along the streets.
  for (const street of ground.streets) {
    if (z < streetsFrom[street.rank]) continue
    nameAlong(
      street.name,
      'street',
      street.rank === 'lane' ? 11 : 12,
      street.line.map(px),
      z < 16 ? 420 : 460,
    )
  }

  function nameAlong(
    name: string,
    ink: Ink,
    size: number,
    line: Point[],
    every: number,
    space = 1.25,
  ) {
    const lengths = line.slice(1).map((p, i) => Math.hypot(p[0] - line[i]![0], p[1] - line[i]![1]))
    const whole = lengths.reduce((a, b) => a + b, 0)
    const step = size * space
    const need = step * name.length
    if (whole < need * 1.3) return
    const times = Math.max(1, Math.round(whole / every))
    for (let i = 0; i < times; i++) {
      const middle = ((i + 0.5) / times) * whole
      for (const nudge of [0, 60, -60, 120, -120]) {
        const start = middle + nudge - need / 2
        if (start < 0 || start + need > whole) continue
        const label = letters(name, ink, size, line, start, step)
        if (!free(label.boxes, 3)) continue
        labels.push(label)
        break
      }
    }
  }

  if (z >= 13) {
    const river: Point[] = []
    for (let u = -2600; u <= 2600; u += 40) river.push(px(riverPoint(u)))
    nameAlong(riverName, 'water', z < 15 ? 12 : 15, river, 700, 3)
  }
  if (z >= 17) {
    for (const { sign, middle, role } of ground.buildings) {
      if (sign && (z > 17 || role === 'flats'))
        put(sign, 'sign', z > 17 ? 12 : 11, middle, false, 2)
    }
  }
  if (z >= 18) {
    for (const { door, middle, frontage } of ground.buildings) {
      if (frontage) put(String(door.number), 'door', 10, middle, false, 1)
    }
  }
  return labels
}

import { lay } from './plan'
const riverPoint = (u: number) => lay(u, 0)

function areaNames(
  ground: Ground,
  z: number,
  put: (t: string, i: Ink, s: number, at: Point) => void,
) {
  if (z < 14) {
    for (const id of [11, 12, 13]) {
      const parts = ground.communities.filter((c) => Math.floor(c.id / 10) === id)
      const x = parts.reduce((sum, c) => sum + c.middle[0], 0) / parts.length
      const y = parts.reduce((sum, c) => sum + c.middle[1], 0) / parts.length
      put(unitNames[id]!, 'area', 13, [x, y])
    }
  } else {
    for (const { id, middle } of ground.communities) put(unitNames[id]!, 'area', 13, middle)
  }
}

const grown = (box: Box): Box => [box[0] - 3, box[1] - 3, box[2] + 3, box[3] + 3]

/** Sets letters along a line: level streets read from the left, steep ones from above, letters upright. */
function letters(text: string, ink: Ink, size: number, line: Point[], start: number, step: number) {
  const end = start + step * text.length
  const [a, b] = [pointAlong(line, start), pointAlong(line, end)]
  const steep = Math.abs(b[1] - a[1]) > Math.abs(b[0] - a[0]) * 1.2
  const back = steep ? b[1] < a[1] : b[0] < a[0]
  const at: Point[] = []
  const turn: number[] = []
  const boxes: Box[] = []
  for (let i = 0; i < text.length; i++) {
    const along = back ? end - (i + 0.5) * step : start + (i + 0.5) * step
    const [x, y] = pointAlong(line, along)
    const [fx, fy] = pointAlong(line, along - step * 0.7)
    const [tx, ty] = pointAlong(line, along + step * 0.7)
    let angle = Math.atan2(back ? fy - ty : ty - fy, back ? fx - tx : tx - fx)
    if (steep) angle -= Math.PI / 2
    const [dx, dy] = [-size / 2, size * 0.36]
    at.push([
      x + dx * Math.cos(angle) - dy * Math.sin(angle),
      y + dx * Math.sin(angle) + dy * Math.cos(angle),
    ])
    turn.push(Math.round((angle * 180) / Math.PI))
    boxes.push([x - size / 2, y - size / 2, x + size / 2, y + size / 2])
  }
  return {
    text,
    ink,
    size,
    at,
    turn,
    dot: false,
    boxes,
    box: grown(
      boxOf(
        boxes.flatMap(
          (b) =>
            [
              [b[0], b[1]],
              [b[2], b[3]],
            ] as Point[],
        ),
      ),
    ),
  }
}
