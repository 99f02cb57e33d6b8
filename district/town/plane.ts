// The town's own plane in metres (x east, y south, origin at the centre), to and from degrees and map tiles.

export type Point = [x: number, y: number]
export type Box = [left: number, top: number, right: number, bottom: number]

/** GCJ-02 degrees. */
export const centre = { lng: 106.63, lat: 29.72 }

const earth = 6378137
const radians = Math.PI / 180
const shrink = Math.cos(centre.lat * radians)
const mercator = (lat: number) => Math.log(Math.tan(Math.PI / 4 + (lat * radians) / 2))
const zero = mercator(centre.lat)

/** The plane is the map projection itself, scaled to true metres at the centre: tiles need no bending. */
export function toPlane(lng: number, lat: number): Point {
  return [(lng - centre.lng) * radians * earth * shrink, (zero - mercator(lat)) * earth * shrink]
}

export function toDegrees([x, y]: Point): { lng: number; lat: number } {
  const lng = centre.lng + x / (earth * shrink) / radians
  const lat = (2 * Math.atan(Math.exp(zero - y / (earth * shrink))) - Math.PI / 2) / radians
  return { lng: round(lng, 6), lat: round(lat, 6) }
}

/** Pixels of a metre at a zoom. */
export const scale = (z: number) => (256 * 2 ** z) / (2 * Math.PI * earth * shrink)

/** Where a tile's left upper corner lies, in pixels from the town's centre. */
export function tileCorner(z: number, x: number, y: number): Point {
  const world = 256 * 2 ** z
  return [
    x * 256 - world * (centre.lng / 360 + 0.5),
    y * 256 - world * (0.5 - zero / (2 * Math.PI)),
  ]
}

export const round = (value: number, digits = 0) => Math.round(value * 10 ** digits) / 10 ** digits

export const distance = (a: Point, b: Point) => Math.sqrt((a[0] - b[0]) ** 2 + (a[1] - b[1]) ** 2)

export function boxOf(points: Point[]): Box {
  const box: Box = [Infinity, Infinity, -Infinity, -Infinity]
  for (const [x, y] of points) {
    if (x < box[0]) box[0] = x
    if (y < box[1]) box[1] = y
    if (x > box[2]) box[2] = x
    if (y > box[3]) box[3] = y
  }
  return box
}

export const meets = (a: Box, b: Box) => a[0] < b[2] && a[2] > b[0] && a[1] < b[3] && a[3] > b[1]

export function inside([x, y]: Point, ring: Point[]): boolean {
  let within = false
  for (let i = 0, j = ring.length - 1; i < ring.length; j = i++) {
    const [ax, ay] = ring[i]!
    const [bx, by] = ring[j]!
    if (ay > y !== by > y && x < ((bx - ax) * (y - ay)) / (by - ay) + ax) within = !within
  }
  return within
}

/** The nearest place on a line: how far off, how far along, and on which side (1 right, -1 left). */
export function project([x, y]: Point, line: Point[]) {
  // Every door of the town asks this of a whole street, so it is written for speed.
  let nearest = Infinity
  let along = 0
  let side = 1
  let before = 0
  for (let i = 1; i < line.length; i++) {
    const from = line[i - 1]!
    const to = line[i]!
    const dx = to[0] - from[0]
    const dy = to[1] - from[1]
    const px = x - from[0]
    const py = y - from[1]
    const square = dx * dx + dy * dy
    const t = square ? Math.max(0, Math.min(1, (px * dx + py * dy) / square)) : 0
    const length = Math.sqrt(square)
    const off = (px - t * dx) ** 2 + (py - t * dy) ** 2
    if (off < nearest) {
      nearest = off
      along = before + t * length
      side = dx * py - dy * px >= 0 ? 1 : -1
    }
    before += length
  }
  return { off: Math.sqrt(nearest), along, side }
}

/** Areas that overlap in one drawing must turn the same way, or they cut holes into each other. */
export function clockwise(ring: Point[]): Point[] {
  const turn = ring.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = ring[(i + 1) % ring.length]!
    return sum + x * nextY - y * nextX
  }, 0)
  return turn < 0 ? [...ring].reverse() : ring
}

/** Keeps the part of an area that lies in a box. */
export function clipRing(ring: Point[], box: Box): Point[] {
  let points = ring
  for (const side of [0, 1, 2, 3] as const) {
    const axis = side % 2
    const limit = box[side]
    const keeps = (p: Point) => (side < 2 ? p[axis]! >= limit : p[axis]! <= limit)
    const next: Point[] = []
    for (let i = 0; i < points.length; i++) {
      const from = points[(i || points.length) - 1]!
      const to = points[i]!
      if (keeps(from) !== keeps(to)) {
        const t = (limit - from[axis]!) / (to[axis]! - from[axis]!)
        next.push([from[0] + t * (to[0] - from[0]), from[1] + t * (to[1] - from[1])])
      }
      if (keeps(to)) next.push(to)
    }
    points = next
  }
  return points
}

/** Keeps the runs of a line that touch a box, whole segments. */
export function clipLine(line: Point[], box: Box): Point[][] {
  const runs: Point[][] = []
  let open = false
  for (let i = 1; i < line.length; i++) {
    const a = line[i - 1]!
    const b = line[i]!
    const touches =
      Math.max(a[0], b[0]) >= box[0] &&
      Math.min(a[0], b[0]) <= box[2] &&
      Math.max(a[1], b[1]) >= box[1] &&
      Math.min(a[1], b[1]) <= box[3]
    if (touches && open) runs.at(-1)!.push(b)
    else if (touches) runs.push([a, b])
    open = touches
  }
  return runs
}

/** Drops the points of a line that nobody would miss at this tolerance. */
export function thin(line: Point[], tolerance: number): Point[] {
  if (line.length < 3) return line
  const first = line[0]!
  const last = line.at(-1)!
  let worst = 0
  let at = 0
  for (let i = 1; i < line.length - 1; i++) {
    const { off } = project(line[i]!, [first, last])
    if (off > worst) [worst, at] = [off, i]
  }
  if (worst <= tolerance) return [first, last]
  return [
    ...thin(line.slice(0, at + 1), tolerance).slice(0, -1),
    ...thin(line.slice(at), tolerance),
  ]
}

/** Makes a thing when it is first asked for. */
export function once<T>(make: () => T): () => T {
  let made: { thing: T } | undefined
  return () => (made ??= { thing: make() }).thing
}
