// Points on the map (GCJ-02): as records write them, and what can be measured between them.

export interface Point {
  lng: number
  lat: number
}

/** Reads "longitude,latitude"; anything else is no position. */
export function parseJwd(text: string | null | undefined): Point | undefined {
  const parts = (text ?? '').split(',')
  const [lng, lat] = parts.map((part) => (part.trim() ? Number(part) : NaN))
  if (parts.length === 2 && Number.isFinite(lng) && Number.isFinite(lat))
    return { lng: lng!, lat: lat! }
}

export const formatJwd = ({ lng, lat }: Point) => `${lng},${lat}`

/** Reads positions joined by "|", whatever else stands behind one, like its height; parts that hold none are skipped. */
export const parsePath = (text: string | null | undefined): Point[] =>
  (text ?? '').split('|').flatMap((part) => parseJwd(part.split(',', 2).join()) ?? [])

export const formatPath = (path: Point[]) => path.map(formatJwd).join('|')

const radius = 6_378_137
const radians = Math.PI / 180

/** Metres between two points, as the crow flies. */
export function distance(from: Point, to: Point): number {
  const half = (angle: number) => Math.sin((angle * radians) / 2) ** 2
  const chord =
    half(to.lat - from.lat) +
    Math.cos(from.lat * radians) * Math.cos(to.lat * radians) * half(to.lng - from.lng)
  return 2 * radius * Math.asin(Math.sqrt(chord))
}

/** Square metres within a closed path. */
export function areaOf(path: Point[]): number {
  const twice = path.reduce((sum, { lng, lat }, index) => {
    const next = path[(index + 1) % path.length]!
    const width = (next.lng - lng) * radians
    return sum + width * (2 + Math.sin(lat * radians) + Math.sin(next.lat * radians))
  }, 0)
  return Math.abs(twice / 2) * radius ** 2
}

/** The middle of several points, which is not the centre of the area between them. */
export function middleOf(points: Point[]): Point {
  const mean = (of: (point: Point) => number) =>
    points.reduce((sum, point) => sum + of(point), 0) / points.length
  return { lng: mean(({ lng }) => lng), lat: mean(({ lat }) => lat) }
}
