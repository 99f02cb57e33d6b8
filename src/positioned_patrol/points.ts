// The points of a route: taken where the user stands, and numbered anew when their order changes.
import { placeNow, type PositionFeed } from '@/common/places/usePositionFeed'
import { notice } from '@/common/showing/notices'
import type { Id } from '@/common/store'
import { distance, parseJwd, type Point } from '@/platform/map'
import type { StoredPoint } from './replies'

/** Nobody is within two points at once. */
const apart = 5

export const isTooNear = (point: Point, points: { jwd: string }[]) =>
  points.some(({ jwd }) => {
    const other = parseJwd(jwd)
    return !!other && distance(point, other) <= apart
  })

/**
 * Where the user stands, as a further point; nothing when they have been told why not. `points` is asked
 * once the position is known.
 */
export async function capturePoint(
  feed: PositionFeed,
  points: () => { jwd: string }[],
): Promise<Point | undefined> {
  const here = await placeNow(feed, 10_000)
  if (here && !isTooNear(here, points())) return here
  if (here) void notice('两个点距离过近')
}

/** Makes room for a new point with this number, where another one has it. */
export function insertPoint(points: StoredPoint[], number: number): StoredPoint[] {
  const place = points.findIndex(({ xh }) => xh === number)
  if (place < 0) return points
  return points.map((point, index) => (index < place ? point : { ...point, xh: point.xh + 1 }))
}

/** Gives a point another number, and those behind it the next one; its old number stays free. */
export function renumberPoint(points: StoredPoint[], id: Id, number: number): StoredPoint[] {
  const isIt = (point: StoredPoint) => point.SpotInspection_location_dataid === id
  if (points.find(isIt)?.xh === number) return points
  return points
    .map((point) => {
      if (isIt(point)) return { ...point, xh: number }
      return point.xh < number ? point : { ...point, xh: point.xh + 1 }
    })
    .sort((one, other) => one.xh - other.xh)
}
