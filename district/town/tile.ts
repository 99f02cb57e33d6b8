// Draws the town as SVG map tiles.
import { town, type Cover, type Role } from './ground'
import { placeLabels, type Ink, type Label } from './labels'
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
import { widths, type Rank } from './plan'

const paint = {
  land: '#f6f5f2',
  edge: '#d9dce0',
  road: '#ffffff',
  building: '#e9e7e3',
  buildingEdge: '#d8d5cf',
} as const

const covers: Record<Cover, string> = {
  wood: '#dfeed6',
  field: '#eef1df',
  yard: '#f1f0ec',
  campus: '#f0eee8',
  paving: '#f2efe9',
  park: '#d5ebc9',
  slope: '#c4e0b6',
  track: '#ecd2c3',
  pitch: '#cfe6bf',
  water: '#b9daef',
}
const coverOrder = Object.keys(covers) as Cover[]

const inks: Record<Ink, string> = {
  street: '#6d7480',
  place: '#4d5662',
  green: '#4c8157',
  water: '#5b94bd',
  area: '#7a828e',
  sign: '#8a8780',
  door: '#a09c94',
}

/** The least width of a road in pixels at zooms 12 to 15; 0 hides it. */
const leastWidth: Record<Rank, [number, number, number, number]> = {
  trunk: [2.2, 3.2, 5, 7.5],
  main: [1.4, 2.4, 3.8, 6],
  street: [0, 1.2, 2.4, 4],
  lane: [0, 0, 0, 2],
  path: [0, 0, 0, 0],
}

function roadWidth(rank: Rank, z: number): number {
  return z < 15 ? leastWidth[rank][z - 12]! : Math.max(leastWidth[rank][3], widths[rank] * scale(z))
}

interface Sheet {
  covers: { cover: Cover; ring: Point[]; box: Box }[]
  roads: { rank: Rank; line: Point[]; box: Box; width: number }[]
  paths: { line: Point[]; box: Box }[]
  buildings: { ring: Point[]; box: Box; role: Role }[]
  labels: Label[]
}

const sheets = new Map<number, Sheet>()

/** The whole town in pixels of one zoom; made once. */
function sheetOf(z: number): Sheet {
  const known = sheets.get(z)
  if (known) return known
  const ground = town()
  const pixels = scale(z)
  const px = (points: Point[]) => points.map(([x, y]): Point => [x * pixels, y * pixels])
  const tidy = (points: Point[]) => thin(px(points), z < 15 ? 0.6 : 0.35)
  const sheet: Sheet = {
    covers: ground.areas
      .filter(({ box }) => (box[2] - box[0]) * pixels > 3)
      .map(({ cover, ring }) => {
        const points = thin([...px(ring), px(ring)[0]!], 0.4).slice(0, -1)
        return { cover, ring: points, box: boxOf(points) }
      })
      .sort((a, b) => coverOrder.indexOf(a.cover) - coverOrder.indexOf(b.cover)),
    roads: ground.streets.flatMap(({ rank, line }) => {
      const width = roadWidth(rank, z)
      const points = tidy(line)
      return width ? [{ rank, line: points, width, box: boxOf(points, width) }] : []
    }),
    paths:
      z < 16 ? [] : ground.paths.map((path) => ({ line: tidy(path), box: boxOf(px(path), 4) })),
    buildings:
      z < 16
        ? []
        : ground.buildings.map(({ ring, role }) => ({
            ring: px(ring),
            role,
            box: boxOf(px(ring)),
          })),
    labels: placeLabels(z),
  }
  sheets.set(z, sheet)
  return sheet
}

export function tile(z: number, x: number, y: number): string {
  const open =
    '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256"'
  const land = `<rect width="256" height="256" fill="${paint.land}"/>`
  if (z < 12 || z > 20) return `${open}>${land}</svg>`

  const corner = tileCorner(z, x, y)
  const box: Box = [corner[0], corner[1], corner[0] + 256, corner[1] + 256]
  const wide: Box = [box[0] - 4, box[1] - 4, box[2] + 4, box[3] + 4]
  const sheet = sheetOf(z)
  const digits = z < 15 ? 0 : 1
  const parts: string[] = [land]

  /** A path in steps from point to point, which is the shortest way to write it. */
  function path(points: Point[], closed: boolean): string {
    const unit = 10 ** digits
    let text = ''
    let [lastX, lastY] = [0, 0]
    points.forEach(([px, py], i) => {
      const [nx, ny] = [Math.round((px - corner[0]) * unit), Math.round((py - corner[1]) * unit)]
      if (i && nx === lastX && ny === lastY) return
      const [dx, dy] = [(nx - lastX) / unit, (ny - lastY) / unit]
      text += `${i === 0 ? 'M' : i === 1 ? 'l' : dx < 0 ? '' : ' '}${dx}${dy < 0 ? '' : ' '}${dy}`
      ;[lastX, lastY] = [nx, ny]
    })
    return closed ? `${text}z` : text
  }

  const drawn = new Map<Cover, string>()
  for (const { cover, ring, box: b } of sheet.covers) {
    if (!meets(b, wide)) continue
    const clipped = clipRing(ring, wide)
    if (clipped.length > 2) drawn.set(cover, (drawn.get(cover) ?? '') + path(clipped, true))
  }
  for (const [cover, d] of drawn) parts.push(`<path fill="${covers[cover]}" d="${d}"/>`)

  const walks = sheet.paths
    .filter(({ box: b }) => meets(b, box))
    .flatMap(({ line }) => clipLine(line, wide).map((run) => path(run, false)))
  if (walks.length) {
    parts.push(
      `<path fill="none" stroke="#fff" stroke-width="${round(Math.max(1.2, 3 * scale(z)), 1)}" d="${walks.join('')}"/>`,
    )
  }

  const houses = sheet.buildings
    .filter(({ box: b }) => meets(b, box))
    .map(({ ring }) => path(ring, true))
  if (houses.length) {
    parts.push(
      `<path fill="${paint.building}" stroke="${paint.buildingEdge}" stroke-width="${z < 17 ? 0.5 : 0.8}" d="${houses.join('')}"/>`,
    )
  }

  const roads = new Map<number, string>()
  for (const { line, width, box: b } of sheet.roads) {
    if (!meets(b, box)) continue
    const margin = width / 2 + 2
    const runs = clipLine(line, [
      box[0] - margin,
      box[1] - margin,
      box[2] + margin,
      box[3] + margin,
    ])
    if (runs.length)
      roads.set(width, (roads.get(width) ?? '') + runs.map((run) => path(run, false)).join(''))
  }
  const byWidth = [...roads].sort(([a], [b]) => a - b)
  const edge = z < 14 ? 1 : 1.6
  if (byWidth.length) {
    parts.push(
      `<g fill="none" stroke-linecap="round" stroke-linejoin="round"><g stroke="${paint.edge}">`,
    )
    for (const [width, d] of byWidth)
      parts.push(`<path stroke-width="${round(width + edge, 1)}" d="${d}"/>`)
    parts.push(`</g><g stroke="${paint.road}">`)
    for (const [width, d] of byWidth)
      parts.push(`<path stroke-width="${round(width, 1)}" d="${d}"/>`)
    parts.push('</g></g>')
  }

  const texts = new Map<string, string>()
  for (const { text, ink, size, at, turn, dot, box: b } of sheet.labels) {
    if (!meets(b, box)) continue
    const list = (k: 0 | 1) => at.map((p) => round(p[k] - corner[k], 1)).join(' ')
    const rotate = turn.some(Boolean)
      ? ` rotate="${turn.every((t) => t === turn[0]) ? turn[0] : turn.join(' ')}"`
      : ''
    const anchor = at.length === 1 && text.length > 1 ? '' : ' text-anchor="start"'
    const key = `${ink}" font-size="${size}`
    const spot = dot
      ? `<circle cx="${list(0)}" cy="${round(at[0]![1] - corner[1] - size * 1.45, 1)}" r="3" stroke-width="1.5"/>`
      : ''
    texts.set(
      key,
      `${texts.get(key) ?? ''}${spot}<text x="${list(0)}" y="${list(1)}"${rotate}${anchor}>${text}</text>`,
    )
  }
  if (texts.size) {
    parts.push(
      '<g font-family="PingFang SC,Noto Sans CJK SC,Microsoft YaHei,sans-serif" text-anchor="middle" stroke="#fff" stroke-width="2.5" stroke-linejoin="round" paint-order="stroke">',
    )
    for (const [key, body] of texts) {
      const [ink, size] = key.split('" font-size="')
      parts.push(`<g fill="${inks[ink as Ink]}" font-size="${size}">${body}</g>`)
    }
    parts.push('</g>')
  }
  return `${open}>${parts.join('')}</svg>`
}
