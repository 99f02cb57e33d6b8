// Where a record lies on the map, as far as anybody has measured it.
import { parsePath, type Point } from '@/platform/map/points'
import type { Scope, Spot } from './records'

/** 0 is a position; nothing and an empty text are none. */
export function pointOf({ longitude, latitude }: Spot): Point | undefined {
  const [lng, lat] = [longitude, latitude].map((value) => parseFloat(String(value))) as [
    number,
    number,
  ]
  return Number.isFinite(lng) && Number.isFinite(lat) ? { lng, lat } : undefined
}

type Shape = { path: Point[] } | { centre: Point; radius: number }

export function shapeOf({ map_type, map, radius, ...spot }: Scope): Shape | undefined {
  const [path, centre] = [parsePath(map), pointOf(spot)]
  if (map_type === 0 && path.length) return { path }
  if (map_type === 1 && centre) return { centre, radius: Number(radius) || 0 }
}
