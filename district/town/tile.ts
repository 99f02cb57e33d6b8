// Draws the town as SVG map tiles.
import { covers, town, type Cover } from './ground'
import { placeLabels, type Ink, type Label } from './labels'
import { widths, type Rank } from './plan'
import {
  boxOf,
  clipLine,
  clipRing,
  meets,
  round,
  scale,
  thin,
  tileCorner,
  type Box,
  type Point,
} from './plane'

const land = '#f5f4f0'
const kerb = '#d2d6db'

const coverPaint: Record<Cover, string> = {
  wood: '#dfedd7',
  field: '#edf0dd',
  yard: '#f0efea',
  campus: '#efece5',
  paving: '#f3eee5',
  park: '#d3eac7',
  height: '#c4e0b6',
  track: '#ecd2c3',
  pitch: '#cfe6bf',
  water: '#b6d8ee',
  isle: '#d3eac7',
}

const inkPaint: Record<Ink, string> = {
  street: '#646c78',
  place: '#46505c',
  green: '#47794f',
  water: '#4f8ab5',
  area: '#717a87',
  shop: '#7d6f5c',
  sign: '#8a867d',
  door: '#a09b92',
}
/** What is written on a building needs no white around it. */
const bare: Ink[] = ['sign', 'door']

/** The least width of a road in pixels at zooms 12 to 15; 0 hides it. */
const leastWidth: Record<Rank, [number, number, number, number]> = {
  trunk: [2.2, 3.2, 5, 7.5],
  main: [1.4, 2.4, 3.8, 6],
  street: [0, 1.2, 2.4, 4],
  lane: [0, 0, 0, 2],
}

/**
 * Below zoom 15 the table alone decides: a main road at zoom 14 is 3.8 pixels wide, a lane there
 * 0. From 15 on the width grows with the scale, but never falls below the last column.
 */
const roadWidth = (rank: Rank, z: number) =>
  z < 15 ? leastWidth[rank][z - 12]! : Math.max(leastWidth[rank][3], widths[rank] * scale(z))

interface Shape {
  points: Point[]
  box: Box
}

/** The whole town in pixels of one zoom. */
interface Sheet {
  covers: Map<Cover, Shape[]>
  paths: Shape[]
  buildings: Shape[]
  /** By width, narrow ones first. */
  roads: [width: number, lines: Shape[]][]
  labels: Label[]
}

/**
 * One sheet per zoom, filled on first use and kept, so later tiles of that zoom only clip and
 * write. `tile` turns away zooms outside 12 to 20, which limits this to nine entries.
 */
const sheets = new Map<number, Sheet>()

function sheetOf(z: number): Sheet {
  const known = sheets.get(z)
  if (known) return known
  const ground = town()
  const pixels = scale(z)
  const shape = (points: Point[], tolerance = 0): Shape => {
    const scaled = points.map(([x, y]): Point => [x * pixels, y * pixels])
    return { points: tolerance ? thin(scaled, tolerance) : scaled, box: boxOf(scaled) }
  }
  // Each cover starts with an empty list in the order of `covers`. The map keeps that order, so
  // later covers are painted over earlier ones, and the loop below can rely on finding its list.
  const sheet: Sheet = {
    covers: new Map(covers.map((cover) => [cover, []])),
    paths: z < 17 ? [] : ground.paths.map((path) => shape(path, 0.35)),
    buildings: z < 16 ? [] : ground.buildings.map(({ ring }) => shape(ring)),
    roads: [],
    labels: placeLabels(z),
  }
  for (const { cover, ring, box } of ground.areas) {
    if ((box[2] - box[0]) * pixels > 3) sheet.covers.get(cover)!.push(shape(ring, 0.35))
  }
  const roads = new Map<number, Shape[]>()
  for (const { rank, line } of ground.streets) {
    const width = roadWidth(rank, z)
    // A width of 0 is falsy, so hidden ranks never get in. Ranks of equal width share one entry
    // and later one path.
    if (width) roads.set(width, [...(roads.get(width) ?? []), shape(line, 0.35)])
  }
  // Wider roads come last and are painted over the narrower ones that join them.
  sheet.roads = [...roads].sort(([a], [b]) => a - b)
  sheets.set(z, sheet)
  return sheet
}

/**
 * Cuts the sheet of the zoom down to one tile and writes from the bottom up: covers, paths,
 * buildings, roads, names. A zoom outside 12 to 20 gives plain land, so `leastWidth` is never read
 * with a negative index.
 */
export function tile(z: number, x: number, y: number): string {
  const frame = (drawing: string) =>
    '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256">' +
    `<rect width="256" height="256" fill="${land}"/>${drawing}</svg>`
  if (z < 12 || z > 20) return frame('')

  const sheet = sheetOf(z)
  const corner = tileCorner(z, x, y)
  const box = (margin: number): Box => [
    corner[0] - margin,
    corner[1] - margin,
    corner[0] + 256 + margin,
    corner[1] + 256 + margin,
  ]
  const near = box(3)
  const write = (points: Point[], closed: boolean) =>
    pathText(points, corner, z < 15 ? 1 : 10) + (closed ? 'z' : '')
  let drawing = ''

  // The box test spares clipping for shapes far away. Clipping can leave fewer than three points,
  // which enclose nothing, so those are dropped.
  const areas = (shapes: Shape[]) =>
    shapes
      .filter((shape) => meets(shape.box, near))
      .map(({ points }) => clipRing(points, near))
      .filter((points) => points.length > 2)
      .map((points) => write(points, true))
      .join('')
  const lines = (shapes: Shape[], width: number) =>
    shapes
      .flatMap(({ points }) => clipLine(points, box(width)).map((run) => write(run, false)))
      .join('')

  for (const [cover, shapes] of sheet.covers) {
    const d = areas(shapes)
    if (d) drawing += `<path fill="${coverPaint[cover]}" d="${d}"/>`
  }
  const paths = lines(sheet.paths, 4)
  if (paths) {
    drawing += `<path fill="none" stroke="#fff" stroke-width="${round(3 * scale(z), 1)}" d="${paths}"/>`
  }
  const buildings = sheet.buildings
    .filter((shape) => meets(shape.box, near))
    .map(({ points }) => write(points, true))
    .join('')
  if (buildings) {
    drawing += `<path fill="#e5e2dc" stroke="#d3cfc7" stroke-width="${z < 17 ? 0.5 : 0.8}" d="${buildings}"/>`
  }

  // The margin is half the stroke and 2 more: a road 10 pixels wide is cut 7 pixels outside the
  // tile, so its round end, 5.8 with the kerb, stays out of sight.
  const roads = sheet.roads
    .map(([width, shapes]) => ({ width, d: lines(shapes, width / 2 + 2) }))
    .filter(({ d }) => d)
  if (roads.length) {
    const strokes = (more: number) =>
      roads
        .map(({ width, d }) => `<path stroke-width="${round(width + more, 1)}" d="${d}"/>`)
        .join('')
    // All kerbs lie below all roads, so that crossings stay open.
    drawing +=
      '<g fill="none" stroke-linecap="round" stroke-linejoin="round">' +
      `<g stroke="${kerb}">${strokes(z < 14 ? 1 : 1.6)}</g><g stroke="#fff">${strokes(0)}</g></g>`
  }
  return frame(drawing + labelText(sheet.labels, corner, near))
}

/** .5 in place of 0.5, of which a tile holds thousands. */
const short = (value: number) => String(value).replace(/^(-?)0\./, '$1.')

/** A path in steps from point to point, which is the shortest way to write it. */
function pathText(points: Point[], corner: Point, unit: number): string {
  let text = ''
  let written = 0
  let [lastX, lastY] = [0, 0]
  for (const [px, py] of points) {
    // Positions are rounded, not steps, so that rounding errors do not add up along the line.
    const x = Math.round((px - corner[0]) * unit)
    const y = Math.round((py - corner[1]) * unit)
    // Points that round to the same spot add nothing. The first is written even at 0,0, since a
    // path must begin with M.
    if (written && x === lastX && y === lastY) continue
    const [dx, dy] = [(x - lastX) / unit, (y - lastY) / unit]
    // A minus sign separates numbers by itself, so a space is needed only before values that are
    // not negative. With unit 10, the points 10,20 then 10.5,19.5 then 10,20 give `M10 20l.5-.5-.5
    // .5`; the l holds for the steps that follow.
    text +=
      (['M', 'l'][written++] ?? (dx < 0 ? '' : ' ')) + short(dx) + (dy < 0 ? '' : ' ') + short(dy)
    ;[lastX, lastY] = [x, y]
  }
  return text
}

/** Names that reach into a tile are written whole: its neighbour shows the other half. */
function labelText(labels: Label[], corner: Point, near: Box): string {
  const groups = new Map<string, string>()
  for (const { text, ink, size, at, turn, dot, box } of labels) {
    if (!meets(box, near)) continue
    const [xs, ys] = [0, 1].map((k) => at.map((p) => round(p[k]! - corner[k]!, 1)))
    // SVG applies the last angle to the remaining characters, so equal angles are written once:
    // 30, 30, 30 becomes `30`, while 28, 30, 33 is written out.
    const even = turn.every((angle) => angle === turn[0])
    const rotate = turn.length ? ` rotate="${even ? turn[0] : turn.join(' ')}"` : ''
    const look =
      `fill="${inkPaint[ink]}" font-size="${size}"` +
      (turn.length ? ' text-anchor="start"' : '') +
      (bare.includes(ink) ? ' stroke="none"' : '')
    // `cx` takes the array as text, which is a number only when the label has a single point.
    const mark = dot ? `<circle cx="${xs}" cy="${round(dot - corner[1], 1)}" r="2.8"/>` : ''
    const words = `<text x="${xs!.join(' ')}" y="${ys!.join(' ')}"${rotate}>${text}</text>`
    groups.set(look, (groups.get(look) ?? '') + mark + words)
  }
  if (!groups.size) return ''
  return (
    '<g font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle" stroke="#fff" stroke-width="2.5" stroke-linejoin="round" paint-order="stroke">' +
    [...groups].map(([look, body]) => `<g ${look}>${body}</g>`).join('') +
    '</g>'
  )
}
