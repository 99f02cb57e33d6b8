// Patrol routes of the communities, and the patrols that followed them.
import type { PatrolNote, PatrolSettings } from '../../src/positioned_patrol/replies'
import { distance, formatJwd, parseJwd, type Point } from '../../src/platform/map/points'
import { dice } from '../town/dice'
import { communityAt } from '../town/ground'
import { standing } from '../town/objects'
import { centre } from '../town/plane'
import type { World } from '../world'
import { day, readStamp, stamp } from './clock'
import { family } from './family'

interface RoutePoint {
  id: number
  /** Its place in the order, from 1; after changes numbers may be missing. */
  order: number
  address: string
  jwd: string
}

export interface PatrolRoute {
  id: number
  title: string
  unit: number
  category: number
  /** The day on which it was made: nobody is late with it before. */
  made?: string
  /** 1 Monday to 7 Sunday; without any it may be walked on every day. */
  days: number[]
  /** "HH:mm": when a patrol may begin, and when it may end; missing for one that may always. */
  begins: [from: string, to: string]
  ends: [from: string, to: string]
  points: RoutePoint[]
}

export interface RoutePatrol {
  id: number
  route: number
  title: string
  unit: number
  starter: number
  staff: number[]
  begin: string
  end?: string
  /** The points as they were when it began, with the time at which each was reached. */
  points: (RoutePoint & { reached?: string })[]
  track: { jwd: string; time: string }[]
  notes: PatrolNote[]
}

export const weekdays = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']
export const routeCategories = ['日常巡查', '消防巡查', '夜间巡查']

const weekdayOf = (date: string) => ((readStamp(`${date} 12:00:00`).getDay() + 6) % 7) + 1

/** On which days a route is walked, whatever the calendar says today. */
const plans: Pick<PatrolRoute, 'title' | 'category' | 'days' | 'begins' | 'ends'>[] = [
  {
    title: '日常巡查线',
    category: 1,
    days: [1, 2, 3, 4, 5, 6, 7],
    begins: ['00:00', '23:59'],
    ends: ['00:00', '23:59'],
  },
  {
    title: '消防通道线',
    category: 2,
    days: [1, 3, 5],
    begins: ['08:00', '10:00'],
    ends: ['10:00', '12:00'],
  },
  {
    title: '夜间巡查线',
    category: 3,
    days: [2, 4, 6],
    begins: ['19:00', '20:00'],
    ends: ['20:30', '22:00'],
  },
]

/** A walk from door to door, each next one 60 to 200 m away. */
function walk(community: number, start: Point, length: number) {
  const doors = standing().buildings.filter((one) => one.community === community)
  const found: (Point & { address: string })[] = []
  const isNew = (door: Point) => [start, ...found].every((point) => distance(point, door) > 60)
  let here = start
  while (found.length < length) {
    const next = doors
      .map((door) => ({ door, metres: distance(here, door) }))
      .filter(({ door, metres }) => metres < 200 && isNew(door))
      .sort((one, other) => one.metres - other.metres)[0]?.door
    if (!next) break
    found.push(next)
    here = next
  }
  return found
}

/** What was walked: a position every 20 m or so, from point to point. */
function trackOf(points: RoutePoint[], begin: string) {
  const corners = points.map(({ jwd }) => parseJwd(jwd)!)
  const chance = dice(`track ${begin} ${points[0]?.id}`)
  const positions = corners.flatMap((to, index) => {
    const from = corners[index - 1]
    if (!from) return [to]
    const steps = Math.max(1, Math.round(distance(from, to) / 20))
    return Array.from({ length: steps }, (_, step) => {
      const share = (step + 1) / steps
      const astray = () => (step + 1 < steps ? chance.between(-0.00003, 0.00003) : 0)
      return {
        lng: from.lng + share * (to.lng - from.lng) + astray(),
        lat: from.lat + share * (to.lat - from.lat) + astray(),
      }
    })
  })
  const started = readStamp(begin).getTime()
  return positions.map(({ lng, lat }, step) => ({
    jwd: formatJwd({ lng: Number(lng.toFixed(6)), lat: Number(lat.toFixed(6)) }),
    time: stamp(new Date(started + step * 18_000)),
  }))
}

const isDue = ({ days, made = '' }: PatrolRoute, date: string) =>
  date >= made && (!days.length || days.includes(weekdayOf(date)))

function pastPatrols(world: World, route: PatrolRoute): RoutePatrol[] {
  const workers = world.people.filter(({ unit }) => unit === route.unit)
  const [starter] = workers
  if (!starter) return []
  return Array.from({ length: 40 }, (_, ago) => day(-1 - ago))
    .filter((date) => isDue(route, date))
    .flatMap((date) => {
      const chance = dice(`${route.unit} ${route.title} ${date}`)
      if (chance.chance(0.12)) return []
      const begin = `${date} ${route.begins[0] === '00:00' ? '09:10' : route.begins[0]}:00`
      const track = trackOf(route.points, begin)
      // Somebody went home before the last point.
      const reached = chance.chance(0.1) ? route.points.length - 1 : route.points.length
      const reachedAt = (place: number) =>
        track[Math.floor((place * (track.length - 1)) / route.points.length)]!.time.slice(11, 16)
      return {
        id: world.newId(),
        route: route.id,
        title: route.title,
        unit: route.unit,
        starter: starter.id,
        staff: workers.slice(1, 2).map(({ id }) => id),
        begin,
        end: track.at(-1)!.time,
        points: route.points.map((point, place) => ({
          ...point,
          reached: place < reached ? reachedAt(place) : undefined,
        })),
        track,
        notes: chance.chance(0.5) ? [{ type: 1, FilePath: '消防通道畅通，未见占道。' }] : [],
      }
    })
}

export const patrolRoutes = family((world) => {
  const communities = world.units.filter(({ lev, dwlxid }) => lev === 2 && dwlxid === 2)
  const home = communityAt([0, 0])
  const routes = communities.flatMap(({ id: unit, jc }) => {
    const doors = standing().buildings.filter(({ community }) => community === unit)
    return plans.flatMap((plan, place): PatrolRoute[] => {
      const fromHome = unit === home && place === 0
      const start = fromHome ? { ...centre, address: `${jc}居委会` } : doors[place * 7]
      if (!start) return []
      const stops = [start, ...walk(unit, start, 5 - place)]
      const points = stops.map(({ lng, lat, address }, index) => ({
        id: world.newId(),
        order: index + 1,
        // Somebody stood there, and wrote nothing down.
        address: place && index === 1 ? '' : address,
        jwd: formatJwd({ lng, lat }),
      }))
      return [{ ...plan, id: world.newId(), unit, points }]
    })
  })
  const settings: PatrolSettings = { ScopeOfRecognition: 50, RunSecond: 3000, RecordGap: 3 }
  return { routes, patrols: routes.flatMap((route) => pastPatrols(world, route)), settings }
})

/** How the patrols of a day went; nobody is late before it is over. */
export function stateOf(world: World, units: Set<number>, date: string): 1 | 2 | 3 | 4 {
  const { routes, patrols } = patrolRoutes(world)
  const due = routes.filter((route) => units.has(route.unit) && isDue(route, date))
  const walked = patrols.filter((one) => units.has(one.unit) && one.begin.startsWith(date))
  const today = day(0)
  if (date > today || (!due.length && !walked.length)) return 4
  const done = due.filter(({ id }) => walked.some((one) => one.route === id && isWhole(one)))
  if (walked.length && done.length === due.length) return 3
  return walked.length ? 1 : date < today ? 2 : 4
}

/** Ended, with every point reached. */
export const isWhole = ({ end, points }: RoutePatrol) =>
  !!end && points.every(({ reached }) => reached)
export const isDueToday = (route: PatrolRoute) => isDue(route, day(0))
