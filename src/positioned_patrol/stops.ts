// The points of a route, and what a position means for those of a patrol.
import type { Id } from '@/common/store'
import { readDate } from '@/common/words/dates'
import { distance, parseJwd, type Point } from '@/platform/map/points'
import type { LivePatrol, RoutePoint } from './replies'

/** A point of a route, as any reply has it. */
export interface Stop {
  /** "longitude,latitude"; without a position it isn't drawn. */
  jwd: string
  /** Stands below its pin; not every point has a name. */
  address?: string | null
  /** Its number, where the user can change that; else they are counted. */
  xh?: number
  /** When a patrol reached it; "00:00" before that. */
  addtime?: string
  /** It was reached, and the backend doesn't know yet. */
  unsent?: boolean
}

/** Some replies have a number where others have its text. */
export const sameId = (one: Id, other: Id) => String(one) === String(other)

export const isReached = ({ addtime }: Stop) => !!addtime && addtime !== '00:00'

/** Metres to a point; one without a position is never reached. */
export function distanceTo({ jwd }: Stop, from: Point): number {
  const at = parseJwd(jwd)
  return at ? distance(from, at) : Infinity
}

/**
 * What the position of that number, from 0, means for a patrol: the open points that it reaches, in the order
 * of the route; whether it belongs to the track; and the point in whose reach it lies. What the settings
 * don't tell stays off.
 */
export function judge(patrol: LivePatrol, at: Point, number: number, now = new Date()) {
  const [settings] = patrol.spotInspectionRecordSix
  const { ScopeOfRecognition: reach = 0, RecordGap: gap = 0 } = settings ?? {}
  const far = new Map<RoutePoint, number>()
  // An unreadable beginning keeps nobody from walking.
  if (!(now <= readDate(patrol.spotInspectionRecordTime.BeginDateTime)))
    for (const point of patrol.isEnd) {
      const metres = distanceTo(point, at)
      if (metres < reach) far.set(point, metres)
    }
  const near = [...far.keys()]
  return {
    reached: near.filter((point) => !isReached(point)),
    inTrack: gap > 0 && number > 0 && number % gap === 0,
    point: near.sort((one, other) => far.get(one)! - far.get(other)!)[0]?.dataid ?? '',
  }
}
